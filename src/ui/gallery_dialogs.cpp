/*
 * Opens message boxes and the loading cover with sample texts, which the buttons carry as
 * arguments for Ask and Load. The back key closes the highest popup.
 */
#include "ui/loading.hpp"
#include "ui/message_box.hpp"
#include "ui/popup_manager.hpp"

// The gallery's page of dialogs and notices.
class GalleryDialogs final : public Component {
  public:
    void update() override {
        if (key_pressed(Key::back))
            cPopupManager::get().DeleteHighPopup();
    }

  private:
    // The reactions are empty, so an answer only closes the box. The last true lets a tap outside
    // close it, even with only yes and no.
    void Ask(MESSAGE_WINDOW_TYPE type, const char *text) { PANEL_MessageBox::Show(type, "", text, {}, {}, true); }
    void Load(LOADING_TYPE type, const char *text) {
        PANEL_Loading::EnableShow(type, true, text);
        // No answer will come to hide the cover, so it gets three seconds at most. This has to
        // follow EnableShow, which sets the time anew.
        PANEL_Loading::AutoHide(3);
    }

    using enum MESSAGE_WINDOW_TYPE;
    Button yes_no{this, "yes-no", &GalleryDialogs::Ask, YES_NO, "Bạn có muốn thoát không?"};
    Button ask_long{this, "long", &GalleryDialogs::Ask, CLOSE_YES_NO,
                    "Bạn đang ở trong một ván bài chưa kết thúc. Nếu rời bàn bây giờ, bạn sẽ mất toàn bộ số tiền đã "
                    "cược và bị phạt thêm [FFD25E]1,250,000K[-]. Những người chơi khác sẽ tiếp tục ván bài mà không "
                    "có bạn. Bạn có chắc chắn muốn rời bàn và quay lại sảnh chờ ngay bây giờ không?"};
    Button ok{this, "ok", &GalleryDialogs::Ask, OK, "Mật khẩu của bạn đã được thay đổi."};
    Button circle{this, "circle", &GalleryDialogs::Load, LOADING_TYPE::ONLY_CIRCLE, ""};
    Button loading{this, "loading", &GalleryDialogs::Load, LOADING_TYPE::MESSAGE_CIRCLE, "Đang tải dữ liệu 42%"};
};
COMPONENT(GalleryDialogs);
