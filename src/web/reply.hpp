#pragma once
#include <string>
#include <string_view>
#include <vector>

// The web server's replies as texts by place. What a reply lacks reads as "" or the given number.
struct Reply : std::vector<std::string> {
    using vector::vector;
    const std::string &operator[](size_t place) const;
    int number(size_t place, int otherwise = -1) const; // also for what is no whole number
};

Reply json_reply(std::string_view text); // {"jsonrtn0": "1", "jsonrtn1": "5000"}; empty where it is no such object
std::vector<Reply> json_replies(std::string_view text, const char *name); // a list of them under that name
bool is_json_object(std::string_view text);                               // readable, even if it says nothing
bool has_json_list(std::string_view text, const char *name);              // even an empty one

// Many replies pack their values into the first text.
Reply fields(std::string_view text, char separator = '|'); // trimmed, empty ones left out
bool accepted(const Reply &);                              // the first of them is 0

std::string page_body(std::string_view page);                                                   // of an HTML page
std::string between(std::string_view text, std::string_view opening, std::string_view closing); // first such place
