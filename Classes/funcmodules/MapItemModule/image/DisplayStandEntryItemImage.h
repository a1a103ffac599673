#pragma once

#include "Classes/funcmodules/MapItemModule/image/BesideItemImage.h"

class DisplayStandEntryItem;

// The kiosk that leads to the display stand.
class DisplayStandEntryItemImage : public BesideItemImage {
public:
    static DisplayStandEntryItemImage* create(int itemType) {
        return makeImage<DisplayStandEntryItemImage>(itemType);
    }

    void setImage() override;
    void setMoneyImage(bool show);  // shows that a reward waits
    void showItemTextTip();
    void showItemBtnTip();
    void closeAllTips() { closeItemTip(); }

private:
    DisplayStandEntryItem* item();
    void _setEntryImage(bool show);
};
