/*
 * Spreads the server's login answers over the parts of the player: initUserData() takes the
 * personal data, and initBuildingInfo() the town with its residents and mansion clothes. Both
 * answers carry times and pass them to initTimes().
 */
#include "data/player/UserData.h"

uint64_t UserData::g_UserId = 0;

void UserData::initUserData(const PelkoProtocol::LoginResponse& login) {
    updateAttrs(login.stBaseInfo.m_aiExpandValue);
    initTimes(login);
    gender_ = login.bGender;
    knowsGender_ = login.bHasSetGender;
    registerDays_ = static_cast<int>(login.dwRegistedDays);
    hasPutInvite_ = login.bHasSetInviteUid;
}

void UserData::initBuildingInfo(const PelkoProtocol::GetBuildingInfoResponse& answer) {
    const PelkoProtocol::LoveAndBuildingAllInfo& all = answer.stLoveAndBuildingAllInfo;
    const PelkoProtocol::BuildingAllInfo& town = all.stBuildingAllInfo;
    const PelkoProtocol::BuildingInfo& map = town.stBuildingInfo;
    city_.setBuildingInfo(map.astOneBuildingInfo, map.wNumber, map.astBuildingExtraProps, map.wExtraPropNumber);
    city_.setHelpInfo(town.stHelpList.astHelp, town.stHelpList.wNumber);
    initTimes(all);
    platformFriendReward_ = all.stRewardInfo.wPlatformFriendReward;
    initNPCInfo(town.stNPCList, true);
    initMansionClothes(town.stMainBuildingClothesInfo);
}

// The object is overwritten in place, so a pointer from getCityData() stays valid across a logout.
void UserData::resetData() {
    // A static member is untouched by the assignment below, so it needs a reset of its own.
    g_UserId = 0;
    *this = UserData();
    sharedLevel_ = 0;
}
