#include "Classes/innergame/mall/GuildBossModule/MallGuildBossMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

MallGuildBossMgr* MallGuildBossMgr::GetInstance() {
    return singleton<MallGuildBossMgr>();
}
bool MallGuildBossMgr::ResetModuleData() {
    return true;
}
void MallGuildBossMgr::sendFetchGuildBossReq() {
    notBuiltYet("MallGuildBossMgr::sendFetchGuildBossReq");
}
