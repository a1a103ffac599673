/*
 * Loads the wishes and copies those marked bLib into a shorter list.
 */
#include "data/tables/WishConfigData.h"

int WishConfigData::Load() {
    if (wishes_.load()) return -1;
    library_.clear();
    for (const auto& wish : wishes_.inFileOrder()) {
        if (wish.bLib) library_.push_back({wish.iItemID, wish.iPayType, wish.iPrice});
    }
    return 0;
}
