#include "tests/peer/visitor.hpp"
#include "tests/temporary_folder.hpp"
#include <gmock/gmock.h>
#include <random>

using testing::HasSubstr;
using testing::MatchesRegex;
using testing::StartsWith;

namespace {

const std::string renew = "/mobile_renew/";

TEST(WebPeer, LeadsFromServerInformationToTheLobbyAddress) {
    peer::Servers servers;
    std::string url = servers.web_url();
    std::string information = get(servers, url.substr(url.find('/', 8)) + "15");
    EXPECT_EQ(value(information), "0");
    EXPECT_THAT(information, HasSubstr(url.substr(0, url.find('/', 8))));
    EXPECT_THAT(get(servers, renew + "get_gamelist_mobi.html"), HasSubstr("\"jsonrtn0\":\"07\""));
    EXPECT_EQ(value(get(servers, renew + "getversion.html?ccode=C1")), "Y");
    EXPECT_THAT(value(get(servers, renew + "login_mproc.html?userid=Demo&passwd=demo123")),
                MatchesRegex("demo\\|[0-9a-f]+"));
    EXPECT_THAT(value(get(servers, renew + "gamecnnt_mproc.html?userid=demo")), MatchesRegex("0\\|127.0.0.1\\|[0-9]+"));
}

TEST(WebPeer, KeepsAccountsAndBlocksAfterTenWrongPasswords) {
    const TemporaryFolder temporary;
    const auto &folder = temporary.path;
    auto sign_up = [](peer::Servers &servers, const std::string &id) {
        return value(
            get(servers, renew + "register_mobi.html?accName=" + id + "&accpass=m%26t%3Dkhau1&accemail=a%40b.vn"));
    };
    {
        peer::Servers servers({.data = folder});
        EXPECT_EQ(sign_up(servers, "nguoichoi1"), "0");
        EXPECT_NE(sign_up(servers, "NguoiChoi1"), "0") << "taken";
        EXPECT_NE(sign_up(servers, "a'--"), "0");
    }
    peer::Servers servers({.data = folder});
    std::string login = renew + "login_mproc.html?userid=nguoichoi1&passwd=";
    EXPECT_THAT(value(get(servers, login + "m%26t%3Dkhau1")), StartsWith("nguoichoi1|"));
    std::string change = renew + "changepass_mobi.html?id=nguoichoi1&new=moi123&old=";
    EXPECT_THAT(value(get(servers, change + "sai")), StartsWith("1|"));
    EXPECT_THAT(value(get(servers, change + "m%26t%3Dkhau1")), StartsWith("0|"));
    EXPECT_EQ(value(get(servers, renew + "login_mproc.html?userid=khongco&passwd=x")), "1");
    for (int i = 0; i < 10; ++i)
        EXPECT_EQ(value(get(servers, login + "sai")), "2");
    EXPECT_EQ(value(get(servers, login + "moi123")), "-120");
}

TEST(WebPeer, ShowsThePhotoThatAPlayerHasSent) {
    peer::Servers servers;
    std::string picture = std::string("\x89PNG\r\n\x1a\n", 8) + std::string("\0\r\n--x\0", 7);
    std::string form = "--frontier\r\nContent-Disposition: form-data; name=\"fileupload\"; filename=\"demo.png\"\r\n"
                       "Content-Type: image/png\r\n\r\n" +
                       picture + "\r\n--frontier--\r\n";
    EXPECT_EQ(post(servers, "/pages/playerfileupload.html", "multipart/form-data; boundary=frontier", form), "ok");
    EXPECT_EQ(get(servers, "/_upload/sm_photo/wait/demo.png"), picture);
    EXPECT_THAT(get(servers, "/_upload/sm_photo/auth/woman-1.png"), StartsWith("\x89PNG")) << "one of the crowd";
}

TEST(WebPeer, MakesTroubleWhenAsked) {
    peer::Servers servers;
    const std::string version = renew + "getversion.html";
    servers.fault("page " + version + " {\"jsonrtn0\":\"N\"}");
    EXPECT_EQ(value(get(servers, version)), "N");
    get(servers, "/control?do=page%20" + version);
    EXPECT_EQ(value(get(servers, version)), "Y");

    servers.fault("web down");
    EXPECT_EQ(get(servers, version), "");
    servers.fault("web slow 5");
    Visitor patient(servers, web_port(servers));
    patient.send("GET " + version + " HTTP/1.1\r\n\r\n");
    clock_of_tests() += 4.9;
    EXPECT_EQ(patient.read(), "");
    clock_of_tests() += 0.2;
    EXPECT_THAT(patient.read(), HasSubstr("jsonrtn0"));
}

TEST(WebPeer, SurvivesWhateverIsSentToIt) {
    peer::Servers servers;
    std::mt19937 random(1);
    const std::string request = "POST /pages/xfileupload.html?a=%&b=%4 HTTP/1.1\r\nContent-Length: 16\r\n"
                                "Content-Type: multipart/form-data; boundary=\"\r\n\r\n--\r\n\r\n--\r\n\r\nabcd";
    for (int i = 0; i < 300; ++i) {
        std::string bytes = request;
        for (int n = random() % 9; n > 0; --n)
            bytes[random() % bytes.size()] = char(random());
        Visitor(servers, web_port(servers)).send(bytes);
    }
    Visitor endless(servers, web_port(servers));
    endless.send("GET / HTTP/1.1\r\nX: " + std::string(100'000, 'x'));
    EXPECT_THAT(endless.read(), StartsWith("HTTP/1.1 431"));
    EXPECT_TRUE(endless.ended());
    EXPECT_EQ(value(get(servers, renew + "getversion.html")), "Y");
}

} // namespace
