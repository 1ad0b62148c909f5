#pragma once
#include "engine/motion/tween.hpp"
#include "engine/widgets/widgets.hpp"
#include "games/common/frame/family.hpp"

// The controls that every table has: the menu with its switches, the auto button, the room's plate and the logo. It
// stands on the scene's "hud", where a game's UIManager_05 adds its own buttons.
class UIManager : public Component {
  public:
    // ---- the server's button states; R_BUTTONSET comes here by itself
    void BtnSet(const List<st_BUTTONSET> &);
    virtual void BtnSet(const st_BUTTONSET &); // as TableKind::buttons says, and to all who hear_buttons()
    static void UIBtnEnable(const Button &, BTN_STATE);
    template <class C> void hear_buttons(C *owner, void (C::*f)(const st_BUTTONSET &)) {
        hearers.push_back({owner, [owner, f](const st_BUTTONSET &entry) { (owner->*f)(entry); }});
    }
    std::string helpUrl; // the guide's address, as the server gave it last
    Reaction open_guide; // what the menu's entry does

    virtual void AutoSetting(bool on); // sets table()->bAuto and the button's look; R_AUTOSET calls it
    void ChatBtnOnOff(bool on);        // off: greyed, whatever the server says

    // ---- menu, chat, profile and guide: who opens closes the others
    void add_side_popup(Reaction close);
    void SidePopupOff(const Part *except = nullptr); // the owner of that reaction

    void set_room(std::string_view above, std::string_view below); // "Phòng 128 · Xếp hạng", "Cược 10,000 G"
    void LogoStart(double seconds = 2);                            // the scene's "logo" lights up and goes out
    void LogoReset();

    // Who overrides one of these calls it.
    void started() override;
    void update() override;

    // ---- offered, but nothing calls them
    void FoldOutMsgOn();     // really leave?
    void FoldStandUpMsgOn(); // really stand up? No answer does anything
    void AutoCloseMsgOn();   // really end auto play?

  protected:
    virtual void OutBtnClick();   // table()->ask_to_leave()
    virtual void AutoBtnClick();  // asks for the other state, with its sound; the look follows the answer
    virtual void buttons_set() {} // after each list, also one that was ignored

    Widget menu{this, "menu"}; // its entries stand in a row in their order; those that are off take no place
    Button auto_button{this, "auto", &UIManager::AutoBtnClick};
    Maybe<Button> chat_button{this, "chat"}, face_button{this, "face"};

  private:
    struct Hearer {
        Weak<Part> owner;
        std::function<void(const st_BUTTONSET &)> call;
    };
    std::vector<Hearer> hearers;
    std::vector<Reaction> side_popups;
    bool menu_open = false;
    bool isDMChat = false; // the chat button is withheld
    float spread = 0;      // of the menu: 0 folded, 1 open
    Tween menu_slide;

    Widget auto_ring{this, "auto/ring"};
    Sprite menu_back{this, "menu/back"};
    Button menu_toggle{this, "menu/toggle", &UIManager::MenuBtnClick};
    Button exit_entry{this, "menu/exit", &UIManager::OutBtnClick};
    Button guide_entry{this, "menu/guide", &UIManager::GuideBtnClick};
    Button sound_entry{this, "menu/sound", &UIManager::MuteBtnClick};
    Button voice_entry{this, "menu/voice", &UIManager::VoiceMuteBtnClick};
    Button screen_entry{this, "menu/screen", &UIManager::FullScrBtnClick};
    Maybe<Label> room_above{this, "room/above"}, room_below{this, "room/below"};
    Maybe<Widget> logo{this, "/logo"};

    void MenuBtnClick();
    void MenuOff();
    void slide_menu(bool open);
    void spread_menu(float share);
    bool menu_withheld() const;
    void show_exit_alone();
    void GuideBtnClick();
    void MuteBtnClick();
    void VoiceMuteBtnClick();
    void FullScrBtnClick();
    void show_switches();
    void _rec_BtnSet(const Any<R_BUTTONSET> &);
    void _rec_AutoSet(const Any<R_AUTOSET> &);
};
