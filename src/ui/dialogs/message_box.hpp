#pragma once
#include "ui/popup_panel.hpp"

enum class MESSAGE_WINDOW_TYPE { NONE, OK, CLOSE, OK_CLOSE, YES_NO, CLOSE_YES_NO }; // the buttons
enum class QA_ACK { NONE, YES, NO, OK }; // the answer; NONE: closed without one, or a newer message took its place

// The box for messages and questions. Every answer comes once, when the box has closed.
//
//   if (co_await PANEL_MessageBox::Ask(MESSAGE_WINDOW_TYPE::YES_NO, "", text) == QA_ACK::YES) ...      in a routine
//   PANEL_MessageBox::Show(MESSAGE_WINDOW_TYPE::YES_NO, "", text, {this, &PANEL_Safe::OnAgree});
//   PANEL_MessageBox::Show(MESSAGE_WINDOW_TYPE::OK, "", text);
//
// Without a title it has that of the layout. With bNullClose a tap outside closes it.
class PANEL_MessageBox : public PopupPanel {
  public:
    static inline Weak<PANEL_MessageBox> Instance;

    static Result<QA_ACK> Ask(MESSAGE_WINDOW_TYPE, const std::string &strTitle, const std::string &strMsg,
                              bool bNullClose = false);
    static void Show(MESSAGE_WINDOW_TYPE, const std::string &strTitle, const std::string &strMsg, Reaction onYes = {},
                     Reaction onNo = {}, bool bNullClose = false); // OK counts as yes

    void OnClose() override;
    void destroyed() override { _returnFunc.set(QA_ACK::NONE); }

  protected:
    static Result<QA_ACK> ask(PANEL_MessageBox *, MESSAGE_WINDOW_TYPE, const std::string &strTitle,
                              const std::string &strMsg, bool bNullClose);

  private:
    Label m_lbMsg{this, "frame/message"};
    Button m_btnOk{this, "frame/ok", &PANEL_MessageBox::Answer, QA_ACK::OK},
        m_btnYes{this, "frame/yes", &PANEL_MessageBox::Answer, QA_ACK::YES},
        m_btnNo{this, "frame/no", &PANEL_MessageBox::Answer, QA_ACK::NO};
    Result<QA_ACK> _returnFunc;
    Reaction OnYesAction, OnNoAction;
    void Answer(QA_ACK);
};

// A second one, for what the device has to say while a question stands.
class PANEL_AutorizedMessage final : public PANEL_MessageBox {
  public:
    static inline Weak<PANEL_AutorizedMessage> Instance;
    static Result<QA_ACK> Ask(MESSAGE_WINDOW_TYPE type, const std::string &strTitle, const std::string &strMsg,
                              bool bNullClose = false) {
        return ask(Instance.get(), type, strTitle, strMsg, bNullClose);
    }
};
