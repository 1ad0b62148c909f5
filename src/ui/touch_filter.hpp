#pragma once
#include "engine/scene/component.hpp"

// Offered, but nothing calls it.

// Swallows every touch, in every scene, while it is on:  TouchFilter::get().FilterOn(true);
class TouchFilter final : public Component {
  public:
    static constexpr bool survivor = true;
    static inline Weak<TouchFilter> Instance;
    static TouchFilter &get(); // made when first asked for

    void FilterOn(bool onoff);
    void OffFilter() { FilterOn(false); }
    void created() override;
};
