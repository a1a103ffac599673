/*
 * Edits a town with fingers: a long press takes a building in hand, a drag moves it, and the
 * buttons confirm, turn, cancel, sell or store it. Editing puts a cottage and a piece of road on
 * the map and turns tiles into points on the screen. The tests then read the requests that were
 * sent, or answer them in the server's place, and check the tiles, the buttons and the state of
 * editing. Once editing has begun, a plain tap is enough to take the next building, and several
 * tests rely on that.
 */
#include "Classes/funcmodules/EditorModule/EditorMgr.h"
#include "Classes/funcmodules/MapItemModule/FarmlandItem.h"
#include "Classes/funcmodules/MapItemModule/HelpApproveMenu.h"
#include "Classes/funcmodules/MapItemModule/ItemTip.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "Classes/funcmodules/QuestModule/Quest.records.h"
#include "Classes/funcmodules/TownCopyModule/TownCopyMgr.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/QuestConfigData.h"
#include "engine/device/Input.h"
#include "engine/device/Window.h"
#include "protocol/town/Building.records.h"
#include "protocol/town/TownCopy.records.h"
#include "tests/support/Things.h"
#include "tests/townedit/TownEdit.h"

using namespace PelkoProtocol;
using engine::Point;

namespace {

// Values of bCommand in the building requests and responses below.
constexpr int buying = 1, moving = 2, deleting = 3;
constexpr const char* confirm = "btnOk@2";  // the first one is on the bar below

}  // namespace

// A cottage of 2 x 2 tiles at (25, 25), a piece of road far from it, and real fingers.
struct Editing : TownEdit {
    Editing() {
        house = put(cottage, tile(25, 25), STATE_STANDING);
        road = put(cobbles, tile(32, 20), STATE_STANDING);
        step();
    }

    MapItem* put(int building, Point place, int state) {
        // Uids count up from 1, so the house has 1 and the road 2. The bought house with 99 stays
        // clear of them.
        return items->addItemInMap(building, place, 0, 1, state, ++lastUid, 0, 0);
    }
    // The middle of an item's tiles, on the screen.
    static Point on(MapItem* item) {
        // The cottage with its 2 x 2 tiles gives (0, 20) from the origin of its image. Unequal
        // sides shift the point sideways, by 10 for each tile of difference.
        const engine::Size tiles = item->getTileSize();
        return item->getItemImage()->toWorld(
            Point{(tiles.height - tiles.width) * 10, (tiles.width + tiles.height) * 5});
    }
    // How far a finger has to move on the screen to cross a number of tiles.
    static Point way(float x, float y) { return {(x - y) * 20, -(x + y) * 10}; }
    // Holds for 1.2 s, as half a second is not enough for a long press, and lifts the finger
    // without moving it.
    void takeInHand(MapItem* item) {
        engine::fingerDown(0, on(item));
        run(1.2f);
        engine::fingerUp(0);
        run(0.3f);
    }
    // Starts at the middle of the item, wherever it is by now, so several drags add up. For (7,
    // -5) the finger moves by (240, -20).
    void dragBy(MapItem* item, float x, float y) { drag(on(item), on(item) + way(x, y)); }
    bool isFree(Point place) { return MapMgr::GetInstance()->IsGridEmpty(place, 1, 1); }

    // Held here because tests still read the house after the map has let it go, as when its uid is
    // asked for after the sale.
    engine::Ref<MapItem> house, road;
    uint32_t lastUid = 0;
};

// What is new has to be placed anyway, so that alone teaches nobody how to move a house.
TEST_F(Editing, TheQuestAboutMovingIsDoneByTakingWhatStandsThere) {
    config<QuestConfigData>().Load();
    // Makes the quest active, so that a finished condition has something to report.
    answer(Quest_Notify{
        .stQuestProgressList = {.bQuestNumber = 1, .astQuestProgress = {{.iQuestID = 300503, .bNodeNumber = 1}}}});
    EditorMgr::GetInstance()->changeOperation(OPERATION_PLACE_FROM_SHOP);
    EditorMgr::GetInstance()->changeOperation(OPERATION_NORMAL);
    // Going into placing from the shop and out again must not count for the quest.
    EXPECT_TRUE(allSent<Quest_Request>().empty());
    takeInHand(house);
    EXPECT_EQ(sent<Quest_Request>().bCommand, QUEST_FINISH_CONDITION);
}

TEST_F(Editing, ALongPressTakesABuildingInHand) {
    engine::fingerDown(0, on(house));
    // 0.5 s is too short; with the 0.7 s below the finger has been down for 1.2 s.
    run(0.5f);
    EXPECT_FALSE(shows("btnRotation"));
    run(0.7f);
    EXPECT_TRUE(shows("btnRotation"));
    EXPECT_TRUE(shows("btnPackage"));  // the bar below
    // A building in hand gives up its tiles, so its own old place does not count as taken.
    EXPECT_TRUE(isFree(tile(25, 25)));

    // The same finger goes on, and the house comes with it.
    const Point from = on(house);
    // Ten small moves with a step after each, as a real finger makes them. Three tiles back along
    // x are (-60, 30) on the screen, so each move is (-6, 3).
    for (int i = 1; i <= 10; ++i) {
        engine::fingerMove(0, from + way(-3, 0) * (static_cast<float>(i) / 10));
        step();
    }
    engine::fingerUp(0);
    step(2);
    tap(confirm);
    const auto& request = sent<Building_Request>();
    EXPECT_EQ(request.bCommand, moving);
    EXPECT_EQ(request.stRequestCmd.stMoveReq.dwBuildingSeq, house->getUID());
    // 25 - 3 = 22 along x, and y stays at 25.
    EXPECT_EQ(request.stRequestCmd.stMoveReq.stBuildingPos.wXPos, tile(22, 25).x);
    EXPECT_EQ(request.stRequestCmd.stMoveReq.stBuildingPos.wYPos, tile(22, 25).y);
}

TEST_F(Editing, WhatIsInHandStaysAboveTheMarksOnItsTiles) {
    takeInHand(house);
    dragBy(house, 2, 2);
    layer()->sortAllItemZOrder();  // as when a car comes
    const engine::Node* const inHand = house->getItemImage();
    // Whatever else lies in the layer has to be below, even after all items were sorted anew.
    for (const auto& other : layer()->children()) {
        if (other == inHand) continue;
        EXPECT_LT(other->z(), inHand->z());
    }
    tap("btnClose");
    // Once put back, the house has an ordinary place in the order again, below the number of
    // children.
    EXPECT_LT(inHand->z(), layer()->childCount());
}

TEST_F(Editing, ATakenPlaceIsRefused) {
    takeInHand(house);
    EXPECT_TRUE(isEnabled(confirm));
    // From (25, 25) by (7, -5) is (32, 20), where the road lies.
    dragBy(house, 7, -5);  // onto the road
    EXPECT_FALSE(isEnabled(confirm));
    EXPECT_LT(house->getItemImage()->getMainImage()->opacity(), 255);
    tapInVain(confirm);
    // Three tiles on, at (35, 20), the house is clear of the road: it can be confirmed and is
    // opaque again.
    dragBy(house, 3, 0);
    EXPECT_TRUE(isEnabled(confirm));
    EXPECT_EQ(house->getItemImage()->getMainImage()->opacity(), 255);
}

TEST_F(Editing, CancelGivesPlaceAndDirectionBack) {
    // A mill is used here for its turn from direction 0 to 1, which has to be undone together with
    // the drag.
    MapItem* mill = put(millId, tile(25, 35), STATE_WANTS_SUPPLY);
    takeInHand(mill);
    tap("btnRotation");
    dragBy(mill, 2, 3);
    EXPECT_EQ(mill->getCurDir(), 1);
    tap("btnClose");
    EXPECT_EQ(mill->getCurDir(), 0);
    EXPECT_EQ(mill->getItemImage()->position(), grid->ConvertTileToWorld(tile(25, 35)));
    // The tiles were free while the mill was in hand, so cancelling has to occupy them again.
    EXPECT_FALSE(isFree(tile(25, 35)));
    EXPECT_FALSE(shows("btnRotation"));
    EXPECT_EQ(layers->getOperationStatus(), OPERATION_EDIT_ITEM);  // the next one needs only a tap
    tap(on(house));
    EXPECT_TRUE(shows("btnRotation"));

    // And so does the end of all editing.
    dragBy(house, 2, 2);
    // The plain name is the button on the bar, which ends all editing. It does not confirm the
    // move: the house goes back to (25, 25).
    tap("btnOk");
    run(0.5f);
    EXPECT_EQ(house->getItemImage()->position(), grid->ConvertTileToWorld(tile(25, 25)));
    EXPECT_FALSE(isFree(tile(25, 25)));
    EXPECT_EQ(layers->getOperationStatus(), OPERATION_NORMAL);
    EXPECT_FALSE(shows("btnPackage"));
}

TEST_F(Editing, SellingAsksAndStoringDoesNot) {
    takeInHand(house);
    tap("btnSell");
    run(0.5f);
    EXPECT_TRUE(engine::findText("Sell the cottage for 150 gold?"));
    tap("btnYes");
    run(0.5f);
    // bOpFrom tells the two ways apart: 1 for a sale, 2 for the bag.
    EXPECT_EQ(sent<Building_Request>().stRequestCmd.stDelteReq.bOpFrom, 1);
    // The sale has not been answered, so the house is still in hand and can be stored. This time
    // no question comes first.
    tap("btnRecycle");
    const auto& request = sent<Building_Request>();
    EXPECT_EQ(request.bCommand, deleting);
    EXPECT_EQ(request.stRequestCmd.stDelteReq.bOpFrom, 2);
    EXPECT_EQ(request.stRequestCmd.stDelteReq.dwBuildingSeq, house->getUID());
}

// The answer to a sale comes late: the player already holds the next building. The sold one still goes.
TEST_F(Editing, WhatWasSoldGoesWhateverIsInHand) {
    MapItem* other = put(cottage, tile(25, 35), STATE_STANDING);
    takeInHand(house);
    // Sends the sale directly, without the question, because only the late answer matters here.
    items->sendDeleteReq(house->getUID(), 1);
    tap("btnClose");
    // A tap is enough, as cancelling left the town in editing.
    tap(on(other));
    Building_Response response;
    response.bCommand = deleting;
    response.stResponseCmd.stDelteRsp = {.bOpFrom = 1, .dwBuildingSeq = house->getUID()};
    answer(response);
    EXPECT_FALSE(items->getMapItemBySeqId(house->getUID()));
    // The house was put back by the cancel and held its tiles again, so the answer has to free
    // them too.
    EXPECT_TRUE(isFree(tile(25, 25)));
    // The buttons belong to the other cottage, which must stay in hand.
    EXPECT_TRUE(shows("btnRotation"));
}

// He bought one, cancelled before the answer came, and holds an old one of the same kind by now.
TEST_F(Editing, ABoughtHouseLeavesTheOldOneInHand) {
    takeInHand(house);
    // A place away from the house in hand, so that a mix-up of the two would show in the
    // positions.
    const Point before = house->getItemImage()->position(), free = tile(25, 35);
    Building_Response bought;
    bought.bCommand = buying;
    OneBuildingInfo& info = bought.stResponseCmd.stCreateRsp.stBuildingDetail;
    bought.stResponseCmd.stCreateRsp.bOpFrom = BUILDING_FROM_SHOP;
    info = {.dwSeq = 99, .dwID = cottage, .bState = STATE_STANDING, .wLevel = 1};
    // Set after the assignment above, which replaces the whole record and would clear the
    // position.
    info.stPos = {.wXPos = static_cast<uint16_t>(free.x), .wYPos = static_cast<uint16_t>(free.y)};
    answer(bought);
    EXPECT_EQ(house->getItemImage()->position(), before);
    // The old house must not take over the uid of the new one.
    EXPECT_NE(house->getUID(), 99u);
    EXPECT_TRUE(shows("btnRotation"));
    ASSERT_TRUE(items->getMapItemBySeqId(99));
    EXPECT_EQ(items->getMapItemBySeqId(99)->getTilePos(), free);
}

// With the check box set, a tap puts a building into the bag, except for the last piece of road and workshops that
// are at work.
TEST_F(Editing, TapsStoreBuildings) {
    MapItem* mill = put(millId, tile(25, 35), STATE_PRODUCING);
    // A second piece of road, so that one of the two may be stored.
    MapItem* street = put(cobbles, tile(35, 20), STATE_STANDING);
    takeInHand(house);
    tap("btnCheck");
    EXPECT_FALSE(shows("btnPackage"));
    EXPECT_FALSE(shows("btnRotation"));  // what was in hand went back
    tap(on(house));
    EXPECT_EQ(sent<Building_Request>().stRequestCmd.stDelteReq.dwBuildingSeq, house->getUID());
    tap(on(street));
    EXPECT_EQ(sent<Building_Request>().stRequestCmd.stDelteReq.dwBuildingSeq, street->getUID());
    // No answer has come yet, but the street is already on its way to the bag, so this piece
    // counts as the last one.
    tap(on(road));
    run(0.5f);
    EXPECT_TRUE(engine::findText("Keep at least one piece of road, or nobody will find your mansion."));
    tap("btnYes");
    run(0.5f);
    // The mill is producing, so the tap gives a message in place of a request.
    tap(on(mill));
    run(0.5f);
    EXPECT_TRUE(engine::findText("First let this finish, and collect what is ready."));
    tap("btnYes");
    run(0.5f);
    tap("btnUncheck");
    EXPECT_TRUE(shows("btnPackage"));
    EXPECT_EQ(layers->getOperationStatus(), OPERATION_EDIT_ITEM);
}

TEST_F(Editing, ARaisedHouseTellsWhatItIsWorthNow) {
    // The same cottage at level 3. Its value is 36 where level 1 has 15, and the level is shown
    // only for the raised one.
    MapItem* raised = items->addItemInMap(cottage, tile(25, 35), 0, 3, STATE_STANDING, ++lastUid, 0, 0);
    tap(on(house));
    EXPECT_EQ(text("tfPros"), "15");
    EXPECT_FALSE(shows("tfLevel"));
    tap(on(raised));
    EXPECT_EQ(text("tfPros"), "36");
    EXPECT_EQ(text("tfLevel"), "3");
}

TEST_F(Editing, InTheFlatViewTheTouchedBuildingStands) {
    const auto stands = [](MapItem* item) { return item->getItemImage()->getMainImage()->visible(); };
    MapItem* other = put(cottage, tile(25, 35), STATE_STANDING);
    // The flat view hides the main images of the buildings; a touched one is shown until another
    // takes its turn.
    items->setFlat(true);
    EXPECT_FALSE(stands(house));
    tap(on(house));
    EXPECT_TRUE(stands(house));
    tap(on(other));
    EXPECT_FALSE(stands(house));
    EXPECT_TRUE(stands(other));
    tap(Point{900, 500});  // the grass; the touch before was on a building
    tap(Point{900, 500});
    EXPECT_FALSE(stands(other));
    items->setFlat(false);
    EXPECT_TRUE(stands(house));

    takeInHand(house);
    // A building in hand keeps standing when the flat view comes on, and lies down only when it is
    // put back.
    items->setFlat(true);
    EXPECT_TRUE(stands(house));
    tap("btnClose");
    EXPECT_FALSE(stands(house)) << "put back among the others";
}

TEST_F(Editing, OneTapWatersAllFieldsOfAVip) {
    const auto dryField = [this](Point place) {
        auto* field = dynamic_cast<FarmlandItem*>(put(fieldId, place, STATE_FIELD_EMPTY));
        // The field gets its crop first and is then made dry, so that there is something to water.
        field->setCrop(wheatCrop, 0);
        field->setStatus(STATE_FIELD_DRY);
        return field;
    };
    auto* const player = DataManager::getInstance()->getUserData();
    FarmlandItem *one = dryField(tile(25, 32)), *two = dryField(tile(29, 32));
    // A recharge of 300 makes the player a VIP, and the tap on one field starts the work on the
    // other too.
    player->updateOneAttr(BASEINFO_TYPE_RECHARGE, 300);
    tap(on(one));
    EXPECT_TRUE(two->getIsOpAniPlaying());
    player->updateOneAttr(BASEINFO_TYPE_RECHARGE, 0);
    // Two new fields, because the first two are already being watered. Without VIP only the
    // touched one may start.
    FarmlandItem *three = dryField(tile(25, 20)), *four = dryField(tile(29, 20));
    tap(on(three));
    EXPECT_TRUE(three->getIsOpAniPlaying());
    EXPECT_FALSE(four->getIsOpAniPlaying());
}

// While a background is tried on, no building can be taken in hand.
TEST_F(Editing, StaysAwayFromPreviews) {
    layers->setOperationStatus(OPERATION_CHANGE_BACKGROUND);
    // The same long press that works elsewhere must neither take the house nor end the preview.
    takeInHand(house);
    EXPECT_FALSE(shows("btnRotation"));
    EXPECT_EQ(layers->getOperationStatus(), OPERATION_CHANGE_BACKGROUND);
}

// Writes pictures of the menus and bars over a town for somebody to look at, if TOWN_PICTURES names a folder for
// them.
TEST_F(Editing, Look) {
    const char* folder = std::getenv("TOWN_PICTURES");
    if (!folder) GTEST_SKIP();
    const auto look = [&](const char* name) {
        EXPECT_TRUE(engine::shot(std::string(folder) + "/" + name + ".png"));
    };
    // Three rows of four, five tiles apart, at y = 14, 19 and 36. The last row would be at 24, but
    // is moved 12 further on, away from the house at (25, 25).
    for (int i = 0; i < 12; ++i) put(540102 + i, tile(12 + 5 * (i % 4), 14 + 5 * (i / 4) + (i > 7 ? 12 : 0)), 1);
    takeInHand(house);
    run(0.5f);
    look("hand");
    dragBy(house, 7, -5);
    look("taken");
    tap("btnClose");
    tap("btnOk");
    run(0.5f);

    auto response = std::make_unique<TownCopy_Response>();
    response->bCommand = 100;
    // Prepares this member of the parameters before its fields are filled in.
    response->stParam.stFetch.construct();
    response->stParam.stFetch.bNumber = 1;
    TownCopy& copy = response->stParam.stFetch.astTownCopyList[0];
    // A layout of 10 x 10 tiles with two buildings, the second one 4 tiles along x from the first.
    copy.bWidth = copy.bLength = 10;
    copy.wBuildingNumber = 2;
    copy.astBuilding[0].dwID = 540101;
    copy.astBuilding[1].dwID = 540202;
    copy.astBuilding[1].stPosInfo.wXPos = 4;
    TownCopyMgr* copies = TownCopyMgr::GetInstance();
    copies->ShowTownCopyDialog(true);
    // The dialog is opened first and gets its list from this answer.
    answer(*response);
    run(0.5f);
    look("layouts");
    tap("btnEdit@2");
    run(0.5f);
    look("frame");
    tap("btnFlat");
    step();
    look("frameFlat");
    tap("btnNormal");
    press("pressCancel");
    run(0.5f);
    // The steps from here need the frame of the saved layout gone, which pressCancel has seen to.
    EditorMgr::GetInstance()->setOperationStatus(OPERATION_LAYOUT_PLACE);
    copies->createPlaceItem(0, 1);
    run(0.5f);
    look("layout");
    tap("btnOk");
    run(0.5f);
    look("lacking");
    press("pressClose");
    run(0.5f);
    press("pressDone");
    run(0.5f);
    copies->ShowTownCopyPreviewDialog(true, 2);
    run(0.5f);
    look("preview");
    copies->ShowTownCopyPreviewDialog(false, 0);
    run(0.5f);
    EditorMgr::GetInstance()->showChangeBgUI(true, BACKGROUND_NOT_OWNED, 1, 900002, 1, 1200);
    run(0.5f);
    look("background");
    press("pressBack");
    ItemTip::getInstance()->show("Cottage", "12");
    // Placed 60 above the house, so that the tip and the menu over the road fit into one picture.
    ItemTip::getInstance()->setPosition(house->getItemImage()->position() + Point{0, 60});
    HelpApproveMenu::getInstance()->setInfo(road, true);
    HelpApproveMenu::getInstance()->show(road->getItemImage());
    run(0.5f);
    look("tips");
    // The menu is a shared instance and is closed before the test ends.
    HelpApproveMenu::getInstance()->close();
}
