#pragma once
#include "games/maubinh/round.hpp"

// The stand-in's rules of Mau Binh.
namespace peer::maubinh {

int compare_lines(Cards a, Cards b); // above 0: a wins. Suits never count
Jokbo_05 grade_line(const Arrangement &, int line);
std::optional<Jokbo_05> instant_win(const Arrangement &);
bool out_of_order(const Arrangement &); // an instant win never is
Arrangement best_arrangement(const Arrangement &);

} // namespace peer::maubinh
