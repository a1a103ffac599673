/*
 * Hands out the push manager, which permits every push type but sends no message; opening its
 * dialog only calls notBuiltYet.
 */
#include "Classes/funcmodules/PushModule/PushMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

PushMgr* PushMgr::GetInstance() {
    return singleton<PushMgr>();
}
bool PushMgr::ResetModuleData() {
    return true;
}
void PushMgr::ShowPushDialog(bool) {
    notBuiltYet("PushMgr::ShowPushDialog");
}
// The type is not looked at: a true here does not mean that SendPushMsgReq will send anything.
bool PushMgr::CanPushByPushType(int) {
    return true;
}
void PushMgr::SendPushMsgReq(int, const std::vector<uint64_t>&) {}
