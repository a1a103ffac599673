#include "Classes/funcmodules/GuildModule/GuildItemMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

GuildItemMgr* GuildItemMgr::GetInstance() {
    return singleton<GuildItemMgr>();
}
bool GuildItemMgr::ResetModuleData() {
    return true;
}
bool GuildItemMgr::CanWatering() {
    return false;
}
bool GuildItemMgr::CanGetHongBao() {
    return false;
}
bool GuildItemMgr::getBoardEffectTag() {
    return false;
}
void GuildItemMgr::InitEvent() {}
void GuildItemMgr::RemoveAllEvent() {}
void GuildItemMgr::InitAllGuildItem() {}
void GuildItemMgr::RemoveAllGuildItem() {}
void GuildItemMgr::setBoardEffectTag(bool) {}
void GuildItemMgr::DoPeopleOperation(PeopleMenuOp, uint64_t) {
    notBuiltYet("GuildItemMgr::DoPeopleOperation");
}
void GuildItemMgr::SendActionApplyGuildCSReq(uint64_t, int) {
    notBuiltYet("GuildItemMgr::SendActionApplyGuildCSReq");
}
void GuildItemMgr::SendActionEndGuildCSReq(uint64_t, int) {
    notBuiltYet("GuildItemMgr::SendActionEndGuildCSReq");
}
bool GuildItemMgr::checkIsInSpeAction(uint64_t) {
    return false;
}
void GuildItemMgr::FreshOnePeopleFashion(uint64_t, int, int) {}
