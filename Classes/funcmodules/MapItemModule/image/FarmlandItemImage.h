#pragma once

#include "Classes/funcmodules/MapItemModule/image/ProducingItemImage.h"

class FarmlandItem;

// A field with what grows on it. It is flat anyway, so the flat view doesn't change it.
class FarmlandItemImage : public ProducingItemImage {
public:
    static FarmlandItemImage* create(int itemType) { return makeImage<FarmlandItemImage>(itemType); }

    using ProducingItemImage::setStatus;
    void setStatus(PelkoProtocol::ProduceState state) override;
    void setFlat(bool) override { ProducingItemImage::setFlat(false); }
    void setFlatImage() override {}
    void setMainAni(bool) override {}
    void setOffsetByDir(int direction) override;
    std::string _getBuildingImage() override;

protected:
    Operation operation(PelkoProtocol::ProduceState state) override;
    PelkoProtocol::ProduceState completed(PelkoProtocol::ProduceState state) override;
    std::string hitRangeName() override;

private:
    FarmlandItem* item();
    std::string pictureName();
};
