/*
 * Reads numbered parameters, choosing the guest or the ordinary column by a flag.
 */
#include "data/tables/SysParaConfigData.h"

int SysParaConfigData::getParaConfigByID(int id) const {
    const tagParameter_Client* parameter = parameters_.need(id);
    if (!parameter) return 0;
    return isGuest_ ? parameter->iGuestValue : parameter->iValue;
}

// Reads the guest column whatever the flag says.
int SysParaConfigData::getGuestSwitch() const {
    const tagParameter_Client* parameter = parameters_.need(182);
    return parameter ? parameter->iGuestValue : 0;
}
