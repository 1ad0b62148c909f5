#include "engine/basics/log.hpp"
#include "engine/device/options.hpp"
#include "web/address.hpp"
#include "web/ip_manager.hpp"
#include "web/picture_manager.hpp"
#include "web/www_manager.hpp"
#include <gtest/gtest.h>

using enum WEBURL;

static void read_info(std::string state, std::string message, std::string web, std::string photos) {
    cWWWManager::ReadServerInfo("{\"jsonrtn0\":\"" + state + "\",\"jsonrtn1\":\"" + message + "\",\"jsonrtn2\":\"" +
                                web + "\",\"jsonrtn3\":\"" + photos + "\"}");
}

TEST(ServerInformation, GivesEveryPageItsBase) {
    EXPECT_EQ(cWWWManager::Get_Url(REQ_LOGIN), "");
    read_info("0", "", "https://web.example", "https://photos.example");
    EXPECT_TRUE(cWWWManager::IsCompleteGetURL());
    EXPECT_EQ(int(REQ_FACEBOOKFRIEND), 33);
    EXPECT_EQ(cWWWManager::Get_Url(REQ_LOGIN), "https://web.example/mobile_renew/login_mproc.html");
    for (auto photo : {URL_UPLOAD_PHOTO, URL_AUTH_PHOTO, URL_WAIT_PHOTO, REQ_PHOTO_UPLOAD_PC})
        EXPECT_TRUE(cWWWManager::Get_Url(photo).starts_with("https://photos.example/"));
    for (auto none : {GET_USER_GOLD, REQ_GOLD_PURCHASES_BY_GOLD, URL_PAYMENT})
        EXPECT_EQ(cWWWManager::Get_Url(none), "");
    EXPECT_EQ(cWWWManager::Get_Url(REQ_QNASITE), setting("support_website"));

    // What is no usable reply, or would send passwords in the clear, changes nothing.
    const LogCapture log;
    for (auto *state : {"", "x", "-1"})
        read_info(state, "?", "https://other.example", "");
    for (auto *web : {"http://web.example", "", "ftp://web.example", "http://127.0.0.1@web.example"})
        read_info("0", "?", web, "");
    EXPECT_NE(log.text(), "");
    cWWWManager::ReadServerInfo("<html>");
    EXPECT_EQ(cWWWManager::GetServerMsg(), "");
    EXPECT_TRUE(cWWWManager::Get_Url(REQ_LOGIN).starts_with("https://web.example/"));

    read_info("0", "", "https://web.example", "http://photos.example");
    EXPECT_TRUE(cWWWManager::IsCompleteGetURL()) << "one can play without photos";
    EXPECT_EQ(cWWWManager::Get_Url(URL_UPLOAD_PHOTO), "");

    read_info("7", "closed", "", "");
    EXPECT_FALSE(cWWWManager::IsCompleteGetURL());
    EXPECT_EQ(cWWWManager::GetServerState(), 7);
    EXPECT_EQ(cWWWManager::GetServerMsg(), "closed");
}

TEST(Address, CarriesAnyValueAndKnowsWherePasswordsMayGo) {
    EXPECT_EQ(with_query("https://a/b", {{"id", "é &=+#%"}, {"c", ""}}), "https://a/b?id=%C3%A9%20%26%3D%2B%23%25&c=");
    EXPECT_EQ(with_query("https://a/b?x=1", {{"c", "2"}}), "https://a/b?x=1&c=2");
    EXPECT_TRUE(is_web_address("http://a.example:80/x?y"));
    for (auto *other :
         {"file:///etc/passwd", "javascript:alert(1)", "a b", "", "http://", "http:/a.example", "http:///a.example",
          "https://a.example@b.example/", " http://a.example", "http://a.example/\n"})
        EXPECT_FALSE(is_web_address(other)) << other;

    for (auto *safe : {"https://web.example/login", "http://127.0.0.1:7081/login", "http://localhost",
                       "HTTPS://Web.Example?a", "http://[::1]:80/"})
        EXPECT_TRUE(is_private(safe)) << safe;
    for (auto *open :
         {"http://web.example/login", "http://127.0.0.1@web.example/", "http://192.168.0.2/", "ftp://localhost/", "",
          "http://evil.example\\@127.0.0.1/", "http://127.0.0.1\\.evil.example/", "http://evil.example#@127.0.0.1/",
          "http://127.0.0.1:80@evil.example/", "http://127.0.0.1.evil.example/", "http://localhost\t.evil.example/"})
        EXPECT_FALSE(is_private(open)) << open;
}

TEST(IPManager, FindsAnAddressOfThisMachine) {
    auto ip = IPManager::GetIP(ADDRESSFAM::IPv4);
    ASSERT_TRUE(ip);
    EXPECT_EQ(std::count(ip->begin(), ip->end(), '.'), 3) << *ip;
    EXPECT_EQ(IPManager::GetIP(ADDRESSFAM::IPv6).value_or("").find('.'), std::string::npos);
}

TEST(PictureManager, KeepsTheHundredLastUsedOfEachKind) {
    using Pictures = cPictureManager;
    int any[102];
    auto picture = [&](int i) { return TextureP(TextureP(), reinterpret_cast<const Texture *>(&any[i])); };
    for (int i = 0; i < 100; ++i)
        EXPECT_TRUE(Pictures::TexListAdd(std::to_string(i), picture(i), false));
    EXPECT_EQ(Pictures::TexListFind("0", false), picture(0));
    Pictures::TexListAdd("50", picture(100), false);
    Pictures::TexListAdd("new", picture(101), false);
    EXPECT_EQ(Pictures::TexListFind("1", false), nullptr) << "the oldest made room";
    EXPECT_EQ(Pictures::TexListFind("0", false), picture(0)) << "finding it kept it";
    EXPECT_EQ(Pictures::TexListFind("50", false), picture(100));
    EXPECT_EQ(Pictures::TexListFind("2", false), picture(2)) << "a replaced picture takes no second place";

    Pictures::TexListAdd("0", picture(5), true);
    Pictures::TexListDelete("0", true);
    EXPECT_EQ(Pictures::TexListFind("0", true), nullptr);
    EXPECT_EQ(Pictures::TexListFind("0", false), picture(0));
    EXPECT_FALSE(Pictures::TexListAdd("", picture(0), false));
}
