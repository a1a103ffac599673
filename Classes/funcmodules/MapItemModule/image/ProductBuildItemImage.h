#pragma once

#include "Classes/funcmodules/MapItemModule/image/ProducingItemImage.h"
#include "Classes/funcmodules/MapItemModule/tip/TopTip.h"

class ProductBuildingItem;

// A workshop: its building site, then the house at work, and the balloon that tells what it waits for.
class ProductBuildItemImage : public ProducingItemImage {
public:
    static ProductBuildItemImage* create(int itemType) { return makeImage<ProductBuildItemImage>(itemType); }

    void reset() override;
    bool isInImage(engine::Point point) override;
    using ProducingItemImage::setStatus;
    void setStatus(PelkoProtocol::ProduceState state, PelkoProtocol::HELPSTATE help, bool atHome,
                   bool helping) override;
    void setTopTipScale(float scale) override;
    void setImage() override;
    void startTimer() override;
    void stopTimer() override;
    bool isTopTipShowing() override;
    void showTopTips(bool show) override;
    void setFlat(bool flat) override;
    void playOperateAni() override;
    std::string getFlatFileName() override { return "Map/box_productitem.png"; }
    bool isAniShouldShow() override;
    bool isAniPlay() override;
    std::string _getBuildingImage() override;
    void refreshPicture();                      // the site's two pictures follow its time
    virtual void showHelpMenu(bool canRefuse);  // to answer a friend who offers help

protected:
    Operation operation(PelkoProtocol::ProduceState state) override;
    PelkoProtocol::ProduceState completed(PelkoProtocol::ProduceState state) override;
    std::string hitRangeName() override;

private:
    ProductBuildingItem* item();
    bool halfBuilt();
    void _setBuildingAniImage(bool show);
    // The balloon that tells what can be done here.
    struct Tip {
        int style = 0;  // 0: none
        int value = 0;
        uint64_t uid = 0;
    };
    Tip chooseTip();
    Tip helpTip();
    Tip outputTip();
    void placeTip();

    engine::Ref<TopTip> topTip_;
    engine::Ref<engine::Sprite> buildingAni_;
    std::string lastPath_;
};
