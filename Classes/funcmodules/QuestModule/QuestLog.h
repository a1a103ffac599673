#pragma once

#include <set>
#include <span>
#include <vector>

#include "Classes/funcmodules/QuestModule/Quest.records.h"
#include "data/tables/Quests.records.h"

// The player's quests as the server last told them, and which ones may come next.
class QuestLog {
public:
    // False until the server has told it for the first time.
    bool isKnown() const { return known_; }
    void set(const PelkoProtocol::QuestInfo& info);
    void setRunning(const PelkoProtocol::QuestProgressList& running) { running_ = running; }

    std::span<PelkoProtocol::QuestProgress> running() {
        return {running_.astQuestProgress, running_.bQuestNumber};
    }
    std::span<const PelkoProtocol::QuestProgress> running() const {
        return {running_.astQuestProgress, running_.bQuestNumber};
    }
    const PelkoProtocol::QuestProgress* find(int questId) const;  // null when it isn't running
    PelkoProtocol::QuestProgress* find(int questId);
    bool isCompleted(int questId) const;

    // Running, ready, or unknown to the tables: tagQuestDisplayInfo::Status.
    static int statusOf(const PelkoProtocol::QuestProgress& quest);
    // The nodes of a running quest that wait for this kind of work.
    static std::vector<int> openNodes(const PelkoProtocol::QuestProgress& quest, int condition);

    // Quests that the server may be asked for next, the main chain first. `owned` holds the things without which
    // some quests don't begin.
    std::vector<int> acceptable(const std::set<int>& owned) const;

private:
    void follow(int questId, const std::set<int>& owned, std::vector<int>& found) const;
    bool mayBegin(const tagQuest_Client& quest, const std::set<int>& owned) const;

    bool known_ = false;
    PelkoProtocol::CompletedQuestList completed_;
    PelkoProtocol::QuestProgressList running_;
};
