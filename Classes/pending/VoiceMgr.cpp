#include "Classes/funcmodules/VoiceModule/VoiceMgr.h"

#include "Classes/framework/Singleton.h"

VoiceMgr* VoiceMgr::getInstance() {
    return singleton<VoiceMgr>();
}
bool VoiceMgr::ResetModuleData() {
    return true;
}
void VoiceMgr::sendMediaAuthKeyReq() {}
