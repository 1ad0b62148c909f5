/*
 * Registers the table opened as "07" for the domino figures.
 */
#include "benches/table_bench.hpp"

static const TableBench domino("domino", "07");
