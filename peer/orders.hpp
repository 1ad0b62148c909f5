#pragma once
#include <functional>
#include <map>
#include <string>
#include <string_view>

namespace peer {

class Lobby;

// The words of an order, read from the front. What is wrong with them throws std::invalid_argument.
class Words {
  public:
    explicit Words(std::string_view all) : left(all) {}
    std::string word(); // "" at the end
    double number();
    std::string rest();
    bool empty() const { return left.empty(); }

    // Takes "name=value" out, wherever it stands.
    int64_t option(std::string_view name, int64_t otherwise);
    void expect_end() const; // nothing is left that nobody has understood

  private:
    std::string left;
};

// What a script ("run server NAME words") or the page /control can tell the portal. Declared beside its feature:
//
//   const Order dice("dice", "A B C, the next throw", [](Lobby &lobby, Words &words) { ... });
class Order {
  public:
    using Action = std::function<void(Lobby &, Words &)>;
    Order(const char *name, const char *help, Action);
    static std::map<std::string, const Order *> &all();

    const char *const help;
    const Action carry_out;
};

} // namespace peer
