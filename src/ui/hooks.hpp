#pragma once
#include "engine/widgets/widgets.hpp"

// What the shared dialogs ask of others. Whoever can do it installs it at start; until then nothing happens.
inline struct UiHooks {
    std::function<void()> show_login_buttons;
    std::function<void()> change_password;
    std::function<void(const std::string &nick)> write_message;
    std::function<void()> player_known; // the lobby server has said who is playing
    std::function<void()> logged_out;
} ui_hooks;

template <class... A, class... B> void ask(const std::function<void(A...)> &hook, const B &...values) {
    if (hook)
        hook(values...);
}

// To a screen, if it is there:  tell(&Girl::SetMessage, text);
template <class Screen, class... P, class... A> void tell(void (Screen::*f)(P...), const A &...values) {
    if (Screen::Instance)
        (Screen::Instance.get()->*f)(values...);
}
