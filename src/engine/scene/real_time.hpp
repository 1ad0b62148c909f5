#pragma once

// Seconds since the start. Unlike stage().now they count a standstill in full: the time in a phone's background.
double real_time();

// So much has passed that no frame has seen. Called by the program's loop, and by scripts and tests.
void stand_still(double seconds);
