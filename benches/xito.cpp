/*
 * Puts the game xito among the benches, at table 04.
 */
#include "benches/table_bench.hpp"

static const TableBench xito("xito", "04");
