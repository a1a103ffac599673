#pragma once

#include "Classes/funcmodules/MapItemModule/BesideItems.h"
#include "Classes/funcmodules/MapItemModule/TourItem.h"

// The tours' buildings around the terminal, which is the dancing stage's other half.
class TourItemMgr : public BesideItems<TourItem, &TourItem::getTourStatus> {
public:
    static TourItemMgr* getInstance();
    bool init();

    void updateTourItems() { renew(); }
    void updateOneTourItem(uint32_t slot);
    void removeTourItems() { clear(); }

private:
    void build() override;  // the terminal's floor, too
    void playerRose() override { conditionsChanged(nullptr); }
    void conditionsChanged(engine::Object*);
    void vehicleRose(engine::Object* payload);
    bool countDown(TourItem& item) override;
    void _createTourItem(uint32_t slot);
};
