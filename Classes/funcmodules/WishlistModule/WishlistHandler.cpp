/*
 * Hands each answer about wishes to the pool, chosen by its command. Rows that take only the
 * answer find all they need in it; the others also look at what was asked, either for a value from
 * the request or to check isHere(). Refused requests go to refused() instead.
 */
#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/WishlistModule/WishlistMgr.h"

using namespace PelkoProtocol;

namespace {

// The server has refused a wish: the slots show again what it has.
Refusal refused(const Wish_Response& answer, const Asked&) {
    // Only adding has something to take back in the pool; after other refused commands it is left
    // as it is.
    if (answer.bCommand == WISH_ADD) pool()->addFailed();
    return Refusal::tell;
}

const Answers<Wish_Response> answers{
    .rows = {{WISH_FETCH,
              [](const Wish_Response& answer, const Asked& asked) {
                  // The answer is dropped unless isHere() holds, as it is for awards and the log.
                  if (asked.isHere()) pool()->UpdateWishData(answer.stResponseParam.stWishInfo_Response);
              }},
             {WISH_FETCH_FRIENDS,
              [](const Wish_Response& answer, const Asked& asked) {
                  // The kind of friends is read from the request that this answer belongs to, and
                  // passed along with the list.
                  pool()->UpdateWishFriendsList(
                      asked.request<Wish_Request>().stRequestParam.stWishFriend_Request.bFriendType,
                      answer.stResponseParam.stWishFriend_Response);
              }},
             {WISH_ADD, [](auto&) { pool()->addWishSuccess(); }},
             {WISH_DELETE,
              [](auto& answer) { pool()->delWishSuccess(answer.stResponseParam.stDelWish_Response.bIndex); }},
             {WISH_AWARD,
              [](const Wish_Response&, const Asked& asked) {
                  // The index comes from the request here, whereas for WISH_DELETE it comes from
                  // the answer.
                  if (asked.isHere())
                      pool()->awardWishSuccess(
                          asked.request<Wish_Request>().stRequestParam.stAwardWish_Request.bIndex);
              }},
             {WISH_ACHIEVE,
              [](const Wish_Response& answer, const Asked& asked) {
                  // The count is updated first, so that achieveWishSuccess already works with the
                  // new one.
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
                  // This goes to the main window's button and leaves the pool alone; the count
                  // itself is passed as the visibility of the mark.
                  MainUIMgr::getInstance()->setNewVisible(
                      MAINUI_BUTTON_WISHPOOL,
                      answer.stResponseParam.stWishAchieveCount_Response.bWishAchieveCount);
              }},
             {WISH_LEAST_COUNT,
              [](auto& answer) {
                  // The same count that WISH_ACHIEVE brings along, here as the answer to a request
                  // of its own.
                  pool()->UpdateLeastWishCount(answer.stResponseParam.stLeastWishCount_Response.iLeastWishCount);
              }}},
    .refused = refused};

}  // namespace
