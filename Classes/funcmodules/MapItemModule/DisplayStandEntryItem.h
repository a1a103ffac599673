/*
 * Declares a pooled kiosk that keeps its status apart from its picture, so a caller sets the
 * status first and has it drawn afterwards.
 */
#pragma once

#include "Classes/funcmodules/MapItemModule/BesideItem.h"

class DisplayStandEntryItemImage;

// Only STAND_CAN_OPEN and STAND_OPEN have their own answer to a tap; the other two share the text
// tip, which shows at home.
enum DisplayStandEntryStatus { STAND_LOCKED = 0, STAND_CAN_OPEN = 1, STAND_BUILDING = 2, STAND_OPEN = 3 };

// The kiosk where the way to a town's display stand begins.
class DisplayStandEntryItem : public BesideItem {
public:
    static DisplayStandEntryItem* create(int viewType);

    void initController(int viewType) override;
    void passivate() override;
    void reset() override;
    void onClick() override;
    void onVisitorClick() override;

    void setItemStatus(DisplayStandEntryStatus status) { entryStatus_ = status; }  // `setEntryItemImage` shows it
    DisplayStandEntryStatus getItemState() const { return entryStatus_; }
    void setEntryItemImage() { drawAnew(); }
    void closeTips();

private:
    DisplayStandEntryItemImage* image() const;

    static ObjectPool<DisplayStandEntryItem>& m_gItemPool;
    DisplayStandEntryStatus entryStatus_ = STAND_LOCKED;
};
