/*
 * Holds a clip as plain data: tracks that take one property of a target through timed keys, and
 * calls with a name and a value that fall due at set times.
 */
#pragma once
#include "engine/motion/clip.hpp"
#include "engine/motion/tween.hpp"
#include <pugixml.hpp>

struct ClipData {
    struct Key {
        float at;
        Vec2 value;
        std::string sprite;
    };
    struct Track {
        enum What : uint8_t { move, scale, turn, alpha, sprite } what;
        std::string target;
        Ease ease;
        std::vector<Key> keys;
        Vec2 value(float at) const;
        const std::string &picture(float at) const;
    };
    struct Call {
        float at;
        std::string name, value;
    };
    std::string name;
    float length = 0;
    bool loop = false, starts = false;
    std::vector<Track> tracks;
    std::vector<Call> calls; // by time
};
// Shared and const, so many users can hold one clip at once.
std::shared_ptr<const ClipData> read_clip(pugi::xml_node, const std::string &where);
// Clips that every object knows, from clips.xml.
const std::vector<std::shared_ptr<const ClipData>> &shared_clips();
