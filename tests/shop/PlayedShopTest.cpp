/*
 * Plays a whole shopping trip in a served game: a cottage, some land, a background and an outfit
 * are bought through the shop's own windows, then the player logs out and in again and must still
 * have them. The fixture enters the town first, and its helpers open the shop at a class and tap a
 * card by its place. After each purchase the test waits until the player's data or the map shows
 * it, because the answer comes while the game runs.
 */
#include "Classes/framework/app/Game.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/MapBlockModule/MapBlockMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "Classes/funcmodules/ShopModule/UI/ShopDialog.h"
#include "data/player/DataManager.h"
#include "data/tables/ShopConfigData.h"
#include "platform/PlatformBridge.h"
#include "tests/support/ServedGame.h"

// A new player goes shopping.
struct PlayedShop : ServedGame {
    PlayedShop() {
        enterTown();
        untilLoaded();
    }
    // The mansion on the map is the sign that the town's items are there; the two seconds after it
    // let the rest settle. It is needed again after the second login.
    void untilLoaded() {
        until([this] { return items->getMapItemById(CityData::mansionId); });
        run(2);
    }
    void open(int mainClass, int subClass = 0) {
        shop->ShowDialogToggle(true, mainClass, subClass, 0);
        run(0.5f);
    }
    // The first card of the list begins there; beside a sub-menu it begins further to the right.
    void choose(int good, float listBegins = 330) {
        // Card 2 of a list at 330 is tapped at 330 + 60 + 608 = 998, card 1 of a list at 208 at
        // 572.
        tap({listBegins + 60 + 304 * static_cast<float>(good), 300});
        run(0.7f);
    }
    static constexpr float allWidth = 208;
    static UserData& user() { return *DataManager::getInstance()->getUserData(); }
    static int cottages() { return user().getCityData()->getBuildingCountById(540101); }
    float side() const { return MapBlockMgr::GetInstance()->getBlockSize().width; }

    ShopMgr* const shop = ShopMgr::GetInstance();
    MapItemMgr* const items = MapItemMgr::getInstance();
};

TEST_F(PlayedShop, EverythingStaysAfterALogin) {
    constexpr int dunes = 900003, baker = 610002;
    const int gold = user().getGoldCoin(), houses = cottages();
    open(SHOP_HOUSES);
    choose(0);
    EXPECT_FALSE(shop->getShopDialog()->isShowing());
    EXPECT_EQ(user().getGoldCoin(), gold) << "it is paid when it stands";
    drag({568, 245}, {320, 320});  // onto the lawn
    run(0.5f);
    press("pressOk@2");
    until([&] { return user().getGoldCoin() == gold - 300; });
    run(1);

    open(SHOP_LAND);
    // Taken before the purchase, so that the wait below ends when the block has really grown.
    const float before = side();
    choose(0, allWidth);
    until([&] { return side() > before; });
    run(1);
    press("pressClose");
    run(0.5f);

    open(SHOP_BACKGROUNDS);
    choose(2);
    EXPECT_EQ(MapMgr::GetInstance()->getCurBackgroundID(), dunes);
    tap("btnBack");
    run(0.5f);
    EXPECT_NE(MapMgr::GetInstance()->getCurBackgroundID(), dunes) << "it was only on trial";
    open(SHOP_BACKGROUNDS);
    choose(2);
    tap("btnBuy");
    until([] { return user().GetCurBackgrId() == dunes; });
    run(1);

    open(SHOP_OUTFITS);
    choose(1, allWidth);
    press("pressBuy");
    until([] { return user().haveThisAvatar(baker); });
    run(0.3f);
    tap("btnChange");
    until([] { return user().GetCurAvartar() == baker; });

    Game::getInstance()->logoutKondel();
    run(1);
    Ovo_LumoLogin();
    until([] { return LoginMgr::GetInstance()->isTownShown(); });
    untilLoaded();
    EXPECT_EQ(cottages(), houses + 1);
    EXPECT_GT(side(), before);
    EXPECT_EQ(MapMgr::GetInstance()->getCurBackgroundID(), dunes);
    EXPECT_EQ(user().GetCurAvartar(), baker);
    EXPECT_EQ(user().getBgStatus(dunes), 3);
}
