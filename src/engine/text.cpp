#include "engine/text.hpp"

// Holds the place of the text layout, which is on its way.
struct Fonts::Impl {
    Texture texture{1, 1};
};
Fonts::Fonts(const std::filesystem::path &) : my(std::make_unique<Impl>()) {}
Fonts::~Fonts() = default;
TextLayout Fonts::layout(std::string_view text, const TextStyle &s, float) {
    return {.size = {float(text.size()) * s.size / 2, s.size * 1.36f}, .lines = 1, .line_height = s.size * 1.36f};
}
const Texture &Fonts::texture() const { return my->texture; }
int Fonts::generation() const { return 0; }
