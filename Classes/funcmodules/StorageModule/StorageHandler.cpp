/*
 * Connects the warehouse's messages with `StorageMgr`. Answers are routed by their command to the
 * method that applies them, and notices go straight to `updateStorage`. The methods below that
 * send the requests belong to `StorageMgr` too, but are defined here beside the answers that they
 * lead to.
 */
#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/StorageModule/Storage.records.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"

using namespace PelkoProtocol;

namespace {

using StorageHandler = Answers<Storage_Response>;

const StorageHandler answers{{
    {STORAGE_FETCH, [](auto& answer) { storage()->fetched(answer.stResponseParam.stStorageList); }},
    {STORAGE_UPGRADE, [](auto& answer) { storage()->upgraded(answer.stResponseParam.bLevel); }},
    // Nothing to do here: the server sends the new gold and goods in messages of their own.
    {STORAGE_SELL},
    {STORAGE_SELL_ALL},
    {STORAGE_OPEN_GIFT,
     [](const Storage_Response& answer, const Asked& asked) {
         // The number of gifts comes from the request that is being answered; the items come from
         // the answer.
         const auto& gifts = asked.request<Storage_Request>().stRequestParam.stOpenGiftRequest;
         storage()->fetchOpenGiftRsp(answer.stResponseParam.stItemList, gifts.wGiftNum);
     }},
}};

// A notice isn't the answer to a request. Its counts replace those of the items it lists, and
// goods that it doesn't list stay as they are.
const Answers<Storage_Notify> notices{.rows = {{0,
                                                [](auto& notice) {
                                                    const ItemList& list = notice.stStorageList.stItemList;
                                                    storage()->updateStorage(list.wNumber, list.astItem);
                                                }}},
                                      .isWaitedFor = false};

}  // namespace

// The unused parameter lets this serve as the listener for "loginSuccess".
void StorageMgr::sendStorageReq(engine::Object*) {
    askOnce<Storage_Request>(STORAGE_FETCH);
}

void StorageMgr::sendStorageUpGrade() {
    askAndWait<Storage_Request>(STORAGE_UPGRADE);
}

void StorageMgr::SendOneKeySell() {
    askAndWait<Storage_Request>(STORAGE_SELL_ALL);
}

void StorageMgr::sendSaleGoodsRequest(const std::vector<Item>& items) {
    // The tutorial is asked about the first item only. The check for an empty list comes first, as
    // there would be no first item to read.
    if (!items.empty() && !guideAllows(GUIDE_ASK_SELL, 0, 0, items[0].iItemID)) return;
    askAndWait<Storage_Request>(STORAGE_SELL, [&items](Storage_Request& request) {
        ItemList& list = request.stRequestParam.stGoodsSaleToShopRequest.stItemList;
        // The record has an array of fixed size, so items beyond its end are not sent.
        list.wNumber = static_cast<uint16_t>(std::min(items.size(), std::size(list.astItem)));
        std::copy_n(items.begin(), list.wNumber, list.astItem);
    });
}

void StorageMgr::sendOpenGiftReq(int count, int giftId) {
    askAndWait<Storage_Request>(STORAGE_OPEN_GIFT, [=](Storage_Request& request) {
        request.stRequestParam.stOpenGiftRequest.iGiftID = giftId;
        // The field has 16 bits, so `count` has to lie between 0 and 65535.
        request.stRequestParam.stOpenGiftRequest.wGiftNum = static_cast<uint16_t>(count);
    });
}
