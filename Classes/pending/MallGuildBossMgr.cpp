/*
 * Hands out the shared MallGuildBossMgr and passes the fetch and the start of a challenge to
 * notBuiltYet. Changing the mall or sending a challenge has no effect.
 */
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
void MallGuildBossMgr::changeMallID(int) {}
void MallGuildBossMgr::startGuildBossChallenge(uint8_t) {
    notBuiltYet("MallGuildBossMgr::startGuildBossChallenge");
}
// The answer is a constant and does not depend on setIsGuildBoss.
bool MallGuildBossMgr::getIsGuildBoss() {
    return false;
}
void MallGuildBossMgr::setIsGuildBoss(bool) {}
void MallGuildBossMgr::sendGuildBossChallenge(uint8_t, const std::vector<PelkoProtocol::XYPos>&) {}
