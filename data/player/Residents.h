#pragma once

#include <vector>

#include "protocol/Town.records.h"

// The NPCs of the town on screen, and the player's own.
class Residents {
public:
    // Those of the town that comes on screen. The first ones after a login are the player's in any case.
    void initNPCInfo(const PelkoProtocol::NPCList& list, bool areOwn = false);
    void activeNpcByID(int id);  // moves in with the player
    // At most 3 hearts wait with an NPC; without `raise` they are collected.
    void resetNPCHeartInfo(int id, bool raise);
    void setNPCVisibleById(int id, bool visible);  // one of the player's

    bool haveThisNPC(int id) const;
    const std::vector<PelkoProtocol::NPCInfo>& getListNPCInfo() const { return shown_; }
    const std::vector<PelkoProtocol::NPCInfo>& getOwnListNPCInfo() const { return own_; }
    int getMyHeartInfoCount() const;  // hearts that wait in the town on screen

    // Whether an NPC has work to do.
    bool CheckNpcInPort(int id) const;
    bool CheckNpcInMoor(int id) const;
    bool CheckNpcInTour(int id) const;

private:
    template <class Change>
    void changeOwn(Change&& change);

    std::vector<PelkoProtocol::NPCInfo> shown_, own_;
    std::vector<PelkoProtocol::NPCInfo> early_;  // moved in before any list came
    bool hasList_ = false, showsOwn_ = false;
};
