// The money tree, what the guild works for together, and red packets.

#include "Classes/framework/Requests.h"
#include "Classes/funcmodules/GuildModule/GuildHandler.h"
#include "Classes/funcmodules/GuildModule/GuildItemMgr.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/MainUIModule/GuildMainUI.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/PushModule/PushMgr.h"
#include "data/player/DataManager.h"
#include "protocol/ProduceState.h"

using namespace PelkoProtocol;

// --- The tree.

void GuildMgr::SendFetchTreeInfo() {
    // The plain requests for the tree carry no more than their command. What comes back is handled
    // by the function that `taskRows` names for the same command.
    askAndWait<GuildCS_Request>(GUILD_TREE_FETCH);
}
void GuildMgr::SendWaterTree(int waterId) {
    // The lambda holds `waterId` by reference, so it has to run before this method returns.
    askGuild(GUILD_TREE_WATER, [&](auto& request) { request.stTreeWaterGuildCSReq.iWaterId = waterId; });
}
void GuildMgr::SendHandUpRecv() {
    askAndWait<GuildCS_Request>(GUILD_TREE_TAKE_GOLD);
}
void GuildMgr::SendHongbao() {
    askAndWait<GuildCS_Request>(GUILD_TREE_SEND_PACKET);
}
void GuildMgr::SendHongbaoRecv() {
    askAndWait<GuildCS_Request>(GUILD_TREE_TAKE_PACKET);
}

// --- Tasks.

void GuildMgr::SendFetchTaskData() {
    askAndWait<GuildCS_Request>(GUILD_TASK_FETCH);
}
void GuildMgr::SendFetchGuildMemberTask(int taskId) {
    askGuild(GUILD_TASK_FETCH_MEMBERS,
             [&](auto& request) { request.stTaskMemberInfoGuildCSReq.iTaskId = taskId; });
}
void GuildMgr::SendFetchGuildTaskAward(int taskId, int stage) {
    // The server is told both the task and the stage, because one task has several awards. The
    // answer goes through `taskChanged`, as after handing in an item.
    askGuild(GUILD_TASK_TAKE_AWARD,
             [&](auto& request) { request.stTaskAwardGuildCSReq = {.iTaskId = taskId, .iTargetAwardId = stage}; });
}
void GuildMgr::SendSubmitTaskItem(int taskId, int itemId, int count) {
    askGuild(GUILD_TASK_SUBMIT, [&](auto& request) {
        // The count goes out unsigned, so callers must not pass less than 0: -1 would become
        // 4294967295. The braces replace the whole struct, so no field keeps an earlier value.
        request.stTaskSubmitGuildCSReq = {
            .iTaskId = taskId, .iTargetItemId = itemId, .dwTargetItemCount = static_cast<uint32_t>(count)};
    });
}

void GuildMgr::SendPublishGuildOfferTask() {
    askAndWait<GuildCS_Request>(GUILD_OFFER_PUBLISH);
}
void GuildMgr::SendFetchGuildOfferTaskInfo() {
    askAndWait<GuildCS_Request>(GUILD_OFFER_FETCH);
}
void GuildMgr::SendSubmitGuildOfferTask(int taskId, int itemId, int count) {
    askGuild(GUILD_OFFER_SUBMIT, [&](auto& request) {
        request.stOfferTaskSubmitGuildCSReq = {
            .iTaskId = taskId, .iTargetItemId = itemId, .dwTargetItemCount = static_cast<uint32_t>(count)};
    });
}
void GuildMgr::SendCommonHongbaoReq() {
    // The packet messages of the reward task name this type. The answers to sending a packet and
    // to fetching its takers are compared with it in `taskRows`, and other types are ignored
    // there.
    askGuild(GUILD_OFFER_SEND_PACKET,
             [](auto& request) { request.stCommonSendHongbaoGuildCSReq.bType = GUILD_HONGBAO_TASK; });
}
void GuildMgr::SendRecvCommonHongbaoReq(uint64_t poster, uint32_t time) {
    askGuild(GUILD_OFFER_TAKE_PACKET, [&](auto& request) {
        // A packet is named by who posted it and when, so both values must be handed back just as
        // the server gave them.
        request.stCommonRecvHongbaoGuildCSReq = {
            .bType = GUILD_HONGBAO_TASK, .ullPosterUid = poster, .dwPostTime = time};
    });
}
void GuildMgr::sendFetchRewardTaskInfo() {
    askGuild(GUILD_OFFER_FETCH_TAKERS,
             [](auto& request) { request.stCommonHongbaoFlowGuildCSReq.bType = GUILD_HONGBAO_TASK; });
}
void GuildMgr::sendFetchPacketLog() {
    askGuild(GUILD_OFFER_FETCH_LOG,
             [](auto& request) { request.stOfferTaskHBLogGuildCSReq.bType = GUILD_HONGBAO_TASK; });
}
void GuildMgr::SendHBHistoryReq() {
    // Goes out by `ask`, not by `askGuild` or `askAndWait` as the others do, and its answer is
    // listed under the notices in `taskRows`. Moving one without the other would part the request
    // from its handler.
    ask<GuildCS_Request>(GUILD_OFFER_FETCH_HISTORY, [](GuildCS_Request& request) {
        request.stRequest.stOfferTaskHBHistoryGuildCSReq.bType = GUILD_HONGBAO_TASK;
    });
}

// Without the list of members, that is fetched first, but only once; `membersKnown` then goes on.
void GuildMgr::tellOfTask() {
    constexpr int taskPosted = 9;
    constexpr size_t most = 20;
    // Clears the mark before anything else, so that `hasAsked` is true just for the second try. If
    // the list is still empty then, the method gives up instead of asking in a circle.
    const bool hasAsked = std::exchange(tellsOfTask_, false);
    const GuildData::Members& members = data_.getMyGuildMemberList();
    if (members.empty()) {
        if (hasAsked || !IsInGuild()) return;
        // The mark has to stand before the request goes out, since `membersKnown` does nothing
        // without it.
        tellsOfTask_ = true;
        return SendGetMemberGuildListCSReq(data_.myGuildId());
    }
    std::vector<uint64_t> uids;
    for (const GuildMemberDetailInfo& member : members) {
        // Takes the first members in the order of the list, up to the limit: of 35 members the
        // first 20 are told, of 12 all of them.
        if (uids.size() < most) uids.push_back(member.ullMemberUid);
    }
    PushMgr::GetInstance()->SendPushMsgReq(taskPosted, uids);
}

void GuildMgr::membersKnown() {
    // The list of members is fetched for other reasons, too. Without the mark each of those
    // answers would send a push message.
    if (tellsOfTask_) tellOfTask();
}

// --- Answers.

namespace {

void treeCame(const GuildCS_Response& answer) {
    // `showTreeAnew` gets no argument, so the new tree must be stored before it is called.
    guilds()->getPackets()->setTree(answer.stResponse.stTreeInfoGuildCSRsp.stGuildTreeDetailInfo);
    guilds()->showTreeAnew();
}

void watered(const GuildCS_Response& answer) {
    // Whether the player may water once more is the server's word, not counted here. The mark is
    // set before the tree shows the watering.
    guildScene()->SetGuildTreeItemStautus(TREE_CAN_WATER, answer.stResponse.stTreeWaterGuildCSRsp.bCanWater);
    guildScene()->WaterMoneyTreeItem();
}

void gotGold(const GuildCS_Response& answer) {
    const TreeRecvExpGuildCSRsp& gold = answer.stResponse.stTreeRecvExpGuildCSRsp;
    guildScene()->SetMoneyTreeExpTime(gold.iLeastTime);
    // The time above is set in any case, but the animation needs both some gold and the guild's
    // scene: an answer with 0 gold, or one that comes after the player has left, plays nothing.
    if (gold.iRecvGold > 0 && guilds()->isInGuildScene()) guilds()->ShowGuildGoldAnimationEffect(true);
}

// The tree bears red packets. Every member is told, wherever he is.
void packetsHang(const GuildCS_Response&) {
    constexpr int text = 302;
    tell(text);
    // A guest in another guild sees that guild's tree, which hasn't changed.
    if (!isAtHome() || (guilds()->isInGuildScene() && !guilds()->IsGuildMember())) return;
    // This is also reached outside a guild's scene, as long as `isAtHome` holds, so the marks are
    // right without the tree being in view. The answer to the player's own GUILD_TREE_SEND_PACKET
    // sets the first mark only; the refresh comes with this notice.
    guildScene()->SetGuildTreeItemStautus(TREE_PACKETS_SENT, 1);
    guildScene()->RefreshMoneyTreeStatus(STATE_TREE_RIPE);
}

void gotPacket(const GuildCS_Response& answer) {
    const RecvHongbaoGuildCSRsp& packet = answer.stResponse.stRecvHongbaoGuildCSRsp;
    guilds()->ShowGuildGetHongbaoWinDialog(packet.iHongbaoType, packet.iHongbaoValue);
    // Taking a packet leaves the tree ripe and only marks that this player has had his. The mark
    // comes before the refresh, as in `packetsHang`.
    guildScene()->SetGuildTreeItemStautus(TREE_PACKET_TAKEN, 1);
    guildScene()->RefreshMoneyTreeStatus(STATE_TREE_RIPE);
}

// These windows belong to the guild's scene, so they don't open for a player who has left it meanwhile.
void tasksCame(const GuildCS_Response& answer, const Asked& asked) {
    constexpr int noneText = 328;
    const TaskInfoGuildCSRsp& tasks = answer.stResponse.stTaskInfoGuildCSRsp;
    // The tasks are kept even if no window opens below, so the data is up to date for whoever
    // reads it next.
    guildData()->setGuildTaskInfo(tasks.stGuildTaskInfo);
    // A negative task id counts as no open window. So a request sent by itself only renews a
    // window that is still there, while one from the player may open it anew.
    const bool isClosed = asked.isByItself() && guilds()->getCurrentTaskID() < 0;  // since its window has asked
    if (!asked.isHere() || isClosed) return;
    // With 0 tasks there is a message instead of an empty window.
    if (tasks.stGuildTaskInfo.bTaskCount)
        guilds()->ShowGuildTaskDialog(true, tasks.iNowTime);
    else
        tell(noneText);
}

// A template, because the answers for an award and for a handed-in item are different types. Each
// needs an `iTaskId` and an `updataTaskInfo` that takes it. The data changes first, then the view
// of that one task.
template <class Change>
void taskChanged(const Change& change) {
    guildData()->updataTaskInfo(change);
    guilds()->showTaskAnew(change.iTaskId);
}

void rewardTaskCame(const GuildCS_Response& answer, const Asked& asked) {
    if (!asked.isHere()) return;
    const GuildOfferTaskOneInfo& task = answer.stResponse.stOfferTaskInfoGuildCSRsp.stGuildOfferTaskOneInfo;
    // A publisher of 0 means that no reward task is posted. Then the player gets the window to
    // publish one, with the count from the same answer.
    if (task.ullPubUid)
        guilds()->showGuildRewardTaskDialog(task);
    else
        guilds()->showRewardTaskPublishDialog(task.bPubCount);
}

void gotTaskPacket(const GuildCS_Response& answer) {
    const CommonRecvHongbaoGuildCSRsp& packet = answer.stResponse.stCommonRecvHongbaoGuildCSRsp;
    constexpr int hasPacket = 1;
    guilds()->ShowGuildGetHongbaoWinDialog(packet.iHongbaoType, packet.iHongbaoValue);
    guildData()->ResetCommonGuildNewBit(hasPacket);
    // There is no HUD until `showMainUI` has first created it, and a packet may be taken before
    // that.
    if (GuildMainUI* hud = guilds()->getMainUI()) hud->SetRewardTaskGet(false);
}

}  // namespace

// Ties each command to what is done with its answer. A handler takes `Asked` as a second argument
// where it matters how or where the player asked. A row with a command alone accepts the message
// and does nothing more.
GuildRows taskRows() {
    return {
        .answers =
            {{GUILD_TREE_FETCH, treeCame},
             {GUILD_TREE_WATER, watered},
             {GUILD_TREE_TAKE_GOLD, gotGold},
             {GUILD_TREE_SEND_PACKET, [](auto&) { guildScene()->SetGuildTreeItemStautus(TREE_PACKETS_SENT, 1); }},
             {GUILD_TREE_TAKE_PACKET, gotPacket},
             {GUILD_TASK_FETCH, tasksCame},
             {GUILD_TASK_FETCH_MEMBERS,
              [](auto& answer) {
                  // Stored first, since `showTaskMembersAnew` is called without the data.
                  guildData()->setGuildTaskMemberInfo(
                      answer.stResponse.stTaskMemberInfoGuildCSRsp.stGuildTaskMemberInfo);
                  guilds()->showTaskMembersAnew();
              }},
             {GUILD_TASK_TAKE_AWARD, [](auto& answer) { taskChanged(answer.stResponse.stTaskAwardGuildCSRsp); }},
             {GUILD_TASK_SUBMIT, [](auto& answer) { taskChanged(answer.stResponse.stTaskSubmitGuildCSRsp); }},
             {GUILD_OFFER_PUBLISH,
              [](const GuildCS_Response& answer, const Asked& asked) {
                  const auto& task = answer.stResponse.stOfferTaskPublishGuildCSRsp.stGuildOfferTaskOneInfo;
                  // The window depends on where the player is now, but the other members are told
                  // of the new task in either case.
                  if (asked.isHere()) guilds()->showGuildRewardTaskDialog(task);
                  guilds()->tellOfTask();
              }},
             {GUILD_OFFER_FETCH, rewardTaskCame},
             {GUILD_OFFER_FETCH_MEMBERS},
             {GUILD_OFFER_SUBMIT,
              [](auto& answer) {
                  guilds()->showRewardTaskProgress(answer.stResponse.stOfferTaskSubmitGuildCSRsp);
              }},
             {GUILD_OFFER_SEND_PACKET,
              [](auto& answer) {
                  // The answer serves packets of several types, and only the one for the reward
                  // task concerns this window.
                  if (answer.stResponse.stCommonSendHongbaoGuildCSRsp.bType == GUILD_HONGBAO_TASK)
                      guilds()->showRewardTaskPosted();
              }},
             {GUILD_OFFER_TAKE_PACKET, gotTaskPacket},
             {GUILD_OFFER_FETCH_TAKERS,
              [](auto& answer) {
                  const CommonHongbaoFlowGuildCSRsp& takers = answer.stResponse.stCommonHongbaoFlowGuildCSRsp;
                  // Takers and log end in the same window: both answers are turned into notes
                  // first, so the window needn't know which of them it shows.
                  if (takers.bType == GUILD_HONGBAO_TASK)
                      guilds()->showRewardTaskInfoDialog(GuildPackets::notesOf(takers));
              }},
             {GUILD_OFFER_FETCH_LOG,
              [](auto& answer) {
                  guilds()->showRewardTaskInfoDialog(
                      guilds()->getPackets()->notesOf(answer.stResponse.stOfferTaskHBLogGuildCSRsp));
              }}},
        .notices = {{GUILD_NOTIFY_TREE_PACKET, packetsHang},
                    {GUILD_NOTIFY_OFFER},
                    {GUILD_OFFER_FETCH_HISTORY,
                     [](auto& answer) {
                         // The history goes into the packets' store, from where `showPacketsAnew`
                         // can show it, so the order matters.
                         guilds()->getPackets()->setHistory(answer.stResponse.stOfferTaskHBHistoryGuildCSRsp);
                         guilds()->showPacketsAnew();
                     }}},
    };
}
