#pragma once
#include "games/pokercommon/time_gauge.hpp"
#include "games/xito/round.hpp"
#include "games/xito/shows/betting_gold.hpp"

// The eight bet buttons and the pot. The server says what each button offers. A tap sends what the button showed when
// the finger came down.
class BetManager_04 final : public Component {
  public:
    void BetBtnSet(const st04_BUTTONSET &); // those of other buttons pass by
    void show_buttons();                    // they can be tapped by whoever plays the hand
    void set_offered(bool);        // off from the moment that my bet is taken until new buttons or my next turn come
    void EnableAutoBg(bool Onoff); // the cover that says that the server bets for me

    // ---- the round's pot
    void settle();
    void SetPotGold();              // its labels
    void SetPotmoney(double nTime); // its chips grow to it, after so many seconds
    Vec2 pot_place() const { return m_objPotGold->object()->canvas_position(); }

    void created() override;
    void started() override;

    // ---- offered, but nothing calls them
    PF_BETTING_GOLD_04 &side_pot() const { return *m_objSidePotGold.get(); } // empty again when the table is settled
    void OpenExBtn(bool onoff) const { panel_ExBtn.set_alpha(onoff); } // room for further buttons, above the eight
    void BetTimeBoardOn(double time);                                  // with a warning in its last fifth
    void BetPanelOff();

  private:
    struct Offer {
        BTN_STATE state = BTN_STATE::BTN_DISABLE;
        int64_t money = 0;
        bool operator==(const Offer &) const = default;
    };
    struct Place : Part {
        Button spr_BetBox{this, ""};
        Label word{this, "word"}, lb_BetLabel{this, "amount"};
        Offer offer;
    };
    Widget panel{this, "panel"}, sprBlock{this, "panel/auto"}, panel_ExBtn{this, "panel/extra"};
    Each<Place> places{this, "panel/places"};
    Label lbBlock{this, "panel/auto/text"};
    Ref<TimeGauge> betTimeBoard{this, "time"};
    Widget pot{this, "/round/pot"}, call{this, "/round/pot/call"};
    Label lbTotalMoney{this, "/round/pot/total/text"}, lbCallMoney{this, "/round/pot/call/text"};
    Ref<PF_BETTING_GOLD_04> m_objPotGold{this, "/round/chips"}, m_objSidePotGold{this, "/round/side-chips"};
    Offer pressed;
    bool offered = true;
    Task corAutoBg;

    bool can_tap(const Place &) const;
    void BetBtnPress(size_t place);
    void OnBet(size_t place);
    void grow_pot();
    void warn();
    Routine AutoBgLabel();
};
