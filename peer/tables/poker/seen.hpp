#pragma once
#include "games/common/cards.hpp"
#include "peer/tables/finger.hpp"

// How the fingers of the poker tables read the screen.

namespace peer {

inline bool shown(std::string_view path) { return Finger::object_at(path).live(); }

inline std::string text_at(const std::string &path) {
    return shown(path) ? Label(&Finger::object_at(path)).text() : "";
}

// The pictures of the cards below an object, as values.
inline std::vector<int> faces_at(const std::string &path) {
    std::vector<int> faces;
    for (const auto &card : Finger::object_at(path).children())
        if (card->live() && card->canvas_alpha() > 0) {
            const std::string &picture = Sprite(card->find("body/face")).sprite();
            faces.push_back(plain_card(std::stoi(picture.substr(picture.rfind('-') + 1))));
        }
    return faces;
}

} // namespace peer
