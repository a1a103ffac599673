/*
 * Picks the address for a connection and builds the handle with which `MessageManager` then
 * connects; nothing is connected here. The account id and the tokens come from `DataManager`, so
 * the login data has to be there before a handle for a player is prepared. The steps are chained
 * with `&&`, so that the first failure ends the chain. A handle that was created before a later
 * step failed stays with the caller, and `MessageManager` destroys it when it next closes.
 */
#include "net/Connecting.h"

#include "connection/LyndApi.h"
#include "connection/Settings.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "engine/core/Log.h"

using PelkoProtocol::PLATFORM_GUEST;
using PelkoProtocol::PLATFORM_ID;
using PelkoProtocol::PLATFORM_SOREL;

namespace GamePlay {

namespace {

constexpr uint32_t serviceId = 0x60001;
constexpr int longestPayload = 102400;
constexpr uint16_t anyAccount = 0, guestAccount = 0x2001;

// The library returns 0 for success, which is turned into true here so that steps can be chained.
bool succeeds(const char* step, int result) {
    if (result) engine::log("%s error, return %d(%s)\n", step, result, lyndapi_error_string(result));
    return !result;
}

tagLYNDAccount accountOf(uint16_t type) {
    tagLYNDAccount account;
    account.uType = type;
    account.uFormat = tagLYNDAccount::text;
    // An id that is longer than the field less one byte is cut.
    DataManager::getInstance()->openId.copy(account.stAccountValue.szID, sizeof account.stAccountValue.szID - 1);
    return account;
}

bool setAccount(tagLYNDApiHandle* handle, uint16_t type) {
    const tagLYNDAccount account = accountOf(type);
    return succeeds("set account", lyndapi_set_account(handle, &account));
}

bool initialise(tagLYNDApiHandle** handle, int authType) {
    // `*handle` is filled by the first call and read by the second, so their order matters.
    return succeeds("new", lyndapi_create(handle)) &&
           succeeds("init", lyndapi_init(*handle, serviceId, LYND_PLATFORM_PHONE, authType, LYND_ENCRYPT_AES,
                                         LYND_KEY_MAKING_SERVER, longestPayload));
}

bool prepareWithToken(tagLYNDApiHandle** handle, int authType, uint16_t accountType, const std::string& token,
                      const std::string& appId) {
    return initialise(handle, authType) &&
           succeeds("set token", lyndapi_set_token(*handle, token.data(), static_cast<int>(token.size()))) &&
           succeeds("set appid", lyndapi_set_appid(*handle, appId.data(), static_cast<int>(appId.size()))) &&
           setAccount(*handle, accountType);
}

// A single call creates the handle and sets app id, account and token, so `initialise` isn't used.
// Encryption is not among its arguments and follows in a second call. Guests go by the app id of
// lumo.
bool prepareGuest(tagLYNDApiHandle** handle) {
    const std::string& appId = connectionSettings().lumoAppId;
    const std::string& token = DataManager::getInstance()->accessToken;
    const tagLYNDAccount account = accountOf(guestAccount);
    engine::log("guest login: appid %s, account type %d", appId.c_str(), account.uType);
    return succeeds(
               "lyndapi_create_and_init",
               lyndapi_create_and_init(handle, serviceId, appId.data(), static_cast<int>(appId.size()),
                                       longestPayload, &account, token.data(), static_cast<int>(token.size()))) &&
           succeeds("lyndapi_set_security_info",
                    lyndapi_set_security_info(*handle, LYND_ENCRYPT_AES, LYND_KEY_MAKING_SERVER, ""));
}

// Host and port are taken as a pair and never mixed: a configured host with port 0 gives way to
// both the host and the port of the fallback.
ServerAddress orElse(const ServerAddress& configured, const std::string& host, int port) {
    const bool isWhole = !configured.host.empty() && configured.port;
    return isWhole ? configured : ServerAddress{host, port};
}

}  // namespace

void chooseGameServer(PLATFORM_ID platform, ServerAddress& server) {
    const ServerConfig* config = ConfigMgr::GetInstance()->GetServerConfig();
    if (!config) return;
    const ConnectionSettings& settings = connectionSettings();
    if (platform == PLATFORM_SOREL) {
        server = orElse({config->sorelAddress, config->sorelPort}, settings.sorelHost, settings.gamePort);
    } else if (platform == PLATFORM_GUEST) {
        server = orElse({config->guestAddress, config->guestPort}, settings.guestHost, settings.gamePort);
    } else {
        // Every platform but the two above gets this address.
        server = orElse({config->lumoAddress, config->lumoPort}, settings.lumoHost, settings.gamePort);
    }
}

void chooseNoticeServer(ServerAddress& server) {
    const ServerConfig* config = ConfigMgr::GetInstance()->GetServerConfig();
    if (!config) return;
    const ConnectionSettings& settings = connectionSettings();
    server = orElse({config->noticeAddress, config->noticePort}, settings.noticeHost, settings.noticePort);
}

bool prepareGameConnection(tagLYNDApiHandle** handle, PLATFORM_ID platform) {
    const DataManager& player = *DataManager::getInstance();
    const ConnectionSettings& settings = connectionSettings();
    switch (platform) {
        case PelkoProtocol::PLATFORM_SOREL:
            // The token has to match the kind of authentication: the refresh token is in
            // `secondToken`, while lumo uses `accessToken`.
            return prepareWithToken(handle, LYND_AUTH_SOREL_REFRESH_TOKEN, tagLYNDAccount::sorelOpenId,
                                    player.secondToken, settings.sorelAppId);
        case PelkoProtocol::PLATFORM_LUMO:
            return prepareWithToken(handle, LYND_AUTH_LUMO_ACCESS_TOKEN, tagLYNDAccount::lumoOpenId,
                                    player.accessToken, settings.lumoAppId);
        case PelkoProtocol::PLATFORM_GUEST:
            return prepareGuest(handle);
    }
    // A platform without a case of its own gets a handle without authentication, like the one for
    // notices.
    return prepareNoticeConnection(handle);
}

bool prepareNoticeConnection(tagLYNDApiHandle** handle) {
    // Needs neither token nor app id, so that it can be used before the login.
    return initialise(handle, LYND_AUTH_NONE) && setAccount(*handle, anyAccount);
}

}  // namespace GamePlay
