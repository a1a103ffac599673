/*
 * Plays an investor through simulated days of the game and demands that something new keeps
 * turning up. On each look of a day he collects what has been earned, sends out ships and planes
 * and runs the malls, then calls lookIn; his overrides of wishMore, putUpShelf and spend add what
 * he wants to own. Many requests go out without a check whether they can succeed, and a result of
 * zero counts as success. Successes gather in news, which MayorsMonth prints and counts day by
 * day. Its begin has to run before the first playDay, because it hands the town's player to the
 * mayor.
 */
#include <cstdlib>
#include <iostream>
#include <set>

#include "Classes/funcmodules/ActivityModule/Activity.records.h"
#include "Classes/funcmodules/FriendsModule/GameFriends.records.h"
#include "Classes/funcmodules/MailModule/Mail.records.h"
#include "Classes/funcmodules/MapItemModule/parking/Car.records.h"
#include "Classes/funcmodules/PlaneModule/Planes.records.h"
#include "Classes/funcmodules/StudyModule/Study.records.h"
#include "Classes/innergame/mall/MallMessages.records.h"
#include "data/player/DataManager.h"
#include "server/Airport.h"
#include "server/Beside.h"
#include "server/Comparison.h"
#include "server/Dock.h"
#include "server/Guild.h"
#include "server/Mall.h"
#include "server/Sea.h"
#include "server/Tours.h"
#include "tests/quests/Mayor.h"
#include "tests/support/ServedGame.h"

// He looks in two or three times a day, and puts his gold into whatever is next: workshops, the mansion, ports,
// tours, malls.
struct Investor : Mayor {
    static constexpr uint32_t comet = 120011;  // the great plane

    // Each entry of pauses makes one look. New kinds of buildings and finished quests are not
    // reported by the requests themselves, so they are gathered once, after the last look.
    void playDay() {
        makeFriend();
        for (const uint32_t pause : pauses) {
            takeDailyRewards();
            readLetters();
            sail();
            fly();
            runMalls();
            lookIn(pause);
        }
        // The set is kept from day to day, so a kind of building is news only the first time. On
        // the first day that includes everything the town began with. Second and further ones of a
        // kind are reported by spend.
        for (const OneBuildingInfo& building : buildings()) {
            if (known.insert(building.dwID).second) news.push_back(server::buildingRow(building.dwID)->szName);
        }
        // Quests of series 13 are no news, but they still count in the table's quest column, which
        // goes by the size of completed. A quest that is completed again is not news either.
        for (const int id : completed) {
            constexpr int series = 13;
            const tagQuest_Client& quest = *server::tables().quests.GetQuestCfgByID(id);
            if (quest.bType != series && knownQuests.insert(id).second)
                news.push_back("\"" + std::string(quest.szDesc) + "\"");
        }
    }

    // One more a day, until he knows them all.
    void makeFriend() {
        for (const server::Person& person : server::people()) {
            // Nobody is looked up first: the request for someone who is a friend already has to be
            // refused, so that the loop moves on to the next person.
            const bool isNew = !ask<GameFriend_Request, GameFriend_Response>(GAME_FRIEND_ADD, [&](auto& body) {
                                    body.stRequestParam.stAddGameFriendReq.ullUid = person.uid;
                                }).wResult;
            if (isNew) return;
        }
    }

    // Runs at each look, not once a day. The answers are ignored, so a refusal does no harm.
    void takeDailyRewards() {
        for (const int kind : {DRAW_REWARD_CONTINUOUS_LOGIN, DRAW_REWARD_SIGN_IN})
            ask<DrawReward_Request, DrawReward_Response>(kind, [](auto&) {});
    }

    // Whoever throws a letter away keeps what came with it.
    void readLetters() {
        // The list is copied out of the answer before the first letter is deleted, so the loop
        // below does not depend on later answers.
        const MailList letters =
            ask<Mail_Request, Mail_Response>(MAIL_FETCH, [](auto&) {}).stResponseParam.stFetchMailRsp.stMailList;
        for (const Mail& letter : std::span(letters.astMail, letters.bNumber)) {
            ask<Mail_Request, Mail_Response>(MAIL_DELETE, [&letter](Mail_Request& body) {
                DelMailReq& wish = body.stRequestParam.stDelMailReq;
                // This assignment resets the whole request, so the items have to be copied in
                // after it.
                wish = {.dwIndex = letter.dwIndex, .bNumber = letter.bNumber};
                std::ranges::copy(letter.astItem, wish.astItem);
            });
        }
    }

    // What customers have ordered, and what the warehouse needs to grow.
    void wishMore() override {
        // This is the row of the parameter table in which the needed level stands, not the level
        // itself.
        constexpr int levelOfOrders = 22;
        if (own(server::level) >= server::tables().parameters.getParaConfigByID(levelOfOrders)) {
            deliver();
            ask<Contract_Request, Contract_Response>(CONTRACT_REFRESH, [](auto&) {});  // once a day
        }
        // The row for the warehouse's present level lists what the next step costs. Each of those
        // goods is wished for, and the upgrade is requested at once without counting them; if it
        // is refused, a later call tries again.
        server::Call call = calling();
        const auto storage =
            server::tables().storage.getStorageCfgByLevel(server::Warehouse(call).contents().bLevel);
        for (const tagGeneralThing& need : std::span(storage.astCost, storage.bCostNum))
            want(need.dwItemID, need.dwItemNum);
        ask<Storage_Request, Storage_Response>(STORAGE_UPGRADE, [](auto&) {});
    }

    // --- Ships and planes go to the place from which they are back when he looks in next.

    // In the dock he feeds them and makes one of two; what they have found opens farther places and buys more
    // ships.
    void sail() {
        // Only the indices are kept, since the fleet changes below. Ships bought further down are
        // not among them and first set sail at the next look.
        server::Call call = calling();
        std::vector<uint32_t> ships;
        for (const Ship& ship : std::span(server::Dock(call).ships().astShip, server::Dock(call).ships().wNumber))
            ships.push_back(ship.dwShipIdx);
        for (const uint32_t ship : ships) {
            const int index = static_cast<int>(ship);
            sea(SAIL_AWARD, [=](SailRequestParam& wish) { wish.stSailAwardReq.dwShipIdx = ship; });
            sea(SAIL_GET_SHIP, [=](SailRequestParam& wish) { wish.stGetShipReq.iShipIndex = index; });
            // Feeds one part at a time until the server says no, then goes on to the next kind.
            // The loop has no other end, so it relies on a refusal when parts run out.
            for (const int part : {111003, 111002, 111001}) {
                const auto eats = [=](SailRequestParam& wish) {
                    wish.stUpgradeShipReq = {.iShipIndex = index};
                    wish.stUpgradeShipReq.stItem = {.iItemID = part, .iItemNumber = 1};
                };
                while (sea(SAIL_UPGRADE_SHIP, eats)) continue;
            }
            // Tries every ship as food for every other, and even for itself, and leaves it to the
            // server to turn down what does not fit. Three ships make nine requests.
            for (const uint32_t other : ships) {
                once("greater ship", sea(SAIL_UP_STAGE_SHIP, [=](SailRequestParam& wish) {
                         wish.stUpStageShipReq = {.iShipIndex = index, .bShipNum = 1};
                         wish.stUpStageShipReq.eatShip[0] = static_cast<int>(other);
                     }));
            }
        }
        // Stops at the first number without a row, so the places in the table must be numbered
        // from 1 without gaps.
        for (uint32_t place = 1; const auto* row = server::tables().sailing.getExplorePointConfigByID(place);
             ++place) {
            once(row->szName, sea(SAIL_OPEN_POINT, [=](SailRequestParam& wish) {
                     wish.stOpenPointReq.iPointID = static_cast<int>(place);
                 }));
        }
        ask<Sail_Request, Sail_Response>(SAIL_EXPAND_DOCK, [](auto&) {});
        // The order is a ranking: what an earlier offer costs is no longer there for the later
        // ones. Several may succeed in one look, and then "new ship" appears several times.
        for (const uint32_t offer : {24u, 23u, 20u, 19u, 18u}) {
            once("new ship", sea(SAIL_EXCHANGE, [=](SailRequestParam& wish) {
                     wish.stSailExchangeReq = {.dwExchangeID = offer, .wExchangeTimes = 1};
                 }));
        }
        for (const uint32_t ship : ships) {
            sea(SAIL_PUT_SHIP,
                [=](SailRequestParam& wish) { wish.stPutShipReq.iShipIndex = static_cast<int>(ship); });
            // Begins with the highest line and does not stop after a success. A ship that has just
            // left is expected to be refused for the lower ones, so the highest line open to it
            // wins.
            for (int place = 6; place > 0; --place) {
                sea(SAIL_BEGIN_SAIL, [=](SailRequestParam& wish) {
                    wish.stBeginSailReq = {.dwShipIdx = ship, .iShippingLineID = place};
                });
            }
        }
    }

    // The type of the wish picks the field of the request that is filled, so it has to be the one
    // that belongs to the command. Returns true when the server accepts.
    template <class Wish>
    bool air(int command, const Wish& wish) {
        return !ask<Air_Request, Air_Response>(command, [&](Air_Request& body) {
                    body.stRequestParam.template arm<Wish>() = wish;
                }).wResult;
    }
    // Like air, but the caller fills in the field itself, for wishes that are put together in
    // several steps or carry nothing at all.
    template <class Fill>
    bool hangar(int command, Fill&& fill) {
        return !ask<Air_Request, Air_Response>(command, [&](Air_Request& body) {
                    fill(body.stRequestParam);
                }).wResult;
    }
    // Gives the plane a single part. False means that the part was not taken, which hasGreatPlane
    // uses as the sign to buy another.
    bool teach(uint32_t plane, int part) {
        return hangar(AIR_UPGRADE_PLANE, [=](AirRequestParam& wish) {
            wish.stUpgradePlaneReq.iPlaneIndex = static_cast<int>(plane);
            wish.stUpgradePlaneReq.stItem = {.iItemID = part, .iItemNumber = 1};
        });
    }
    void fly() {
        server::Call call = calling();
        std::vector<uint32_t> planes;
        const GaragePlane& all = server::airport(call).stPlanes;
        for (const Plane& plane : std::span(all.astPlane, all.wNumber)) planes.push_back(plane.dwIdx);
        // Each plane gets at most one part of each kind per look, unlike the ships, which eat
        // until nothing is left. Then its award is fetched, it is put back, and it tries the
        // places from 10 down to 1 in the same way as the ships try their lines.
        for (const uint32_t plane : planes) {
            for (int part = 121001; part <= 121003; ++part) teach(plane, part);
            air(AIR_FLIGHT_AWARD, FlightAwardReq{.dwPlaneIndex = plane});
            air(AIR_PUT_PLANE, PutPlaneReq{.dwPlaneIndex = plane});
            for (uint32_t place = 10; place > 0; --place)
                air(AIR_BEGIN_FLIGHT, BeginFlightReq{.dwPlaneIndex = plane, .dwPointID = place});
        }
        earnSilver(planes);
    }

    // His planes earn it at his friends' airports, his friends' planes at his, and he flies along with others.
    void earnSilver(const std::vector<uint32_t>& planes) {
        constexpr uint16_t aprons = 4;
        // Neither the request to join at an apron nor the one for all awards names a town. So the
        // airport that is meant has to be looked at first, here and before the last request of
        // earnSilver.
        const auto lookAt = [this](uint64_t town) {
            hangar(AIR_PLANE_FETCH_PARK_POS,
                   [=](AirRequestParam& wish) { wish.stPlaneFetchParkPosReq.ullUid = town; });
        };
        for (const server::Person& person : server::people()) {
            server::Call call = calling();
            if (!server::isFriend(call, person)) continue;
            lookAt(person.uid);
            for (uint16_t apron = 1; apron <= aprons; ++apron) {
                hangar(AIR_APPLY_JOIN, [&](AirRequestParam& wish) {
                    wish.stAirApplyJoinReq = {.wIdx = apron, .wPassword = server::codesOf(person).vehicles};
                });
                // There is no stop after a success: each plane is offered to each apron, and the
                // server sorts out which fit. Two planes that are no comets make 4 requests to
                // join and 8 to park for one friend. The indices must still exist, because the
                // plane found is used without a check.
                for (const uint32_t plane : planes) {
                    if (server::planeWithIndex(call, plane)->dwID == comet) continue;  // it waits for its tours
                    hangar(AIR_PLANE_PARK, [&](AirRequestParam& wish) {
                        wish.stPlaneParkReq = {.dwPlaneIdx = plane, .ullPosUid = person.uid, .wPosID = apron};
                    });
                }
            }
        }
        // Back to his own airport, so that the awards collected next are those from there.
        lookAt(player.uid());
        hangar(AIR_BATCH_FETCH_FLIGHT_AWARD, [](AirRequestParam&) {});
    }

    // --- Malls. All who wait are served, and the shelves filled with what he can pay.

    template <class Fill>
    bool mall(int command, Fill&& fill) {
        // Answers about malls carry iResult instead of wResult; here too, zero means success.
        return !ask<Mall_Request, Mall_Response>(command, [&](Mall_Request& body) { fill(body.stParam); }).iResult;
    }
    // Wherever there is room for it.
    void putUpShelf() override {
        constexpr int fruitShelf = 640001, floor = 30;
        // Goes through the floor row by row until a tile is accepted: tile 65 is column 5 of row
        // 2, as 65 = 2 * 30 + 5. When nothing fits, all 900 requests are made and nothing is put
        // up.
        for (int tile = 0; tile < floor * floor; ++tile) {
            const bool stands = mall(MALL_BUY_ITEM, [tile](MallReqParam& wish) {
                wish.stCreateItemReq = {.bMallID = 1, .iID = fruitShelf};
                wish.stCreateItemReq.stMallItemPosInfo = {.bXPos = static_cast<uint8_t>(tile % floor),
                                                          .bYPos = static_cast<uint8_t>(tile / floor)};
            });
            if (stands) return;
        }
    }
    void runMalls() {
        constexpr uint16_t whatIsMissing = 60000;
        for (uint8_t id = 1; id <= 2; ++id) {
            // Up to three rounds for each mall. Goods are bought and put on the shelves again in
            // every round, because serving uses them up. The first refusal to serve ends the
            // rounds for this mall only, and the other one still gets its turn.
            for (int service = 0; service < 3; ++service) {
                for (const int goods : {650001, 650101, 650201, 650301}) {
                    mall(MALL_BUY_GOODS, [=](MallReqParam& wish) {
                        wish.stMallMarketBuyReq = {.iCommodityID = goods, .wCommodityNum = whatIsMissing};
                    });
                }
                mall(MALL_RESTOCK, [=](MallReqParam& wish) { wish.bAutoGoodsReq = id; });
                const bool isServed = mall(MALL_SERVE, [=](MallReqParam& wish) {
                    wish.stService.bMallID = id;
                    wish.stService.stServicePath.wNumber = 1;
                });
                if (!isServed) break;
                // Closes the service begun above, so it is sent only after that one was accepted.
                mall(MALL_SERVED, [=](MallReqParam& wish) { wish.stServiceEnd.bMallID = id; });
            }
        }
    }

    // Despite its name it remembers nothing: whatever is accepted again is reported again. Only
    // the server's refusal of things he already owns keeps them from being news every day. The
    // request has already been made when this is called, as its result is the argument.
    void once(const std::string& what, bool isDone) {
        if (isDone) news.push_back(what);
    }

    // --- What he saves for, dearest wishes last. Diamonds are for land first: without it nothing else has room.

    bool hasAllLand() {
        // Until the map is this wide, spend leaves alone every building that costs diamonds.
        constexpr int widest = 50;
        server::Call call = calling();
        return server::Town(call).map().wMapWidth >= widest;
    }

    // The steps draw on the same gold, silver and diamonds, so their order is their priority.
    // Whoever moves one up takes means from those behind it.
    void spend() override {
        for (const uint32_t first :
             {530001u, 540101u, 540201u, 561001u}) {  // workshops, houses, gardens, fruit trees
            // Each family of buildings ends at the first number without a row, so a gap in the
            // table would hide what follows it.
            for (uint32_t id = first; server::buildingRow(id); ++id) {
                const tagBuilding_Client& row = *server::buildingRow(id);
                const auto stand = std::ranges::count(buildings(), id, &OneBuildingInfo::dwID);
                // The reserve is kept only for things cheaper than the reserve itself; otherwise
                // he would have to save for both.
                const int left = row.iGold >= saving ? 0 : saving;  // for what a quest asks for
                // A quarter of the price has to remain as well. A building for 1000 gold needs
                // 1250 in hand, plus the reserve if that is more than 1000.
                const bool canBuy = row.bNeedLevel <= own(server::level) &&
                                    row.iGold * 5 / 4 + left <= own(server::gold) &&
                                    (!row.iDiamond || hasAllLand());
                const bool isWorkshop = row.bMainClass == BUILDING_PRODUCTION;
                // Workshops may stand as often as his level allows, anything else once.
                const int most = isWorkshop ? server::tables().buildings.getCurrentMaxNum(static_cast<int>(id),
                                                                                          own(server::level))
                                            : 1;
                if (stand >= most || !canBuy) continue;
                build(static_cast<int>(id));
                // Success is judged by counting again. With two standing, a third is reported as
                // the name followed by 3; a first one is left to playDay, which would otherwise
                // report it twice.
                const bool stands = std::ranges::count(buildings(), id, &OneBuildingInfo::dwID) > stand;
                if (stand) once(row.szName + (" " + std::to_string(stand + 1)), stands);
            }
        }
        makeRoomForMansion();
        // Both ways of paying are tried one after the other, so the mansion can rise by two levels
        // in one call.
        for (const uint8_t payment : {0, 1}) {
            const bool isHigher =
                !ask<Building_Request, Building_Response>(BUILDING_UPGRADE, [=](auto& body) {
                     body.stRequestCmd.stUpgradeReq = {.dwBuildingSeq = 1, .bConsumeItemID = payment};
                 }).wResult;
            // The level is read after the request, so the report names the one just reached. This
            // takes the first building of the list to be the one with number 1.
            once("mansion " + std::to_string(buildings()[0].wLevel), isHigher);
        }
        enlarge();
        once("parking lot", !ask<Car_Request, Car_Response>(CAR_EXPAND_PARKINGLOT, [](auto&) {}).wResult);
        once("apron", !ask<Air_Request, Air_Response>(AIR_PLANE_EXPAND_PARK_POS, [](auto&) {}).wResult);
        once("berth", sea(SAIL_SHIP_EXPAND_MOOR_POS, [](auto&) {}));
        for (uint8_t id = 1; id <= 2; ++id)
            once("mall " + std::to_string(id),
                 mall(MALL_OPEN, [=](MallReqParam& wish) { wish.bOpenMallReq = id; }));
        for (uint8_t id = 1; id <= 2; ++id) {
            once("floor for mall " + std::to_string(id),
                 mall(MALL_EXPAND, [=](MallReqParam& wish) { wish.stExpandMallReq.bMallID = id; }));
        }
        for (int id = 1; id <= 6; ++id) {
            once("port " + std::to_string(id),
                 sea(SAIL_CONTRUCT_PORT, [=](SailRequestParam& wish) { wish.stContructPortReq.iPortID = id; }));
        }
        // More than a question: this call may buy the plane and train it, and does so at every
        // spend until the level is reached.
        if (hasGreatPlane()) openTours();
        wishForLooks();
        study();
    }

    // Gold that nothing else needs pays for the notes that he lacks.
    void study() {
        // The highest subject is tried first, in all three slots, which makes 24 requests in a
        // call.
        constexpr int subjects = 8, slots = 3, plenty = 300'000;
        for (int id = subjects; id > 0; --id) {
            for (uint8_t slot = 0; slot < slots; ++slot) {
                // The field dwEndTime carries a yes or no here, not a time: 1 if he has more than
                // 300000 gold, 0 at exactly that sum or below. It is worked out anew for each
                // request, so paying stops once his gold has fallen that far.
                const SciTechInfo wish{.bGridIndex = slot, .iId = id, .dwEndTime = own(server::gold) > plenty};
                const bool isBegun =
                    !ask<Business_SciTech_Request, Business_SciTech_Response>(SCI_TECH_RESEARCH, [&](auto& body) {
                         body.stRequestParam.stResearch = wish;
                     }).wResult;
                // The same subject can be begun many times but is news only once. It goes into the
                // set only if the request was accepted.
                if (isBegun && studied.insert(id).second)
                    news.push_back(server::tables().technologies.getSciTechCfgByID(id)->szName);
            }
        }
    }

    // Silver buys one and the engines that teach it. Without it the game offers no tours.
    bool hasGreatPlane() {
        constexpr int engine = 121003, greatLevel = 100;
        // Returns a copy, because the call it is read from ends with the lambda. An empty Plane
        // with index 0 stands for having none, so the index is tested below.
        const auto mine = [this] {
            server::Call call = calling();
            const GaragePlane& all = server::airport(call).stPlanes;
            const std::span planes(all.astPlane, all.wNumber);
            const auto found = std::ranges::find(planes, comet, &Plane::dwID);
            return found == planes.end() ? Plane{} : *found;
        };
        if (!mine().dwIdx && !exchangeAtAirport(18)) return false;
        // Each turn either uses up an engine or, if that fails, buys one for the next turn. It
        // ends at the level wanted or when neither works; what has been learned stays, and the
        // next call goes on from there.
        while (mine().wLevel < greatLevel && (teach(mine().dwIdx, engine) || exchangeAtAirport(5))) {
        }
        return mine().wLevel >= greatLevel;
    }
    bool exchangeAtAirport(uint32_t offer) {
        constexpr uint8_t atAirport = 1;
        // Uses the same command as the exchange for ships, and bExchangeType tells the two apart.
        // The offers are numbered separately: 18 is a ship in sail but the great plane here.
        return sea(SAIL_EXCHANGE, [=](SailRequestParam& wish) {
            wish.stSailExchangeReq = {.dwExchangeID = offer, .wExchangeTimes = 1, .bExchangeType = atAirport};
        });
    }
    void openTours() {
        for (int id = 1; id <= 6; ++id) {
            const bool isNew = air(AIR_CONTRUCT_FLIGHT, ContructFlightReq{.iFlightID = id});
            // Stays true once any tour has been opened, though later requests for the same tour
            // bring nothing new.
            isTouring |= isNew;
            once("tour " + std::to_string(id), isNew);
        }
        for (uint32_t place = 2; place <= 10; ++place) {
            // The row is read whether or not the place opens, so the table must have rows 2 to 10.
            const auto* row = server::tables().planes.getPlaneExplorePointByID(static_cast<int>(place));
            once(row->szName, air(AIR_PLANE_OPEN_POINT, PlaneOpenPointReq{.dwPointID = place}));
        }
    }

    // Prestige buys them for the mansion, silver for the terminal.
    void wishForLooks() {
        for (const uint32_t offer : {16u, 17u, 18u}) {
            const auto* row = server::tables().buildings.getReputationItemWithBuyID(offer);
            const bool isHis =
                !ask<Building_Request, Building_Response>(BUILDING_EXCHANGE, [=](auto& body) {
                     body.stRequestCmd.stPrestigeExchangeReq = {.dwExchangeID = offer, .wExchangeTimes = 1};
                 }).wResult;
            once(server::tables().buildings.getMainBuildingClothes(row->dwItemID)->szName, isHis);
        }
        once("Sunny terminal", exchangeAtAirport(17));
    }

    // Together 23 hours and 15 minutes; the 45 minutes left of the day are for the three looks
    // themselves.
    std::vector<uint32_t> pauses{5 * hour, 6 * hour, 12 * hour + 15 * minute};
    std::vector<std::string> news;  // of today
    std::set<uint32_t> known;       // buildings that have stood in his town
    std::set<int> knownQuests, studied;
    // Set by openTours and never taken back, so a test can ask on a later day.
    bool isTouring = false;
};

struct MayorsMonth : ServedGame {
    void begin() {
        setTime(mayor.now);  // other people's towns grow from his first day on
        enterTown();
        // Packing and unpacking gives the mayor a player of his own. From then on he plays without
        // the game, until compareBothSides brings his state back.
        town.change(
            [this](server::Call& call) { mayor.player = *server::Player::unpacked(call.player.packed()); });
    }
    // A line of the table. How many new things there were.
    size_t playDay(int day) {
        // News has to be emptied here, as the mayor only ever adds to it. The quests of the day
        // are the growth of completed.
        mayor.news.clear();
        const size_t quests = mayor.completed.size();
        mayor.playDay();
        std::cout << "| " << day << " | " << mayor.own(server::level) << " | " << mayor.own(server::gold) << " | "
                  << mayor.own(server::diamonds) << " | " << mayor.own(server::silver) << " silver | "
                  << mayor.own(server::buildingCards) << " cards | " << mayor.completed.size() - quests
                  << " quests";
        for (const std::string& what : mayor.news) std::cout << ", " << what;
        std::cout << " |" << std::endl;
        return mayor.news.size();
    }
    // What the mayor has done without the game is there when it logs in.
    void compareBothSides() {
        const std::string name = DataManager::getInstance()->openId;
        // The clock is set before the player is replaced, so that the town does not lag behind the
        // time in which he has played.
        setTime(mayor.now);
        town.change(
            name, [this](server::Call& call) { call.player = *server::Player::unpacked(mayor.player.packed()); });
        // The game still holds the state from before the exchange and gets the new one only by
        // logging in.
        logInAgain();
        run(5);  // what people had promised him comes soon after a login
        std::string differences;
        town.change(name, [&](server::Call& call) { differences = server::differences(call, true); });
        EXPECT_EQ(differences, "");
    }
    Investor mayor;
};

// Text that is no number gives 0, and then not a single day is played.
static int daysOr(int usual) {
    const char* const wanted = std::getenv("DAYS");
    return wanted ? std::atoi(wanted) : usual;
}

// There is always something to want, and what he wants comes. The whole month, with its table:
//     DAYS=30 ./test -R MayorsMonth -V
TEST_F(MayorsMonth, AlwaysBringsSomething) {
    begin();
    for (int day = 1, lastNews = 0; day <= daysOr(10); ++day) {
        if (playDay(day)) lastNews = day;
        // Two days in a row may pass without news: after something on day 4, days 5 and 6 may be
        // empty, but not day 7.
        EXPECT_LT(day - lastNews, 3) << "nothing new since";
        compareBothSides();
    }
}

// Ten minutes in the morning and ten in the evening are enough: for something new on each of the first 14 days,
// and on every third one later, and for silver that opens tours in the first two weeks. After changes to the
// tables:
//     DAYS=150 ./test -R TwoLooksADay -V
struct TwoLooksADay : MayorsMonth {};

TEST_F(TwoLooksADay, BringSomethingForHalfAYear) {
    constexpr int fortnight = 14;
    mayor.minutesALook = 10;
    // 23 hours and 40 minutes, and two looks of 10 minutes make up the full day.
    mayor.pauses = {10 * Mayor::hour + 50 * Mayor::minute, 12 * Mayor::hour + 50 * Mayor::minute};
    begin();
    // Level 1 is at index 0. If he rises several levels in a day, that day is entered for each of
    // them.
    std::vector<int> reached;  // on which day each level was
    std::vector<size_t> news;  // by fortnight
    for (int day = 1, lastNews = 0; day <= daysOr(21); ++day) {
        // Days 1, 15, 29 and so on open a new sum, so there is one to add to from the first day
        // on.
        if (day % fortnight == 1) news.push_back(0);
        const size_t count = playDay(day);
        news.back() += count;
        if (count) lastNews = day;
        // Up to day 14 the limit of 1 means news on the very same day; after that, two empty days
        // in a row are allowed.
        EXPECT_LT(day - lastNews, day <= fortnight ? 1 : 3) << "nothing new since";
        while (static_cast<int>(reached.size()) < mayor.own(server::level)) reached.push_back(day);
        // Only day 14 can fail here; the tours may have been opened on any day up to then.
        EXPECT_TRUE(day != fortnight || mayor.isTouring) << "with " << mayor.own(server::silver) << " silver left";
    }
    // The difference is the time spent on a level: from the day it was reached to the day of the
    // next one. A run that ends before level 31 checks nothing here.
    for (size_t level = 30; level <= 60 && level < reached.size(); ++level)
        EXPECT_LE(reached[level] - reached[level - 1], 3) << "days for level " << level;
    for (size_t level = 5; level <= reached.size(); level += 5)
        std::cout << "level " << level << " on day " << reached[level - 1] << "\n";
    std::cout << "new things a fortnight: " << testing::PrintToString(news) << std::endl;
}
