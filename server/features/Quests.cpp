// Quests, and rewards for spending.
#include "server/Quests.h"

#include <algorithm>
#include <optional>

#include "Classes/funcmodules/QuestModule/Quest.records.h"
#include "Classes/funcmodules/StudyModule/Study.records.h"
#include "server/Attributes.h"
#include "server/Chat.h"
#include "server/Days.h"
#include "server/Friends.h"
#include "server/Mail.h"
#include "server/Mall.h"
#include "server/Sea.h"
#include "server/Tables.h"
#include "server/Today.h"
#include "server/Town.h"

using namespace PelkoProtocol;
using server::Call;
using server::QuestWork;

namespace server::quests {

constexpr int day = 24 * 3600;

// Null for a number that the table doesn't know. Saved quests may have such numbers, so callers
// test the result before they use it.
const tagQuest_Client* row(int questId) {
    return server::tables().quests.GetQuestCfgByID(questId);
}

// The player's quests. In this record a time limit is the number of the day that ends it.
QuestInfo& quests(Call& call) {
    return call.player.state<QuestInfo>();
}
// The view has the length of the list at this moment. After `begin` or `remove` it is out of date
// and must be taken again.
std::span<QuestProgress> running(Call& call) {
    QuestProgressList& list = quests(call).stQuestProgressList;
    return {list.astQuestProgress, list.bQuestNumber};
}
// Null if the quest isn't running. The pointer leads into the player's own list, so changes
// through it last, but `remove` moves later quests under it.
QuestProgress* find(Call& call, int questId) {
    const auto found = std::ranges::find(running(call), questId, &QuestProgress::iQuestID);
    return found == running(call).end() ? nullptr : &*found;
}

// The later quests move down by one and keep their order. Removing the second of five moves the
// last three, and the count becomes 4. Afterwards `quest` points at its successor, or behind the
// end.
void remove(Call& call, QuestProgress* quest) {
    QuestProgressList& list = quests(call).stQuestProgressList;
    std::move(quest + 1, list.astQuestProgress + list.bQuestNumber, quest);
    --list.bQuestNumber;
}

// --- Counting what has been done.

bool isCompleted(Call& call, int questId) {
    // Numbers of quests start at 300000, and each has one bit. Quest 300013 has bit 13, which is
    // bit 5 of byte 1.
    const int bit = questId - 300000;
    return quests(call).stCompletedQuestList.szQuestCompleteBitmap[bit / 8] >> bit % 8 & 1;
}

void setCompleted(Call& call, int questId, bool isCompleted) {
    const int bit = questId - 300000, mask = 1 << bit % 8;
    uint8_t& byte = quests(call).stCompletedQuestList.szQuestCompleteBitmap[bit / 8];
    byte = static_cast<uint8_t>(isCompleted ? byte | mask : byte & ~mask);
}

// Empty for work that can't be read from the town and has to be counted as it is done.
std::optional<int> present(Call& call, const tagQuestNode& node) {
    return server::standing(call, static_cast<QuestWork>(node.wNodeType), node.iItemID);
}

void setProgress(QuestNodeProgress& progress, const tagQuestNode& node, int value) {
    // Progress never falls and stops at what is needed. With 3 of 5 reached, a value of 2 leaves
    // 3, and a value of 9 gives 5. That is why a building sold later takes nothing away.
    progress.iBigProgressValue = std::clamp(value, progress.iBigProgressValue, std::max(node.iNeedNum, 0));
    // The narrow field is a copy for the record. Decisions are made with the big one, since 16
    // bits end at 32767.
    progress.nProgressValue = static_cast<int16_t>(progress.iBigProgressValue);
}

// What he may have done just before a quest asks for it, and can't do again: today's hearts are taken, the friends
// who wanted help have it, the fleet has sailed, he follows everybody already, and the bubble was a gift.
std::optional<int> doneBefore(Call& call, const tagQuestNode& node) {
    constexpr int fewEnoughForADay = 5;
    const auto work = static_cast<QuestWork>(node.wNodeType);
    if (work == QuestWork::addFriend) return server::friendsMade(call);
    if (work == QuestWork::buy) return server::hasBubbleFrom(call, node.iItemID);
    // Larger amounts get no credit for what was done today. Friends and bubbles are asked about
    // before this limit, so it doesn't apply to them.
    if (node.iNeedNum > fewEnoughForADay) return {};
    const server::Today today(call);
    if (work == QuestWork::heartsOfFriends) return today.times(server::Daily::heartsOfFriends);
    if (work == QuestWork::helpFriends) return today.times(server::Daily::helpWithProduction);
    if (work == QuestWork::joinFleet) return today.times(server::Daily::fleets);
    return {};
}

// What is there before the quest comes counts, and so do his first voyage and what he has done in his first mall
// by then, a step ahead of its quests. Each later one is work of its own, so `present` doesn't know them.
std::optional<int> presentAtBeginning(Call& call, const tagQuestNode& node) {
    const auto work = static_cast<QuestWork>(node.wNodeType);
    const auto hasServed = [&call] { return server::Malls(call).state().dwServed > 0; };
    if (work == QuestWork::fillShelves && (server::hasFullMall(call) || hasServed())) return 1;
    if (work == QuestWork::greetCustomers && node.iNeedNum == 1 && hasServed()) return 1;
    if (work == QuestWork::setSail && node.iNeedNum == 1 && server::hasSailed(call)) return 1;
    // This tests whether there is an answer, not whether it is above 0: a count of 0 is returned,
    // too, and `present` isn't asked.
    if (const auto done = doneBefore(call, node)) return done;
    return present(call, node);
}

// Values are set and not added, and `setProgress` never lowers them, so this may run at every
// fetch without counting anything twice.
void countWhatStands(Call& call, QuestProgress& quest) {
    const tagQuest_Client* record = row(quest.iQuestID);
    for (int i = 0; record && i < record->bNodeNum; ++i) {
        const tagQuestNode& node = record->astNode[i];
        if (const auto value = presentAtBeginning(call, node)) setProgress(quest.astNodeProgress[i], node, *value);
    }
}

bool isDone(const QuestProgress& quest) {
    const tagQuest_Client* record = row(quest.iQuestID);
    for (int i = 0; record && i < record->bNodeNum; ++i) {
        if (quest.astNodeProgress[i].iBigProgressValue < record->astNode[i].iNeedNum) return false;
    }
    // A quest without a row is never done, while one whose row has no nodes is done at once.
    return record;
}

// --- Notices about quests.

int32_t today(const Call& call) {
    // Days are counted from the zero of the clock. At 200000 seconds it is day 2.
    return static_cast<int32_t>(call.now / day);
}

// Works on a copy, because the stored limit must stay the number of a day. The game gets the
// seconds until midnight instead: at 200000 that is 59200. A 0 means no limit and stays 0.
QuestProgressList told(Call& call) {
    QuestProgressList list = quests(call).stQuestProgressList;
    for (QuestProgress& quest : std::span(list.astQuestProgress, list.bQuestNumber)) {
        if (quest.iLeftTime) quest.iLeftTime = static_cast<int32_t>(day - call.now % day);
    }
    return list;
}

QuestInfo all(Call& call) {
    return {.stCompletedQuestList = quests(call).stCompletedQuestList, .stQuestProgressList = told(call)};
}

void tellProgress(Call& call) {
    call.tell(Quest_Notify{.stQuestProgressList = told(call)});
}

// --- Beginning.

void begin(Call& call, const tagQuest_Client& record) {
    QuestProgressList& list = quests(call).stQuestProgressList;
    // The caller must have checked `hasRoom`, as the list isn't tested here. The whole slot is
    // overwritten next, so nothing of a removed quest shines through.
    QuestProgress& quest = list.astQuestProgress[list.bQuestNumber++];
    quest = {.iQuestID = record.iID, .bNodeNumber = record.bNodeNum};
    countWhatStands(call, quest);
}

bool hasRoom(Call& call) {
    return running(call).size() < std::size(quests(call).stQuestProgressList.astQuestProgress);
}

// Doesn't ask whether the quest is running already: `accept` looks for that first.
bool mayBegin(Call& call, const tagQuest_Client& record) {
    return hasRoom(call) && !isCompleted(call, record.iID) &&
           (!record.iPreQuestID || isCompleted(call, record.iPreQuestID)) &&
           attribute(call.player, server::level) >= record.iNeedLevel;
}

// Goods come from workshops alone, and he may never have built theirs, or have sold it.
bool canMakeGoodsFor(Call& call, int questId) {
    const tagQuest_Client* const record = row(questId);
    Town town(call);
    const auto canBeMade = [&town](const tagQuestNode& node) {
        if (node.wNodeType != static_cast<int>(QuestWork::produce)) return true;
        return std::ranges::any_of(town.buildings(), [&node](const OneBuildingInfo& building) {
            const tagBuilding_Client* const workshop = buildingRow(building.dwID);
            // Only the first output of a building's row is compared. Any building in town with
            // that output will do, whatever it is making now.
            return workshop && workshop->astOutput[0].dwItemID == node.iItemID;
        });
    };
    return record && std::ranges::all_of(std::span(record->astNode, record->bNodeNum), canBeMade);
}

// Each day brings the next quest of the series. If the last one isn't done by midnight, it goes on for another
// day, unless it asks for goods that nothing in town makes; if it is done but not collected, it stays beside the
// next one.
void bringTodaysQuest(Call& call) {
    constexpr int series = 13;
    const auto isOfToday = [&call](const QuestProgress& quest) { return quest.iLeftTime > today(call); };
    // Backwards, because `remove` moves the later quests down: those still to be visited keep
    // their places.
    for (size_t i = running(call).size(); i-- > 0;) {
        QuestProgress& quest = running(call)[i];
        if (!quest.iLeftTime || isOfToday(quest) || isDone(quest)) continue;
        if (canMakeGoodsFor(call, quest.iQuestID)) {
            // The limit is the day that ends the quest, so on day 20 it becomes 21, and
            // `isOfToday` holds until midnight.
            quest.iLeftTime = today(call) + 1;
        } else {
            remove(call, &quest);
        }
    }
    const std::vector<int>* ids = server::tables().quests.getTimeContinueQuestByType(series);
    const uint32_t last = quests(call).stCompletedQuestList.dwLastCompleteTime;
    // One quest a day: nothing new comes while one of today is running, or after one was completed
    // today. A quest that is done but was left over from an earlier day doesn't count as today's
    // and doesn't stop the next one.
    if (!ids || std::ranges::any_of(running(call), isOfToday) || static_cast<int32_t>(last / day) == today(call)) {
        return;
    }
    // The next quest in the series that suits the player's level: later ones pay better, and take the place of the
    // first ones. After the last one the series begins anew.
    const int level = attribute(call.player, server::level), outgrown = (level - 10) / 2;
    const auto isNext = [&](int id) {
        return !isCompleted(call, id) && !find(call, id) && level >= row(id)->iNeedLevel &&
               row(id)->iNeedLevel > outgrown && canMakeGoodsFor(call, id);
    };
    auto next = std::ranges::find_if(*ids, isNext);
    if (next == ids->end()) {
        // Forgets that the series was completed, so that the same search can find its first quests
        // again. One that is still waiting to be collected is passed over by `find`.
        for (const int id : *ids) setCompleted(call, id, false);
        next = std::ranges::find_if(*ids, isNext);
    }
    // Even a fresh series may have nothing suitable, for example if no workshop makes the goods.
    // Then the day brings no quest.
    if (next == ids->end() || !hasRoom(call)) return;
    begin(call, *row(*next));
    // `begin` leaves the limit at 0, which would make this an ordinary quest. The new one is the
    // last in the list.
    running(call).back().iLeftTime = today(call) + 1;
}

// At midnight a player who is still there gets the next quest.
void newDay(Call& call) {
    bringTodaysQuest(call);
    tellProgress(call);
    server::keepGoals(call);
}

// Older towns: a quest may have moved to a later level, or behind another one, since the player got it. What it
// asks for may not be open to him yet. Those of a day follow no other.
void letEarlyOnesWait(Call& call) {
    const auto isBegun = [](const QuestProgress& quest) {
        // Looks at all the places for nodes, also those that the quest doesn't use: `begin` has
        // set them to 0.
        return std::ranges::any_of(quest.astNodeProgress, &QuestNodeProgress::iBigProgressValue);
    };
    const auto isEarly = [&](const QuestProgress& quest) {
        const tagQuest_Client* const record = row(quest.iQuestID);
        if (!record || isDone(quest)) return false;
        const bool follows = record->iPreQuestID && !quest.iLeftTime;
        // A level that is too low sends a quest away even if it has been begun. A missing earlier
        // quest does so only if there is no progress to lose. Quests that are done stay, so that
        // their reward can be collected.
        return record->iNeedLevel > attribute(call.player, server::level) ||
               (follows && !isCompleted(call, record->iPreQuestID) && !isBegun(quest));
    };
    for (size_t i = running(call).size(); i-- > 0;) {
        if (isEarly(running(call)[i])) remove(call, &running(call)[i]);
    }
}

// --- Answers.

void fetch(Call& call, const Quest_Request&, Quest_Response& response) {
    // What stands is counted first, since a quest that is done by it must not be sent away as too
    // early. Today's quest comes last and can use the room that has become free.
    for (QuestProgress& quest : running(call)) countWhatStands(call, quest);
    letEarlyOnesWait(call);
    bringTodaysQuest(call);
    response.stResponseParam.stFetchQuestInfo = all(call);
}

void accept(Call& call, const Quest_Request& request, Quest_Response& response) {
    const int questId = request.stRequestParam.iAcceptQuestID;
    const tagQuest_Client* record = row(questId);
    if (!find(call, questId)) {  // a second request changes nothing
        if (record && mayBegin(call, *record)) {
            begin(call, *record);
        } else {
            response.wResult = refused;
        }
    }
    response.stResponseParam.stAcceptQuestInfo = all(call);
}

void complete(Call& call, const Quest_Request& request, Quest_Response& response) {
    const int questId = request.stRequestParam.iCompleteQuestID;
    QuestProgress* quest = find(call, questId);
    // Refuses quests that aren't running, so a second request for the same reward finds nothing to
    // collect.
    if (!quest || !isDone(*quest)) {
        response.wResult = refused;
        return;
    }
    CompletedQuestList& completed = quests(call).stCompletedQuestList;
    setCompleted(call, questId, true);
    // It was done on its own day: the next one comes tomorrow.
    if (quest->iLeftTime > today(call)) completed.dwLastCompleteTime = call.now;
    remove(call, quest);
    const tagQuest_Client& record = *row(questId);
    give(call, {record.astReward, record.bRewardNum});
    response.stResponseParam.stCompleteQuestInfo = all(call);
}

void click(Call& call, const Quest_Request& request, Quest_Response& response) {
    const int questId = request.stRequestParam.iClickQuestID;
    if (QuestProgress* quest = find(call, questId)) quest->bClicked = 1;
    response.stResponseParam.iClickQuestID = questId;
}

void pay(Call& call, const Quest_Request& request, Quest_Response& response) {
    const PayCondReq& wish = request.stRequestParam.stPayCondReq;
    QuestProgress* quest = find(call, wish.iPayQuestID);
    const tagQuest_Client* record = quest ? row(wish.iPayQuestID) : nullptr;
    // The index comes from the request and is compared with the table's number of nodes before it
    // is used.
    const tagQuestNode* node =
        record && wish.bCondIndex < record->bNodeNum ? &record->astNode[wish.bCondIndex] : nullptr;
    // Set in advance for the two early returns. After them the result of the payment replaces it.
    response.wResult = refused;
    // A price of 0 means that this condition can't be bought.
    if (!node || !node->wQuickPrice) return;
    QuestNodeProgress& progress = quest->astNodeProgress[wish.bCondIndex];
    if (progress.iBigProgressValue >= node->iNeedNum) return;
    response.wResult = server::pay(call, server::diamonds, node->wQuickPrice);
    // Anything but 0 means that the payment failed. The progress then stays as it was, and the
    // game gets the reason.
    if (response.wResult) return;
    setProgress(progress, *node, node->iNeedNum);
    tellProgress(call);
    response.stResponseParam.stPayCondRsp = {.iPayQuestID = wish.iPayQuestID, .bCondIndex = wish.bCondIndex};
}

// The game reports what only it can see: mostly that a window was opened.
void finish(Call& call, const Quest_Request& request, Quest_Response& response) {
    constexpr int seenByGame[] = {11, 12, 14, 23,  25,  28,  29,  35,  36, 37,
                                  38, 39, 69, 108, 109, 113, 122, 123, 124};
    const int type = request.stRequestParam.stFinishCondReq.nFinishType;
    // Other kinds of work are counted where the server sees them happen, so a report of one
    // changes nothing, though the answer repeats its number.
    if (std::ranges::count(seenByGame, type)) server::didWork(call, static_cast<QuestWork>(type));
    response.stResponseParam.stFinishCondRsp.nFinishType = static_cast<int16_t>(type);
}

// Tells which of these things the player has.
void check(Call& call, const Business_SciTech_Request& request, Business_SciTech_Response& response) {
    constexpr int8_t isThere = 1, isMissing = 2;
    // The request's list is copied into the answer and then marked there, so the game gets its own
    // entries back in the same order.
    CheckItemList& list = response.stResponseParam.stCheckList = request.stRequestParam.stCheckList;
    const Belongings belongings(call);
    for (CheckItemFull& thing : std::span(list.astItemList, static_cast<size_t>(list.nNumber))) {
        const int count = belongings.count(static_cast<int>(thing.dwId));
        thing.chResult = count >= static_cast<int>(thing.dwCount) ? isThere : isMissing;
    }
}

// --- Tasks for spending.

enum TaskStatus : uint8_t { open = 1, ready = 2, collected = 3 };
constexpr int taskDays = 7;

std::vector<tagGeneralThing> rewardsOf(const DiscountTask& task) {
    const tagDiscount_Client* const record = server::tables().discounts.getDiscountCfgByID(task.iTaskID);
    if (!record) return {};
    std::vector<tagGeneralThing> things{{record->dwAwardItemID1, record->dwAwardItemNum1}};
    // The second reward is optional: 0 as its number means that there is none.
    if (record->dwAwardItemID2) things.push_back({record->dwAwardItemID2, record->dwAwardItemNum2});
    return things;
}

// The tasks for spending. They begin when the player first looks at them, and anew when all are over: whoever
// hasn't finished one goes on with it. In this record `iRestSecs` is the time at which they end.
DiscountTaskList& tasks(Call& call) {
    DiscountTaskList& list = call.player.state<DiscountTaskList>();
    const std::span known(list.astTaskList, list.bNumber);
    const auto runs = [&call](const DiscountTask& task) {
        return task.iRestSecs > static_cast<int32_t>(call.now);
    };
    // While one task still runs, the list stays as it is, with those that are ready or collected.
    // Past this line a new round begins.
    if (std::ranges::any_of(known, runs)) return list;
    std::vector<tagGeneralThing> left;
    for (const DiscountTask& task : known) {
        // Rewards that were earned but not collected are gathered before the loop below overwrites
        // their tasks. They are sent once the new round stands.
        if (task.chStatus == ready) std::ranges::copy(rewardsOf(task), std::back_inserter(left));
    }
    list.bNumber = 0;
    // Tasks are numbered from 1 without gaps: the first number without a row, or a full list, ends
    // the round.
    while (list.bNumber < std::size(list.astTaskList) &&
           server::tables().discounts.getDiscountCfgByID(list.bNumber + 1)) {
        DiscountTask& task = list.astTaskList[list.bNumber++];
        // The count has been raised already, so slot 0 gets task 1. The right side is built from
        // the old task before it is replaced: an unfinished one keeps its value, while others
        // begin at 0. The start value becomes 0, so what was kept counts in full.
        task = {.chStatus = open,
                .iTaskID = list.bNumber,
                .dwCurrValue = task.chStatus == open ? task.dwCurrValue : 0,
                .iRestSecs = static_cast<int32_t>(call.now) + taskDays * day};
    }
    server::sendLeftBehind(call, left);
    return list;
}

// Turns the stored time of the end into the seconds that are left, on a copy, so the state keeps
// its fixed end. A task that is over shows 0.
DiscountTaskList toldTasks(Call& call) {
    DiscountTaskList list = tasks(call);
    for (DiscountTask& task : std::span(list.astTaskList, list.bNumber)) {
        task.iRestSecs = std::max(task.iRestSecs - static_cast<int32_t>(call.now), 0);
    }
    return list;
}

void tellTasks(Call& call) {
    Quest_Response notice{.bCommand = QUEST_NOTIFY_DISCOUNT};
    notice.stResponseParam.stNotifyDiscountRsp = toldTasks(call);
    call.tell(notice);
}

void fetchTasks(Call& call, const Quest_Request&, Quest_Response& response) {
    response.stResponseParam.stFetchDiscountRsp = toldTasks(call);
}

void reward(Call& call, const Quest_Request& request, Quest_Response& response) {
    enum { done, isCollected, isUnknown, isUnfinished, isOver };
    uint8_t& result = response.stResponseParam.bRewardDiscountRsp;
    DiscountTaskList& list = tasks(call);
    const std::span all(list.astTaskList, list.bNumber);
    const auto task = std::ranges::find(all, request.stRequestParam.iRewardDiscountReq, &DiscountTask::iTaskID);
    // The order matters: a collected task isn't ready either, and would be called unfinished if
    // that were tested first.
    result = task == all.end()                                  ? isUnknown
             : task->chStatus == collected                      ? isCollected
             : task->chStatus != ready                          ? isUnfinished
             : task->iRestSecs < static_cast<int32_t>(call.now) ? isOver
                                                                : done;
    if (result != done) return;
    // From now on a repeated request ends at `isCollected`.
    task->chStatus = collected;
    give(call, rewardsOf(*task));
    tellTasks(call);
}

const Answer answers[] = {{QUEST_FETCH, fetch},
                          {QUEST_ACCEPT, accept},
                          {QUEST_COMPLETE, complete},
                          {QUEST_CLICK, click},
                          {QUEST_PAY_CONDITION, pay},
                          {QUEST_FINISH_CONDITION, finish},
                          {QUEST_FETCH_DISCOUNT, fetchTasks},
                          {QUEST_REWARD_DISCOUNT, reward},
                          {SCI_TECH_CHECK_LIST, check}};

}  // namespace server::quests

std::optional<int> server::standing(Call& call, QuestWork work, int thing) {
    // Only these three can be read from the town as it stands. Others return empty, which tells
    // `didWork` to add up instead.
    if (work != QuestWork::build && work != QuestWork::mansionLevel && work != QuestWork::enlargeTown) return {};
    Town town(call);
    if (work == QuestWork::enlargeTown) {
        int times = 0;
        const auto* size = tables().land.getExpandConfigByID(1);
        while (size && size->wWidth <= town.map().wMapWidth) size = tables().land.getExpandConfigByID(++times + 1);
        return times;
    }
    if (work == QuestWork::build) {
        return static_cast<int>(
            std::ranges::count(town.buildings(), static_cast<uint32_t>(thing), &OneBuildingInfo::dwID));
    }
    const auto mansion = std::ranges::find(town.buildings(), mansionId, &OneBuildingInfo::dwID);
    return mansion == town.buildings().end() ? 0 : mansion->wLevel;
}

void server::didWork(Call& call, QuestWork work, int thing, int count) {
    // Goals are counted first and in any case, even if no running quest asks for this work.
    countForGoals(call, work, thing, count);
    bool changed = false;
    for (QuestProgress& quest : quests::running(call)) {
        const tagQuest_Client* record = quests::row(quest.iQuestID);
        for (int i = 0; record && i < record->bNodeNum; ++i) {
            const tagQuestNode& node = record->astNode[i];
            // A 0 on either side fits everything: a node that names no thing takes any, and work
            // reported without a thing counts for nodes that name one.
            if (node.wNodeType != static_cast<int>(work) || (node.iItemID && thing && node.iItemID != thing))
                continue;
            QuestNodeProgress& progress = quest.astNodeProgress[i];
            // If the node names a thing, its pieces count. Otherwise `timesOf` decides how much
            // the work is worth.
            const int before = progress.iBigProgressValue, done = node.iItemID ? count : timesOf(work, count);
            // What stands in town wins over adding up. Otherwise 2 done before and 3 now make 5,
            // which `setProgress` cuts to 4 if 4 are needed.
            quests::setProgress(progress, node, quests::present(call, node).value_or(before + done));
            // Work beyond what is needed changes nothing, so the game gets no notice about it.
            changed |= progress.iBigProgressValue != before;
        }
    }
    if (changed) quests::tellProgress(call);
}

void server::bringQuestsAtMidnight(Call& call) {
    atMidnight(call, Daily::midnightQuests, quests::newDay);
}

void server::movedDiamonds(Call& call, DiamondsWay way, int count) {
    bool changed = false;
    // If the old round is over, this starts a new one first, and the diamonds count for that.
    DiscountTaskList& list = quests::tasks(call);
    for (DiscountTask& task : std::span(list.astTaskList, list.bNumber)) {
        const tagDiscount_Client* record = tables().discounts.getDiscountCfgByID(task.iTaskID);
        // Once a task is ready it takes no more diamonds, as only open ones are counted.
        if (!record || record->bKind != static_cast<int>(way) || task.chStatus != quests::open ||
            task.iRestSecs < static_cast<int32_t>(call.now)) {
            continue;
        }
        task.dwCurrValue += static_cast<uint32_t>(count);
        // Measured from the task's start value: with a start of 0 and 300 needed, 250 and then 60
        // make 310, and the task is ready.
        if (task.dwCurrValue - task.dwStartValue >= static_cast<uint32_t>(record->dwNeedValue))
            task.chStatus = quests::ready;
        changed = true;
    }
    if (changed) quests::tellTasks(call);
}
