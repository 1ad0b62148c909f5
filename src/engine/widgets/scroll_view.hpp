#pragma once
#include "engine/widgets/scroll_bar.hpp"

// A window onto something longer: dragged, flicked, turned by the wheel or moved by its bar. What stands in it is
// tapped as anywhere else; a press that moves on is a drag of the view. In layouts:
//
//   <object name="log" class="ScrollBox" place="40 100 600 300">
//     <object name="content" class="GridBox" ... />         its size says how long it is
//     <scrollbar name="bar" place="588 0 12 300"/>          may be missing
//   </object>
//
// across="1" scrolls sideways. follow="1" begins at the end, and when something is added it stays there, unless the
// player has gone elsewhere.
class ScrollView : public Widget {
  public:
    using Widget::Widget;
    void to_end() const;
    bool at_end() const; // or nearly; also if everything fits
};

class ScrollBox : public Component {
  public:
    double offset() const { return at; } // how far it is scrolled
    // The longest ways are shortened, so that gliding takes no time to speak of.
    void scroll_to(double offset, bool glide = false);
    double end() const { return high; }
    bool at_end() const;
    virtual void fit(); // after the content has changed; each frame does it as well

    void created() override;
    void disabled() override;
    void update() override;

  protected:
    bool endless = false;
    Setting<bool> across{this, "across"};
    Maybe<Widget> content{this, "content"};
    float length() const { return across ? object()->size.x : object()->size.y; } // of the window
    void shift(double by); // the content has moved below what is in view

  private:
    Setting<bool> follow{this, "follow"};
    Maybe<ScrollBar> bar{this, "bar"};
    double low = 0, high = 0; // where it comes to rest
    double at = 0, velocity = 0, seen = 0;
    std::optional<double> goal; // glides there
    std::optional<double> held; // what the pointer has hold of, as if there were no ends

    double pointed() const;
    void move(double seconds);
    void turn_wheel();
    void OnPress();
    void OnDrag();
    void OnDrop();
    void OnBar();
};
