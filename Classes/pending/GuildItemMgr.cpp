#include "Classes/funcmodules/GuildModule/GuildItemMgr.h"

#include "Classes/framework/Singleton.h"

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
