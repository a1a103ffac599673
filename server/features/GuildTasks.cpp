// What the guild works at together: tasks for all, and reward tasks, whose red packets members take from each
// other.
#include <algorithm>
#include <random>
#include <span>
#include <utility>
#include <vector>

#include "data/ParameterNumbers.h"
#include "engine/device/TimeUtility.h"
#include "server/Attributes.h"
#include "server/Guild.h"
#include "server/Mail.h"
#include "server/Tables.h"
#include "server/Today.h"
#include "server/Warehouse.h"

using namespace PelkoProtocol;
using server::Call;

namespace server::guildTasks {

// What the task with that number asks for this week: something that grows on everybody's fields.
int goodsOf(const Call& call, int number) {
    constexpr int firstCrop = 211001, simpleCrops = 4;
    // Week 10 gives task 1 (10 + 1) % 4 = 3, so 211004, and task 2 (10 + 2) % 4 = 0, so 211001.
    // Two tasks with neighbouring numbers thus ask for different goods.
    return firstCrop + (static_cast<int>(weekOf(call.now)) + number) % simpleCrops;
}

// Begins the tasks of a week. What the player has brought this week counts in any guild that he is in.
void beginTasks(const Call& call, GuildTaskState& state) {
    state.stTasks.bTaskCount = state.bShares = 2;
    for (int id = 1; id <= state.bShares; id++) {
        // Id and goods are set, but dwTaskData and dwTaskAwardFlag stay as they are. After joining
        // another guild mid-week that keeps what the player has brought and taken; after a change
        // of week tasksOf() has already cleared them.
        GuildTaskOneInfo& task = state.stTasks.astGuildTaskOneInfo[id - 1];
        task.iTaskId = id;
        task.iTaskTargetItemId = goodsOf(call, id);
        state.astShares[id - 1] = {.iTaskId = id};
    }
}

// Whoever has joined since the week began helps, too.
void addMembers(GuildTaskMemberInfo& shares, const GuildHome& guild) {
    // Whoever is listed once stays listed until the shares are begun anew. When the array is full,
    // further members are left out.
    for (const GuildMemberDetailInfo& member : std::span(guild.astMember, guild.bMembers)) {
        const std::span known(shares.astTaskMemberInfo, shares.bTaskMemberCount);
        if (known.size() == std::size(shares.astTaskMemberInfo)) return;
        if (!std::ranges::count(known, member.ullMemberUid, &TaskMemberInfo::ullMemberUid))
            shares.astTaskMemberInfo[shares.bTaskMemberCount++] = {.ullMemberUid = member.ullMemberUid};
    }
}

// The highest stage of this task that has paid the player in that week.
uint8_t& paidStage(Call& call, const GuildTaskOneInfo& task, uint32_t week) {
    // Kept with the player and not with the guild's tasks, so that a stage that has paid him
    // doesn't pay again in another guild in the same week.
    auto& paid = call.player.state<GuildTaskPay>();
    if (std::exchange(paid.dwWeek, week) != week) std::ranges::fill(paid.stage, 0);
    return paid.stage[task.iTaskId - 1];
}

// Each stage that all members reach together brings something to the guild, and to every member.
void payStages(Call& call, const GuildTaskOneInfo& task, int before, uint32_t week) {
    const auto& stages = server::tables().guildTaskStages;
    // Stages are paid one by one from the first above `before`: when the sum jumps from stage 1 to
    // stage 3, stages 2 and 3 both pay. If no new stage is reached, the loop doesn't run.
    const int reached = stages.getCurrentAwardID(task.iTaskId, task.iGuildTaskData);
    for (int stage = stages.getCurrentAwardID(task.iTaskId, before) + 1; stage <= reached; ++stage) {
        const auto* row = stages.getGuildTaskAllAwardInfo(task.iTaskId, stage);
        server::guildGains(call, row->dwGuildActivity, row->dwGuildExp);
        uint8_t& paid = paidStage(call, task, week);
        const std::vector<tagGeneralThing> things(row->astItem, row->astItem + row->bItemNum);
        if (stage > paid && !things.empty()) sendMail(call, MailKind::guildTask, 0, things);
        paid = std::max(paid, static_cast<uint8_t>(stage));
    }
}

// The other members bring a little each day: this is what they have by the time `when`. The stages that they reach
// pay the player, too, unless `pays` is false.
void othersBring(Call& call, GuildTaskState& state, uint32_t when, bool pays) {
    for (int i = 0; i < state.bShares; ++i) {
        GuildTaskOneInfo& task = state.stTasks.astGuildTaskOneInfo[i];
        GuildTaskMemberInfo& shares = state.astShares[i];
        // The sum is built anew from the shares, so calling this twice at the same time changes
        // nothing more. The old sum shows whether something has been added.
        const int before = std::exchange(task.iGuildTaskData, 0);
        for (TaskMemberInfo& share : std::span(shares.astTaskMemberInfo, shares.bTaskMemberCount)) {
            // The others' shares follow from the day alone: with dayOfWeek() at 5 and uid 1004,
            // where 1004 % 3 = 2, the share is 5 * 3 = 15. The player's is what he has really
            // brought.
            share.dwTaskData = share.ullMemberUid == call.player.uid()
                                   ? task.dwTaskData
                                   : server::dayOfWeek(when) * static_cast<uint32_t>(1 + share.ullMemberUid % 3);
            task.iGuildTaskData += static_cast<int>(share.dwTaskData);
        }
        if (pays && task.iGuildTaskData > before) payStages(call, task, before, weekOf(when));
    }
}

// Sends the player by letter what he has earned with last week's tasks and hasn't taken.
void sendAwardsLeft(Call& call, const GuildTaskInfo& tasks) {
    const auto& awards = server::tables().guildTaskAwards;
    std::vector<tagGeneralThing> left;
    for (const GuildTaskOneInfo& task : std::span(tasks.astGuildTaskOneInfo, tasks.bTaskCount)) {
        for (int id = 1; const auto* stage = awards.getGuildTaskPersonAwardInfo(task.iTaskId, id); ++id) {
            // Bit id - 1 is the one that takeAward() sets. With flag 5, binary 101, stages 1 and 3
            // are taken, and stage 2 is sent if he has brought enough for it.
            const bool isLeft =
                static_cast<int>(task.dwTaskData) >= stage->iLow && !(task.dwTaskAwardFlag >> (id - 1) & 1);
            if (isLeft) left.insert(left.end(), stage->astItem, stage->astItem + stage->bItemNum);
        }
    }
    server::sendLeftBehind(call, left);
}

// The guild's tasks. They begin anew each week.
GuildTaskState& tasksOf(Call& call, bool pays = true) {
    // The tasks are brought up to date whenever somebody asks for them, so the handlers come here
    // before they read or change anything. The result refers to the stored state, and changes to
    // it last.
    GuildTaskState& state = server::guildLife(call).stTasks;
    const GuildHome* const guild = server::ownGuild(call);
    const uint32_t week = weekOf(call.now);
    if (const uint32_t last = std::exchange(state.dwWeek, week); last != week) {
        // The last second of the old week. othersBring() thus reckons with that week's last day,
        // and the stages are paid for the old week and not for the new one.
        const int64_t sunday = firstMonday + (last + 1) * secondsAWeek - 1;
        othersBring(call, state, static_cast<uint32_t>(sunday), pays);
        const GuildTaskInfo before = std::exchange(state.stTasks, {});
        // With no shares, beginTasks() below sets up the new week. Without a guild they stay
        // empty, and othersBring() has nothing to do.
        state.bShares = 0;
        sendAwardsLeft(call, before);
    }
    if (guild) {
        if (!state.bShares) beginTasks(call, state);
        for (GuildTaskMemberInfo& shares : std::span(state.astShares, state.bShares)) addMembers(shares, *guild);
    }
    othersBring(call, state, call.now, pays);
    return state;
}

// Points into the state, so that submit() and takeAward() change the stored task. Null when there
// is none with that id.
GuildTaskOneInfo* taskWithId(GuildTaskState& state, int id) {
    const std::span tasks(state.stTasks.astGuildTaskOneInfo, state.stTasks.bTaskCount);
    const auto task = std::ranges::find(tasks, id, &GuildTaskOneInfo::iTaskId);
    return task == tasks.end() ? nullptr : &*task;
}

// False when the player lacks them.
bool takeGoods(Call& call, int item, uint32_t count) {
    Warehouse warehouse(call);
    const auto had = static_cast<uint32_t>(std::max(0, warehouse.count(item)));
    // A wish for 0 is refused as well. Past this test count is no more than `had`, which came from
    // an int, so the negative number below fits.
    if (!count || had < count) return false;
    warehouse.add(item, -static_cast<int>(count));
    warehouse.tellChanges();
    return true;
}

// The tasks' window shows the time from `iNowTime` until the end that the table names, which lies many years
// ahead. So it is told a time from which it is as long until then as it really is until the end of this week.
int32_t clockOfTasks(Call& call) {
    std::time_t end = 0;
    const auto* row = server::tables().guildTasks.getGuildTaskInfoByTaskID(1);
    if (row) TesselLib::CTimeUtility::ConvertTimeStringToUnixTime(row->szEndTime, end);
    // A day into the week 604800 - 86400 = 518400 seconds are left, so the time told is that much
    // before the table's end and the window shows six days.
    return static_cast<int32_t>(end - (secondsAWeek - (call.now - firstMonday) % secondsAWeek));
}

void tasks(Call& call, const GuildCS_Request&, GuildCS_Response& response) {
    response.stResponse.stTaskInfoGuildCSRsp = {.stGuildTaskInfo = tasksOf(call).stTasks,
                                                .iNowTime = clockOfTasks(call)};
}

void shares(Call& call, const GuildCS_Request& request, GuildCS_Response& response) {
    const GuildTaskState& state = tasksOf(call);
    const std::span known(state.astShares, state.bShares);
    const auto found = std::ranges::find(known, request.stRequest.stTaskMemberInfoGuildCSReq.iTaskId,
                                         &GuildTaskMemberInfo::iTaskId);
    if (found == known.end())
        response.iResult = refused;
    else
        response.stResponse.stTaskMemberInfoGuildCSRsp.stGuildTaskMemberInfo = *found;
}

void submit(Call& call, const GuildCS_Request& request, GuildCS_Response& response) {
    const TaskSubmitGuildCSReq& wish = request.stRequest.stTaskSubmitGuildCSReq;
    GuildTaskOneInfo* const task = taskWithId(tasksOf(call), wish.iTaskId);
    // takeGoods() stands last because it takes the goods away: it runs once the task and its goods
    // are right. If the player lacks them, nothing has changed.
    if (!task || task->iTaskTargetItemId != wish.iTargetItemId ||
        !takeGoods(call, wish.iTargetItemId, wish.dwTargetItemCount)) {
        response.iResult = refused;
        return;
    }
    // Both are raised, as othersBring() takes dwTaskData for the player's share and would come to
    // the same sum.
    task->dwTaskData += wish.dwTargetItemCount;
    task->iGuildTaskData += static_cast<int>(wish.dwTargetItemCount);
    response.stResponse.stTaskSubmitGuildCSRsp = {.iTaskId = task->iTaskId,
                                                  .iGuildTaskData = task->iGuildTaskData,
                                                  .dwTaskAwardFlag = task->dwTaskAwardFlag,
                                                  .dwTaskData = task->dwTaskData};
    server::guildGains(call, static_cast<int>(wish.dwTargetItemCount), 0);
    // tasksOf() has already paid for the sum before this delivery. With 18 before and 7 brought,
    // the stages above 18 up to 25 are paid here.
    payStages(call, *task, task->iGuildTaskData - static_cast<int>(wish.dwTargetItemCount), weekOf(call.now));
}

void takeAward(Call& call, const GuildCS_Request& request, GuildCS_Response& response) {
    const TaskAwardGuildCSReq& wish = request.stRequest.stTaskAwardGuildCSReq;
    GuildTaskOneInfo* const task = taskWithId(tasksOf(call), wish.iTaskId);
    const auto* stage =
        server::tables().guildTaskAwards.getGuildTaskPersonAwardInfo(wish.iTaskId, wish.iTargetAwardId);
    // The bit stays 0 when the table has no such stage, and the test of it then keeps stage->iLow
    // from being read through a null pointer.
    const uint32_t bit = stage ? 1u << (wish.iTargetAwardId - 1) : 0;
    if (!task || !bit || static_cast<int>(task->dwTaskData) < stage->iLow || task->dwTaskAwardFlag & bit) {
        response.iResult = refused;
        return;
    }
    // sendAwardsLeft() reads the same flag at the end of the week, so what is taken here isn't
    // sent by letter.
    task->dwTaskAwardFlag |= bit;
    TaskAwardGuildCSRsp& told = response.stResponse.stTaskAwardGuildCSRsp;
    told = {
        .iTaskId = wish.iTaskId, .iTargetAwardId = wish.iTargetAwardId, .dwTaskAwardFlag = task->dwTaskAwardFlag};
    for (const auto& item : std::span(stage->astItem, stage->bItemNum)) {
        const auto id = static_cast<int>(item.dwItemID), count = static_cast<int>(item.dwItemNum);
        give(call, id, count);
        told.astAwardItemInfo[told.bAwardCount++] = {.iItemId = id, .iItemValue = count};
    }
}

// --- Reward tasks. One runs at a time.

constexpr int publicationsADay = 2, anHour = 3600;

const tagGuildTaskOffer_Client* rowOf(const GuildOfferTaskOneInfo& offer) {
    return server::tables().guildTasks.getGuildRewardTaskCfgById(offer.iTaskId);
}

bool awaitsPacket(const GuildOfferTaskOneInfo& offer) {
    const auto* const row = rowOf(offer);
    return row && offer.iGuildTaskData >= row->dwNeedNum && !offer.bHaveSendHongbao;
}

// When the goods are complete at the end of the hour, the task stays until tomorrow, so that its red packet can
// still be sent.
uint32_t endOf(const GuildTaskState& state) {
    // The hour and 86400 - 3600 = 82800 seconds more make a day from publication. As soon as the
    // packet is sent, awaitsPacket() is false and the end falls back to the hour.
    return state.dwOfferEnd + (awaitsPacket(state.stOffer) ? server::secondsADay - anHour : 0);
}

int parameter(int number) {
    return server::tables().parameters.getParaConfigByID(number);
}

void othersTake(Call& call);

// False when there are too many packets already.
bool hangPacket(Call& call, GuildTaskState& state) {
    constexpr int untilOthersCome = 3;
    // Tested before the offer is marked, so that it still awaits its packet when there was no
    // room.
    if (state.bPackets == std::size(state.astPacket)) return false;
    const int count = parameter(parameters::diamondPackets) + parameter(parameters::goldPackets);
    state.stOffer.bHaveSendHongbao = 1;
    state.stOffer.bLeastHongbaoCount = static_cast<uint8_t>(count);
    // Poster and time together are what takePacket() finds a packet by. New ones go to the end, so
    // the last is the newest.
    state.astPacket[state.bPackets++] = {
        .stPacket = {.ullPostUid = call.player.uid(), .dwPostTime = call.now, .iLeastCount = count}};
    server::writeOnBoard(call, {.ullFromUid = call.player.uid(), .bSceneChatType = GUILD_LINE_TASK});
    call.later(untilOthersCome, othersTake);
    return true;
}

// The other members bring something for the reward task every two minutes.
void othersHelp(Call& call, GuildTaskState& state) {
    constexpr uint32_t pause = 120, eachTime = 5;
    GuildOfferTaskOneInfo& offer = state.stOffer;
    const auto* const row = offer.ullPubUid ? rowOf(offer) : nullptr;
    if (!row) return;
    const uint32_t begin = state.dwOfferEnd - anHour, passed = std::min<uint32_t>(call.now - begin, anHour);
    // The division comes first, so goods arrive in steps: after 119 seconds none, after 600
    // seconds 600 / 120 * 5 = 25, after the full hour 150, each time on top of the player's own.
    const auto brought = static_cast<int>(offer.dwTaskData + passed / pause * eachTime);
    // std::min stops at what the task needs. std::max keeps the sum from falling, as it would
    // after submitOffer() has filled it at once.
    offer.iGuildTaskData = std::max(offer.iGuildTaskData, std::min(brought, static_cast<int>(row->dwNeedNum)));
    // Has to follow the lines above, since endOf() depends on whether the goods are complete by
    // now.
    if (endOf(state) > call.now) return;
    // If the player, still in a guild, hasn't sent the packet by the end, it is hung for him. Then
    // the offer is emptied, and ullPubUid = 0 lets publish() begin the next.
    if (awaitsPacket(offer) && server::ownGuild(call)) hangPacket(call, state);
    offer = {};
}

GuildTaskState& offerOf(Call& call) {
    // Brings the reward task up to date, like tasksOf(), which it runs first. The old packets go
    // before othersHelp(), which may need the room for a new one.
    GuildTaskState& state = tasksOf(call);
    if (isNewDay(call, state.dwDay)) {
        state.bPublished = 0;
        // Packets that the player hasn't taken are kept for a day.
        GuildTaskPacket* const end = state.astPacket + state.bPackets;
        const auto isOver = [&call](const GuildTaskPacket& one) {
            return one.bIsTaken || one.stPacket.dwPostTime + server::secondsADay <= call.now;
        };
        state.bPackets = static_cast<uint8_t>(std::remove_if(state.astPacket, end, isOver) - state.astPacket);
    }
    othersHelp(call, state);
    state.stOffer.bPubCount =
        static_cast<uint8_t>(publicationsADay - std::min<int>(state.bPublished, publicationsADay));
    state.stOffer.iLeftTime = state.stOffer.ullPubUid ? static_cast<int>(endOf(state) - call.now) : 0;
    return state;
}

void fetchOffer(Call& call, const GuildCS_Request&, GuildCS_Response& response) {
    response.stResponse.stOfferTaskInfoGuildCSRsp.stGuildOfferTaskOneInfo = offerOf(call).stOffer;
}

void publish(Call& call, const GuildCS_Request&, GuildCS_Response& response) {
    GuildTaskState& state = offerOf(call);
    const bool isPossible =
        server::ownGuild(call) && !state.stOffer.ullPubUid && state.bPublished < publicationsADay;
    const int diamonds = server::tables().parameters.getParaConfigByID(parameters::rewardTaskPrice);
    response.iResult = isPossible ? pay(call, server::diamonds, diamonds) : refused;
    if (response.iResult) return;
    // Raised before it serves as the task's id, so the day's tasks are 1 and 2.
    state.bPublished++;
    state.dwOfferEnd = call.now + anHour;
    state.stOffer = {.ullPubUid = call.player.uid(),
                     .iTaskId = state.bPublished,
                     .iTaskTargetItemId = goodsOf(call, state.bPublished)};
    response.stResponse.stOfferTaskPublishGuildCSRsp.stGuildOfferTaskOneInfo = offerOf(call).stOffer;
}

// Takes the player's share of the reward task. His friends then bring all the rest at once.
void submitOffer(Call& call, const GuildCS_Request& request, GuildCS_Response& response) {
    const OfferTaskSubmitGuildCSReq& wish = request.stRequest.stOfferTaskSubmitGuildCSReq;
    GuildOfferTaskOneInfo& offer = offerOf(call).stOffer;
    const auto* row = rowOf(offer);
    // The limit holds for everything the player has brought to this task, not for one delivery:
    // with a limit of 10 and 6 brought, 5 more are refused.
    const bool isPossible = offer.ullPubUid && row && offer.iTaskId == wish.iTaskId &&
                            offer.iTaskTargetItemId == wish.iTargetItemId &&
                            offer.iGuildTaskData < row->dwNeedNum &&
                            offer.dwTaskData + wish.dwTargetItemCount <= static_cast<uint32_t>(row->dwPersonLimit);
    if (!isPossible || !takeGoods(call, wish.iTargetItemId, wish.dwTargetItemCount)) {
        response.iResult = refused;
        return;
    }
    offer.dwTaskData += wish.dwTargetItemCount;
    offer.iGuildTaskData = row->dwNeedNum;
    // Complete goods without a packet move the end by 23 hours, so the time left is asked for
    // again.
    response.stResponse.stOfferTaskSubmitGuildCSRsp = {.iTaskId = offer.iTaskId,
                                                       .iGuildTaskData = offer.iGuildTaskData,
                                                       .dwTaskData = offer.dwTaskData,
                                                       .iLeftTime = offerOf(call).stOffer.iLeftTime};
}

// --- The red packets of reward tasks.

std::span<GuildTaskPacket> packetsOf(Call& call) {
    GuildTaskState& state = offerOf(call);
    return {state.astPacket, state.bPackets};
}

HongbaoFlowInfo takeFrom(GuildTaskPacket& packet, uint64_t uid, uint32_t now) {
    // Asked before the share and the taker are counted, for packetHoldsDiamonds() gets the takers
    // so far and the shares that are still there.
    const bool isGold =
        !server::packetHoldsDiamonds({packet.astTaker, packet.bTakers}, parameter(parameters::diamondPackets),
                                     packet.stPacket.iLeastCount, now);
    packet.stPacket.iLeastCount--;
    const HongbaoFlowInfo taken{.ullMemberUid = uid,
                                .iItemType = isGold ? server::gold : server::diamonds,
                                .iItemValue = parameter(isGold ? parameters::goldEach : parameters::diamondsEach)};
    // With a full list the taker still gets his share but isn't listed.
    if (packet.bTakers < std::size(packet.astTaker)) packet.astTaker[packet.bTakers++] = taken;
    return taken;
}

// Two of the other members do, each time others.
void othersTake(Call& call) {
    constexpr size_t quick = 2;
    const auto packets = packetsOf(call);
    const GuildHome* const guild = server::ownGuild(call);
    if (packets.empty() || !guild) return;
    std::vector<uint64_t> there;
    for (const GuildMemberDetailInfo& member : std::span(guild->astMember, guild->bMembers)) {
        if (member.bIsOnline && member.ullMemberUid != call.player.uid()) there.push_back(member.ullMemberUid);
    }
    std::ranges::shuffle(there, std::mt19937(call.now));
    // std::min keeps resize() from adding zero uids when fewer than two are there.
    there.resize(std::min(there.size(), quick));
    for (const uint64_t uid : there) takeFrom(packets.back(), uid, call.now);
}

// If the present task's packet has been sent, it is told as the present one. All others are the history.
void tellHistory(Call& call, OfferTaskHBHistoryGuildCSRsp& told) {
    told.bType = GUILD_HONGBAO_TASK;
    const auto packets = packetsOf(call);
    const bool hasPresent = offerOf(call).stOffer.bHaveSendHongbao;
    for (const GuildTaskPacket& packet : packets) {
        // Overwritten in each round, so the newest packet remains. With three packets, the last of
        // them the present task's, astInfoList gets the first two.
        told.stCurrInfo = packet.stPacket;
        if (!hasPresent || &packet != &packets.back()) told.astInfoList[told.nNumber++] = packet.stPacket;
        if (packet.bIsTaken) told.astMyInfoList[told.nMyNumber++] = packet.stPacket;
    }
}

void postPacket(Call& call, const GuildCS_Request&, GuildCS_Response& response) {
    GuildTaskState& state = offerOf(call);
    // The request must come from the one who published, with complete goods and no packet sent
    // yet. hangPacket() comes last because it already changes the state.
    if (state.stOffer.ullPubUid != call.player.uid() || !awaitsPacket(state.stOffer) || !hangPacket(call, state)) {
        response.iResult = refused;
        return;
    }
    response.stResponse.stCommonSendHongbaoGuildCSRsp.bType = GUILD_HONGBAO_TASK;
    server::tellGuild(call, GUILD_OFFER_FETCH_HISTORY,
                      [&](auto& told) { tellHistory(call, told.stOfferTaskHBHistoryGuildCSRsp); });
}

void takePacket(Call& call, const GuildCS_Request& request, GuildCS_Response& response) {
    constexpr int packetsAreGone = 24048;  // about 24044, that of the tree, the game says nothing here
    const CommonRecvHongbaoGuildCSReq& wish = request.stRequest.stCommonRecvHongbaoGuildCSReq;
    const auto packets = packetsOf(call);
    const auto packet = std::ranges::find_if(packets, [&](const GuildTaskPacket& one) {
        return one.stPacket.ullPostUid == wish.ullPosterUid && one.stPacket.dwPostTime == wish.dwPostTime;
    });
    if (packet == packets.end() || packet->bIsTaken || packet->stPacket.iLeastCount <= 0) {
        response.iResult = packetsAreGone;
        return;
    }
    packet->bIsTaken = 1;
    GuildOfferTaskOneInfo& offer = offerOf(call).stOffer;
    // The newest packet belongs to the present task if that has sent one. Taking an older packet
    // leaves this mark alone, and guildNews() goes on telling of the task.
    if (offer.bHaveSendHongbao && &*packet == &packets.back()) offer.bHaveRecvHongbao = 1;
    const HongbaoFlowInfo taken = takeFrom(*packet, call.player.uid(), call.now);
    give(call, taken.iItemType, taken.iItemValue);
    response.stResponse.stCommonRecvHongbaoGuildCSRsp = {.bType = GUILD_HONGBAO_TASK,
                                                         .iHongbaoType = taken.iItemType,
                                                         .iHongbaoValue = taken.iItemValue,
                                                         .ullPosterUid = wish.ullPosterUid,
                                                         .dwPostTime = wish.dwPostTime};
    server::writeOnBoard(call, {.ullFromUid = call.player.uid(), .bSceneChatType = GUILD_LINE_TASK_PACKET});
}

void history(Call& call, const GuildCS_Request&, GuildCS_Response& response) {
    tellHistory(call, response.stResponse.stOfferTaskHBHistoryGuildCSRsp);
}

// Tells of the newest packet alone; without packets the answer has just its type.
void takers(Call& call, const GuildCS_Request&, GuildCS_Response& response) {
    CommonHongbaoFlowGuildCSRsp& told = response.stResponse.stCommonHongbaoFlowGuildCSRsp;
    told.bType = GUILD_HONGBAO_TASK;
    const auto packets = packetsOf(call);
    if (packets.empty()) return;
    told.bHongbaoFlowCount = packets.back().bTakers;
    std::copy_n(packets.back().astTaker, packets.back().bTakers, told.astHongbaoFlowInfo);
}

void dayLog(Call& call, const GuildCS_Request&, GuildCS_Response& response) {
    enum : int8_t { nextPacket = 0, taker = 1 };
    OfferTaskHBLogGuildCSRsp& told = response.stResponse.stOfferTaskHBLogGuildCSRsp;
    told.bType = GUILD_HONGBAO_TASK;
    for (const GuildTaskPacket& packet : packetsOf(call)) {
        // The list is flat: a node that begins a packet, then one for each of its takers. Two
        // packets with 2 and 1 takers make 0, 1, 1, 0, 1.
        told.astNodeList[told.nNodeCount++].chNodeType = nextPacket;
        for (const HongbaoFlowInfo& one : std::span(packet.astTaker, packet.bTakers)) {
            told.astNodeList[told.nNodeCount++] = {.chNodeType = taker,
                                                   .ullUid = one.ullMemberUid,
                                                   .iItemType = one.iItemType,
                                                   .iValue = one.iItemValue};
        }
    }
}

const Answer answers[] = {{GUILD_TASK_FETCH, tasks},
                          {GUILD_TASK_FETCH_MEMBERS, shares},
                          {GUILD_TASK_SUBMIT, submit},
                          {GUILD_TASK_TAKE_AWARD, takeAward},
                          {GUILD_OFFER_FETCH, fetchOffer},
                          {GUILD_OFFER_PUBLISH, publish},
                          {GUILD_OFFER_SUBMIT, submitOffer},
                          {GUILD_OFFER_SEND_PACKET, postPacket},
                          {GUILD_OFFER_TAKE_PACKET, takePacket},
                          {GUILD_OFFER_FETCH_HISTORY, history},
                          {GUILD_OFFER_FETCH_TAKERS, takers},
                          {GUILD_OFFER_FETCH_LOG, dayLog}};

}  // namespace server::guildTasks

// The player has just joined the guild: what its members reached before doesn't pay him.
void server::joinTasks(Call& call) {
    GuildTaskState& state = guildLife(call).stTasks;
    // Fields that aren't named here become zero: shares, offer and packets of the former guild are
    // gone. The week, the player's own counts and the day's publications stay, so a change of
    // guild doesn't renew them.
    state = {
        .dwWeek = state.dwWeek, .stTasks = state.stTasks, .dwDay = state.dwDay, .bPublished = state.bPublished};
    // The sum is stored without paying; later calls compare with it, so they pay for what comes on
    // top.
    guildTasks::tasksOf(call, false);
}

// Bit 0: a reward task runs, and the player hasn't taken from its packet yet; 1: he can; 2: the board tells of it.
int server::guildNews(Call& call) {
    const GuildTaskState& state = guildTasks::offerOf(call);
    const bool canTake = state.bPackets && !state.astPacket[state.bPackets - 1].bIsTaken;
    const bool isTaskNew = state.stOffer.ullPubUid && !state.stOffer.bHaveRecvHongbao;
    // A running task with an untaken packet gives 1 + 2 + 4 = 7, and after taking it 0. A task
    // without a packet, and with no older one to take, gives 1.
    return (isTaskNew ? 1 : 0) | (canTake ? 2 : 0) | (canTake ? 4 : 0);
}
