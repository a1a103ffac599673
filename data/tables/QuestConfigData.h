#pragma once

#include <string>

#include "data/Table.h"
#include "data/tables/Quests.records.h"

// The quests, how they follow each other, and what guests get instead.
class QuestConfigData {
public:
    // -2 when there are two heads of the main chain.
    int Load();

    // The quest. A guest gets his own variant, where there is one.
    const tagQuest_Client* GetQuestCfgByID(int id) const;
    // Makes the variants for guests. Called when guest mode begins.
    void initGuestModeQuest();
    void setGuestMode(bool isGuest) { isGuest_ = isGuest; }

    // The first quest of the main chain, or 0, and those of the branches.
    int getMainHeadID() const { return mainHead_; }
    const std::vector<int>& getBranchHeadIDs() const { return branchHeads_; }
    // Appends the quests that this one opens.
    void GetPostQuestID(int id, std::vector<int>& ids) const;

    static bool isTimeLimitContinueQuest(int type) { return type >= 13 && type <= 17; }
    static bool isMonthQuest(int type) { return type == 18; }
    // The ids of that type's quests in ascending order. Null when there are none.
    const std::vector<int>* getTimeContinueQuestByType(int type) const;

    // Empty when the kind of condition has no icon.
    std::string GetQuestNodeIconName(int nodeType) const;
    const tagQuestAccCondition_Client* getAccConditionCfgByID(int id) const { return conditions_.find(id); }
    int getAccConditionCount() const { return conditions_.byKey().size(); }
    int getArrowIDByQuestID(int questId) const;

private:
    bool findChains();
    tagQuest_Client guestVariant(tagQuest_Client quest, const tagGuestQuest_Client& change) const;

    tables::Table<tagQuest_Client> quests_;
    tables::Table<tagQuestNodeIcon_Client> icons_;
    tables::Table<tagGuestQuest_Client> guestChanges_;
    tables::Table<tagQuestAccCondition_Client> conditions_;
    tables::Table<tagQuestGuideArrow_Client> arrows_;
    std::map<int, tagQuest_Client> guestQuests_;
    bool isGuest_ = false;

    int mainHead_ = 0;
    std::vector<int> branchHeads_;
    std::map<int, std::vector<int>> followers_;  // in the file's order
    std::map<int, std::vector<int>> timeLimited_;
};
