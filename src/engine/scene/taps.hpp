#pragma once

class Object;

// A tap means what the player saw. Whoever opens, closes or changes something that answers to taps says so here: a
// press that is held is no tap any more, and for the time of a double tap none counts, nor Enter or the back key. Where
// one thing has changed, as a row of a list, only taps on it are ignored.
void ignore_taps();
void ignore_taps(Object &area);
bool taps_ignored(const Object *on = nullptr);
