#pragma once

#include "server/Answer.h"

namespace server {

// What somebody will do for the player in a while, whether he is there then or not. It is kept in his file, so
// that what was due while he was away has happened when he comes back. `call.later` is for what only shows.
enum class Promise : uint8_t {
    grantsWish = 1,
    comesToHelp,
    sendsThanks,
    answersOnBoard,
    answersInChat,
    takesIntoGuild,
    givesRose,
    answersInGuild,
    appliesToGuild,
    followsCall
};

void promise(Call& call, int seconds, Promise kind, uint64_t who = 0, int what = 0);
int promised(Call& call, Promise kind);  // how many promises of this kind are still to be kept
// Keeps the promises that are due by now. Called at each login.
void keepPromises(Call& call);

// A feature's file says how its own are kept:
//     const Promised wishes(Promise::grantsWish, [](Call& call, uint64_t who, int what) { ... });
struct Promised {
    using Keep = void (*)(Call& call, uint64_t who, int what);
    Promised(Promise kind, Keep keep);
};

}  // namespace server
