// Whatever a player can run into has a reason that he reads.
#include "Classes/funcmodules/FriendsModule/GameFriends.records.h"
#include "Classes/funcmodules/GuildModule/GuildMessages.records.h"
#include "Classes/funcmodules/PlaneModule/Planes.records.h"
#include "Classes/funcmodules/PlaneModule/Tours.records.h"
#include "Classes/funcmodules/SailModule/Sail.records.h"
#include "Classes/funcmodules/TradeModule/Stall.records.h"
#include "data/tables/ErrnoConfigData.h"
#include "server/Beside.h"
#include "server/Dock.h"
#include "server/Friends.h"
#include "server/Guild.h"
#include "server/People.h"
#include "server/Today.h"
#include "server/Tours.records.h"
#include "tests/support/AskedServer.h"
#include "tests/support/Things.h"

using namespace PelkoProtocol;
using server::Daily;

// Turns the result of a request into the sentence a player would read, so that the tests compare
// texts and not numbers. Success reads as the empty text.
struct Refusals : AskedServer {
    Refusals() { reasons.Load(); }
    // Zero is answered without looking into the table. A number that has no row gives the empty
    // text too, just as success does, so a test that means a refusal has to expect its full
    // sentence.
    std::string textOf(int result) {
        const auto* row = result ? reasons.getErrnoConfigByID(result) : nullptr;
        return row ? row->szMsg : "";
    }
    template <class Fill>
    std::string askAirport(int command, Fill&& fill) {
        return textOf(ask<Air_Request, Air_Response>(command, fill).wResult);
    }
    std::string buildTour(int id) {
        return askAirport(AIR_CONTRUCT_FLIGHT, [id](auto& body) {
            body.stRequestParam.template arm<ContructFlightReq>().iFlightID = id;
        });
    }
    // The caller fills only the inner request, and gets the whole answer back by reference,
    // because one test needs both its result and a part of what it brings.
    template <class Fill>
    GuildCS_Response& askGuild(int command, Fill&& fill) {
        return ask<GuildCS_Request, GuildCS_Response>(command, [&](auto& body) { fill(body.stRequest); });
    }

    ErrnoConfigData reasons;
};

// Each step removes the obstacle before it, so that a single reason is left to be told. Both hours
// are added to the clock alone; the next request has to notice by itself that time has passed.
TEST_F(Refusals, TellWhatStandsInTheWayOfTheNextTourPlace) {
    attribute(player, server::gold) = 100'000;
    EXPECT_EQ(buildTour(1), "");
    EXPECT_EQ(buildTour(2), "The builders are still at work there.");
    now += 3600;
    EXPECT_EQ(buildTour(2), "");
    now += 3600;
    EXPECT_EQ(buildTour(3), "Your level is too low for this yet.");
    attribute(player, server::level) = 10;
    attribute(player, server::gold) = 0;
    EXPECT_EQ(buildTour(3), "You don't have enough gold.");
}

TEST_F(Refusals, TellWhatNobodyBuysAtAStall) {
    const auto offerTheTownsKey = [](auto& body) {
        body.stRequestParam.stOnShelf = {.iID = 210001, .wNumber = 1};
    };
    EXPECT_EQ(textOf(tries<Exchange_Request, Exchange_Response>(STALL_ON_SHELF, offerTheTownsKey)),
              "Nobody buys this at a stall. You need it yourself.");
}

TEST_F(Refusals, TellThatAShipIsWithTheFleet) {
    server::Call call = calling();
    Ship& ship = server::Dock(call).ships().astShip[0];
    ship.bGuildEnroll = true;
    const auto moor = [&](auto& body) {
        body.stRequestParam.stShipMoorReq = {
            .dwShipIdx = ship.dwShipIdx, .ullPosUid = server::personWithOpenId("ben")->uid, .wPosID = 1};
    };
    EXPECT_EQ(textOf(tries<Sail_Request, Sail_Response>(SAIL_SHIP_MOOR, moor)),
              "This ship has joined your guild's fleet.");
}

// Of his own tours, and of the loads for those of friends.
TEST_F(Refusals, TellThatOneMoreTourIsForSale) {
    constexpr uint32_t comet = 77;
    constexpr int plenty = 5000;
    server::Call call = calling();
    server::besideTown(call).stTours.wNumber = 1;
    askAirport(AIR_FETCH_FLIGHT, [](auto&) {});
    // Written straight into the tour's state, so no plane with this number has to be bought or put
    // there first.
    player.state<TourState>().astFlight[0].dwPlaneIdx = comet;
    const auto fly = [this] {
        return askAirport(AIR_BEGIN_FLIGHT, [](auto& body) {
            body.stRequestParam.template arm<BeginFlightReq>() = {.dwPlaneIndex = comet, .dwPointID = 1};
        });
    };
    // No goods are named here. The reason expected below is still the one about the day, so the
    // day's count has to be looked at before the goods.
    const auto load = [this] {
        return askAirport(AIR_HELP_LOAD, [](auto& body) {
            body.stRequestParam.template arm<HelpLoadReq>() = {.ullOwnerUID = server::personWithOpenId("mia")->uid,
                                                               .dwPlaneIndex = 1};
        });
    };
    server::Today today(call);
    // Twice as many are used up as are bought later, 10000 against 5000. The second round
    // therefore finds nothing left even with the bought ones, and meets the end of what can be
    // bought.
    for (const Daily kind : {Daily::flights, Daily::loads}) today.count(kind, 2 * plenty);
    for (const std::string& reason : {fly(), load()})
        EXPECT_EQ(reason, "There are none left today. You can buy one more, or come back tomorrow.");
    for (const Daily kind : {Daily::boughtFlights, Daily::boughtLoads}) today.count(kind, plenty);
    for (const std::string& reason : {fly(), load()})
        EXPECT_EQ(reason, "That was all for today. Come back tomorrow.");
}

TEST_F(Refusals, TellThatTheStallIsFull) {
    server::Call call = calling();
    // Ten are enough for the four offers that succeed and for the fifth, so a lack of wheat can't
    // be the reason for the refusal.
    server::Belongings(call).add(wheat, 10);
    const auto offer = [this] {
        return textOf(ask<Exchange_Request, Exchange_Response>(STALL_ON_SHELF, [](auto& body) {
                          body.stRequestParam.stOnShelf = {.iID = wheat, .wNumber = 1, .dwPrice = 12};
                      }).wResult);
    };
    for (int place = 1; place <= 4; ++place) EXPECT_EQ(offer(), "") << place;
    // Counted after the four offers, so that it shows whether the refused one has taken wheat from
    // him.
    const int left = own(wheat);
    EXPECT_EQ(offer(), "Every place on your stall is taken. Open it, and make room there first.");
    EXPECT_EQ(own(wheat), left);
}

TEST_F(Refusals, TellStrangersThatAnAirportIsForFriends) {
    const uint64_t stranger = server::personWithOpenId("stranger1")->uid;
    // Parking names a plane by its own number and not by its place in the list, so the number is
    // read from the hangar's answer.
    const uint32_t plane = ask<Air_Request, Air_Response>(AIR_FETCH_GARAGE_PLANE, [](auto&) {})
                               .stResponseParam.stFetchGaragePlaneRsp.stGaragePlane.astPlane[0]
                               .dwIdx;
    EXPECT_EQ(askAirport(AIR_PLANE_PARK,
                         [&](auto& body) {
                             body.stRequestParam.stPlaneParkReq = {
                                 .dwPlaneIdx = plane, .ullPosUid = stranger, .wPosID = 3};
                         }),
              "That is for friends only.");
}

TEST_F(Refusals, TellThatAGuildsNameIsTaken) {
    attribute(player, server::gold) = 100'000;
    const auto found = [this](std::string_view name) {
        return textOf(
            askGuild(GUILD_CREATE, [name](auto& request) {
                // Copying a string_view writes no closing zero, but tells how many characters it
                // has copied. That number is the place for the zero: 7 for "Harbour". Longer names
                // are cut after 20.
                request.stCreateGuildCSReq.szGuildName[name.copy(request.stCreateGuildCSReq.szGuildName, 20)] = 0;
            }).iResult);
    };
    EXPECT_EQ(found("Harbour"), "That name is taken. Please choose another one.");
    // Nothing but the name differs from the refused request, so a lack of gold was not what stood
    // in the way.
    EXPECT_EQ(found("Sunhill"), "");
}

// A guild's guest can give flowers there. What they bring to the guild is for its members only.
TEST_F(Refusals, DontKeepGuestsFromGivingFlowers) {
    attribute(player, server::gold) = attribute(player, server::hearts) = attribute(player, server::diamonds) =
        1000;
    server::Call call = calling();
    const uint64_t harbour = server::guildsOf(call).astGuild[0].stGuild.stGuildInfo.ullGuildUid;
    const auto flower = [this](uint64_t to) {
        return askGuild(GUILD_SEND_GIFT,
                        [to](auto& request) { request.stSendGiftGuildCSReq = {.ullRecvUid = to, .iGiftId = 1}; })
            .iResult;
    };
    const auto& scene = askGuild(GUILD_ENTER, [harbour](auto& request) {
                            request.stEnterGuildCSReq = {.ullGuildUid = harbour, .iPassword = -1};
                        }).stResponse.stEnterGuildCSRsp;
    const uint64_t member = scene.stGuildMemberInfo.memberIdList[0];
    // Without a member there is nobody to give flowers to, and what follows would prove nothing.
    ASSERT_TRUE(member);
    const int hearts = attribute(player, server::hearts);
    EXPECT_EQ(flower(member), 0);
    EXPECT_EQ(attribute(player, server::hearts), hearts + 1);
    EXPECT_NE(flower(77), 0) << "nobody there has that uid";
}

TEST_F(Refusals, SellNoPlacesForFriendsThatNobodyNeeds) {
    constexpr int price = 10;
    // Exactly the price, so that one purchase leaves zero, and a refusal that still took the money
    // would show at once.
    attribute(player, server::diamonds) = price;
    const auto makeRoom = [this] {
        return textOf(ask<GameFriend_Request, GameFriend_Response>(GAME_FRIEND_PAY_LIMIT, [](auto&) {}).wResult);
    };
    EXPECT_EQ(makeRoom(), "There is still room in your friends list. Buy more places once it is full.");
    EXPECT_EQ(own(server::diamonds), price);
    server::Call call = calling();
    // Only the number is raised, no friends are added. That is enough to make the list count as
    // full.
    server::friendships(call).wNumber = 60;
    EXPECT_EQ(makeRoom(), "");
    EXPECT_EQ(own(server::diamonds), 0);
}
