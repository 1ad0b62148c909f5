/*
 * Shows one message at a time and gives its answer through a Result, through reactions, or both.
 * Ask and Show lead to ask, which sets up the box; its buttons and OnClose lead to Answer. A new
 * message replaces the one before, whose Result gets NONE and whose reactions are dropped.
 */
#include "ui/dialogs/message_box.hpp"
#include "engine/basics/log.hpp"
#include "engine/scene/stage.hpp"

COMPONENT(PANEL_MessageBox);
COMPONENT(PANEL_AutorizedMessage);

Result<QA_ACK> PANEL_MessageBox::Ask(MESSAGE_WINDOW_TYPE type, const std::string &strTitle, const std::string &strMsg,
                                     bool bNullClose) {
    return ask(Instance.get(), type, strTitle, strMsg, bNullClose);
}

void PANEL_MessageBox::Show(MESSAGE_WINDOW_TYPE type, const std::string &strTitle, const std::string &strMsg,
                            Reaction onYes, Reaction onNo, bool bNullClose) {
    Ask(type, strTitle, strMsg, bNullClose);
    if (Instance) {
        // Only after Ask, which clears both reactions.
        Instance->OnYesAction = std::move(onYes);
        Instance->OnNoAction = std::move(onNo);
    }
}

Result<QA_ACK> PANEL_MessageBox::ask(PANEL_MessageBox *box, MESSAGE_WINDOW_TYPE type, const std::string &strTitle,
                                     const std::string &strMsg, bool bNullClose) {
    if (!box) {
        log_line("{} has no message box", stage().scene_name());
        Result<QA_ACK> none;
        // Answered already, so that a routine that waits for it goes on although no box will
        // answer.
        none.set(QA_ACK::NONE);
        return none;
    }
    box->_returnFunc.set(QA_ACK::NONE); // of a message that stands there still
    box->_returnFunc = {};
    box->OnYesAction = box->OnNoAction = {};
    box->bIsNullClose = bNullClose;

    using enum MESSAGE_WINDOW_TYPE;
    box->m_btnOk.set_active(type == OK || type == OK_CLOSE);
    box->m_btnYes.set_active(type == YES_NO || type == CLOSE_YES_NO);
    box->m_btnNo.set_active(type == YES_NO || type == CLOSE_YES_NO);
    box->m_btnClose.set_active(type == CLOSE || type == OK_CLOSE || type == CLOSE_YES_NO);
    box->SetMessage(box->m_lbMsg, strMsg);
    box->SetTitle(strTitle);
    box->PopupPanel::Show(true);
    return box->_returnFunc;
}

void PANEL_MessageBox::Answer(QA_ACK ack) {
    // The members are emptied first, because the answer may put the next question into this same
    // box, and what that one stores must stay.
    const Result<QA_ACK> answer = std::exchange(_returnFunc, {});
    const Reaction yes = std::exchange(OnYesAction, {}), no = std::exchange(OnNoAction, {});
    PopupPanel::OnClose(); // before the answer, which may ask the next question
    answer.set(ack);
    // NONE runs neither reaction: closing is not a no.
    if (ack == QA_ACK::YES || ack == QA_ACK::OK)
        yes();
    else if (ack == QA_ACK::NO)
        no();
}

void PANEL_MessageBox::OnClose() { Answer(QA_ACK::NONE); }
