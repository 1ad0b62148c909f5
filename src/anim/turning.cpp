#include "anim/turning.hpp"
#include "engine/scene/stage.hpp"
#include <numbers>

COMPONENT(Rotate);
COMPONENT(MyTweenRotation);

namespace {

// First about z, then x, then y. Seen from the front that is a turn, a stretch along two axes and another turn: the
// face takes the first, its holder the other two.
void turn(Object &holder, Object &face, const Angles &by) {
    constexpr float degree = std::numbers::pi_v<float> / 180;
    const float wide = std::cos(by.y * degree), high = std::cos(by.x * degree);
    const float slant = std::sin(by.y * degree) * std::sin(by.x * degree);
    const Vec2 turned{(wide + high) / 2, -slant / 2}, mirrored{(wide - high) / 2, slant / 2}; // the picture's two parts
    const float turned_by = std::atan2(turned.y, turned.x) / degree,
                mirrored_at = std::atan2(mirrored.y, mirrored.x) / degree;
    const float kept = std::hypot(turned.x, turned.y), flipped = std::hypot(mirrored.x, mirrored.y);
    face.angle = by.z + (turned_by - mirrored_at) / 2;
    holder.scale = {kept + flipped, kept - flipped};
    holder.angle = (turned_by + mirrored_at) / 2;
}

float dot(const Angles &a, const Angles &b) { return a.x * b.x + a.y * b.y + a.z * b.z; }

// The direction goes along the great circle, the length evenly. Where no circle is given, all goes evenly.
Angles slerp(const Angles &a, const Angles &b, float share) {
    const float length_a = std::sqrt(dot(a, a)), length_b = std::sqrt(dot(b, b));
    const float between =
        length_a * length_b > 0 ? std::acos(std::clamp(dot(a, b) / length_a / length_b, -1.f, 1.f)) : 0;
    float of_a = 1 - share, of_b = share;
    if (std::sin(between) > 1e-3f) {
        const float length = std::lerp(length_a, length_b, share) / std::sin(between);
        of_a = std::sin(of_a * between) * length / length_a;
        of_b = std::sin(of_b * between) * length / length_b;
    }
    return {a.x * of_a + b.x * of_b, a.y * of_a + b.y * of_b, a.z * of_a + b.z * of_b};
}

} // namespace

void Rotate::created() { angle.z = face->angle; }

void Rotate::update() {
    constexpr double speed = 100;
    angle.y = std::fmod(angle.y + float(speed * stage().delta), 360.f);
    turn(*object(), *face.object(), angle);
}

Tween MyTweenRotation::Play(Angles from, Angles to, TweenOptions how) {
    A = from;
    B = to;
    return tween(*this, std::move(how), &MyTweenRotation::OnUpdate);
}

void MyTweenRotation::OnUpdate(float share) { turn(*object(), *face.object(), slerp(A, B, share)); }
