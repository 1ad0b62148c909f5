#include "engine/draw/draw.hpp"
#include "engine/draw/quads.hpp"
#include "engine/draw/texture_count.hpp"
#include <SDL.h>
#define SDL_USE_BUILTIN_OPENGL_DEFINITIONS
#include <SDL_opengles2.h>
#include <fmt/core.h>
#ifdef __GLIBC__
#include <malloc.h>
#endif
#include <optional>
#include <stdexcept>
#include <utility>

namespace {

// clang-format off
#define GL_CALLS(CALL)                                                                                       \
    CALL(AttachShader) CALL(BindAttribLocation) CALL(BindBuffer) CALL(BindFramebuffer) CALL(BindTexture)     \
    CALL(BlendFunc) CALL(CopyTexSubImage2D)                                                                  \
    CALL(BufferData) CALL(Clear) CALL(ClearColor) CALL(CompileShader) CALL(CreateProgram) CALL(CreateShader) \
    CALL(DeleteTextures) CALL(Disable) CALL(DrawElements) CALL(Enable) CALL(EnableVertexAttribArray)         \
    CALL(Finish) CALL(FramebufferTexture2D) CALL(GenBuffers) CALL(GenFramebuffers) CALL(GenTextures)         \
    CALL(GenerateMipmap) CALL(GetProgramiv) CALL(GetUniformLocation) CALL(LinkProgram) CALL(ReadPixels)      \
    CALL(Scissor) CALL(ShaderSource) CALL(TexImage2D) CALL(TexParameteri) CALL(TexSubImage2D)                \
    CALL(Uniform2f) CALL(UseProgram) CALL(VertexAttribPointer) CALL(Viewport)
// clang-format on

struct {
#define CALL(NAME) decltype(&gl##NAME) NAME;
    GL_CALLS(CALL)
#undef CALL
    void load() {
#define CALL(NAME) NAME = reinterpret_cast<decltype(NAME)>(SDL_GL_GetProcAddress("gl" #NAME));
        GL_CALLS(CALL)
#undef CALL
    }
} gl;

constexpr int smallest_width = 640, smallest_height = 360; // of a window: texts can still be read

constexpr const char *VERTEX_SHADER = R"(
attribute vec2 at, uv;
attribute vec4 color;
uniform vec2 scale;
varying vec2 p;
varying vec4 c;
void main() { gl_Position = vec4(at * scale, 0.0, 1.0); p = uv; c = color; })";

constexpr const char *FRAGMENT_SHADER = R"(
#ifdef GL_ES
#ifdef GL_FRAGMENT_PRECISION_HIGH
precision highp float;
#else
precision mediump float;
#endif
#endif
uniform sampler2D picture;
varying vec2 p;
varying vec4 c;
void main() { gl_FragColor = texture2D(picture, p, -0.5) * c; })";

unsigned make_program() {
    unsigned program = gl.CreateProgram();
    for (auto [kind, text] : {std::pair{GL_VERTEX_SHADER, VERTEX_SHADER}, {GL_FRAGMENT_SHADER, FRAGMENT_SHADER}}) {
        unsigned shader = gl.CreateShader(kind);
        gl.ShaderSource(shader, 1, &text, nullptr);
        gl.CompileShader(shader);
        gl.AttachShader(program, shader);
    }
    for (int i = 0; auto name : {"at", "uv", "color"})
        gl.BindAttribLocation(program, i++, name);
    gl.LinkProgram(program);
    int linked = 0;
    gl.GetProgramiv(program, GL_LINK_STATUS, &linked);
    if (!linked)
        throw std::runtime_error("The graphics driver refuses the shader");
    return program;
}

unsigned make_texture(int w, int h, const void *pixels, int smaller, int format = GL_RGBA) {
    unsigned id = 0;
    gl.GenTextures(1, &id);
    gl.BindTexture(GL_TEXTURE_2D, id);
    gl.TexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    gl.TexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    gl.TexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    gl.TexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, smaller);
    gl.TexImage2D(GL_TEXTURE_2D, 0, format, w, h, 0, format, GL_UNSIGNED_BYTE, pixels);
    return id;
}

std::vector<uint8_t> multiplied(const Image &image) {
    std::vector<uint8_t> out(image.rgba.size());
    for (size_t i = 0; i < out.size(); i += 4) {
        unsigned alpha = image.rgba[i + 3];
        for (int c = 0; c < 3; c++) {
            unsigned v = image.rgba[i + c] * alpha + 128;
            out[i + c] = uint8_t((v + (v >> 8)) >> 8);
        }
        out[i + 3] = uint8_t(alpha);
    }
    return out;
}

} // namespace

static int textures = 0;

int living_textures() { return textures; }

Texture::Texture(const Image &image, bool mipmaps)
    : w(image.w), h(image.h),
      id(make_texture(w, h, multiplied(image).data(), mipmaps ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR)) {
    textures++;
    if (mipmaps)
        gl.GenerateMipmap(GL_TEXTURE_2D);
}

Texture::Texture(int w, int h, bool mipmaps)
    : w(w), h(h), id(make_texture(w, h, nullptr, mipmaps ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR)) {
    textures++;
    for (int level = 1; mipmaps && std::max(w, h) >> level; level++)
        gl.TexImage2D(GL_TEXTURE_2D, level, GL_RGBA, std::max(1, w >> level), std::max(1, h >> level), 0, GL_RGBA,
                      GL_UNSIGNED_BYTE, nullptr);
}

Texture::~Texture() {
    textures--;
    if (SDL_GL_GetCurrentContext()) // else it went with its window
        gl.DeleteTextures(1, &id);
}

void Texture::update(int x, int y, const Image &part) {
    gl.BindTexture(GL_TEXTURE_2D, id);
    gl.TexSubImage2D(GL_TEXTURE_2D, 0, x, y, part.w, part.h, GL_RGBA, GL_UNSIGNED_BYTE, multiplied(part).data());
}

void Texture::write(int level, int y, int rows, const uint8_t *pixels) {
    gl.BindTexture(GL_TEXTURE_2D, id);
    gl.TexSubImage2D(GL_TEXTURE_2D, level, 0, y, std::max(1, w >> level), rows, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
}

uint32_t packed(const Color &c) {
    auto byte = [](float f) { return uint32_t(std::clamp(f, 0.f, 1.f) * 255 + 0.5f); };
    return byte(c.r * c.a) | byte(c.g * c.a) << 8 | byte(c.b * c.a) << 16 | byte(c.a) << 24;
}

struct Window::Impl {
    SDL_Window *window = nullptr;
    SDL_GLContext context = nullptr;
    unsigned canvas_scale = 0, headless_picture = 0;
    int headless_w = 0, headless_h = 0;
    Vec2 canvas{1, 1};
    std::optional<Rect> clip;
    float fading = 1;
    struct { // what was there before something that fades was drawn
        unsigned texture = 0;
        int w = 0, h = 0;
    } backdrop;
    Quads quads;
    int draw_calls = 0;

    void open(const Options &);
    void set_up();
    void set_headless_size(int w, int h);
    void scissor(const Rect &, int w, int h);
    void send(int w, int h);
    void end_fade(int w, int h);
    ~Impl() {
        SDL_GL_DeleteContext(context);
        SDL_DestroyWindow(window);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }
};

void Window::Impl::open(const Options &o) {
    if (o.headless)
        SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
#ifdef __GLIBC__
    mallopt(M_MMAP_THRESHOLD, 1 << 20); // else what pictures took while they were loaded is never given back
    mallopt(M_TRIM_THRESHOLD,
            8 << 20); // else what the driver takes for a frame is given back and fetched again each time
#endif
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
        throw std::runtime_error(fmt::format("No display: {}", SDL_GetError()));
    // Where SDL finds no display, it draws for nobody unless told so.
    if (!SDL_GetHint(SDL_HINT_VIDEODRIVER) && SDL_GetCurrentVideoDriver() == std::string_view("offscreen"))
        throw std::runtime_error("There is no display; --headless runs without one");
    unsigned flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI |
                     (o.fullscreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
    for (bool es : {true, false}) {
        SDL_GL_ResetAttributes();
        SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 2);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, es ? 0 : 1);
        if (es)
            SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
        const int w = o.headless ? 1 : o.w, h = o.headless ? 1 : o.h; // see set_headless_size
        window = SDL_CreateWindow(o.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, w, h, flags);
        context = window ? SDL_GL_CreateContext(window) : nullptr;
        if (context && !o.headless)
            SDL_SetWindowMinimumSize(window, smallest_width, smallest_height);
        if (context)
            return;
        SDL_DestroyWindow(std::exchange(window, nullptr));
    }
    throw std::runtime_error(fmt::format("No OpenGL{}: {}", o.headless ? " without a display" : "", SDL_GetError()));
}

void Window::Impl::set_up() {
    gl.load();
    unsigned program = make_program(), buffers[2];
    gl.UseProgram(program);
    canvas_scale = gl.GetUniformLocation(program, "scale");
    gl.GenBuffers(2, buffers);
    gl.BindBuffer(GL_ARRAY_BUFFER, buffers[0]);
    gl.BindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers[1]);
    std::vector<uint16_t> indices;
    indices.reserve(Quads::most * 6);
    for (size_t i = 0; i < Quads::most * 4; i += 4)
        for (int corner : {0, 1, 2, 0, 2, 3})
            indices.push_back(uint16_t(i + corner));
    gl.BufferData(GL_ELEMENT_ARRAY_BUFFER, indices.size() * 2, indices.data(), GL_STATIC_DRAW);
    auto field = [](int index, int size, int type, size_t offset) {
        gl.EnableVertexAttribArray(index);
        gl.VertexAttribPointer(index, size, type, type == GL_UNSIGNED_BYTE, sizeof(Vertex), (void *)offset);
    };
    field(0, 2, GL_FLOAT, offsetof(Vertex, at));
    field(1, 2, GL_FLOAT, offsetof(Vertex, u));
    field(2, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, color));
    gl.Enable(GL_BLEND);
    gl.BlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
}

// SDL's windows without a display never change their size, so that picture is a texture of ours.
void Window::Impl::set_headless_size(int w, int h) {
    if (!headless_picture) {
        unsigned buffer;
        gl.GenFramebuffers(1, &buffer);
        gl.BindFramebuffer(GL_FRAMEBUFFER, buffer);
    }
    gl.DeleteTextures(1, &headless_picture);
    headless_picture = make_texture(headless_w = w, headless_h = h, nullptr, GL_LINEAR);
    gl.FramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, headless_picture, 0);
}

void Window::Impl::scissor(const Rect &r, int w, int h) {
    auto pixel = [](float at, float all, int pixels) { return int(std::lround((at / all + 0.5f) * pixels)); };
    int left = pixel(r.x, canvas.x, w), right = pixel(r.x + r.w, canvas.x, w);
    int low = pixel(r.y, canvas.y, h), high = pixel(r.y + r.h, canvas.y, h);
    gl.Scissor(left, low, std::max(0, right - left), std::max(0, high - low));
}

void Window::Impl::send(int w, int h) {
    quads.gather();
    const auto &vertices = quads.vertices();
    gl.BufferData(GL_ARRAY_BUFFER, vertices.size() * sizeof(Vertex), vertices.data(), GL_STREAM_DRAW);
    for (auto &call : quads.calls()) {
        if (call.clip) {
            gl.Enable(GL_SCISSOR_TEST);
            scissor(*call.clip, w, h);
        }
        gl.BindTexture(GL_TEXTURE_2D, call.texture);
        gl.DrawElements(GL_TRIANGLES, int(call.end - call.begin) * 6, GL_UNSIGNED_SHORT, (void *)(call.begin * 6 * 2));
        if (call.clip)
            gl.Disable(GL_SCISSOR_TEST);
    }
    draw_calls += int(quads.calls().size());
    quads.clear();
}

// It is drawn in full, and then so much of what was there before is laid over it.
void Window::Impl::end_fade(int w, int h) {
    if (w != backdrop.w || h != backdrop.h) {
        gl.DeleteTextures(1, &backdrop.texture);
        backdrop = {make_texture(w, h, nullptr, GL_LINEAR, GL_RGB), w, h};
    }
    const Rect all = quads.around().cut({-canvas.x / 2, -canvas.y / 2, canvas.x, canvas.y});
    const auto corner = [&, color = packed({1, 1, 1, 1 - fading})](float x, float y) {
        return Vertex{{x, y}, x / canvas.x + .5f, y / canvas.y + .5f, color};
    };
    const Vertex low = corner(all.x, all.y), high = corner(all.x + all.w, all.y + all.h);
    const int x = std::min(int(low.u * w), w), y = std::min(int(low.v * h), h);
    const int right = std::min(int(std::ceil(high.u * w)), w), top = std::min(int(std::ceil(high.v * h)), h);
    gl.BindTexture(GL_TEXTURE_2D, backdrop.texture);
    gl.CopyTexSubImage2D(GL_TEXTURE_2D, 0, x, y, x, y, right - x, top - y);
    send(w, h);
    quads.add(backdrop.texture, {}, {low, corner(high.at.x, low.at.y), high, corner(low.at.x, high.at.y)});
}

Window::Window(const Options &o) : my(std::make_unique<Impl>()) {
    my->open(o);
    my->set_up();
    if (o.headless)
        my->set_headless_size(o.w, o.h);
    else if (SDL_GL_SetSwapInterval(-1) != 0) // late pictures are shown at once where the driver can do that
        SDL_GL_SetSwapInterval(1);
}

Window::~Window() = default;

int Window::width() const {
    int w = my->headless_w;
    if (!w)
        SDL_GL_GetDrawableSize(my->window, &w, nullptr);
    return w;
}

int Window::height() const {
    int h = my->headless_h;
    if (!h)
        SDL_GL_GetDrawableSize(my->window, nullptr, &h);
    return h;
}

void Window::resize(int w, int h) {
    if (my->headless_picture)
        my->set_headless_size(w, h);
    else
        SDL_SetWindowSize(my->window, w, h);
}

void Window::set_fullscreen(bool on) { SDL_SetWindowFullscreen(my->window, on ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0); }

void Window::set_icon(const Image &icon) {
    SDL_Surface *surface = SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint8_t *>(icon.rgba.data()), icon.w, icon.h,
                                                              32, icon.w * 4, SDL_PIXELFORMAT_RGBA32);
    SDL_SetWindowIcon(my->window, surface);
    SDL_FreeSurface(surface);
}

void Window::begin(Vec2 canvas_size, const Color &ground) {
    my->canvas = canvas_size;
    my->clip.reset();
    my->fading = 1;
    my->quads.clear();
    my->draw_calls = 0;
    gl.Viewport(0, 0, width(), height());
    gl.Uniform2f(my->canvas_scale, 2 / canvas_size.x, 2 / canvas_size.y);
    gl.ClearColor(ground.r, ground.g, ground.b, 1);
    gl.Clear(GL_COLOR_BUFFER_BIT);
}

void Window::clip(const Rect *on_canvas) { my->clip = on_canvas ? std::optional(*on_canvas) : std::nullopt; }

void Window::fade(float alpha) {
    if (my->fading < 1)
        my->end_fade(width(), height());
    my->send(width(), height());
    my->fading = alpha;
}

// With colours that are multiplied with alpha, alpha 0 means "add": both ways of blending go into one call.
void Window::quad(const Texture &texture, const Vertex (&corners)[4], Blend blend) {
    if (my->quads.full())
        fade(my->fading);
    my->quads.add(texture.id, my->clip, corners, blend == Blend::add ? 0xFFFFFF : ~0u);
}

void Window::end() { fade(1); }

Image Window::read() const {
    Image image{width(), height(), std::vector<uint8_t>(size_t(width()) * height() * 4)};
    gl.ReadPixels(0, 0, image.w, image.h, GL_RGBA, GL_UNSIGNED_BYTE, image.rgba.data());
    auto row = [&](int y) { return image.rgba.begin() + ptrdiff_t(y) * image.w * 4; };
    for (int y = 0; y < image.h / 2; y++)
        std::swap_ranges(row(y), row(y + 1), row(image.h - 1 - y));
    for (size_t i = 3; i < image.rgba.size(); i += 4)
        image.rgba[i] = 255;
    return image;
}

void Window::show() {
    if (my->headless_picture)
        gl.Finish();
    else
        SDL_GL_SwapWindow(my->window);
}

int Window::draw_calls() const { return my->draw_calls; }
