/*
 * Builds coloured chat lines from raw text and handles the input they are typed in. Names and
 * words are escaped before the colour codes are put around them, and the input and the Vietnamese
 * composer are cleared together.
 */
#include "chat/chat_line.hpp"
#include "chat/vietnam.hpp"
#include "core/global_functions.hpp"
#include "core/global_infos.hpp"
#include "engine/draw/escape.hpp"

COMPONENT(ChatInput);

static std::string decorated(std::string_view plain, std::string_view color, bool bold) {
    // Escaping comes first; afterwards it would also hit the codes that AddTextOption adds.
    std::string text = escaped(plain);
    cGlobalFunctions::AddTextOption(text, color, bold);
    return text;
}

std::string chat_line(Speaker speaker, std::string_view nick, std::string_view words, std::string_view between) {
    // In the order of Speaker, which is the index.
    constexpr const char *colors[] = {"EEEEEE", "FFC000", "FF1515"};
    const char *color = colors[int(speaker)];
    return decorated(on_one_line(std::string(nick)), color, true).append(between) +
           decorated(words, speaker == Speaker::system ? color : "FFFFFF", false);
}

// Only spaces count as blank, so a lone tab is a message; empty text is none.
bool isThereMsg(std::string_view text) { return text.find_first_not_of(' ') != text.npos; }

std::string with_round_brackets(std::string text) {
    std::ranges::replace(text, '[', '(');
    std::ranges::replace(text, ']', ')');
    return text;
}

std::string on_one_line(std::string text) {
    // Taken as signed, the bytes of accented letters could be negative and would be blanked too.
    std::ranges::replace_if(text, [](unsigned char c) { return c < ' '; }, ' ');
    return text;
}

void ChatInput::created() {
    if (cGlobalInfos::IsPlatformIOS())
        object()->get<InputState>()->kind = InputKind::email;
}

std::string ChatInput::Take() {
    // Copied before the input is emptied.
    const std::string line = input.text();
    input.set_text("");
    cVietnam::Instance.ChatClear();
    return isThereMsg(line) ? line : "";
}

void ChatInput::Open(bool open) {
    if (!cGlobalInfos::IsPlatformMobile())
        input.set_focus(open);
    cVietnam::Instance.ChatClear();
}
