#include "web/file_uploader.hpp"
#include "core/global_infos.hpp"
#include "web/www_manager.hpp"

Download<std::string> cFileUpLoader::Upload(Image photo) {
    photo.shrink(1024);
    const auto png = photo.png();
    const std::string name = cGlobalInfos::_g_strLoginID + ".png";
    return get({.url = cWWWManager::Get_Url(WEBURL::URL_UPLOAD_PHOTO),
                .files = {{"fileupload", name, "image/png", {reinterpret_cast<const char *>(png.data()), png.size()}}},
                .seconds = 0},
               [name](const HttpReply &reply) { return reply.good ? "" : reply.text + ", NAME=" + name; });
}

Download<std::string> cFileUpLoader::wwwFileUpload(const std::string &fullPath) {
    Download<std::string> failed;
    try {
        if (!fullPath.empty())
            return Upload(Image::load(fullPath));
        failed.set("FileUpload No Path error");
    } catch (const std::runtime_error &) {
        failed.set("Failed Stream");
    }
    return failed;
}
