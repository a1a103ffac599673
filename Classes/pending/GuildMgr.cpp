#include "Classes/funcmodules/GuildModule/GuildMgr.h"

#include "Classes/framework/Singleton.h"

GuildMgr* GuildMgr::GetInstance() {
    return singleton<GuildMgr>();
}
bool GuildMgr::ResetModuleData() {
    return true;
}
void GuildMgr::SendSubmitGuildOfferTask(int, int, int) {}
void GuildMgr::submitTaskMaterail(int) {}
void GuildMgr::SendHongbaoRecv() {}
void GuildMgr::ShowGuildTreeDialog(bool) {}
