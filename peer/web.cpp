#include "peer/web.hpp"
#include "engine/device/places.hpp"
#include <algorithm>
#include <boost/algorithm/string/case_conv.hpp>
#include <fmt/format.h>
#include <fstream>
#include <nlohmann/json.hpp>

namespace peer {
namespace {

using Json = nlohmann::json;
const std::filesystem::path photo_folder = built_assets("photos");

Reply json(const Json &object) {
    return {object.dump(-1, ' ', false, Json::error_handler_t::replace), "application/json; charset=utf-8"};
}

// An answer in the form that most pages share.
Reply values(const std::vector<std::string> &texts) {
    Json object = Json::object();
    for (size_t i = 0; i < texts.size(); ++i)
        object["jsonrtn" + std::to_string(i)] = texts[i];
    return json(object);
}
Reply code(int number) { return values({std::to_string(number)}); }

Reply page(const std::string &title, const std::string &body) {
    return {
        fmt::format("<!doctype html><html lang=\"vi\"><head><title>{0}</title><style>body{{font:18px sans-serif;"
                    "background:#0e1c42;color:#f4f7ff;max-width:34em;margin:3em auto;padding:0 1em}}a{{color:#ffd25e}}"
                    "</style></head><body><h1>{0}</h1>{1}</body></html>",
                    title, body)};
}
// Some answers stand between brackets in the body of a page.
Reply bracketed(const std::string &text) { return {"<html><head></head><body>ok('" + text + "')</body></html>"}; }

bool letters_and_digits(const std::string &s) {
    return std::all_of(s.begin(), s.end(), [](unsigned char c) { return c < 128 && isalnum(c); });
}

std::string file_bytes(const std::filesystem::path &path) {
    std::ifstream file(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}

Reply guide(const std::filesystem::path &asked) {
    const std::string bytes = asked.extension() == ".png" ? file_bytes(built_assets("guides") / asked.filename()) : "";
    return bytes.empty() ? Reply{"no such guide", "text/plain", 404} : Reply{bytes, "image/png"};
}

// A bundle is a download that takes a moment; what is in it matters to nobody.
std::string bundle(const std::string &name) {
    std::string bytes = "bundle " + name + "\n";
    for (uint32_t x = 1; bytes.size() < 300'000; x = x * 1664525 + 1013904223)
        bytes += char(x >> 24);
    return bytes;
}

} // namespace

std::vector<std::string> portraits(int sex) {
    std::vector<std::string> names;
    std::error_code missing;
    for (auto &entry : std::filesystem::directory_iterator(photo_folder, missing))
        if (entry.path().filename().string().starts_with(sex == 0 ? "man" : "woman"))
            names.push_back(entry.path().filename());
    std::sort(names.begin(), names.end());
    return names;
}

struct Web::Impl {
    Web &web;
    Accounts &accounts;
    std::map<std::string, int> wrong;                      // passwords in a row, by account
    std::map<std::string, std::string> facebook_keys;      // key of a login in the browser: "", "E" or an account
    std::vector<std::pair<std::string, std::string>> post; // mails that the portal would have sent

    using Page = Reply (Impl::*)(const Request &);
    static const std::map<std::string, Page> pages;

    std::string base() const { return fmt::format("http://127.0.0.1:{}", web.port); }

    // What the client asks while it starts
    Reply server_information(const Request &) { return values({"0", "", base(), base()}); }
    Reply games(const Request &) {
        Json list = Json::array();
        for (const char *game : {"C1", "01", "02", "03", "04", "05", "06", "07"})
            list.push_back({{"jsonrtn0", game},
                            {"jsonrtn1", "O"},
                            {"jsonrtn2", base() + "/pages/store.html"},
                            {"jsonrtn3", base() + "/pages/store.html"},
                            {"jsonrtn4", ""},
                            {"jsonrtn5", ""},
                            {"jsonrtn6", ""},
                            {"jsonrtn7", "Card games with friends"},
                            {"jsonrtn8", "Chơi bài cùng bạn bè"}});
        return json({{"gamelist", list}});
    }
    Reply facebook_bonus(const Request &) { return values({"1", "5000"}); }
    Reply version(const Request &) { return values({"Y"}); }
    Reply asset_information(const Request &r) {
        if (r["gcode"] == "BG")
            return values({"1"}); // nothing to download
        return values({"0", base() + "/bundles/main.bundle", "3"});
    }
    Reply country(const Request &) { return values({"VN"}); }

    // Accounts
    Reply login(const Request &r) {
        enum { unknown = 1, wrong_password = 2, blocked = -120 };
        auto account = accounts.find(boost::to_lower_copy(r["userid"])); // so a typed name need not be the account's id
        if (!account)
            return code(unknown);
        int &failed = wrong[account->id];
        if (failed >= 10)
            return code(blocked);
        if (!accounts.check(account->id, Secret::password, r["passwd"])) {
            ++failed;
            return code(wrong_password);
        }
        failed = 0;
        return session(account->id);
    }
    Reply session(const std::string &id) { return values({id + "|" + accounts.open_session(id)}); }
    Reply connect_information(const Request &) { return values({fmt::format("0|127.0.0.1|{}", web.lobby_port)}); }

    Reply sign_up(const Request &r) {
        enum { done = 0, bad_id = 100, taken = 101, bad_password = 102, bad_email = 103 };
        std::string id = r["accName"], password = r["accpass"], email = r["accemail"];
        if (id.size() < 6 || id.size() > 20 || !letters_and_digits(id))
            return code(bad_id);
        if (password.size() < 6 || password.size() > 40)
            return code(bad_password);
        if (std::count(email.begin(), email.end(), '@') != 1 || email.size() > 80)
            return code(bad_email);
        return code(accounts.create({.id = id, .email = email}, password) ? done : taken);
    }
    Reply change(const Request &r, Secret kind) {
        auto account = accounts.find(r["id"]);
        if (!account || r["new"].empty() || !accounts.check(account->id, kind, r["old"]))
            return values({"1|Mật khẩu không đúng"});
        accounts.set(account->id, kind, r["new"]);
        return values({"0|Đã đổi mật khẩu"});
    }
    Reply change_password(const Request &r) { return change(r, Secret::password); }
    Reply change_box(const Request &r) { return change(r, Secret::safe_code); }

    Reply recover(const Request &r, Secret kind) { // the mail with the new secret is read at the control page
        auto account = accounts.find(r["id"]);
        if (!account || account->email.empty() || account->email != r["email"])
            return code(1);
        std::string fresh = random_key(kind == Secret::password ? 8 : 4);
        accounts.set(account->id, kind, fresh);
        post.emplace_back(account->email, fresh);
        return code(0);
    }
    Reply recover_password(const Request &r) { return recover(r, Secret::password); }
    Reply recover_box(const Request &r) { return recover(r, Secret::safe_code); }

    Reply check_box(const Request &r) { return code(accounts.check(r["uid"], Secret::safe_code, r["upwd"]) ? 0 : 1); }
    Reply set_box(const Request &r) {
        auto account = accounts.find(r["uid"]);
        if (!account || r["upwd"].empty() || accounts.has(account->id, Secret::safe_code))
            return code(1);
        accounts.set(account->id, Secret::safe_code, r["upwd"]);
        return code(0);
    }

    // Facebook: on the phone the client knows the user, on a PC the browser tells the server
    std::string facebook_account(const std::string &user) {
        if (auto known = accounts.find_facebook(user))
            return known->id;
        std::string id = "fb" + user;
        accounts.create({.id = id, .facebook = user}, random_key());
        return id;
    }
    Reply facebook_key(const Request &r) { return values({r["uopenid"].empty() ? "" : "key" + r["uopenid"] + "|0"}); }
    Reply facebook_login(const Request &r) {
        std::string user = r["uopenid"];
        if (user.empty() || !letters_and_digits(user) || r["fbookkey"] != "key" + user)
            return bracketed("1");
        std::string id = facebook_account(user);
        return bracketed(id + "|" + accounts.open_session(id));
    }
    Reply facebook_friends(const Request &) { return code(0); }
    Reply pc_key(const Request &) {
        std::string key = random_key(12);
        facebook_keys[key] = "";
        return values({key});
    }
    Reply pc_login(const Request &r) {
        auto key = facebook_keys.find(r["pckey"]);
        if (key == facebook_keys.end())
            return page("Facebook", "<p>Liên kết này không còn hiệu lực.</p>");
        if (r["answer"].empty())
            return page("Facebook",
                        fmt::format("<p>Đăng nhập bằng tài khoản thử?</p><p><a href=\"?pckey={0}&answer=yes\">Đồng ý"
                                    "</a> &nbsp; <a href=\"?pckey={0}&answer=no\">Không</a></p>",
                                    key->first));
        key->second = r["answer"] == "yes" ? facebook_account("100001") : "E";
        return page("Facebook", "<p>Bạn có thể quay lại trò chơi.</p>");
    }
    Reply pc_check(const Request &r) {
        auto key = facebook_keys.find(r["pckey"]);
        std::string done = key == facebook_keys.end() ? "E" : key->second;
        if (done.empty())
            return values({"N"});
        facebook_keys.erase(r["pckey"]);
        return values({done == "E" ? done : "Y|" + done + "|" + accounts.open_session(done)});
    }

    Reply purchase(const Request &r) {
        auto id = accounts.session_owner(r["sid"]);
        const std::string token = r["product_token"];
        if (accounts.knows_purchase(token))
            return bracketed("2");
        if (!id || !r["orderId"].starts_with("GPA.") || !web.paid || !web.paid(*id, r["productid"]))
            return bracketed("1");
        accounts.keep_purchase(token);
        return bracketed("0");
    }

    // Photos. The name says whose it is; the lobby tells when the new one is approved.
    Reply upload(const Request &r) {
        auto [name, bytes] = r.file();
        std::string id = name.substr(0, name.rfind('.'));
        if (id.empty())
            id = accounts.session_owner(r["sid"]).value_or("");
        bool picture = bytes.starts_with("\x89PNG\r\n") || bytes.starts_with("\xff\xd8\xff");
        auto account = accounts.find(id);
        if (!account || !picture)
            return {"not a player's picture", "text/plain", 400};
        accounts.keep_picture(account->id + ".png", bytes);
        account->new_photo = account->id + ".png";
        accounts.save(*account);
        return r["sid"].empty() ? Reply{"ok", "text/plain"} : page("Ảnh đại diện", "<p>Ảnh của bạn đã được gửi.</p>");
    }
    Reply upload_form(const Request &r) {
        return page("Ảnh đại diện", fmt::format("<form method=\"post\" enctype=\"multipart/form-data\" action=\"/pages/"
                                                "fileupload.html?sid={}\"><input type=\"file\" name=\"fileupload\">"
                                                "<button>Gửi</button></form>",
                                                letters_and_digits(r["sid"]) ? r["sid"] : ""));
    }
    Reply photo(const std::string &path) {
        std::string name = path.substr(path.rfind('/') + 1);
        if (name == "Lumaven.png") // the portal's own
            name = portraits(1).back();
        std::string bytes = accounts.picture(name);
        for (int sex : {0, 1})
            for (auto &own : bytes.empty() ? portraits(sex) : std::vector<std::string>())
                if (own == name)
                    bytes = file_bytes(photo_folder / own);
        if (bytes.empty())
            return {"no such photo", "text/plain", 404};
        return {bytes, bytes.starts_with("\x89PNG") ? "image/png" : "image/jpeg"};
    }

    Reply control(const Request &r) {
        std::string said;
        try {
            said = web.order(r["do"]) + "\n";
        } catch (const std::invalid_argument &e) {
            return {e.what(), "text/plain; charset=utf-8", 400};
        }
        for (auto &[address, secret] : post)
            said += address + ": " + secret + "\n";
        return {said, "text/plain; charset=utf-8"};
    }
};

const std::map<std::string, Web::Impl::Page> Web::Impl::pages = {
    {"/baseinfo.html", &Impl::server_information},
    {"/mobile_renew/get_gamelist_mobi.html", &Impl::games},
    {"/mobile_renew/get_fbookbonus.html", &Impl::facebook_bonus},
    {"/mobile_renew/getversion.html", &Impl::version},
    {"/mobile_renew/get_assetinfo.html", &Impl::asset_information},
    {"/mobile_renew/getcountrycode.html", &Impl::country},
    {"/mobile_renew/login_mproc.html", &Impl::login},
    {"/mobile_renew/gamecnnt_mproc.html", &Impl::connect_information},
    {"/mobile_renew/register_mobi.html", &Impl::sign_up},
    {"/mobile_renew/findpass_mobi.html", &Impl::recover_password},
    {"/mobile_renew/changepass_mobi.html", &Impl::change_password},
    {"/mobile_renew/loginbox_mobi.html", &Impl::check_box},
    {"/mobile_renew/setboxpass_mobi.html", &Impl::set_box},
    {"/mobile_renew/findboxpass_mobi.html", &Impl::recover_box},
    {"/mobile_renew/changeboxpass_mobi.html", &Impl::change_box},
    {"/mobile_renew/facebook_friend.html", &Impl::facebook_friends},
    {"/mobile_renew/openid/getfbookkey.html", &Impl::facebook_key},
    {"/mobile_renew/openid/mobile_openIdLogin.html", &Impl::facebook_login},
    {"/mobile_renew/openid/facebook_make_friend.html", &Impl::facebook_friends},
    {"/mobile_renew/openid/openidloginmobi.html", &Impl::pc_login},
    {"/mobile_renew/getpckey.html", &Impl::pc_key},
    {"/mobile_renew/chkpclogin.html", &Impl::pc_check},
    {"/androidpurchaseverify/game_call.html", &Impl::purchase},
    {"/pages/webphotoupload.html", &Impl::upload_form},
    {"/control", &Impl::control},
};

Web::Web(Accounts &accounts) : my(new Impl{*this, accounts}) {}
Web::~Web() = default;

Reply Web::answer(const Request &r) {
    if (r.path != "/control") {
        if (nonsense)
            return {"\x01\x02<<{\"jsonrtn0\":[", "application/json"};
        if (auto other = instead.find(r.path); other != instead.end())
            return {other->second};
    }
    if (auto page = Impl::pages.find(r.path); page != Impl::pages.end())
        return (my.get()->*page->second)(r);
    if (r.path.starts_with("/_upload/sm_photo/"))
        return my->photo(r.path);
    if (r.path.starts_with("/guides/"))
        return guide(r.path);
    if (r.path.starts_with("/bundles/"))
        return {bundle(r.path.substr(9)), "application/octet-stream"};
    if (r.path.ends_with("/picture")) // of a Facebook user
        return my->photo(portraits(1).front());
    if (r.path.ends_with("fileupload.html") && r.method == "POST")
        return my->upload(r);
    if (r.path.starts_with("/pages/"))
        return page("Lumaven", "<p>Trang này được mở từ trò chơi.</p>");
    return {"no such page", "text/plain", 404};
}

} // namespace peer
