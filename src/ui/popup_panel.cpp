/*
 * Opens and closes one popup on the screen, while cPopupManager decides whether it is open and on
 * which layer. Show() and OnClose() only ask the manager, which calls back appear(), disappear()
 * and show_wall(). Both animations end in a callback, appeared() or closed(), and the object stays
 * active until closed() hides it. SetTitle() and SetMessage() fit the frame's parts to the text.
 */
#include "ui/popup_panel.hpp"
#include "core/global_infos.hpp"
#include "engine/motion/clip.hpp"
#include "engine/motion/tween.hpp"
#include "engine/scene/taps.hpp"
#include "ui/popup_manager.hpp"

static constexpr int hidden = -100, shared_order = 100;

void PopupPanel::created() {
    // The wall's opacity from the layout is kept as the goal of show_wall(), before it is made
    // invisible.
    shade = m_sprWallScreen.alpha();
    m_sprWallScreen.set_alpha(0);
    // Must be read before SetTitle(), which falls back to it for an empty text.
    own_title = m_lbTitle.text();
    SetTitle("");
}

void PopupPanel::started() {
    // Show() may have come before this, and then it must stay visible.
    if (!IsOpen())
        hide();
}

void PopupPanel::Show(bool bShow) {
    if (bShow)
        cPopupManager::get().AddPopup(*this);
    else
        OnClose();
}

void PopupPanel::OnClose() { cPopupManager::get().DeletePopup(*this); }

bool PopupPanel::IsOpen() const { return cPopupManager::get().IsHave(*this); }

void PopupPanel::OnNull() {
    // Only the topmost popup may close like this, not one that lies covered.
    if (bIsNullClose && cPopupManager::get().IsHighPopup(*this))
        OnClose();
}

int PopupPanel::order() const {
    // The nearest panel with an order of its own wins, starting with the popup itself.
    for (const Object *o = object(); o; o = o->parent())
        if (o->panel && o->panel->order)
            return *o->panel->order;
    return shared_order;
}

void PopupPanel::appear(int layer) {
    ignore_taps();
    if (object()->active()) { // it was just closing
        hide();
        // Does what closed() would have done, so that each EnableWindow(true) has its counterpart.
        EnableWindow(false);
    }
    Panel panel(object());
    panel.set_order(order());
    panel.set_depth(layer);
    object()->panel->touched = true;
    object()->set_active(true);
    play_clip(*object(), "EnablePopup", {.done = {this, &PopupPanel::appeared}});
    EnableWindow(true);
    auto *input = object()->get_below<InputState>(false);
    if (input && cGlobalInfos::IsPlatformPC()) { // a phone's keyboard would cover the half of it
        // Noted before the focus moves, so that closed() can give it back.
        written_before = InputState::Focused;
        input->focus(true);
    }
}

static std::string words_on(Object &area) {
    std::string all;
    area.each_below([&all](Object &o) {
        if (o.live() && dynamic_cast<LabelLook *>(o.look.get()))
            all += Label(&o).text() + '\n';
    });
    return all;
}

void PopupPanel::appeared() {
    // Read when the animation ends, so it includes texts that were set after Show().
    read = words_on(*object());
    AfterAnimation();
}

void PopupPanel::show_again() {
    if (std::string now = words_on(*object()); now != read) { // it asks something else
        read = std::move(now);
        ignore_taps();
    }
}

void PopupPanel::disappear() {
    ignore_taps();
    // It takes no more touches from here on, though it can be seen until the animation ends.
    object()->panel->touched = false;
    play_clip(*object(), "DisablePopup", {.done = {this, &PopupPanel::closed}});
}

void PopupPanel::closed() {
    hide();
    // The focus goes back only if no other field has taken it meanwhile.
    if (auto *input = std::exchange(written_before, {}).get(); input && !InputState::Focused)
        input->focus(true);
    EnableWindow(false);
}

void PopupPanel::hide() {
    Panel(object()).set_depth(hidden);
    object()->set_active(false);
}

void PopupPanel::show_wall(bool on) {
    if (!m_sprWallScreen)
        return;
    // SetWallScreen() calls this for every open popup at each change, so an earlier fade may still
    // be running.
    stop_tweens(*m_sprWallScreen.object());
    fade_to(*m_sprWallScreen.object(), on ? shade : 0, {.seconds = on ? .22 : .14});
}

void PopupPanel::SetTitle(std::string_view text) {
    m_lbTitle.set_text(text.empty() ? own_title : text);
    // The rules beside it keep their distance, and end inside the frame.
    constexpr float gap = 22, edge = 24, longest = 200;
    const float half = m_lbTitle.printed().x / 2 + gap;
    for (auto [rule, side] : {std::pair{&rule_left, -1.f}, {&rule_right, 1.f}})
        if (*rule) {
            Object &o = *rule->object();
            // In a parent 600 wide with a title of 120, half is 82, so the rule gets 300 - 24 - 82
            // = 194 and its middle lies at 179. A title that leaves no room gives a length of 0.
            o.size.x = std::clamp(o.parent()->size.x / 2 - edge - half, 0.f, longest);
            o.position.x = side * (half + o.size.x / 2);
        }
}

void PopupPanel::SetMessage(const Label &label, const std::string &text) {
    constexpr float tallest = 600;
    Object &frame = *label->parent();
    // Kept from the first call only, so a long message doesn't raise the least height for the next
    // one.
    own_height = own_height.value_or(frame.size.y);
    frame.size.y = tallest;
    // Gives the label its room in the tallest frame before the text is measured in it.
    frame.update_anchors();
    label.set_text(text);
    const float spare = std::floor(label->size.y - label.printed().y);
    // If the label is 450 high in the frame of 600 and the text needs 200, 250 are spare and the
    // frame becomes 350, but never less than its own height. A text that needs more than the label
    // has makes the spare negative and the frame taller than 600.
    frame.size.y = std::max(*own_height, tallest - spare);
    frame.update_anchors();
}
