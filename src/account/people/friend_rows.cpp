/*
 * Puts the records of friends, mails and blocked players on their rows. Each ItemSetting reads the
 * row's _info and sets the widgets from it. For mails the message type chooses the look, the cut
 * length and whether a share button or its hint appears, and IsFromPlayer decides if a tap does
 * anything.
 */
#include "account/people/friend_rows.hpp"
#include "core/global_infos.hpp"
#include "engine/basics/utf.hpp"
#include "ui/dialogs/show_message.hpp"
#include "ui/hooks.hpp"

COMPONENT(FriendList);
COMPONENT(MessageList);
COMPONENT(BlockList);

static constexpr size_t longest_mail = 70, longest_notice = 100; // in a row

static std::string level_text(int level) { return "Lv. " + std::to_string(level); }

void ItemFriend::ItemSetting() {
    ShowPlayer();
    back.set_look(_info.szCURRENTGAMECODE.empty() ? "row" : "row-open");
    m_sprOnOffLine.set_sprite(_info.nLOCATION == __FRIENDLOCATION::OFFLINE ? "online-off" : "online-on");
    m_sprFacebookMark.set_active(_info.nFRIENDTYPE == __FRIENDTYPE::FACEBOOK);
    m_lbLevel.set_text(level_text(_info.nLEVEL));
    emblem.set_sprite(game_emblem(_info.szCURRENTGAMECODE));
    m_lbCurrentGame.set_text(cGlobalInfos::GetGameVietName(_info.szCURRENTGAMECODE));
    m_btnFollow.set_active(_info.nENABLEJOIN == 1);
}

void ItemBlock::ItemSetting() {
    ShowPlayer();
    m_lbLevel.set_text(level_text(_info.nLEVEL));
}

// ---- mails

static bool continues_letter(char16_t unit) {
    // Marks U+0300 to U+036F belong to the letter before them, as a Vietnamese accent may; U+DC00
    // to U+DFFF is the second half of a surrogate pair.
    const bool combining_mark = unit >= 0x300 && unit <= 0x36F, second_half = unit >= 0xDC00 && unit <= 0xDFFF;
    return combining_mark || second_half;
}

static std::string shortened(const std::string &text, size_t longest) {
    constexpr std::string_view dots = "...";
    const std::u16string units = to_utf16(text);
    if (units.size() <= longest)
        return text;
    // For 70 this is 67, so that 67 units and the dots make 70. If unit 67 is a mark, end steps
    // back to its letter, which is then dropped whole. longest must be at least 3, or the
    // subtraction wraps.
    size_t end = longest - dots.size();
    while (end > 0 && continues_letter(units[end]))
        end--;
    return to_utf8(units.substr(0, end)).append(dots);
}

void ItemMessage::ItemSetting() {
    const bool mail = _info.nMSGTYPE == __MSGTYPE::NORMAL, hand = _info.nMSGTYPE == __MSGTYPE::SYSTEM_FBSHARE;
    ShowSender(true);
    m_sprUserInfoPad.set_sprite(mail ? "row" : "PAD_NOTICE_MESSAGE");
    m_sprMessagePad.set_look(mail ? "BALLOON_USER_MESSAGE" : "BALLOON_NOTICE_MESSAGE");
    m_btnFacebookShare.set_active(hand && cGlobalInfos::IsPlatformMobile());
    m_lbFacebookShare.set_active(hand && !cGlobalInfos::IsPlatformMobile());
    m_lbDate.set_text(_info.szDATE);
    m_lbMessage.set_text(shortened(_info.szMESSAGE, mail ? longest_mail : longest_notice));
}

bool ItemMessage::IsFromPlayer() const {
    return _info.nSEX != system_sex && _info.nMSGTYPE != __MSGTYPE::SYSTEM_NORMAL &&
           _info.nMSGTYPE != __MSGTYPE::SYSTEM_FBSHARE;
}

void ItemMessage::OnPhoto() {
    if (IsFromPlayer())
        OnProfile();
}

void ItemMessage::OnMessage() {
    // The whole message goes to the panel, not the shortened text of the row.
    if (IsFromPlayer())
        tell(&PANEL_ShowMessage::Show, __MSGTYPE(_info.nMSGTYPE), _info.szNICK, _info.szMESSAGE);
}
