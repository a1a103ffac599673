// Whoever has reached a limit reads why no more is possible, and trying again costs nothing.
#include <algorithm>
#include <functional>
#include <vector>

#include "Classes/funcmodules/BottleModule/Bottle.records.h"
#include "Classes/funcmodules/ContractModule/Contract.records.h"
#include "Classes/funcmodules/FriendsModule/GameFriends.records.h"
#include "Classes/funcmodules/FriendsModule/Visits.records.h"
#include "Classes/funcmodules/GuildModule/GuildMessages.records.h"
#include "Classes/funcmodules/HelpModule/Help.records.h"
#include "Classes/funcmodules/LotteryModule/Lottery.records.h"
#include "Classes/funcmodules/MarketModule/Market.records.h"
#include "Classes/funcmodules/MessageBoardModule/MessageBoard.records.h"
#include "Classes/funcmodules/PlaneModule/Tours.records.h"
#include "Classes/funcmodules/SailModule/Sail.records.h"
#include "Classes/funcmodules/WishlistModule/Wishlist.records.h"
#include "data/tables/ErrnoConfigData.h"
#include "protocol/town/Building.records.h"
#include "protocol/town/Dancing.records.h"
#include "protocol/town/Help.records.h"
#include "protocol/town/Land.records.h"
#include "server/Bag.h"
#include "server/Dock.h"
#include "server/Friends.h"
#include "server/Guild.h"
#include "server/Help.h"
#include "server/Parking.h"
#include "server/People.h"
#include "server/Today.h"
#include "server/Tours.records.h"
#include "tests/support/AskedServer.h"
#include "tests/support/Things.h"

using namespace PelkoProtocol;
using server::Daily;

namespace {

// He can pay for everything and has been let in everywhere, so that nothing but a limit stands in his way.
struct Mayor : AskingPlayer {
    Mayor() {
        using namespace server;
        for (const int id : {gold, diamonds, hearts}) attribute(player, id) = 1'000'000;
        attribute(player, level) = attribute(player, charmLevel) = 40;
        attribute(player, everPaid) = 100;
    }
    // Deeds call this while they build the lambda for their own request. The visit is thus sent
    // and answered first, and the deed happens with the friend's town already open. The name must
    // be one that people have, because it is looked up without a check.
    uint64_t visit(const char* name) {
        const uint64_t uid = server::personWithOpenId(name)->uid;
        EXPECT_EQ(
            (tries<Visitor_Request, Visitor_Response>(GETOPD_TOWN, [uid](auto& body) { body.ullUid = uid; })), 0);
        return uid;
    }
    // The server has counted so much that nothing is left of the day.
    void useUp(const std::vector<Daily>& kinds) {
        constexpr int plenty = 5000;
        server::Call call = calling();
        // The count goes up by 5000 without any deed being done, so a daily limit is passed at
        // once, as long as it is lower than that.
        for (const Daily kind : kinds) server::Today(call).count(kind, plenty);
    }
};

int takeHeartsAtHome(Mayor& mayor) {
    server::Call call = mayor.calling();
    NPCInfo& resident = server::Town(call).all().stBuildingAllInfo.stNPCList.astNPCInfo[0];
    // One heart is put there each time, so that a refusal comes from the limit and not from a
    // resident who has none. After a refusal, setting it to 1 again changes nothing, which the
    // comparison of the packed player relies on.
    resident.wCltLoveTimes = 1;
    return mayor.tries<CollectLove_Request, CollectLove_Response>(COLLECT_LOVE_AT_HOME, [&](auto& body) {
        body.stRequestParam.stCollectLovePassiveReq.iNpcID = resident.iNPCID;
    });
}

int takeHeartsOfFriend(Mayor& mayor) {
    return mayor.tries<CollectLove_Request, CollectLove_Response>(
        COLLECT_LOVE_ON_VISIT,
        [uid = mayor.visit("tom")](auto& body) { body.stRequestParam.stCollectLoveActiveReq.ullUid = uid; });
}

int help(Mayor& mayor) {
    return mayor.tries<Help_Request, Help_Response>(HELP_GIVE, [uid = mayor.visit("tom")](auto& body) {
        body.stRequestParam.stGiveHelp = {.ullUid = uid, .iBuildingSeq = 2};
    });
}

int park(Mayor& mayor) {
    server::Call call = mayor.calling();
    server::Garage garage(call);
    const auto cars = std::span(garage.info.astCarInfo, garage.info.bNumber);
    // Only a car that has a home in the garage is taken.
    const auto car =
        std::ranges::find_if(cars, [&](const CarInfo& each) { return garage.findHome(each.dwCarIdx); });
    EXPECT_NE(car, cars.end());
    const ParkinglotInfo lots = server::visitLots(call, *server::personWithOpenId("mia"));
    const uint64_t mia = mayor.visit("mia");
    // A lot without an owner is free. Its number is its distance from the start of the array, so
    // the third lot is 2. The lots are looked up anew in each call, and a second car therefore
    // doesn't aim at the lot of the first.
    const auto free = std::ranges::find(lots.astParkinglot, 0u, &Parkinglot::ullOwnerID);
    return mayor.tries<Car_Request, Car_Response>(CAR_PARK, [&](auto& body) {
        body.stRequestParam.stCarParkReq = {
            .dwCarIdx = car->dwCarIdx,
            .ullLotUid = mia,
            .wLotID = static_cast<uint16_t>(free - std::begin(lots.astParkinglot))};
    });
}

int moor(Mayor& mayor) {
    server::Call call = mayor.calling();
    const uint32_t ship = server::Dock(call).ships().astShip[0].dwShipIdx;
    return mayor.tries<Sail_Request, Sail_Response>(SAIL_SHIP_MOOR, [&, uid = mayor.visit("ben")](auto& body) {
        body.stRequestParam.stShipMoorReq = {.dwShipIdx = ship, .ullPosUid = uid, .wPosID = 1};
    });
}

// The password comes from ben's own codes, so that it can't be the reason for a refusal.
int sailAlong(Mayor& mayor) {
    return mayor.tries<Sail_Request, Sail_Response>(SAIL_APPLY_JOIN, [uid = mayor.visit("ben")](auto& body) {
        body.stRequestParam.stSailApplyJoinReq = {
            .ullShipOwnerUid = uid, .dwShipIdx = 1, .wPassword = server::codesOf(uid).vehicles};
    });
}

int dance(Mayor& mayor) {
    return mayor.tries<Dancing_Request, Dancing_Response>(DANCING_DANCE, [uid = mayor.visit("mia")](auto& body) {
        body.stDancingRequest.stDancingRequestDancing.ullUid = uid;
    });
}

int grantWish(Mayor& mayor) {
    // The wishes are kept as a copy, because one of them is put into the next request, whose
    // answer takes the place of this one.
    const auto wishes =
        mayor
            .ask<Wish_Request, Wish_Response>(
                WISH_FETCH_FRIENDS, [](auto& body) { body.stRequestParam.stWishFriend_Request.bFriendType = 1; })
            .stResponseParam.stWishFriend_Response;
    return mayor.tries<Wish_Request, Wish_Response>(WISH_ACHIEVE, [&](auto& body) {
        body.stRequestParam.stAchieveWish_Request.stWishInfo = wishes.astWishInfoList[0];
    });
}

int writePrivately(Mayor& mayor) {
    return mayor.tries<MessageBoard_Request, MessageBoard_Response>(
        MESSAGE_BOARD_ADD, [uid = mayor.visit("mia")](auto& body) {
            AddMessageBoardReq& message = body.stRequestParam.stAddMessageBoardReq;
            message.ullReceiverUid = uid;
            message.bWhisper = 2;
            put(message.szContent, "Hello!");
        });
}

// Serves two limits: the bottles of a day, and the lack of strangers once befriendAll() has run.
int fish(Mayor& mayor) {
    return mayor.tries<Bottle_Request, Bottle_Response>(BOTTLE_FISH, [](auto&) {});
}
void befriendAll(Mayor& mayor) {
    server::Call call = mayor.calling();
    Friendships& all = server::friendships(call);
    // Whoever is a friend already is left out, so nobody is listed twice. The entries are written
    // straight into the list, past the request for adding friends and whatever it would refuse.
    for (const server::Person& person : server::people())
        if (!server::isFriend(call, person)) all.astFriendship[all.wNumber++] = {.ullUid = person.uid};
}

int deliver(Mayor& mayor) {
    const Contract order = mayor.ask<Contract_Request, Contract_Response>(CONTRACT_FETCH, [](auto&) {})
                               .stResponseParam.stFetchContract.stContractList.astContract[0];
    server::Call call = mayor.calling();
    server::Warehouse warehouse(call);
    // Brings the stock to exactly what the order wants, up or down: for an order of 5, a stock of
    // 2 gets 3 more and a stock of 8 loses 3. Repeating it after a refusal leaves the warehouse as
    // it is.
    for (const Item& item : std::span(order.astItem, order.bNumber))
        warehouse.add(item.iItemID, item.iItemNumber - warehouse.count(item.iItemID));
    const int gold = mayor.own(server::gold);
    const int result = mayor.tries<Contract_Request, Contract_Response>(CONTRACT_FINISH, [](auto&) {});
    // The gold is noted after the stocking, so only the delivery itself can change it. A refused
    // one must pay nothing.
    EXPECT_EQ(mayor.own(server::gold), gold + (result ? 0 : order.iGold)) << "what that order has promised";
    return result;
}
int askForNewOrders(Mayor& mayor) {
    return mayor.tries<Contract_Request, Contract_Response>(CONTRACT_REFRESH, [](auto&) {});
}

int giveFlower(Mayor& mayor) {
    server::Call call = mayor.calling();
    // He joins the guild only if he has none, so repeated calls keep to the same guild and the
    // same receiver. Joining again would alter what the limit is measured on.
    if (!server::ownGuild(call)) server::putIntoGuild(call, "Harbour");
    const uint64_t nora = server::ownGuild(call)->astMember[0].ullMemberUid;
    return mayor.tries<GuildCS_Request, GuildCS_Response>(GUILD_SEND_GIFT, [nora](auto& body) {
        body.stRequest.stSendGiftGuildCSReq = {.ullRecvUid = nora, .iGiftId = 1};
    });
}
void giveAllFlowers(Mayor& mayor) {
    // Gives until the first refusal, whatever its reason. The test then checks that the next try
    // is refused too and that its reason has a text.
    while (!giveFlower(mayor)) {
    }
}

int found(Mayor& mayor) {
    return mayor.tries<GuildCS_Request, GuildCS_Response>(GUILD_CREATE, [&](auto& body) {
        // The gold he has left becomes part of the name, as in "Sunhill 1000000". While founding
        // costs gold, each new guild gets another name, and a name already taken isn't what stops
        // him.
        put(body.stRequest.stCreateGuildCSReq.szGuildName, "Sunhill " + std::to_string(mayor.own(server::gold)));
    });
}
// Each goes on without him.
void foundAll(Mayor& mayor) {
    while (!found(mayor)) {
        server::Call call = mayor.calling();
        // Somebody else has to be a member before he quits, so that the guild lives on. Quitting
        // then leaves him free to found the next one.
        server::addMember(*server::ownGuild(call), server::applicant().uid, mayor.now);
        EXPECT_EQ((mayor.tries<GuildCS_Request, GuildCS_Response>(GUILD_QUIT, [](auto&) {})), 0);
    }
}

int findNewGoods(Mayor& mayor) {
    return mayor.tries<Air_Request, Air_Response>(AIR_REFRESH_POINT, [](auto&) {});
}
void flyToAllPlaces(Mayor& mayor) {
    auto& state = mayor.player.state<TourState>();
    // The flight is written straight into his state and begins now, so it is still under way when
    // he asks for new goods.
    state.astFlight[0] = {.dwPlaneIdx = 1, .dwPointID = 1, .dwBegin = mayor.now};
}

int askForHelp(Mayor& mayor) {
    // Each call comes a minute after the last one. The clock belongs to the mayor and not to his
    // packed player, so moving it doesn't count as a change there.
    mayor.now += 60;
    return mayor.tries<Beg_Request, Beg_Response>(
        BEG_ASK_FRIENDS, [](auto& body) { body.stRequestParam.stBegAskToReq.bType = ENROLL_PARKING; });
}
void askForMuchHelp(Mayor& mayor) {
    // The results don't matter here: the first calls go through and later ones may be refused. The
    // hundred calls take 6000 seconds, which is less than two hours.
    for (int i = 0; i < 100; ++i) askForHelp(mayor);
}

int buildWorkshop(Mayor& mayor) {
    return mayor.tries<Building_Request, Building_Response>(BUILDING_CREATE, [](auto& body) {
        body.stRequestCmd.stCreateReq = {
            .bOpFrom = 1, .dwBuildingID = millId, .stBuildingPos = {.wXPos = 66, .wYPos = 76}};
    });
}
void useUpGreenPoints(Mayor& mayor) {
    attribute(mayor.player, server::greenPoints) = 0;
}

// Relies on a new mayor having a cottage in his town and another in his bag. The house is named by
// its sequence number in the town, and the one that is used up by its own in the bag.
int feedHouse(Mayor& mayor) {
    server::Call call = mayor.calling();
    const auto buildings = server::Town(call).buildings();
    const uint32_t house = std::ranges::find(buildings, uint32_t{cottage}, &OneBuildingInfo::dwID)->dwSeq;
    return mayor.tries<BuildingCompose_Request, BuildingCompose_Response>(BUILDING_COMPOSE, [&](auto& body) {
        auto& wish = body.stRequestParam.stBuildingComposeParam;
        wish.bBuildingFrom = 3;
        wish.iBuildingSeq = static_cast<int32_t>(house);
        wish.stCost.bNumber = 1;
        wish.stCost.astItemList[0] = {.wNum = 1, .iThingSeq = server::Bag(call).lowest(cottage)->iThingSeq};
    });
}
void feedTwentyOthers(Mayor& mayor) {
    server::Call call = mayor.calling();
    // From 101 to 120 are twenty numbers, each with a little experience. The cottage of
    // feedHouse() would be one more house that grows.
    for (uint32_t uid = 101; uid <= 120; ++uid) server::Town(call).setExperience(uid, 1);
}

// The command is a template argument, so that each use is a plain function of its own. Only such a
// function fits the pointer in the table, which has no place for a command.
template <class Request, class Response, int command>
int buyOneMore(Mayor& mayor) {
    return mayor.tries<Request, Response>(command, [](auto&) {});
}

int drawCapsule(Mayor& mayor) {
    constexpr int farm = 1;
    return mayor.tries<Lottery_Request, Lottery_Response>(LOTTERY_DRAW, [](Lottery_Request& body) {
        body.stLotteryReq.stLotteryNewDrawReq = {.iID = farm, .iTimes = 1};
    });
}
void fillWarehouse(Mayor& mayor) {
    constexpr int wheat = 211001;
    server::Call call = mayor.calling();
    server::Belongings belongings(call);
    // Leaves room for exactly one thing: with room for 30, it adds 29 wheat. The draw is refused
    // although the warehouse isn't quite full.
    belongings.add(wheat, belongings.room() - 1);
    belongings.tellChanges();
}

// A limit is reached in one of two ways: by raising the counts of the day, or by a function that
// brings the mayor into the state where nothing more is possible. A row that gives no function
// leaves the pointer null, and the test skips it.
struct Limit {
    const char* name;
    int (*deed)(Mayor&);              // gives its result
    std::vector<Daily> counted;       // by the day
    void (*reach)(Mayor&) = nullptr;  // for what no day ends
};

// Each deed must succeed for a new mayor, or its row proves nothing. Help and parking name two
// counts, since the second still allows the deed when the first is used up, as the test with two
// cars shows for parking. The draws of a day are counted under the number after Daily::capsules,
// and the machine drawn from is number 1.
const Limit limits[] = {
    {"hearts at home", takeHeartsAtHome, {Daily::hearts}},
    {"hearts of friends", takeHeartsOfFriend, {Daily::heartsOfFriends}},
    {"help", help, {Daily::help, Daily::helpWithProduction}},
    {"parking", park, {Daily::parking, Daily::helpWithParking}},
    {"mooring", moor, {Daily::moorings}},
    {"sailing along", sailAlong, {Daily::sailing}},
    {"dancing", dance, {Daily::dances}},
    {"wishes of others", grantWish, {Daily::grantedWishes}},
    {"private messages", writePrivately, {Daily::privateMessages}},
    {"deliveries", deliver, {Daily::deliveries}},
    {"new orders", askForNewOrders, {Daily::newOrders}},
    {"bottles", fish, {Daily::bottles}},
    {"draws of a day", drawCapsule, {static_cast<Daily>(static_cast<int>(Daily::capsules) + 1)}},
    {"more help", buyOneMore<Help_Request, Help_Response, HELP_BUY>, {Daily::boughtHelp}},
    {"more parking", buyOneMore<Car_Request, Car_Response, CAR_ADD_PARKING_TIMES>, {Daily::boughtParking}},
    {"more mooring",
     buyOneMore<Sail_Request, Sail_Response, SAIL_SHIP_ADD_MOORING_TIMES_NEW>,
     {Daily::boughtMoorings}},
    {"more landings", buyOneMore<Air_Request, Air_Response, AIR_PLANE_ADD_PARKING_TIMES>, {Daily::boughtLandings}},
    {"more tours", buyOneMore<Air_Request, Air_Response, AIR_ADD_FLIGHT_TIMES>, {Daily::boughtFlights}},
    {"more loads", buyOneMore<Air_Request, Air_Response, AIR_ADD_FLIGHT_HELP_TIMES>, {Daily::boughtLoads}},
    {"strangers who write", fish, {}, befriendAll},
    {"flowers", giveFlower, {}, giveAllFlowers},
    {"guilds", found, {}, foundAll},
    {"new goods for tours", findNewGoods, {}, flyToAllPlaces},
    {"calls for help", askForHelp, {}, askForMuchHelp},
    {"capsules", drawCapsule, {}, fillWarehouse},
    {"green points", buildWorkshop, {}, useUpGreenPoints},
    {"houses that grow", feedHouse, {}, feedTwentyOthers}};

}  // namespace

TEST(Limits, AreRefusedWithAReasonAndTakeNothing) {
    ErrnoConfigData reasons;
    reasons.Load();
    for (const Limit& limit : limits) {
        SCOPED_TRACE(limit.name);
        EXPECT_EQ(limit.deed(*std::make_unique<Mayor>()), 0) << "he could do it at first";
        // A second mayor is needed, because the first has already done the deed and might be
        // refused for that instead of for the limit.
        const auto mayor = std::make_unique<Mayor>();
        mayor->useUp(limit.counted);
        if (limit.reach) limit.reach(*mayor);
        const int result = limit.deed(*mayor);
        // A plain refusal equals refused and gives no reason. Codes above it name one, and the
        // next line wants a text for each such code.
        EXPECT_GT(result, refused) << "no reason";
        EXPECT_TRUE(reasons.getErrnoConfigByID(result)) << result << " has no text";
        // Packed only after the first refusal, because a deed may prepare things itself, such as
        // stock or a guild. The second try finds them ready, so any difference now comes from
        // trying.
        const std::string before = mayor->player.packed();
        EXPECT_EQ(limit.deed(*mayor), result);
        // Compared inside EXPECT_TRUE, so that a failure prints the message and not two whole
        // packed players.
        EXPECT_TRUE(mayor->player.packed() == before) << "trying changes something";
    }
}

// What he has bought is still there an hour later, and the next one comes on top. Each purchase tells how much
// there is then.
TEST(Limits, RiseWithEachPurchase) {
    // The fields that are read have different types. Each lambda states that it returns int and
    // captures nothing, and so it converts to the one kind of function pointer in the list.
    const std::pair<const char*, int (*)(Mayor&)> purchases[] = {
        {"hangar",
         [](Mayor& mayor) -> int {
             return mayor.ask<Air_Request, Air_Response>(AIR_EXPAND_GARAGE, [](auto&) {})
                 .stResponseParam.stAirExpandGarageRsp.dwMaxGarageCapacity;
         }},
        {"garage",
         [](Mayor& mayor) -> int {
             return mayor.ask<Car_Request, Car_Response>(CAR_EXPAND_GARAGE, [](auto&) {})
                 .stResponseParam.stCarExpandGarageRsp.dwMaxNum;
         }},
        {"dock",
         [](Mayor& mayor) -> int {
             return mayor.ask<Sail_Request, Sail_Response>(SAIL_EXPAND_DOCK, [](auto&) {})
                 .stResponseParam.stSailExpandDockRsp.dwMaxDockCapacity;
         }},
        {"market",
         [](Mayor& mayor) -> int {
             return mayor
                 .ask<Business_Market_Request, Business_Market_Response>(
                     BUSINESS_MARKET_OPEN, [](auto& body) { body.stRequestParam.bOpen = 1; })
                 .stResponseParam.stOpenResult.iGridIndex;
         }},
        {"room for friends",
         [](Mayor& mayor) -> int {
             server::Call call = mayor.calling();
             server::friendships(call).wNumber = 199;  // or he wouldn't need it
             return mayor.ask<GameFriend_Request, GameFriend_Response>(GAME_FRIEND_PAY_LIMIT, [](auto&) {})
                 .stResponseParam.stPayGameFriendLimitRsp.bPayAddLimitTimes;
         }},
        {"deliveries", [](Mayor& mayor) -> int {
             return mayor.ask<Contract_Request, Contract_Response>(CONTRACT_BUY_FINISH, [](auto&) {})
                 .stResponseParam.stBuyContractFinishRsp.wFinishRemainTimes;
         }}};
    for (const auto& [what, buy] : purchases) {
        const auto mayor = std::make_unique<Mayor>();
        // No fixed number is expected from the first purchase. If it tells 7, the second has to
        // tell 8, whatever a new mayor begins with.
        const int first = buy(*mayor);
        mayor->now += 3600;
        EXPECT_EQ(buy(*mayor), first + 1) << what;
    }
}

// Their price rises each time, but only until midnight.
TEST(Limits, NewGoodsForToursAreCheapAgainTheNextDay) {
    const auto mayor = std::make_unique<Mayor>();
    // Asking for the price means paying it: each call refreshes the goods once and returns the
    // diamonds that went. The calls below are therefore the first and second purchase of one day
    // and the first of the next.
    const auto price = [&] {
        const int before = mayor->own(server::diamonds);
        EXPECT_EQ(findNewGoods(*mayor), 0);
        return before - mayor->own(server::diamonds);
    };
    const int first = price();
    EXPECT_GT(price(), first);
    // A whole day later it is the same time tomorrow, so exactly one midnight lies between.
    mayor->now += server::secondsADay;
    EXPECT_EQ(price(), first);
}

// A friend who has asked for cars gets as many as he has room for, even when the player has used up the day's
// times for parking.
TEST(Limits, LeaveRoomForAllCarsOfWhoHelps) {
    const auto mayor = std::make_unique<Mayor>();
    // Only the player's own times are used up, not Daily::helpWithParking, which the table of
    // limits uses up as well. That difference is what lets both cars in.
    mayor->useUp({Daily::parking});
    EXPECT_EQ(park(*mayor), 0);
    EXPECT_EQ(park(*mayor), 0);
}

// The game offers to help once more as long as that is for sale.
TEST(Limits, OfHelpTellHowMuchIsForSale) {
    const auto mayor = std::make_unique<Mayor>();
    // Makes a new call each time, so that the number is read after the latest purchase.
    const auto forSale = [&mayor] {
        server::Call call = mayor->calling();
        CollectLoveRemainTimes times;
        server::tellHelp(call, times);
        return times.wHelpBuyRemainTimes;
    };
    // Goes 3, 2, 1 with a purchase after each look, so the last look finds 0.
    for (int left = 3; left > 0; --left) {
        EXPECT_EQ(forSale(), left);
        EXPECT_EQ((buyOneMore<Help_Request, Help_Response, HELP_BUY>(*mayor)), 0);
    }
    EXPECT_EQ(forSale(), 0);
}

// With a friend's last heart, the player can tell him of it. Once a day that brings diamonds.
TEST(Limits, OfHeartsEndWithAMessageForDiamonds) {
    for (const bool hasTold : {false, true}) {
        const auto mayor = std::make_unique<Mayor>();
        if (hasTold) mayor->useUp({Daily::diamondShares});
        for (int heart = 1; heart <= 3; ++heart) {
            EXPECT_EQ(takeHeartsOfFriend(*mayor), 0);
            // tries() hands back only the result, so the flag is read from the response it has
            // left behind. That has to happen before the next heart, which brings new responses.
            const auto& answer = mayor->response->body<CollectLove_Response>();
            // Only the third heart may offer the message, and only while the day's share isn't
            // used up. In the round with hasTold the flag stays off for all three.
            EXPECT_EQ(answer.stResponseParam.stCollectLoveActiveRsp.bNeedFeed, heart == 3 && !hasTold) << heart;
        }
    }
}

// He has a number of skips a day, which the phone counts.
TEST(Limits, LetASuperMayorSkipThePauseBetweenDailyCapsules) {
    const auto draw = [](Mayor& mayor) {
        constexpr int daily = 5;
        return mayor.tries<Lottery_Request, Lottery_Response>(LOTTERY_DRAW, [](Lottery_Request& body) {
            body.stLotteryReq.stLotteryNewDrawReq = {.iID = daily, .iTimes = 1};
        });
    };
    const auto mayor = std::make_unique<Mayor>();
    EXPECT_EQ(draw(*mayor), 0);
    // Both draws happen in the same second, so nothing but the pause stands in the way.
    EXPECT_EQ(draw(*mayor), refused) << "a minute has to pass";
    attribute(mayor->player, server::superMayorUntil) = static_cast<int>(mayor->now) + 1000;
    // The clock stands still here, so each of these five draws skips a pause. With the one before
    // he has drawn six times, and the next is refused for the day, although he is a super mayor
    // for another 1000 seconds.
    for (int i = 0; i < 5; ++i) EXPECT_EQ(draw(*mayor), 0);
    EXPECT_EQ(draw(*mayor), noMoreToday);
}
