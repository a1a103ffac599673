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
int friendsMade(Call& call);  // of these, who were strangers once
// Nobody can block his friends on the platform.
bool isBlocked(Call& call, const Person& person);
std::vector<const Person*> friendsOf(Call& call);  // without those whom he has blocked
// The same, in the order in which they come by themselves. Before long it begins with another one.
std::vector<const Person*> friendsInTurn(Call& call);
enum class GuestPlace { lot, apron, berth };
// The first of these who isn't there yet, or null. Each kind of place begins with somebody else.
const Person* nextGuest(Call& call, GuestPlace place, std::span<const uint64_t> there);
// The first of these. There always is one, since nobody can give up his friends on the login platform.
const Person& nextFriend(Call& call);
// Notes that the player is visiting that town today. Somebody whom he follows may then follow back.
void visited(Call& call, uint64_t uid);
PelkoProtocol::VisitedTown* todaysVisit(Call& call, uint64_t uid);  // null for none

}  // namespace server
