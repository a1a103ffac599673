#include "Classes/pending/BesideHandler.h"

#include "Classes/framework/Answers.h"
#include "Classes/framework/TimerManager.h"
#include "Classes/funcmodules/MapItemModule/MallEntryItemMgr.h"
#include "Classes/funcmodules/MapItemModule/MoorItemMgr.h"
#include "Classes/funcmodules/MapItemModule/SailItemMgr.h"
#include "Classes/funcmodules/SailModule/MoorMgr.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "Classes/innergame/mall/MallMessages.records.h"
#include "data/player/DataManager.h"
#include "net/MessageManagerProcess.h"
#include "net/MsgHander.h"

using namespace PelkoProtocol;

namespace {

// Nobody else lets the time of ports and berths pass yet.
struct Clock : engine::Object {
    Clock() { TimerManager::getInstance()->registerTimer(1000, this, &Clock::tick, nullptr, 0); }
    void tick(engine::Object*) {
        for (PortData& port : SailMgr::getInstance()->getSailData()->getAllPortsData()) {
            if (port.portInfo.dwLeftTime && !--port.portInfo.dwLeftTime)
                SailItemMgr::getInstance()->updatePort(port);
        }
        for (MoorDataStruct& berth : MoorMgr::GetInstance()->GetMoorData()->GetAllMoorData()) {
            uint32_t& left =
                berth.moorInfo.dwBldLeftTime ? berth.moorInfo.dwBldLeftTime : berth.moorInfo.dwLeftTime;
            if (left && !--left) MoorItemMgr::getInstance()->updateMoor(berth);
        }
    }
};

const Answers<Sail_Response> ships{
    .rows = {{SAIL_FETCH_PORT,
              [](const Sail_Response& answer, const Asked& asked) {
                  if (asked.isHere())
                      SailMgr::getInstance()->updateAllPorts(answer.stResponseParam.stFetchPortRsp.stPortList, 0);
              }},
             {SAIL_CONTRUCT_PORT,
              [](const Sail_Response& answer, const Asked& asked) {
                  if (!asked.isHere()) return;
                  const Port& port = answer.stResponseParam.stContructPortRsp.stPort;
                  SailData* data = SailMgr::getInstance()->getSailData();
                  data->updatePortData(port);
                  SailItemMgr::getInstance()->updatePort(*data->getPortDataByID(port.dwPortID));
                  MoorItemMgr::getInstance()->updateUnBuildMoors();
              }},
             {SAIL_SHIP_FETCH_MOOR_POS,
              [](const Sail_Response& answer, const Asked& asked) {
                  if (asked.isHere())
                      MoorMgr::GetInstance()->UpdateAllMoorPosData(
                          answer.stResponseParam.stShipFetchMoorPosRsp.stMoorPosInfo);
              }},
             {SAIL_SHIP_EXPAND_MOOR_POS,
              [](const Sail_Response&, const Asked& asked) {
                  if (asked.isHere()) MoorMgr::GetInstance()->SendFetchMoorPosReq(UserData::g_UserId);
              }}},
    .isShared = true};

const Answers<Mall_Response> malls{
    .rows = {{MALL_FETCH_LIST,
              [](const Mall_Response& answer, const Asked& asked) {
                  const MallList& list = answer.stParam.stMallOpenInfoRsp.stMallList;
                  MallDataMgr* data = MallDataMgr::getInstance();
                  data->getMallData()->updateMallCommValue({.bMallLevel = list.bMallLevel});
                  data->getOpenedMallVec().assign(list.astSimpleMall, list.astSimpleMall + list.bNumber);
                  if (asked.isHere()) MallEntryItemMgr::getInstance()->setMyMallItemsData();
              }},
             {MALL_OPEN,
              [](const Mall_Response& answer, const Asked& asked) {
                  const SimpleMall& mall = answer.stParam.stOpenMallRsp.stSimpleMall;
                  MallDataMgr::getInstance()->getOpenedMallVec().push_back(mall);
                  if (!asked.isHere()) return;
                  MallEntryItemMgr::getInstance()->setMyMallItemsData();
                  MallEntryItemMgr::getInstance()->showMallOpenDialog(mall.bMallID);
              }}},
    .isShared = true};

class BesideHandler : public GamePlay::MsgHander {
public:
    BesideHandler() { messageIds = {Sail_Response::messageId, Mall_Response::messageId}; }
    void HanderMessage(const CSMSG* msg) override { ships.take(msg) || malls.take(msg); }
};

}  // namespace

void listenForBeside() {
    static BesideHandler* handler = nullptr;
    if (handler) return;
    handler = new BesideHandler;
    GamePlay::MessageManagerProcess::GetInstance()->InsertHander(handler);
    (new Clock)->retain();
}
