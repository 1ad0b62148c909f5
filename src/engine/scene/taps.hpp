#pragma once

// A tap means what the player saw. Whoever opens, closes or changes something that answers to taps says so here: a
// press that is held is no tap any more, and for the time of a double tap no press counts, nor Enter or the back key.
void ignore_taps();
bool taps_ignored();
