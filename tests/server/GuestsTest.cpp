// Whoever pays for places beside his town has guests there.
#include <map>
#include <set>
#include <string>

#include "Classes/funcmodules/FriendsModule/GameFriends.records.h"
#include "Classes/funcmodules/HelpModule/Help.records.h"
#include "Classes/funcmodules/MapItemModule/parking/Car.records.h"
#include "Classes/funcmodules/PlaneModule/Planes.records.h"
#include "Classes/funcmodules/SailModule/Sail.records.h"
#include "server/Beside.h"
#include "server/People.h"
#include "tests/support/AskedServer.h"

using namespace PelkoProtocol;

namespace {

// Plays a rich player who buys berths, lots and aprons, lets time pass and notes where guests have
// been. buyAll() pays for places until the server refuses; the look methods ask for the present
// state and hand it to see(), which gathers numbers in places and visited. Both only grow, so a
// test compares them after its last look: they are equal when each place seen has had a guest at
// least once, though not necessarily at the same time. Friends must be followed and places bought
// before the looking starts.
struct Host : AskingPlayer {
    using Numbers = std::set<int>;

    // He can pay for everything.
    Host() {
        server::attribute(player, server::gold) = 10'000'000;
        server::attribute(player, server::level) = 60;
        server::Call call = calling();
        server::Town(call).map().wMapLength = server::Town(call).map().wMapWidth = 60;
        server::besideTown(call).stPorts.wNumber = 20;  // a berth needs a port
    }

    void followEverybody() { follow(server::people()); }
    void follow(std::span<const server::Person> people) {
        for (const server::Person& person : people) {
            // The result is dropped, so a person whom the server won't add is passed over and the
            // rest still follow.
            tries<GameFriend_Request, GameFriend_Response>(
                GAME_FRIEND_ADD, [&](auto& body) { body.stRequestParam.stAddGameFriendReq.ullUid = person.uid; });
        }
    }

    // A result of 0 means bought, so the loop goes on until the first refusal. It needs a command
    // that the server refuses sooner or later. The day's wait after each purchase lets the work on
    // one place end before the next is ordered.
    template <class Request, class Response>
    void buyAll(int command) {
        constexpr uint32_t longestWork = 86400;
        while (!tries<Request, Response>(command, [](auto&) {})) wait(longestWork);
    }

    // He comes home, calls a friend, and looks a while later who is there. Whoever has stayed his time may go.
    void spendAnHour() {
        // He looks before he collects the profits, so that guests are noted before they may leave.
        lookAtShips();
        lookAtCars();
        lookAtPlanes();
        ask<Car_Request, Car_Response>(CAR_BATCH_CAR_FETCH_PROFIT, [](auto&) {});
        callFriend();
        wait(3600);
    }
    void lookAtShips() {
        const auto& ships = ask<Sail_Request, Sail_Response>(SAIL_SHIP_FETCH_MOOR_POS, [](auto&) {
                            }).stResponseParam.stShipFetchMoorPosRsp.stMoorPosInfo;
        // Only the first dwNumber entries are places he has. The rest of the array would count as
        // places that nobody visits.
        see("berth", std::span(ships.astMoorPos, ships.dwNumber), &MoorPos::ullOwnerID);
    }
    void lookAtPlanes() {
        const auto& planes = ask<Air_Request, Air_Response>(AIR_PLANE_FETCH_PARK_POS, [this](auto& body) {
                                 body.stRequestParam.stPlaneFetchParkPosReq.ullUid = player.uid();
                             }).stResponseParam.stPlaneFetchParkPosRsp.stParkPosInfo;
        see("apron", std::span(planes.astApron, planes.wNumber), &Apron::ullOwnerID);
    }
    void lookAtCars() {
        const auto& cars = ask<Car_Request, Car_Response>(CAR_FETCH_PARKINGLOT, [](auto&) {
                           }).stResponseParam.stCarFetchParkinglotRsp.stParkinglotInfo;
        see("lot", std::span(cars.astParkinglot, cars.dwNumber), &Parkinglot::ullOwnerID);
        for (const Parkinglot& lot : cars.astParkinglot) drivers.insert(lot.ullOwnerID);
    }
    void callFriend() {
        ask<Beg_Request, Beg_Response>(
            BEG_ASK_FRIENDS, [](auto& body) { body.stRequestParam.stBegAskToReq.bType = ENROLL_PARKING; });
    }

    std::map<std::string, Numbers> places, visited;
    std::set<uint64_t> drivers;

private:
    // One method serves three kinds of records, because the caller names the field that holds the
    // guest. Places are numbered from 1, and an owner of 0 means nobody is there. With owners 5, 0
    // and 9, places gets 1, 2, 3 and visited gets 1, 3.
    template <class Place>
    void see(const std::string& kind, std::span<const Place> all, uint64_t Place::*guest) {
        for (size_t i = 0; i < all.size(); ++i) {
            places[kind].insert(static_cast<int>(i) + 1);
            if (all[i].*guest) visited[kind].insert(static_cast<int>(i) + 1);
        }
    }
};

}  // namespace

TEST(Guests, ComeToEachPlaceThatHeHasBought) {
    Host host;
    host.followEverybody();
    host.buyAll<Sail_Request, Sail_Response>(SAIL_SHIP_EXPAND_MOOR_POS);
    host.buyAll<Car_Request, Car_Response>(CAR_EXPAND_PARKINGLOT);
    host.buyAll<Air_Request, Air_Response>(AIR_PLANE_EXPAND_PARK_POS);
    for (int hour = 0; hour < 24; ++hour) host.spendAnHour();
    // The fixed number makes sure that berths were really bought. Otherwise the next comparison
    // could hold for a town with hardly any places.
    EXPECT_EQ(host.places["berth"].size(), 6u);
    EXPECT_EQ(host.visited, host.places);
    EXPECT_GT(host.drivers.size(), server::people().size() / 2) << "it isn't always the same few who come";
}

// He looks for half a minute, and then not for hours.
TEST(Guests, SailInWhileHeIsAway) {
    Host host;
    host.followEverybody();
    host.buyAll<Sail_Request, Sail_Response>(SAIL_SHIP_EXPAND_MOOR_POS);
    host.lookAtShips();
    // The hour is added by hand, with due emptied, and not with wait() as elsewhere. The second
    // look has to find the guests all the same.
    host.due.clear();
    host.now += 3600;
    host.lookAtShips();
    EXPECT_EQ(host.visited, host.places);
}

TEST(Guests, LandWhereverPlanesHaveLeft) {
    Host host;
    host.followEverybody();
    host.buyAll<Air_Request, Air_Response>(AIR_PLANE_EXPAND_PARK_POS);
    host.wait(86400);
    host.ask<Air_Request, Air_Response>(AIR_BATCH_FETCH_FLIGHT_AWARD, [](auto&) {});
    host.wait(30);
    host.lookAtPlanes();
    EXPECT_EQ(host.visited, host.places);
}

TEST(Guests, ComeWhenCalledEvenIfThereAreMoreLotsThanFriends) {
    constexpr uint32_t untilHeComes = 100;
    Host host;  // has only the friends of the beginning
    host.buyAll<Car_Request, Car_Response>(CAR_EXPAND_PARKINGLOT);
    host.lookAtCars();
    ASSERT_GT(host.places["lot"].size(), 4u);
    // He doesn't look during the loop, so the number of lots stays as it was and there is one call
    // for each.
    for (size_t i = 0; i < host.places["lot"].size(); ++i) {
        host.callFriend();
        host.wait(untilHeComes);
    }
    host.lookAtCars();
    EXPECT_EQ(host.visited["lot"], host.places["lot"]);
}

TEST(Guests, AreOthersEachTimeWhenTheyAreCalled) {
    constexpr uint32_t halfADay = 43200;
    constexpr int friends = 10, calls = 8;
    Host host;
    host.follow(server::people().first(friends));
    for (int i = 0; i < calls; ++i) {
        host.ask<Car_Request, Car_Response>(CAR_BATCH_CAR_FETCH_PROFIT, [](auto&) {});
        host.callFriend();
        host.wait(halfADay);
    }
    const auto& list =
        host.ask<Beg_Request, Beg_Response>(
                BEG_FETCH_HELPERS, [](auto& body) { body.stRequestParam.stBegRspListReq.bType = ENROLL_PARKING; })
            .stResponseParam.stBegRspListRsp;
    // More than eight entries are needed, since first(calls) below may only take as many as the
    // list has.
    ASSERT_GT(list.iNumber, calls);
    std::set<uint64_t> came;
    for (const BegRspInfo& one : std::span(list.astBegRsp).first(calls)) came.insert(one.ullUid);
    // A set keeps a person once. Had one friend come twice among these eight, its size would be 7.
    EXPECT_EQ(came.size(), static_cast<size_t>(calls));
}
