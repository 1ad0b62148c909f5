#pragma once

class Object;

// Ends all that moves in an object and below it: the routines that these objects and their components host, their calls
// of after(), their tweens, clips and particles. Switching off would leave calls and tweens running. Nothing is told of
// its end; what a clip has moved goes back, and clips and emitters that start by themselves go on.
void still(Object &);
