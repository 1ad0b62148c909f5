#include "dev/dev_client.hpp"
#include "engine/basics/log.hpp"
#include "engine/script/drive.hpp"
#include "peer/tables/finger.hpp"
#include "peer/tables/hall.hpp"

// "run dealt SECONDS" waits so long for the table to deal to the player.
static const Command dealt("dealt", [](const std::string &words) {
    Command::lasts_until([since = stage().now, longest = std::stod(words)] {
        peer::Table &table = DevClient::portal().lobby().part<peer::Hall>().latest();
        peer::Finger::expect(stage().now < since + longest, "nothing was dealt");
        if (std::ranges::none_of(table.playing(), &peer::Seat::player) || table.deck.left() == table.rules.pieces)
            return false;
        log_line("dealt after {:.1f} s", stage().now - since);
        return true;
    });
});
