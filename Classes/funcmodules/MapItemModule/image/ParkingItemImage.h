#pragma once

#include "Classes/funcmodules/MapItemModule/image/BesideItemImage.h"

class ParkingItem;

// A parking lot: in its skin, with the car on it or the coins that this has earned.
class ParkingItemImage : public BesideItemImage {
public:
    static ParkingItemImage* create(int itemType) { return makeImage<ParkingItemImage>(itemType); }

    void setImage() override;
    void showTopTips(bool show) override;
    void showItemTip() override;
    void showItemBtnTip();

private:
    ParkingItem* item();
    void _setSkinImage();
};
