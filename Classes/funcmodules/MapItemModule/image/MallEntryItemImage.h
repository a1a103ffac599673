#pragma once

#include "Classes/funcmodules/MapItemModule/image/BesideItemImage.h"

class MallEntryItem;

// The gate of a shopping mall, and behind it the mall, which looks grander with its renown.
class MallEntryItemImage : public BesideItemImage {
public:
    static MallEntryItemImage* create(int itemType) { return makeImage<MallEntryItemImage>(itemType); }

    void setImage() override;
    void showItemTextTip();
    void showItemBtnTip();
    void closeAllTips() { closeItemTip(); }

private:
    MallEntryItem* item();
    void _setMallImage();
};
