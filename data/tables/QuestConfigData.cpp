/*
 * Loads the quest tables and works out from the quest rows which quests start a chain, which
 * follow another and which belong to the time-limited types. Guest variants are altered copies
 * that initGuestModeQuest builds from the loaded tables, so it has to run after Load. Lookups by
 * id try those copies first while the guest flag is set, then fall back to the table.
 */
#include "data/tables/QuestConfigData.h"

#include "data/ConfigMgr.h"
#include "data/tables/DescriptionConfigData.h"
#include "engine/core/Log.h"
#include "protocol/Letters.h"

int QuestConfigData::Load() {
    if (const int code = quests_.load()) {
        engine::log("Load quest config failed: %d.", code);
        return -1;
    }
    if (!findChains()) return -2;
    if (const int code = icons_.load()) {
        engine::log("Load quest config failed: %d.", code);
        return -1;
    }
    return tables::load(guestChanges_, conditions_, arrows_);
}

bool QuestConfigData::findChains() {
    constexpr int mainChain = 1, branchChain = 2;
    mainHead_ = 0;
    branchHeads_.clear();
    followers_.clear();
    timeLimited_.clear();
    for (const auto& quest : quests_.inFileOrder()) {
        // Stands apart from the chain test below, so a time-limited quest with a predecessor is
        // recorded in both maps.
        if (isTimeLimitContinueQuest(quest.bType)) timeLimited_[quest.bType].push_back(quest.iID);
        // A predecessor outranks the type: even a quest of the main chain counts as a head only
        // when iPreQuestID is 0.
        if (quest.iPreQuestID) {
            followers_[quest.iPreQuestID].push_back(quest.iID);
        } else if (quest.bType == branchChain) {
            branchHeads_.push_back(quest.iID);
        } else if (quest.bType == mainChain) {
            if (mainHead_) {
                engine::log("Too many main quest head: %d, %d.", mainHead_, quest.iID);
                return false;
            }
            mainHead_ = quest.iID;
        }
    }
    // Ids were collected in file order, so 31, 12 becomes 12, 31 here.
    for (auto& [type, ids] : timeLimited_) std::ranges::sort(ids);
    return true;
}

const tagQuest_Client* QuestConfigData::GetQuestCfgByID(int id) const {
    if (isGuest_) {
        const auto variant = guestQuests_.find(id);
        if (variant != guestQuests_.end()) return &variant->second;
    }
    return quests_.find(id);
}

void QuestConfigData::initGuestModeQuest() {
    guestQuests_.clear();
    for (const auto& quest : quests_.byKey()) {
        for (int i = 0; i < quest.bNodeNum; ++i) {
            const tagGuestQuest_Client* change = guestChanges_.find(quest.astNode[i].wNodeType);
            // The first node that has a change decides the whole variant; changes for later nodes
            // of the same quest are ignored.
            if (!change) continue;
            guestQuests_[quest.iID] = guestVariant(quest, *change);
            break;
        }
    }
}

// Works on a copy, so the table's row stays as loaded. Id, type and predecessor are kept, which
// leaves the quest's place in its chain unchanged. When the mode is neither of the two, or the
// referenced quest is missing, the copy comes back unaltered.
tagQuest_Client QuestConfigData::guestVariant(tagQuest_Client quest, const tagGuestQuest_Client& change) const {
    constexpr int fromQuest = 1, fromText = 2;
    const tagQuest_Client* other = change.iMode == fromQuest ? GetQuestCfgByID(change.iRefID) : nullptr;
    if (other) {
        std::ranges::copy(other->szDesc, quest.szDesc);
        std::ranges::copy(other->astNode, quest.astNode);
        std::ranges::copy(other->astReward, quest.astReward);
        quest.bNodeNum = other->bNodeNum;
        quest.bRewardNum = other->bRewardNum;
        quest.iNpcID = other->iNpcID;
    }
    if (change.iMode == fromText) {
        const char* text = config<DescriptionConfigData>().getStringByStringID(change.iRefID);
        // Clearing the array first leaves no tail of the old text behind a shorter new one.
        std::ranges::fill(quest.szDesc, '\0');
        std::ranges::copy(firstBytes(text, sizeof quest.szDesc - 2), quest.szDesc);
    }
    return quest;
}

void QuestConfigData::GetPostQuestID(int id, std::vector<int>& ids) const {
    const auto found = followers_.find(id);
    if (found != followers_.end()) ids.insert(ids.end(), found->second.begin(), found->second.end());
}

const std::vector<int>* QuestConfigData::getTimeContinueQuestByType(int type) const {
    const auto found = timeLimited_.find(type);
    return found == timeLimited_.end() ? nullptr : &found->second;
}

std::string QuestConfigData::GetQuestNodeIconName(int nodeType) const {
    const tagQuestNodeIcon_Client* icon = icons_.find(nodeType);
    return icon ? std::string("questIcon/") + icon->szIcon + ".png" : "";
}

int QuestConfigData::getArrowIDByQuestID(int questId) const {
    const tagQuestGuideArrow_Client* arrow = arrows_.find(questId);
    return arrow ? arrow->iArrowID : 0;
}
