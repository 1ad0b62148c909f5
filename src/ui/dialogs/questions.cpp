/*
 * Shows two questions and sends what the player chooses to the lobby server. Each button handler
 * sends its request first and then closes the panel. For the tutorial, closing itself stores that
 * the offer was answered.
 */
#include "ui/dialogs/questions.hpp"
#include "core/config.hpp"
#include "core/global_infos.hpp"
#include "lobbyproto/socket_process.hpp"

COMPONENT(PANEL_QuestionReview);
COMPONENT(PANEL_QuestionTutorial);

void PANEL_QuestionReview::Show(const std::string &strGuide) {
    m_lbGuide.set_text(strGuide);
    PopupPanel::Show(true);
}

void PANEL_QuestionReview::OnNext() {
    cSocketProcess::req_NextReview();
    OnClose();
}

void PANEL_QuestionReview::OnReview() {
    cSocketProcess::req_Review();
    OnClose();
}

void PANEL_QuestionTutorial::Show(const std::string &strTitle, const std::string &strGuide) {
    SetTitle(strTitle);
    m_lbGuide.set_text(strGuide);
    PopupPanel::Show(true);
}

void PANEL_QuestionTutorial::OnTutorial() {
    cSocketProcess::req_StartTutorial();
    OnClose();
}

std::optional<CONFIGIDX> tutorial_setting(const std::string &game) {
    if (game == "01")
        return CONFIGIDX::TUTORIAL_SHOW_GAME_01;
    if (game == "02")
        return CONFIGIDX::TUTORIAL_SHOW_GAME_02;
    if (game == "03")
        return CONFIGIDX::TUTORIAL_SHOW_GAME_03;
    return {};
}

// Starting the tutorial comes through here too, so a yes is stored like a plain close. Game "02"
// sets TUTORIAL_SHOW_GAME_02 to 1; a code that tutorial_setting doesn't know stores nothing.
void PANEL_QuestionTutorial::OnClose() {
    if (const auto answered = tutorial_setting(cGlobalInfos::_g_strGameCode))
        Config::setInt(*answered, 1);
    PopupPanel::OnClose();
}
