/*
 * Declares the map item for the mansion, which has a level but no production.
 */
#pragma once

#include "Classes/funcmodules/MapItemModule/MapItem.h"

// The mansion.
class MainBuildingItem : public MapItem {
public:
    static MainBuildingItem* create(int viewType);
    ~MainBuildingItem() override;

    void onClick() override;
    void onVisitorClick() override;
    void initController(int viewType) override;
    void passivate() override;
    int getBaseItemType() override { return 1; }
    // The status is fixed, whatever the level.
    PelkoProtocol::ProduceState getStatus() override { return PelkoProtocol::STATE_STANDING; }

    // Goes through setBuildingLevel so that tile size and picture follow the new level.
    void upgrade() { setBuildingLevel(getCurLevel() + 1); }
    void setBuildingLevel(int level);

private:
    bool tapCounts();
};
