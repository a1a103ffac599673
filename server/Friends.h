#pragma once

#include <span>

#include "server/Answer.h"
#include "server/Friends.records.h"
#include "server/People.h"

namespace server {

// Whom the player follows in the game, and whom he has blocked.
PelkoProtocol::Friendships& friendships(Call& call);
const PelkoProtocol::Friendship* friendshipWith(Call& call, uint64_t uid);  // null for none
bool isFriend(Call& call, const Person& person);                            // of the platform, or followed
int friendCount(Call& call);
// Notes that the player is visiting that town today. Somebody whom he follows may then follow back.
void visited(Call& call, uint64_t uid);
PelkoProtocol::VisitedTown* todaysVisit(Call& call, uint64_t uid);  // null for none

}  // namespace server
