#pragma once
#include "core/config.hpp"
#include "ui/popup_panel.hpp"

// Asks the player to review the client. Its buttons take the review or put it off; the back key says nothing.
class PANEL_QuestionReview final : public PopupPanel {
  public:
    static inline Weak<PANEL_QuestionReview> Instance;
    void Show(const std::string &strGuide);

  private:
    Label m_lbGuide{this, "frame/guide"};
    Button m_btnNext{this, "frame/next", &PANEL_QuestionReview::OnNext};
    Button cross{this, "frame/close", &PANEL_QuestionReview::OnNext};
    Button m_btnReview{this, "frame/review", &PANEL_QuestionReview::OnReview};
    void OnNext();
    void OnReview();
};

// Where it is kept that the offer has been answered; only some games have a tutorial.
std::optional<CONFIGIDX> tutorial_setting(const std::string &strGameCode);

// Offers the tutorial of the current game. It is offered until it has been answered once.
class PANEL_QuestionTutorial final : public PopupPanel {
  public:
    static inline Weak<PANEL_QuestionTutorial> Instance;
    void Show(const std::string &strTitle, const std::string &strGuide);
    void OnClose() override;

  private:
    Label m_lbGuide{this, "frame/guide"};
    Button m_btnTutorial{this, "frame/tutorial", &PANEL_QuestionTutorial::OnTutorial};
    void OnTutorial();
};
