#pragma once

#include "Classes/framework/UIComponent/LayoutUI.h"
#include "Classes/funcmodules/MapItemModule/image/BesideItemImage.h"

class MoorItem;

// A berth and the friend's ship in it, or a tower at either end of their row. All of them stand on one tile, and
// only their pictures lie apart.
class MoorItemImage : public BesideItemImage {
public:
    static MoorItemImage* create(int itemType) { return makeImage<MoorItemImage>(itemType); }

    void reset() override;
    bool isInImage(engine::Point point) override;
    void setImage() override;
    void setOffsetByDir(int direction) override;
    void showTopTips(bool show) override;
    void showItemTextTip();
    void showItemBtnTip();
    void showCompleteAni(bool show);  // on the first tower, when all berths are built
    std::string _getBuildingImage() override;

protected:
    engine::Node* balloonHolder() override;

private:
    MoorItem* item();
    engine::Point berth();  // where the berth lies, counted from the image's position
    void _processStatus();
    void setShipImage();

    engine::Ref<LayoutUI> completeAni_;
};
