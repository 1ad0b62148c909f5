#include "games/common/frame/notices.hpp"
#include "core/codes.hpp"
#include "games/common/frame/game_main.hpp"
#include "lobbyproto/messages_channel_server.hpp"
#include "ui/dialogs/system_message_box.hpp"
#include "ui/loading.hpp"

COMPONENT(Notices);
COMPONENT(PANEL_TableLost);
COMPONENT(PANEL_TableShop);
COMPONENT(PANEL_TableIdle);

void MsgViewer(int type, const std::string &msg, const std::string &title, int time, SCROLLKIND kind, bool leaves) {
    constexpr int usual_time = 2;
    if (type == 1 || type == 3)
        PANEL_GameScrollMessage::ShowMessage({._strMessage = msg,
                                              ._fPauseTime = double(time ? time : usual_time),
                                              ._eKind = kind,
                                              .goes_along = leaves});
    else
        PANEL_SystemMessageBox::Show({.nSKIP = 1, .szTITLE = title, .szMESSAGE = msg});
}

void Notices::started() {
    table()->on(this, &Notices::_rec_Msg);
    table()->on(this, &Notices::_rec_GameMsg);
    table()->on(this, &Notices::_rec_SendMsg);
}

// What sends the player away is also read where he arrives.
template <class Message> static void tell_or_leave(const Message &message, SCROLLKIND kind = SCROLLKIND::PLAIN) {
    const bool leaves = message.nDISCONNECT == 1;
    MsgViewer(message.nTYPE, message.szMSG, "", message.nCLOSESEC, kind, leaves);
    if (leaves)
        table()->DisConnectGotoLobby();
}

void Notices::_rec_Msg(const Any<R_MESSAGE> &message) {
    PANEL_Loading::StopLoading();
    table()->notice_came();
    tell_or_leave(message);
}

void Notices::_rec_GameMsg(const Any<R_GAMEMESSAGE> &message) {
    using enum SCROLLKIND;
    const auto kind = SCROLLKIND(message.nQUEST);
    const bool quest = kind == QUEST_DAY || kind == QUEST_SPECIAL || kind == QUEST_DAY_SPECIAL;
    if (!quest)
        table()->notice_came();
    if (message.nREQ_GOSHAP == 1)
        return table()->shop_offered();
    tell_or_leave(message, quest ? kind : PLAIN);
}

void Notices::_rec_SendMsg(const R_99_CR_EXE_SENDMESSAGE_TEXT01 &message) {
    PANEL_Loading::StopLoading();
    if (message.nDISCONNECT == 1)
        table()->connection_lost();
    const double rest = message.nCLOSESEC;
    if (message.nMESSAGEFORM == __MESSAGEFORM::TOPSCROLL) {
        PANEL_GameScrollMessage::ShowMessage({message.szMESSAGE, rest});
    } else if (message.nMESSAGEFORM == __MESSAGEFORM::JACKPOT) {
        PANEL_GameScrollMessage::ShowMessage(
            {message.szJACKPOT_MESSAGE, rest, SCROLLKIND::JACKPOT, message.szJACKPOT_PHOTO});
    } else if (message.nMESSAGEFORM == __MESSAGEFORM::POPUP) {
        const bool heeded =
            message.nOKBTNACTION == __OKBTNACTION::LOADSCENE || message.nOKBTNACTION == __OKBTNACTION::EXITPROGRAM;
        PANEL_SystemMessageBox::Show({.szTITLE = message.szTITLE,
                                      .szMESSAGE = message.szMESSAGE,
                                      .nOKBTNACTION = heeded ? message.nOKBTNACTION : Byte{},
                                      .szNEXTSCENE = message.szNEXTSCENE});
    }
}

void PANEL_TableLost::OnClose() {
    table()->DisConnectGotoLobby();
    PopupPanel::OnClose();
}

void PANEL_TableShop::GoShopRegYes() {
    OnClose();
    table()->leave_for_the_shop();
}

void PANEL_TableIdle::started() {
    PopupPanel::started();
    table()->on(this, &PANEL_TableIdle::_rec_AFK);
}

void PANEL_TableIdle::OnClose() {
    SendAfk(false);
    PopupPanel::OnClose();
}

void PANEL_TableIdle::SendAfk(bool bAuto) { table()->send(Any<S_REQ_AFKOFF>{.nONAUTO = bAuto}); }

void PANEL_TableIdle::_rec_AFK(const Any<R_AFK> &message) {
    if (message.nONOFF == 1)
        Show(true);
    else
        PopupPanel::OnClose();
}
