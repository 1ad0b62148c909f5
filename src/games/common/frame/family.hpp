#pragma once
#include "games/common/messages.hpp"
#include <array>

// Most messages have the same bytes in every family and differ in their number alone. Code that serves several games
// names them Any<R_CHAT>, and the table takes the number of its own family.
template <template <int> class M> using Any = M<1>;

template <class Message> struct FamilyNumbers {
    static int of(int) { return Message::ID; }
};

template <template <int> class M, int N>
    requires(N >= 1 && N <= 7 && M<N>::ID / 10000 == N)
struct FamilyNumbers<M<N>> {
    template <int F> static constexpr int in() {
        if constexpr (requires { M<F>::ID; })
            return M<F>::ID;
        return 0;
    }
    static int of(int family) { // 0: it has no such message
        static constexpr std::array numbers{in<1>(), in<2>(), in<3>(), in<4>(), in<5>(), in<6>(), in<7>()};
        return numbers.at(size_t(family - 1));
    }
};
