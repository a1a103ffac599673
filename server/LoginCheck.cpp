/*
 * Judges a login by its account type, which picks the expected kind of authentication, the app id
 * and the record to unpack. The token in that record must then end with the secret. Conditions are
 * joined so that the first one that fails refuses the login.
 */
#include "server/LoginCheck.h"

#include "connection/Head.h"
#include "connection/LoginPayloads.records.h"
#include "connection/Settings.h"

namespace server {

namespace {

// The record has to fill the data exactly: bytes left over after it fail just like an error in
// unpacking.
template <class Record>
bool unpack(const lynd::HALVICAuthData& data, Record& record) {
    const auto* bytes = reinterpret_cast<const char*>(data.szAuthInfo);
    uint32_t used = 0;
    return !record.unpack(bytes, data.wAuthLen, &used) && used == data.wAuthLen;
}

// Tokens come as bytes with a size, so no terminating zero is needed. One shorter than the secret
// fails.
bool endsWith(const uint8_t* token, uint16_t size, std::string_view secret) {
    return std::string_view(reinterpret_cast<const char*>(token), size).ends_with(secret);
}

}  // namespace

bool mayLogIn(uint16_t accountType, const lynd::LYNDAuthReqBody& login, std::string_view secret) {
    const auto& id = login.stAuthAppID;
    const std::string_view appId(reinterpret_cast<const char*>(id.szAppID), id.wSize);
    const auto& settings = connectionSettings();
    sorel::HALVICSorelO2RTKAuth sorel;
    lumo::HALVICLumoO2ATKAuth lumo;
    lynd::HALVICO2UnifiedAuth any;
    switch (accountType) {
        case lynd::sorelAccount:
            return login.wAuthType == lynd::sorelTokenAuth && appId == settings.sorelAppId &&
                   unpack(login.stAuthReqData, sorel) && sorel.stRTK.wSize &&
                   endsWith(sorel.stRTK.szRTK, sorel.stRTK.wSize, secret);
        case lynd::lumoAccount:
            return login.wAuthType == lynd::lumoTokenAuth && appId == settings.lumoAppId &&
                   unpack(login.stAuthReqData, lumo) && lumo.stATK.wSize &&
                   endsWith(lumo.stATK.szATK, lumo.stATK.wSize, secret);
        case lynd::guestAccount:
            // Unpacking comes before the check of the authentication type, because bHasATK in the
            // record decides which type is right: anyTokenAuth with a token, noAuth without.
            return appId == settings.lumoAppId && unpack(login.stAuthReqData, any) &&
                   login.wAuthType == (any.bHasATK ? lynd::anyTokenAuth : lynd::noAuth) &&
                   endsWith(any.stATK.szData, any.stATK.wSize, secret);
        default:
            return login.wAuthType == lynd::noAuth;
    }
}

}  // namespace server
