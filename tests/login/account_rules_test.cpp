#include "login/account_rules.hpp"
#include <gtest/gtest.h>

TEST(AccountRules, TheFirstFaultCounts) {
    using enum AccountFault;
    struct {
        const char *id, *password, *confirmation, *email;
        AccountFault fault;
    } const cases[]{
        {"hoalan", "abc123", "abc123", "a@b.c", NONE},
        {"hoala", "abc123", "abc123", "a@b.c", ID},
        {"hoa_lan", "abc123", "abc123", "a@b.c", ID},
        {"hoalàn", "abc123", "abc123", "a@b.c", ID},
        {"hoalan", "ab123", "ab123", "a@b.c", PASSWORD},
        {"hoalan", "ấấ123", "ấấ123", "a@b.c", PASSWORD}, // five letters, more bytes
        {"hoalan", "abc123", "abc124", "a@@b.c", EMAIL}, // before the confirmation
        {"hoalan", "abc123", "abc124", "a@b.c", CONFIRMATION},
        {"hoalan", "123456", "123456", "a@b.c", WEAK_PASSWORD},
        {"hoalan", "abcdef", "abcdef", "a@b.c", WEAK_PASSWORD},
        {"hoalan", "abc 123", "abc 123", "a@b.c", BLANK},
        {"hoalan", "abcdefghi123", "abcdefghi123", "a@b.c", NONE},
        {"hoalan", "abcdefghij123", "abcdefghij123", "a@b.c", PASSWORD},
    };
    for (auto &c : cases)
        EXPECT_EQ(account_fault(c.id, c.password, c.confirmation, c.email), c.fault) << c.id << " " << c.password;

    for (auto *good : {"a-b_c.d.e@f.g", "@."})
        EXPECT_TRUE(is_email(good)) << good;
    for (auto *bad : {"", "a@b", "a.b", "a+b@c.d", "a@b.c d"})
        EXPECT_FALSE(is_email(bad)) << bad;
}
