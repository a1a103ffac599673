/*
 * Checks the client's side of the showroom with answers that the tests write themselves. A test
 * builds a DisplayLibrary_Response for one command, hands it over with answer, and looks at the
 * manager's stand, the windows or the next request sent. The fixture sets up the tables, the
 * garage and the stand in this order, and every test on it shares the one DisplayStandMgr.
 * StandPayout needs none of this and calls thingsOf directly.
 */
#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/DisplayStandModule/UI/StandPasswordDialogs.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/MapItemModule/parking/Car.records.h"
#include "Classes/funcmodules/ProgressModule/ProgressManager.h"
#include "data/ConfigMgr.h"
#include "rules/StandAwards.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"
#include "tests/support/TestTables.h"

using namespace PelkoProtocol;

// A player with two cars, the second of them on his stand of six slots.
struct Stand : PlayerFixture {
    static constexpr uint32_t car = 100001, ship = 110001;

    Stand() {
        tables.change({{"Parameter", "iID,iValue,iGuestValue\n355,20,20\n356,60,60\n358,10,10\n"}});
        ConfigMgr::GetInstance()->LoadConfig();
        user->updateOneAttr(BASEINFO_TYPE_LEVEL, 12);
        auto garage = std::make_unique<GarageInfo>();
        garage->bNumber = 2;
        // Both cars have the same dwCarID, and only dwCarIdx tells them apart. The stand's item
        // points to the second one through its dwIdx of 2, while its wItemIdx is the slot.
        garage->astCarInfo[0] = {.dwCarIdx = 1, .dwCarID = car, .wCarLv = 3};
        garage->astCarInfo[1] = {.dwCarIdx = 2, .dwCarID = car, .wCarLv = 1};
        stands->onReceiveCarInfo(*garage);
        DisplayLibrary stand;
        stand.wCapacity = 6;
        stand.wNum = 1;
        stand.astDisplayItems[0] = {.dwID = car, .wItemIdx = 1, .wLevel = 1, .dwIdx = 2};
        stands->setDisplayLibrary(stand);
        run(1);
        DialogsManager::GetInstanse()->CloseAllDialog();  // nobody celebrates the new level
        ProgressManager::GetInstance()->HideProgress();
    }
    // The manager outlives the fixture, so the stand is emptied for the next test.
    ~Stand() override { stands->setDisplayLibrary({}); }

    static DisplayLibrary_Response response(int command) {
        DisplayLibrary_Response response;
        response.bCommand = static_cast<uint8_t>(command);
        // The command selects which part of the parameters is in use, so it is given before a test
        // fills any of them.
        response.stDisplayLibraryResParam.construct(static_cast<uint64_t>(command));
        return response;
    }
    void add(uint32_t slot, uint32_t id, uint32_t index) {
        auto added = response(DISPLAY_ADD);
        added.stDisplayLibraryResParam.stAddShow = {.dwPosition = slot, .dwID = id, .dwIdx = index};
        answer(added);
    }
    void remove(uint32_t slot, uint32_t id, uint32_t index) {
        auto removed = response(DISPLAY_REMOVE);
        removed.stDisplayLibraryResParam.stDecShow = {.dwID = id, .dwIdx = index, .dwPosition = slot};
        answer(removed);
    }
    // Joins the indexes in the stand's order without a separator, so "219" means 2, 1 and 9. This
    // reads well only while they have one digit.
    std::string indexes() const {
        std::string all;
        const DisplayLibrary& stand = stands->getDisplayLibrary();
        for (int i = 0; i < stand.wNum; ++i) all += std::to_string(stand.astDisplayItems[i].dwIdx);
        return all;
    }

    TestTables tables;
    SharedLayers layers{scene};
    DisplayStandMgr* const stands = DisplayStandMgr::GetInstance();
};

TEST_F(Stand, KnowsWhatItShows) {
    EXPECT_TRUE(stands->judgeMachineIsInDisplayLib(car, 2));
    // It may not be put up because it stands there already. The other car of the same kind may.
    EXPECT_FALSE(stands->judgeMachineCanDisplay(car, 2));
    EXPECT_TRUE(stands->judgeMachineCanDisplay(car, 1));
    EXPECT_FALSE(stands->judgeMachineCanDisplay(1, 1));  // gold is no vehicle
    add(2, car, 1);
    add(3, ship, 9);
    EXPECT_EQ(indexes(), "219");
    // The message carries no level. The 3 was looked up in the garage by the car's index.
    EXPECT_EQ(stands->getDisplayLibrary().astDisplayItems[1].wLevel, 3);
    remove(2, car, 1);
    EXPECT_EQ(indexes(), "29");
    remove(2, car, 1);  // once more: there is no such any longer
    EXPECT_EQ(indexes(), "29");
    // Two items and 250 more are too many for the array. The count has to stop at its size, or the
    // items would be written past its end.
    for (uint32_t i = 0; i < 250; ++i) add(i + 4, ship, i + 100);
    EXPECT_EQ(stands->getDisplayLibrary().wNum, std::size(stands->getDisplayLibrary().astDisplayItems));
    data->setCurrentUid(5);
    EXPECT_TRUE(stands->judgeMachineIsInDisplayLib(car, 2)) << "also while a friend's stand is shown";
}

// The first things of a payout are the stand's own tokens.
TEST(StandPayout, ComesInOrder) {
    DisplayAward award;
    award.construct();
    // Token 30 comes last but is paid first, followed by 28. The two entries for 5 become one
    // thing with a count of 2.
    for (const auto& [id, count] : {std::pair{5, 1}, {28, 1}, {40, 3}, {5, 1}, {30, 1}})
        award.astDisplayAwardItem[award.wNumber++] = {.dwID = static_cast<uint32_t>(id),
                                                      .wAwardNum = static_cast<uint16_t>(count)};
    std::string order;
    for (const Item& thing : thingsOf(award))
        order += std::to_string(thing.iItemID) + "x" + std::to_string(thing.iItemNumber) + " ";
    EXPECT_EQ(order, "30x1 28x1 5x2 40x3 ");
}

TEST_F(Stand, TellsWhatTheNextPlaceNeeds) {
    // The player has level 12 and 4 diamonds. Place 7 asks for level 13, place 8 for 5 diamonds,
    // and place 9 for things he doesn't have, so each refusal has a different reason.
    tables.change({{"DisplayExpand",
                    "dwID,dwNeedLevel,dwDiamond,astItem.0.dwItemID,astItem.0.dwItemNum,astItem.1.dwItemID,"
                    "astItem.1.dwItemNum\n7,13,5,,,,\n8,12,5,,,,\n9,12,0,27,3,28,1\n"}});
    ConfigMgr::GetInstance()->LoadConfig();
    user->updateOneAttr(BASEINFO_TYPE_DIAMOND, 4);
    const auto lack = [this](int slot) {
        EXPECT_FALSE(stands->jugdeNextStationCanOpen(slot));
        run(0.3f);
        const auto* text = dynamic_cast<engine::Label*>(engine::findNode("info"));
        const std::string told = text ? text->text() : "";
        // Closed after each try, or the next search for the info label could find the old message.
        DialogsManager::GetInstanse()->CloseAllDialog();
        return told;
    };
    EXPECT_EQ(lack(7), gameText(701, {13}));
    EXPECT_EQ(lack(8), gameText(30));
    EXPECT_NE(lack(9).find("Place 9 takes"), std::string::npos);
    // There is no row for this place, so it can't be opened.
    EXPECT_FALSE(stands->jugdeNextStationCanOpen(999));
    // Exactly the price is enough.
    user->updateOneAttr(BASEINFO_TYPE_DIAMOND, 5);
    EXPECT_TRUE(stands->jugdeNextStationCanOpen(8));
}

// The player's stand is also fetched in the background. Its scene opens only if he has asked to go there, and is
// still where he asked.
TEST_F(Stand, OpensOnlyWhenThePlayerWantsIt) {
    const auto came = [this] {
        // Only the requests that this very answer causes are counted.
        forgetLogs();
        answer(response(DISPLAY_FETCH));
        return allSent<Car_Request>().size();  // the hall needs the garage
    };
    // These are fetches in the background. Their two answers must not open the hall.
    stands->_OnFetchDisplayStandInfo(nullptr);
    stands->_OnFetchDisplayStandInfo(nullptr);
    EXPECT_EQ(came() + came(), 0u);
    stands->FetchDisplayStandInfo();
    // He asked, but another town is current when the answer comes, so the wish no longer counts.
    data->setCurrentUid(5);
    EXPECT_EQ(came(), 0u);
    data->setCurrentUid(ownUid);
    stands->FetchDisplayStandInfo();
    EXPECT_EQ(came(), 1u);
    // The wish is used up by the first answer, and a second one without a new request opens
    // nothing.
    EXPECT_EQ(came(), 0u);
    MainUIMgr::getInstance()->PlayEnterDisplayStandCloudEffect(false);
    run(3);  // the clouds have gone
}

TEST_F(Stand, LocksWithACode) {
    const auto seen = [](const char* node) { return engine::findNode(node) != nullptr; };
    const auto codeCame = [this](int code) {
        auto changed = response(DISPLAY_SET_PASSWORD);
        changed.stDisplayLibraryResParam.nPassword = static_cast<int16_t>(code);
        answer(changed);
    };
    run(3);  // until the clouds of the way into the hall have gone
    auto* const setting = stands->getDisplayStandPasswordSettingDlg();
    // Here -1 means that no code is set, and the window then has nothing to cancel.
    setting->showDlg(-1);
    run(0.5f);
    EXPECT_TRUE(seen("btnOK") && !seen("btnCancel"));
    // Two selectors differ only in case: pressOK belongs to the setting window and leads to the
    // keys, pressOk confirms what was typed there.
    press("pressOK");
    run(1);
    press("press7");
    press("pressOk");
    EXPECT_EQ(sent<DisplayLibrary_Request>().stDisplayLibraryReqParam.nPassword, 7);
    // The code counts only once the server has confirmed it. The window then shows it with four
    // digits, 7 as 0007.
    codeCame(7);
    run(0.5f);
    setting->showDlg(stands->getDisplayLibrary().nPassword);
    run(0.5f);
    EXPECT_TRUE(engine::findText("0007"));
    press("pressCancel");
    EXPECT_EQ(sent<DisplayLibrary_Request>().stDisplayLibraryReqParam.nPassword, -1);
    codeCame(-1);
    // The open window follows the answer by itself, without another showDlg.
    EXPECT_TRUE(seen("btnOK") && !seen("btnCancel"));
}

TEST_F(Stand, AsksForTheCodeUntilItIsRight) {
    auto locked = response(DISPLAY_VISIT);
    // The uid here differs from the 9 that was asked for. The code must go to 9, so the manager
    // has to remember whom the player wanted to visit.
    locked.stDisplayLibraryResParam.stFirendDisplayLibrary.ullUid = 1;  // says nothing yet
    stands->VisitFriendDisplayStand(9);
    for (int attempt = 0; attempt < 3; ++attempt) {
        answer(locked);
        run(0.5f);
        EXPECT_TRUE(engine::findText(gameText(677)));
        press("press1");
        // From the second attempt on there is a new login between the keys and the confirmation.
        // It must lose neither the keys' window nor the uid.
        if (attempt) fire("loginSuccess");  // the line was lost while he typed
        press("pressOk");
        run(0.5f);
        const auto tries = allSent<DisplayLibrary_Request>();
        ASSERT_FALSE(tries.empty());
        EXPECT_EQ(tries.back().stDisplayLibraryReqParam.stVerifyPwd.ullUid, 9u);
        // Later answers are to a code that was sent and no longer to the first visit. They too
        // have to bring the keys back.
        locked = response(DISPLAY_VISIT_WITH_PASSWORD);
    }
    EXPECT_TRUE(data->isAtHome());
}

// The bottle is full at ten likes. Those that come while it is open are counted.
TEST_F(Stand, FillsABottleWithLikes) {
    const auto liked = [this](int count) {
        auto notice = response(DISPLAY_PRAISED);
        notice.stDisplayLibraryResParam.wPraisedCount = static_cast<uint16_t>(count);
        answer(notice);
        run(0.1f);
    };
    liked(5);
    stands->getDisplayStandBottleDlg()->show(true);
    run(0.5f);
    EXPECT_TRUE(engine::findText("5/10") && engine::findNode("bottlehalf"));
    // A notice carries the total and not an increase: 5 and then 6 read 6/10.
    liked(6);
    EXPECT_TRUE(engine::findText("6/10") && engine::findNode("bottlefull"));
    ProgressManager::GetInstance()->HideProgress();  // who likes it hasn't come
    press("pressReceive");
    run(0.5f);
    EXPECT_TRUE(engine::findText(gameText(695)));
    liked(12);
    stands->getDisplayStandBottleDlg()->show(true);
    run(0.5f);
    ProgressManager::GetInstance()->HideProgress();
    // Twelve likes have come, but the text stops at what the bottle holds.
    EXPECT_TRUE(engine::findText("10/10"));
    ProgressManager::GetInstance()->HideProgress();
    press("pressReceive");
    // The last request counts, as earlier ones may have been sent before the button was pressed.
    EXPECT_EQ(allSent<DisplayLibrary_Request>().back().bCommand, DISPLAY_TAKE_PRAISE_AWARD);
}

// A background that the player buys is used at once.
TEST_F(Stand, WearsWhatItsOwnerHasBought) {
    constexpr uint32_t scenery = 922002;
    stands->buyDisplayBgOrEff(scenery);
    EXPECT_EQ(sent<DisplayLibrary_Request>().bCommand, DISPLAY_BUY_BACKGROUND);
    // The answer is built without an id, so the one that is used next must be remembered from the
    // purchase.
    answer(response(DISPLAY_BUY_BACKGROUND));
    const auto& use = sent<DisplayLibrary_Request>();
    EXPECT_EQ(use.bCommand, DISPLAY_USE_BACKGROUND);
    EXPECT_EQ(use.stDisplayLibraryReqParam.dwSelectedBgId, scenery);
}

TEST_F(Stand, TellsOfItsLastPayoutUntilTheNext) {
    const auto open = [this] {
        AbstractDialog* const record = stands->getDisplayStandRewardRecordDlg();
        record->show(true);
        // Each opening asks the server again, also when a payout is known already.
        EXPECT_EQ(sent<DisplayLibrary_Request>().bCommand, DISPLAY_AWARD_LOG);
        run(0.5f);
        return record;
    };
    AbstractDialog* const record = open();
    auto paid = response(DISPLAY_AWARD_LOG);
    answer(paid);
    EXPECT_TRUE(shows("noRewards"));
    // A reference into paid, so the lines below fill the same answer before it is sent a second
    // time.
    DisplayAward& award = paid.stDisplayLibraryResParam.stDisplayAwardLog;
    award.astDisplayAwardItem[award.wNumber++] = {.dwID = 5, .wAwardNum = 3, .wIdx = 7};
    answer(paid);
    run(0.2f);
    EXPECT_TRUE(engine::findText("Reward 7:"));
    EXPECT_FALSE(shows("noRewards"));
    record->show(false);
    run(0.5f);
    open();
    // An empty log this time. It must not wipe out the payout known from before, which stays on
    // show.
    answer(response(DISPLAY_AWARD_LOG));
    run(0.2f);
    EXPECT_TRUE(engine::findText("Reward 7:"));
}
