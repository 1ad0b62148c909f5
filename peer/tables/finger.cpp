#include "peer/tables/finger.hpp"
#include "engine/scene/taps.hpp"
#include "engine/script/acts.hpp"

namespace peer {
namespace {

constexpr double patience = 6; // seconds

// Without a touch area of its own it is handled by what it lies in.
std::optional<Vec2> spot_on(const Object &object) {
    if (!object.live() || taps_ignored())
        return {};
    return object.touch ? free_spot(object) : object.to_canvas()(object.rect().center());
}

} // namespace

Finger &Finger::put_on(Table &table, Object &host) {
    const auto all = table.everybody();
    const auto mine = std::ranges::find_if(all, &Seat::player);
    const auto kind = KnownFinger::all().find(table.room.family);
    expect(mine != all.end(), "no player is at the table");
    expect(kind != KnownFinger::all().end(), "this game has no finger");
    auto &finger = static_cast<Finger &>(host.add(*kind->second));
    finger.at = &table;
    finger.player = (*mine)->player;
    finger.chance = Chance(table.room.seed);
    return finger;
}

Table &Finger::table() const { return *at; }

Seat &Finger::me() const {
    Seat *seat = at->find(player->nick);
    expect(seat, "the player has lost the seat");
    return *seat;
}

Object &Finger::object_at(std::string_view path) {
    Object *object = stage().find(path);
    expect(object, fmt::format("there is no {}", path));
    return *object;
}

void Finger::expect(bool right, const std::string &what_is_wrong) {
    if (!right)
        throw std::runtime_error(what_is_wrong);
}

// A spot that is the same in two frames: the object has come to rest. One that never does is taken as it moves.
Routine Finger::find_free_spot(Weak<Object> object) {
    constexpr double time_to_rest = 1;
    std::optional<Vec2> before;
    for (const double start = stage().now;;) {
        expect(bool(object), "what was to be touched is gone");
        const std::optional<Vec2> found = spot_on(*object);
        if (found && (found == before || stage().now > start + time_to_rest)) {
            spot = *found;
            co_return;
        }
        expect(stage().now < start + patience, object->name + " is hidden, covered or switched off");
        before = found;
        co_await next_frame();
    }
}

Routine Finger::tap(Weak<Object> object) {
    co_await find_free_spot(object);
    co_await swipe(spot, spot, 0);
}

Routine Finger::tap(std::string path) { return tap(Weak(object_at(path))); }

Routine Finger::drag(Weak<Object> object, Vec2 to, double seconds) {
    co_await find_free_spot(object);
    co_await swipe(spot, to, seconds);
}

Routine Finger::drag(Weak<Object> object, Weak<Object> onto, double seconds) {
    co_await find_free_spot(onto);
    co_await drag(object, spot, seconds);
}

Routine Finger::swipe(Vec2 from, Vec2 to, double seconds) {
    stage().input({InputEvent::press, from});
    co_await next_frame();
    for (double past = 0; past < seconds;) {
        past += stage().delta;
        stage().input({InputEvent::move, lerp(from, to, float(std::min(1., past / seconds)))});
        co_await next_frame();
    }
    stage().input({InputEvent::release, to});
    co_await next_frame();
}

// Automatic play, until the table has switched it off again or has not heard of it.
Routine Finger::wish() {
    constexpr double to_be_answered = .6, to_give_up_waiting = 3;
    do {
        co_await tap("hud/auto");
        co_await seconds(to_be_answered);
    } while (me().automatic);
    co_await seconds(to_give_up_waiting);
}

Routine Finger::answered(int question) {
    constexpr double on_its_way = 2;
    for (const double end = stage().now + on_its_way;
         me().asked_as() == question && !me().refused() && stage().now < end;)
        co_await next_frame();
}

KnownFinger::KnownFinger(int family, const ClassInfo &info) { all()[family] = &info; }

std::map<int, const ClassInfo *> &KnownFinger::all() {
    static std::map<int, const ClassInfo *> fingers;
    return fingers;
}

} // namespace peer
