/*
 * Reads clips from XML and works out what a track shows at a given time. The children of a clip
 * become calls, sorted by time, or tracks, whose keys must stand in order because the lookups
 * search them by halving. Shared clips are read from clips.xml on first use and again when the
 * stage's layouts folder changes. Bad keys and unknown kinds of track end in a LayoutError that
 * tells the clip.
 */
#include "engine/motion/clip_data.hpp"
#include "engine/basics/trimmed.hpp"
#include "engine/scene/stage.hpp"
#include <sstream>

// "0: 0.85 | 0.22: 1" gives two keys, (0.85, 0.85) at 0 and (1, 1) at 0.22. A bar at the very end
// is harmless, but a text without keys throws, so front() and back() may be used on every track.
static std::vector<ClipData::Key> read_keys(std::string_view text, ClipData::Track::What what,
                                            const std::string &where) {
    std::vector<ClipData::Key> keys;
    while (!text.empty()) {
        auto bar = text.find('|');
        std::string part(text.substr(0, bar));
        text = bar == text.npos ? std::string_view{} : text.substr(bar + 1);
        ClipData::Key key{};
        std::istringstream in(part);
        char colon = 0;
        if (!(in >> key.at >> colon) || colon != ':')
            throw LayoutError(where + ": \"" + part + "\" is no key (TIME: VALUE)");
        if (what == ClipData::Track::sprite) {
            std::string rest;
            std::getline(in, rest);
            key.sprite = trimmed(rest);
        } else {
            if (!(in >> key.value.x))
                throw LayoutError(where + ": \"" + part + "\" lacks its value");
            // A single number counts for both axes.
            if (!(in >> key.value.y))
                key.value.y = key.value.x;
        }
        // Equal times are allowed and make a sudden jump.
        if (!keys.empty() && key.at < keys.back().at)
            throw LayoutError(where + ": the keys are not in order");
        keys.push_back(std::move(key));
    }
    if (keys.empty())
        throw LayoutError(where + " has no keys");
    return keys;
}

std::shared_ptr<const ClipData> read_clip(pugi::xml_node node, const std::string &outer) {
    auto clip = std::make_shared<ClipData>();
    clip->name = node.attribute("name").as_string();
    const std::string where = outer + ": clip " + clip->name;
    clip->length = node.attribute("length").as_float();
    clip->loop = node.attribute("loop").as_bool();
    clip->starts = node.attribute("auto").as_bool();
    const char *ease = node.attribute("ease").as_string("linear");
    constexpr std::array kinds{"move", "scale", "turn", "alpha", "sprite"};
    for (auto child : node.children()) {
        std::string_view kind = child.name();
        if (kind == "call") {
            clip->calls.push_back({child.attribute("at").as_float(), child.attribute("do").as_string(),
                                   child.attribute("value").as_string()});
            continue;
        }
        auto k = std::ranges::find(kinds, kind);
        if (k == kinds.end())
            throw LayoutError(where + " has no tracks named " + std::string(kind));
        // The place in kinds is cast to the enum, so both must keep the same order.
        auto what = ClipData::Track::What(k - kinds.begin());
        clip->tracks.push_back({what, child.attribute("target").as_string(),
                                ease_named(child.attribute("ease").as_string(ease)),
                                read_keys(child.attribute("keys").as_string(), what, where)});
        // Keys later than the given length extend the clip; calls don't.
        clip->length = std::max(clip->length, clip->tracks.back().keys.back().at);
    }
    // The player walks through the calls front to back and needs them sorted; those at the same
    // time keep their order in the file.
    std::ranges::stable_sort(clip->calls, {}, &ClipData::Call::at);
    return clip;
}

const std::vector<std::shared_ptr<const ClipData>> &shared_clips() {
    static std::filesystem::path read_from;
    static std::vector<std::shared_ptr<const ClipData>> all;
    if (read_from != stage().layouts) {
        // Noted before reading, so a missing file leaves the list empty and isn't tried again on
        // each call.
        read_from = stage().layouts;
        all.clear();
        pugi::xml_document file;
        if (file.load_file((read_from / "clips.xml").c_str()))
            for (auto clip : file.document_element().children("clip"))
                all.push_back(read_clip(clip, "clips.xml"));
    }
    return all;
}

// Before the first key and after the last one their values hold. In between, a.at <= at < b.at, so
// the division is never by zero, even with keys at equal times. Linear from 0.85 at 0 to 1 at
// 0.22, time 0.11 gives 0.925.
Vec2 ClipData::Track::value(float at) const {
    auto next = std::ranges::upper_bound(keys, at, {}, &Key::at);
    if (next == keys.begin())
        return keys.front().value;
    if (next == keys.end())
        return keys.back().value;
    const Key &a = next[-1], &b = *next;
    return lerp(a.value, b.value, eased(ease, (at - a.at) / (b.at - a.at)));
}

// Pictures don't blend: the last key reached counts, and before the first key its picture already
// shows.
const std::string &ClipData::Track::picture(float at) const {
    auto next = std::ranges::upper_bound(keys, at, {}, &Key::at);
    return next == keys.begin() ? keys.front().sprite : next[-1].sprite;
}
