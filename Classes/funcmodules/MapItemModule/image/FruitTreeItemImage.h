/*
 * A producing map item that is watered and harvested; it supplies the pictures, states and flat
 * view of a tree and leaves the rest to its base class.
 */
#pragma once

#include "Classes/funcmodules/MapItemModule/image/ProducingItemImage.h"

class FruitTreeItemImage : public ProducingItemImage {
public:
    static FruitTreeItemImage* create(int itemType) { return makeImage<FruitTreeItemImage>(itemType); }

    using ProducingItemImage::setStatus;
    void setStatus(PelkoProtocol::ProduceState state) override;
    void setFlat(bool flat) override;  // one that waits for the player stays upright
    void playImmediatelyCompleteAni() override;
    std::string getFlatFileName() override { return "Map/box_tree.png"; }
    std::string _getBuildingImage() override;

protected:
    Operation operation(PelkoProtocol::ProduceState state) override;
    // Gives ripe for a growing tree and any other state unchanged.
    PelkoProtocol::ProduceState completed(PelkoProtocol::ProduceState state) override;
    std::string hitRangeName() override;
};
