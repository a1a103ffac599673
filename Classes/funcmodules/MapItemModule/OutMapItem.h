#pragma once

#include "Classes/funcmodules/MapItemModule/MapItem.h"

// An ornament of the land outside the owned area.
class OutMapItem : public MapItem {
public:
    static OutMapItem* create(int viewType);

    void onClick() override;
    void initController(int viewType) override;
    void setTopTipScale(float scale) override;
    int getImgID() override { return id_; }
    void passivate() override;
    void setTileState(engine::Point, engine::Size) override {}

    void setAniInfo(int id, engine::Point tile);
    void setIsPureAni(bool pure) { pureAni_ = pure; }  // shows only the animation that its id names
    bool isPureAni() const { return pureAni_; }

private:
    static ObjectPool<OutMapItem>& m_gItemPool;
    bool pureAni_ = false;
};
