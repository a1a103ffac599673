/*
 * Connects the mall's storage to the server. A fetch answer and a change notice each hand their
 * goods to MallStorageMgr, which keeps the list and tells the windows. Requests go out from two
 * methods of that same manager, defined here beside the answers they lead to. A sale's answer
 * changes nothing; new counts come in through a notice.
 */
#include "Classes/framework/Answers.h"
#include "Classes/innergame/mall/MallMessages.records.h"
#include "Classes/innergame/mall/StorageModule/MallStorageMgr.h"

using namespace PelkoProtocol;

namespace {

// If the server refuses to tell what is in store, the player needn't know: the next visit to a mall asks again.
Refusal refused(const Mall_Response& answer, const Asked&) {
    return answer.bCommand == MALL_FETCH_STORAGE ? Refusal::keepQuiet : Refusal::tell;
}

using MallStorageHandler = Answers<Mall_Response>;

const MallStorageHandler answers{
    .rows = {{MALL_SELL_GOODS},  // its window has closed already
             {MALL_FETCH_STORAGE,
              [](auto& answer) {
                  // The array has a fixed size and wNumber tells how many places are filled, so
                  // the span covers just those.
                  const MallStorageList& list = answer.stParam.stFetchMallStorageRsp.stMallStorageList;
                  MallStorageMgr::GetInstance()->onFetchResponse({list.astItem, list.wNumber});
              }}},
    .refused = refused};

const Answers<MallStorage_Notify> notices{
    .rows = {{0,
              [](auto& changes) {
                  MallStorageMgr::GetInstance()->onNotify({changes.astItem, changes.wNumber});
              }}},
    .isWaitedFor = false};

}  // namespace

void MallStorageMgr::fetchOnce(engine::Object*) {
    // The flag turns true in onFetchResponse, so after a refusal it is still false and a later
    // call can ask again.
    if (!isFetched_) askOnce<Mall_Request>(MALL_FETCH_STORAGE);
}

void MallStorageMgr::SendStorageSaleRequest(int goodsId, int count) {
    askAndWait<Mall_Request>(MALL_SELL_GOODS, [=](Mall_Request& request) {
        ItemList& goods = request.stParam.stMallSaleToShopReq.stItemList;
        goods.wNumber = 1;
        goods.astItem[0] = {.iItemID = goodsId, .iItemNumber = count};
    });
}
