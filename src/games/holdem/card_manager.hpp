#pragma once
#include "games/holdem/player.hpp"

// The dealer's work: the deal, the community cards, and the banner of the winning hand.
class CardManager_03 final : public Component {
  public:
    void settle();                                    // all but the cards; its shows end
    void lay_board();                                 // at once
    void lay_hands();                                 // likewise
    void shade_all(double seconds, double delay = 0); // the board and every seat's cards

    // ---- shows of what the round holds already
    void CardShareStart(double sTime, double DelayTime);
    bool dealing() const { return corCardShare.running(); }
    void end_deal(); // if one is under way, all cards lie at once
    void CenterCardStart(size_t known, double shareTime);
    void WinJokboEff();
    void CardCollectStart();

  private:
    Ref<Card> CenterCardInfo[5]{
        {this, "board/0"}, {this, "board/1"}, {this, "board/2"}, {this, "board/3"}, {this, "board/4"}};
    Widget banner{this, "banner"};
    Sprite sprWinJokboLabelBack{this, "banner/back"}, sprWinJokboLabel{this, "banner/word"};
    Ref<EffectParticleSet> c_WinParticle{this, "banner/effect"};
    Task corCardShare, corouCenter;
    double collected_at = 0; // the last hand's cards; the next deal waits for that

    Card &center(size_t i) const { return *CenterCardInfo[i].get(); }
    void shade_board(double seconds, double delay);
    void show_banner();
    void WinLabelEffShow();
    Routine CardShare(double shareTime, double DelayTime);
    Routine ThirdCardShare(size_t known, size_t endidx, double shareTime);
};
