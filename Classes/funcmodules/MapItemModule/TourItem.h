#pragma once

#include <utility>

#include "Classes/funcmodules/MapItemModule/BesideItem.h"

class TourItemImage;

enum TourStatus { TOUR_LOCKED = 0, TOUR_CAN_OPEN = 1, TOUR_BUILDING = 2, TOUR_OPEN = 3 };

// A tour's building at the terminal.
class TourItem : public BesideItem {
public:
    static TourItem* create(int viewType);

    void initController(int viewType) override;
    void passivate() override;
    void reset() override;
    void onClick() override;
    void onVisitorClick() override;
    int getImgID() override;

    void setTourStatus(TourStatus status) { tourStatus_ = status; }  // `RefreshImage` shows it
    TourStatus getTourStatus() const { return tourStatus_; }
    void RefreshImage();
    void setTourSlot(uint32_t slot) { slot_ = slot; }
    uint32_t getTourSlot() const { return slot_; }  // its flight's id, from 1
    bool hasLanded(bool isInTheAir) { return std::exchange(isInTheAir_, isInTheAir) && !isInTheAir; }
    int getApronID() const;
    void setOffsetMap(engine::Point offset);  // from its tile to its place on the terminal

private:
    TourItemImage* image() const;

    static ObjectPool<TourItem>& m_gItemPool;
    TourStatus tourStatus_ = TOUR_LOCKED;
    uint32_t slot_ = 0;
    bool isInTheAir_ = false;  // its plane, a second ago
};
