#pragma once
#include "ui/popup_panel.hpp"

// Whether the data that a game needs may be fetched now.
class PANEL_QuestionAssetDownload final : public PopupPanel {
  public:
    static inline Weak<PANEL_QuestionAssetDownload> Instance;
    PANEL_QuestionAssetDownload() { bIsNullClose = true; }
    void Show(Reaction funcStartBundle);

  private:
    Button m_btnOK{this, "frame/ok", &PANEL_QuestionAssetDownload::OnOK},
        m_btnNo{this, "frame/no", &PopupPanel::OnClose};
    Reaction m_funcStartBundle;
    void OnOK();
};

// Whether other players' photos may be fetched over mobile data.
class PANEL_QuestionPictureDownload final : public PopupPanel {
  public:
    static inline Weak<PANEL_QuestionPictureDownload> Instance;
    static void AskOnce(); // on a phone without Wi-Fi, and never again
    void OnClose() override;

  private:
    Button m_btnOK{this, "frame/ok", &PANEL_QuestionPictureDownload::OnOK},
        m_btnNo{this, "frame/no", &PANEL_QuestionPictureDownload::OnClose};
    void OnOK();
};
