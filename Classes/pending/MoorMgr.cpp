#include "Classes/funcmodules/SailModule/MoorMgr.h"

#include "Classes/framework/Requests.h"
#include "Classes/framework/Singleton.h"
#include "Classes/funcmodules/MapItemModule/MoorItemMgr.h"
#include "Classes/funcmodules/SailModule/Sail.records.h"
#include "Classes/pending/NotBuiltYet.h"

MoorMgr* MoorMgr::GetInstance() {
    return singleton<MoorMgr>();
}
bool MoorMgr::ResetModuleData() {
    return true;
}
void MoorMgr::UpdateAllMoorPosData(const PelkoProtocol::MoorPosInfo& berths) {
    data_.SetAllMoorsData(berths);
    MoorItemMgr::getInstance()->initMoorData();
}
void MoorMgr::OnMoorAccelerateRsp(int berthId) {
    data_.setMoorBuildLeftTimeByID(berthId, 0);
    if (const MoorDataStruct* built = data_.GetMoorDataByMoorID(berthId))
        MoorItemMgr::getInstance()->updateMoor(*built);
}
void MoorMgr::ShowMoorDialog(const PelkoProtocol::MoorPos&) {
    notBuiltYet("MoorMgr::ShowMoorDialog");
}
void MoorMgr::ShowShipSelect(uint16_t) {
    notBuiltYet("MoorMgr::ShowShipSelect");
}
void MoorMgr::ShowMoorNoteDialog(bool show, engine::Point) {
    if (show) notBuiltYet("MoorMgr::ShowMoorNoteDialog");
}
void MoorMgr::SendExpandReq(uint8_t) {
    askAndWait<PelkoProtocol::Sail_Request>(PelkoProtocol::SAIL_SHIP_EXPAND_MOOR_POS);
}
void MoorMgr::SendFetchMoorPosReq(uint64_t uid) {
    ask<PelkoProtocol::Sail_Request>(PelkoProtocol::SAIL_SHIP_FETCH_MOOR_POS, [=](auto& request) {
        request.stRequestParam.stShipFetchMoorPosReq.ullUid = uid;
    });
}
