// Who lives near the player, and in his city.
#include <set>

#include "Classes/funcmodules/FriendsModule/Neighbors.records.h"
#include "Classes/funcmodules/FriendsModule/Visits.records.h"
#include "Classes/funcmodules/MessageBoardModule/MessageBoard.records.h"
#include "Classes/funcmodules/PersonalModule/Person.records.h"
#include "Classes/funcmodules/PlaneModule/Planes.records.h"
#include "Classes/funcmodules/RankModule/Rank.records.h"
#include "server/Friends.h"
#include "server/People.h"
#include "tests/support/AskedServer.h"

using namespace PelkoProtocol;

struct Neighbours : AskedServer {};

// Two features tell how far away somebody lives, and they must agree: the distances from the
// neighbour search are kept by uid, then compared with those in the nearby ranking.
TEST_F(Neighbours, LiveAsFarAwayInEachList) {
    std::map<uint64_t, int> distances;
    const auto& near =
        ask<LBS_Request, LBS_Response>(LBS_FETCH_NEIGHBORS, [](auto&) {}).stLBSRspParam.stLBSFetchNeighborRsp;
    for (const auto& one : std::span(near.astLBSCSNeighborInfo, static_cast<size_t>(near.iNumber)))
        distances[one.ullUid] = one.wDistance;
    const auto nearest = std::ranges::min_element(distances, {}, [](auto& one) { return one.second; })->first;

    const auto& list =
        ask<Rank_Request, Rank_Response>(RANK_NEARBY, [](auto&) {}).stResponseParam.stNeighborRankInfoList;
    bool hasNearest = false;
    for (const auto& one : std::span(list.astNeighborRankInfo, list.wNumber)) {
        if (one.ullUid == player.uid()) continue;
        // For a uid that the first list lacks, the map gives 0, so such a person fails here unless
        // the ranking says 0 as well.
        EXPECT_EQ(one.wDistance, distances[one.ullUid]);
        hasNearest |= one.ullUid == nearest;
    }
    EXPECT_TRUE(hasNearest);
}

// Being within goes one way, from the smaller region to the larger: 103 lies in 101 and in 100,
// and also in itself, but 101 does not lie in 103, nor 202 in 101.
TEST_F(Neighbours, BelongToTheirRegion) {
    constexpr int gullHarbour = 103, millValley = 202, coast = 101, everywhere = 100;
    EXPECT_TRUE(server::isWithin(gullHarbour, gullHarbour));
    EXPECT_TRUE(server::isWithin(gullHarbour, coast));
    EXPECT_TRUE(server::isWithin(gullHarbour, everywhere));
    EXPECT_FALSE(server::isWithin(coast, gullHarbour));
    EXPECT_FALSE(server::isWithin(millValley, coast));
}

TEST_F(Neighbours, TakeTurnsInVisiting) {
    // Returns a copy, so that today can still be compared once later has been asked for.
    const auto profile = [this] {
        return ask<Person_Request, Person_Response>(
                   PERSON_FETCH,
                   [this](auto& body) { body.stRequestParam.stFetchPersonReq.ullUid = player.uid(); })
            .stResponseParam.stFetchPersonRsp;
    };
    attribute(player, server::level) = 1;
    const FetchPersonRsp today = profile();
    EXPECT_EQ(today.dwVisitedTimes, today.stVisitedList.bNumber) << "no fewer than are shown";
    // A day in seconds. The level is raised along with it, and the next profile must show another
    // first visitor and a larger total.
    now += 86400;
    attribute(player, server::level) = 20;
    const FetchPersonRsp later = profile();
    EXPECT_NE(later.stVisitedList.visitedUid[0], today.stVisitedList.visitedUid[0]);
    EXPECT_GT(later.dwVisitedTimes, today.dwVisitedTimes);
}

TEST_F(Neighbours, CountThePlayerAmongTheirs) {
    const server::Person& neighbour =
        *std::ranges::find(server::people(), server::Tie::stranger, &server::Person::tie);
    const auto profile = [&] {
        return ask<Person_Request, Person_Response>(
                   PERSON_FETCH, [&](auto& body) { body.stRequestParam.stFetchPersonReq.ullUid = neighbour.uid; })
            .stResponseParam.stFetchPersonRsp;
    };
    const FetchPersonRsp before = profile();
    server::Call call = calling();
    server::visited(call, neighbour.uid);
    EXPECT_EQ(profile().dwVisitedTimes, before.dwVisitedTimes + 1);
    auto& friendships = server::friendships(call);
    // Written straight into the player's list, with the follow back due in 60 seconds: until then
    // the neighbour has one more follower but no further mutual friend.
    friendships.astFriendship[friendships.wNumber++] = {.ullUid = neighbour.uid, .dwFollowsBackFrom = now + 60};
    EXPECT_EQ(profile().dwNewFollowerNumber, before.dwNewFollowerNumber + 1);
    EXPECT_EQ(profile().wMutualFriendNumber, before.wMutualFriendNumber);
    // A day is well past the 60 seconds, so the friendship is mutual by now, while the visit total
    // stays one above where it began.
    now += 86400;
    EXPECT_EQ(profile().wMutualFriendNumber, before.wMutualFriendNumber + 1);
    EXPECT_EQ(profile().dwVisitedTimes, before.dwVisitedTimes + 1) << "yesterday's visit still counts";
}

// They build on while he does: a little each day, and never so much that he wouldn't know a town again.
TEST_F(Neighbours, GrowFromDayToDay) {
    using Buildings = std::map<std::pair<int, int>, uint32_t>;  // by their places
    // Picks workshops and houses by the leading digits of their ids, 530000 to 530999 and 540100
    // to 540199. As the place is the key, a building that has moved counts as gone.
    const auto buildingsOf = [](const BuildingInfo& map) {
        constexpr uint32_t workshops = 530, houses = 5401;
        Buildings all;
        for (const OneBuildingInfo& one : std::span(map.astOneBuildingInfo, map.wNumber))
            if (one.dwID / 1000 == workshops || one.dwID / 100 == houses)
                all[{one.stPos.wXPos, one.stPos.wYPos}] = one.dwID;
        return all;
    };
    for (const char* const name : {"mia", "tom", "ana", "ben", "stranger1", "stranger18"}) {
        const server::Person& owner = *server::personWithOpenId(name);
        // Each owner gets a new player, but now runs on. The second town must therefore show its
        // first level on a clock already 120 days further, so growth can't hang on the date alone.
        player = server::Player("tester", 1);
        int level = owner.firstLevel, prosperity = owner.firstProsperity;
        Buildings before;
        for (int day = 1; day <= 120; ++day, now += 86400) {
            const VisitOtherData& town = ask<Visitor_Request, Visitor_Response>(GETOPD_TOWN, [&](auto& body) {
                                             body.ullUid = owner.uid;
                                         }).stResponseVisitor.stVisitOtherData;
            const BuildingAllInfo& all = town.stBuildingAllInfo;
            // Holds if the level is within the bounds, as clamp then changes nothing. On day 1 it
            // must be the first level exactly; later, after a 7, both 7 and 8 pass, while 9 is cut
            // to 8 and fails.
            EXPECT_EQ(std::clamp<int>(town.wLevel, level, level + (day > 1)), town.wLevel) << name << ", " << day;
            EXPECT_GE(all.iProsperity, prosperity + (day > 1)) << name << ", " << day;
            const Buildings today = buildingsOf(all.stBuildingInfo);
            const auto kept = std::ranges::count_if(before, [&](const auto& one) {
                const auto same = today.find(one.first);
                return same != today.end() && same->second == one.second;
            });
            // At least two thirds must stay, reckoned without rounding: of 9 buildings 6 are
            // enough, as 18 is no less than 18, but 5 are not. On day 1 before is empty, and 0
            // passes.
            EXPECT_GE(kept * 3, std::ssize(before) * 2) << name << ", " << day;
            level = town.wLevel;
            prosperity = all.iProsperity;
            before = today;
        }
        EXPECT_GE(level, owner.firstLevel + 5) << name;
    }
}

// Others write on a neighbour's board, too, after the player has.
TEST_F(Neighbours, KeepTheirBoardsInOrder) {
    constexpr const char* note = "I was here!";
    for (const server::Person& owner : server::people()) {
        ask<MessageBoard_Request, MessageBoard_Response>(MESSAGE_BOARD_ADD, [&](auto& body) {
            body.stRequestParam.stAddMessageBoardReq = {.ullReceiverUid = owner.uid, .bWhisper = 1};
            put(body.stRequestParam.stAddMessageBoardReq.szContent, note);
        });
    }
    // The player's notes are all written before the clock moves, which leaves three days for
    // others to write after him.
    now += 3 * 86400;
    for (const server::Person& owner : server::people()) {
        const auto& page = ask<MessageBoard_Request, MessageBoard_Response>(MESSAGE_BOARD_FETCH, [&](auto& body) {
                               body.stRequestParam.stFetchMessageBoardReq.ullOwnerUid = owner.uid;
                           }).stResponseParam.stFetchMessageBoardRsp.stMessageBoardList;
        const std::span board(page.astMessageBoard, page.wNumber);
        // Newest first; messages of the same second may stand in either order.
        EXPECT_TRUE(std::ranges::is_sorted(board, std::greater(), &MessageBoard::dwTimeStamp)) << owner.name;
        std::set<std::string> texts;
        for (const MessageBoard& message : board) texts.insert(message.szContent);
        // The set drops repeated texts, so it is smaller than the board as soon as one text occurs
        // twice.
        EXPECT_EQ(texts.size(), board.size()) << "nothing is said twice to " << owner.name;
        EXPECT_TRUE(texts.contains(note));
    }
}

// Who has boarded a plane in a friend's town finds himself in the same one for the rest of the day.
TEST_F(Neighbours, KeepTheirPassenger) {
    const uint64_t ana = server::personWithOpenId("ana")->uid;
    const auto plane = [&] {
        return ask<Air_Request, Air_Response>(
                   AIR_PLANE_FETCH_PARK_POS,
                   [=](auto& body) { body.stRequestParam.stPlaneFetchParkPosReq.ullUid = ana; })
            .stResponseParam.stPlaneFetchParkPosRsp.stParkPosInfo.astApron[0];
    };
    // Starts at one in the morning, counted from the epoch: 1800000000 would become 1799974800.
    // Twelve hours later it is still the same day, and another twelve lead into the next. From an
    // arbitrary hour the first step could already cross midnight.
    now = now / 86400 * 86400 + 3600;
    attribute(player, server::level) = 30;
    const Apron before = plane();
    // The additional parentheses keep the macro from splitting its argument at the commas between
    // the template arguments.
    EXPECT_EQ((tries<Air_Request, Air_Response>(AIR_APPLY_JOIN,
                                                [&](auto& body) {
                                                    body.stRequestParam.stAirApplyJoinReq = {
                                                        .wIdx = before.wPosID, .wPassword = before.wPassward};
                                                })),
              0);
    now += 12 * 3600;
    const Apron after = plane();
    EXPECT_EQ(after.ullOwnerID, before.ullOwnerID);
    EXPECT_TRUE(std::ranges::count(std::span(after.planeMember, after.wNumber), player.uid()));
    now += 12 * 3600;
    EXPECT_NE(plane().ullOwnerID, before.ullOwnerID) << "the next day somebody else comes";
}
