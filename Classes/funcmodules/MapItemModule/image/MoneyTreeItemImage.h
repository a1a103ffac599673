/*
 * Declares a money tree's image, which takes its look from the tree's stage and its balloon from
 * the state given to setStatus.
 */
#pragma once

#include "Classes/funcmodules/MapItemModule/image/ProducingItemImage.h"
#include "Classes/funcmodules/MapItemModule/tip/TopTip.h"

class MoneyTreeItemImage : public ProducingItemImage {
public:
    static MoneyTreeItemImage* create(int itemType) { return makeImage<MoneyTreeItemImage>(itemType); }

    bool finalize() override;
    bool isInImage(engine::Point point) override;
    using ProducingItemImage::setStatus;
    void setStatus(PelkoProtocol::ProduceState state) override;
    bool isTopTipShowing() override;
    void showTopTips(bool) override {}  // its balloon follows its state alone
    void setFlat(bool flat) override;
    std::string getFlatFileName() override { return "Map/box_tree.png"; }
    bool isAniPlay() override;
    std::string _getBuildingImage() override;

protected:
    Operation operation(PelkoProtocol::ProduceState state) override;
    std::string hitRangeName() override;

private:
    void showBalloon(bool show);

    // Empty until showBalloon first runs at home. After that the same balloon is shown and closed
    // again and again, until finalize lets it go.
    engine::Ref<TopTip> topTip_;
};
