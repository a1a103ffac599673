/*
 * Checks the bars that lie over the town while it is edited: which buttons go with which way of
 * editing, that touches do not pass through to the houses, and that the bars leave when editing
 * ends. The tests switch through EditorMgr, mostly let half a second pass, and then look for nodes
 * by name. A background on trial and the tip with an item's name are tried as well.
 */
#include "Classes/funcmodules/EditorModule/EditorMgr.h"
#include "Classes/funcmodules/MapItemModule/ItemTip.h"
#include "Classes/funcmodules/MapItemModule/LandscapeItem.h"
#include "Classes/funcmodules/TownCopyModule/TownCopyMgr.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/Common.records.h"
#include "data/tables/SysParaConfigData.h"
#include "engine/core/Events.h"
#include "tests/support/TestTables.h"
#include "tests/townedit/TownEdit.h"

struct Bars : TownEdit {
    void setGold(int gold) { DataManager::getInstance()->getUserData()->updateOneAttr(BASEINFO_TYPE_GOLD, gold); }
    EditorMgr* editor = EditorMgr::GetInstance();
};

TEST_F(Bars, EachWayOfEditingHasItsButtons) {
    struct {
        int status;
        std::vector<const char*> shown, hidden;
    } const cases[] = {
        {OPERATION_EDIT_ITEM, {"btnPackage", "btnCheck"}, {"btnShop", "btnUncheck", "currentObjectInfoLayer"}},
        {OPERATION_PLACE_FROM_SHOP, {"btnShop"}, {"btnPackage", "quickRecycleGroup"}},
        {OPERATION_PLACE_FROM_BAG, {"btnPackage", "btnCheck"}, {"btnShop"}},
        {OPERATION_LAYOUT_SAVE, {"mapSaveGroup"}, {"mapRestoreGroup"}},
        {OPERATION_LAYOUT_PLACE, {"mapRestoreGroup"}, {"mapSaveGroup"}},
        {OPERATION_NORMAL, {"personalInfo"}, {"btnPackage", "btnCheck", "mapSaveGroup", "mapRestoreGroup"}},
    };
    // The cases run one after another on the same bars, so each also checks that the buttons of
    // the one before have gone.
    for (const auto& [status, shown, hidden] : cases) {
        editor->setOperationStatus(status);
        run(0.5f);
        for (const char* name : shown) EXPECT_TRUE(shows(name)) << name << " in " << status;
        for (const char* name : hidden) EXPECT_FALSE(shows(name)) << name << " in " << status;
    }
}

// Its words look as if they belonged to the box beside them, and many a finger misses a button.
TEST_F(Bars, KeepTouchesFromTheHousesBehind) {
    MapItemImage* const house = place<LandscapeItem>(540101, tile(25, 25))->getItemImage();
    editor->changeOperation(OPERATION_EDIT_ITEM);
    run(0.5f);
    SceneLayer* const town = layers->getTownSceneLayer();
    // Moves the town and not the finger: a shift by finger - middle brings the middle of the house
    // under the finger. With the house at (500, 260) and the finger at (300, 200) the town moves
    // by (-200, -60). If nothing is selected then, something above the house took the touch.
    const auto tapAt = [&](engine::Point finger) {
        const engine::Point middle = house->parent()->toWorld(house->getRectImage().middle());
        town->setPosition(town->position() + finger - middle);
        tap(finger);
        run(0.5f);
        return town->getSelectedItem();
    };
    const engine::Node* const words = engine::findText("Tap to bag it");
    const engine::Point place = words->toWorld(engine::Rect({}, words->contentSize()).middle());
    EXPECT_EQ(tapAt(place), nullptr);
    // The same tap 200 higher, clear of the bar, does select the house. This shows that the null
    // before came from the bar and not from a bad aim.
    EXPECT_EQ(tapAt(place + engine::Point{0, 200}), house);
}

TEST_F(Bars, GoWithThePlayer) {
    editor->setOperationStatus(OPERATION_EDIT_ITEM);
    // A second way of editing and a frame on the map make sure that there are several things to
    // clear away.
    editor->setOperationStatus(OPERATION_LAYOUT_SAVE);
    TownCopyMgr::GetInstance()->createSaveItem(0, 8, 8);
    run(0.5f);
    // No time passes between the reset and the checks, so everything has to be gone at once.
    editor->ResetModuleData();
    EXPECT_FALSE(shows("btnPackage"));
    EXPECT_FALSE(shows("mapSaveGroup"));
    EXPECT_FALSE(shows("LTGroup"));  // of the frame
    editor->setOperationStatus(OPERATION_NORMAL);
    EXPECT_FALSE(shows("btnPackage"));  // nor does it come back to leave
}

TEST_F(Bars, QuickStoringComesWithItsParameter) {
    TestTables tables;
    // Parameter 104 switches the check box for quick storing: 0 hides it, while the bag button
    // stays.
    tables.change({{"Parameter", "iID,iValue\n104,0\n"}});
    config<SysParaConfigData>().Load();
    editor->setOperationStatus(OPERATION_EDIT_ITEM);
    run(0.5f);
    EXPECT_TRUE(shows("btnPackage"));
    EXPECT_FALSE(shows("btnCheck"));
    // The loaded table is shared, so the parameter is set back to 1 and read again for the tests
    // that follow.
    tables.change({{"Parameter", "iID,iValue\n104,1\n"}});
    config<SysParaConfigData>().Load();
}

TEST_F(Bars, TellWhatABuildingWillMake) {
    editor->setOperationStatus(OPERATION_PLACE_FROM_SHOP);
    run(0.5f);
    const tagGeneralThing things[] = {{213001, 1}, {BASEINFO_TYPE_EXP, 5}};
    editor->produceOutPutTips(2, things);
    EXPECT_TRUE(engine::findText("Makes: Flour"));
}

TEST_F(Bars, ABackgroundOnTrialStaysUntilItIsPaid) {
    // 10 gold against a price of 1200: the purchase is refused, and the background stays on trial.
    // Exactly 1200 is enough later on.
    setGold(10);
    editor->showChangeBgUI(true, BACKGROUND_NOT_OWNED, 1, 900002, 1, 1200);
    run(0.5f);
    press("pressBuy");
    run(0.5f);
    EXPECT_TRUE(engine::findText("You can't have this yet."));
    tap("btnYes");
    run(0.5f);
    EXPECT_EQ(layers->getOperationStatus(), OPERATION_CHANGE_BACKGROUND);
    setGold(1200);
    press("pressBuy");
    run(0.5f);
    EXPECT_EQ(layers->getOperationStatus(), OPERATION_NORMAL);
    EXPECT_FALSE(shows("btnBuy"));

    // The way home from a friend ends it, too.
    editor->showChangeBgUI(true, BACKGROUND_OWNED, 1, 900002, 1, 1200);
    run(0.5f);
    EXPECT_TRUE(isEnabled("btnUse"));
    // Coming home is only an event here; the preview has to listen for it and end without a press
    // on its buttons.
    fire("backHomeFromFriend");
    run(0.5f);
    EXPECT_EQ(layers->getOperationStatus(), OPERATION_NORMAL);
    EXPECT_FALSE(shows("btnUse"));
}

TEST_F(Bars, ATipStaysTwoSecondsAfterItWasShownLast) {
    ItemTip* tip = ItemTip::getInstance();
    tip->show("Cottage", "12");
    tip->setPosition(grid->ConvertTileToWorld(tile(25, 25)));
    // The second show comes at 1.5 s. At 3 s the tip is still there, although 2 s from the first
    // show are over; at 4 s, 2.5 s after the second, it is gone.
    run(1.5f);
    tip->show("Mill", "7");
    run(1.5f);
    EXPECT_TRUE(engine::findText("Mill"));
    run(1);
    EXPECT_FALSE(tip->parent());
    tip->show("Mill", "7");
    // A tap elsewhere closes the tip early: only half a second passes before the check.
    tap(engine::Point{200, 500});  // the grass
    run(0.5f);
    EXPECT_FALSE(tip->parent());
}
