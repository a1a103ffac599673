/*
 * Takes in the server's answers about malls. listenForBeside registers a handler for
 * Mall_Response, which passes each message to the table malls; its rows pick the code by the kind
 * of answer. Both rows update MallDataMgr first, and the map's items only if the request concerns
 * the place that is here.
 */
#include "Classes/pending/BesideHandler.h"

#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/MapItemModule/MallEntryItemMgr.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "Classes/innergame/mall/MallMessages.records.h"
#include "net/MessageManagerProcess.h"
#include "net/MsgHander.h"

using namespace PelkoProtocol;

namespace {

const Answers<Mall_Response> malls{
    .rows = {{MALL_FETCH_LIST,
              [](const Mall_Response& answer, const Asked& asked) {
                  const MallList& list = answer.stParam.stMallOpenInfoRsp.stMallList;
                  MallDataMgr* data = MallDataMgr::getInstance();
                  data->getMallData()->updateMallCommValue({.bMallLevel = list.bMallLevel});
                  // Replaces the whole list with the first bNumber entries of the array: with 3,
                  // those at 0 to 2. A count of 0 empties it.
                  data->getOpenedMallVec().assign(list.astSimpleMall, list.astSimpleMall + list.bNumber);
                  if (asked.isHere()) MallEntryItemMgr::getInstance()->setMyMallItemsData();
              }},
             {MALL_OPEN,
              [](const Mall_Response& answer, const Asked& asked) {
                  const SimpleMall& mall = answer.stParam.stOpenMallRsp.stSimpleMall;
                  // A newly opened mall is added to the list, where the fetch above replaces it.
                  MallDataMgr::getInstance()->getOpenedMallVec().push_back(mall);
                  if (!asked.isHere()) return;
                  MallEntryItemMgr::getInstance()->setMyMallItemsData();
                  MallEntryItemMgr::getInstance()->showMallOpenDialog(mall.bMallID);
              }}},
    .isShared = true};

class BesideHandler : public GamePlay::MsgHander {
public:
    // The ids are set in the constructor, so they are there before InsertHander receives the
    // handler.
    BesideHandler() { messageIds = {Mall_Response::messageId}; }
    void HanderMessage(const CSMSG* msg) override { malls.take(msg); }
};

}  // namespace

void listenForBeside() {
    static BesideHandler* handler = nullptr;
    // A second call changes nothing; otherwise two handlers would be registered and an opened mall
    // could be added twice.
    if (handler) return;
    handler = new BesideHandler;
    GamePlay::MessageManagerProcess::GetInstance()->InsertHander(handler);
}
