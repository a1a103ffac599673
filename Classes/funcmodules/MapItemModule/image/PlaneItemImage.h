#pragma once

#include "Classes/funcmodules/MapItemModule/image/BesideItemImage.h"

class PlaneItem;
struct tagApronResource_Client;

// An apron, from its hangar to the plane that stands there.
class PlaneItemImage : public BesideItemImage {
public:
    static PlaneItemImage* create(int itemType) { return makeImage<PlaneItemImage>(itemType); }

    int getLayerOrder() override { return 1; }
    void setImage() override;
    void setOffsetByDir(int direction) override;
    void showTopTips(bool show) override;
    void showItemTip() override;
    void showItemBtnTip();
    void RefreshApronPlus();  // what leads on to the next apron, and the hangar's door

private:
    PlaneItem* item();
    void setApronImage();
    void showEffects(const tagApronResource_Client& looks);
    int planeStyle();  // of the balloon
};
