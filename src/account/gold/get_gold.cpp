/*
 * Plays a burst of coins with its sound, through static calls that need no object at hand. Without
 * a living instance the burst is left out. StopGetGold() ends it, both when the clip is over and
 * before a new one.
 */
#include "account/gold/get_gold.hpp"
#include "core/config.hpp"
#include "core/global_functions.hpp"
#include "engine/motion/clip.hpp"

COMPONENT(cGetGoldManager);

void cGetGoldManager::PlayGetGold() {
    cGetGoldManager *self = Instance.get();
    if (!self)
        return;
    self->StopGetGold();
    self->effect.set_active(true);
    self->effect.play();
    play_clip(*self->effect.object(), "rotation", {.done = {self, &cGetGoldManager::StopGetGold}});
    self->m_audioGetGold.set_clip("gold");
    // The setting silences the sound only; the coins are shown either way.
    if (Config::getInt(CONFIGIDX::SOUND_EFF) == 1)
        self->m_audioGetGold.play();
}

void cGetGoldManager::StopGetGold() {
    effect.set_active(false);
    m_audioGetGold.stop();
}

// ---- offered, but nothing calls them

void cGetGoldManager::PlayGetGold(Label counts, int64_t nStartCount, int64_t nEndCount, bool bIsConversionUnit) {
    PlayGetGold();
    // Checked again here, because the call above returns quietly when there is no instance.
    if (Instance)
        Instance->start(cGlobalFunctions::LabelDirection(counts, nStartCount, nEndCount, bIsConversionUnit));
}
