#include "Classes/funcmodules/WishlistModule/WishlistHandler.h"

#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/WishlistModule/WishlistMgr.h"
#include "data/player/DataManager.h"

using namespace PelkoProtocol;

namespace {

// The server has refused a wish: the slots show again what it has.
Refusal refused(const Wish_Response& answer, const Asked&) {
    if (answer.bCommand == WISH_ADD) pool()->addFailed();
    return Refusal::tell;
}

const Answers<Wish_Response> answers{
    .rows = {{WISH_FETCH,
              [](const Wish_Response& answer, const Asked& asked) {
                  if (asked.isHere()) pool()->UpdateWishData(answer.stResponseParam.stWishInfo_Response);
              }},
             {WISH_FETCH_FRIENDS,
              [](const Wish_Response& answer, const Asked& asked) {
                  pool()->UpdateWishFriendsList(
                      asked.request<Wish_Request>().stRequestParam.stWishFriend_Request.bFriendType,
                      answer.stResponseParam.stWishFriend_Response);
              }},
             {WISH_ADD, [](auto&) { pool()->addWishSuccess(); }},
             {WISH_DELETE,
              [](auto& answer) { pool()->delWishSuccess(answer.stResponseParam.stDelWish_Response.bIndex); }},
             {WISH_AWARD,
              [](const Wish_Response&, const Asked& asked) {
                  if (asked.isHere())
                      pool()->awardWishSuccess(
                          asked.request<Wish_Request>().stRequestParam.stAwardWish_Request.bIndex);
              }},
             {WISH_ACHIEVE,
              [](const Wish_Response& answer, const Asked& asked) {
                  pool()->UpdateLeastWishCount(answer.stResponseParam.stAchieveWish_Response.iLeastWishCount);
                  pool()->achieveWishSuccess(
                      asked.request<Wish_Request>().stRequestParam.stAchieveWish_Request.stWishInfo);
              }},
             {WISH_FETCH_LOG,
              [](const Wish_Response& answer, const Asked& asked) {
                  if (asked.isHere())
                      pool()->UpdateWishRecordFetchList(answer.stResponseParam.stFetchWishSend_Response);
              }},
             {WISH_ACHIEVE_COUNT,
              [](auto& answer) {
                  MainUIMgr::getInstance()->setNewVisible(
                      MAINUI_BUTTON_WISHPOOL,
                      answer.stResponseParam.stWishAchieveCount_Response.bWishAchieveCount);
              }},
             {WISH_LEAST_COUNT,
              [](auto& answer) {
                  pool()->UpdateLeastWishCount(answer.stResponseParam.stLeastWishCount_Response.iLeastWishCount);
              }}},
    .refused = refused};

}  // namespace

void WishlistHandler::getWishInfo(uint64_t uid) {
    askAndWait<Wish_Request>(
        WISH_FETCH, [uid](Wish_Request& request) { request.stRequestParam.stWishInfo_Request.ullUid = uid; });
}

void WishlistHandler::getFriendWishInfo(int friendType) {
    askAndWait<Wish_Request>(WISH_FETCH_FRIENDS, [friendType](Wish_Request& request) {
        request.stRequestParam.stWishFriend_Request.bFriendType = static_cast<uint8_t>(friendType);
    });
}

void WishlistHandler::addWish(const std::vector<CSWishInfo>& wishes) {
    if (wishes.empty()) return;
    askAndWait<Wish_Request>(WISH_ADD, [&wishes](Wish_Request& request) {
        AddWish_Request& list = request.stRequestParam.stAddWish_Request;
        list.wNumber = static_cast<uint16_t>(std::min(wishes.size(), std::size(list.astWishInfoList)));
        std::copy_n(wishes.begin(), list.wNumber, list.astWishInfoList);
    });
}

void WishlistHandler::delWish(int index) {
    askAndWait<Wish_Request>(WISH_DELETE, [index](Wish_Request& request) {
        request.stRequestParam.stDelWish_Request.bIndex = static_cast<uint8_t>(index);
    });
}

void WishlistHandler::awardWish(int index) {
    askAndWait<Wish_Request>(WISH_AWARD, [index](Wish_Request& request) {
        request.stRequestParam.stAwardWish_Request.bIndex = static_cast<uint8_t>(index);
    });
}

void WishlistHandler::achieveWish(const CSWishInfo& wish) {
    askAndWait<Wish_Request>(WISH_ACHIEVE, [&wish](Wish_Request& request) {
        CSWishInfo& asked = request.stRequestParam.stAchieveWish_Request.stWishInfo;
        asked = wish;
        asked.ullSendUid = UserData::g_UserId;
    });
}

void WishlistHandler::fetchWishSend(uint64_t uid, int offset) {
    askAndWait<Wish_Request>(WISH_FETCH_LOG, [=](Wish_Request& request) {
        request.stRequestParam.stFetchWishSend_Request = {.ullUid = uid, .wOffset = static_cast<uint16_t>(offset)};
    });
}

void WishlistHandler::getAchieveCount() {
    ask<Wish_Request>(WISH_ACHIEVE_COUNT);
}
