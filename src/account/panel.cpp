/*
 * Clears the chat when an account panel closes, and fills two numbers into a table text.
 */
#include "account/panel.hpp"
#include "chat/vietnam.hpp"

void AccountPanel::OnClose() {
    cVietnam::Instance.ChatClear();
    PopupPanel::OnClose();
}

std::string text_with_counts(LTEXTUIIDX text, int now, int most) {
    return text_with(text_with(LTEXTUI::get(text), "@count1", std::to_string(now)), "@count2", std::to_string(most));
}
