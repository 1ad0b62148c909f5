#pragma once
#include "engine/widgets/grid.hpp"
#include "lobby/play_information.hpp"
#include "ui/popup_panel.hpp"

// A row of the form: one of a list's entries is chosen. "Any" is not offered, nor more than the layout has slots for.
class MakeRoomRow final : public Component {
  public:
    // The entry that the server has marked is chosen; without one the value stays.
    void Offer(ChoiceList, Reaction changed);
    bool Undecided() const; // the player can choose and has yet to
    int64_t value = 0;

  private:
    struct Slot : Part {
        Toggle toggle{this, "", &Slot::OnItemClick};
        Label label{this, "label"};
        Weak<MakeRoomRow> row;
        int64_t value = 0;
        void OnItemClick() { row->Choose(value); }
    };
    Widget line{this, "slots"};
    Each<Slot> slots{this, "slots"};
    bool usable = false;
    Reaction on_change;

    void Choose(int64_t);
    void Spread(size_t shown);
};

// The form for a new room: its ante and, where the game has a choice, its size and rule. It stays open until the server
// has led to the table.
class PANEL_MakeRoom final : public PopupPanel {
  public:
    static inline Weak<PANEL_MakeRoom> Instance;
    PANEL_MakeRoom() { bIsNullClose = true; }
    void Show(PlayChoices form); // the server's form, or the lobby's own lists
    void created() override;

  private:
    Widget frame{this, "frame"};
    Grid rows{this, "frame/rows"};
    Ref<MakeRoomRow> ante{this, "frame/rows/ante"}, player{this, "frame/rows/seats"}, option{this, "frame/rows/option"};
    Button m_btnOk{this, "frame/ok", &PANEL_MakeRoom::OnOK};
    float around_rows = 0; // the rest of the frame's height

    void CheckChoice();
    void OnOK();
};
