#pragma once

#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"

// A saved layout that is being placed: all its buildings, moved as one.
class CopyPlaceItemImage : public MapItemImage {
public:
    static CopyPlaceItemImage* create() { return makeImage<CopyPlaceItemImage>(0); }

    bool isInImage(engine::Point point) override;
    void setImage() override;
    std::string getFlatFileName() override { return "Map/box_fence.png"; }

protected:
    engine::Point menuPlace() override;
    bool mayStay() override;  // anywhere on owned land: the layout replaces what stands there
    void announceSelection() override {}
};
