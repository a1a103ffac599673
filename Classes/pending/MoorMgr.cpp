#include "Classes/funcmodules/SailModule/MoorMgr.h"

#include "Classes/framework/Singleton.h"

MoorMgr* MoorMgr::GetInstance() {
    return singleton<MoorMgr>();
}
bool MoorMgr::ResetModuleData() {
    return true;
}
void MoorMgr::SendFetchMoorPosReq(uint64_t) {}
void MoorMgr::OnMoorAccelerateRsp(int) {}
