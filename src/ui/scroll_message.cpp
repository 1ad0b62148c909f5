/*
 * Shows short notices one after the other on a plate that slides in, rests and slides out.
 * ShowMessage fills a queue whose first entry is the one on the screen, and starts the routine
 * Play only if the queue was empty, so a single Play works through it. For each entry Arrange sets
 * look, text and marks and ends in Place, which lets Fit choose font size and page height; while
 * the notice rests, Roll turns its pages. An entry leaves the queue only after it has slid out,
 * and the static along carries one notice into the next scene.
 */
#include "ui/scroll_message.hpp"
#include "engine/draw/text_colors.hpp"
#include "engine/motion/clip.hpp"
#include "engine/scene/stage.hpp"
#include "ui/field_note.hpp"
#include "ui/popup_manager.hpp"
#include "ui/popup_panel.hpp"
#include "web/avt_downloader.hpp"

COMPONENT(PANEL_ScrollMessage);

namespace {

struct ScrollLook {
    SCROLLKIND kind;
    const char *back;
    bool day, special, photo;
    Color color;
};
constexpr ScrollLook looks[] = {
    {SCROLLKIND::PLAIN, "SCROLL_POPUP", false, false, false, text_color::plain},
    {SCROLLKIND::QUEST_DAY, "SCROLL_POPUP", true, false, false, text_color::plain},
    {SCROLLKIND::QUEST_SPECIAL, "SCROLL_POPUP", false, true, false, text_color::plain},
    {SCROLLKIND::QUEST_DAY_SPECIAL, "SCROLL_POPUP", true, true, false, text_color::plain},
    {SCROLLKIND::JACKPOT, "SCROLL_POPUP_JACKPOT", false, false, true, text_color::gold},
};
constexpr size_t most_lines = 32;
constexpr float font_sizes[] = {18, 16, 15}; // the first that fits, or else the last
constexpr float gap = 8;                     // beside a mark
constexpr Vec2 margins{36, 12};              // around the text, both sides together
constexpr float lowest = 46;                 // of the plate
constexpr float shadow = 1;                  // by which the plate's middle is above that of its sprite

} // namespace

void PANEL_ScrollMessage::ShowMessage(stSCROLLMESSAGE_INFO info, bool bIsImmediatelyShow) {
    if (!Instance)
        return;
    // The copy is taken after the flag has been cleared, so started() in the next scene shows it
    // without passing it on once more.
    if (std::exchange(info.goes_along, false))
        along = info;
    auto &list = Instance->_listScollMessage;
    if (std::ranges::find(list, info._strMessage, &stSCROLLMESSAGE_INFO::_strMessage) != list.end())
        return;
    // The first entry must stay: Play is showing it and pops it itself.
    if (list.size() >= most_lines)
        list.erase(list.begin() + 1); // the one that has waited longest
    const bool rests = list.empty();
    list.insert(bIsImmediatelyShow && !rests ? list.begin() + 1 : list.end(), std::move(info));
    if (rests)
        Instance->start(Instance->Play());
}

void PANEL_ScrollMessage::started() {
    constexpr double scene_opens = 1;
    if (!along)
        return;
    along->_fPauseTime += scene_opens;
    ShowMessage(*std::exchange(along, {}));
}

// An open dialog without a "notices" object gets the usual place, not the room of the scene behind
// it.
Object &PANEL_ScrollMessage::Room() const {
    const PopupPanel *dialog = cPopupManager::get().high();
    Object *room = (dialog ? *dialog->object() : stage().scene()).find("notices");
    return room ? *room : *usual_place.object();
}

Routine PANEL_ScrollMessage::Play() {
    for (; !_listScollMessage.empty(); _listScollMessage.pop_front()) {
        Arrange(_listScollMessage.front());
        line.set_active(true);
        co_await PlayClip("EnableScrollMessage");
        // Cleared only now, so a tap while the plate slides in does not cut its rest short.
        tapped = false;
        // Copied, since ShowMessage may insert or erase behind the first entry meanwhile, which
        // can invalidate references into a deque. A time of 0 skips the loop, so Roll's share is
        // never divided by zero.
        const double rests = _listScollMessage.front()._fPauseTime;
        for (const double begin = stage().now; !tapped && stage().now < begin + rests; co_await next_frame()) {
            if (line->anchor->target != &Room()) // a dialog has opened or closed
                Place();
            Roll(float((stage().now - begin) / rests));
        }
        co_await PlayClip("DisEnableScrollMessage");
        line.set_active(false);
    }
}

// A text that is too long for its room is shown page by page, each for the same share of its time.
void PANEL_ScrollMessage::Roll(float share) {
    constexpr float turning = .15f;  // of a page's time
    constexpr float rounding = .01f; // of a page: so little more begins no further one
    // With pages 40 high and an overflow of 60 this gives ceil(1.49) + 1 = 3 pages, rolled by 0,
    // 40 and 60: the last one stops at the end of the text and repeats a line rather than leave a
    // gap.
    const float pages = std::ceil(overflow / page_height - rounding) + 1;
    const float page = std::floor(share * pages);
    const float turned = std::min(1.f, (share * pages - page) / turning);
    // On page 0 the product is not above 0, so the clamp keeps the first page still. Half the
    // overflow comes off because the text is centred on its position.
    const float rolled = std::clamp((page - 1 + turned) * page_height, 0.f, overflow) - overflow / 2;
    m_lbMessage->position.y = shadow + rolled;
    // The clip counts from the label, so it moves against the text and stays put on the plate.
    Panel(m_lbMessage.object()).set_clip(Rect{-line->size.x / 2, -page_height / 2 - rolled, line->size.x, page_height});
}

void PANEL_ScrollMessage::Fit(Vec2 room) {
    auto &look = static_cast<LabelLook &>(*m_lbMessage->look);
    m_lbMessage->size.x = room.x;
    for (const float size : font_sizes) {
        look.style.size = size;
        if (m_lbMessage.printed().y <= room.y)
            break;
    }
    const TextLayout &laid = look.layout(*m_lbMessage.object());
    const float one_line = std::max(1.f, laid.line_height);
    // Whole lines only, and at least one: a room 50 high with lines of 20 gives a page of 40. A
    // text lower than that makes the page as low as itself.
    page_height = std::clamp(std::floor(room.y / one_line) * one_line, one_line, std::max(one_line, laid.size.y));
    overflow = std::max(0.f, laid.size.y - page_height);
}

Routine PANEL_ScrollMessage::PlayClip(std::string name) {
    play_clip(*object(), name);
    co_await until([this] { return !clip_playing(*object()); });
}

void PANEL_ScrollMessage::Arrange(const stSCROLLMESSAGE_INFO &info) {
    auto look = std::ranges::find(looks, info._eKind, &ScrollLook::kind);
    if (look == std::end(looks))
        look = looks;
    m_sprBg.set_sprite(look->back);
    m_lbMessage.set_text(info._strMessage);
    m_lbMessage.set_color(look->color);
    m_sprQuestDayMark.set_active(look->day);
    m_sprQuestSpecialMark.set_active(look->special);
    photo.set_active(look->photo && !info._strPhoto.empty());
    if (photo->active())
        cAvtDownloader::reqTexture(m_texJackPotUser, {.m_strPhotoName = info._strPhoto, .m_bFadein = false});

    // Comes last, because it measures the text and counts the marks that are active.
    Place();
}

// The plate hangs from the top of its room and is as high as its text needs. That stands in the middle, together with
// what belongs before it.
void PANEL_ScrollMessage::Place() {
    Object &room = Room();
    const Widget before[] = {m_sprQuestDayMark, m_sprQuestSpecialMark, photo};
    float width = 0;
    for (const Widget &w : before)
        if (w->active())
            width += w->size.x * w->scale.x + gap;
    Fit(room.size - margins - Vec2{width, 0});
    line->size.y = std::max(lowest, page_height + margins.y);
    *line->anchor = {.target = &room, .left = {{0}}, .right = {{1}}, .top = {{1}}};
    line->update_anchors();

    m_lbMessage->position.x = width / 2;
    Roll(0);
    // The left edge of marks and text together. A mark 30 wide and its gap make a width of 38;
    // with a text of 200 the mark begins at -119 and the text runs from -81 to 119.
    float x = -m_lbMessage.printed().x / 2 - width / 2;
    for (const Widget &w : before)
        if (w->active()) {
            const float size = w->size.x * w->scale.x;
            w->position = {x + size / 2, shadow};
            x += size + gap;
        }
}

// The note under the input is optional, the notice is not. Repeated tries with the same reason do
// not pile up, as ShowMessage drops a text that is already queued.
void refuse(const Input &input, const std::string &why, double fPauseTime) {
    input.set_focus(true);
    input.set_wrong(true);
    if (auto *note = input ? input->get_below<FieldNote>() : nullptr)
        note->Refuse(why);
    PANEL_ScrollMessage::ShowMessage({why, fPauseTime});
}
