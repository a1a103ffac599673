/*
 * Shows the dialog for a changed outfit, first not worn and then worn, and checks that
 * btnShareCorvey appears only in the second case and btnShareVandry in neither.
 */
#include "Classes/funcmodules/ShopModule/FashionData.h"
#include "Classes/funcmodules/StageModule/StageItemMgr.h"
#include "tests/towndialogs/TownWindows.h"

using namespace PelkoProtocol;
using NewOutfit = TownWindows;

// On the player's own platform only, and only when he wears it.
TEST_F(NewOutfit, CanBeShared) {
    FashionData outfit;
    outfit.avatar.dwID = 610002;
    DataManager::getInstance()->platform = PLATFORM_SOREL;
    for (bool worn : {false, true}) {
        outfit.isWorn = worn;
        StageItemMgr::getInstance()->ShowChangeAvatarSucessfulDialog(outfit, true);
        run(0.5f);
        EXPECT_EQ(engine::findNode("btnShareCorvey") != nullptr, worn);
        EXPECT_FALSE(engine::findNode("btnShareVandry"));
        if (worn) look("outfit");
        // Hides the dialog, so that the next round does not find the buttons of this one.
        StageItemMgr::getInstance()->ShowChangeAvatarSucessfulDialog(outfit, false);
        run(0.5f);
    }
}
