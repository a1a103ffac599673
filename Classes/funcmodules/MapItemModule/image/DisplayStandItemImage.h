#pragma once

#include "Classes/funcmodules/MapItemModule/image/BesideItemImage.h"

class DisplayStandItem;

// A slot of the display stand: its plate, and the vehicle that it shows.
class DisplayStandItemImage : public BesideItemImage {
public:
    static DisplayStandItemImage* create(int itemType) { return makeImage<DisplayStandItemImage>(itemType); }

    void reset() override;
    void setImage() override;
    void setMainImage(const std::string& path) override;
    void showItemTip() override;
    virtual void onClick();

    // What the slot is and shows; then `setImage`.
    void setCurrStatus(int status) { slotStatus_ = status; }
    void setCurrItemID(int id) { itemId_ = id; }
    void setCurrItemLevel(int level) { itemLevel_ = level; }
    void setCurrItemLibIndex(uint32_t index) { libraryIndex_ = index; }
    void setMainImageOpca(int opacity);
    void showItem(bool show);  // the vehicle, or else a plate in the colour of its kind

protected:
    std::string hitRangeName() override { return "570014_0"; }  // of the plate, in any colour

private:
    int slot();
    void showVehicle();
    void showShip();
    void clickVehicle(bool atHome);
    void askToOpen();

    int slotStatus_ = 0, itemId_ = 0, itemLevel_ = 0;
    uint32_t libraryIndex_ = 0;
    int opacity_ = 255;
    bool shown_ = true;
};
