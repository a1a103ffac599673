#pragma once

#include "Classes/funcmodules/MapItemModule/MapItem.h"

class DisplayStandItemImage;

// A slot of the display stand, empty or with a vehicle on it.
class DisplayStandItem : public MapItem {
public:
    static DisplayStandItem* create(int viewType);

    bool init() override;
    void initController(int viewType) override;
    void passivate() override;
    void onClick() override;  // also on a friend's stand
    void showTopTips(bool) override {}

    void setCurrItemStatus(int status);  // 0 no slot, 1 locked, 2 can be opened, 3 empty, 4 taken
    int getCurrItemStatus() const { return slotStatus_; }
    // What stands there, and which one it is in the stand's library.
    void setCurrItemID(int id);
    void setCurrItemLevel(int level);
    void setCurrItemLibIndex(uint32_t index);
    void setCurrItemSvrIndex(int index) { serverIndex_ = index; }  // the slot's number
    int getItemSvrIndex() const { return serverIndex_; }
    void setCurrShowStatus(int view);  // 0 shows the vehicle, else only its plate

private:
    DisplayStandItemImage* image() const;

    static ObjectPool<DisplayStandItem>& m_gItemPool;
    int slotStatus_ = 0, serverIndex_ = 0;
};
