/*
 * Registers the table opened as "03" with nine seats.
 */
#include "benches/table_bench.hpp"

static const TableBench holdem("holdem", "03 seats=9");
