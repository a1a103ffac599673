#pragma once

#include "Classes/funcmodules/MapItemModule/image/BesideItemImage.h"

class TourItem;
struct tagApronResource_Client;

// A place at the tour terminal, and the plane that flies from there. Planes on the left look to the other side.
class TourItemImage : public BesideItemImage {
public:
    static TourItemImage* create(int itemType) { return makeImage<TourItemImage>(itemType); }

    int getLayerOrder() override { return 1; }
    void setImage() override;
    void setOffsetByDir(int) override {}
    void showTopTips(bool show) override;
    void showItemTip() override;
    void showItemBtnTip();
    virtual void setOffsetMap(engine::Point offset);  // from its tile to its place at the terminal

private:
    TourItem* item();
    engine::Point middle();  // of its picture
    void setApronImage(const tagApronResource_Client& looks);
    void setPlaneImage(const tagApronResource_Client& looks);

    engine::Point offset_;
};
