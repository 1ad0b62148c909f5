/*
 * Registers the table opened as "05" for the maubinh figures.
 */
#include "benches/table_bench.hpp"

const TableBench maubinh("maubinh", "05");
