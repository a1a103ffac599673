#pragma once

#include <vector>

#include "Classes/funcmodules/GuildModule/GuildTree.records.h"

// A line in the log of the money tree, or of red packets.
struct notesInfo {
    enum Kind { watering = 0, taken = 1, nextPacket = 2, best = 3 };

    uint64_t uid = 0;
    int kind = watering;
    int waterId = 0;   // what the tree was watered with
    int itemType = 0;  // what was taken
    int value = 0;     // how much; of `nextPacket` its number, from 1
};

// A red packet of the day, as its button shows it.
struct PostedPacket {
    enum State { open = 1, taken = 2, empty = 3, none = 4 };

    uint64_t poster = 0;
    uint32_t time = 0;
    int left = 0;
    State state = none;
};

// What is known of the money tree and of the reward tasks' red packets.
class GuildPackets {
public:
    void setTree(const PelkoProtocol::GuildTreeDetailInfo& tree);
    const PelkoProtocol::GuildTreeDetailInfo& getTree() const { return tree_; }
    const std::vector<notesInfo>& GetNotesInfoData() const { return notes_; }  // the tree's
    const notesInfo* wateringBy(uint64_t uid) const;  // null when that player hasn't watered the tree

    void setHistory(const PelkoProtocol::OfferTaskHBHistoryGuildCSRsp& history) { history_ = history; }
    const PelkoProtocol::OFHBHistoryInfo& GetCurHBInfo() const { return history_.stCurrInfo; }
    int GetHistoryHBNumber() const { return history_.nNumber; }
    PostedPacket GetHistoryHBInfoByIdx(int index) const;
    // The first packet that the player can take from, or null.
    const PelkoProtocol::OFHBHistoryInfo* GetHistoryHBInfo() const;

    // Logs to be shown: who took how much, and who most.
    static std::vector<notesInfo> notesOf(const PelkoProtocol::CommonHongbaoFlowGuildCSRsp& takers);
    std::vector<notesInfo> notesOf(const PelkoProtocol::OfferTaskHBLogGuildCSRsp& day) const;

private:
    bool hasTaken(const PelkoProtocol::OFHBHistoryInfo& packet) const;

    PelkoProtocol::GuildTreeDetailInfo tree_;
    std::vector<notesInfo> notes_;
    PelkoProtocol::OfferTaskHBHistoryGuildCSRsp history_;
};
