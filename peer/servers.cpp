#include "peer/servers.hpp"
#include "peer/web.hpp"
#include <fmt/format.h>

namespace peer {
namespace {

// Takes the first word off the front of an order.
std::string word(std::string_view &order) {
    size_t end = std::min(order.find(' '), order.size());
    std::string first(order.substr(0, end));
    order.remove_prefix(std::min(order.size(), end + 1));
    return first;
}

} // namespace

struct Servers::Impl {
    Accounts accounts;
    Web web{accounts};
    double web_delay = 0;
    Ports ports; // last: connections end before what they use

    explicit Impl(const Setup &setup) : accounts(setup.data) {
        for (const char *id : {"demo", "demo2", "demo3", "demo4"})
            accounts.create({.id = id, .email = std::string(id) + "@example.com"}, std::string(id) + "123");
        web.order = [this](const std::string &text) { return fault(text); };
        web.port = ports.listen(setup.web_port, [this](Line &line) {
            line.delay(web_delay);
            return http(line, [this](const Request &r) { return web.answer(r); });
        });
    }

    std::string fault(std::string_view order) {
        static const std::map<std::string, std::string (Impl::*)(std::string_view)> orders = {{"web", &Impl::web_fault},
                                                                                              {"page", &Impl::page}};
        auto found = orders.find(word(order));
        return found == orders.end() ? "web down|slow SECONDS|nonsense|well\npage PATH [ANSWER]"
                                     : (this->*found->second)(order);
    }

    std::string web_fault(std::string_view order) {
        std::string kind = word(order);
        web.nonsense = kind == "nonsense";
        web_delay = kind == "slow" ? std::max(0.1, std::atof(std::string(order).c_str())) : 0;
        ports.refuse(web.port, kind == "down");
        for (Line *line : ports.lines(web.port))
            kind == "down" ? line->drop() : line->delay(web_delay);
        return "the web server is " + kind;
    }

    std::string page(std::string_view order) { // /mobile_renew/getversion.html {"jsonrtn0":"N"}
        std::string path = word(order);
        if (order.empty())
            web.instead.erase(path);
        else
            web.instead[path] = order;
        return path + (order.empty() ? " answers as usual" : " answers as told");
    }
};

Servers::Servers() : Servers(Setup()) {}
Servers::Servers(const Setup &setup) : my(new Impl(setup)) {}
Servers::~Servers() = default;

std::string Servers::web_url() const { return fmt::format("http://127.0.0.1:{}/baseinfo.html?debug=", my->web.port); }
void Servers::poll(double now, double wait) { my->ports.poll(now, wait); }
bool Servers::busy() const { return my->ports.busy(); }
std::vector<Traffic> Servers::traffic() const { return my->ports.traffic(); }
std::string Servers::fault(const std::string &order) { return my->fault(order); }

} // namespace peer
