#include "games/maubinh/kills.hpp"
#include <algorithm>

Kills_05::Kills_05(const R_05_RESULTALLKILL &message) : opponents(int(message.lUSER.size()) - 1) {
    for (const st05_RESULT_ALLKILL &user : message.lUSER) {
        for (const st05_ALLKILL &beaten : user.lKILL)
            all.insert({user.stUSER.nSERIAL, beaten.stUSER.nSERIAL});
        for (const st05_ALLKILL &killer : user.lKILLED)
            all.insert({killer.stUSER.nSERIAL, user.stUSER.nSERIAL});
    }
    for (const st05_ALLKILL &entry : message.lKILLINFO)
        for (const st05_ALLKILL &share : entry.lTOUSER) {
            const int one = entry.stUSER.nSERIAL, other = share.stUSER.nSERIAL;
            all.insert(share.stKILLMONEY.value() > 0 ? Kill{other, one} : Kill{one, other});
        }
}

bool Kills_05::against_everybody(int serial, int Kill::*role) const {
    return opponents > 1 && std::ranges::count(all, serial, role) >= opponents;
}

std::string_view Kills_05::word_for_loser(int serial) const {
    return against_everybody(serial, &Kill::loser) ? "word-killed-by-all" : "word-killed";
}

std::string_view Kills_05::word_for_winner(int serial) const {
    return against_everybody(serial, &Kill::winner) ? "word-kills-all" : "word-kills";
}
