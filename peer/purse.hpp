#pragma once
#include <cstdint>

namespace peer {

// Money that somebody holds. It can only be moved from purse to purse, so a portal neither makes nor loses any.
// A bank is a purse that can owe; what it owes is in the others. They are gone before it, and leave it what they hold.
class Purse {
  public:
    Purse(Purse *its_bank = nullptr) : bank(its_bank) {}
    ~Purse() {
        if (bank)
            pay(*this, *bank, held);
    }
    Purse(const Purse &) = delete;
    void operator=(const Purse &) = delete;

    operator int64_t() const { return held; }

    // False, and nothing has moved, where `from` does not hold so much.
    friend bool pay(Purse &from, Purse &to, int64_t amount) {
        if (amount < 0 || (from.bank && from.held < amount))
            return false;
        from.held -= amount;
        to.held += amount;
        return true;
    }

  private:
    Purse *const bank;
    int64_t held = 0;
};

} // namespace peer
