#pragma once
#include "peer/tables/finger.hpp"
#include <map>

// Looks at a table ten times a second, with the eyes of its game's finger (peer/tables/sight.hpp), and notes what stays
// hidden: things in flight may pass.
class Lookout final : public Component {
  public:
    static constexpr double time_to_notice = .8; // seconds in which whatever is at rest has been noted

    void begin(peer::Finger &);
    bool has_noted() const { return !noted.empty(); }
    void expect_nothing_hidden() const; // throws with all that has been noted

  private:
    std::map<peer::Sight::Hidden, double> since;
    std::map<std::pair<std::string, std::string>, std::string> noted; // by the names of thing and cover

    Routine Watch(Weak<peer::Finger>);
    void look(peer::Finger &);
};
