#include "Classes/funcmodules/GuildModule/GuildSailMgr.h"

#include "Classes/framework/Singleton.h"

GuildSailMgr* GuildSailMgr::getInstance() {
    return singleton<GuildSailMgr>();
}
bool GuildSailMgr::ResetModuleData() {
    return true;
}
