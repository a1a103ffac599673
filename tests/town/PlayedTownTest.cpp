/*
 * Plays a town through the game's own managers against a server, and checks what the player sees,
 * owns and pays. Answers take time, so a test waits with until() for the change it expects, and
 * lets a fixed time run where nothing should happen or no sign can be waited for. Some tests first
 * change the server's data, and log in anew if the game is to know of it. Comparing plan() before
 * and after a login shows whether the server has kept the town.
 */
#include <tuple>

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/app/Game.h"
#include "Classes/framework/layer/SceneLayer.h"
#include "Classes/funcmodules/CommUI/widgets/BuildingCard.h"
#include "Classes/funcmodules/EditorModule/EditorMgr.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/MapBlockModule/MapBlockMgr.h"
#include "Classes/funcmodules/MapItemModule/FunctionMenu.h"
#include "Classes/funcmodules/MapItemModule/MapItem.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/PeopleMgr.h"
#include "Classes/funcmodules/MapItemModule/ProducingItem.h"
#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "Classes/funcmodules/TownCopyModule/TownCopyMgr.h"
#include "data/ConfigMgr.h"
#include "data/player/CityData.h"
#include "data/player/DataManager.h"
#include "data/tables/BuildingConfigData.h"
#include "data/tables/MaterialConfigData.h"
#include "engine/device/Application.h"
#include "engine/device/Clock.h"
#include "engine/device/Input.h"
#include "engine/device/Journey.h"
#include "platform/PlatformBridge.h"
#include "protocol/login/Login.records.h"
#include "protocol/town/Accelerate.records.h"
#include "protocol/town/Produce.records.h"
#include "server/Attributes.h"
#include "server/Town.h"
#include "tests/support/ServedGame.h"
#include "tests/support/Things.h"

using namespace PelkoProtocol;
using engine::Point;

// A new player's town, played against the server.
struct PlayedTown : ServedGame {
    PlayedTown() {
        enterTown();
        untilLoaded();
    }
    void untilLoaded() {
        // The mansion is the sign that the map is being filled. Two more seconds give the rest
        // time to arrive.
        until([this] { return items->getMapItemById(CityData::mansionId); });
        run(2);
    }
    // The town is loaded again from the server, so the tests look up buildings and residents
    // afresh afterwards and keep no pointers from before.
    void logInAnew() {
        Game::getInstance()->logoutKondel();
        run(1);
        Ovo_LumoLogin();
        until([] { return LoginMgr::GetInstance()->isTownShown(); });
        untilLoaded();
    }
    // After a broken line, or a look at another app.
    void untilBack() {
        // The flag is still false when the line has just broken. Waiting only for its end would
        // return at once, before the new login has begun.
        until([] { return LoginMgr::GetInstance()->isRelogin(); });
        until([] { return !LoginMgr::GetInstance()->isRelogin(); });
        run(1);
    }
    void untilState(MapItem* item, ProduceState state) {
        until([=] { return item->getStatus() == state; });
    }
    // Gives the first match in the map's order, or null if there is none, which the caller has to
    // check.
    MapItem* inState(ProduceState state) {
        for (auto& item : items->getAllMapItemInMap()) {
            if (item->getStatus() == state) return item;
        }
        return nullptr;
    }
    // Needs a selected item. The finger takes it 20 points above its foot, and the same grip is
    // added to both ends, so the item moves by exactly the distance between its position and the
    // tile.
    void dragInHandTo(Point tile) {
        MapItemLayer* layer = LayerManager::getInstance()->getMapItemLayer();
        const Point grip{0, 20};
        const Point from = LayerManager::getInstance()->getTownSceneLayer()->getSelectedItem()->position();
        const Point to = MapMgr::GetInstance()->getMapData()->ConvertTileToWorld(tile);
        drag(layer->toWorld(from + grip), layer->toWorld(to + grip), 1);
    }
    // A building that nothing hides from the player's finger.
    MapItemImage* withinReach() {
        MapItemLayer* layer = LayerManager::getInstance()->getMapItemLayer();
        for (auto& item : items->getAllMapItemInMap()) {
            MapItemImage* image = item->getItemImage();
            // Roads belong to the landscape class as well, so they are sorted out separately.
            const bool isHouse = item->getConfig() && item->getConfig()->bMainClass == BUILDING_LANDSCAPE &&
                                 !item->getConfig()->bRoad;
            // The point tested is 20 above the foot, the same at which the test later puts the
            // finger down. If another picture lies in front there, the layer returns that one, and
            // the search goes on.
            if (isHouse && layer->itemAt(image->position() + Point{0, 20}) == image) return image;
        }
        return nullptr;
    }
    void takeNewBuilding(int id) {
        EditorMgr::GetInstance()->changeOperation(OPERATION_PLACE_FROM_SHOP);
        MapItem* item = items->addItemInWinCenter(id, 0, STATE_STANDING, 0, 0, 1);
        LayerManager::getInstance()->getTownSceneLayer()->setSelectedItem(item->getItemImage());
        items->checkSelectedItemLayout(item);
    }
    // Where everything stands.
    auto plan() {
        std::vector<std::tuple<uint32_t, int, float, float, int, int>> plan;
        for (auto& item : items->getAllMapItemInMap()) {
            const Point tile = item->getTilePos();
            plan.emplace_back(item->getUID(), item->getID(), tile.x, tile.y, item->getCurDir(),
                              item->getCurLevel());
        }
        // Sorted, because the buildings may come in another order after a login.
        std::ranges::sort(plan);
        return plan;
    }
    void chooseCrop(int id) {
        EditorMgr::GetInstance()->changeOperation(OPERATION_PLACE_FROM_SHOP);
        items->addItemInWinCenter(id, 0, 0, 0, 0, 1);
    }
    void tapUntil(MapItem* item, ProduceState state) {
        // Waits for the animation of the operation before, then taps just once. A tap that has no
        // effect therefore shows as a state that is never reached.
        until([=] { return !item->getIsOpAniPlaying(); });
        item->onClick();
        untilState(item, state);
    }
    void hurry(MapItem* item, int command, ProduceState state) {
        items->sendBuildingAccelerateRequest(item->getUID(), command);
        untilState(item, state);
    }
    int gold() { return DataManager::getInstance()->getUserData()->getGoldCoin(); }
    static int stock(int id) { return StorageMgr::GetInstance()->getMetarialNumByID(id); }

    MapItemMgr* const items = MapItemMgr::getInstance();
};

TEST_F(PlayedTown, StaysAsThePlayerBuiltIt) {
    const size_t before = items->getAllMapItemInMap().size();
    const int gold = this->gold();
    takeNewBuilding(cottage);
    // First onto occupied ground, where confirming must not cost anything.
    dragInHandTo(items->getMapItemById(CityData::mansionId)->getTilePos());
    items->onDoMapItemOperation(MAP_ITEM_CONFIRM);
    // Nothing is supposed to change, so there is no sign to wait for. The second gives a wrong
    // purchase time to show.
    run(1);
    EXPECT_EQ(this->gold(), gold) << "the mansion is in the way";
    dragInHandTo({66, 76});
    items->onDoMapItemOperation(MAP_ITEM_ROTATE);
    items->onDoMapItemOperation(MAP_ITEM_CONFIRM);
    // The gold goes down once the purchase is through.
    until([&] { return this->gold() < gold; });
    run(1);
    EXPECT_EQ(items->getAllMapItemInMap().size(), before + 1);

    MapItem* mansion = items->getMapItemById(CityData::mansionId);
    items->sendBuildingUpgradeRequest(mansion->getUID(), 4);
    until([=] { return mansion->getCurLevel() == 2; });
    // This tile lies outside the player's land until the expansion, so it shows whether the new
    // block belongs to him. It must still be closed after the mansion's upgrade.
    const auto ownsMore = [] { return MapMgr::GetInstance()->IsGripValid({80, 80}, 1, 1); };
    EXPECT_FALSE(ownsMore());
    MapBlockMgr::GetInstance()->expandBlock(1);
    until(ownsMore);

    // Contains the new cottage with its rotation and the mansion at level 2, so the login has to
    // bring back both.
    const auto built = plan();
    logInAnew();
    EXPECT_EQ(plan(), built);
    EXPECT_TRUE(ownsMore());
}

// Saves the houses along the street as a layout, and places it one tile further down.
TEST_F(PlayedTown, PlacesASavedLayout) {
    TownCopyMgr* copies = TownCopyMgr::GetInstance();
    // at() throws on an empty list, so this may be called only after the list has arrived.
    const auto saved = [=] { return copies->GetTownCopyList().at(0).buildings.size(); };
    const Point before = items->getMapItemById(fountain)->getTilePos();
    const Point houses = before + Point{0, 4}, down{0, 1};
    copies->SendFetchCopyList();
    until([=] { return !copies->GetTownCopyList().empty(); });
    EditorMgr::GetInstance()->setOperationStatus(OPERATION_LAYOUT_SAVE);
    copies->createSaveItem(0, 8, 10);
    dragInHandTo(houses);
    copies->SaveMap();
    // The layout is empty at first, so any building in it means that the saving is done.
    until([=] { return saved() > 0; });
    // The named things are 3 + 1 + 2 + 3 = 9, which leaves 10 tiles of street.
    EXPECT_EQ(saved(), 19u) << "three houses, a fountain, two flower beds, three trees, and the street";
    run(0.5f);
    tap("btnYes");
    run(0.5f);

    // Placing the layout has to move the buildings that are there, not add new ones, so this
    // number must stay the same.
    const size_t count = items->getAllMapItemInMap().size();
    EditorMgr::GetInstance()->setOperationStatus(OPERATION_LAYOUT_PLACE);
    copies->createPlaceItem(0, 0);
    dragInHandTo(houses + down);
    items->onDoMapItemOperation(MAP_ITEM_CONFIRM);
    until([] { return LayerManager::getInstance()->getOperationStatus() == OPERATION_NORMAL; });
    EXPECT_EQ(items->getAllMapItemInMap().size(), count);
    EXPECT_EQ(items->getMapItemById(fountain)->getTilePos(), before + down);
    // The layer's items have to be in the order of their depth after the move, or something behind
    // would be drawn over what stands before it.
    const auto order = LayerManager::getInstance()->getMapItemLayer()->getArrItem();
    EXPECT_TRUE(std::ranges::is_sorted(order, {}, &engine::Node::z)) << "flowers grow on a roof";

    const auto built = plan();
    logInAnew();
    EXPECT_EQ(plan(), built);
    copies->SendFetchCopyList();
    run(1);
    EXPECT_EQ(saved(), 19u);
}

// The warehouse holds enough for one of two mills. The first answer is on its way when he taps the second.
TEST_F(PlayedTown, ShowsThePriceBeforeItBuysMaterials) {
    town.change([](server::Call& call) {
        attribute(call.player, server::level) = 7;  // gold can pay for materials from 5 on
        server::Belongings belongings(call);
        // Adds the difference, so exactly one is left whatever was there: with 5 in stock it adds
        // -4.
        belongings.add(wheat, 1 - belongings.count(wheat));
        server::Town all(call);
        // Runs before the second mill is added, so it meets only what the town had already.
        for (OneBuildingInfo& building : all.buildings()) {
            if (building.dwID == millId) all.work(building, STATE_WANTS_SUPPLY, 0);
        }
        OneBuildingInfo another{.dwID = millId, .wLevel = 1};
        // A free tile, where other tests build as well.
        another.stPos.wXPos = 66;
        another.stPos.wYPos = 76;
        all.work(*all.add(another), STATE_WANTS_SUPPLY, 0);
    });
    // The game learns of the server's changes with the new login.
    logInAnew();
    std::vector<MapItem*> mills;
    for (auto& item : items->getAllMapItemInMap()) {
        if (item->getID() == millId) mills.push_back(item);
    }
    ASSERT_EQ(mills.size(), 2u);
    ASSERT_EQ(stock(wheat), 1);
    const int before = gold();
    // No time passes between the two taps, so the second is handled before the first has been
    // answered.
    for (MapItem* const mill : mills) mill->onClick();
    run(0.1f);
    const std::string price =
        std::to_string(config<MaterialConfigData>().getMaterialConfigByID(wheat)->iSupplyPrice);
    // The first mill has laid claim to the only wheat, so the second must see 0 of 1, and the
    // price of one.
    EXPECT_TRUE(reads("0/1"));
    EXPECT_EQ(text("gold"), price);
    // Now the first answer has arrived and the stock is up to date. The price must not rise by
    // counting the same wheat twice, and no gold may be spent before the player agrees.
    untilState(mills[0], STATE_PRODUCING);
    run(0.5f);
    EXPECT_EQ(text("gold"), price) << "the wheat has gone meanwhile";
    EXPECT_EQ(gold(), before);
    press("pressSupply");
    untilState(mills[1], STATE_PRODUCING);
    EXPECT_EQ(gold(), before - std::stoi(price));
}

TEST_F(PlayedTown, SurvivesABrokenConnectionWhileABuildingIsInHand) {
    const auto before = plan();
    MapItemImage* house = withinReach();
    ASSERT_TRUE(house);
    // The grip is noted in screen coordinates before the house moves, so both the long press and
    // the drag start from the same point.
    const Point place = house->position(), grip = house->toWorld(Point{0, 20});
    engine::fingerDown(0, grip);
    // The long press takes the house in hand; only the drag after it moves the house.
    run(1.3f);
    engine::fingerUp(0);
    step();
    drag(grip, grip + Point{100, 0});
    EXPECT_GT(house->position().x, place.x);
    town.provoke(server::Fault::reset);
    // The fault needs traffic to strike, so a request is sent that has nothing to do with the
    // building.
    LoginMgr::GetInstance()->SendDiamondRequest();
    until([] { return engine::findText("Connect again?"); });
    press("pressOk");
    untilBack();
    // The house must be back in its old place without a confirmation.
    EXPECT_EQ(house->position(), place);
    // The picture and the grid are kept apart, so the tiles below must be checked too. If they
    // were still free, something else could be built on them.
    EXPECT_FALSE(MapMgr::GetInstance()->IsGridEmpty(house->getTilePos(), 1, 1));
    EXPECT_EQ(plan(), before);
}

TEST_F(PlayedTown, FeedsThePlayerTapByTap) {
    // A field goes from empty to dry, growing, ripe and back to empty. Each step but the growing
    // is made by a tap.
    MapItem* field = inState(STATE_FIELD_EMPTY);
    ASSERT_TRUE(field);
    const int grains = stock(wheat);
    chooseCrop(wheatCrop);
    tapUntil(field, STATE_FIELD_DRY);
    // Ends the choosing of crops, so the next tap waters the field.
    EditorMgr::GetInstance()->setOperationStatus(OPERATION_NORMAL);
    tapUntil(field, STATE_FIELD_GROWING);
    hurry(field, ACCELERATE_CROP, STATE_FIELD_RIPE);
    tapUntil(field, STATE_FIELD_EMPTY);
    // The harvest comes before the mill's turn, so at least two grains are in stock when it asks
    // for supply.
    EXPECT_EQ(stock(wheat), grains + 2);

    MapItem* mill = inState(STATE_OUTPUT_READY);
    ASSERT_TRUE(mill);
    tapUntil(mill, STATE_WANTS_SUPPLY);
    tapUntil(mill, STATE_PRODUCING);
    hurry(mill, ACCELERATE_PRODUCTION, STATE_OUTPUT_READY);

    // A tree isn't planted again. After the harvest it is dry, and has to be watered to bear once
    // more.
    MapItem* tree = inState(STATE_TREE_RIPE);
    ASSERT_TRUE(tree);
    const int apples = stock(apple);
    tapUntil(tree, STATE_TREE_DRY);
    EXPECT_GT(stock(apple), apples);
    tapUntil(tree, STATE_TREE_GROWING);
    hurry(tree, ACCELERATE_FRUIT, STATE_TREE_RIPE);
}

// The game sleeps over midnight, since what grows must not depend on the date.
TEST_F(PlayedTown, GrowsWhileTheGameSleeps) {
    setTime(1'800'057'540);  // a minute before midnight
    MapItem* mill = inState(STATE_OUTPUT_READY);
    MapItem* tree = inState(STATE_TREE_DRY);
    tapUntil(mill, STATE_WANTS_SUPPLY);
    tapUntil(mill, STATE_PRODUCING);
    tapUntil(tree, STATE_TREE_GROWING);
    // The cast is valid only for items that produce something, such as the mill and the tree here.
    const auto left = [](MapItem* item) { return static_cast<ProducingItem*>(item)->GetLeftTime(); };
    const int before = left(tree);

    engine::Application::get()->enterBackground();
    step(3);
    // The clock takes milliseconds: 600,000 are ten minutes, the 600 seconds that the tree must
    // have gained. No frames run in between, so the time can't have been counted frame by frame.
    engine::Clock::advance(600'000);
    engine::Application::get()->enterForeground();
    until([] { return LoginMgr::GetInstance()->isTownShown(); });
    // The mill's work has ended during the sleep, and shows it without a tap.
    untilState(mill, STATE_OUTPUT_READY);
    // The tolerance of 10 seconds covers the waiting before and after the sleep.
    EXPECT_NEAR(left(tree), before - 600, 10);
    run(3);
    // Three seconds later the tree must have gone on from there. If the sleep were taken off a
    // second time, it would be 600 out.
    EXPECT_NEAR(left(tree), before - 603, 10);
    tapUntil(mill, STATE_WANTS_SUPPLY);
}

// The balloons and hearts over the buildings are scaled against the map, so they look equally large at each zoom.
TEST_F(PlayedTown, KeepsTheSizeOfWhatHangsOverItWhileThePlayerZooms) {
    std::vector<engine::Ref<engine::Node>> steady;
    // A std::function, since the lambda calls itself for the children. A hidden node is skipped
    // together with all below it.
    const std::function<void(engine::Node&)> look = [&](engine::Node& node) {
        if (!node.visible()) return;
        // The nodes are recognized by their scale alone, so this works only while it differs from
        // the 1 that ordinary nodes have.
        if (node.scaleX() == BaseItemImage::steadyScale()) steady.push_back(&node);
        for (const auto& child : node.children()) look(*child);
    };
    ASSERT_NE(BaseItemImage::steadyScale(), 1) << "all the houses have that";
    look(*LayerManager::getInstance()->getMapItemLayer());
    EXPECT_GT(steady.size(), 5u);
    const float before = BaseItemImage::steadyScale();
    EXPECT_TRUE(engine::Journey::play("pinch 568 300 200 320"));
    run(1);
    // Zooming in enlarges the map, so the scale that works against it has to fall. Without this
    // change the comparison below would prove nothing.
    ASSERT_LT(BaseItemImage::steadyScale(), before);
    for (const auto& node : steady)
        EXPECT_EQ(node->scaleX(), BaseItemImage::steadyScale()) << node->parent()->name() << "/" << node->name();
}

// The more workshops a town has, the more green points the next one takes.
TEST_F(PlayedTown, TakesAsManyGreenPointsForAWorkshopAsTheShopAsks) {
    town.change([](server::Call& call) {
        // Gold, points, level and land are raised so far that only the price in green points
        // matters here.
        for (const int id : {server::gold, server::greenPoints}) server::attribute(call.player, id) = 1'000'000;
        server::attribute(call.player, server::level) = 40;
        BuildingInfo& map = server::Town(call).map();
        map.wMapWidth = map.wMapLength = 50;
    });
    logInAnew();
    UserData& player = *DataManager::getInstance()->getUserData();
    for (int i = 0; i < 12; ++i) {
        const int id = 530002 + i, before = player.getGreenPoint();
        // Read before the request, because the price depends on the workshops that stand already,
        // and so changes with each round.
        const BuildingFacts asked = buildingFacts(id, 1);
        // The twelve stand in a row, 4 tiles apart, from x = 63 to x = 63 + 44 = 107.
        const Point free{63.f + static_cast<float>(4 * i), 100};
        items->sendCreateReq(id, free, 0, BUILDING_FROM_SHOP, 0);
        until([&] { return player.getCityData()->getBuildingCountById(static_cast<uint32_t>(id)) == 1; });
        EXPECT_EQ(before - player.getGreenPoint(), asked.extraGreen - asked.green) << id;
    }
}

// After each stone that is laid, the player holds the next one, until he cancels.
TEST_F(PlayedTown, GetsARoadStoneByStone) {
    const size_t before = items->getAllMapItemInMap().size();
    const int gold = this->gold();
    takeNewBuilding(cobbles);
    dragInHandTo({66, 76});
    auto* const stone =
        static_cast<MapItemImage*>(LayerManager::getInstance()->getTownSceneLayer()->getSelectedItem());
    const engine::Size size = stone->getMainImage()->contentSize();
    // Converts the middle of the stone's picture into the coordinates of the layer, in which the
    // tile's position is given too.
    const Point middle = stone->getMainImage()->pointTo(*LayerManager::getInstance()->getMapItemLayer(),
                                                        {size.width / 2, size.height / 2});
    const Point tile = MapMgr::GetInstance()->getMapData()->ConvertTileToWorld({66, 76});
    EXPECT_NEAR(middle.x, tile.x, 1);
    // A tile is 20 high, so its middle lies 10 above its lowest point. A deviation of up to 9
    // still keeps the stone's middle over the tile.
    EXPECT_NEAR(middle.y, tile.y + 10, 9) << "it hovers over its own tile";
    for (size_t laid = 1; laid <= 3; ++laid) {
        items->onDoMapItemOperation(MAP_ITEM_CONFIRM);
        // The stone in hand counts as an item as well: after the first is laid there are before +
        // 2, one on the ground and one in hand.
        until([&] { return items->getAllMapItemInMap().size() == before + laid + 1; });
        run(0.5f);
    }
    items->onDoMapItemOperation(MAP_ITEM_CANCEL);
    run(0.5f);
    // Cancelling takes away the stone in hand. Three remain, at 10 gold each, so the fourth has
    // cost nothing.
    EXPECT_EQ(items->getAllMapItemInMap().size(), before + 3);
    EXPECT_EQ(this->gold(), gold - 30);
    EXPECT_EQ(LayerManager::getInstance()->getOperationStatus(), OPERATION_NORMAL);
}

// The next tree's tick appears almost where he has tapped. A double tap buys no second one, but who follows the
// tick gets a row as quickly as he likes.
TEST_F(PlayedTown, GetsATreeForEachTapOnItsOwnTick) {
    constexpr int linden = 540301;
    takeNewBuilding(linden);
    dragInHandTo({66, 76});
    run(0.5f);
    // The number is captured here, when the first tree is already in hand. Each tree laid puts
    // another in hand, so the difference is the number of trees laid.
    const auto placed = [this, before = items->getAllMapItemInMap().size()] {
        return items->getAllMapItemInMap().size() - before;
    };
    // Found afresh for each tap, because the menu moves along with the tree in hand.
    const auto tick = [] {
        const engine::Node* const button = engine::findNode("btnOk", FunctionMenu::getInstance());
        return button->toWorld(engine::Rect({}, button->contentSize()).middle());
    };
    Point finger;
    for (const size_t wanted : {1, 2}) {
        finger = tick();
        tap(finger);
        until([&] { return placed() == wanted; });
    }
    // The finger is still where the second tree was confirmed, while the tick has moved on to the
    // third. So this tap must not buy anything.
    tap(finger);
    run(1);
    EXPECT_EQ(placed(), 2u);
}

// A neighbour has left two hearts with the resident Alder. The player can take them once.
TEST_F(PlayedTown, GivesHeartsOnce) {
    constexpr int alder = 600001;
    PeopleMgr* people = PeopleMgr::getInstance();
    // Searched for again at each call, since the residents are made anew after editing and after a
    // login. It gives null if he isn't there.
    const auto resident = [=] {
        const auto found =
            std::ranges::find(people->people(), alder, [](auto& walker) { return walker->getID(); });
        return found == people->people().end() ? nullptr : found->get();
    };
    const auto hearts = [] {
        return DataManager::getInstance()->getUserData()->GetAttributeValueByID(BASEINFO_TYPE_HEART);
    };
    ASSERT_TRUE(resident());
    EXPECT_EQ(resident()->getHeartCount(), 2);
    EXPECT_TRUE(resident()->getItemImage()->isTopTipShowing());
    const int before = hearts();
    // Drops what was sent before, so the count below covers only these taps.
    requests.clear();
    // Three taps come before any answer. Only the first may send a request, and the hearts must
    // vanish at once, not when the answer arrives.
    for (int i = 0; i < 3; ++i) resident()->onClick();
    EXPECT_FALSE(resident()->getItemImage()->isTopTipShowing());
    until([=] { return hearts() == before + 2; });
    // Leaves time for a second request or a second gift to show, if there were one.
    run(1);
    EXPECT_EQ(std::ranges::count(requests, "32.1"), 1);
    EXPECT_EQ(resident()->getHeartCount(), 0);

    // A resident without hearts can be lifted. While the player edits the town, there are no residents in it, not
    // even a lifted one.
    people->setCurrLifted(resident());
    // The held resident must go as well. When the editing ends, both are there again, the one who
    // was carried included.
    LayerManager::getInstance()->setOperationStatus(OPERATION_EDIT_MANY);
    EXPECT_TRUE(people->people().empty());
    LayerManager::getInstance()->setOperationStatus(OPERATION_NORMAL);
    EXPECT_EQ(people->people().size(), 2);

    logInAnew();
    EXPECT_EQ(people->people().size(), 2);
    // The server must have noted that the hearts are taken, or the login would bring them back.
    EXPECT_EQ(resident()->getHeartCount(), 0);
}

// When the server refuses the hearts, the resident offers them again, and the player can try once more.
TEST_F(PlayedTown, ShowsHeartsAgainThatWereRefused) {
    PlayerItem* resident = PeopleMgr::getInstance()->people().front();
    // Gives him hearts in the game, while the server's are set to 0 below. Without a new login the
    // game doesn't know of it, so its request is bound to be refused.
    resident->setHearts(ROLE_HEARTS_FOR_OWNER, 2001, 2);
    town.change([](server::Call& call) {
        NPCList& list = call.player.state<LoveAndBuildingAllInfo>().stBuildingAllInfo.stNPCList;
        for (NPCInfo& npc : list.astNPCInfo) npc.wCltLoveTimes = 0;
    });
    resident->onClick();
    // Long enough for the refusal to arrive and for him to show his hearts again.
    run(6);
    EXPECT_EQ(resident->getHeartCount(), 2);
    EXPECT_TRUE(resident->getItemImage()->isTopTipShowing());
}
