/*
 * Takes updates and removals of display stand entries without keeping any item, so there is
 * nothing to remove.
 */
#include "Classes/funcmodules/DisplayStandModule/DisplayStandEntryItemMgr.h"

#include "Classes/framework/Singleton.h"

DisplayStandEntryItemMgr* DisplayStandEntryItemMgr::getInstance() {
    return singleton<DisplayStandEntryItemMgr>();
}
void DisplayStandEntryItemMgr::updataDisplayStandEntryItem(bool, int, int) {}
void DisplayStandEntryItemMgr::removeAllItem() {}
