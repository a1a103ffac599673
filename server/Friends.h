#pragma once

#include <span>
#include <vector>

#include "server/Answer.h"
#include "server/Friends.records.h"
#include "server/People.h"

namespace server {

// The people whom the player follows in the game, and those whom he has blocked.
PelkoProtocol::Friendships& friendships(Call& call);
const PelkoProtocol::Friendship* friendshipWith(Call& call, uint64_t uid);  // null for none
bool isFriend(Call& call, const Person& person);  // a friend on the platform, or followed by the player
int friendCount(Call& call);
std::vector<const Person*> friendsOf(Call& call);
// The first of them who isn't there yet, or null. Ana comes before all others.
const Person* nextGuest(Call& call, std::span<const uint64_t> there);
// Notes that the player is visiting that town today. Somebody whom he follows may then follow back.
void visited(Call& call, uint64_t uid);
PelkoProtocol::VisitedTown* todaysVisit(Call& call, uint64_t uid);  // null for none

}  // namespace server
