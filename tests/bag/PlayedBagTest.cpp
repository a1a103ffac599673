/*
 * Plays the bag against the served town instead of prepared messages, so each step waits until its
 * answer has arrived. The tests feed a house that stands in the town, bring the client back in
 * step after a lost answer, and put a building from the bag on the map. They compare the map's
 * items with the bag's counts, since both have to change together, and use a new login to see
 * whether the server has kept the result.
 */
#include "Classes/framework/app/Game.h"
#include "Classes/funcmodules/BagModule/BagMgr.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItem.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "data/player/CityData.h"
#include "engine/device/Find.h"
#include "engine/device/Input.h"
#include "platform/PlatformBridge.h"
#include "server/Town.h"
#include "tests/support/ServedGame.h"

// A new player's town and bag, with the server's answers.
struct PlayedBag : ServedGame {
    static constexpr int cottage = 540101, cabin = 540103;

    PlayedBag() {
        enterTown();
        untilLoaded();
    }
    void untilLoaded() {
        // Town and bag arrive separately, so both have to be there before a test may rely on
        // either.
        until([this] { return items->getMapItemById(CityData::mansionId) && bag->GetBagInit(); });
        run(2);
    }
    void logInAgain() {
        Game::getInstance()->logoutKondel();
        run(1);
        Ovo_LumoLogin();
        until([] { return LoginMgr::GetInstance()->isTownShown(); });
        untilLoaded();
    }
    void pressAndWait(std::string_view selector) {
        press(selector);
        run(0.5f);
    }

    MapItemMgr* items = MapItemMgr::getInstance();
    BagMgr* bag = BagMgr::GetInstance();
};

TEST_F(PlayedBag, AHouseOfTheTownGrowsAndStaysSo) {
    const MapItem* house = items->getMapItemById(cottage);
    // The uid is kept instead of the item, and the house is looked up by it each time, as the item
    // may be another object after growing or after a login.
    const uint32_t uid = house->getUID();
    const engine::Point tile = items->getMapItemBySeqId(uid)->getTilePos();
    const size_t buildings = items->getAllMapItemInMap().size();
    bag->ShowBuildingComposeDialog({.buildingId = cottage,
                                    .count = 1,
                                    .sequence = static_cast<int>(uid),
                                    .level = 1,
                                    .source = bagInfo::ON_MAP});
    run(0.5f);
    engine::tap(engine::findText("Cabin"));
    run(0.5f);
    // The tap on the cabin has taken one and this adds the second, which uses up all the cabins of
    // the bag.
    pressAndWait("pressAdd");
    pressAndWait("pressSell");
    pressAndWait("pressOk");
    tap("btnYes");
    const auto level = [&] { return items->getMapItemBySeqId(uid)->getCurLevel(); };
    until([&] { return level() == 2; });
    EXPECT_EQ(items->getMapItemBySeqId(uid)->getCurExp(), 8);
    EXPECT_EQ(items->getMapItemBySeqId(uid)->getTilePos(), tile);
    // The house must grow where it stands: same tile, and no second building beside it.
    EXPECT_EQ(items->getAllMapItemInMap().size(), buildings);
    EXPECT_EQ(bag->GetBagNumByBuildingID(cabin), 0);

    logInAgain();
    // After the login these values come from the server, not from what the client had worked out.
    EXPECT_EQ(level(), 2);
    EXPECT_EQ(items->getMapItemBySeqId(uid)->getCurExp(), 8);
    EXPECT_EQ(bag->GetBagNumByBuildingID(cabin), 0);
}

// He has fed the house, and the answer was lost. The town stays on the screen after the next login.
TEST_F(PlayedBag, AHouseKnowsAfterALoginWhatItWasFed) {
    const uint32_t uid = items->getMapItemById(cottage)->getUID();
    // The second round goes back to 0, so the client must also take over a smaller value and not
    // keep the greater one.
    for (const int fed : {7, 0}) {
        town.change([=](server::Call& call) { server::Town(call).setExperience(uid, fed); });
        // The change was made on the server alone. The next request runs into the reset, which
        // brings up the question whether to connect again, and the new login then has to fetch the
        // experience.
        town.provoke(server::Fault::reset);
        bag->SendFetchBagDataRequest();
        until([] { return engine::findText("Connect again?"); });
        pressAndWait("pressOk");
        until([=, this] { return items->getMapItemBySeqId(uid)->getCurExp() == fed; });
    }
}

TEST_F(PlayedBag, ABuildingIsPutDown) {
    const size_t buildings = items->getAllMapItemInMap().size();
    bag->ShowBagDialogToggle();
    run(0.5f);
    tap("subMenu@2");
    run(0.5f);
    pressAndWait("pressPlace");
    EXPECT_EQ(bag->GetBagDialog(), nullptr);
    // The building stands on the map, counted among its items, before the player has confirmed its
    // place. It is the newest and therefore the last.
    ASSERT_EQ(items->getAllMapItemInMap().size(), buildings + 1);
    const int id = items->getAllMapItemInMap().back()->getID();
    const int before = bag->GetBagNumByBuildingID(id);
    drag({568, 245}, {320, 320}, 1);
    pressAndWait("pressOk@2");
    // The bag gives the building up only after the confirmation, once the server has answered.
    until([&] { return bag->GetBagNumByBuildingID(id) == before - 1; });
    // Still one more than at the start: the building that was moved about has stayed, and no
    // second one was added.
    EXPECT_EQ(items->getAllMapItemInMap().size(), buildings + 1);
}
