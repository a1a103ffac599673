#pragma once

#include "Classes/funcmodules/MapItemModule/BaseDancerItem.h"

// Somebody on a dancing stage. The stage keeps him and adds his image to its own; his places count from there.
class StageDancerItem : public BaseDancerItem {
public:
    static StageDancerItem* create(BaseItem* stage);

    void setPos(engine::Point place) { standAt(place); }
    void startAction();  // he moves by himself while his image is on the map
    void stopAction();
    void setLockStandAction(bool locked) { isLocked_ = locked; }  // he stands still until he is told to act

    void initController(int viewType) override;
    void reset() override;

protected:
    int findWay(engine::Point from, engine::Point& target) override;
    int stepsOf(ROLE_ACT_STATE state) const override;
    engine::Point tileAt(engine::Point) const override { return {}; }

private:
    BaseItem* stage_ = nullptr;  // which outlives him
    bool isLocked_ = false;
};
