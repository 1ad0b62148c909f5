#pragma once
#include "engine/widgets/widgets.hpp"

// Offered, but nothing calls it.

// Ties the large parts of a hub to the screen, whichever of them its object has.
class MainSet final : public Component {
  public:
    void Setup(Object &root);
    void started() override;

  private:
    Maybe<Widget> backGround{this, "background"}; // fills it
    Maybe<Widget> bg{this, "scenery"};            // a figure that grows with it
    Maybe<Widget> girl{this, "mascot"};           // below in the middle
    Maybe<Widget> menu{this, "menu"};             // halfway up on the right
};
