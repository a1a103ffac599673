/*
 * Plays the mall against a server: going in and out, growing the floor, logging out, visiting a
 * friend, and placing, moving and selling things. The tests act through the game's managers, let
 * time pass with until and run so that replies come in, and then ask the managers again. To tell
 * what is kept from what merely still shows, they leave and enter anew, clear the mall's data or
 * send the app to the background in between.
 */
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/app/Game.h"
#include "Classes/framework/layer/MallSceneLayer.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/MapItemModule/MallEntryItemMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "Classes/innergame/mall/EditorModule/MallEditorMgr.h"
#include "Classes/innergame/mall/FriendsModule/MallFriendsMgr.h"
#include "Classes/innergame/mall/MapItemModule/MallMapItemMgr.h"
#include "Classes/innergame/mall/MapItemModule/item/MallMapItem.h"
#include "Classes/innergame/mall/MapModule/MallMapMgr.h"
#include "Classes/innergame/mall/StorageModule/MallStorageMgr.h"
#include "data/player/DataManager.h"
#include "engine/device/Application.h"
#include "platform/PlatformBridge.h"
#include "server/Beside.h"
#include "server/Mall.h"
#include "tests/mall/PlayedMall.h"

namespace {

// Takes a standing thing in hand and carries it over the given tile, but does not confirm; the
// caller confirms or saves. The state is switched only when moving is not on yet, so several holds
// can share one round of editing.
MallMapItem* holdShelf(int seq, engine::Point tile) {
    if (LayerManager::getInstance()->getOperationStatus() != OPERATION_MALL_MOVE)
        MallEditorMgr::GetInstance()->SwitchMallState(OPERATION_MALL_MOVE);
    MallMapItemImage* const image = MallMapItemMgr::getInstance()->getMallMapItemBySeq(seq)->getImage();
    // Has to come before the move, while the image still stands on the tiles that are to be freed.
    image->clearTileState(image->getTilePos(), image->getTileSize());
    LayerManager::getInstance()->getMallSceneLayer()->setSelectedItem(image);
    image->move(MallMapMgr::GetInstance()->ConvertTileToWorld(tile));
    return image->getItem();
}

}  // namespace

TEST_F(PlayedMall, LeadsInAndHomeAgain) {
    enterMall();
    EXPECT_EQ(map->getMallStart(), engine::Point(22, 15));
    EXPECT_TRUE(map->FindPath());
    EXPECT_TRUE(MapItemMgr::getInstance()->getAllMapItemInMap().empty());

    // Counts how often this request has gone out since the test began, so the 1 below means that
    // the second entry sent none.
    const auto asked = [this] { return std::ranges::count(requests, "137.1"); };
    goHome();
    until([] { return !MapItemMgr::getInstance()->getAllMapItemInMap().empty(); });
    enterMall();
    EXPECT_EQ(asked(), 1) << "the game knows already what stands there";

    // Shelves close the customers' way, and then don't, as when new floor leads around them.
    map->SetGridFlag(MALL_TILE_TAKEN, {26, 16}, 12, 1);
    ASSERT_FALSE(map->FindPath());
    // Gives the same 12 by 1 strip back but does not search, so the path is still that of the
    // failed search. The check for a path further down passes only if growing the mall searches
    // again.
    map->SetGridFlag(MALL_TILE_FLOOR, {26, 16}, 12, 1);
    const int gold = DataManager::getInstance()->getUserData()->getGoldCoin();
    // Sent twice with no wait between, like a double press. The mall may grow by one order only,
    // to 2, and cost 500 once.
    map->sendMallExpandReq();
    map->sendMallExpandReq();
    until([this] { return malls->getCurMallExpandOrder() == 2; });
    // Leaves time for an answer to the second request, so that a second charge would show in the
    // gold below.
    run(1);
    EXPECT_EQ(map->getGridFlag({28, 20}), MALL_TILE_FLOOR);
    EXPECT_FALSE(map->GetPath().empty()) << "nobody has looked for it anew";
    EXPECT_EQ(DataManager::getInstance()->getUserData()->getGoldCoin(), gold - 500);
    goHome();
    enterMall();
    EXPECT_EQ(map->getGridFlag({28, 20}), MALL_TILE_FLOOR) << "it has grown for good";
}

TEST_F(PlayedMall, IsThereAfterALogout) {
    enterMall();
    Game::getInstance()->logoutKondel();
    run(1);
    EXPECT_EQ(malls->getCurMallID(), 0);
    Ovo_LumoLogin();
    until([] { return LoginMgr::GetInstance()->isTownShown(); });
    // Waited for apart from the town, since the town being shown does not tell that the mall's
    // data is there.
    until([this] { return malls->getMallData()->isOpen(1); });
    enterMall();
    EXPECT_TRUE(map->FindPath());

    // A friend's mall in between, and the player's own again.
    constexpr uint64_t ana = 2001;
    malls->fetchVisitorMallInfoRequest(ana, 1);
    until([] { return !DataManager::getInstance()->isAtHome(); });
    EXPECT_EQ(malls->getVisitorMallUID(), ana);
    EXPECT_EQ(MallFriendsMgr::GetInstance()->GetCurrentMallInfo().shelves.size(), 4u);
    malls->entryMyMallByLastID();
    // There is no wait before this check, so the call itself has to switch back to the player's
    // own data, not a later reply.
    EXPECT_TRUE(DataManager::getInstance()->isAtHome());
}

// What changes while the player has another app before him is there when he comes back.
TEST_F(PlayedMall, IsAskedForAnewAfterEachLogin) {
    constexpr int apples = 650001;
    auto* const store = MallStorageMgr::GetInstance();
    enterMall();
    run(0.5f);
    const int count = store->getItemNumByID(apples);
    engine::Application::get()->enterBackground();
    step(3);
    // Changes the goods on the server alone, while the game is in the background, so the game can
    // learn of the five apples only by asking again.
    town.change(DataManager::getInstance()->openId,
                [](server::Call& call) { server::Malls(call).addGoods(apples, 5); });
    engine::Application::get()->enterForeground();
    // isOpen(1) may still be true from before the break, so the scene is waited for too: it was
    // the mall, and turns to town when the game is back.
    until([this] { return scene() == SCENE_TOWN && malls->getMallData()->isOpen(1); });
    enterMall();
    until([&] { return store->getItemNumByID(apples) == count + 5; });
    // The mall was entered once before the break and once after it, and each entry has to ask,
    // which makes two of each request.
    for (const char* request : {"137.8", "137.24"}) EXPECT_EQ(std::ranges::count(requests, request), 2) << request;
}

// The server agrees to what the player does with the things that stand there, and keeps it.
TEST_F(PlayedMall, KeepsWhatIsPlacedMovedAndSold) {
    constexpr int lamp = 642001, shelf = 11, soldShelf = 12;
    auto* const things = MallMapItemMgr::getInstance();
    auto* const editor = MallEditorMgr::GetInstance();
    // A thing that is missing gives an empty point, so the comparison fails with a message instead
    // of following a null pointer.
    const auto at = [&](int seq) {
        const MallMapItem* const thing = things->getMallMapItemBySeq(seq);
        return thing ? thing->getImage()->getTilePos() : engine::Point{};
    };
    const auto isEditing = [] { return LayerManager::getInstance()->getOperationStatus() != OPERATION_MALL; };
    enterMall();
    until([&] { return things->getMallMapItemBySeq(shelf); });
    run(1);
    press("pressStart");  // what is new in the mall

    editor->SwitchMallState(OPERATION_MALL_PLACE_FROM_BAG);
    things->setBagBindMallID(1);
    things->addItemInWinCenter(lamp, false);
    // Until it is confirmed the lamp goes by this placeholder seq. Its own seq is known only
    // afterwards, which is why it is then looked up by its tile.
    MallMapItem* const held = things->getMallMapItemBySeq(MALL_SEQ_BEING_PLACED);
    ASSERT_TRUE(held);
    held->getImage()->move(map->ConvertTileToWorld({25, 16}));
    things->doMapItemOperation(held, MALL_ITEM_CONFIRM);
    until([&] { return !isEditing(); });
    const MallMapItem* const standing = things->getMallMapItemByPos({25, 16}, MALL_IMAGE_DECORATION);
    ASSERT_TRUE(standing);
    const int lampSeq = standing->getSeq();

    things->doMapItemOperation(holdShelf(shelf, {20, 23}), MALL_ITEM_CONFIRM);
    things->doMapItemOperation(things->getMallMapItemBySeq(soldShelf), MALL_ITEM_SELL);
    until([&] { return !things->getMallMapItemBySeq(soldShelf); });
    // Held over a second tile but not confirmed, so after saving the shelf has to be at (20, 23),
    // where it was confirmed before.
    holdShelf(shelf, {24, 23});
    press("pressSave");  // with the shelf in his hand, which goes back
    until([&] { return !isEditing(); });

    goHome();
    // Going home empties the list of things, so those found after the next entry have been built
    // anew.
    EXPECT_FALSE(things->getMallMapItemBySeq(shelf));
    enterMall();
    run(1);
    EXPECT_EQ(at(shelf), engine::Point(20, 23));
    EXPECT_EQ(at(lampSeq), engine::Point(25, 16));
    EXPECT_FALSE(things->getMallMapItemBySeq(soldShelf));

    malls->getMallData()->clearData();  // as the server has it
    // With the data cleared, the wait below ends only when the reply has filled it again, and the
    // checks that follow rest on what the server sent.
    malls->fetchMallBuildingInfoRequest();
    until([this] { return malls->getMallData()->isOpen(1); });
    goHome();
    enterMall();
    run(1);
    EXPECT_EQ(at(shelf), engine::Point(20, 23));
    EXPECT_EQ(at(lampSeq), engine::Point(25, 16));
    EXPECT_FALSE(things->getMallMapItemBySeq(soldShelf));
}

// He looks at another app before he has pressed "Done".
TEST_F(PlayedMall, KeepsWhatWasMovedWhenTheLineBreaks) {
    constexpr int shelf = 11;
    auto* const things = MallMapItemMgr::getInstance();
    enterMall();
    until([&] { return things->getMallMapItemBySeq(shelf); });
    // Confirmed but not saved: the app goes to the background while editing is still on, and the
    // move must hold all the same.
    things->doMapItemOperation(holdShelf(shelf, {20, 23}), MALL_ITEM_CONFIRM);
    engine::Application::get()->enterBackground();
    step(3);
    engine::Application::get()->enterForeground();
    until([this] { return scene() == SCENE_TOWN && malls->getMallData()->isOpen(1); });
    enterMall();
    until([&] { return things->getMallMapItemBySeq(shelf); });
    EXPECT_EQ(things->getMallMapItemBySeq(shelf)->getImage()->getTilePos(), engine::Point(20, 23));
}
