#pragma once
#include <optional>
#include <string>

// A text file that comes with the client, by its resource name: "Text/L_TEXT_UI_ENGLISH". All lie in assets/text,
// whatever folder the name begins with. Nothing when there is no such file.
std::optional<std::string> read_text_resource(const std::string &name);
