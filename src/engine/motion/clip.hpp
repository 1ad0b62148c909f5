#pragma once
#include "engine/motion/owned.hpp"
#include "engine/scene/component.hpp"

// A clip moves named objects by keyframes and calls actions at set times. Panel openings, card turns, shakes and the
// jointed figures are all clips. They stand in the layout, inside the object that plays them, or in clips.xml for all:
//
//   <clip name="EnablePopup" length="0.22" ease="out-back">
//     <scale target="frame" keys="0: 0.85 | 0.22: 1"/>     move: x y, scale: s or x y, turn: degrees, alpha: factor
//     <sprite target="eyes" keys="0: eyes-shut | 0.1: eyes"/>
//     <call at="0.22" do="AfterAnimation" value="0"/>
//   </clip>
//
// loop="1" repeats, auto="1" starts it whenever its object is switched on. What it does is added to what code sets:
// places and turns are offsets, scale and alpha are factors. After its end the last picture stays.

struct ClipOptions {
    int track = 0; // one clip a track; several tracks play together
    bool loop = false;
    float speed = 1;
    Reaction done{}; // after the last time, not when it is stopped
};
void play_clip(Object &, std::string_view name, ClipOptions = {});  // a missing one ends at once
void queue_clip(Object &, std::string_view name, ClipOptions = {}); // after the one that plays on its track
void stop_clips(Object &, int track = -1); // where they are; -1: all but those that start by themselves
void undo_clips(Object &, int track = -1); // the same, but what they have moved goes back
bool clip_playing(const Object &, std::string_view name = {});
double clip_length(const Object &, std::string_view name); // 0 if missing

struct ClipData;
class ClipSet final : public Component { // the clips of one object
  public:
    std::vector<std::shared_ptr<const ClipData>> all;
    float speed = 1; // of them all
    void enabled() override;
};

class Clips {
  public:
    void step(double seconds);
    void clear();

  private:
    friend class ClipSet;
    friend void queue_clip(Object &, std::string_view, ClipOptions);
    friend void stop_clips(Object &, int);
    friend void undo_clips(Object &, int);
    friend bool clip_playing(const Object &, std::string_view);
    struct Playing;
    Owned<Playing> playing;
    struct Due { // a call or, behind the last one, the end
        double when;
        size_t player, call;
        auto operator<=>(const Due &) const = default;
    };
    std::vector<Due> due;
    void add(Object &, std::shared_ptr<const ClipData>, ClipOptions);
    void pose(const Object &);

  public:
    Clips();
    ~Clips();
};
Clips &clips();
