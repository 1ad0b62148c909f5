/*
 * Spreads the lobby's players over a limited number of places. The manager keeps all known players
 * by nickname, while each place holds a copy of the one it shows, so a player without a place can
 * still get one on speaking. Places are picked by chance among those that fit. Until the own
 * record is there, arrivals wait in a list that KnowMe hands back to SetInfo.
 */
#include "lobby/crowd.hpp"
#include "core/global_infos.hpp"
#include "engine/basics/random.hpp"
#include "engine/scene/stage.hpp"
#include "hub/own_box.hpp"
#include "lobby/lobby_interface.hpp"
#include "lobbyproto/socket_process.hpp"
#include "web/avt_downloader.hpp"

COMPONENT(cLobbyCrowdItem);
COMPONENT(cLobbyCrowdManager);

static constexpr double fades = 1, quiet = 5, bobs = 1.5;
static constexpr float latest_bob = 3;
static constexpr Vec2 lowest{0, -10};

// ---- a place

void cLobbyCrowdItem::created() { pick_photo_back(m_sprPhotoBack); }

void cLobbyCrowdItem::Init() {
    _info.reset();
    leaving = false;
    fade.stop();
    // The bob never ends by itself and would go on moving the photo, so it stops before the
    // position is put back.
    stop_tweens(*m_objMain.object());
    m_objMain->position = {};
    m_Balloon->Init();
    cAvtDownloader::SetBreakUITexture(m_texPhoto);
    m_texPhoto.set_texture(nullptr);
    // A button stays visible with nobody in it; other places hide.
    object()->set_active(IsButton());
}

void cLobbyCrowdItem::SetInfo(const st00_LOBBYUSER01 &user) {
    Init();
    _info = user;
    object()->set_active(true);
    object()->color.a = 0;
    fade = fade_to(*object(), 1, {.seconds = fades});
    // Lies in the future until the fade is over: one who comes at second 10 counts as quiet from
    // 11 and may be replaced from 16.
    quiet_since = stage().now + fades;
    cAvtDownloader::reqTexture(m_texPhoto, {user.stPHOTO.szPHOTO, user.nSEX});
    m_lbNick.set_text(user.szNICK);
    if (*_eType != CROWD_TYPE::PICTURE)
        return;
    // Zero times means without end, and the random delay of up to three seconds keeps the photos
    // from bobbing in step.
    move_to(*m_objMain.object(), lowest,
            {.seconds = bobs,
             .ease = Ease::in_out_sine,
             .delay = random_between(0, latest_bob),
             .times = 0,
             .swing = true});
}

// The player stays in _info until the fade is done and Init empties the place. Till then it isn't
// free, and Shows still finds the player there.
void cLobbyCrowdItem::DeleteInfo() {
    leaving = true;
    fade.stop();
    fade = fade_to(*object(), 0, {.seconds = fades, .done = {this, &cLobbyCrowdItem::Init}});
}

ItemChatBalloon &cLobbyCrowdItem::Speak() {
    // Speaking during the fade-in must not bring the time forward, hence the larger of the two.
    quiet_since = std::max(quiet_since, stage().now);
    return *m_Balloon.get();
}

bool cLobbyCrowdItem::IsButton() const {
    // Rests on the order of CROWD_TYPE: the buttons have to stay together, from START_BUTTON to
    // ROOMLIST_BUTTON.
    return *_eType >= CROWD_TYPE::START_BUTTON && *_eType <= CROWD_TYPE::ROOMLIST_BUTTON;
}

bool cLobbyCrowdItem::IsReady() const { return _info && stage().now >= quiet_since + quiet; }

void cLobbyCrowdItem::OnItemClick() {
    if (_info)
        cSocketProcess::req_UserInfo(_info->szNICK);
}

// ---- all of them

template <class Fits> cLobbyCrowdItem *cLobbyCrowdManager::Any(Fits fits) const {
    std::vector<cLobbyCrowdItem *> items;
    for (const Place &place : m_arrCrowdEveryting)
        if (!place.item->IsButton() && std::invoke(fits, *place.item.get()))
            items.push_back(place.item.get());
    return items.empty() ? nullptr : items[random_below(int(items.size()))];
}

cLobbyCrowdItem *cLobbyCrowdManager::Showing(const std::string &strNick) const {
    return Any([&](const cLobbyCrowdItem &item) { return item.Shows(strNick); });
}

static bool i_am_known() { return bool(cGlobalInfos::_g_pacLobbyMyInfo); }

void cLobbyCrowdManager::SetInfo(const List<st00_LOBBYUSER01> &listInfo) {
    _listInfo.clear();
    for (const Place &place : m_arrCrowdEveryting)
        place.item->Init();
    if (!i_am_known()) {
        early = listInfo;
        return;
    }
    for (const auto &user : listInfo) {
        // The emplace fails for a nickname that is already in, so a duplicate in the list takes no
        // second place.
        if (is_own_nick(user.szNICK) || !_listInfo.emplace(user.szNICK, user).second)
            continue;
        // With no place free the player is still in _listInfo and can be shown later by
        // PlaceSpeaker.
        if (auto *item = Any(&cLobbyCrowdItem::IsFree))
            item->SetInfo(user);
    }
}

void cLobbyCrowdManager::KnowMe() {
    // Called too soon it does no harm: SetInfo puts the list back into early.
    if (!early.empty())
        SetInfo(std::exchange(early, {}));
}

void cLobbyCrowdManager::UserIn(const st00_LOBBYUSER01 &user) {
    if (!i_am_known())
        return early.push_back(user);
    _listInfo.insert_or_assign(user.szNICK, user);
    cLobbyCrowdItem *item = Showing(user.szNICK);
    // One who is fading out and comes back goes on to SetInfo below, which stops the fade and uses
    // the same place.
    if (item && !item->IsLeaving())
        return;
    if (!item)
        item = Any(&cLobbyCrowdItem::IsFree);
    // All taken: someone gives way, but nobody in the middle of a fade. If all are fading, the
    // newcomer isn't shown for now.
    if (!item)
        item = Any(std::not_fn(&cLobbyCrowdItem::IsFading));
    if (item)
        item->SetInfo(user);
}

void cLobbyCrowdManager::UserOut(const std::string &strNick) {
    _listInfo.erase(strNick);
    // One who leaves while still waiting must not turn up once KnowMe runs.
    std::erase_if(early, [&](const auto &user) { return user.szNICK == strNick; });
    if (auto *item = Showing(strNick))
        item->DeleteInfo();
}

cLobbyCrowdItem *cLobbyCrowdManager::PlaceSpeaker(const std::string &strNick) {
    cLobbyCrowdItem *item = Showing(strNick);
    const auto user = _listInfo.find(strNick);
    if (item || user == _listInfo.end())
        return item;
    // A free place comes first, then one whose player has been quiet for five seconds, then any,
    // so a known speaker gets a place if there is one at all.
    item = Any(&cLobbyCrowdItem::IsFree);
    if (!item)
        item = Any(&cLobbyCrowdItem::IsReady);
    if (!item)
        item = Any([](const cLobbyCrowdItem &) { return true; });
    if (item)
        item->SetInfo(user->second);
    return item;
}

void cLobbyCrowdManager::ShowMessage(const std::string &strNick, const std::string &strMessage) {
    cLobbyCrowdItem *speaker = PlaceSpeaker(strNick);
    if (!speaker)
        return;
    ItemChatBalloon &balloon = speaker->Speak();
    balloon.ShowMessage(strMessage);
    for (const Place &place : m_arrCrowdEveryting)
        place.item->MakeWayFor(balloon);
}

void cLobbyCrowdManager::ShowEmoticon(const std::string &strNick, int nIdx) {
    if (auto *item = PlaceSpeaker(strNick))
        item->Speak().ShowEmoticon(nIdx);
}
