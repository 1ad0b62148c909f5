#include "engine/script/drive.hpp"
#include "engine/basics/log.hpp"
#include "engine/basics/missing.hpp"
#include "engine/device/app.hpp"
#include "engine/scene/taps.hpp"
#include "engine/script/acts.hpp"
#include "engine/widgets/digits.hpp"
#include "engine/widgets/input.hpp"
#include <array>
#include <fstream>
#include <map>
#include <set>
#include <sstream>

namespace {

struct Failed : std::runtime_error {
    using runtime_error::runtime_error;
};

std::map<std::string, std::function<void(const std::string &)>> &commands() {
    static std::map<std::string, std::function<void(const std::string &)>> c;
    return c;
}

std::function<bool()> command_over;

std::set<std::string> known_paths; // that have led to something in this run

Object *seek(const std::string &path) {
    Object *found = app().stage.find(path);
    if (found)
        known_paths.insert(path);
    return found;
}

bool shown(const std::string &path) {
    const Object *found = seek(path);
    return found && found->live();
}

// What has never been there may be misspelt.
bool hidden(const std::string &path) {
    if (!seek(path) && !known_paths.contains(path))
        throw Failed("there has never been a " + path);
    return !shown(path);
}

Object &shown_object(const std::string &path) {
    Object *found = seek(path);
    if (!found)
        throw Failed("there is no " + path);
    if (!found->live())
        throw Failed(path + " is hidden");
    return *found;
}

Object &seen_object(const std::string &path) {
    Object &found = shown_object(path);
    if (found.canvas_alpha() <= 0)
        throw Failed(path + " is hidden: it has faded out");
    return found;
}

bool fits(std::string_view text, std::string_view pattern) {
    constexpr std::string_view any = "…";
    auto cut = pattern.find(any);
    if (cut == pattern.npos)
        return text == pattern;
    if (!text.starts_with(pattern.substr(0, cut)))
        return false;
    text.remove_prefix(cut);
    pattern.remove_prefix(cut + any.size());
    for (size_t i = 0; i <= text.size(); i++)
        if (fits(text.substr(i), pattern))
            return true;
    return false;
}

bool is(const std::string &state, const std::string &name) {
    if (state == "scene")
        return fits(app().stage.scene_name(), name) && !app().stage.changing();
    if (state == "shown")
        return shown(name);
    if (state == "hidden")
        return hidden(name);
    if (state == "end")
        return app().ending();
    throw Failed("nothing can be " + state);
}

std::string rest_of(std::istream &in) {
    std::string s;
    std::getline(in >> std::ws, s);
    return s;
}

// A place on the canvas: the middle of an object, or "640 360".
Vec2 place(std::istream &in, Object **which = nullptr) {
    std::string word;
    in >> word;
    if (!word.empty() && (isdigit(uint8_t(word[0])) || word[0] == '-')) {
        float x = std::stof(word), y = 0;
        in >> y;
        return app().stage.scene().to_canvas()({x - 640, 360 - y});
    }
    Object &o = shown_object(word);
    if (which)
        *which = &o;
    return o.to_canvas()(o.rect().center());
}

void expect_equal(const std::string &what, std::string_view found, std::string_view wanted) {
    if (!fits(found, wanted))
        throw Failed(what + " is \"" + std::string(found) + "\", not \"" + std::string(wanted) + "\"");
}

const std::string &words_on(Object &o) {
    if (dynamic_cast<DigitsLook *>(o.look.get()))
        return Digits(&o).text();
    if (dynamic_cast<LabelLook *>(o.look.get()))
        return Label(&o).text();
    if (o.get<InputState>())
        return Input(&o).text();
    throw Failed(o.name + " has no words");
}

const std::string &sprite_on(Object &o) {
    if (!dynamic_cast<SpriteLook *>(o.look.get()))
        throw Failed(o.name + " is no sprite");
    return Sprite(&o).sprite();
}

// "{hub/code}" becomes what stands there.
std::string filled_in(std::string words) {
    for (size_t open; (open = words.find('{')) != words.npos;) {
        const size_t close = words.find('}', open);
        if (close == words.npos)
            break;
        words.replace(open, close - open + 1, words_on(seen_object(words.substr(open + 1, close - open - 1))));
    }
    return words;
}

void expect(std::istream &in) {
    std::string what, path;
    if (!(in >> what >> path))
        throw Failed("it names nothing");
    if (what == "scene")
        expect_equal("the scene", app().stage.scene_name(), path);
    else if (what == "label")
        expect_equal(path, words_on(seen_object(path)), rest_of(in));
    else if (what == "sprite")
        expect_equal(path, sprite_on(seen_object(path)), rest_of(in));
    else if (!is(what, path))
        throw Failed(path + " is not " + what);
}

void send(InputEvent::Kind kind, Vec2 p = pointer().at) { app().stage.input({kind, p}); }

void press_key(const std::string &name) {
    static const std::map<std::string, Key> names{
        {"back", Key::back},   {"tab", Key::tab},     {"enter", Key::enter},   {"left", Key::left},
        {"right", Key::right}, {"up", Key::up},       {"down", Key::down},     {"backspace", Key::backspace},
        {"delete", Key::del},  {"home", Key::home},   {"end", Key::end},       {"copy", Key::copy},
        {"cut", Key::cut},     {"paste", Key::paste}, {"all", Key::select_all}};
    auto k = names.find(name);
    if (k == names.end())
        throw Failed("there is no key " + name);
    app().stage.input({InputEvent::key, {}, 0, {k->second}});
}

} // namespace

Command::Command(std::string name, std::function<void(const std::string &)> f) {
    commands()[std::move(name)] = std::move(f);
}

void Command::lasts_until(std::function<bool()> over) { command_over = std::move(over); }

Drive::Drive(const std::filesystem::path &file, std::filesystem::path s)
    : shots(std::move(s)), script(file.filename().string()) {
    std::ifstream in(file);
    if (!in)
        throw std::runtime_error("can't read the script " + file.string());
    lines = read_script(in);
}

void Drive::shoot(const std::string &name) {
    std::filesystem::create_directories(shots);
    app().stage.draw();
    app().window.read().save_png(shots / name);
}

void Drive::step() {
    try {
        if (const std::string missing = take_missing(); !missing.empty() && !names_may_be_wrong && at < lines.size())
            throw Failed(missing);
        for (bool more = true; more && at < lines.size();) {
            more = done(lines[at].text);
            if (more) {
                at++;
                since = app().stage.now;
                part = 0;
            }
        }
    } catch (const std::exception &e) {
        log_line("{} line {}: {} -- {}", script, lines[at].number, lines[at].text, e.what());
        if (!shots.empty())
            shoot("failed.png");
        app().end(1);
        return;
    }
    if (at == lines.size())
        app().end(0);
}

bool Drive::done(const std::string &line) {
    static const std::map<std::string_view, bool (Drive::*)(std::istream &)> steps{
        {"tap", &Drive::tap},         {"type", &Drive::type},   {"press", &Drive::press},   {"move", &Drive::move},
        {"release", &Drive::release}, {"key", &Drive::key},     {"drag", &Drive::drag},     {"wait", &Drive::wait},
        {"expect", &Drive::expect},   {"scene", &Drive::scene}, {"shot", &Drive::shot},     {"size", &Drive::size},
        {"fidget", &Drive::fidget},   {"run", &Drive::run},     {"second", &Drive::second}, {"pause", &Drive::pause}};
    std::istringstream in(line);
    std::string verb;
    in >> verb;
    auto step = steps.find(verb);
    if (step == steps.end())
        throw Failed("there is no step " + verb);
    static const std::set<std::string_view> touching{"tap", "type", "press", "drag", "key", "second"};
    if (part == 0 && taps_ignored() && touching.contains(verb)) { // a person looks at what has opened, too
        since = app().stage.now;
        return false;
    }
    return (this->*step->second)(in);
}

double Drive::waited() const { return app().stage.now - since; }

// ---- the steps; those that take several frames are called again and count their parts

bool Drive::tap(std::istream &in) {
    if (part == 0) {
        Object *o = nullptr;
        const Vec2 middle = place(in, &o);
        if (taps_ignored(o)) // a person looks at what has changed, too
            return false;
        const std::optional<Vec2> spot = o ? free_spot(*o) : middle;
        if (!spot)
            throw Failed(o->name + " is covered by " +
                         (pick(middle) ? pick(middle)->name : "nothing: it takes no touch"));
        send(InputEvent::press, *spot);
    } else if (part == 1)
        send(InputEvent::release);
    return part++ == 2;
}

bool Drive::type(std::istream &in) {
    const auto path = in.tellg();
    std::string where;
    in >> where;
    const std::string words = rest_of(in);
    if (where != "-") { // first the caret goes there
        in.clear();
        in.seekg(path);
        if (part < 2)
            return tap(in);
    }
    if (part == 3) // the frame between has taken the letters
        return true;
    app().type(filled_in(words));
    part = 3;
    return false;
}

// What is sent is handled in the next frame.
bool Drive::press(std::istream &in) { return part++ || (send(InputEvent::press, place(in)), false); }
bool Drive::move(std::istream &in) { return part++ || (send(InputEvent::move, place(in)), false); }
bool Drive::release(std::istream &) { return part++ || (send(InputEvent::release), false); }
bool Drive::key(std::istream &in) { return part++ || (press_key(rest_of(in)), false); }

bool Drive::second(std::istream &in) {
    if (part++ > 0)
        return true;
    send(InputEvent::move, place(in));
    send(InputEvent::second_press);
    return false;
}

bool Drive::pause(std::istream &in) { return part++ || (pause_for(std::stod(rest_of(in))), false); }

bool Drive::drag(std::istream &in) {
    if (part > 0 && !pointer().down) // the frame between has taken the release
        return true;
    const Vec2 from = place(in), to = place(in);
    double seconds = .3;
    in >> seconds;
    if (part++ == 0)
        send(InputEvent::press, from);
    else if (waited() < seconds)
        send(InputEvent::move, lerp(from, to, float(waited() / seconds)));
    else
        send(InputEvent::release, to);
    return false;
}

bool Drive::wait(std::istream &in) {
    std::string what, name;
    double longest = 5;
    in >> what;
    if (isdigit(uint8_t(what[0])))
        return waited() >= std::stod(what);
    if (what != "end")
        in >> name;
    in >> longest;
    const bool now = is(what, name);
    if (!now && waited() > longest)
        throw Failed("waited in vain");
    return now;
}

bool Drive::expect(std::istream &in) {
    ::expect(in);
    return true;
}

bool Drive::scene(std::istream &in) {
    if (part++ == 0)
        app().stage.change_scene(rest_of(in));
    return !app().stage.changing();
}

bool Drive::shot(std::istream &in) {
    shoot(rest_of(in));
    return true;
}

bool Drive::size(std::istream &in) {
    int w = 0, h = 0;
    in >> w >> h;
    if (part++ > 0)
        return true;
    app().window.resize(w, h);
    app().stage.resized();
    return false;
}

bool Drive::fidget(std::istream &in) {
    double seconds = 0;
    unsigned seed = 1;
    in >> seconds >> seed;
    const bool aims = rest_of(in) == "here";
    if (part++ == 0) {
        child.seed(seed);
        playground = app().stage.scene_name();
    }
    if (app().ending()) { // it found the way out, and is let in again
        app().stay();
        app().stage.change_scene("Login");
    }
    if (aims && (app().stage.scene_name() != playground || waited() >= seconds)) {
        send(InputEvent::release);
        return true;
    }
    auto below = [&](unsigned n) { return child() % n; };
    const Vec2 canvas = app().stage.canvas();
    const Vec2 somewhere{(float(below(1000)) / 1000 - .5f) * canvas.x, (float(below(1000)) / 1000 - .5f) * canvas.y};
    constexpr std::array keys{"back", "tab", "enter", "backspace", "left", "right", "all", "cut", "paste"};
    if (pointer().down) {
        if (below(aims ? 2 : 4) == 0)
            send(InputEvent::release);
        else if (below(4) == 0)
            send(InputEvent::move, somewhere);
    } else if (below(8) == 0)
        send(InputEvent::press, aims ? any_touch_area(child).value_or(somewhere) : somewhere);
    if (below(60) == 0)
        press_key(keys[below(keys.size())]);
    if (below(30) == 0)
        app().type(below(2) ? "ậ9" : "a b");
    return waited() >= seconds;
}

bool Drive::run(std::istream &in) {
    std::string name;
    in >> name;
    auto c = commands().find(name);
    if (c == commands().end())
        throw Failed("there is no command " + name);
    if (part++ == 0) {
        command_over = nullptr;
        c->second(rest_of(in));
    }
    return !command_over || command_over();
}
