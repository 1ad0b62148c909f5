#pragma once
#include "engine/widgets/widgets.hpp"

enum class LOADING_TYPE {
    BLOCK_INPUT,    // only the wall
    CONNECTING,     // wall, circle and the text it had last
    LOADING,        // the same
    ONLY_CIRCLE,    // the circle; the wall can't be seen
    MESSAGE_CIRCLE, // wall, circle and the given text
};

// What covers the screen while the client waits: it takes all touches and the back key. Every request shows it, the
// answer hides it; without an answer it hides itself after cGlobalInfos::_g_fLoadingTime.
//
//   PANEL_Loading::EnableShow(LOADING_TYPE::ONLY_CIRCLE);
//   PANEL_Loading::StopLoading();
//
// In a scene without one nothing happens.
class PANEL_Loading final : public Component {
  public:
    static constexpr int start_order = -100;
    static inline Weak<PANEL_Loading> Instance;

    static void EnableShow(LOADING_TYPE type, bool bShow = true, const std::string &strMessage = "");
    static void StopLoading() { EnableShow(LOADING_TYPE::LOADING, false); }
    static void AutoHide(double fHideTime); // in so many seconds, unless it is shown anew
    static bool IsLoadingActive();

    void started() override;
    void update() override;

    // ---- offered, but nothing calls them
    static void SetMessage(const std::string &strMessage);
    static void PauseLoading() { Pause(true); } // out of sight, and its time stands still
    static void ResumeLoading() { Pause(false); }

  private:
    Sprite m_sprWallScreen{this, "wall"}, m_sprCircle{this, "circle"}, m_sprMessageBack{this, "message-back"};
    Label m_lbMsg{this, "message"};
    double _fTimeout = 0; // seconds left
    bool _bPause = false;
    void EnableWindow(bool bEnable);
    static void Pause(bool);
};
