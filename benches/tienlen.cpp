/*
 * Puts the games tienlen and solo among the benches, at tables 01 and 02.
 */
#include "benches/table_bench.hpp"

static const TableBench tienlen("tienlen", "01"), solo("solo", "02");
