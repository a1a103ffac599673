#pragma once

#include <optional>
#include <string>

#include "data/player/PlayerPlatformData.h"
#include "data/player/UserData.h"
#include "protocol/Player.records.h"

// Owner of the signed-in player's data and of what is known of other players. Main thread only.
class DataManager {
public:
    static DataManager* getInstance();
    virtual ~DataManager() = default;

    UserData* getUserData() { return &user_; }
    CityData* getCityData() { return user_.getCityData(); }
    PlayerPlatformData* getPlayerPlatformData() { return &players_; }

    // Whose town is on screen.
    virtual uint64_t getCurrentUid() { return currentUid_; }
    virtual void setCurrentUid(uint64_t uid) { currentUid_ = uid; }
    // Whether that is the player: in his town, his malls and his showroom, and in every guild.
    bool isAtHome() { return getCurrentUid() == UserData::g_UserId; }
    static bool isNpc(uint64_t uid) { return uid == 1; }

    // Changes an attribute with its sounds, and tells everybody.
    void updateUserData(int id, int32_t value);
    // Changes an attribute and tells only those whom it concerns.
    void updateOneUserData(int id, int32_t value) { user_.updateOneAttr(id, value); }
    void UpdateMonthCardLeftDays(uint32_t value) { user_.SetMonthCardEndTime(value); }
    uint32_t GetMonthCartLeftDays() const { return user_.GetMonthCardLeftDays(); }

    // The server's clock in seconds, which runs on by itself; 0 before the first time sync.
    int64_t getServerTime() const;
    void setServerTime(uint32_t seconds);

    void setGuestMode(bool isGuest);  // tells the tables in which guests have something of their own
    bool isGuestMode() const { return isGuest_; }

    bool isLumoMember() const { return platform == PelkoProtocol::PLATFORM_LUMO && user_.isLumoPlatformVip(); }
    bool isSorelMember() const { return platform == PelkoProtocol::PLATFORM_SOREL && user_.isSorelPlatformVip(); }
    // Whether the player has this membership. Memberships show on Lumo alone.
    bool isOpenPlatFormByType(PLATFORM_VIP_TYPE type) const {
        return platform == PelkoProtocol::PLATFORM_LUMO && user_.isOpenPlatFormByType(type);
    }
    bool isOpenOtherPeoplePlatForm(PLATFORM_VIP_TYPE type, uint32_t bits) const {
        return platform == PelkoProtocol::PLATFORM_LUMO && hasPlatformVip(bits, type);
    }
    // Whether a player lets himself be added as a friend; flags above 0 have no meaning yet.
    static bool IsOpenAddGameFriendForLumo(const PelkoProtocol::SnapFlagBitMap& flags, int index) {
        return index == 0 && (flags.szBitMap[0] & 1);
    }

    // Whether this account has seen the start page; it counts as seen from then on.
    bool bEverPlayStarting();
    // What is added to the address of an activity page, to tell who the player is. It holds the
    // access token, so it must not be logged.
    std::string getLoginString() const;
    int getCurServerId() const;  // the platform's number in the activity table

    void SendProsperityRequest(uint64_t uid);
    void SendRoleSnapInfoRequest(PelkoProtocol::ROLE_SNAP_INFO_CMD command, uint64_t uid);
    // The guild of the player who was asked about last.
    const PelkoProtocol::RoleSnapInfoGuild_Response& GetCurGuildInfo() const { return guild_; }
    void SetCurGuildInfo(const PelkoProtocol::RoleSnapInfoGuild_Response& guild) { guild_ = guild; }

    void SetFrellJumpUid(const char* text);  // null changes nothing
    void resetData();                        // at logout

    // What the login platform has given.
    PelkoProtocol::PLATFORM_ID platform = PelkoProtocol::PLATFORM_SOREL;
    std::string openId, accessToken, payToken;
    std::string secondToken;  // Lumo: the access token; Sorel: the refresh token
    int64_t tokenExpiry = 0;  // of Sorel's access token

    int gameServerId = 0;
    bool isFirstStart = false;  // this account has just come to the start page
    enum class PositionUse { neighbours, worldRank, cityRank };
    PositionUse positionUse = PositionUse::neighbours;  // what the device's next answer is for
    uint64_t pushJumpUid = 0;                           // whom the tapped push notice is about; 0 for nobody

private:
    UserData user_;
    PlayerPlatformData players_;
    PelkoProtocol::RoleSnapInfoGuild_Response guild_;
    uint64_t currentUid_ = 0;
    bool isGuest_ = false;
    std::optional<int64_t> serverStart_;  // the server's clock in ms when the steady one was at 0
};

inline UserData* player() {
    return DataManager::getInstance()->getUserData();
}
inline bool isAtHome() {
    return DataManager::getInstance()->isAtHome();
}
