#pragma once
#include <cstdint>
#include <string>
#include <string_view>

// The words for which the numbered tables (text_tables.hpp) have no place. They stand in assets/text/rooms, a file for
// each room, a line for each text: "STOP,Dừng". A key holds for all rooms; what several of them say is in common.txt.
//     m_btnStop.set_text(text_for("STOP"));            in a layout: text="$STOP"
// An unknown key is reported as missing and stands for itself.
const std::string &text_for(std::string_view key);

// The same with a number in the text's place for it: "LEVEL_NUMBER,Cấp {0}"
std::string text_for(std::string_view key, int64_t number);
