#include "ui/scroll_message.hpp"
#include "engine/motion/clip.hpp"
#include "engine/scene/stage.hpp"
#include "lobbyproto/socket_process.hpp"
#include "net/game_socket.hpp"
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
    uint32_t color;
};
constexpr ScrollLook looks[] = {
    {SCROLLKIND::PLAIN, "SCROLL_POPUP", false, false, false, 0xF4F7FF},
    {SCROLLKIND::QUEST_DAY, "SCROLL_POPUP", true, false, false, 0xF4F7FF},
    {SCROLLKIND::QUEST_SPECIAL, "SCROLL_POPUP", false, true, false, 0xF4F7FF},
    {SCROLLKIND::QUEST_DAY_SPECIAL, "SCROLL_POPUP", true, true, false, 0xF4F7FF},
    {SCROLLKIND::JACKPOT, "SCROLL_POPUP_JACKPOT", false, false, true, 0xFFD25E},
};
constexpr size_t most_lines = 32;
constexpr float gap = 12, margin = 40, lowest = 84; // beside a mark; above and below the text; of the plate

} // namespace

void PANEL_ScrollMessage::ShowMessage(stSCROLLMESSAGE_INFO info, bool bIsImmediatelyShow) {
    if (!Instance)
        return;
    auto &list = Instance->_listScollMessage;
    if (auto i = std::ranges::find(list, info._strMessage, &stSCROLLMESSAGE_INFO::_strMessage); i != list.end()) {
        i->_bResetLobby |= info._bResetLobby;
        i->_bResetTable |= info._bResetTable;
        return;
    }
    if (list.size() >= most_lines) { // the one that has waited longest gives way, but not what it orders
        info._bResetLobby |= list[1]._bResetLobby;
        info._bResetTable |= list[1]._bResetTable;
        list.erase(list.begin() + 1);
    }
    const bool rests = list.empty();
    list.insert(bIsImmediatelyShow && !rests ? list.begin() + 1 : list.end(), std::move(info));
    if (rests)
        Instance->start(Instance->Play());
}

void PANEL_ScrollMessage::Place() {
    const PopupPanel *dialog = cPopupManager::get().high();
    Object *place = dialog ? dialog->object()->find("notices") : nullptr;
    if (!place && dialog)
        place = stage().scene().find("notices-over-dialogs");
    if (!place)
        place = stage().scene().find("notices");
    if (!place)
        place = usual_place.object();
    if (line->anchor->target == place)
        return;
    *line->anchor = {.target = place, .left = {{0}}, .right = {{1}}, .top = {{1}}};
    line->update_anchors();
    Arrange(_listScollMessage.front()); // the anchors have put the text in the middle
}

Routine PANEL_ScrollMessage::Play() {
    for (; !_listScollMessage.empty(); _listScollMessage.pop_front()) {
        Place();
        Arrange(_listScollMessage.front());
        line.set_active(true);
        co_await PlayClip("EnableScrollMessage");
        tapped = false;
        const double end = stage().now + _listScollMessage.front()._fPauseTime;
        co_await until([this, end] {
            Place(); // a dialog may have opened
            return tapped || stage().now >= end;
        });
        co_await PlayClip("DisEnableScrollMessage");
        line.set_active(false);
        if (_listScollMessage.front()._bResetLobby)
            cSocketProcess::ResetConnection();
        if (_listScollMessage.front()._bResetTable)
            SubGameSocket.End();
    }
}

Routine PANEL_ScrollMessage::PlayClip(std::string name) {
    play_clip(*object(), name);
    co_await until([this] { return !clip_playing(*object()); });
}

// The text stands in the middle together with what belongs before it.
void PANEL_ScrollMessage::Arrange(const stSCROLLMESSAGE_INFO &info) {
    auto look = std::ranges::find(looks, info._eKind, &ScrollLook::kind);
    if (look == std::end(looks))
        look = looks;
    m_sprBg.set_sprite(look->back);
    m_lbMessage.set_text(info._strMessage);
    m_lbMessage.set_color(Color::hex(look->color));
    m_sprQuestDayMark.set_active(look->day);
    m_sprQuestSpecialMark.set_active(look->special);
    photo.set_active(look->photo && !info._strPhoto.empty());
    if (photo->active())
        cAvtDownloader::reqTexture(m_texJackPotUser, {.m_strPhotoName = info._strPhoto, .m_bFadein = false});

    m_sprBg->size.y = std::max(lowest, m_lbMessage.printed().y + margin);
    const Widget before[] = {m_sprQuestDayMark, m_sprQuestSpecialMark, photo};
    float width = 0;
    for (const Widget &w : before)
        if (w->active())
            width += w->size.x * w->scale.x + gap;
    const float middle = m_sprBg->position.y - m_sprBg->size.y / 2 + 2; // of the plate without its shadow
    m_lbMessage->position = {width / 2, middle};
    float x = -m_lbMessage.printed().x / 2 - width / 2;
    for (const Widget &w : before)
        if (w->active()) {
            const float size = w->size.x * w->scale.x;
            w->position = {x + size / 2, middle};
            x += size + gap;
        }
}

void refuse(const Input &input, const std::string &why, double fPauseTime) {
    input.set_focus(true);
    input.set_wrong(true);
    if (auto *note = input ? input->get_below<FieldNote>() : nullptr)
        note->Refuse(why);
    PANEL_ScrollMessage::ShowMessage({why, fPauseTime});
}
