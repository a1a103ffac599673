#pragma once

#include "data/player/CityData.h"
#include "data/player/DailyTimes.h"
#include "data/player/PlayerAttributes.h"
#include "data/player/Residents.h"
#include "data/player/Wardrobe.h"

// The signed-in player as the server last described him. All of it is 0 or empty until the login's answers come.
class UserData : public PlayerAttributes, public DailyTimes, public Residents, public Wardrobe {
public:
    static uint64_t g_UserId;  // the player's own; 0 before the login

    void initUserData(const PelkoProtocol::LoginResponse& login);
    void initBuildingInfo(const PelkoProtocol::GetBuildingInfoResponse& town);
    void resetData();  // at logout

    CityData* getCityData() { return &city_; }

    int getGender() const { return gender_; }  // 1 male
    bool hasInitGender() const { return knowsGender_; }
    void setGender(int gender) {
        gender_ = gender;
        knowsGender_ = true;
    }
    int GetAreaID() const { return area_; }  // the chosen city; 0 for none
    void SetAreaID(int id) { area_ = id; }
    bool HasSelectCity() const { return area_; }
    int getRegisterDays() const { return registerDays_; }  // the first day counts as 1
    void setRegisterDays(int days) { registerDays_ = days; }
    bool getHasPutInvite() const { return hasPutInvite_; }  // whether the player has named who invited him
    void setHasPutInvite(bool has) { hasPutInvite_ = has; }
    int getVisitorLevel() const { return visitorLevel_; }  // of the player whose town is visited
    void setVisitorLevel(int level) { visitorLevel_ = level; }
    uint32_t GetMonthCardLeftDays() const { return monthCard_; }  // as the server sends it
    void SetMonthCardEndTime(uint32_t value) { monthCard_ = value; }

    // How many rewards for friends made were received, on the platform and in the game.
    uint16_t getPlatFormFriendReward() const { return platformFriendReward_; }
    void setPlatFormFriendReward(uint16_t count) { platformFriendReward_ = count; }
    uint16_t getGameFriendReward() const { return gameFriendReward_; }
    void setGameFriendReward(uint16_t count) { gameFriendReward_ = count; }
    int getMessageBoardNew() const { return newBoardMessages_; }
    void setMessageBoardNew(int count) { newBoardMessages_ = count; }

private:
    CityData city_;
    int gender_ = 0;
    bool knowsGender_ = false;
    int area_ = 0;
    int registerDays_ = 0;
    bool hasPutInvite_ = false;
    int visitorLevel_ = 0;
    uint32_t monthCard_ = 0;
    uint16_t platformFriendReward_ = 0, gameFriendReward_ = 0;
    int newBoardMessages_ = 0;
};
