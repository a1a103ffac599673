/*
 * Keeps the berths' data in data_: an update from the server replaces it through SetAllMoorsData,
 * and an acceleration response changes one berth. Dialogs and expansion lead to the notBuiltYet
 * message.
 */
#include "Classes/funcmodules/SailModule/MoorMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

MoorMgr* MoorMgr::GetInstance() {
    return singleton<MoorMgr>();
}
bool MoorMgr::ResetModuleData() {
    return true;
}
void MoorMgr::UpdateAllMoorPosData(const PelkoProtocol::MoorPosInfo& berths) {
    data_.SetAllMoorsData(berths);
}
void MoorMgr::OnMoorAccelerateRsp(int berthId) {
    // An accelerated berth has no building time left.
    data_.setMoorBuildLeftTimeByID(berthId, 0);
}
void MoorMgr::ShowMoorDialog(const PelkoProtocol::MoorPos&) {
    notBuiltYet("MoorMgr::ShowMoorDialog");
}
void MoorMgr::ShowShipSelect(uint16_t) {
    notBuiltYet("MoorMgr::ShowShipSelect");
}
void MoorMgr::ShowMoorNoteDialog(bool show, engine::Point) {
    // Only opening gives the message; a call to close stays silent.
    if (show) notBuiltYet("MoorMgr::ShowMoorNoteDialog");
}
void MoorMgr::SendExpandReq(uint8_t) {
    notBuiltYet("MoorMgr::SendExpandReq");
}
void MoorMgr::SendFetchMoorPosReq(uint64_t) {}
