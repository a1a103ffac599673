/*
 * Stores the player's attributes in a map by id and lets single changes spread to what depends on
 * them. updateAttrs fills the map silently, while updateOneAttr stores one value and then, by id,
 * refreshes the player's public snapshot, fires events or asks for the server's time. The VIP
 * level isn't stored as an attribute but computed from the recharge total.
 */
#include "data/player/PlayerAttributes.h"

#include <algorithm>
#include <utility>

#include "data/ConfigMgr.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/RoleLevelConfigData.h"
#include "data/tables/VIPConfigData.h"
#include "engine/core/Events.h"
#include "engine/core/Log.h"
#include "net/MessageManager.h"
#include "protocol/Notices.records.h"

namespace {

// The player's own public profile; null before it has been fetched.
PelkoProtocol::PlayerSnapInfo* ownSnapshot() {
    return DataManager::getInstance()->getPlayerPlatformData()->getClientPlayerInfo(UserData::g_UserId);
}

}  // namespace

int PlayerAttributes::GetAttributeValueByID(int id) const {
    const auto found = attributes_.find(id);
    return found == attributes_.end() ? 0 : found->second;
}

void PlayerAttributes::updateAttrs(const int32_t* values) {
    // The array needs at least 31 elements, since the index runs up to and including
    // BASEINFO_TYPE_LAST, which is 30.
    for (int id = BASEINFO_TYPE_GOLD; id <= BASEINFO_TYPE_LAST; ++id) {
        if (id != 11) attributes_[id] = values[id];  // there is no attribute 11
    }
    // Other threads read this atomic copy instead of the map, so whatever changes the level must
    // set it as well.
    sharedLevel_ = getCurLevel();
}

void PlayerAttributes::updateOneAttr(int id, int32_t value) {
    // Stored before the switch, because _updateVipLevel reads the recharge total back from the
    // map.
    attributes_[id] = value;
    switch (id) {
        case BASEINFO_TYPE_LEVEL:
            sharedLevel_ = value;
            if (auto* snapshot = ownSnapshot()) snapshot->wLevel = static_cast<uint16_t>(value);
            break;
        case BASEINFO_TYPE_RECHARGE:
            _updateVipLevel();
            fire("changeRechargeValue");
            break;
        case BASEINFO_TYPE_CHARMLEVEL:
            if (auto* snapshot = ownSnapshot()) snapshot->dwGlamourLevel = value;
            break;
        case BASEINFO_TYPE_SUPERMAYOR:
            // The attribute is an end time that getSuperMayorLeftTime compares with the server's
            // clock, so the clock is synced when it changes.
            GamePlay::MessageManager::GetInstance()->Ask<PelkoProtocol::TimeSync_Request>();
            break;
        case BASEINFO_TYPE_PLATFORMVIP:
            fire("EVENT_NOTIFY_OPEN_LumoVIP");
            engine::log("LumoVIP-------BASEINFO_TYPE_PLATFORMVIP:%d", value);
            break;
    }
}

int PlayerAttributes::getCurVipLevel() const {
    return config<VIPConfigData>().getVipLevelByRechargeValue(getRechargeTotalValue());
}

void PlayerAttributes::_updateVipLevel() {
    const int level = getCurVipLevel();
    // The first level that comes after a login is no rise, so nothing is fired for it.
    const int before = std::exchange(toldVipLevel_, level).value_or(level);
    // Each level passed is told by itself: from 2 to 5 fires 3, 4 and 5. An equal or lower level
    // fires none of these, but "changeVipLevel" follows in every case.
    for (int risen = before + 1; risen <= level; ++risen) fire("upgradeVipLevel", risen);
    if (auto* snapshot = ownSnapshot()) snapshot->bVIPLevel = static_cast<uint8_t>(level);
    fire("changeVipLevel", level);
}

int PlayerAttributes::getExpOfCurLevel() const {
    const tagRoleLevel_Client* level = config<RoleLevelConfigData>().getConfigByLevel(getCurLevel());
    return level ? level->iExp : 0;
}

int64_t PlayerAttributes::getSuperMayorLeftTime() const {
    // Without the attribute this is 0 minus the server's time, so never above 0, and isSuperMayor
    // is false.
    return GetAttributeValueByID(BASEINFO_TYPE_SUPERMAYOR) - DataManager::getInstance()->getServerTime();
}

bool PlayerAttributes::isAdsOpen() const {
    constexpr int activityPictures = 38;
    return gameParameter(activityPictures) && getCurLevel() >= gameParameter(parameters::activityPictureLevel);
}

void PlayerAttributes::setProsperity(Prosperity& prosperity, const int32_t* values) {
    // Copies 13 values whatever the source, so the array must hold at least that many.
    std::copy_n(values, prosperityKinds, prosperity.begin());
    fire("prosperityValueChange");
}
