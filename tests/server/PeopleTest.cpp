/*
 * Puts requests about friends, faces and daily limits to the server within the test's own process,
 * and checks some of its functions and picture files directly. A request is filled in memory,
 * wrapped in a Call together with the player and the clock, and handed to server::answer, which
 * leaves its result in the shared answer message. The next request overwrites that message, so
 * results that must last are copied. Time passes when a test raises now, and what the player has
 * done stays with him for the length of one test.
 */
#include "server/People.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "Classes/funcmodules/FriendsModule/Friends.records.h"
#include "Classes/funcmodules/FriendsModule/GameFriends.records.h"
#include "data/tables/Shop.records.h"
#include "engine/device/Files.h"
#include "engine/draw/Image.h"
#include "server/Friends.h"
#include "server/Partner.h"
#include "server/Profile.h"
#include "server/Tables.h"
#include "server/Today.h"
#include "server/Town.h"
#include "server/Waits.h"

using namespace PelkoProtocol;

// The server's features, without a line in between.
struct ServerPeople : testing::Test {
    // Whatever the server hands to the callback is dropped; the tests look at the answer alone.
    server::Call call() {
        return {*request, *answer, player, now, [](const CSMSG&) {}};
    }
    // The request is cleared first, so bNumber starts at 0 and ends as the count of uids. The
    // result refers into the answer message and holds until the next request.
    const AppFriendInfoRspParam& ask(int command, std::initializer_list<uint64_t> uids = {}) {
        ZeroMessage(*request);
        request->stHead.wMsgID = AppFriendInfo_Request::messageId;
        auto& body = request->body<AppFriendInfo_Request>();
        body.bCommand = static_cast<uint8_t>(command);
        auto& wanted = body.stAppFriendInfoReqParam.stFriendSnapInfoReqParam;
        for (uint64_t uid : uids) wanted.uid[wanted.bNumber++] = uid;
        server::Call asking = call();
        EXPECT_TRUE(server::answer(asking));
        return answer->body<AppFriendInfo_Response>().stAppFriendInfoRspParam;
    }

    // The result.
    int tie(GAME_FRIEND_CMD command, uint64_t uid) {
        ZeroMessage(*request);
        request->stHead.wMsgID = GameFriend_Request::messageId;
        auto& body = request->body<GameFriend_Request>();
        body.bCommand = static_cast<uint8_t>(command);
        // The uid goes in through the add request whichever command is sent.
        body.stRequestParam.stAddGameFriendReq.ullUid = uid;
        server::Call asking = call();
        EXPECT_TRUE(server::answer(asking));
        return answer->body<GameFriend_Response>().wResult;
    }
    // The last one on the list.
    AppFriendGameInfo newestFriend() {
        // Asks anew each time, so the entry shows the state at the present now. The list must not
        // be empty, as the last index is wNumber - 1.
        const auto list = ask(APPFRIEND_GAME_FRIENDS).stFriendGameFriendInfoRspParam;
        return list.astAppFriendGameInfo[list.wNumber - 1];
    }

    uint32_t now = 1'800'000'000;
    server::Player player{"anna", 10001};
    std::unique_ptr<CSMSG> request = std::make_unique<CSMSG>(), answer = std::make_unique<CSMSG>();
};

TEST_F(ServerPeople, AreListedAndShowTheirFaces) {
    const auto friends = ask(APPFRIEND_PLATFORM_FRIENDS).stFriendGameInfoRspParam;
    ASSERT_EQ(friends.wNumber, 2);
    const uint64_t mia = friends.astAppFriendGameInfo[0].ullUid;
    // Three are asked for and two come back: the unknown uid is left out without a gap, so the
    // player moves up to index 1.
    const auto faces = ask(APPFRIEND_SNAPSHOTS, {mia, 77, player.uid()}).stFriendSnapInfoRspParam;
    ASSERT_EQ(faces.wNumber, 2) << "nobody has the uid 77";
    EXPECT_STREQ(faces.astPlayerSnapInfo[0].szRoleName, "Mia");
    EXPECT_EQ(faces.astPlayerSnapInfo[1].ullUid, player.uid());
    EXPECT_TRUE(ask(APPFRIEND_ONLINE, {mia}).stFriendOnlineInfoRspParam.astPlayerOnlineInfo[0].bIsOnline);
}

TEST_F(ServerPeople, HaveAFaceEach) {
    std::set<std::string> seen;
    for (const auto& [face, openId] : server::faces()) {
        EXPECT_TRUE(seen.insert(face).second) << face;
        EXPECT_TRUE(engine::Files::get().exists("Npc/players/" + face)) << face;
    }
}

TEST_F(ServerPeople, HaveAHeadEach) {
    std::map<std::vector<uint8_t>, std::string> heads;
    for (const server::Person& person : server::people()) {
        const auto* const outfit = server::tables().outfits.GetAvatarConfigRefByID(person.outfit);
        // The picture number must equal the outfit's own, since the file names below are built
        // from the outfit.
        ASSERT_TRUE(outfit && outfit->dwPicID == person.outfit) << person.name;
        const std::string look = std::to_string(person.outfit),
                          figure = look + "_" + std::to_string(person.gender);
        // Outfit 610002 with gender 1 would be read from Npc/610002_1_ui.png. A missing file and
        // one that can't be decoded both end at the assertion.
        const auto bytes = engine::Files::get().read("Npc/" + figure + "_ui.png");
        auto card = bytes ? engine::Image::decode(*bytes) : std::nullopt;
        ASSERT_TRUE(card) << person.name;
        card->pixels.resize(card->pixels.size() / 2);  // the clothes are below
        // An equal head is not inserted again; emplace then returns the earlier entry, which gives
        // the message the other person's name.
        const auto [same, isNew] = heads.emplace(card->pixels, person.name);
        EXPECT_TRUE(isNew) << person.name << " has the head of " << same->second;
        for (const std::string& file :
             {"ani/body" + figure, "aniFive/body" + figure + "_G", "aniFive/body" + look + "_G"})
            EXPECT_TRUE(engine::Files::get().exists("Npc/" + file + "_AniConfig.plist"))
                << person.name << ": " << file;
    }
    tables::Table<tagShop_Client> shop;
    ASSERT_EQ(shop.load(), 0);
    // No person may wear an outfit that the shop sells.
    for (const tagShop_Client& good : shop.inFileOrder())
        EXPECT_EQ(std::ranges::count(server::people(), good.iGoodsID, &server::Person::outfit), 0)
            << good.iGoodsID;
}

// The game keeps the faces that it has loaded.
TEST_F(ServerPeople, ShowTheirNewFacesWhereTheOldOnesWereKept) {
    engine::Files& files = engine::Files::get();
    const std::string folder = files.writablePath(), kept = folder + "usericon/";
    const auto stillKept = [&] {
        std::string names;
        for (const char* name : {"Mia.png", "mia.jpg", "Tom.png", "tom.jpg"}) {
            if (files.exists(kept + name)) names.append(name).append(" ");
        }
        return names;
    };
    // This first call sets out the heads before anything is kept, so the second finds them
    // unchanged and must leave the kept files alone.
    server::bringFaces(folder);
    files.makeFolder(kept);
    for (const char* name : {"Mia.png", "mia.jpg", "Tom.png", "tom.jpg"}) files.write(kept + name, "a face");
    server::bringFaces(folder);
    EXPECT_EQ(stillKept(), "Mia.png mia.jpg Tom.png tom.jpg ");
    // Mia's head now differs from the one the server brings. The next call must clear what was
    // kept under both her names and spare Tom's.
    files.copy(folder + "server/web/heads/Tom.png", folder + "server/web/heads/Mia.png");
    server::bringFaces(folder);
    EXPECT_EQ(stillKept(), "Tom.png tom.jpg ");
}

TEST_F(ServerPeople, FollowWhoFollowsThem) {
    const uint64_t stranger = server::personWithOpenId("stranger1")->uid;
    EXPECT_EQ(tie(GAME_FRIEND_ADD, stranger), 0);
    EXPECT_NE(tie(GAME_FRIEND_ADD, stranger), 0) << "they are friends already";
    EXPECT_NE(tie(GAME_FRIEND_ADD, 77), 0) << "nobody has the uid 77";
    // The state is a bit position within bState, so it has to be shifted before it is tested.
    const int mutual = 1 << FRIENDSTATE_BOTH_WAYS;
    EXPECT_EQ(newestFriend().ullUid, stranger);
    EXPECT_FALSE(newestFriend().bState & mutual);
    now += 20;
    EXPECT_TRUE(newestFriend().bState & mutual);

    server::Call asking = call();
    const size_t friends = server::friendsOf(asking).size();
    EXPECT_EQ(tie(GAME_FRIEND_BLACK_ADD, stranger), 0);
    // Sent for the list it leaves in the answer, which the next line reads.
    tie(GAME_FRIEND_BLACK_LIST, 0);
    EXPECT_EQ(answer->body<GameFriend_Response>().stResponseParam.stListBlackListRsp.iNumber, 1);
    EXPECT_EQ(server::friendsOf(asking).size(), friends - 1) << "he would go on coming and writing";

    EXPECT_EQ(tie(GAME_FRIEND_DELETE, stranger), 0);
    EXPECT_NE(newestFriend().ullUid, stranger);
}

TEST_F(ServerPeople, SeeThePlayerAsHeIs) {
    constexpr int suit = 610002;
    constexpr uint64_t ana = 2003;
    server::Call asking = call();
    // The suit is set in the town itself, and the snapshot has to take it from there.
    server::Town(asking).all().stBuildingAllInfo.stLeadingRoleInfo.iCurAvatarID = suit;
    EXPECT_EQ(tie(GAME_FRIEND_BLACK_ADD, ana), 0);
    const auto& faces = ask(APPFRIEND_SNAPSHOTS, {player.uid()}).stFriendSnapInfoRspParam;
    EXPECT_EQ(faces.astPlayerSnapInfo[0].iAvartarID, suit);
    ASSERT_EQ(faces.astPlayerSnapInfo[0].wBlackListCount, 1);
    EXPECT_EQ(faces.astPlayerSnapInfo[0].astBlackList[0].ullUid, ana);

    const auto nameInUse = [this] {
        const auto shown = ask(APPFRIEND_SNAPSHOTS, {player.uid()}).stFriendSnapInfoRspParam;
        return std::string(shown.astPlayerSnapInfo[0].szRoleName);
    };
    EXPECT_EQ(nameInUse(), "Mayor");
    server::profileOf(player).bIsUseRoleName = 0;
    EXPECT_EQ(nameInUse(), server::platformNameOf(player)) << "as he chose";
}

TEST_F(ServerPeople, MayDoSomeThingsSoOftenADay) {
    server::Call today = call();
    // Three of 20 leave 17. The limit comes from the caller; the server keeps the count, which
    // starts again the next day.
    server::Today(today).count(server::Daily::help, 3);
    server::Today(today).count(server::Daily::dances);
    EXPECT_EQ(server::Today(today).left(server::Daily::help, 20), 17);
    now += 86400;
    server::Call tomorrow = call();
    EXPECT_EQ(server::Today(tomorrow).left(server::Daily::help, 20), 20);
    EXPECT_EQ(server::Today(tomorrow).times(server::Daily::dances), 0);
}

TEST_F(ServerPeople, CanBeInAHurry) {
    // Times are divided by the hurry: 3600 by 60 gives 60. 30 by 60 would give 0 and is raised to
    // 1, but a time of 0 stays 0.
    EXPECT_EQ(server::shortened(3600), 3600);
    server::hurry(60);
    EXPECT_EQ(server::shortened(3600), 60);
    EXPECT_EQ(server::shortened(30), 1) << "what takes time still takes some";
    EXPECT_EQ(server::shortened(0), 0);
    // The hurry belongs to no player or call and would outlast this test, shortening the waits in
    // those that follow.
    server::hurry(1);
}
