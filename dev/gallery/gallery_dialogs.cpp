/*
 * Opens the client's dialogs, loading signs and scrolling notices with sample texts, without the
 * events that would otherwise cause them. Each button is declared with a handler and, where that
 * takes any, its arguments, so one handler serves several variants. The back key passes the
 * closing of popups to cPopupManager.
 */
#include "ui/dialogs/connection_panels.hpp"
#include "ui/dialogs/message_box.hpp"
#include "ui/dialogs/questions.hpp"
#include "ui/dialogs/show_message.hpp"
#include "ui/dialogs/system_message_box.hpp"
#include "ui/loading.hpp"
#include "ui/scroll_message.hpp"

// The gallery's page of dialogs and notices.
class GalleryDialogs final : public Component {
  public:
    void update() override {
        if (key_pressed(Key::back))
            cPopupManager::get().DeleteHighPopup();
    }

  private:
    // The second argument stays empty for all questions; the buttons vary only the type and the
    // text.
    void Ask(MESSAGE_WINDOW_TYPE type, const char *text) { PANEL_MessageBox::Show(type, "", text, {}, {}, true); }
    void Load(LOADING_TYPE type, const char *text) {
        PANEL_Loading::EnableShow(type, true, text);
        // Nothing on this page calls EnableShow with false, so the loading sign depends on this to
        // go away again.
        PANEL_Loading::AutoHide(3);
    }
    // Two messages are handed over in direct succession, so the second comes before the player can
    // have answered the first. The first has only a text; the second adds a title and an action
    // for its OK button.
    void Notify() {
        PANEL_SystemMessageBox::Show({.szMESSAGE = "Máy chủ sẽ bảo trì lúc 02:00. Hãy kết thúc ván bài trước giờ đó."});
        PANEL_SystemMessageBox::Show({.szTITLE = "Sự kiện Trung thu",
                                      .szMESSAGE = "Xem các phần quà trên trang của sự kiện.",
                                      .nOKBTNACTION = {int(__OKBTNACTION::OPENURL_BROWSER)}});
    }
    // This dialog, like the others reached through Instance, has to exist in the scene before its
    // button is tapped.
    void Mail() {
        PANEL_ShowMessage::Instance->Show(__MSGTYPE::NORMAL, "Minh Anh",
                                          "Tối nay 8 giờ chơi Tiến Lên nhé! Mình mời thêm Bé Na và Tuấn Kiệt, vậy là "
                                          "đủ bốn người. [b]Nhớ[/b] mang theo nhiều vàng :)");
    }
    void Review() {
        PANEL_QuestionReview::Instance->Show(
            "Bạn thích trò chơi chứ? Hãy viết một đánh giá và nhận [FFD25E]50,000[-] vàng.");
    }
    void Teach() {
        PANEL_QuestionTutorial::Instance->Show("Tiến Lên", "Lần đầu chơi Tiến Lên? Ván hướng dẫn chỉ mất hai phút.");
    }
    void Lose() { PANEL_PingDisconnect::Instance->Show(true); }
    // The text is the same for both callers; only the state of the password button differs.
    void Contest(__BTNSTATE password) {
        PANEL_Reconnect::Instance->Show(password, "Tài khoản này đang được đăng nhập ở nơi khác.");
    }
    // The name is passed along for every kind, also for plain lines.
    void Scroll(SCROLLKIND kind, const char *text) { PANEL_ScrollMessage::ShowMessage({text, 3, kind, "Bé Na"}); }

    using enum MESSAGE_WINDOW_TYPE;
    // The values after the handler are its arguments: a tap here calls Ask(YES_NO, text). Text
    // arguments are string literals, which live as long as the process, so plain pointers to them
    // can be kept. The short names of the types come from the using enum above.
    Button yes_no{this, "yes-no", &GalleryDialogs::Ask, YES_NO, "Bạn có muốn thoát không?"};
    // The adjacent literals form one string without line breaks, so each piece must end in its own
    // blank.
    Button ask_long{this, "long", &GalleryDialogs::Ask, CLOSE_YES_NO,
                    "Bạn đang ở trong một ván bài chưa kết thúc. Nếu rời bàn bây giờ, bạn sẽ mất toàn bộ số tiền đã "
                    "cược và bị phạt thêm [FFD25E]1,250,000K[-]. Những người chơi khác sẽ tiếp tục ván bài mà không "
                    "có bạn. Bạn có chắc chắn muốn rời bàn và quay lại sảnh chờ ngay bây giờ không?"};
    Button ok{this, "ok", &GalleryDialogs::Ask, OK, "Mật khẩu của bạn đã được thay đổi."};
    Button notices{this, "notices", &GalleryDialogs::Notify}, mail{this, "mail", &GalleryDialogs::Mail},
        review{this, "review", &GalleryDialogs::Review}, tutorial{this, "tutorial", &GalleryDialogs::Teach};
    // taken and taken_only open the same dialog, with DISABLE and INVISIBLE for its password
    // button.
    Button lost{this, "lost", &GalleryDialogs::Lose},
        taken{this, "taken", &GalleryDialogs::Contest, __BTNSTATE::DISABLE},
        taken_only{this, "taken-only", &GalleryDialogs::Contest, __BTNSTATE::INVISIBLE};
    // This kind gets an empty text, the next one a message with a percentage that stands still.
    Button circle{this, "circle", &GalleryDialogs::Load, LOADING_TYPE::ONLY_CIRCLE, ""};
    Button loading{this, "loading", &GalleryDialogs::Load, LOADING_TYPE::MESSAGE_CIRCLE, "Đang tải dữ liệu 42%"};
    Button line{this, "line", &GalleryDialogs::Scroll, SCROLLKIND::PLAIN, "Mật khẩu đã được thay đổi."};
    // Same kind as the line above, but with a far longer text.
    Button lines{this, "lines", &GalleryDialogs::Scroll, SCROLLKIND::PLAIN,
                 "Máy chủ đang bận nên chưa thể vào bàn. Bạn hãy đợi một chút rồi thử lại, hoặc chọn một kênh khác."};
    Button quest{this, "quest", &GalleryDialogs::Scroll, SCROLLKIND::QUEST_DAY_SPECIAL,
                 "Thắng 3 ván liên tiếp: nhận 5,000 vàng"};
    Button jackpot{this, "jackpot", &GalleryDialogs::Scroll, SCROLLKIND::JACKPOT,
                   "Bé Na vừa nổ hũ Tiến Lên: 1,250,000K!"};
};
COMPONENT(GalleryDialogs);
