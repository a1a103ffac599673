/*
 * Passes the preview of a building upgrade to notBuiltYet, whatever number is given.
 */
#include "Classes/funcmodules/ShopModule/item/ShopUpgradeBuindingTip.h"

#include "Classes/pending/NotBuiltYet.h"

void ShopUpgradeBuindingTip::PlayPreview(int) {
    notBuiltYet("ShopUpgradeBuindingTip::PlayPreview");
}
