/*
 * Answers requests for the two mansion dialogs with the notBuiltYet message.
 */
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/pending/NotBuiltYet.h"

void MapItemMgr::showMansionDialog() {
    notBuiltYet("MapItemMgr::showMansionDialog");
}
void MapItemMgr::showMansionNpcDialog() {
    notBuiltYet("MapItemMgr::showMansionNpcDialog");
}
