/*
 * Keeps a list in the player's record of what is to happen later, and calls the function
 * registered for its kind once it is due. `promise` adds an entry and `lookAt` sets a timer for
 * it; `keepPromises` catches up on overdue entries and sets timers for the rest from the stored
 * list.
 */
#include "server/Promises.h"

#include <algorithm>
#include <map>
#include <span>

#include "engine/core/Log.h"
#include "server/Promises.records.h"
#include "server/Waits.h"

namespace server {

namespace {

// Made at first use, so a static `Promised` in another file can register before this file's own
// statics exist.
auto& ways() {
    static std::map<Promise, Promised::Keep> ways;
    return ways;
}

PelkoProtocol::PromiseList& listOf(Call& call) {
    return call.player.state<PelkoProtocol::PromiseList>();
}

// At 100, entries due at 90 and 100 are carried out and one due at 130 stays. The list is
// rewritten first and the loop reads a copy: a called function may add promises or come back here,
// and nothing runs twice.
void keepWhatIsDue(Call& call) {
    PelkoProtocol::PromiseList& list = listOf(call);
    const PelkoProtocol::PromiseList before = list;
    const std::span promised(before.astPromised, before.bNumber);
    list = {};
    for (const PelkoProtocol::DuePromise& one : promised) {
        if (one.dwDue > call.now) list.astPromised[list.bNumber++] = one;
    }
    for (const PelkoProtocol::DuePromise& one : promised) {
        const auto way = ways().find(static_cast<Promise>(one.bKind));
        // This may promise something new.
        if (one.dwDue <= call.now && way != ways().end()) way->second(call, one.ullWho, one.iWhat);
    }
}

// Looks again when the promise isn't due yet: `do hurry` makes waits end early.
void lookAt(Call& call, uint32_t due) {
    if (due <= call.now) return keepWhatIsDue(call);
    call.later(static_cast<int>(due - call.now), [due](Call& then) { lookAt(then, due); });
}

}  // namespace

Promised::Promised(Promise kind, Keep keep) {
    ways()[kind] = keep;
}

// When the list is full, the promise is logged and dropped. One that is due at once is kept before
// this returns.
void promise(Call& call, int seconds, Promise kind, uint64_t who, int what) {
    PelkoProtocol::PromiseList& list = listOf(call);
    if (list.bNumber == std::size(list.astPromised)) {
        return engine::log("town server: so much is promised that %d can't be", static_cast<int>(kind));
    }
    const uint32_t due = call.now + static_cast<uint32_t>(shortened(seconds));
    list.astPromised[list.bNumber++] = {
        .dwDue = due, .bKind = static_cast<uint8_t>(kind), .ullWho = who, .iWhat = what};
    lookAt(call, due);
}

int promised(Call& call, Promise kind) {
    const PelkoProtocol::PromiseList& list = listOf(call);
    return static_cast<int>(std::ranges::count(std::span(list.astPromised, list.bNumber),
                                               static_cast<uint8_t>(kind), &PelkoProtocol::DuePromise::bKind));
}

void keepPromises(Call& call) {
    keepWhatIsDue(call);
    // A copy, because `lookAt` may change the list.
    const PelkoProtocol::PromiseList left = listOf(call);
    for (const PelkoProtocol::DuePromise& one : std::span(left.astPromised, left.bNumber)) lookAt(call, one.dwDue);
}

}  // namespace server
