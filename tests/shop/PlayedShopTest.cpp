#include "Classes/framework/Game.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/MapBlockModule/MapBlockMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItem.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "Classes/funcmodules/ShopModule/UI/ShopDialog.h"
#include "Classes/funcmodules/ShopModule/UI/ShopGoods.h"
#include "data/player/DataManager.h"
#include "platform/PlatformBridge.h"
#include "tests/support/ServedGame.h"

// A new player goes shopping.
struct PlayedShop : ServedGame {
    PlayedShop() {
        enterTown();
        untilLoaded();
    }
    void untilLoaded() {
        until([this] { return items->getMapItemById(CityData::mansionId); });
        run(2);
    }
    void open(int mainClass, int subClass = 0) {
        shop->ShowDialogToggle(true, mainClass, subClass, 0);
        run(0.5f);
    }
    void choose(std::string_view good) {
        engine::tap(engine::findText(good));
        run(0.7f);
    }
    static UserData& user() { return *DataManager::getInstance()->getUserData(); }
    float side() const { return MapBlockMgr::GetInstance()->getBlockSize().width; }

    ShopMgr* const shop = ShopMgr::GetInstance();
    MapItemMgr* const items = MapItemMgr::getInstance();
};

TEST_F(PlayedShop, EverythingStaysAfterALogin) {
    constexpr int cottage = 540101, dunes = 900003, baker = 610002;
    const int gold = user().getGoldCoin();
    open(SHOP_HOUSES);
    choose("Cottage");
    EXPECT_FALSE(shop->getShopDialog()->isShowing());
    const uint32_t inHand = items->getMapItemById(cottage)->getUID();
    EXPECT_EQ(inHand, 0u);
    EXPECT_EQ(user().getGoldCoin(), gold) << "it is paid when it stands";
    tap("btnOk");
    until([&] { return user().getGoldCoin() == gold - 300; });
    run(1);
    if (engine::findSelector("pressOk")) press("pressOk");
    run(1);

    open(SHOP_LAND);
    const float before = side();
    choose("Land of 30 x 30");
    until([&] { return side() > before; });
    run(1);

    open(SHOP_BACKGROUNDS);
    choose("Warm dunes");
    EXPECT_EQ(MapMgr::GetInstance()->getCurBackgroundID(), dunes);
    tap("btnBack");
    run(0.5f);
    EXPECT_NE(MapMgr::GetInstance()->getCurBackgroundID(), dunes) << "it was only on trial";
    open(SHOP_BACKGROUNDS);
    choose("Warm dunes");
    tap("btnBuy");
    until([] { return user().GetCurBackgrId() == dunes; });
    run(1);

    open(SHOP_OUTFITS);
    choose("Baker");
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
    EXPECT_TRUE(items->getMapItemById(cottage));
    EXPECT_GT(side(), before);
    EXPECT_EQ(MapMgr::GetInstance()->getCurBackgroundID(), dunes);
    EXPECT_EQ(user().GetCurAvartar(), baker);
    EXPECT_EQ(user().getBgStatus(dunes), 3);
}
