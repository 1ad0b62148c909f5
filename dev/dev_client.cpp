#include "dev/dev_client.hpp"
#include "core/global_infos.hpp"
#include "dev/dev_facebook.hpp"
#include "dev/dev_store.hpp"
#include "engine/basics/log.hpp"
#include "engine/device/get.hpp"
#include "engine/script/drive.hpp"
#include "net/game_socket.hpp"
#include "peer/lobby.hpp"
#include "web/java_call_test.hpp"
#include "web/www_manager.hpp"
#include <ctime>

namespace {

// Borrowed from DevClient::servers. Null where a real server is named, and again once the
// destructor has begun.
peer::Servers *running = nullptr;
std::string opened_page; // the last one, in a script

std::unique_ptr<peer::Servers> open_portal(const Options &options) {
    if (!setting("server").empty())
        return nullptr;
    peer::Servers::Setup setup{.data = options.data / "portal"};
    if (options.drive.empty()) { // a script finds the same portal every time
        setup.seed = unsigned(std::time(nullptr));
        // Seconds since the epoch plus 25,200, which puts the calendar seven hours ahead of UTC.
        setup.calendar = double(std::time(nullptr) + 7 * 3600);
    }
    auto servers = std::make_unique<peer::Servers>(setup);
    const std::string url = servers->web_url();
    set_setting("server", url);
    // Drops the last slash and what follows it: an address ending in /a/b then ends in /a.
    set_setting("facebook_graph", url.substr(0, url.rfind('/')));
    Facebook::host = made_up_facebook;
    return servers;
}

bool under_way() {
    // A single piece of traffic marked later takes http() out of the sum, whichever request is
    // pending, so a script isn't held up by an answer that is being withheld. The sockets and
    // servers still count.
    const bool held_back = std::ranges::any_of(running->traffic(), &peer::Traffic::later);
    return GameSocket.busy() || SubGameSocket.busy() || running->busy() || (http().busy() && !held_back);
}

void open_pages_unseen(const std::string &method, const std::string &argument) {
    if (method.starts_with("openWeb"))
        opened_page = argument;
    else
        JavaCallTest::Desktop(method, argument);
}

const Command server("server", [](const std::string &order) {
    DevClient::portal().fault(order);
    Drive::names_may_be_wrong = DevClient::portal().lobby().complaints.excused;
});
const Command platform("platform", [](const std::string &name) { cGlobalInfos::SetPlatform(name); });

// As far as the login screen knows.
const Command restart("restart", [](const std::string &) {
    cWWWManager::_bIsCompleteCheckVersion = false;
    stage().change_scene("Login");
});

// The device calls the client: "run host NAME TEXT".
const Command host("host", [](const std::string &call) {
    // Without a blank both min() calls keep substr in range: "back" gives the name "back" and an
    // empty text. "a b c" gives "a" and "b c", as only the first blank separates.
    const size_t blank = std::min(call.find(' '), call.size());
    JavaCallTest::Receive(call.substr(0, blank), call.substr(std::min(blank + 1, call.size())));
});

// "run page &answer=yes" is what the player does on the page that was opened last.
const Command page("page", [](const std::string &answer) { get({opened_page + answer}); });

// "run opened /pages/news.html" fails unless the address of the page that was opened last has those words.
const Command opened("opened", [](const std::string &words) {
    if (opened_page.find(words) == opened_page.npos)
        throw std::runtime_error("the last page was \"" + opened_page + "\"");
});

} // namespace

// Members are built in the order of their declaration, so open_portal has changed the settings
// before client is constructed.
DevClient::DevClient(const Options &options) : servers(open_portal(options)), client(options) {
    running = servers.get();
    if (!servers)
        return;
    app().before_frame.push_back([](double now) { running->poll(now); });
    app().busy.push_back(under_way);
    open_phone_store();
    if (!options.drive.empty())
        JavaCallTest::activity = open_pages_unseen;
}

// After this body client is destroyed before servers, and portal() already throws meanwhile.
DevClient::~DevClient() {
    running = nullptr;
    close_phone_store();
}

int DevClient::run() {
    const int code = client.run();
    if (!servers || app().options.drive.empty())
        return code;
    for (const std::string &complaint : servers->complaints())
        log_line("the stand-in servers complain: {}", complaint);
    // A code other than 0 from the client is kept; complaints only turn 0 into 1.
    return code == 0 && !servers->complaints().empty() ? 1 : code;
}

peer::Servers &DevClient::portal() {
    if (!running)
        throw std::runtime_error("that needs the stand-in servers");
    return *running;
}
