/*
 * Declares the image of a port, whose ship carries the balloon: setImage has to put the ship in
 * before showTopTips can speak for it.
 */
#pragma once

#include "Classes/funcmodules/MapItemModule/image/BesideItemImage.h"

class PortItem;

// A port and the ship in it.
class PortItemImage : public BesideItemImage {
public:
    static PortItemImage* create(int itemType) { return makeImage<PortItemImage>(itemType); }

    void setImage() override;
    void showTopTips(bool show) override;
    void showItemTextTip();
    void showItemBtnTip();
    std::string _getBuildingImage() override;

private:
    PortItem* item();
};
