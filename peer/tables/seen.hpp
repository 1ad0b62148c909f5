#pragma once
#include "engine/widgets/digits.hpp"
#include "games/common/cards.hpp"
#include "peer/tables/finger.hpp"

// How the fingers read the screen.

namespace peer {

inline bool shown(std::string_view path) { return Finger::object_at(path).live(); }

inline std::string text_at(const std::string &path) {
    return shown(path) ? Label(&Finger::object_at(path)).text() : "";
}

inline std::string digits_at(const std::string &path) {
    return shown(path) ? Digits(&Finger::object_at(path)).text() : "";
}

inline bool in_sight(const Object &object) { return object.live() && object.canvas_alpha() > 0; }

// The picture of a card, as a value: a back counts as hidden, whatever it knows.
inline int face_of(const Object &card) {
    const std::string &picture = Sprite(card.find("body/face")).sprite();
    return plain_card(std::stoi(picture.substr(picture.rfind('-') + 1)));
}

// Those of the cards below an object that are in sight.
inline std::vector<int> faces_at(const std::string &path) {
    std::vector<int> faces;
    for (const auto &card : Finger::object_at(path).children())
        if (in_sight(*card))
            faces.push_back(face_of(*card));
    return faces;
}

// No seat shows one of these parts of its "round".
inline void expect_seats_without(std::initializer_list<const char *> parts) {
    for (const auto &place : Finger::object_at("seats").children())
        for (const char *part : parts)
            Finger::expect(!place->find("round")->find(part)->live(),
                           fmt::format("place {} keeps its {}", place->name, part));
}

} // namespace peer
