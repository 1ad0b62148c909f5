#pragma once
#include "games/common/cards.hpp"
#include "games/pokercommon/hand_effects.hpp"
#include "games/xito/shows/ani_tick_mgr.hpp"

std::string_view hand_word(int jokbo); // the sprite of its name, which is the one in the list of hands

// A good winning hand, between the rows of cards: its name drops in, and its cards swing in one after another.
class CeremonyMgr_04 final : public Component {
  public:
    void EnableCeremony(Cards cFrame, int jokbo); // nothing below three of a kind
    void Reset();

    // ---- offered, but nothing calls them
    void OnWinJokboAni(int jokbo, Cards made); // stars, ranks and suits beside the name

  private:
    Ref<AniTickMgr_04> ticks{this, ""};
    Widget window{this, "window"}, title{this, "window/title"};
    Sprite uJTitle{this, "window/title/word"}, uSprBestAni{this, "window/title/banner"};
    Sprite uSprPad{this, "window/hand/pad"};
    Widget list_of_hands{this, "/round/cards/hands"};
    Widget uSprBg{this, "window/rays"};
    Particles uSprBgBest{this, "window/sparks"};
    Ref<EffectParticleSet> c_WinParticle{this, "window/title/effect"};
    Each<Sprite> uSprCard{this, "window/hand/cards"};

    size_t SetJokboTitleAndHitCards(int jokbo); // how many cards show the hand
    void swing_in(Cards);
};
