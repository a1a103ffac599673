/*
 * Takes what the server sends about friends, neighbours and visits, and passes it to the managers
 * that keep or show it. Tables of Answers pair the commands of a message type with functions, and
 * some add a function that decides what a refusal leads to. Lists go mostly to FriendsMgr, while
 * data about single players also goes to HeadMgr. A visit has two paths: a quiet request only
 * refreshes the town on screen, and an ordinary one takes the player to the town. Visits refused
 * by a busy server are asked for again, counted in visitRetries, which visitRefused and
 * visitBegins share.
 */
#include "Classes/framework/Answers.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/ActivityModule/ActivityMgr.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/FriendsModule/Neighbors.records.h"
#include "Classes/funcmodules/FriendsModule/Visits.records.h"
#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/PeopleMgr.h"
#include "Classes/funcmodules/TradeModule/TradeMgr.h"
#include "Classes/middle/headMgr/HeadMgr.h"
#include "data/player/DataManager.h"
#include "platform/PlatformBridge.h"
#include "protocol/Notices.records.h"

using namespace PelkoProtocol;

namespace {

// --- Lists of friends, and data about players.

void platformFriendsCame(const AppFriendInfo_Response& answer) {
    const auto& list = answer.stAppFriendInfoRspParam.stFriendGameInfoRspParam;
    friends()->UpdataFriendGameInfo(list.wNumber, list.astAppFriendGameInfo);
    const bool knowsGender = player()->hasInitGender();
    // All three must hold: the list isn't empty, the player's gender is known, and the guide
    // allows it. The friends have been handed on by then.
    if (list.wNumber && knowsGender && guideAllows()) activities()->processInvite();
    friends()->visitFromPush();
}

void profilesCame(const AppFriendInfo_Response& answer) {
    const auto& list = answer.stAppFriendInfoRspParam.stFriendPlatformInfoRspParam;
    friends()->UpdateFriendPlatformInfo(list.wNumber, list.astAppFriendPlatformInfo);
    HeadMgr::getInstance()->onPlayerPlatformResponse(list.wNumber, list.astAppFriendPlatformInfo);
}

void snapshotsCame(const AppFriendInfo_Response& answer) {
    const auto& list = answer.stAppFriendInfoRspParam.stFriendSnapInfoRspParam;
    HeadMgr::getInstance()->onPlayerSnapInfoResponse(list.wNumber, list.astPlayerSnapInfo);
    friends()->onSnapInfoRsp(list.wNumber, list.astPlayerSnapInfo);
    const std::span players(list.astPlayerSnapInfo, list.wNumber);
    // The player's own snapshot may be among them. Its face is shown anew only after HeadMgr has
    // received the new data above.
    if (std::ranges::count(players, UserData::g_UserId, &PlayerSnapInfo::ullUid)) MainUIMgr::showNewFace();
}

void openIdCame(const AppFriendInfo_Response& answer) {
    const auto& list = answer.stAppFriendInfoRspParam.stFriendOpenIDInfoRspParam;
    // The request names a single uid, so a list of another length is dropped. This also keeps the
    // next line from reading an entry of an empty list.
    if (list.wNumber != 1) return;
    const OpenIDInfo& info = list.astOpenIDInfo[0];
    HeadMgr::getInstance()->UpdateSnapInfoOpenIDByUID(info.ullUid, info.szOpenID);
}

Refusal friendsRefused(const AppFriendInfo_Response& answer, const Asked& asked) {
    constexpr int busy = 10000, tokenIsOld = 10801, unreachable = 10904;
    // An old token is renewed and the player is still told, because 10801 isn't the busy code and
    // the next line returns.
    if (answer.wResult == tokenIsOld) Ovo_SorelRefreshToken();
    if (answer.wResult != busy) return Refusal::tell;
    // Only a busy server leads here. The command is taken from the request, and it decides whether
    // a retry is arranged: just the two lists of friends get one.
    const int command = asked.request<AppFriendInfo_Request>().bCommand;
    const bool isList = command == APPFRIEND_PLATFORM_FRIENDS || command == APPFRIEND_GAME_FRIENDS;
    if (!isList) return Refusal::keepQuiet;  // whoever needs it asks again
    // The player hears of the trouble only when askAgainLater declines, and then as 10904 instead
    // of the busy code.
    if (!friends()->askAgainLater(command)) AnswerSteps::tell(AppFriendInfo_Response::messageId, unreachable);
    return Refusal::keepQuiet;
}

const Answers<AppFriendInfo_Response> listAnswers{
    .rows = {{APPFRIEND_PLATFORM_FRIENDS, platformFriendsCame},
             {APPFRIEND_GAME_FRIENDS,
              [](auto& answer) {
                  friends()->UpdateGameFriendInfo(answer.stAppFriendInfoRspParam.stFriendGameFriendInfoRspParam);
                  friends()->visitFromPush();
              }}},
    .refused = friendsRefused};
// Nobody waits for these answers, so they don't end the waiting for another one.
const Answers<AppFriendInfo_Response> playerAnswers{
    .rows = {{APPFRIEND_PLATFORM_PROFILES, profilesCame},
             {APPFRIEND_SNAPSHOTS, snapshotsCame},
             {APPFRIEND_OPEN_IDS, openIdCame},
             {APPFRIEND_ONLINE,
              [](auto& answer) {
                  const auto& list = answer.stAppFriendInfoRspParam.stFriendOnlineInfoRspParam;
                  friends()->onlineInfoCame({list.astPlayerOnlineInfo, list.wNumber});
              }}},
    .refused = friendsRefused,
    .isWaitedFor = false};

// --- Game friends and the black list.

void friendAdded(const GameFriend_Response& answer) {
    // The count of hearts applies to the new friend's town alone. If the player is in another town
    // by now, storing it would overwrite the count of the town on screen.
    const AddGameFriendRsp& added = answer.stResponseParam.stAddGameFriendRsp;
    DataManager* const data = DataManager::getInstance();
    // The answer counts the hearts in the new friend's town.
    if (added.stAppFriendGameInfo.ullUid == data->getCurrentUid())
        data->getUserData()->setCanCollectHeartTimes(added.bCanCollectLoveNum);
    friends()->AddGameFriendResponse(added.stAppFriendGameInfo);
}

void blackListChanged(const GameFriend_Response&) {
    // The answer to a change isn't used to edit the list; the whole list is fetched again. It
    // arrives under GAME_FRIEND_BLACK_LIST, whose row asks for nothing more, so this can't go
    // round in circles.
    friends()->SendFetchBlackList();
}

const Answers<GameFriend_Response> gameFriendAnswers{
    {{GAME_FRIEND_DELETE,
      [](auto& answer) {
          friends()->DelGameFriendResponse(answer.stResponseParam.stDelGameFriendRsp.stAppFriendGameInfo);
      }},
     {GAME_FRIEND_ADD, friendAdded},
     {GAME_FRIEND_PAY_LIMIT,
      [](auto& answer) {
          friends()->UpdateGameFriendLimit(answer.stResponseParam.stPayGameFriendLimitRsp.bPayAddLimitTimes);
      }},
     {GAME_FRIEND_BLACK_ADD, blackListChanged},
     {GAME_FRIEND_BLACK_DELETE, blackListChanged},
     {GAME_FRIEND_BLACK_LIST,
      [](auto& answer) { friends()->UpdateBlackByMe(answer.stResponseParam.stListBlackListRsp); }}}};

// --- Players near by.

Refusal neighboursRefused(const LBS_Response& answer, const Asked&) {
    return answer.bCommand == LBS_FETCH_NEIGHBORS ? Refusal::tellAndAccept : Refusal::tell;
}

const Answers<LBS_Response> neighbourAnswers{
    .rows = {{LBS_FETCH_NEIGHBORS,
              [](auto& answer) { friends()->UpdateLBSFriendInfo(answer.stLBSRspParam.stLBSFetchNeighborRsp); }},
             {LBS_DELETE_POSITION, [](const LBS_Response&) { friends()->DelLBSInfoResponse(); }}},
    .refused = neighboursRefused};

// --- Visits.

int visitRetries = 0;

// On a new day the town is asked for only to tell how prosperous it is, and what the visitor can do and buy there
// now.
void dayBeganThere(const Visitor_Response& answer) {
    // The player may have moved on while the answer was under way. Unless the town is still the
    // current one and a visitor's scene is shown, its numbers would land in the wrong place.
    if (answer.ullUid != DataManager::getInstance()->getCurrentUid() || !townItems()->isVisitorScene()) return;
    const VisitOtherData& town = answer.stResponseVisitor.stVisitOtherData;
    const HelpList& helps = town.stBuildingAllInfo.stHelpList;
    player()->setCanCollectHeartTimes(town.bCanCollectLoveNum);
    // The new value is stored before the HUD is told to show the prosperity.
    player()->setCurProsperity(town.stBuildingAllInfo.iProsperity);
    friends()->GetFriendUI()->showProsperity();
    PeopleMgr::getInstance()->updateNPCHeartInfo(town.bCanCollectLoveNum);
    trade()->onFriendStall(town.stBuildingAllInfo.stStall);
    // The two pointers mark the part of the array in use: with wNumber 3 it covers entries 0 to 2.
    townItems()->UpdateBuildingSubStatus({helps.astHelp, helps.astHelp + helps.wNumber});
    townItems()->showMapItemsTop(true, true);
}

Refusal visitRefused(const Visitor_Response& answer, const Asked& asked) {
    constexpr int busy = 10000, mostRetries = 2;

    const uint64_t uid = asked.request<Visitor_Request>().ullUid;
    // A quiet request must come first: the player didn't ask for it, so its failure may not clear
    // the clouds, end a trade or send anyone home.
    if (asked.isQuiet()) return Refusal::keepQuiet;
    // The count is compared before it rises, so 0 and 1 each lead to another request and 2 gives
    // up: three busy answers in a row, starting from 0, end the visit. It rises only for a busy
    // answer to a request with a uid, as the earlier conditions cut the test short.
    if (answer.wResult == busy && uid && visitRetries++ < mostRetries) {
        FriendsMgr::SendVisitorRequest(uid);
        return Refusal::keepQuiet;
    }
    // Reached only when no retry was sent. During retries the clouds stay, since the visit is
    // still under way.
    MainUIMgr::getInstance()->ClearCloudEffect();
    trade()->setTradeStatus(false);
    // The player stays in the town on screen, so its HUD must lead to the guild of that town's owner again.
    DataManager* const data = DataManager::getInstance();
    if (!data->isAtHome()) data->SendRoleSnapInfoRequest(ROLE_SNAP_INFO_GUILD, data->getCurrentUid());
    // From a friend's mall the way home leads through that friend's town. As it can't be visited now, the player
    // goes straight home.
    if (SceneMgr::GetInstance()->getCurrentType() == SCENE_MALL && uid == data->getCurrentUid() &&
        !data->isAtHome())
        LoginMgr::GetInstance()->SendUserBuildingInfoRequest(false);
    return Refusal::tell;
}

void visitBegins(const Visitor_Response& town, const Asked& asked) {
    // Both kinds of request get the same answer, so only the request tells them apart. Without
    // this line a new day would count as a fresh arrival.
    if (asked.isQuiet()) return dayBeganThere(town);
    const uint64_t wanted = asked.request<Visitor_Request>().ullUid;
    if (wanted != town.ullUid) {  // an answer about another town than the one that was asked for
        // The answer is dropped in either case, but the clouds are cleared only if the request
        // named a town.
        if (wanted) MainUIMgr::getInstance()->ClearCloudEffect();
        return;
    }
    // An arrival gives the next visit its full number of retries.
    visitRetries = 0;
    friends()->arrived(town);
}

const Answers<Visitor_Response> visitAnswers{.rows = {{GETOPD_TOWN, visitBegins}}, .refused = visitRefused};

// --- What the server tells by itself.

const Answers<Reward_Nofity> rewardNotices{
    .rows = {{1,
              [](auto& notice) {
                  friends()->ProcessFriendRewardResponse(notice.stRewardNotifyParam.wPlatformFriendReward, false);
              }},
             {2,
              [](auto& notice) {
                  // The flag keeps the two kinds apart: true for game friends here, false for
                  // platform friends in row 1.
                  friends()->ProcessFriendRewardResponse(notice.stRewardNotifyParam.wGameFriendReward, true);
              }}},
    .isWaitedFor = false};

// The old ones stay until the new ones come, so that no face is empty meanwhile.
void snapshotsAreOld(const UpdateSnapInfo_Notify& notice) {
    // Only players HeadMgr already knows are asked for; for the others there is no old snapshot to
    // replace. The answers come in through snapshotsCame.
    for (const uint64_t uid : std::span(notice.uid, notice.wNumber))
        if (HeadMgr::getInstance()->getPlayerInfo(uid)) friends()->SendSnapRequest(uid);
}

void clothesChanged(const AvartarSnapInfo_Response& notice) {
    // Here the notice carries the new value itself, so it is written straight into the player's
    // data and no request is needed. Players HeadMgr doesn't know are skipped.
    for (const AvartarSnapInfo& changed : std::span(notice.astAvartarSnapInfo, notice.wNumber)) {
        if (auto* player = HeadMgr::getInstance()->getPlayerInfo(changed.ullUid))
            player->iAvartarID = changed.iAvartarID;
    }
}

// The server sends these notices unasked, so they must not end the waiting for the answer to some
// request.
const Answers<UpdateSnapInfo_Notify> snapshotNotices{.rows = {{0, snapshotsAreOld}}, .isWaitedFor = false};
const Answers<AvartarSnapInfo_Response> clothesNotices{.rows = {{0, clothesChanged}}, .isWaitedFor = false};

}  // namespace
