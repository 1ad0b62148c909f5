/*
 * Draws the photo page for a given review state and runs the upload of a new picture. Both buttons
 * feed the same coroutine, which waits for the pick, uploads the file and then asks the lobby
 * server for the photo's state.
 */
#include "account/people/photo_page.hpp"
#include "core/text_tables.hpp"
#include "lobbyproto/socket_process.hpp"
#include "ui/dialogs/message_box.hpp"
#include "ui/loading.hpp"
#include "ui/scroll_message.hpp"
#include "web/avt_downloader.hpp"
#include "web/file_uploader.hpp"
#include "web/java_call_test.hpp"

COMPONENT(PhotoPage);

void PhotoPage::SetState(__PHOTOSTAT state, const std::string &strPhoto) {
    using enum __PHOTOSTAT;
    using enum LTEXTUIIDX;
    // WAITUPLOAD has a text but no photo, so the guide picture takes its place. Any other state
    // leaves the label as it was.
    const bool uploaded = state == INREVIEW || state == REJECTED;
    if (uploaded || state == WAITUPLOAD)
        m_lbRegistPhotoState.set_text(LTEXTUI::get(state == INREVIEW ? M_PHOTO_DELIBERATION
                                                   : uploaded        ? M_PHOTO_REJECT
                                                                     : M_PHOTO_REGIST));
    guide_picture.set_active(!uploaded);
    m_texRegistPhoto.set_active(uploaded);
    if (uploaded)
        cAvtDownloader::reqTexture(
            m_texRegistPhoto,
            {.m_strPhotoName = strPhoto, .m_bIsMine = true, .m_bAuth = true, .m_bRefresh = true, .m_bFadein = false});
}

void PhotoPage::OnGallery() { start(StartPhotoRegistProcess(JavaCallTest::JavaSelectPicture())); }
void PhotoPage::OnCamera() { start(StartPhotoRegistProcess(JavaCallTest::JavaTakePhotoAction())); }

Routine PhotoPage::StartPhotoRegistProcess(Result<std::string> picked) {
    const std::string path = co_await picked;
    PANEL_Loading::EnableShow(LOADING_TYPE::ONLY_CIRCLE);
    const Result<std::string> upload = cFileUpLoader::wwwFileUpload(path);
    // Has to be read before the co_await, after which the result is ready in every case. A fault
    // found at once gets a dialog, a later one a scrolling line.
    const bool never_left = upload.ready(); // there was no file, or no picture in it
    const std::string fault = co_await upload;
    if (fault.empty())
        co_return cSocketProcess::req_UserPhotoInfo();
    PANEL_Loading::StopLoading();
    if (never_left)
        PANEL_MessageBox::Show(MESSAGE_WINDOW_TYPE::CLOSE, "", fault);
    else
        PANEL_ScrollMessage::ShowMessage({fault});
}
