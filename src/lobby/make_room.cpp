/*
 * Fills the form for a new room and sends off what was chosen. Show hands each row its list and a
 * reaction; whenever a row's value is set, that reaction runs CheckChoice, which allows OK once no
 * row is undecided. OnOK then reads the values straight from the rows, which keep them from one
 * showing to the next.
 */
#include "lobby/make_room.hpp"
#include "lobby/lobby_game.hpp"
#include "lobbyproto/socket_process.hpp"
#include "ui/money/money_count.hpp"

COMPONENT(MakeRoomRow);
COMPONENT(PANEL_MakeRoom);

static constexpr float between_slots = 10, fixed_alpha = .55f;
static constexpr size_t fewest_columns = 4;

// ---- a row

void MakeRoomRow::Offer(ChoiceList list, Reaction changed) {
    usable = list.usable;
    on_change = std::move(changed);
    size_t shown = 0;
    for (size_t i = 0; i < slots.size(); i++) {
        // The shift by one leaves out "any": slot 0 takes entries[1]. With three entries, slots 0
        // and 1 are filled and the rest get a blank entry, which hides them.
        const auto entry = i + 1 < list.entries.size() ? list.entries[i + 1] : ChoiceList::Entry{};
        Slot &slot = slots[i];
        slot.row = this;
        slot.value = entry.value;
        slot.label.set_text(entry.name);
        slot.toggle.set_active(!entry.name.empty());
        slot.toggle->touch->enabled = usable;
        shown += !entry.name.empty();
    }
    line.set_alpha(usable ? 1 : fixed_alpha);
    Spread(shown);
    // An empty optional compares less than 0, so a missing mark and a mark on "any" both keep the
    // old value.
    Choose(list.marked > size_t(0) ? list.entries[*list.marked].value : value);
}

void MakeRoomRow::Spread(size_t shown) {
    // At least four columns are reckoned with, so that a few buttons don't grow too wide. On a
    // line of 390, two buttons get a pitch of 100 and a width of 90.
    const float pitch = (line->size.x + between_slots) / float(std::max(shown, fewest_columns));
    float left = line->rect().x;
    for (Slot &slot : slots)
        if (slot.toggle->active()) {
            slot.toggle->size.x = pitch - between_slots;
            slot.toggle->position.x = left + slot.toggle->size.x / 2;
            slot.toggle->update_anchors();
            left += pitch;
        }
}

void MakeRoomRow::Choose(int64_t chosen) {
    value = chosen;
    // Blank slots hold the value 0, so without the test for active a hidden one could count as
    // chosen.
    for (Slot &slot : slots)
        slot.toggle.set_value(slot.toggle->active() && slot.value == value, false);
    on_change();
}

bool MakeRoomRow::Undecided() const {
    bool offers = false, chosen = false;
    for (const Slot &slot : slots) {
        offers |= slot.toggle->active();
        chosen |= slot.toggle.value();
    }
    // A row that is hidden, locked or empty is never undecided; otherwise it would block OK for
    // good.
    return object()->active() && usable && offers && !chosen;
}

// ---- the form

void PANEL_MakeRoom::created() {
    PopupPanel::created();
    // Measured once from the untouched layout; Show adds it to the rows' new height.
    around_rows = frame->size.y - rows->size.y;
}

void PANEL_MakeRoom::Show(PlayChoices form) {
    const LobbyGame *game = lobby_game();
    if (!game)
        return;
    player->object()->set_active(game->whole_form);
    option->object()->set_active(game->whole_form);
    rows.lay_out();
    frame->size.y = around_rows + rows->size.y;
    frame->update_anchors();

    // The game's usual size serves only until a value is set. A mark in the form still overrides
    // it in Offer.
    if (player->value == 0)
        player->value = game->seats;
    for (ChoiceList::Entry &entry : form.ante.entries)
        entry.name = short_money(entry.value);
    const Reaction check{this, &PANEL_MakeRoom::CheckChoice};
    ante->Offer(std::move(form.ante), check);
    player->Offer(std::move(form.player), check);
    option->Offer(std::move(form.option), check);
    PopupPanel::Show(true);
}

void PANEL_MakeRoom::CheckChoice() {
    m_btnOk.set_enabled(!ante->Undecided() && !player->Undecided() && !option->Undecided());
}

void PANEL_MakeRoom::OnOK() {
    cSocketProcess::req_MakeRoom(Money::of(ante->value), int(option->value), int(player->value));
}
