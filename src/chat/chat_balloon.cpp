/*
 * Passes a player's lines and emoticons on to the balloon and the emoticon below this object, and
 * decides when a line may appear, is cut or has to go. Lines pass through ShowMessage, which drops
 * them while the object is off. Jackpot notices add a fade or a hold on top, so they call the
 * balloon again after the line is set.
 */
#include "chat/chat_balloon.hpp"
#include "engine/basics/utf.hpp"

COMPONENT(ItemChatBalloon);
COMPONENT(ItemGameChatBalloon);

void ItemChatBalloon::ShowMessage(const std::string &strMessage) {
    if (object()->live())
        m_objMessageBox->Say(strMessage);
}

// Where no emoticon lies below, done is not called either.
void ItemChatBalloon::ShowEmoticon(int nIdx, Reaction done, EmoticonPace pace) {
    if (Emoticon *face = emoticon())
        face->Show(nIdx, std::move(done), pace);
}

// Its whole rectangle on the canvas, also while it is still growing.
static Rect place_of(const Object &box) {
    const Affine outer = box.parent()->to_canvas();
    // The box's own scale is left out, which is why growing does not matter. Position (50, 40),
    // size 200 by 60 and pivot (0, .5) give the corner (50, 10) before the parent's transform.
    const Vec2 corner = outer(box.position - box.pivot * box.size);
    return {corner.x, corner.y, box.size.x * outer.a, box.size.y * outer.d};
}

void ItemChatBalloon::MakeWayFor(const ItemChatBalloon &newer) {
    // A balloon always overlaps itself, hence the first test.
    if (&newer != this && !place_of(*m_objMessageBox->object()).cut(place_of(*newer.m_objMessageBox->object())).empty())
        m_objMessageBox->Hide();
}

void ItemChatBalloon::Init() {
    m_objMessageBox->Gone();
    if (Emoticon *face = emoticon())
        face->Hide();
}

// ---- at a table

static std::string shortened(const std::string &line) {
    constexpr size_t _nMessageLength = 80;
    constexpr std::string_view dots = "...";
    if (text_length(line) <= _nMessageLength)
        return line;
    // The dots count towards the limit: 81 letters become 77 and three dots, while 80 stay as they
    // are.
    return std::string(text_cut(line, _nMessageLength - dots.size())).append(dots);
}

void ItemGameChatBalloon::StartShowMessage(const std::string &strMessage) { ShowMessage(shortened(strMessage)); }

void ItemGameChatBalloon::StartJackMessage(const std::string &strMessage, double AniTime) {
    if (m_objMessageBox->object()->active())
        return;
    StartShowMessage(strMessage);
    m_objMessageBox->FadeAway(AniTime);
}

void ItemGameChatBalloon::HoldJackMessage(const std::string &strMessage) {
    _bMsgDis = true;
    ShowMessage(strMessage);
    // Has to follow ShowMessage, whose line would otherwise leave after its usual time.
    m_objMessageBox->Stay();
}

void ItemGameChatBalloon::JackMessageDis(double AniTime) {
    // Taking the flag back lets one hold be faded once; without a held notice the call leaves
    // other lines alone.
    if (std::exchange(_bMsgDis, false))
        m_objMessageBox->FadeAway(AniTime);
}

// ---- offered, but nothing calls them

void ItemGameChatBalloon::AniShow(double AniTime) { start(Blink(AniTime / 3)); }

Routine ItemGameChatBalloon::Blink(double third) {
    // With an AniTime of 1.5 it goes off at .5, on at 1 and off for good at 1.5.
    for (const bool shown : {false, true, false}) {
        co_await seconds(third);
        m_objMessageBox->object()->set_active(shown);
    }
}
