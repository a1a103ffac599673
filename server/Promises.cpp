#include "server/Promises.h"

#include <algorithm>
#include <map>
#include <span>

#include "server/Promises.records.h"
#include "server/Waits.h"

namespace server {

namespace {

auto& ways() {
    static std::map<Promise, Promised::Keep> ways;
    return ways;
}

PelkoProtocol::PromiseList& listOf(Call& call) {
    return call.player.state<PelkoProtocol::PromiseList>();
}

}  // namespace

Promised::Promised(Promise kind, Keep keep) {
    ways()[kind] = keep;
}

void promise(Call& call, int seconds, Promise kind, uint64_t who, int what) {
    PelkoProtocol::PromiseList& list = listOf(call);
    if (list.bNumber == std::size(list.astPromised)) return;
    list.astPromised[list.bNumber++] = {.dwDue = call.now + static_cast<uint32_t>(shortened(seconds)),
                                        .bKind = static_cast<uint8_t>(kind),
                                        .ullWho = who,
                                        .iWhat = what};
    call.later(seconds, keepPromises);
}

void keepPromises(Call& call) {
    PelkoProtocol::PromiseList& list = listOf(call);
    const PelkoProtocol::PromiseList before = list;
    list = {};
    uint32_t next = UINT32_MAX;
    for (const PelkoProtocol::DuePromise& one : std::span(before.astPromised, before.bNumber)) {
        const auto way = ways().find(static_cast<Promise>(one.bKind));
        if (one.dwDue > call.now) {
            list.astPromised[list.bNumber++] = one;
            next = std::min(next, one.dwDue);
        } else if (way != ways().end()) {
            way->second(call, one.ullWho, one.iWhat);  // may promise something new
        }
    }
    if (next != UINT32_MAX) call.later(static_cast<int>(next - call.now), keepPromises);
}

}  // namespace server
