/*
 * Routes attribute changes, keeps the server's clock, and derives from the login platform what
 * activity pages are told. An attribute change is passed to fromGame, then stored in the user
 * data, then announced by events, so listeners already read the new value. The clock is one stored
 * offset: setServerTime computes it and getServerTime adds the steady clock to it.
 */
#include "data/player/DataManager.h"

#include <charconv>
#include <cstring>

#include "connection/Settings.h"
#include "data/ConfigMgr.h"
#include "data/FromGame.h"
#include "data/tables/QuestConfigData.h"
#include "data/tables/SysParaConfigData.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"
#include "engine/device/Clock.h"
#include "engine/device/Settings.h"
#include "net/MessageManager.h"

using namespace PelkoProtocol;

DataManager* DataManager::getInstance() {
    return singleton<DataManager>();
}

void DataManager::updateUserData(int id, int32_t value) {
    // Must be read before updateOneAttr overwrites it. A level going from 6 to 7 fires
    // "userLevelChange" with 6, the old level; an equal or lower level fires only
    // "roleAttrChange".
    const int32_t before = user_.GetAttributeValueByID(id);
    fromGame.attributeChanges(id, before, value);
    user_.updateOneAttr(id, value);
    fire("roleAttrChange");
    if (id == BASEINFO_TYPE_LEVEL && value > before) fire("userLevelChange", before);
}

int64_t DataManager::getServerTime() const {
    return serverStart_ ? (*serverStart_ + engine::Clock::steady()) / 1000 : 0;
}

void DataManager::setServerTime(uint32_t seconds) {
    // Widened to 64 bits before multiplying, as milliseconds would overflow 32. Given 1000 s while
    // the steady clock is at 4000 ms, 996000 is stored; at 9000 ms getServerTime gives 1005.
    serverStart_ = seconds * int64_t{1000} - engine::Clock::steady();
}

void DataManager::setGuestMode(bool isGuest) {
    isGuest_ = isGuest;
    config<SysParaConfigData>().setGuestMode(isGuest);
    config<QuestConfigData>().setGuestMode(isGuest);
}

bool DataManager::bEverPlayStarting() {
    engine::Settings& settings = engine::Settings::get();
    // The key contains the open id, so openId must be set before the call. A second call for the
    // same account returns true and turns isFirstStart off again.
    const std::string key = openId + "_hasPlayStartPage";
    isFirstStart = !settings.getBool(key);
    if (isFirstStart) settings.setBool(key, true);
    return !isFirstStart;
}

std::string DataManager::getLoginString() const {
    const bool isLumo = platform == PLATFORM_LUMO;
    const ConnectionSettings& settings = connectionSettings();
    std::string area;
    if (isLumo) area = "4";
    if (platform == PLATFORM_SOREL) area = "3";
    return (isLumo ? "?openkey=" : "?access_token=") + accessToken +
           "&appid=" + (isLumo ? settings.lumoAppId : settings.sorelAppId) + "&openid=" + openId +
           "&acctype=" + (isLumo ? "lumo" : "sorel") + "&areaid=" + area + "&platid=1";
}

// Not the numbering of areaid in getLoginString: Lumo is 1 here but 4 there.
int DataManager::getCurServerId() const {
    if (platform == PLATFORM_LUMO) return 1;
    return platform == PLATFORM_SOREL ? 3 : 0;
}

void DataManager::SendProsperityRequest(uint64_t uid) {
    GamePlay::MessageManager::GetInstance()->Ask<Prosperity_Request>([=](auto& request) { request.ullUid = uid; });
}

void DataManager::SendRoleSnapInfoRequest(ROLE_SNAP_INFO_CMD command, uint64_t uid) {
    GamePlay::MessageManager::GetInstance()->Ask<RoleSnapInfo_Request>([=](auto& request) {
        request.bCommand = command;
        request.stRequestParam.ullRoleUid = uid;
    });
}

void DataManager::SetFrellJumpUid(const char* text) {
    // Text that doesn't start with a digit leaves pushJumpUid unchanged; "12ab" gives 12.
    if (text) std::from_chars(text, text + std::strlen(text), pushJumpUid);
}

void DataManager::resetData() {
    openId.clear();
    accessToken.clear();
    payToken.clear();
    user_.resetData();
    players_.ClearAllPlayerInfo();
}
