#pragma once
#include <string_view>

// What the client asks of a new account before it asks the server. Lengths count 16-bit units.
enum class AccountFault { NONE, ID, PASSWORD, EMAIL, CONFIRMATION, BLANK, WEAK_PASSWORD };

constexpr size_t longest_password = 12; // of a new one

AccountFault account_fault(std::string_view id, std::string_view password, std::string_view confirmation,
                           std::string_view email); // the first one
bool is_email(std::string_view);
