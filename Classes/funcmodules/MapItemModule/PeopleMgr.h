#pragma once

#include <vector>

#include "Classes/framework/Timer.h"
#include "Classes/funcmodules/MapItemModule/PlayerItem.h"
#include "Classes/funcmodules/MapItemModule/TownNeighbour.h"
#include "protocol/Items.records.h"
#include "protocol/Town.records.h"

// Who walks in the town.
class PeopleMgr : public engine::Object, public TownNeighbour {
public:
    static PeopleMgr* getInstance();

    void setPlayerActive(bool active) { isActive_ = active; }  // for residents who are created later
    // Puts a resident on a road tile. With `hasHeart` a heart can be collected from him. At home, a resident who
    // is there already only gets his present number of hearts.
    void createNPC(const PelkoProtocol::NPCInfo& npc, bool atHome, engine::Point tile, bool hasHeart);
    void removeNPC(int npcId);
    void removePeople();
    const std::vector<engine::Ref<PlayerItem>>& people() const { return people_; }

    // --- Hearts.
    void updateHeartCollection();        // lets walkers offer hearts only while the player may take some
    void updateNPCHeartInfo(int count);  // the first `count` residents carry a heart for the visitor
    // Called when the hearts of a resident were taken.
    void prossHeartOperation(int npcId, const PelkoProtocol::ItemList& gains);
    void heartsRefused(int npcId);  // lets his hearts be tapped again

    // --- One of them in the player's hand.
    void setCurrLifted(PlayerItem* walker);  // null when he stands again
    PlayerItem* getCurrLifted() const { return lifted_; }
    void setLiftTile(engine::Point tile) { liftTile_ = tile; }  // where he will land
    void dropAllNpc();

    void showTopTips(bool show) override;
    void setTopTipScale(float scale) override;
    void removeAll() override { removePeople(); }

private:
    void step();
    PlayerItem* find(int npcId) const;
    void takeOff(PlayerItem* walker);

    std::vector<engine::Ref<PlayerItem>> people_;  // the first ones get hearts first
    engine::Ref<PlayerItem> lifted_;
    engine::Point liftTile_;
    Timer timer_;
    int steps_ = 0;
    bool isActive_ = true;
};
