#pragma once

#include "Classes/funcmodules/MapItemModule/MapItem.h"

// Something beside the land that belongs to another feature. Nobody builds there, so it covers no tiles. Its
// manager sets its status, and its image shows the tip that fits the status.
class BesideItem : public MapItem {
public:
    void showTopTips(bool show) override;
    void setTopTipScale(float scale) override;
    void setTileState(engine::Point, engine::Size) override {}
    void clearTileState(engine::Point, engine::Size) override {}

protected:
    static bool tapCounts();  // false while the player edits the town
    static void tellFriendsOnly();
    void drawAnew();
};
