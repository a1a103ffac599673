/*
 * Hands out the shared GuildSailMgr and passes requests for the sail's state to notBuiltYet. The
 * enrolment window is null, so callers must test it before asking for its button's position.
 */
#include "Classes/funcmodules/GuildModule/GuildSailMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/funcmodules/GuildModule/UI/EnrollSailDialog.h"
#include "Classes/pending/NotBuiltYet.h"

GuildSailMgr* GuildSailMgr::getInstance() {
    return singleton<GuildSailMgr>();
}
bool GuildSailMgr::ResetModuleData() {
    return true;
}
void GuildSailMgr::sendFetchSailStateReq(int) {
    notBuiltYet("GuildSailMgr::sendFetchSailStateReq");
}
EnrollSailDialog* GuildSailMgr::getEnrollDialogForGuide() {
    return nullptr;
}
engine::Point EnrollSailDialog::getEnrollPos() {
    return {};
}
