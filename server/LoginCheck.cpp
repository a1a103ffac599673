#include "server/LoginCheck.h"

#include <string_view>

#include "connection/Head.h"
#include "connection/LoginPayloads.records.h"
#include "connection/Settings.h"

namespace server {

namespace {

template <class Record>
bool unpack(const lynd::HALVICAuthData& data, Record& record) {
    const auto* bytes = reinterpret_cast<const char*>(data.szAuthInfo);
    uint32_t used = 0;
    return !record.unpack(bytes, data.wAuthLen, &used) && used == data.wAuthLen;
}

}  // namespace

bool mayLogIn(uint16_t accountType, const lynd::LYNDAuthReqBody& login) {
    const auto& id = login.stAuthAppID;
    const std::string_view appId(reinterpret_cast<const char*>(id.szAppID), id.wSize);
    const auto& settings = connectionSettings();
    sorel::HALVICSorelO2RTKAuth sorel;
    lumo::HALVICLumoO2ATKAuth lumo;
    lynd::HALVICO2UnifiedAuth any;
    switch (accountType) {
        case lynd::sorelAccount:
            return login.wAuthType == lynd::sorelTokenAuth && appId == settings.sorelAppId &&
                   unpack(login.stAuthReqData, sorel) && sorel.stRTK.wSize;
        case lynd::lumoAccount:
            return login.wAuthType == lynd::lumoTokenAuth && appId == settings.lumoAppId &&
                   unpack(login.stAuthReqData, lumo) && lumo.stATK.wSize;
        case lynd::guestAccount:
            return appId == settings.lumoAppId && unpack(login.stAuthReqData, any) &&
                   login.wAuthType == (any.bHasATK ? lynd::anyTokenAuth : lynd::noAuth);
        default:
            return login.wAuthType == lynd::noAuth;
    }
}

}  // namespace server
