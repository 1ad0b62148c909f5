/*
 * Covers the screen while something is awaited, and counts down until it goes by itself. The
 * static methods work on Instance and do nothing without one. EnableShow picks the visible parts
 * and starts the time anew, update counts it down, and AutoHide can only shorten it.
 */
#include "ui/loading.hpp"
#include "core/global_infos.hpp"
#include "engine/scene/stage.hpp"

COMPONENT(PANEL_Loading);

void PANEL_Loading::started() {
    EnableWindow(false);
    const std::string &scene = stage().scene_name(); // these two wait for what the lobby server tells them
    if (scene == cGlobalInfos::_g_strMainSceneName || scene == cGlobalInfos::_g_strLobbySceneName)
        EnableShow(LOADING_TYPE::ONLY_CIRCLE);
}

void PANEL_Loading::EnableShow(LOADING_TYPE type, bool bShow, const std::string &strMessage) {
    PANEL_Loading *p = Instance.get();
    if (!p)
        return;
    p->EnableWindow(bShow);
    if (!bShow)
        return;
    const double time = cGlobalInfos::_g_fLoadingTime;
    // A time of 0 or less means no limit: infinity stays infinite however much update subtracts.
    p->_fTimeout = time > 0 ? time : std::numeric_limits<double>::infinity();
    p->m_sprWallScreen.set_alpha(type == LOADING_TYPE::ONLY_CIRCLE ? .01f : .5f);
    p->m_sprCircle.set_active(type != LOADING_TYPE::BLOCK_INPUT);
    p->m_sprMessageBack.set_active(type == LOADING_TYPE::MESSAGE_CIRCLE);
    p->m_lbMsg.set_active(type != LOADING_TYPE::BLOCK_INPUT && type != LOADING_TYPE::ONLY_CIRCLE);
    if (type == LOADING_TYPE::MESSAGE_CIRCLE)
        p->m_lbMsg.set_text(strMessage);
}

void PANEL_Loading::EnableWindow(bool bEnable) {
    // Must come before the object is switched off, because Pause ignores an inactive cover and the
    // turned depth would stay.
    Pause(false);
    object()->set_active(bEnable);
}

void PANEL_Loading::AutoHide(double fHideTime) {
    if (IsLoadingActive())
        Instance->_fTimeout = std::min(Instance->_fTimeout, fHideTime);
}

void PANEL_Loading::Pause(bool pause) {
    // A repeated call must stop here, since the sign of the depth would turn twice, from 50 to -50
    // and back, and undo the pause.
    if (!IsLoadingActive() || Instance->_bPause == pause)
        return;
    Instance->_bPause = pause;
    const Panel panel(Instance->object());
    panel.set_depth(-panel.depth());
}

bool PANEL_Loading::IsLoadingActive() { return Instance && Instance->object()->active(); }

void PANEL_Loading::update() {
    if (!_bPause && (_fTimeout -= stage().delta) <= 0)
        EnableWindow(false);
}

// ---- offered, but nothing calls them

void PANEL_Loading::SetMessage(const std::string &strMessage) {
    if (IsLoadingActive())
        Instance->m_lbMsg.set_text(strMessage);
    else
        EnableShow(LOADING_TYPE::MESSAGE_CIRCLE, true, strMessage);
}
