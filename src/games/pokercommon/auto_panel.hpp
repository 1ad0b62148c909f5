#pragma once
#include "ui/popup_panel.hpp"

// How the server is to play for me: three rows of three options, which the device remembers. A game says by which
// numbers its server knows them:
//
//   class AutoPanel_04 final : public AutoPanel { int IdxToBtn(Tab, int option) const override; };
//   <include file="poker-auto" name="auto-panel" class="AutoPanel_04"/>
class AutoPanel : public PopupPanel {
  public:
    enum Tab { buy_in, keep, style };
    static constexpr int options = 3;

    void AutoPanelOpen();
    void send_choices(bool bAutoStart) const; // also what switches automatic play off
    void set_option(Tab, int option, std::string_view text) const;
    void set_start_text(std::string_view text) const { start_button.set_text(text); }
    void OnClose() override { AutoPanelClose(false); }
    void created() override;

  protected:
    virtual int IdxToBtn(Tab, int option) const = 0; // a remembered option may be any number

  private:
    struct Option : Part {
        Button face{this, ""};
        Sprite mark{this, "mark"};
        Label text{this, "text"};
    };
    Each<Option> tabs[3]{{this, "frame/buy-in"}, {this, "frame/keep"}, {this, "frame/style"}};
    Label styleSubLabel{this, "frame/explanation"};
    Button start_button{this, "frame/start", &AutoPanel::AutoPanelClose, true};

    void choose(Tab, int option);
    void AutoBtnReview();
    void AutoPanelClose(bool bAutoStart);
};
