#include "Classes/innergame/mall/GuildBossModule/MallGuildBossMgr.h"

#include "Classes/framework/Singleton.h"

MallGuildBossMgr* MallGuildBossMgr::GetInstance() {
    return singleton<MallGuildBossMgr>();
}
bool MallGuildBossMgr::ResetModuleData() {
    return true;
}
