#pragma once

#include "Classes/funcmodules/MapItemModule/MapItem.h"

// Something beside the land that belongs to another feature. Nobody builds there, so it covers no tiles. Its
// manager tells its status, and its picture knows the tip for that.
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
