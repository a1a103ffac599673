#pragma once

#include "Classes/funcmodules/MapItemModule/StandingItem.h"

// Houses, gardens, and the pieces of the roads.
class LandscapeItem : public StandingItem {
public:
    static LandscapeItem* create(int viewType);

    void initController(int viewType) override;
    void passivate() override;
    void setTileState(engine::Point tile, engine::Size size) override;

private:
    static ObjectPool<LandscapeItem>& m_gItemPool;
};
