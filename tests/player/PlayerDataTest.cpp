/*
 * Checks what the client keeps about the player: attributes, VIP level, clock, residents,
 * backgrounds, limited actions, town and snapshots, along with the tables and text helpers behind
 * them. Most cases run on the signed-in player of the fixture: a server record is built by a small
 * helper, goes in through `answer` or an init method, and is then read back through getters and
 * the recorded `events`. Tests that depend on table rows put a `TestTables` in place first and
 * then call `Load` on that table, since the rows must be there when it is read. Cases that need no
 * player are plain `TEST`s on the class or function itself.
 */
#include <gmock/gmock.h>

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/AdsModule/AdsMgr.h"
#include "data/ConfigMgr.h"
#include "data/player/DataUtils.h"
#include "data/tables/BackgroundConfigData.h"
#include "data/tables/BuildingConfigData.h"
#include "data/tables/ErrnoConfigData.h"
#include "data/tables/NPCConfigData.h"
#include "data/tables/TimesLimitConfigData.h"
#include "data/tables/VIPConfigData.h"
#include "engine/device/Clock.h"
#include "engine/device/Native.h"
#include "engine/device/Settings.h"
#include "engine/device/Sound.h"
#include "protocol/Letters.h"
#include "protocol/Notices.records.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/TestTables.h"

using namespace PelkoProtocol;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Adds a view of the town on screen to the fixture. `residents` keeps the order of the list, so
// that tests can check the sorting too.
struct PlayerData : PlayerFixture {
    std::vector<int> residents() const {
        std::vector<int> ids;
        for (const NPCInfo& npc : user->getListNPCInfo()) ids.push_back(npc.iNPCID);
        return ids;
    }
};

// Builds a notice with its two lists. Each count is the distance from the start of the array to
// the end that `copy` returns, so count and entries cannot disagree. The lists must fit into the
// fixed arrays of the record, as nothing here checks their length.
BaseInfo_Notify notice(std::initializer_list<OneBaseInfo> first, std::initializer_list<OneBaseInfo> further = {}) {
    BaseInfo_Notify notice;
    notice.bUcNumber =
        static_cast<uint8_t>(std::ranges::copy(first, notice.astOneBaseInfo).out - notice.astOneBaseInfo);
    notice.bUcExpandNumber = static_cast<uint8_t>(std::ranges::copy(further, notice.astOneExpandBaseInfo).out -
                                                  notice.astOneExpandBaseInfo);
    return notice;
}

OneBaseInfo change(int id, int value) {
    OneBaseInfo change;
    change.iBaseInfoType = id;
    change.iBaseInfoValue = value;
    return change;
}

// Takes pairs of resident and hearts. `bNumber` serves as index and count at once: it is read
// before it grows, so the first entry lands at 0 and the count is right after the last one.
NPCList npcs(std::initializer_list<std::pair<int, int>> hearts) {
    NPCList list;
    for (const auto& [id, count] : hearts) {
        NPCInfo& npc = list.astNPCInfo[list.bNumber++];
        npc.iNPCID = id;
        npc.wCltLoveTimes = static_cast<uint16_t>(count);
    }
    return list;
}

// `seq` tells one building of a town from another, while `id` is its kind and may occur more than
// once. `attached` is the kind of something that stands on it, or 0.
OneBuildingInfo building(uint32_t seq, uint32_t id, uint16_t level, uint32_t attached = 0) {
    OneBuildingInfo building;
    building.dwSeq = seq;
    building.dwID = id;
    building.wLevel = level;
    building.dwAttachID = attached;
    return building;
}

}  // namespace

// Two attributes come in the first list and two in the further one. The size of 4 shows that just
// these are stored, with no entries for attributes that were not sent.
TEST_F(PlayerData, BothListsOfANoticeCount) {
    answer(notice({change(1, 500), change(4, 20)}, {change(2, 7), change(25, 3)}));
    EXPECT_EQ(user->getGoldCoin(), 500);
    EXPECT_EQ(user->getDiamond(), 20);
    EXPECT_EQ(user->getGreenPoint(), 7);
    EXPECT_EQ(user->getCarPaint(), 3);
    EXPECT_EQ(user->getArrayAttribute().size(), 4);
}

// Each row moves one attribute from `before` to `after` and lists the sounds and events that must
// follow, in order. Gold (1) sounds only when it falls, a level (6) only when it rises. The number
// in `userLevelChange 5` is the level before the rise from 5 to 7, not the new one.
TEST_F(PlayerData, AttributesTellWhatHappensToThem) {
    hear({"roleAttrChange", "userLevelChange"});
    const struct {
        int id, before, after;
        std::vector<std::string> sounds, events;
    } cases[] = {
        {1, 500, 499, {"effect sound/MoneyDelete.mp3"}, {"roleAttrChange"}},
        {1, 500, 501, {}, {"roleAttrChange"}},
        {6,
         5,
         7,
         {"effect sound/LevelUp.mp3", "effect sound/SelectItem.mp3", "effect sound/MallOpen.mp3",
          "effect sound/SelectItem.mp3"},
         {"roleAttrChange", "userLevelChange 5"}},
        {6, 7, 5, {}, {"roleAttrChange"}},
        {3, 9, 1, {}, {"roleAttrChange"}},
    };
    for (const auto& each : cases) {
        // This setter changes the value without any event, which makes it fit for the starting
        // point. `updateUserData` below is the one that announces.
        data->updateOneUserData(each.id, each.before);
        EXPECT_THAT(events, IsEmpty());
        // Drops whatever was recorded so far, so that the comparison sees only the sounds of the
        // change under test.
        engine::Sound::get().takeRecord();
        data->updateUserData(each.id, each.after);
        EXPECT_EQ(engine::Sound::get().takeRecord(), each.sounds) << each.id << ": " << each.after;
        EXPECT_EQ(events, each.events) << each.id << ": " << each.after;
        // The fixture goes on collecting, so without this the next row would find the events of
        // this one.
        events.clear();
    }
}

// The totals needed are 10, 20, 30, 40 and 50 for levels 1 to 5. A login with 12 gives level 1.
// The first change after it, to 30, reports level 3 but no single upgrades. The next, to 99,
// reports 4 and 5 one by one and ends at 5, the last level. A fall to 40 gives level 4 and again
// no upgrade.
TEST_F(PlayerData, EachVipLevelIsToldButForTheFirst) {
    const TestTables tables{{"VIPNew", "iType\n1\n"},
                            {"VIPNew.astLevel", "iType,iValue\n1,10\n1,20\n1,30\n1,40\n1,50\n"}};
    ASSERT_EQ(config<VIPConfigData>().Load(), 0);
    int32_t login[200] = {};
    login[BASEINFO_TYPE_RECHARGE] = 12;
    // Done before `hear`, so whatever the login itself announces is not in `events`.
    user->updateAttrs(login);
    EXPECT_EQ(user->getCurVipLevel(), 1);

    hear({"upgradeVipLevel", "changeVipLevel", "changeRechargeValue"});
    const PlayerSnapInfo self = [] {
        PlayerSnapInfo player;
        player.ullUid = ownUid;
        return player;
    }();
    // The player needs a snapshot of his own among the platform data, or the lookups further down
    // would have nothing to return.
    data->getPlayerPlatformData()->UpdateFriendGameInfo(1, &self);
    user->updateOneAttr(BASEINFO_TYPE_RECHARGE, 30);
    EXPECT_THAT(events, ElementsAre("changeVipLevel 3", "changeRechargeValue"));
    events.clear();
    user->updateOneAttr(BASEINFO_TYPE_RECHARGE, 99);
    EXPECT_THAT(events,
                ElementsAre("upgradeVipLevel 4", "upgradeVipLevel 5", "changeVipLevel 5", "changeRechargeValue"));
    user->updateOneAttr(BASEINFO_TYPE_LEVEL, 7);
    // The snapshot follows the attributes: VIP level 5 from the total of 99, and the level 7 set
    // just now.
    EXPECT_EQ(data->getPlayerPlatformData()->getClientPlayerInfo(ownUid)->bVIPLevel, 5);
    EXPECT_EQ(data->getPlayerPlatformData()->getClientPlayerInfo(ownUid)->wLevel, 7);
    events.clear();
    user->updateOneAttr(BASEINFO_TYPE_RECHARGE, 40);
    EXPECT_THAT(events, ElementsAre("changeVipLevel 4", "changeRechargeValue"));
}

// Milliseconds in 32 bits wrap after about 49.7 days. 59 days are 5,097,600,000 ms, more than the
// 4,294,967,296 that fit, so a clock that counted in 32 bits would be far off here.
TEST_F(PlayerData, TheServersClockRunsOnPastFortyNineDays) {
    // Without an answer from the server there is no time yet, and 0 stands for that.
    EXPECT_EQ(data->getServerTime(), 0);
    constexpr int64_t start = 1'700'000'000, days = 24 * 3600;
    hear({"systemtimecomplete"});
    AdsMgr::getInstance()->SendTimeSyncReq();
    sent<TimeSync_Request>();
    answer(TimeSync_Response{.dwTimestamp = start});
    EXPECT_THAT(events, ElementsAre("systemtimecomplete"));
    // The attribute holds the moment at which the title ends, not a duration. After 59 of the 60
    // days, one day is left.
    user->updateOneAttr(BASEINFO_TYPE_SUPERMAYOR, start + 60 * days);
    engine::Clock::advance(59 * days * 1000);
    EXPECT_EQ(data->getServerTime(), start + 59 * days);
    EXPECT_EQ(user->getSuperMayorLeftTime(), days);
    EXPECT_TRUE(user->isSuperMayor());
    // Now the clock stands exactly at the end, and the title is already gone: the last second does
    // not count.
    engine::Clock::advance(days * 1000);
    EXPECT_FALSE(user->isSuperMayor());
}

// Follows a session from the login over the town to the logout. The values differ from field to
// field, so a mix-up of two fields would show.
TEST_F(PlayerData, TheLoginFillsEverything) {
    hear({"changeHelpTimes"});
    LoginResponse login;
    // Attribute `id` gets ten times its number, so the level, which is 6, must read 60. Number 11
    // is sent as 110 but must read 0, while 30, the last one filled, arrives as 300.
    for (int id = 1; id <= 30; ++id) login.stBaseInfo.m_aiExpandValue[id] = id * 10;
    login.wMaxParkingTimes = 10;
    login.wParkingTimes = 4;
    login.wLeftDanceTimes = 2;
    login.bGender = 1;
    login.dwRegistedDays = 9;
    user->initUserData(login);
    EXPECT_EQ(user->getCurLevel(), 60);
    EXPECT_EQ(user->GetAttributeValueByID(11), 0);
    EXPECT_EQ(user->GetAttributeValueByID(30), 300);
    // The record carries the limit and the times used: 10 - 4 leaves 6. The dance times, in
    // contrast, are sent as what is left.
    EXPECT_EQ(user->getLeftParkingTimes(), 6);
    EXPECT_EQ(user->getDanceTimes(), 2);
    EXPECT_FALSE(user->hasInitGender());

    GetBuildingInfoResponse town;
    auto& all = town.stLoveAndBuildingAllInfo;
    auto& map = all.stBuildingAllInfo.stBuildingInfo;
    map.wNumber = 2;
    map.astOneBuildingInfo[0] = building(5, 530101, 1);
    // The mansion is an ordinary entry of the building list, found by its kind. It stands second
    // here, so its level cannot come from simply taking the first.
    map.astOneBuildingInfo[1] = building(1, CityData::mansionId, 8);
    all.stBuildingAllInfo.stMainBuildingClothesInfo.nClothesNumber = 1;
    all.stBuildingAllInfo.stMainBuildingClothesInfo.astBuildingClothesList[0].iClothesID = 2;
    all.stCollectLoveRemainTimes.wHelpRemainTimes = 3;
    all.stCollectLoveRemainTimes.wPassiveCollectRemainTimes = 5;
    all.wMBWhisperRemainTimers = 6;
    user->initBuildingInfo(town);
    EXPECT_EQ(data->getCityData()->getBuildingInfo().size(), 2);
    EXPECT_EQ(data->getCityData()->getMansionLevel(), 8);
    EXPECT_EQ(user->getProduceLeftTimes(), 3);
    EXPECT_EQ(user->getMyHeartLeftTimes(), 5);
    EXPECT_EQ(user->getPrivateMsgTimes(), 6);
    // The event comes once for login and town together, although `events` has been listening since
    // before the login.
    EXPECT_THAT(events, ElementsAre("changeHelpTimes"));

    data->openId = data->accessToken = "secret";
    // A logout must leave nothing to the next account: neither ids and tokens nor attributes,
    // buildings or clothes.
    data->resetData();
    EXPECT_EQ(UserData::g_UserId, 0);
    EXPECT_EQ(user->getCurLevel(), 0);
    EXPECT_EQ(data->getCityData()->getMansionLevel(), 0);
    EXPECT_THAT(user->GetBuildingClothes(), IsEmpty());
    EXPECT_EQ(data->openId + data->accessToken, "");
}

// The current clothes follow the mansion that was set last, so 7 shows while visiting. The list is
// replaced by each call rather than added to, and after the return it holds 1 and 3 without the
// visited 7.
TEST_F(PlayerData, TheClothesOfAVisitedMansionAreNotOwned) {
    MainBuildingClothesInfo own, others;
    own.nClothesNumber = 2;
    own.astBuildingClothesList[0].iClothesID = 1;
    own.astBuildingClothesList[1].iClothesID = 3;
    others.nClothesNumber = 1;
    others.astBuildingClothesList[0].iClothesID = others.iClothesID = 7;
    user->initMansionClothes(own);
    user->initMansionClothes(others);
    EXPECT_EQ(user->GetCurMansionID(), 7);
    user->initMansionClothes(own);
    EXPECT_THAT(user->GetBuildingClothes(), ElementsAre(1, 3));
}

// The list on screen and the list of the player's own residents are kept apart, and this test
// moves between them. Order matters throughout, as each step builds on the residents left by the
// one before.
TEST_F(PlayerData, ResidentsFollowTheTownOnScreen) {
    const TestTables tables{{"NPC", "dwID\n1\n2\n3\n4\n5\n"}};
    ASSERT_EQ(config<NPCConfigData>().Load(), 0);
    user->activeNpcByID(2);
    user->activeNpcByID(5);
    // The table has rows for 1 to 5 only, so 99 is nobody and does not move in.
    user->activeNpcByID(99);
    // Residents 2 and 5 were there already. The server's list repeats 2, which must not double it,
    // and lacks 5, which must stay. The order is by hearts, fewest first: 5 has 0, 2 and 3 have 1,
    // and 1 has 3, which makes 5 in all.
    user->initNPCInfo(npcs({{1, 3}, {2, 1}, {3, 1}}));
    EXPECT_THAT(residents(), ElementsAre(5, 2, 3, 1));
    EXPECT_EQ(user->getMyHeartInfoCount(), 5);

    // Four calls raise the total by 3 only, from 5 to 8, so a resident's hearts stop at three.
    // With `false` they go back to 0 and the total to 5.
    for (int i = 0; i < 4; ++i) user->resetNPCHeartInfo(5, true);
    EXPECT_EQ(user->getMyHeartInfoCount(), 8);
    user->resetNPCHeartInfo(5, false);
    EXPECT_EQ(user->getMyHeartInfoCount(), 5);

    // A further list changes only what is on screen. The player's own four stay, and 4, who moves
    // in next, makes them five.
    user->initNPCInfo(npcs({{4, 0}}));
    user->activeNpcByID(4);
    EXPECT_THAT(residents(), ElementsAre(4));
    EXPECT_EQ(user->getOwnListNPCInfo().size(), 5);
    user->initNPCInfo(npcs({{2, 0}}));
    user->activeNpcByID(3);
    EXPECT_THAT(residents(), ElementsAre(2)) << "he moves in with the player, not with his friend";
    EXPECT_TRUE(user->haveThisNPC(3));

    // Somebody may have moved in while the line was down.
    static GetBuildingInfoResponse home;
    // The town's full record does replace the player's own residents: the five become the two that
    // it lists.
    home.stLoveAndBuildingAllInfo.stBuildingAllInfo.stNPCList = npcs({{1, 0}, {3, 0}});
    user->initBuildingInfo(home);
    EXPECT_EQ(user->getOwnListNPCInfo().size(), 2);
}

// Status 3 is in use, 2 is owned and 1 is not owned. Background 21 is in use through the effects
// although 10 is the current one. Number 11 has no row in the table and still counts as owned.
TEST_F(PlayerData, BackgroundsAndTheirEffects) {
    const TestTables tables{{"Background", "dwID,shEffectKind\n10,1\n20,2\n21,2\n30,3\n"}};
    ASSERT_EQ(config<BackgroundConfigData>().Load(), 0);
    const uint32_t owned[] = {10, 11, 21};
    user->SetGotListBackgr(owned);
    user->SetCurBackgrId(10);
    SelEffectIDList effects;
    effects.wNumber = 1;
    effects.effectID[0] = 21;
    user->InitBgEffectsData(effects);
    // `replaces` is the active effect of the same kind. 20 and 21 are both of kind 2, so choosing
    // 20 would put out 21, and 21 finds itself. Kinds 1 and 3 have no active effect and give 0.
    const struct {
        int id, status, replaces;
    } cases[] = {{10, 3, 0}, {21, 3, 21}, {11, 2, 0}, {20, 1, 21}, {30, 1, 0}};
    for (const auto& [id, status, replaces] : cases) {
        EXPECT_EQ(user->getBgStatus(id), status) << id;
        EXPECT_EQ(user->getMutualBgEffect(id), replaces) << id;
    }
}

// A row gives the free times, how often more can be bought, and the price of each purchase in
// turn. The price asked for is that of the next purchase, so it depends on how many were made.
TEST_F(PlayerData, LimitedActionsAndTheirPrices) {
    TestTables tables;
    tables.write(
        {{"TimesLimit", "iType,iFreeTimes,iBuyTimes,aiCost.0,aiCost.1\n1,10,2,5,8\n2,0,2,3,4\n9,0,1,7,0\n"}});
    ASSERT_EQ(config<TimesLimitConfigData>().Load(), 0);
    // A limit of 11 is the ten free times and one bought, so the next purchase is the second and
    // costs 8.
    user->UpdateParkingTimes(11, 10);
    EXPECT_EQ(user->getParkTimesCost(), 8);
    EXPECT_FALSE(user->isAllParkTimesOut());
    // 12 is the ten free times and both purchases. Nothing more can be bought, so the times are
    // out as soon as the last one is used.
    user->UpdateParkingTimes(12, 11);
    user->updateParkedTimes(0);
    EXPECT_TRUE(user->isAllParkTimesOut());
    // One purchase is made, so the second price of the row, 4, is due.
    user->setBuyHelpTimes(1);
    EXPECT_EQ(user->getHelpTimesCost(), 4);
    user->setDanceBuyTimes(1);
    EXPECT_EQ(user->getDanceTimesCost(), 0);

    hear({"changeHelpTimes"});
    // A count below zero means that nothing is left, just as 0 does, and the change is still
    // announced once.
    user->setProduceLeftTimes(-2);
    EXPECT_TRUE(user->isAllHelpTimesOut());
    EXPECT_THAT(events, ElementsAre("changeHelpTimes"));
    // There were no sail times to begin with, and taking one away must stay at 0 instead of going
    // below it.
    user->decreaseSailTimes();
    EXPECT_EQ(user->getLeftSailTimes(), 0);
    user->beginDay();
    EXPECT_FALSE(user->isAllHelpTimesOut()) << "more can be bought again";
}

// Answers are sorted by the player they name: the one for `ownUid` is the player's own prosperity,
// the one for 8 is that of the town looked at. Each must leave the other's value alone.
TEST_F(PlayerData, ProsperityOfTheOwnAndOfOtherTowns) {
    hear({"prosperityValueChange"});
    data->SendProsperityRequest(8);
    EXPECT_EQ(sent<Prosperity_Request>().ullUid, 8);
    Prosperity_Response prosperity;
    prosperity.ullUid = ownUid;
    prosperity.iNumber = 13;
    prosperity.prosperity[12] = 5;
    answer(prosperity);
    prosperity.ullUid = 8;
    prosperity.prosperity[12] = 6;
    answer(prosperity);
    EXPECT_EQ(user->getProsperityByType(12), 5);
    EXPECT_EQ(user->getCurProsByType(12), 6);
    // With `iNumber` at 13, type 12 is the last one in the record, and 13 lies just behind it.
    EXPECT_EQ(user->getCurProsByType(13), 0);
    const TestTables tables{{"Errno", "dwValue,szMsg\n10001,No\n"}};
    ASSERT_EQ(config<ErrnoConfigData>().Load(), 0);
    // Empties the record of boxes, so that only the one raised by the failed answer is compared.
    engine::takeMessageBoxes();
    // An answer with an error shows the text of its `Errno` row and nothing else happens: the 7 is
    // not taken over, and there are still just the two events of the good answers.
    prosperity.iResult = 10001;
    prosperity.prosperity[12] = 7;
    answer(prosperity);
    EXPECT_EQ(user->getCurProsByType(12), 6);
    EXPECT_THAT(engine::takeMessageBoxes(), ElementsAre("No"));
    EXPECT_THAT(events, ElementsAre("prosperityValueChange", "prosperityValueChange"));
}

// The second answer carries another command, so its 6 must not be read as a guild, even though
// that field of the record is filled.
TEST_F(PlayerData, TheGuildOfAPlayerIsRemembered) {
    data->SendRoleSnapInfoRequest(ROLE_SNAP_INFO_GUILD, 8);
    EXPECT_EQ(sent<RoleSnapInfo_Request>().stRequestParam.ullRoleUid, 8);
    RoleSnapInfo_Response player;
    player.stResponseParam.stRoleSnapInfoGuild_Response.ullGuildUid = 5;
    answer(player);
    EXPECT_EQ(data->GetCurGuildInfo().ullGuildUid, 5);
    player.stResponseParam.stRoleSnapInfoGuild_Response.ullGuildUid = 6;
    player.bCommand = 1;
    answer(player);
    EXPECT_EQ(data->GetCurGuildInfo().ullGuildUid, 5);
}

// Each membership is one bit of a single attribute. Both bits are set here, yet only the one that
// belongs to the platform of the session counts: first Sorel, and Lumo once `platform` has
// changed.
TEST_F(PlayerData, MembershipsAreBitsThatCountOnTheirPlatform) {
    data->updateOneUserData(BASEINFO_TYPE_PLATFORMVIP, 1 << PLATFORM_VIP_LUMO | 1 << PLATFORM_VIP_SOREL);
    EXPECT_TRUE(data->isSorelMember());
    EXPECT_FALSE(data->isLumoMember());
    EXPECT_FALSE(data->isOpenPlatFormByType(PLATFORM_VIP_LUMO));
    // A type of 32 or more has no bit in the attribute. It must be answered with false before any
    // shift, because shifting a 32-bit value that far is undefined.
    EXPECT_FALSE(user->isOpenPlatFormByType(40));
    data->platform = PLATFORM_LUMO;
    EXPECT_TRUE(data->isLumoMember());
    // For other players the bits are passed in: 32 is bit 5 alone. The line below asks for bit 32
    // with all bits set, and it must still be false.
    EXPECT_TRUE(data->isOpenOtherPeoplePlatForm(PLATFORM_VIP_LUMO_SUPER, 32));
    EXPECT_FALSE(data->isOpenOtherPeoplePlatForm(static_cast<PLATFORM_VIP_TYPE>(32), ~0u));
}

// The name of the token parameter, the app id, the account type and the area all depend on the
// platform. A guest gets the values of Sorel, with an empty area.
TEST_F(PlayerData, ActivityPagesLearnWhoComes) {
    data->platform = PLATFORM_LUMO;
    data->openId = "O";
    data->accessToken = "T";
    EXPECT_EQ(data->getLoginString(), "?openkey=T&appid=pelko-lumo&openid=O&acctype=lumo&areaid=4&platid=1");
    data->platform = PLATFORM_GUEST;
    EXPECT_EQ(data->getLoginString(), "?access_token=T&appid=pelko-sorel&openid=O&acctype=sorel&areaid=&platid=1");
}

// The question has a side effect: the first time it answers false, sets `isFirstStart` and
// remembers the account. Asked again it answers true and takes the flag back. The mark belongs to
// `openId`, so another account starts anew.
TEST_F(PlayerData, TheStartPageIsNewOnceForEachAccount) {
    data->openId = "me";
    EXPECT_FALSE(data->bEverPlayStarting());
    EXPECT_TRUE(data->isFirstStart);
    step();
    // The settings drop what they hold, so the next answer must come from what has been saved by
    // then.
    engine::Settings::get().forget();
    EXPECT_TRUE(data->bEverPlayStarting());
    EXPECT_FALSE(data->isFirstStart);
    data->openId = "you";
    EXPECT_FALSE(data->bEverPlayStarting());
}

// The number is the largest that 64 bits hold and would not fit a signed one. Null and text
// without a number leave the earlier id as it was.
TEST_F(PlayerData, PushNoticesNameAPlayer) {
    data->SetFrellJumpUid("18446744073709551615");
    EXPECT_EQ(data->pushJumpUid, ~0ull);
    data->SetFrellJumpUid(nullptr);
    data->SetFrellJumpUid("nobody");
    EXPECT_EQ(data->pushJumpUid, ~0ull);
    // The data manager is shared by all tests, so the jump is taken back here instead of being
    // left to the next one.
    data->pushJumpUid = 0;
}

// Building 2 has 550101 attached and building 3 is of that kind itself. The count by kind includes
// both and gives 2. The count by main class goes through the table, where just 540101 is of class
// 5. Without a mansion in the list its level is 0.
TEST_F(PlayerData, BuildingsOfTheTownAreCountedAndChanged) {
    const TestTables tables{{"Building", "dwID,bMainClass\n530101,2\n540101,5\n"}};
    ASSERT_EQ(config<BuildingConfigData>().Load(), 0);
    CityData city;
    // This kind is left out of the table on purpose, and the lookup that fails for it is announced
    // here as expected.
    engine::allowMissing("row: Table/Building.bin 550101");
    const OneBuildingInfo buildings[] = {building(1, 530101, 5), building(2, 540101, 1, 550101),
                                         building(3, 550101, 1)};
    const BuildingExtraProp extras[] = {{{}, 2, 9}};
    city.setBuildingInfo(buildings, 3, extras, 1);
    EXPECT_EQ(city.getMansionLevel(), 0);
    EXPECT_EQ(city.getBuildingCountById(550101), 2);
    EXPECT_EQ(city.getBuildingCountByMainClass(5), 1);

    // Sequence 1 exists already, so the entry is changed and not added. It takes the new kind but
    // keeps its level 5, although the call says 1.
    city.addBuildingInfo(building(1, 530102, 1));
    EXPECT_EQ(city.getBuildingInfo()[0].dwID, 530102);
    EXPECT_EQ(city.getBuildingInfo()[0].wLevel, 5);
    EXPECT_TRUE(city.updateBuildingState(2, 21, 0, 30));
    // No building has sequence 9, and the false result says that nothing was changed.
    EXPECT_FALSE(city.updateBuildingState(9, 21, 0, 30));
    EXPECT_EQ(city.getBuildingInfo()[1].dwLeftTime, 30);
    // The building takes its extra entry with it, which would otherwise refer to a sequence that
    // is gone.
    city.deleteBuildingInfo(2);
    EXPECT_EQ(city.getBuildingInfo().size(), 2);
    EXPECT_THAT(city.getBuildingExtraInfo(), IsEmpty());
}

// Clearing drops snapshots and online states, which belong to the account, and keeps the platform
// profiles with name and picture.
TEST(PlayerSnapshots, OutliveNoLogoutButFriendsOnThePlatformDo) {
    PlayerPlatformData players;
    PlayerSnapInfo player;
    player.ullUid = 5;
    players.UpdateFriendGameInfo(1, &player);
    // An id longer than its field is cut: 70 letters come back as 63. An id for player 6, who has
    // no snapshot, does not create one.
    players.UpdateSnapInfoOpenIDByUID(5, std::string(70, 'x'));
    players.UpdateSnapInfoOpenIDByUID(6, "x");
    EXPECT_EQ(players.getOpenIDByUid(5), std::string(63, 'x'));
    EXPECT_EQ(players.getOpenIDByUid(6), nullptr);
    players.UpdateOnlineInfoByUID(5, 1);
    AppFriendPlatformInfo profile{{}, "id", "name", "http://x"};
    players.UpdateFriendPlatformInfo(1, &profile);

    players.ClearAllPlayerInfo();
    EXPECT_EQ(players.getClientPlayerInfo(5), nullptr);
    EXPECT_EQ(players.IsOnlineByUID(5), 0);
    EXPECT_STREQ(players.getHeadUrlByOpenID("id"), "http://x");
}

// 6 is an attribute too, but not an item, and 15 and 17 are the neighbours of 16, so the test
// catches a range used in place of the list.
TEST(ItemIds, SomeStandForAttributes) {
    for (int id : {1, 2, 3, 4, 5, 16}) EXPECT_TRUE(DataUtils::isSpecItemID(id)) << id;
    for (int id : {0, 6, 15, 17, 210001}) EXPECT_FALSE(DataUtils::isSpecItemID(id)) << id;
}

// The ids fall into more than one range: 923001 is an ordinary background although it lies between
// 923000 and 924500, which belong to the stand. Each id must be found by exactly one of the two
// lookups, and by the combined one in either case.
TEST(PlayerTables, BackgroundsOfTheDisplayStandAreApart) {
    const TestTables tables{{"Background", "dwID\n921999\n922000\n923000\n923001\n924500\n"}};
    auto& backgrounds = config<BackgroundConfigData>();
    ASSERT_EQ(backgrounds.Load(), 0);
    for (int id : {921999, 922000, 923000, 923001, 924500}) {
        const bool isOfStand = id == 922000 || id == 923000 || id == 924500;
        EXPECT_EQ(backgrounds.getDisplayBGByID(id) != nullptr, isOfStand) << id;
        EXPECT_EQ(backgrounds.GetBackgroundById(id) != nullptr, !isOfStand) << id;
        EXPECT_TRUE(backgrounds.getBackgroundByIDInAll(id)) << id;
    }
}

// The levels come from type 1, with totals of 10 and 20. A total equal to the threshold already
// counts: 9 is level 0 and 10 is level 1. Beyond the last level both directions stop at it, so 999
// gives level 2 and level 9 gives 20. An unknown type yields an empty record, not a failure.
TEST(PlayerTables, VipLevelsAndTheirTotals) {
    const TestTables tables{{"VIPNew", "iType\n1\n5\n3\n"},
                            {"VIPNew.astLevel", "iType,iValue\n1,10\n1,20\n5,7\n"}};
    auto& vip = config<VIPConfigData>();
    ASSERT_EQ(vip.Load(), 0);
    const struct { int total, level; } cases[] = {{0, 0}, {9, 0}, {10, 1}, {19, 1}, {20, 2}, {999, 2}};
    for (const auto& [total, level] : cases) EXPECT_EQ(vip.getVipLevelByRechargeValue(total), level) << total;
    EXPECT_EQ(vip.getRechargeValueByVipLevel(0), 0);
    EXPECT_EQ(vip.getRechargeValueByVipLevel(1), 10);
    EXPECT_EQ(vip.getRechargeValueByVipLevel(9), 20);
    EXPECT_TRUE(vip.isMaxLevel(2));
    EXPECT_FALSE(vip.isMaxLevel(1));
    EXPECT_EQ(vip.getAllVIPPrivilege().size(), 2);
    EXPECT_EQ(vip.getVIPPrivilegeByType(5).astLevel[0].iValue, 7);
    EXPECT_EQ(vip.getVIPPrivilegeByType(4).iType, 0);
}

// `restrictStr` leaves a text alone up to the first limit and otherwise cuts it to the second and
// adds dots. Chinese letters count 2 and é counts 1, whatever their bytes. Five Chinese letters
// are 10 and fit, while six are 12 and are cut to four, which is 8. A broken last byte must not
// lead the count past the end.
TEST(Texts, AreCutForLabelsAndFieldsAtWholeLetters) {
    const struct {
        const char *text, *shown;
    } cases[] = {
        {"", ""},
        {"0123456789", "0123456789"},
        {"0123456789a", "01234567..."},
        {"城市城市城", "城市城市城"},
        {"城市城市城市", "城市城市..."},
        {"éééééééééé", "éééééééééé"},
        {"0123456789\xe5", "01234567..."},
        {"0123456789\xfc", "01234567..."},
    };
    for (const auto& [text, shown] : cases) EXPECT_EQ(PelkoUtil::restrictStr(text, 10, 8), shown);
    // The text counts 4, above the limit of 2, but not even one letter fits into 1. It comes back
    // whole instead of as bare dots.
    EXPECT_EQ(PelkoUtil::restrictStr("城市", 2, 1), "城市");
    // Here real bytes count: 1 for the a and 3 for each Chinese letter. Five bytes would end
    // inside the second one, so it is dropped whole, while 7 hold everything.
    EXPECT_EQ(firstBytes("a城市", 5), "a城");
    EXPECT_EQ(firstBytes("a城市", 7), "a城市");
}
