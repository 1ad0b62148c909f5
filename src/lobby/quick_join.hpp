#pragma once
#include "engine/widgets/widgets.hpp"
#include "lobby/play_information.hpp"

// The quick way to a table: a button for each ante with its crowd, and two switches for the rule and the table's size.
class QuickJoin final : public Component {
  public:
    static inline Weak<QuickJoin> Instance;

    void SetOptions(); // the server has sent new lists: both switches begin at "any"
    void EntySetting(const List<st00_ANTECCU01> &);
    void SceneAniEndEntyEff(); // the gauges fill, one after the other
    void started() override { Refresh(); }

  private:
    struct Slot : Part {
        Button m_btnAnti{this, "join", &Slot::OnEntyBtn};
        Sprite m_sprEntyGageBar{this, "gauge"};
        Widget m_sprAntiCover{this, "cover"};
        std::optional<st00_ANTECCU01> crowd;
        void OnEntyBtn();
    };
    Each<Slot> slots{this, "antes"};
    Button btn_Option1{this, "option", &QuickJoin::OnSwitch, &PlayChoices::option};
    Button btn_Option2{this, "seats", &QuickJoin::OnSwitch, &PlayChoices::player};

    void OnSwitch(ChoiceList PlayChoices::*list);
    void Refresh();
    Routine FillGauges();
};
