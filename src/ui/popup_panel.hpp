#pragma once
#include "engine/widgets/input.hpp"

// A dialog: it opens over the screen, above all popups that are open, behind a wall that keeps touches from what lies
// below, and closes by its close button or the back key. A new one is a layout and a short class:
//
//   <object style="popup" class="PANEL_Coupon">              open in the layout; it hides itself when the scene starts
//     <sprite name="wall" style="wall"/>
//     <include file="popup-frame" name="frame" place="340 160 600 400" title="$T_COUPON">
//       <button name="ok" sprite="button-gold" text="$T_OK" place="190 290 220 80"/>
//     </include>
//   </object>
//
//   class PANEL_Coupon final : public PopupPanel {
//     public:
//       static inline Weak<PANEL_Coupon> Instance;            null where the scene has no such panel
//       void Show(bool bShow, std::string guide) { ...; PopupPanel::Show(bShow); }
//     private:
//       void EnableWindow(bool bShow) override;
//       Button m_btnOK{this, "frame/ok", &PANEL_Coupon::OnOK};
//   };
//   COMPONENT(PANEL_Coupon);
//
// With class="FormButton" the button is off until all inputs beside it are filled; with enter="1" that key presses it.
// The frame moves by the clips "EnablePopup" and "DisablePopup" of clips.xml, unless the layout has its own. The
// sorting order is that of the layout, 100 where it names none.
class PopupPanel : public Component {
  public:
    static constexpr int start_order = -100;

    void Show(bool bShow); // true: opens it, unless it is open; false: OnClose()
    bool IsOpen() const;
    // Whatever closes it, the back key included, comes here. Override it for what the panel does on closing, and end
    // with PopupPanel::OnClose().
    virtual void OnClose();
    void created() override;
    void started() override;

  protected:
    virtual void EnableWindow(bool) {} // true: fill labels and buttons, it appears; false: it is out of sight again
    virtual void AfterAnimation() {}   // it has fully opened
    void SetTitle(std::string_view);   // "": that of the layout
    // The frame grows with a long text. The label has dock="fill", and what stands below it dock="bottom".
    void SetMessage(const Label &, const std::string &text);

    bool bIsNullClose = false; // a tap outside closes it
    bool bDeleteHigh = true;   // the back key closes it

    Maybe<Label> m_lbTitle{this, "frame/title"};
    Maybe<Button> m_btnClose{this, "frame/close", &PopupPanel::OnClose};

  private:
    friend class cPopupManager;
    Maybe<Button> m_sprWallScreen{this, "wall", &PopupPanel::OnNull};
    Maybe<Sprite> rule_left{this, "frame/rule-left"}, rule_right{this, "frame/rule-right"};
    std::string own_title;           // that of the layout
    std::optional<float> own_height; // of the frame, before a message made it grow
    float shade = 1;                 // of the wall, when it is shown
    Weak<InputState> written_before; // gets the focus back
    std::string read;                // when it had appeared, or was shown again
    void OnNull();
    int order() const;
    void appear(int layer);
    void appeared();
    void show_again();
    void disappear();
    void closed();
    void hide();
    void show_wall(bool);
};
