#pragma once

#include "Classes/funcmodules/MapItemModule/MapItem.h"
#include "data/tables/TownCopyConfigData.h"

// A saved layout while the player chooses its place in his town.
class CopyPlaceItem : public MapItem {
public:
    static CopyPlaceItem* create();

    void setTileState(engine::Point, engine::Size) override {}
    void initController(int viewType) override;

    void setData(const TownCopyData& copy);
    const TownCopyData& GetTownCopyData() const { return copy_; }
    int getMapIndex() const { return copy_.mapIndex; }
    uint32_t getShopIndex() const { return copy_.shopIndex; }

private:
    TownCopyData copy_;
};
