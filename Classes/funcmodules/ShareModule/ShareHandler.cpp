/*
 * Sends two messages about sharing: one asks the server to pass something on to a friend, the
 * other reports a number for its statistics. A share answer, which nothing waits for, only tells
 * the player that it has been sent.
 */
#include "Classes/funcmodules/ShareModule/ShareHandler.h"

#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/ShareModule/Share.records.h"
#include "data/TextNumbers.h"
#include "data/player/DataManager.h"
#include "protocol/Notices.records.h"

using namespace PelkoProtocol;
using GamePlay::MessageManager;

namespace {

const Answers<Share_Response> answers{.rows = {{0, [](auto&) { tell(texts::hasBeenSent); }}},
                                      .isWaitedFor = false};

}  // namespace

void ShareHandler::SendShareRequest(int feedType, uint64_t uid, int textIndex) {
    MessageManager::GetInstance()->Ask<Share_Request>([=](Share_Request& request) {
        put(request.szAccessToken, DataManager::getInstance()->accessToken);
        request.iType = feedType;
        // Only the number of the text travels, not its words.
        request.iSummaryIndex = textIndex;
        request.ullFriendUID = uid;
    });
}

void ShareHandler::SendReportRequest(int kind) {
    MessageManager::GetInstance()->Ask<StatReport_Notify>(
        [kind](StatReport_Notify& report) { report.bCommand = static_cast<uint8_t>(kind); });
}
