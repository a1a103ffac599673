// What stands in a mall: how it comes, and how the player moves it.
#include <gmock/gmock.h>

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/TimerManager.h"
#include "Classes/framework/layer/MallSceneLayer.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "Classes/innergame/mall/EditorModule/MallEditorMgr.h"
#include "Classes/innergame/mall/MallMessages.records.h"
#include "Classes/innergame/mall/MapItemModule/MallItemController.h"
#include "Classes/innergame/mall/MapItemModule/MallMapItemMgr.h"
#include "Classes/innergame/mall/MapItemModule/item/MallMapItem.h"
#include "Classes/innergame/mall/MapItemModule/menu/MallItemFunctionMenu.h"
#include "Classes/innergame/mall/MapModule/MallMapMgr.h"
#include "Classes/innergame/mall/ShopModule/MallShopMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/MallShopConfigData.h"
#include "engine/device/Input.h"
#include "engine/device/Sound.h"
#include "tests/mall/MallPlan.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"

using namespace PelkoProtocol;
using engine::Point;
using testing::ElementsAre;
using testing::Pair;

// Here the test itself stands in for the server: it fills a MallInfo, hands it to the item
// manager, reads the requests that the game sends and answers them with a Mall_Response. The
// managers are singletons that outlive a test, so the constructor resets the items before it
// listens for events, and the destructor stops listening before it resets them again.
struct MallThings : PlayerFixture {
    MallThings() {
        ConfigMgr::GetInstance()->LoadConfig();
        TimerManager::getInstance()->init(scene, true);
        scene->addChild(stage);
        MallMapMgr::GetInstance()->initMapData(1, 1);
        things->ResetModuleData();
        things->initAllEvents();
        MallEditorMgr::GetInstance()->SwitchMallState(OPERATION_MALL);
    }
    ~MallThings() override {
        things->removeAllEvents();
        things->ResetModuleData();
    }

    // This only writes into mall; nothing stands on the floor until enter. Shelves are numbered
    // from 11 in the order of the calls, and the tests name them by these numbers.
    void addShelf(int id, MallItemPosInfo place, int goods = 0) {
        mall.shelves.push_back({.wSeq = nextSeq++,
                                .iID = id,
                                .bLevel = 1,
                                .stPosition = place,
                                .iGoodsID = 650001,
                                .wGoodsNumber = static_cast<uint16_t>(goods)});
    }
    void enter() {
        things->initMapData(&mall);
        run(0.5f);
    }
    MallShelfItem* shelf(int seq) { return dynamic_cast<MallShelfItem*>(things->getMallMapItemBySeq(seq)); }
    // Counts what really stands, out of the numbers given so far. A thing that found no place has
    // no item under its number and adds 0.
    int count() {
        int count = 0;
        for (int seq = 11; seq < nextSeq; ++seq) count += things->getMallMapItemBySeq(seq) != nullptr;
        return count;
    }
    // As a finger does it.
    void hold(MallMapItem* item, Point tile) {
        MallMapItemImage* const image = item->getImage();
        // Its own tiles are given up before it moves, while getTilePos still tells the old place.
        // Otherwise it would stand in its own way when moved by a single tile.
        image->clearTileState(image->getTilePos(), image->getTileSize());
        stage->setSelectedItem(image);
        image->move(MallMapMgr::GetInstance()->ConvertTileToWorld(tile));
    }
    void put(int seq, Point tile) {
        hold(shelf(seq), tile);
        things->doMapItemOperation(shelf(seq), MALL_ITEM_CONFIRM);
    }
    Point place(int seq) { return shelf(seq)->getImage()->getTilePos(); }
    bool isFree(Point tile) { return MallMapMgr::GetInstance()->IsGridEmpty(tile, 1, 1); }

    // Members are built in the order of their declaration, so the layers exist before stage asks
    // the LayerManager for one of them.
    SharedLayers layers{scene};
    MallSceneLayer* const stage = LayerManager::getInstance()->getMallSceneLayer();
    MallMapItemMgr* const things = MallMapItemMgr::getInstance();
    MallInfo mall;
    uint16_t nextSeq = 11;
};

TEST_F(MallThings, ComeSomeAtATime) {
    // The shelves go into four columns, two tiles apart, and twelve rows. For i = 6, x is 19 + 2 *
    // 2 = 23 and y is 16 + 1 = 17; the last one, i = 44, is alone in row 27.
    for (int i = 0; i < 45; ++i) addShelf(640001, at(19 + i % 4 * 2, 16 + i / 4));
    mall.decorations = {{.wSeq = nextSeq++, .iID = 642001, .stPosition = at(24, 15)},
                        {.wSeq = nextSeq++, .iID = 643001, .stPosition = at(17, 15)}};
    // Listening begins before the loading, so the event can't be missed. It has to come once for
    // the whole mall and not once for each portion.
    hear({"EventMallLoadMapItemComplete"});
    things->initMapData(&mall);
    std::vector<int> counts;
    for (int i = 0; i < 3; ++i) {
        step();
        counts.push_back(count());
    }
    // The frames add 18, 20 and 6 things. Of the 47 in the list, three never stand, and they don't
    // keep the loading from being completed.
    EXPECT_THAT(counts, ElementsAre(18, 38, 44)) << "some would stand beside the floor, or where decorations do";
    EXPECT_EQ(events.size(), 1u);

    things->initMapData(&mall);
    // Once the player leaves before the first portion has come, and once after it. In both cases
    // the rest must not arrive during the following second, and no completion is told.
    things->removeAllMapItems();
    things->initMapData(&mall);
    step();
    things->removeAllMapItems();
    run(1);
    EXPECT_EQ(count(), 0) << "the player has left while they came";
    EXPECT_EQ(events.size(), 1u);
}

TEST_F(MallThings, SayWhatTheyLack) {
    addShelf(640001, at(23, 16, 1));     // beside the way, but turned away from it
    addShelf(640002, at(25, 24));        // far away
    addShelf(640001, at(21, 17, 1), 3);  // sells
    enter();
    EXPECT_FALSE(isFree({22, 16}) && isFree({23, 16}));
    const auto sellers = [&] {
        std::vector<int> sellers;
        // Walks the way tile by tile, as customers do, and gathers the shelves that sell there.
        // One shelf may be found from several tiles, so the checks ask whether it is contained and
        // not how often.
        for (const Point tile : MallMapMgr::GetInstance()->GetPath()) {
            for (const MallShelfItem* shelf : things->getShelfItemsInPathByTilePos(tile))
                sellers.push_back(shelf->getSeq());
        }
        return sellers;
    };
    EXPECT_THAT(sellers(), testing::Contains(13));
    EXPECT_THAT(sellers(), testing::Not(testing::Contains(12)));
    const int capacity = shelf(11)->getMaxGoodsNum();
    // The lack is summed up by kind of shelf. Shelves 11 and 13 are of one kind and have 0 and 3
    // goods: with a capacity of 10, they would lack 10 + 7 = 17. Shelf 12 is alone in the other
    // kind and lacks everything.
    EXPECT_THAT(things->getNeedsGoodsNumForShelf(),
                ElementsAre(Pair(1, 2 * capacity - 3), Pair(2, shelf(12)->getMaxGoodsNum())));

    Mall_Response response;
    response.bCommand = MALL_RESTOCK;
    // A reference into response, so changing restocked later also changes what the next call of
    // soundsFilled answers.
    AutoGoodsRsp& restocked = response.stParam.stAutoGoodsRsp;
    restocked = {.bFrom = 1};
    restocked.stChangeShelfInfo.wNumber = 1;
    restocked.stChangeShelfInfo.astMallSimpleShelf[0] = {.wSeq = 11, .iGoodsID = 650002, .wGoodsNumber = 5};
    const auto soundsFilled = [&] {
        // The record is emptied first, so that only a sound caused by this answer counts.
        engine::Sound::get().takeRecord();
        answer(response);
        return std::ranges::count(engine::Sound::get().takeRecord(), "effect sound/AddMaterial.mp3") > 0;
    };
    EXPECT_TRUE(soundsFilled());
    EXPECT_EQ(shelf(11)->getCurGoodNum(), 5);
    EXPECT_TRUE(shelf(12)->isGoodsFull()) << "the answer has nothing else to say about it";
    EXPECT_TRUE(engine::findText("Some shelves are short of goods."));

    MallEditorMgr::GetInstance()->SwitchMallState(OPERATION_MALL_PLACE_FROM_SHOP);
    const auto needs = things->getNeedsGoodsNumForShelf();
    things->addItemInWinCenter(640001, false);
    EXPECT_EQ(things->getNeedsGoodsNumForShelf(), needs) << "he may put the new one back";
    // The same answer again, but with 3 goods where the shelf shows 5. The game has to take over
    // the smaller number, too, though without the sound of filling.
    restocked.stChangeShelfInfo.astMallSimpleShelf[0].wGoodsNumber = 3;
    EXPECT_FALSE(soundsFilled()) << "customers have bought some";
    EXPECT_EQ(shelf(11)->getCurGoodNum(), 3);
    EXPECT_EQ(shelf(MALL_SEQ_BEING_PLACED)->getCurGoodNum(), 0) << "it isn't bought yet";
}

TEST_F(MallThings, AreMovedAndPutBack) {
    addShelf(640001, at(20, 22));
    addShelf(640001, at(20, 24));
    enter();
    MallEditorMgr::GetInstance()->SwitchMallState(OPERATION_MALL_MOVE);

    // They change places, by way of a third one.
    put(11, {24, 22});
    put(12, {20, 22});
    put(11, {20, 24});
    EXPECT_EQ(place(11), Point(20, 24));
    EXPECT_EQ(place(12), Point(20, 22));
    EXPECT_TRUE(isFree({24, 22}));
    // The reset goes back to where both stood before the editing, not just one step, and takes
    // their tiles again. The server hears nothing of it.
    things->resetCurrentEditItemData();
    EXPECT_EQ(place(11), Point(20, 22));
    EXPECT_EQ(place(12), Point(20, 24));
    EXPECT_FALSE(isFree({19, 22}) || isFree({19, 24}));
    EXPECT_TRUE(allSent<Mall_Request>().empty());

    // One that is turned in the hand covers other tiles; where another one stands it can't be put.
    MallEditorMgr::GetInstance()->SwitchMallState(OPERATION_MALL_MOVE);
    hold(shelf(11), {20, 24});
    // Shelf 12 stands on this tile, so the confirmation is refused and the menu stays open with 11
    // still in the hand.
    things->doMapItemOperation(shelf(11), MALL_ITEM_CONFIRM);
    EXPECT_TRUE(MallItemFunctionMenu::getInstance()->isShowing());
    things->doMapItemOperation(shelf(11), MALL_ITEM_ROTATE);
    things->doMapItemOperation(shelf(11), MALL_ITEM_CANCEL);
    EXPECT_EQ(shelf(11)->getCurDirection(), 0);
    // Unturned, the shelf at (20, 22) also covers (19, 22). Had the cancelled turn left its
    // traces, (20, 21) would be taken instead.
    EXPECT_FALSE(isFree({19, 22}));
    EXPECT_TRUE(isFree({20, 21}));

    // Only what has another place in the end is told.
    put(12, {24, 24});
    // Shelf 11 goes away and comes back, so its place is the old one in the end. Of the three
    // moves, only that of shelf 12 is left to send.
    put(11, {24, 22});
    put(11, {20, 22});
    things->saveCurrentEditItemData();
    const MallMoveReq& moves = sent<Mall_Request>().stParam.stMove;
    ASSERT_EQ(moves.bNumber, 1);
    EXPECT_EQ(moves.astMallMoveItemInfo[0].wSeq, 12);
    EXPECT_EQ(moves.astMallMoveItemInfo[0].stMallItemPosInfo.bXPos, 24);
}

// He buys several looks: each next one begins turned as the shelf below it.
TEST_F(MallThings, ComeReadyToBePlacedInARow) {
    constexpr int look = 644001;
    addShelf(640001, at(20, 22));
    addShelf(640001, at(20, 23));
    addShelf(640001, at(24, 22, mall::TO_X));
    enter();
    user->updateOneAttr(BASEINFO_TYPE_GOLD, 1000);
    user->updateOneAttr(BASEINFO_TYPE_DIAMOND, 1000);
    MallData* const own = MallDataMgr::getInstance()->getMallData();
    // The mall's data outlives the test, so the level is kept here and set back in the last line.
    const int level = own->getMyMallLevel();
    own->setMallLevelMySelf(5);
    const auto buy = [](int item) {
        mallShop()->buyOneItem(config<MallShopConfigData>().getMallShopCfgByItemID(item));
    };
    const auto expectReady = [this](int direction) {
        // The assertion leaves only this lambda and not the test, but it keeps the lines after it
        // from using a null pointer.
        MallMapItem* const next = things->getMallMapItemBySeq(MALL_SEQ_BEING_PLACED);
        ASSERT_TRUE(next);
        EXPECT_EQ(next->getCurDirection(), direction);
        EXPECT_TRUE(next->canBePlaced());
    };

    constexpr float scale = 0.7f;  // in a large mall
    stage->setScale(scale);
    // Moves the stage so that tile (20, 22) comes to (500, 300) on the screen. If the tile were at
    // (1000, 800) in the world, the stage would go to (500 - 700, 300 - 560) = (-200, -260), and
    // the scaled tile would land on the wanted point.
    stage->move(Point{500, 300} - MallMapMgr::GetInstance()->ConvertTileToWorld({20, 22}) * scale);
    buy(look);
    things->items()->addProvisional(look, {20, 22});
    press("pressOk");
    EXPECT_EQ(sent<Mall_Request>().stParam.stBuyLoadShelfSkinReq.wSeq, 11);
    Mall_Response response;
    response.bCommand = MALL_BUY_SKIN;
    response.stParam.stBuyLoadShelfSkinRsp = {.wSeq = 11, .iCommodityID = look};
    answer(response);
    expectReady(mall::TO_Y);
    // Taps once more where the press on the button landed, as the second half of a double tap. The
    // next look is in the hand by then, and it must not be bought by this.
    tap(engine::lastLanding().place);
    EXPECT_TRUE(allSent<Mall_Request>().empty()) << "a double tap buys one";

    // With shelf 12 done, the next one without the look is 13, which is turned the other way. The
    // new look has to take its direction from there.
    response.stParam.stBuyLoadShelfSkinRsp.wSeq = 12;
    answer(response);
    expectReady(mall::TO_X);
    own->setMallLevelMySelf(static_cast<uint8_t>(level));
}

TEST_F(MallThings, AreSquaresFromAbove) {
    addShelf(640001, at(20, 22));
    enter();
    things->setFlat(true);
    const auto widthOfSquare = [&] {
        return shelf(11)->getImage()->children().front()->children().front()->scaleX();
    };
    // Measured before the turn. Cancelling has to bring back the drawn square as well as the
    // direction, or it would lie across other tiles than it covers.
    const float width = widthOfSquare();
    MallEditorMgr::GetInstance()->SwitchMallState(OPERATION_MALL_MOVE);
    hold(shelf(11), {24, 24});
    things->doMapItemOperation(shelf(11), MALL_ITEM_ROTATE);
    things->doMapItemOperation(shelf(11), MALL_ITEM_CANCEL);
    EXPECT_EQ(widthOfSquare(), width) << "it lies as before";
}

// The answer about a thing from the bag comes late: the player already holds another one. The first one is placed,
// and he goes on holding the other.
TEST_F(MallThings, ComeOutOfTheBagWhateverIsInHand) {
    constexpr int lamp = 642001, otherLamp = 642002;
    enter();
    // Plays the server's answer that a lamp now stands under this number. The column depends on
    // it, 24 for 20 and 25 for 21, so that the second lamp doesn't meet the first.
    const auto stands = [](int seq) {
        Mall_Response response;
        response.bCommand = MALL_PLACE_FROM_BAG;
        response.stParam.stPlaceSceneItemFromKbRsp = {.bMallID = 0,
                                                      .iItemID = lamp,
                                                      .wSeq = static_cast<uint16_t>(seq),
                                                      .stMallItemPosInfo = at(24 + seq % 2, 15)};
        answer(response);
    };
    MallEditorMgr::GetInstance()->SwitchMallState(OPERATION_MALL_PLACE_FROM_BAG);
    things->addItemInWinCenter(otherLamp, false);
    stands(20);
    EXPECT_TRUE(things->getMallMapItemBySeq(20));
    EXPECT_TRUE(things->getMallMapItemBySeq(MALL_SEQ_BEING_PLACED));
    MallEditorMgr::GetInstance()->SwitchMallState(OPERATION_MALL);
    MallEditorMgr::GetInstance()->SwitchMallState(OPERATION_MALL_MOVE);
    // This answer comes when the player has gone on to moving things. The lamp may be placed, but
    // it must not take him out of that mode.
    stands(21);
    EXPECT_EQ(LayerManager::getInstance()->getOperationStatus(), OPERATION_MALL_MOVE);
}

TEST_F(MallThings, AskNobodyForTheWayWhoHasLeft) {
    enter();
    things->startServiceCustomers(false);
    // Called only to take the request for the service out of the record, so that the check below
    // sees nothing but what follows the refusal.
    allSent<Mall_Request>();
    visit(99);
    Mall_Response refusal;
    refusal.iResult = 34045;
    refusal.bCommand = MALL_SERVE;
    answer(refusal);
    run(0.5f);
    EXPECT_TRUE(allSent<Mall_Request>().empty());
    EXPECT_FALSE(engine::findText("The customers have lost their way. Greet them once more."));
}

// The game sends the customers' path only when the server asks for it, and then only once.
TEST_F(MallThings, TellTheWayWhenTheServerAsks) {
    enter();
    Mall_Response refusal;
    refusal.iResult = 34045;
    refusal.bCommand = MALL_SERVE;
    things->startServiceCustomers(false);
    EXPECT_EQ(sent<Mall_Request>().stParam.stService.stServicePath.wNumber, 0);
    answer(refusal);
    EXPECT_GE(sent<Mall_Request>().stParam.stService.stServicePath.wNumber, 2);
    // The way has been sent already, so the same refusal once more ends the matter. Otherwise the
    // game and the server could go on like this without end.
    answer(refusal);
    EXPECT_TRUE(allSent<Mall_Request>().empty());

    // The answer to an important guest's challenge is that to a service, too.
    things->SendBossBeginReq(1, 675001, 1, true);
    // Here the way goes along with the first request. There is nothing to add after a refusal, and
    // so nothing is sent.
    EXPECT_GE(sent<Mall_Request>().stParam.stBossChallenge.stServicePath.wNumber, 2);
    answer(refusal);
    EXPECT_TRUE(allSent<Mall_Request>().empty());
}
