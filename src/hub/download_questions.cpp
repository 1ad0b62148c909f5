/*
 * Two yes-or-no panels about downloads: one runs a given reaction on yes, the other stores the
 * answer in the settings.
 */
#include "hub/download_questions.hpp"
#include "core/config.hpp"
#include "core/device_info.hpp"
#include "core/global_infos.hpp"

COMPONENT(PANEL_QuestionAssetDownload);
COMPONENT(PANEL_QuestionPictureDownload);

void PANEL_QuestionAssetDownload::Show(Reaction funcStartBundle) {
    m_funcStartBundle = std::move(funcStartBundle);
    PopupPanel::Show(true);
}

void PANEL_QuestionAssetDownload::OnOK() {
    OnClose();
    m_funcStartBundle();
}

void PANEL_QuestionPictureDownload::AskOnce() {
    using enum CONFIGIDX;
    if (!cGlobalInfos::IsPlatformMobile() || on_local_network() || Config::getInt(FRIST_CHECK_3GPHOTODOWN) != 0)
        return;
    // Noted before the panel opens, so it counts as asked even if no answer comes.
    Config::setInt(FRIST_CHECK_3GPHOTODOWN, 1);
    Instance->Show(true);
}

void PANEL_QuestionPictureDownload::OnOK() {
    Config::setInt(CONFIGIDX::OPTION_3GPHOTODOWN_CONFIRM, 1);
    // The base version, because this panel's own OnClose would store a no.
    PopupPanel::OnClose();
}

void PANEL_QuestionPictureDownload::OnClose() {
    Config::setInt(CONFIGIDX::OPTION_3GPHOTODOWN_CONFIRM, 0);
    PopupPanel::OnClose();
}
