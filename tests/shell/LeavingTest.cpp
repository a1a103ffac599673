/*
 * Leaves the game in the middle of something, logs in again and looks for traces. Each test starts
 * in a loaded town and sets up one kind of unfinished business, such as an open question, a finger
 * held down or a waiting notice. It then goes through logout and login, either as the same player
 * or as another one. The managers live on between the two logins, so whatever they don't clear
 * would show up in the new town.
 */
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/framework/app/Game.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/MainUIModule/MainUI.h"
#include "Classes/funcmodules/MapItemModule/MapItem.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "data/player/CityData.h"
#include "engine/device/Input.h"
#include "platform/PlatformBridge.h"
#include "platform/host/Host.h"
#include "tests/support/ServedGame.h"

// What one login leaves behind for the next one: nothing.
struct Leaving : ServedGame {
    Leaving() { untilLoaded(); }
    // The phone outlives the test, and a notice left in it would greet the next one.
    ~Leaving() override { host::phone().notices = {}; }

    // A town that is shown may still lack its buildings, so the mansion is waited for as well. The
    // 2 seconds after that let the opening settle.
    void untilLoaded() {
        if (!LoginMgr::GetInstance()->isTownShown()) enterTown();
        until([] { return MapItemMgr::getInstance()->getMapItemById(CityData::mansionId); });
        run(2);
    }
    // The logout needs its second to finish before the login begins.
    void logInAnew() {
        Game::getInstance()->logoutKondel();
        run(1);
        Ovo_LumoLogin();
        until([] { return LoginMgr::GetInstance()->isTownShown(); });
        untilLoaded();
    }
};

TEST_F(Leaving, AnOpenQuestionAnswersNobody) {
    int answers = 0;
    // The callback writes to a local variable, and a call after the logout would be counted there.
    MessageBoxMgr::GetInstance()->ShowMessageBoxDialog("Sell it?",
                                                       [&answers](int, engine::Object*) { ++answers; });
    run(0.5f);
    logInAnew();
    EXPECT_EQ(answers, 0);
    EXPECT_FALSE(engine::findSelector("pressOk"));
}

TEST_F(Leaving, AFingerOnABuildingTakesNothingInHand) {
    // This image belongs to the first town. Don't use it after logInAnew, which builds the map
    // again.
    MapItemImage* house = MapItemMgr::getInstance()->getMapItemById(CityData::mansionId)->getItemImage();
    engine::fingerDown(0, house->toWorld(engine::Point{0, 20}));
    // The finger is still down when the player leaves: neither the time that goes on in the new
    // town nor the lifting there may start an operation.
    run(0.4f);
    logInAnew();
    run(2);
    EXPECT_EQ(LayerManager::getInstance()->getOperationStatus(), OPERATION_NORMAL);
    engine::fingerUp(0);
    run(0.5f);
    EXPECT_EQ(LayerManager::getInstance()->getOperationStatus(), OPERATION_NORMAL);
}

TEST_F(Leaving, NoticesOfOperatorsComeAfterTheLogin) {
    KondelNoticeInfo notice;
    notice.id = KondelString("bridge");
    notice.content = KondelString("The bridge is open again!");
    // The notice has to be waiting before the login, since that is when it is picked up.
    host::phone().notices.push_back(notice);
    logInAnew();
    EXPECT_TRUE(engine::findNode("maskHolder"));
}

TEST_F(Leaving, AnotherPlayerFindsNothingOfTheLastOne) {
    QuestMgr::GetInstance()->setPopRewardDialog(true);  // with the list that is on its way
    ShopMgr::GetInstance()->setNewVisible(1, 1, true);
    EXPECT_TRUE(engine::findNode("iconShopNew"));
    MainUIMgr::getUI()->ShowMoveModeByOtherEvent();  // to make room for a larger mansion
    run(1);

    Game::getInstance()->logoutKondel();
    run(1);
    // Not logInAnew, which would bring back the same player.
    logIn();
    until([] { return LoginMgr::GetInstance()->isTownShown(); });
    untilLoaded();
    EXPECT_FALSE(engine::findNode("iconShopNew"));
    // The new player enters and confirms the move himself. No window may follow, neither the
    // reward nor anything that belonged to the last player's move.
    press("pressOther");
    run(1);
    press("pressMove");
    run(1);
    press("pressOk");
    run(1);
    EXPECT_TRUE(DialogsManager::GetInstanse()->getDialogs().empty());
}
