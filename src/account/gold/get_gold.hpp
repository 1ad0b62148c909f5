#pragma once
#include "engine/device/sound.hpp"
#include "engine/widgets/particles.hpp"

// Coins that burst in the middle of the screen when the player gets gold. A second call begins anew.
class cGetGoldManager final : public Component {
  public:
    static inline Weak<cGetGoldManager> Instance;

    static void PlayGetGold();

    // ---- offered, but nothing calls them
    static void PlayGetGold(Label counts, int64_t nStartCount, int64_t nEndCount, bool bIsConversionUnit);

  private:
    Particles effect{this, "effect"};
    SoundPlayer m_audioGetGold;

    void StopGetGold();
};
