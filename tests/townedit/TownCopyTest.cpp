/*
 * Layouts of buildings are fetched, saved and placed through TownCopyMgr, with the server's
 * answers made up here. A test first fills the slots with fetched(), then sets the operation
 * status and creates the frame or the layout that the player drags, and at last presses a button
 * and reads the request. The manager outlives each test, so the fixture empties its slots at the
 * end.
 */
#include "Classes/funcmodules/TownCopyModule/TownCopyMgr.h"

#include "Classes/framework/EventTypes.h"
#include "Classes/funcmodules/EditorModule/EditorMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "Classes/funcmodules/ProgressModule/ProgressManager.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"
#include "engine/device/Window.h"
#include "protocol/town/TownCopy.records.h"
#include "tests/support/Things.h"
#include "tests/townedit/TownEdit.h"

using namespace PelkoProtocol;

namespace {

// The same number marks a request and the answer to it.
constexpr uint8_t fetching = 100, placing = 101, saving = 102;

// Makes a layout of 6 x 6 tiles with its buildings in a row, two tiles apart: three of them get x
// = 0, 2 and 4.
TownCopy copyOf(uint8_t slot, std::initializer_list<uint32_t> buildings) {
    TownCopy copy;
    copy.bMapIndex = slot;
    copy.bWidth = copy.bLength = 6;
    for (uint32_t id : buildings) {
        BuildingCopy& entry = copy.astBuilding[copy.wBuildingNumber];
        entry.dwID = id;
        // The count serves as index above and as place here, so it may only go up once both are
        // used.
        entry.stPosInfo.wXPos = static_cast<uint16_t>(2 * copy.wBuildingNumber++);
    }
    return copy;
}

}  // namespace

// The slots 0 and 1 are free; the VIP levels open five more.
struct TownCopies : TownEdit {
    // The recharge belongs to the shared user data, so a VIP level from an earlier test would
    // otherwise open slots here.
    TownCopies() { rise(0); }
    // The id has to change before the empty list arrives. For the same player, slots that a list
    // doesn't mention keep their layouts; for another one they are emptied.
    ~TownCopies() override {
        UserData::g_UserId = 0;
        copies->onFetchCopyListRsp({});  // nobody's any more
    }
    void rise(int recharged) {
        DataManager::getInstance()->getUserData()->updateOneAttr(BASEINFO_TYPE_RECHARGE, recharged);
    }
    void fetched(std::initializer_list<TownCopy> saved) {
        auto response = std::make_unique<TownCopy_Response>();
        response->bCommand = fetching;
        auto& list = response->stParam.stFetch;
        list.construct();
        for (const TownCopy& copy : saved) list.astTownCopyList[list.bNumber++] = copy;
        answer(*response);
    }
    // Tells the client that the shop has sold a building, without any request.
    static void buy(int building) { fire("buySuccess", building); }

    TownCopyMgr* copies = TownCopyMgr::GetInstance();
};

TEST_F(TownCopies, SlotsOpenWithTheVipLevel) {
    // The slots run from 0 to 6, so the second layout must be dropped without harm to the first.
    fetched({copyOf(1, {cottage}), copyOf(7, {cottage})});  // there is no slot 7
    const auto& slots = copies->GetTownCopyList();
    std::vector<int> levels;
    for (const auto& slot : slots) levels.push_back(slot.vipLevel);
    EXPECT_EQ(levels, (std::vector{0, 0, 3, 6, 9, 12, 14}));
    EXPECT_EQ(slots[1].buildings.size(), 1u);

    rise(700);  // VIP level 3
    fetched({});
    EXPECT_EQ(slots[1].buildings.size(), 1u);  // what isn't mentioned stays
    UserData::g_UserId = 101;
    fetched({});
    EXPECT_TRUE(copies->GetTownCopyList()[1].buildings.empty());  // but another player has none of it
}

TEST_F(TownCopies, AsksBeforeItReplacesALayout) {
    copies->ShowTownCopyDialog(true);
    EXPECT_EQ(sent<TownCopy_Request>().bCommand, fetching);
    fetched({copyOf(1, {cottage})});
    run(0.5f);
    tap("btnEdit@2");
    run(0.5f);
    EXPECT_EQ(layers->getOperationStatus(), OPERATION_LAYOUT_SAVE);
    // An empty slot is saved at once, with no question.
    press("pressSave");  // the first slot is empty
    const auto& request = sent<TownCopy_Request>();
    EXPECT_EQ(request.bCommand, saving);
    EXPECT_EQ(request.stParam.stSave.bMapIndex, 0);
    EXPECT_EQ(request.stParam.stSave.bWidth, 10);
    ProgressManager::GetInstance()->HideProgress();  // its answer doesn't matter here

    // Slot 1 holds a cottage, so this save has to ask first. The width of 8 tells its request from
    // the earlier one of 10.
    copies->createSaveItem(1, 8, 6);
    press("pressSave");
    run(0.5f);
    EXPECT_TRUE(engine::findText("There is already a layout in this place. Replace it?"));
    tap("btnYes");
    run(0.5f);
    EXPECT_EQ(sent<TownCopy_Request>().stParam.stSave.bWidth, 8);
    auto response = std::make_unique<TownCopy_Response>();
    response->bCommand = saving;
    // The slot takes what the server sends back, not what the client had: two buildings replace
    // the one.
    response->stParam.stSave.stTownCopy = copyOf(1, {cottage, fountain});
    answer(*response);
    EXPECT_EQ(copies->GetTownCopyList()[1].buildings.size(), 2u);
    EXPECT_EQ(layers->getOperationStatus(), OPERATION_NORMAL);
}

TEST_F(TownCopies, FadeOutsideTheTown) {
    fetched({copyOf(0, {cottage})});
    EditorMgr::GetInstance()->setOperationStatus(OPERATION_LAYOUT_PLACE);
    copies->createPlaceItem(0, 0);
    const auto* layout = static_cast<MapItemImage*>(layers->getTownSceneLayer()->getSelectedItem());
    const engine::Node* house = layout->getMainImage()->firstChild();
    EXPECT_EQ(house->shownOpacity(), 255);
    // Takes hold of the layout a little above its origin. The point is turned into window
    // coordinates, because drag() works with those and the map may lie anywhere.
    const engine::Point grip = layer()->toWorld(layout->position() + engine::Point{0, 30});
    drag(grip, grip + engine::Point{500, 300}, 1);
    EXPECT_TRUE(engine::shot(folder + "outside.png"));
    // The house is a child of the layout's image, so this also shows that the fading reaches the
    // buildings in it.
    EXPECT_EQ(house->shownOpacity(), 120);
}

TEST_F(TownCopies, HaveTheirTickInViewHoweverLargeTheyAre) {
    TownCopy whole = copyOf(0, {cottage});
    whole.bWidth = whole.bLength = 40;
    fetched({whole});
    EditorMgr::GetInstance()->setOperationStatus(OPERATION_LAYOUT_PLACE);
    copies->createPlaceItem(0, 0);
    // The drags add up, as each starts from where the last one left the layout: a little down, far
    // up, far down again.
    for (const engine::Point way : {engine::Point{0, -60}, {0, 200}, {0, -200}}) {
        drag({568, 300}, engine::Point{568, 300} + way);
        const engine::Node* const tick = engine::findNode("btnClose");  // beside it
        // Positions are relative to the parent, so the parent has to convert them before they are
        // compared with the window's.
        ASSERT_TRUE(tick);
        EXPECT_GT(tick->parent()->toWorld(tick->position()).y, 112 + 20) << "above the bar, by " << way.y;
    }
}

TEST_F(TownCopies, TheFrameLetsSeeWhatItSaves) {
    const engine::Point spot = MapMgr::GetInstance()->getMapData()->ConvertWorldToTile(items->getCenterPosition());
    // Two buildings at different depths: the marks must lie below the nearer one, too.
    items->addItemInMap(540001, spot - engine::Point{9, 9}, 0, 1, 1, 8, 0, 0);  // further away
    const MapItem* house = items->addItemInMap(cottage, spot, 0, 1, 1, 9, 0, 0);
    EditorMgr::GetInstance()->setOperationStatus(OPERATION_LAYOUT_SAVE);
    copies->createSaveItem(0, 10, 10);
    const engine::Point grip{568, 270};
    // Moving the frame makes it find the order of its marks again, which has to hold after a drag
    // as well.
    drag(grip, grip + engine::Point{20, 0});
    int marks = 0;
    for (engine::Node* child : layer()->children()) {
        // Buildings and the frame itself are layer items. Whatever else is on the layer counts as
        // a mark, one for each of the 10 x 10 tiles.
        if (dynamic_cast<LayerItem*>(child)) continue;
        EXPECT_LT(child->z(), house->getItemImage()->z());
        ++marks;
    }
    EXPECT_EQ(marks, 100);
}

TEST_F(TownCopies, KeepWhatABuildingHasBeenFed) {
    fetched({copyOf(0, {cottage})});
    EditorMgr::GetInstance()->setOperationStatus(OPERATION_LAYOUT_PLACE);
    copies->createPlaceItem(0, 0);
    auto response = std::make_unique<TownCopy_Response>();
    response->bCommand = placing;
    auto& placed = response->stParam.stPlace;
    placed.construct();
    // The experience comes in a list of its own, and the number 9 joins it to the new building.
    // Both lists need their count, or the entry isn't read.
    placed.dwAddBuildingNumber = placed.wExtraPropNumber = 1;
    placed.astAddBuildingList[0] = {
        .dwSeq = 9, .dwID = cottage, .bState = 1, .stPos = {.wXPos = 80, .wYPos = 80}, .wLevel = 1};
    placed.astBuildingExtraProps[0] = {.iSeq = 9, .iExp = 7};
    answer(*response);
    EXPECT_EQ(items->getMapItemBySeqId(9)->getCurExp(), 7);
    EXPECT_EQ(layers->getOperationStatus(), OPERATION_NORMAL);
}

// The layout has three cottages. One stands there already, and the bag has none, so two have to be bought.
TEST_F(TownCopies, OffersWhatIsMissing) {
    fetched({copyOf(0, {cottage, cottage, cottage})});
    EditorMgr::GetInstance()->setOperationStatus(OPERATION_LAYOUT_PLACE);
    copies->createPlaceItem(0, 0);
    const engine::Point spot = MapMgr::GetInstance()->getMapData()->ConvertWorldToTile(items->getCenterPosition());
    // The cottage is added after the layout was created, so what stands there has to be counted
    // when OK is tapped.
    items->addItemInMap(cottage, spot, 0, 1, 1, 9, 0, 0);
    tap("btnOk");
    run(0.5f);
    ASSERT_EQ(copies->GetLackBuildList().size(), 2u);
    EXPECT_TRUE(engine::findText("Cottage"));

    buy(cottage);
    // One purchase fills one entry, here the last, though both want the same building.
    EXPECT_TRUE(copies->GetLackBuildList()[0].lacking);
    EXPECT_FALSE(copies->GetLackBuildList()[1].lacking);
    press("pressRestore");
    run(0.5f);
    EXPECT_TRUE(engine::findText("Some buildings are missing. Place the layout without them?"));
    // The last one is bought while the question is still open. Yes must still place the layout.
    buy(cottage);
    tap("btnYes");
    run(0.5f);
    EXPECT_EQ(sent<TownCopy_Request>().bCommand, placing);
}
