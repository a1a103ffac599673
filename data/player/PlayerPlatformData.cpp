/*
 * Keeps three maps about other players: snapshots and online states by uid, and platform friends
 * by open id. Updates replace whole entries or change single fields of a snapshot already there,
 * and look-ups return pointers into the maps instead of copies.
 */
#include "data/player/PlayerPlatformData.h"

#include <span>

using PelkoProtocol::AppFriendPlatformInfo;
using PelkoProtocol::PlayerSnapInfo;

void PlayerPlatformData::UpdateFriendGameInfo(int count, const PlayerSnapInfo* players) {
    // An entry for a known uid is overwritten as a whole, including an open id or flag that was
    // set singly before. The count must not be negative, since the span takes it as a size.
    for (const PlayerSnapInfo& player : std::span(players, count)) snapshots_[player.ullUid] = player;
}

PlayerSnapInfo* PlayerPlatformData::getClientPlayerInfo(uint64_t uid) {
    const auto found = snapshots_.find(uid);
    return found == snapshots_.end() ? nullptr : &found->second;
}

const char* PlayerPlatformData::getOpenIDByUid(uint64_t uid) {
    const PlayerSnapInfo* player = getClientPlayerInfo(uid);
    return player ? player->szOpenID : nullptr;
}

void PlayerPlatformData::UpdateSnapInfoOpenIDByUID(uint64_t uid, std::string_view openId) {
    PlayerSnapInfo* player = getClientPlayerInfo(uid);
    if (!player) return;
    // Cuts an open id that is too long, leaving room for the zero that copy doesn't write.
    const size_t length = openId.copy(player->szOpenID, sizeof player->szOpenID - 1);
    player->szOpenID[length] = '\0';
}

void PlayerPlatformData::UpdateSnapInfoPersonFlagByUID(uint64_t uid, const PelkoProtocol::SnapFlagBitMap& flags) {
    if (PlayerSnapInfo* player = getClientPlayerInfo(uid)) player->stPersonFlag = flags;
}

uint8_t PlayerPlatformData::IsOnlineByUID(uint64_t uid) const {
    const auto found = online_.find(uid);
    // An unknown player can't be told from one stored with 0.
    return found == online_.end() ? 0 : found->second;
}

void PlayerPlatformData::UpdateFriendPlatformInfo(int count, const AppFriendPlatformInfo* friends) {
    for (const AppFriendPlatformInfo& each : std::span(friends, count)) friends_[each.szOpenID] = each;
}

const AppFriendPlatformInfo* PlayerPlatformData::getFriendPlatformInfoByOpenID(std::string_view openId) const {
    const auto found = friends_.find(openId);
    return found == friends_.end() ? nullptr : &found->second;
}

const char* PlayerPlatformData::getHeadUrlByOpenID(std::string_view openId) const {
    const AppFriendPlatformInfo* found = getFriendPlatformInfoByOpenID(openId);
    return found ? found->szHeadURL : nullptr;
}

void PlayerPlatformData::ClearAllPlayerInfo() {
    // Pointers from getClientPlayerInfo and getOpenIDByUid dangle after this.
    snapshots_.clear();
    online_.clear();
}
