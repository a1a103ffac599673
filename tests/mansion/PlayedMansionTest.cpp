/*
 * Plays the mansion's windows against a served town: a test opens a window through MapItemMgr,
 * taps its buttons and waits until the answer has changed the player's data or the text on screen.
 * Where a test needs more money or a higher level, it changes the player on the server with
 * town.change and lets the client learn of it. Results are read from the client's singletons, so a
 * value to compare with has to be taken before the tap that changes it.
 */
#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/framework/app/Game.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/MainUIModule/MainUI.h"
#include "Classes/funcmodules/MapItemModule/MapItem.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "data/player/DataManager.h"
#include "engine/device/Find.h"
#include "engine/device/Input.h"
#include "engine/ui/Button.h"
#include "platform/PlatformBridge.h"
#include "server/Attributes.h"
#include "server/Renown.h"
#include "server/Town.h"
#include "tests/support/ServedGame.h"
#include "tests/support/Things.h"

// The mansion of a new player, with everything that its windows ask of the server.
struct PlayedMansion : ServedGame {
    PlayedMansion() {
        enterTown();
        untilLoaded();
    }
    // Waits for the mansion's map item, which level() and expectOnItsTiles() dereference without
    // asking. After a new login it has to be called again before either of them.
    void untilLoaded() {
        until([this] { return items->getMapItemById(CityData::mansionId); });
        run(2);
    }
    void open(void (MapItemMgr::*window)()) {
        (items->*window)();
        run(0.5f);
    }
    // The first pause lets the question come up before its button is tapped, the second lets the
    // window settle after it.
    void agree() {
        run(0.5f);
        tap("btnYes");
        run(0.5f);
    }
    void close() {
        press("pressClose");
        run(0.5f);
    }
    // It is false also when there is no such button on screen, so a test that expects false should
    // find the node first.
    static bool isEnabled(std::string_view name) {
        const auto* const button = dynamic_cast<engine::Button*>(engine::findNode(name));
        return button && button->enabled();
    }
    int level() const { return items->getMapItemById(CityData::mansionId)->getCurLevel(); }
    // The picture has to be centred on the item's origin and as wide as its ground. With a tile
    // width of 4 the corner is 80, so the picture runs from -80 to 80, give or take 1.
    void expectOnItsTiles() const {
        MapItem* const mansion = items->getMapItemById(CityData::mansionId);
        const engine::Rect picture = mansion->getItemImage()->getMainImage()->boundingBox();
        const float corner = 20 * mansion->getTileSize().width;
        EXPECT_NEAR(picture.x, -corner, 1);
        EXPECT_NEAR(picture.width, 2 * corner, 1);
    }
    static const UserData& user() { return *DataManager::getInstance()->getUserData(); }

    MapItemMgr* const items = MapItemMgr::getInstance();
};

TEST_F(PlayedMansion, GrowsDressesUpAndStaysSo) {
    town.change([](server::Call& call) {
        server::addToAttribute(call, server::gold, 30000);
        server::addToAttribute(call, server::diamonds, 100);
    });
    // The gifts must have reached the client before the purse is read, or the differences below
    // would include them.
    run(1);
    const int gold = user().getGoldCoin(), diamonds = user().getDiamond();
    open(&MapItemMgr::showMansionDialog);
    tap("btnBuyGold");
    agree();
    until([this] { return level() == 2; });
    EXPECT_EQ(user().getGoldCoin(), gold - 10000);
    run(0.5f);
    EXPECT_TRUE(engine::findNode("img_skin_desc"));
    close();
    open(&MapItemMgr::showMansionDialog);
    tap("btnBuyDiamond");
    agree();
    until([this] { return level() == 3; });
    // The price of 120 is more than the 100 diamonds given above, so the player's own ones pay a
    // part of it.
    EXPECT_EQ(user().getDiamond(), diamonds - 120);
    close();

    open(&MapItemMgr::showMansionDialog);
    EXPECT_TRUE(reads("2/2")) << "from now on it takes building cards";
    tap("btnSkin");
    run(0.5f);
    const int green = user().getGreenPoint();
    tap("btnUse@2");
    until([] { return user().GetCurMansionID() == 591001; });
    run(0.5f);
    EXPECT_EQ(user().getGreenPoint(), green + 10);
    EXPECT_TRUE(engine::findNode("spNotHave")) << "of the look that he doesn't have";
    expectOnItsTiles();
    tap("btnOffice");
    run(0.5f);
    // Kept as a copy, because the upgrade changes the item's size. The picture is measured again
    // afterwards, since it has to grow along with the ground.
    const engine::Size before = items->getMapItemById(CityData::mansionId)->getTileSize();
    tap("btnBuyUpgrade");
    agree();
    until([this] { return level() == 4; });
    EXPECT_GT(items->getMapItemById(CityData::mansionId)->getTileSize().width, before.width);
    expectOnItsTiles();

    // A new login fetches the player from the server again, so level and look must have been
    // stored there and not just shown by the client.
    Game::getInstance()->logoutKondel();
    run(1);
    Ovo_LumoLogin();
    until([] { return LoginMgr::GetInstance()->isTownShown(); });
    untilLoaded();
    EXPECT_EQ(level(), 4);
    EXPECT_EQ(user().GetCurMansionID(), 591001);
}

TEST_F(PlayedMansion, AsksResidentsInAndOut) {
    // Someone who isn't in the list counts as not shown, so false covers both a resident who is
    // hidden and one who hasn't moved in.
    const auto isShown = [](int id) {
        for (const auto& npc : user().getListNPCInfo()) {
            if (npc.iNPCID == id) return npc.bShowFlag != 0;
        }
        return false;
    };
    constexpr int finn = 600003;
    EXPECT_FALSE(isShown(finn));
    town.change([](server::Call& call) {
        addToAttribute(call, server::level, 2);
        server::residentsMoveIn(call);
    });
    until([&] { return isShown(finn); });
    open(&MapItemMgr::showMansionNpcDialog);
    EXPECT_TRUE(reads("3/11"));
    engine::tap(engine::findText("Finn"));
    run(0.5f);
    tap("btnUnshow");
    until([&] { return !isShown(finn); });
    run(0.3f);
    tap("btnShow");
    until([&] { return isShown(finn); });
}

TEST_F(PlayedMansion, PrestigeBuysThings) {
    const int before = StorageMgr::GetInstance()->getMetarialNumByID(wheat);
    open(&MapItemMgr::showMansionReputationDialog);
    EXPECT_TRUE(reads("0/5"));
    tap("btnBuy@2");
    agree();
    until([] { return reads("1/5"); });
    // The prestige is compared with a fixed number, which relies on what a new player starts with;
    // the wheat is compared with its count before the purchase.
    EXPECT_EQ(user().getMansionReputationPoint(), 80);
    EXPECT_EQ(StorageMgr::GetInstance()->getMetarialNumByID(wheat), before + 20);
    close();
    open(&MapItemMgr::showMansionReputationDialog);
    // The reopened window must still count the purchase.
    until([] { return reads("1/5"); });
    tap("subMenu@2");
    run(0.5f);
    EXPECT_TRUE(engine::findNode("btnBuy"));
    EXPECT_FALSE(isEnabled("btnBuy")) << "a level that the mansion hasn't reached";
}

// Who makes room for a larger one comes back to its window, unless he goes on in the bag.
TEST_F(PlayedMansion, OpensAgainOnceThereIsRoom) {
    // Each round ends with close(), so the single dialog counted in the second round can't be left
    // over from the first.
    for (const char* const wayOut : {"pressOk", "pressPackage"}) {
        MainUIMgr::getUI()->ShowMoveModeByOtherEvent();
        run(1);
        press(wayOut);
        run(1);
        EXPECT_EQ(DialogsManager::GetInstanse()->getDialogs().size(), 1u) << wayOut;
        close();
    }
}

// When the player comes back from another scene, the town's clouds are there again and still move.
TEST_F(PlayedMansion, CloudsDriftOnAfterAnotherScene) {
    const auto place = [] { return engine::findNode("cloud1")->position().x; };
    // The cloud must be there at first, or its absence in the other scene would prove nothing. The
    // later check is an ASSERT as well, because place() dereferences the node.
    ASSERT_TRUE(engine::findNode("cloud1"));
    SceneMgr::GetInstance()->SwitchScene(SCENE_GUILD);
    run(2);
    EXPECT_FALSE(engine::findNode("cloud1"));
    SceneMgr::GetInstance()->SwitchScene(SCENE_TOWN);
    run(2);
    ASSERT_TRUE(engine::findNode("cloud1"));
    const float before = place();
    run(1);
    EXPECT_NE(place(), before);
}
