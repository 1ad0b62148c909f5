#pragma once
#include <string>
#include <string_view>

// Bytes as hexadecimal digits, two for each, and back.

std::string hex_of(std::string_view bytes);          // small letters
std::string bytes_of_hex(const std::string &digits); // "" for what is no such text
