#pragma once
#include "engine/basics/geometry.hpp"
#include "engine/script/lines.hpp"
#include <filesystem>
#include <functional>
#include <random>
#include <string>
#include <vector>

// Plays a script in place of a person, a line a step; "#" begins a comment. Times are seconds of the client's clock.
// With --headless it hurries, and draws only for its shots; in a window it plays in real time.
//
//   tap hub/tienlen               press and release in the middle of an object, or of the part that is not covered;
//                                 like all steps that touch something, it waits until taps count
//   second PATH                   the other mouse button
//   press PATH, move PATH, release          the same in pieces; a place "640 360" (of 1280 x 720) serves as well
//   drag FROM TO 0.3              within so many seconds
//   type login/account abc        taps an input and types; "type - abc" types where the caret is;
//                                 "{PATH}" is what that label says
//   key back                      back tab enter backspace delete left right up down home end copy cut paste all
//   wait 1.5                      seconds
//   wait scene Lobby 10           until then; the number is the longest time, and "Game…" is any table
//   wait shown PATH 5, wait hidden PATH 5
//   wait end 5                    the client ends by itself; only as the last line
//   expect label PATH some text   the words of a label, input or digits; "…" stands for any text
//   expect sprite PATH NAME, expect shown PATH, expect hidden PATH, expect scene NAME
//                                 labels and sprites must be shown and not faded out; what is hidden must be there, or
//                                 have been found by an earlier line
//   pause 20                      in the background for so long; the servers' time stands meanwhile
//   scene Gallery                 goes there
//   shot lobby.png
//   size 1024 768                 of the window
//   fidget 60 7                   for so long, like a child: taps, drags, keys and letters anywhere; the number varies it
//   fidget 60 7 here              an older one, who aims at what takes a touch; it stops when it has left the scene
//   each game solo xito ... end   the lines between, for each word, which stands for "$game" in them; "1..20" counts
//   run NAME words                a command that the program added
//
// The first line that fails, or in which an unknown sprite, clip or sound is asked for, ends the run with a message and the exit code 1.
class Drive {
  public:
    Drive(const std::filesystem::path &script, std::filesystem::path shots);
    void step();                                             // after each frame
    bool finished() const { return at + 1 >= lines.size(); } // the last line may have ended the client
    static inline bool names_may_be_wrong = false;           // they follow from what a server has made up

  private:
    std::vector<ScriptLine> lines;
    size_t at = 0;
    std::filesystem::path shots;
    double since = 0; // when the current line began
    int part = 0;     // of a line that takes several frames
    std::string script;
    std::minstd_rand child;
    std::string playground; // the scene in which it began

    void shoot(const std::string &name);
    bool done(const std::string &line); // false: look again after the next frame
    double waited() const;
    bool tap(std::istream &);
    bool second(std::istream &);
    bool pause(std::istream &);
    bool type(std::istream &);
    bool press(std::istream &);
    bool move(std::istream &);
    bool release(std::istream &);
    bool key(std::istream &);
    bool drag(std::istream &);
    bool wait(std::istream &);
    bool expect(std::istream &);
    bool scene(std::istream &);
    bool shot(std::istream &);
    bool size(std::istream &);
    bool fidget(std::istream &);
    bool run(std::istream &);
};

// What "run NAME words" does. It stands in the file that knows best, and registers itself:
//
//   static const Command platform("platform", [](const std::string &words) { ... });
struct Command {
    Command(std::string name, std::function<void(const std::string &words)>);
    // For one that takes several frames: the script goes on when this is true. What it throws fails the line.
    static void lasts_until(std::function<bool()>);
};
