#pragma once

#include <map>

#include "Classes/framework/Timer.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/MapItemModule/DisplayStandItem.h"
#include "engine/core/Object.h"

class MapEffectMgr;
struct tagDisplayExpand_Client;

enum StandSlotStatus { SLOT_HIDDEN = 0, SLOT_LOCKED = 1, SLOT_CAN_OPEN = 2, SLOT_EMPTY = 3, SLOT_TAKEN = 4 };

// A slot, and what stands on it.
struct DisplayStandItemData {
    int status = SLOT_HIDDEN;
    uint32_t itemId = 0;
    int level = 0;
    uint32_t index = 0;  // in the garage, hangar or dock
};

// The plinths of the stand on screen, with their vehicles. They are built over several frames, behind closed
// clouds.
class DisplayStandHall : public engine::Object {
public:
    DisplayStandHall();
    ~DisplayStandHall() override;

    void build(const StandView& stand, engine::Callback<> built);
    void clear();
    int openSlots() const { return openSlots_; }

    void show(int slot, const DisplayStandItemData& data);  // a slot without a plinth is passed over
    void slotOpened(int slot);  // shows it as open, and the next one as the one to open
    void setView(int view);     // 0 normal, 1 flat
    void setOpacity(int opacityId);
    void setEffect(int effectId);

private:
    void buildSome();
    void put(const tagDisplayExpand_Client& row);
    void finish();
    void stopBuilding();

    std::map<int, engine::Ref<DisplayStandItem>> plinths_;  // by slot
    std::map<int, PelkoProtocol::DisplayItem> machines_;    // by slot, until their plinths are built
    std::vector<const tagDisplayExpand_Client*> rows_;      // in the order of their places on the grid
    int openSlots_ = 1, lastShown_ = 0, mapSize_ = 0;
    size_t next_ = 0;
    Timer timer_;
    engine::Callback<> built_;
    engine::Ref<MapEffectMgr> effects_;
};
