#include "peer/lobby/features.hpp"

// What keeps a connection going.

namespace peer {
namespace {

const Answers session{
    [](Player &me, const S_00_REQ_PING01 &) { me.send(R_00_REF_PING01{}); },
    [](Player &, const S_00_REQ_DELAYPING01 &) {},
    [](Player &, const S_00_REQ_RELOGIN_MAIN01 &) {}, // no client sends these any more
    [](Player &, const S_00_REQ_RELOGIN_LOBBY01 &) {},
    [](Player &, const S_00_REQ_DISOTHERCONNECT01 &) {},
    [](Player &, const S_00_DICONNECTED &) {},
    [](Player &me, const S_00_REQ_CHANGELANG &r) { me.send(R_00_REF_CHANGELANG{r.nLANGCODE}); },
};

} // namespace

} // namespace peer
