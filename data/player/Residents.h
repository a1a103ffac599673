#pragma once

#include <vector>

#include "protocol/Town.records.h"

// The NPCs of the town on screen, and the player's own.
class Residents {
public:
    // Takes the NPCs of the town that comes on screen. The first list after a login is always the player's own.
    void initNPCInfo(const PelkoProtocol::NPCList& list, bool areOwn = false);
    void activeNpcByID(int id);  // the NPC moves in with the player
    // With `raise` one more heart waits with the NPC, up to 3. Without it they have been collected, so none waits.
    void resetNPCHeartInfo(int id, bool raise);
    void setNPCVisibleById(int id, bool visible);  // shows or hides one of the player's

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
    std::vector<PelkoProtocol::NPCInfo> early_;  // those who moved in before any list came
    bool hasList_ = false, showsOwn_ = false;
};
