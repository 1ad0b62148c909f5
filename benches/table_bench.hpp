#pragma once
#include <string>

// NAME_frame_ms and NAME_worst_ms of a game, and its share in the figures of all tables (table_...):
//
//   const TableBench tienlen("tienlen", "01");        or "03 seats=9": what follows "table open"
struct TableBench {
    TableBench(const std::string &name, const std::string &table);
};

// Plays a round there and prints what it has measured. It needs a process of its own: "benches --table 01".
// In the place of a table, "jackpot" and "death_match" play those with their ceremonies.
void measure_table(const std::string &table);

// Prints the longest frame while 30 whole rounds arrive at once, and while 100 snapshots do: "benches --burst 01".
void measure_bursts(const std::string &table);
