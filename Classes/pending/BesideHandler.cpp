#include "Classes/pending/BesideHandler.h"

#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/MapItemModule/MallEntryItemMgr.h"
#include "Classes/funcmodules/ParkingModule/ParkingMgr.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "Classes/innergame/mall/MallMessages.records.h"
#include "net/MessageManagerProcess.h"
#include "net/MsgHander.h"

using namespace PelkoProtocol;

namespace {

const Answers<Car_Response> cars{
    .rows = {{CAR_FETCH_PARKINGLOT,
              [](const Car_Response& answer, const Asked& asked) {
                  if (!asked.isHere()) return;
                  ParkingMgr* parking = ParkingMgr::getInstance();
                  parking->getParkingData()->setParkingInfo(
                      answer.stResponseParam.stCarFetchParkinglotRsp.stParkinglotInfo);
                  parking->updateParkingItems(true, 0);
              }},
             {CAR_EXPAND_PARKINGLOT,
              [](const Car_Response&, const Asked& asked) {
                  if (!asked.isHere()) return;
                  ParkingMgr::getInstance()->getParkingData()->openParkingLot();
                  ParkingMgr::getInstance()->updateParkingItems(true, 0);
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
    BesideHandler() { messageIds = {Car_Response::messageId, Mall_Response::messageId}; }
    void HanderMessage(const CSMSG* msg) override { cars.take(msg) || malls.take(msg); }
};

}  // namespace

void listenForBeside() {
    static BesideHandler* handler = nullptr;
    if (handler) return;
    handler = new BesideHandler;
    GamePlay::MessageManagerProcess::GetInstance()->InsertHander(handler);
}
