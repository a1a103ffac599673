#pragma once

#include "Classes/funcmodules/MapItemModule/MapItem.h"

// A building that only stands there: a tap tells what it is.
class StandingItem : public MapItem {
public:
    void onClick() override;
    void onVisitorClick() override;
    void setTopTipScale(float scale) override;
    int getBaseItemType() override { return 1; }
    PelkoProtocol::ProduceState getStatus() override { return PelkoProtocol::STATE_STANDING; }

private:
    bool tapCounts();
};
