#pragma once

#include "Classes/funcmodules/MapItemModule/MapItem.h"

// The garage beside the parking lots.
class GarageItem : public MapItem {
public:
    static GarageItem* create(int viewType);

    void initController(int viewType) override;
    void passivate() override;
    void onClick() override;
    void setTileState(engine::Point, engine::Size) override {}

    void setAniInfo(int id, engine::Point tile);
    void setIsPureAni(bool pure) { pureAni_ = pure; }  // shows only the animation that its id names
    bool isPureAni() const { return pureAni_; }

private:
    static ObjectPool<GarageItem>& m_gItemPool;
    bool pureAni_ = false;
};
