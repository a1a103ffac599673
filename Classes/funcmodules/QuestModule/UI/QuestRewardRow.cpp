/*
 * Fills up to three reward places with icon and amount, and hides those the quest has no reward
 * for.
 */
#include "Classes/funcmodules/QuestModule/UI/QuestRewardRow.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "data/tables/Quests.records.h"
#include "engine/core/Format.h"

namespace {

std::string countOf(const tagGeneralThing& thing) {
    // For this item the number is a length of time and is written as one; 5 of another item gives
    // "+5".
    constexpr int time = 19;
    if (thing.dwItemID == time) return "+" + PelkoUtil::toDayHHMMSSInChinese(thing.dwItemNum, 3);
    return engine::formatText("+%d", {thing.dwItemNum});
}

}  // namespace

void QuestRewardRow::show(const tagQuest_Client& quest, const std::array<Place, 3>& places) {
    for (size_t i = 0; i < places.size(); ++i) {
        // Rewards beyond the third aren't shown.
        const bool exists = i < quest.bRewardNum;
        places[i].holder->setVisible(exists);
        places[i].count->setVisible(exists);
        if (!exists) continue;
        icons_[i].show(places[i].holder, quest.astReward[i].dwItemID);
        places[i].count->setText(countOf(quest.astReward[i]));
    }
}
