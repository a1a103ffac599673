/*
 * Keeps the server's picture of the player's quests and works out which may be asked for next.
 * Completed quests are a bitmap and running ones a short list, both replaced as a whole when the
 * server tells them. From these, acceptable walks each chain in the quest table past its completed
 * quests, and mayBegin tests the first one that isn't done.
 */
#include "Classes/funcmodules/QuestModule/QuestLog.h"

#include <algorithm>
#include <utility>

#include "Classes/funcmodules/QuestModule/QuestDisplayInfo.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/QuestConfigData.h"

using namespace PelkoProtocol;

namespace {

constexpr size_t mostQuests = 20, mostBranches = 18;

}  // namespace

void QuestLog::set(const QuestInfo& info) {
    completed_ = info.stCompletedQuestList;
    running_ = info.stQuestProgressList;
    known_ = true;
}

const QuestProgress* QuestLog::find(int questId) const {
    const auto found = std::ranges::find(running(), questId, &QuestProgress::iQuestID);
    return found == running().end() ? nullptr : &*found;
}
QuestProgress* QuestLog::find(int questId) {
    // The cast is sound because this object isn't const here, and it spares a second search.
    return const_cast<QuestProgress*>(std::as_const(*this).find(questId));
}

bool QuestLog::isCompleted(int questId) const {
    // Bit 0 stands for quest 300000. Quest 300013 gives bit 13, which is byte 1, bit 5. IDs
    // outside the bitmap count as not completed.
    const int bit = questId - 300000;
    if (bit < 0 || bit >= static_cast<int>(8 * std::size(completed_.szQuestCompleteBitmap))) return false;
    return completed_.szQuestCompleteBitmap[bit / 8] >> bit % 8 & 1;
}

int QuestLog::statusOf(const QuestProgress& quest) {
    const tagQuest_Client* record = config<QuestConfigData>().GetQuestCfgByID(quest.iQuestID);
    if (!record) return tagQuestDisplayInfo::unknown;
    // One node short of its number keeps the quest running; a quest without nodes is ready at
    // once.
    for (int i = 0; i < record->bNodeNum; ++i) {
        if (quest.astNodeProgress[i].iBigProgressValue < record->astNode[i].iNeedNum) {
            return tagQuestDisplayInfo::running;
        }
    }
    return tagQuestDisplayInfo::ready;
}

std::vector<int> QuestLog::openNodes(const QuestProgress& quest, int condition) {
    std::vector<int> nodes;
    const tagQuest_Client* record = config<QuestConfigData>().GetQuestCfgByID(quest.iQuestID);
    // Yields indexes into the nodes, not IDs. A quest that the table doesn't have gives an empty
    // list.
    for (int i = 0; record && i < record->bNodeNum; ++i) {
        if (record->astNode[i].wNodeType == condition &&
            quest.astNodeProgress[i].iBigProgressValue < record->astNode[i].iNeedNum) {
            nodes.push_back(i);
        }
    }
    return nodes;
}

std::vector<int> QuestLog::acceptable(const std::set<int>& owned) const {
    // Before the first answer the empty log would make finished quests look new, so nothing is
    // offered.
    if (!known_ || running().size() >= mostQuests) return {};
    constexpr int mainChain = 1, firstBranch = 301164;
    const auto& quests = config<QuestConfigData>();
    const auto isBranch = [](const QuestProgress& quest) {
        const tagQuest_Client* record = config<QuestConfigData>().GetQuestCfgByID(quest.iQuestID);
        return record && record->bType != mainChain;
    };
    const auto runningBranches = static_cast<size_t>(std::ranges::count_if(running(), isBranch));

    std::vector<int> found, branches;
    follow(quests.getMainHeadID(), owned, found);
    std::vector<int> heads = quests.getBranchHeadIDs();
    // Puts the chain that starts with 301164 ahead, and leaves the others in the table's order.
    std::ranges::stable_partition(heads, [](int id) { return id == firstBranch; });
    for (int head : heads) {
        if (branches.size() + runningBranches > mostBranches) break;
        follow(head, owned, branches);
    }
    found.insert(found.end(), branches.begin(), branches.end());
    // Cuts the list to the free places. With 17 quests running and 5 found, 3 stay; branches go
    // first, as they stand at the end.
    found.resize(std::min(found.size(), mostQuests - running().size()));
    return found;
}

// Follows a chain of completed quests, and adds to `found` those that may begin next.
void QuestLog::follow(int questId, const std::set<int>& owned, std::vector<int>& found) const {
    const tagQuest_Client* record = questId > 0 ? config<QuestConfigData>().GetQuestCfgByID(questId) : nullptr;
    // A running quest ends the walk, since what follows it must wait. So does a VIP level that is
    // too low, even if the quest is completed.
    if (!record || record->iNeedVipLevel > player()->getCurVipLevel() || find(questId)) return;
    if (!isCompleted(questId)) {
        if (mayBegin(*record, owned)) found.push_back(questId);
        return;
    }
    std::vector<int> next;
    config<QuestConfigData>().GetPostQuestID(questId, next);
    // A completed quest can have several successors, and each opens a path of its own.
    for (int id : next) follow(id, owned, found);
}

bool QuestLog::mayBegin(const tagQuest_Client& quest, const std::set<int>& owned) const {
    if (quest.iPreQuestID && !isCompleted(quest.iPreQuestID)) return false;
    if (quest.iNeedLevel > player()->getCurLevel()) return false;
    const tagQuestAccCondition_Client* condition =
        quest.iAccConditionID ? config<QuestConfigData>().getAccConditionCfgByID(quest.iAccConditionID) : nullptr;
    // Without a condition, the earlier quest and the level decide alone.
    if (!condition) return true;
    constexpr int absent = 0, present = 1;
    // A condition can also demand that a thing is missing: bHave 0 fails once the player owns it,
    // and bHave 1 fails until then. Every thing must match.
    return std::ranges::all_of(std::span(condition->astThing, condition->bNum), [&](const tagQuestThing& thing) {
        return thing.bHave == (owned.contains(thing.iThingID) ? present : absent);
    });
}
