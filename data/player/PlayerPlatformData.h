#pragma once

#include <map>
#include <string>
#include <string_view>

#include "data/player/Players.records.h"

// What is known of other players: snapshots and whether they are online by uid, and the friends on the login
// platform by open id. What a look-up returns is valid until its entry is replaced or removed.
class PlayerPlatformData {
public:
    void UpdateFriendGameInfo(int count, const PelkoProtocol::PlayerSnapInfo* players);
    PelkoProtocol::PlayerSnapInfo* getClientPlayerInfo(uint64_t uid);  // null when unknown
    const char* getOpenIDByUid(uint64_t uid);                          // null when unknown
    void UpdateSnapInfoOpenIDByUID(uint64_t uid, std::string_view openId);
    void UpdateSnapInfoPersonFlagByUID(uint64_t uid, const PelkoProtocol::SnapFlagBitMap& flags);
    void ClearPlayerSnapInfo(uint64_t uid) { snapshots_.erase(uid); }

    void UpdateOnlineInfoByUID(uint64_t uid, uint8_t online) { online_[uid] = online; }
    uint8_t IsOnlineByUID(uint64_t uid) const;

    void UpdateFriendPlatformInfo(int count, const PelkoProtocol::AppFriendPlatformInfo* friends);
    bool hasPlayerPlatformInfo(std::string_view openId) { return getFriendPlatformInfoByOpenID(openId); }
    const PelkoProtocol::AppFriendPlatformInfo* getFriendPlatformInfoByOpenID(std::string_view openId) const;
    const char* getHeadUrlByOpenID(std::string_view openId) const;  // null when unknown

    void ClearAllPlayerInfo();  // the friends on the platform stay

private:
    std::map<uint64_t, PelkoProtocol::PlayerSnapInfo> snapshots_;
    std::map<uint64_t, uint8_t> online_;
    std::map<std::string, PelkoProtocol::AppFriendPlatformInfo, std::less<>> friends_;
};
