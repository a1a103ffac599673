#pragma once

#include "Classes/funcmodules/MapItemModule/TownNeighbour.h"
#include "engine/core/Geometry.h"
#include "engine/core/Object.h"
#include "protocol/Items.records.h"
#include "protocol/Town.records.h"

// Who walks in the town.
class PeopleMgr : public engine::Object, public TownNeighbour {
public:
    static PeopleMgr* getInstance();

    void setPlayerActive(bool active);
    // On that road tile. With `hasHeart` one can be collected from him.
    void createNPC(const PelkoProtocol::NPCInfo& npc, bool atHome, engine::Point tile, bool hasHeart);
    void removeNPC(int npcId);
    void removePeople();
    void updateHeartCollection();
    void prossHeartOperation(uint64_t ownerUid, int npcId, const PelkoProtocol::ItemList& gains);
};
