/*
 * Defines the request methods of TradeMgr and the table that passes each server answer back to it.
 * Nothing in the lists changes when a request is sent: the change is made when its answer arrives.
 * The two plain fetches use ask, while requests that act on a stall use askAndWait. Two kinds of
 * answer have an entry without a callback.
 */
#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/TradeModule/Stall.records.h"
#include "Classes/funcmodules/TradeModule/TradeMgr.h"
#include "data/player/DataManager.h"

using namespace PelkoProtocol;

namespace {

using TradeHandler = Answers<Exchange_Response>;

// Purchases need no work here: the server sends the new gold and goods in messages of their own.
const TradeHandler answers{{
    {STALL_FETCH, [](auto& answer) { trade()->onFetchStall(answer.stResponseParam.stFetchStall.stStall); }},
    {STALL_ON_SHELF,
     [](const Exchange_Response& answer, const Asked& asked) {
         const ExchangeOnShelfRsp& entry = answer.stResponseParam.stOnShelf;
         // The entry is built from the answer, not from what was asked for, so the list holds the
         // values that the server confirmed.
         trade()->onOnShelf({.wSlotIndex = entry.wSlotIndex,
                             .iID = entry.iID,
                             .wNumber = entry.wNumber,
                             .dwPrice = entry.dwPrice,
                             .bAdvertisingState = entry.bAdvertisingState},
                            asked.isHere());
     }},
    {STALL_OFF_SHELF, [](auto& answer) { trade()->onOffShelf(answer.stResponseParam.stOffShelf.wSlotIndex); }},
    {STALL_ADVERTISE},
    {STALL_FETCH_OFFERS},
    {STALL_BUY,
     [](const Exchange_Response& answer, const Asked& asked) {
         // The place refers to the visited stall. Once the player is in another town, the same
         // place could hold a different friend's goods, and the wrong entry would be removed.
         if (asked.isHere()) trade()->onExchangeBuy(answer.stResponseParam.stBuy.wSlotIndex);
     }},
    {STALL_ADD_SLOT, [](auto& answer) { trade()->onExpandStall(answer.stResponseParam.stAddSlot.wSlotNumber); }},
}};

}  // namespace

// The parameter is unused. It lets the same method serve as the handler of "loginSuccess" and as a
// direct call.
void TradeMgr::sendTradeReq(engine::Object*) {
    RequestFetchStall(UserData::g_UserId);
}

void TradeMgr::RequestFetchStall(uint64_t uid) {
    ask<Exchange_Request>(STALL_FETCH,
                          [=](auto& request) { request.stRequestParam.stFetchStall.ullOwnerUid = uid; });
}

void TradeMgr::RequestOnShelf(int itemId, int slotIndex, int number, int price, int advertisingState) {
    askAndWait<Exchange_Request>(STALL_ON_SHELF, [=](auto& request) {
        // The arguments are narrowed without a check: the place and number must fit 16 bits and
        // the advertising state 8 bits. A number of 65537 would be sent as 1.
        request.stRequestParam.stOnShelf = {.wSlotIndex = static_cast<uint16_t>(slotIndex),
                                            .iID = itemId,
                                            .wNumber = static_cast<uint16_t>(number),
                                            .dwPrice = static_cast<uint32_t>(price),
                                            .bAdvertisingState = static_cast<uint8_t>(advertisingState)};
    });
}

// A request names only the place in the list, and places move up when something is taken off: so the next request
// waits until the list is up to date.
void TradeMgr::RequestOffShelf(int position) {
    askAndWait<Exchange_Request>(STALL_OFF_SHELF, [=](auto& request) {
        request.stRequestParam.stOffShelf.wSlotIndex = static_cast<uint16_t>(position);
    });
}

void TradeMgr::RequestExchangeBuy(int position) {
    askAndWait<Exchange_Request>(STALL_BUY, [=](auto& request) {
        // The owner is taken from the town that is shown, so the position must come from the
        // visited stall and not from the player's own.
        request.stRequestParam.stBuy = {.ullOwnerUid = DataManager::getInstance()->getCurrentUid(),
                                        .wSlotIndex = static_cast<uint16_t>(position)};
    });
}

void TradeMgr::RequestAdvertise(int position) {
    askAndWait<Exchange_Request>(STALL_ADVERTISE, [=](auto& request) {
        request.stRequestParam.stAdvertising.wSlotIndex = static_cast<uint16_t>(position);
    });
}

void TradeMgr::RequestFetchExchange() {
    ask<Exchange_Request>(STALL_FETCH_OFFERS);
}

void TradeMgr::RequestExpandStall() {
    // The request carries no parameters; the new number of places comes with the answer and goes
    // to onExpandStall.
    askAndWait<Exchange_Request>(STALL_ADD_SLOT);
}
