#pragma once
#include "engine/scene/object.hpp"

// One look at the screen: does anything lie over what decides a hand? Every face-up card's rank and suit decide, every
// amount of a result (Number), the buttons of the "hud" and the plate of whoever is on turn. A game's finger names the
// rest, anew for each look:
//
//   void name_what_decides(Sight &sight) override {
//       sight.add("round/pot");                    // the texts, digits and icons there and below, letter by letter
//       sight.add("seats/*/round/bet");            // "*" is any child
//       sight.add_picture("round/bones/*/face");   // that sprite itself
//       sight.ignore("round/plays/older");         // nothing there or below decides
//       sight.allow("squeeze");                    // may lie over things: that is its purpose
//   }
//
// What is drawn later and is more than half opaque covers, pixel by pixel: the empty corners of a sprite, a glow, sparks
// and light do not. So does the screen's edge. While a dialog is open nothing counts.

namespace peer {

class Sight {
  public:
    struct Hidden {
        const Object *thing, *cover; // no cover: it is beyond the screen's edge
        int part;                    // of the thing: a letter, the rank, the suit
        auto operator<=>(const Hidden &) const = default;
        std::string words() const; // "round/cards/board/2 (card-14) lies under seats/3/talk/box (balloon)"
    };

    // A path that leads nowhere throws, unless it has passed a "*".
    void add(std::string_view path);
    void add_picture(std::string_view path);
    void ignore(std::string_view path);
    void allow(std::string_view path);

    void add(const Object &object) { texts.push_back(&object); }
    void add_picture(const Object &object) { pictures.push_back(&object); }
    void ignore(const Object &object) { ignored.push_back(&object); }
    void allow(const Object &object) { allowed.push_back(&object); }

    std::vector<Hidden> hidden() const; // in this frame, whether at rest or in flight

  private:
    using Objects = std::vector<const Object *>;
    Objects texts, pictures, ignored, allowed;

    bool text_decides(const Object &) const;
    std::vector<Rect> deciding_parts(Object &) const;
};

} // namespace peer
