#pragma once
#include "peer/accounts.hpp"
#include "peer/http.hpp"

namespace peer {

// The portal's web pages: server information, login, accounts, photos, bundles.
class Web {
  public:
    explicit Web(Accounts &);
    ~Web();
    Reply answer(const Request &);

    int port = 0, lobby_port = 0;
    bool nonsense = false;                         // every answer is rubbish
    std::map<std::string, std::string> instead;    // by path: what a page says in place of its own answer
    std::function<std::string(std::string)> order; // carries out what the control page is asked for
    std::function<bool(const std::string &id, const std::string &goods)>
        paid; // credits a purchase; false: no such goods

  private:
    struct Impl;
    std::unique_ptr<Impl> my;
};

// The photos that come with the servers, of men (0) or women (1).
std::vector<std::string> portraits(int sex);

} // namespace peer
