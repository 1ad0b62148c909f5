#include "core/global_infos.hpp"
#include "tests/temporary_folder.hpp"
#include "tests/web/portal.hpp"
#include "web/file_uploader.hpp"

namespace {

using FileUpLoader = Portal;

TEST_F(FileUpLoader, SendsAnyPictureAsAPhotoOfItsPlayer) {
    TemporaryFolder folder;
    cGlobalInfos::_g_strLoginID = "demo";
    Image{1500, 900, std::vector<uint8_t>(1500 * 900 * 4, 200)}.save_png(folder.path / "holiday at home");
    EXPECT_EQ(wait(cFileUpLoader::wwwFileUpload(folder.path / "holiday at home")), "");
    const auto sent = wait(get({cWWWManager::Get_Url(WEBURL::URL_WAIT_PHOTO) + "demo.png"}));
    const Image photo = Image::decode(std::as_bytes(std::span(sent.text)));
    EXPECT_EQ((std::pair{photo.w, photo.h}), (std::pair{750, 450}));

    EXPECT_EQ(wait(cFileUpLoader::wwwFileUpload("")), "FileUpload No Path error");
    EXPECT_EQ(wait(cFileUpLoader::wwwFileUpload("/etc/hostname")), "Failed Stream");
    servers.fault("web down");
    EXPECT_THAT(wait(cFileUpLoader::wwwFileUpload(folder.path / "holiday at home")),
                testing::EndsWith(", NAME=demo.png"));
    cGlobalInfos::_g_strLoginID = "";
}

} // namespace
