#pragma once
#include <algorithm>
#include <cmath>
#include <cstdint>
#include <numbers>

// Places, sizes and colours. The canvas counts in units of 1/720 of the picture's height, x to the right, y up.

struct Vec2 {
    float x = 0, y = 0;
    constexpr Vec2 operator+(Vec2 o) const { return {x + o.x, y + o.y}; }
    constexpr Vec2 operator-(Vec2 o) const { return {x - o.x, y - o.y}; }
    constexpr Vec2 operator-() const { return {-x, -y}; }
    constexpr Vec2 operator*(float f) const { return {x * f, y * f}; }
    constexpr Vec2 operator*(Vec2 o) const { return {x * o.x, y * o.y}; }
    constexpr Vec2 operator/(float f) const { return {x / f, y / f}; }
    constexpr Vec2 &operator+=(Vec2 o) { return *this = *this + o; }
    constexpr Vec2 &operator-=(Vec2 o) { return *this = *this - o; }
    constexpr bool operator==(const Vec2 &) const = default;
    float length() const { return std::hypot(x, y); }
};

using std::lerp;
constexpr Vec2 lerp(Vec2 a, Vec2 b, float t) { return a + (b - a) * t; }

struct Rect {
    float x = 0, y = 0, w = 0, h = 0; // x, y is the corner with the smaller values
    constexpr bool contains(Vec2 p) const { return p.x >= x && p.y >= y && p.x < x + w && p.y < y + h; }
    constexpr bool empty() const { return w <= 0 || h <= 0; }
    constexpr Vec2 center() const { return {x + w / 2, y + h / 2}; }
    constexpr bool operator==(const Rect &) const = default;
    constexpr Rect cut(const Rect &o) const {
        float l = std::max(x, o.x), b = std::max(y, o.y);
        return {l, b, std::max(0.f, std::min(x + w, o.x + o.w) - l), std::max(0.f, std::min(y + h, o.y + o.h) - b)};
    }
};

struct Color {
    float r = 1, g = 1, b = 1, a = 1;
    constexpr bool operator==(const Color &) const = default;
    constexpr Color operator*(const Color &o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    constexpr Color faded(float f) const { return {r, g, b, a * f}; }
    static constexpr Color hex(uint32_t rgb, float alpha = 1) {
        return {float(rgb >> 16 & 255) / 255, float(rgb >> 8 & 255) / 255, float(rgb & 255) / 255, alpha};
    }
};

constexpr Color lerp(const Color &a, const Color &b, float t) {
    return {lerp(a.r, b.r, t), lerp(a.g, b.g, t), lerp(a.b, b.b, t), lerp(a.a, b.a, t)};
}

// Turns, scales and moves: p -> (a p.x + c p.y + x, b p.x + d p.y + y).
struct Affine {
    float a = 1, b = 0, c = 0, d = 1, x = 0, y = 0;
    constexpr Vec2 operator()(Vec2 p) const { return {a * p.x + c * p.y + x, b * p.x + d * p.y + y}; }
    constexpr Affine operator*(const Affine &o) const { // first o, then this
        return {a * o.a + c * o.b, b * o.a + d * o.b,     a * o.c + c * o.d,
                b * o.c + d * o.d, a * o.x + c * o.y + x, b * o.x + d * o.y + y};
    }
    static Affine placed(Vec2 at, float degrees, Vec2 scale) {
        if (degrees == 0)
            return {scale.x, 0, 0, scale.y, at.x, at.y};
        float r = degrees * std::numbers::pi_v<float> / 180, s = std::sin(r), k = std::cos(r);
        return {k * scale.x, s * scale.x, -s * scale.y, k * scale.y, at.x, at.y};
    }
    // What is flattened to nothing has no way back: it answers with its own place.
    constexpr Affine inverse() const {
        float det = a * d - b * c;
        if (det == 0)
            return {0, 0, 0, 0, 0, 0};
        Affine i{d / det, -b / det, -c / det, a / det, 0, 0};
        i.x = -(i.a * x + i.c * y);
        i.y = -(i.b * x + i.d * y);
        return i;
    }
};
