// Everybody keeps his word: whatever somebody offers is done, or the player reads why not. Who there is comes from
// the server's list, and what each offers from its answers.
#include <algorithm>
#include <functional>
#include <map>
#include <set>
#include <string>

#include "Classes/funcmodules/BottleModule/Bottle.records.h"
#include "Classes/funcmodules/ChatModule/Bubbles.records.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStand.records.h"
#include "Classes/funcmodules/FriendsModule/Friends.records.h"
#include "Classes/funcmodules/FriendsModule/GameFriends.records.h"
#include "Classes/funcmodules/FriendsModule/Visits.records.h"
#include "Classes/funcmodules/GuildModule/GuildMessages.records.h"
#include "Classes/funcmodules/HelpModule/Help.records.h"
#include "Classes/funcmodules/MapItemModule/parking/Car.records.h"
#include "Classes/funcmodules/MarketModule/Market.records.h"
#include "Classes/funcmodules/MessageBoardModule/MessageBoard.records.h"
#include "Classes/funcmodules/PlaneModule/Planes.records.h"
#include "Classes/funcmodules/PlaneModule/Tours.records.h"
#include "Classes/funcmodules/PushModule/Push.records.h"
#include "Classes/funcmodules/SailModule/Sail.records.h"
#include "Classes/funcmodules/TradeModule/Stall.records.h"
#include "Classes/funcmodules/WishlistModule/Wishlist.records.h"
#include "Classes/innergame/mall/MallMessages.records.h"
#include "data/tables/ErrnoConfigData.h"
#include "protocol/Player.records.h"
#include "protocol/ProduceState.h"
#include "protocol/town/Dancing.records.h"
#include "protocol/town/Help.records.h"
#include "protocol/town/Land.records.h"
#include "server/Airport.h"
#include "server/People.h"
#include "server/Profile.h"
#include "server/Stand.h"
#include "server/Tables.h"
#include "tests/support/AskedServer.h"

using namespace PelkoProtocol;

namespace {

// The person with alderUid is fetched on his own and put in front of those from people(). The
// pointers lead to the server's own entries, so nothing here may outlive that list.
std::vector<const server::Person*> everybody() {
    std::vector<const server::Person*> all{server::personWithUid(server::alderUid)};
    for (const server::Person& person : server::people()) all.push_back(&person);
    return all;
}

const ErrnoConfigData& reasons() {
    // The table is read at the first call and then kept. It is never deleted, so the reference
    // handed out stays good until the program ends.
    static const ErrnoConfigData* const rows = [] {
        auto* const all = new ErrnoConfigData;
        all->Load();
        return all;
    }();
    return *rows;
}

// Somebody who has all that deeds may ask for, and comes for the first time.
struct Visitor : AskingPlayer {
    explicit Visitor(const server::Person& person) : host(person) {
        // The player has to be replaced before anything is given to him, as the attributes and
        // belongings below are those of this new player.
        player = server::Player("visitor", 10001);
        for (const int wealth : {server::gold, server::hearts, server::diamonds, server::silver})
            attribute(player, wealth) = 1'000'000;
        attribute(player, server::level) = 60;
        attribute(player, server::charmLevel) = 10;
        attribute(player, server::everPaid) = 100'000;
        server::Call call = calling();
        // Ten pieces of the first item in the load row, just what loadPlane hands over later.
        server::Belongings(call).add(loadOf().astItem[0].dwItemID, 10);
        // Strangers are followed before the friend lists are read, so that the round of visits
        // below can find them there too.
        if (host.tie == server::Tie::stranger) follow(host.uid);
        for (const auto& [uid, state] : friendStates()) visit(uid);  // so they know him
        wait(60);
    }

    // Only a reference is kept, so the person must live longer than his visitor.
    const server::Person& host;
    // Deeds that have succeeded at this host. Being a set, it holds a deed once, however many
    // hearts or lots there were.
    std::set<std::string> done;
    std::map<uint64_t, std::string> lines;  // what each has said in the chat

    // --- What he hears.

    void told(const CSMSG& notice) override {
        // The message id has to be looked at first, since the body may be read as a
        // GuildCS_Response only if it is one.
        if (notice.stHead.wMsgID != GuildCS_Response::messageId) return;
        const auto& body = notice.body<GuildCS_Response>();
        notices.insert(body.bCommand);
        if (body.bCommand != GUILD_CHAT_LINE) return;
        const auto& line = body.stResponse.stChatSysGuildCSRsp;
        // One line is kept for a speaker: a later one replaces the earlier. Whoever waits for an
        // answer therefore clears the map first.
        if (line.bChatSysType == CHAT_PRIVATE) lines[line.ullFromUid] = line.stData.stFriendChat.szContent;
    }
    // Commands of the guild notices that have come in. danceWithAll empties it before asking the
    // next partner, so an earlier dance can't count for a later one.
    std::set<int> notices;

    // Zero is success and is noted in done. Another result is accepted if the error table has a
    // text for it that isn't empty, and if it isn't the bare code refused. A refusal with a reason
    // thus neither fails nor counts as done, and the test that collects the deeds decides whether
    // that is enough. A failure here doesn't end the visit.
    void did(const char* deed, int result) {
        const auto* const reason = result ? reasons().getErrnoConfigByID(result) : nullptr;
        if (result && (result == refused || !reason || !*reason->szMsg)) {
            ADD_FAILURE() << host.name << ": " << deed << " is refused without a reason";
        } else if (!result) {
            done.insert(deed);
        }
    }

    // --- Friends.

    void follow(uint64_t uid) {
        ask<GameFriend_Request, GameFriend_Response>(
            GAME_FRIEND_ADD, [=](auto& body) { body.stRequestParam.stAddGameFriendReq.ullUid = uid; });
    }
    // As the lists show them.
    std::map<uint64_t, int> friendStates() {
        // Both lists go into one map by uid. Somebody who stands in both keeps the state from the
        // game friends, because they are read last.
        std::map<uint64_t, int> states;
        // The pointer to member picks the part of the answer that belongs to the command, so one
        // lambda can read both lists. Only the first wNumber rows are filled.
        const auto read = [&](int command, auto list) {
            const auto& told = ask<AppFriendInfo_Request, AppFriendInfo_Response>(command, [](auto&) {});
            const auto& rows = told.stAppFriendInfoRspParam.*list;
            for (const auto& row : std::span(rows.astAppFriendGameInfo, rows.wNumber))
                states[row.ullUid] = row.bState;
        };
        read(APPFRIEND_PLATFORM_FRIENDS, &AppFriendInfoRspParam::stFriendGameInfoRspParam);
        read(APPFRIEND_GAME_FRIENDS, &AppFriendInfoRspParam::stFriendGameFriendInfoRspParam);
        return states;
    }
    void say(uint64_t uid, std::string_view text) {
        ask<GuildCS_Request, GuildCS_Response>(GUILD_CHAT_LINE, [=](auto& body) {
            ChatSysGuildCSReq& line = body.stRequest.stChatSysGuildCSReq;
            line.bChatSysType = CHAT_PRIVATE;
            line.stData.stFriendChat.ullToUid = uid;
            // The limit given to copy is the length of the text itself, and no closing zero is
            // written. The text must therefore be shorter than szContent, and the rest of the
            // field must be zero already.
            text.copy(line.stData.stFriendChat.szContent, text.size());
        });
        // Gives the other one a minute to write back, so callers can look into lines as soon as
        // say returns.
        wait(60);
    }
    // The chat offers who is a friend, and there. Whoever can be asked is asked.
    std::vector<int> codesHeard() {
        lines.clear();
        for (const auto& [uid, state] : friendStates()) {
            // The state is a set of bits and the constants are bit numbers, so they are shifted
            // first. Either kind of friendship is enough, but he must be online as well.
            const bool isFriend = state & (1 << FRIENDSTATE_PLATFORM | 1 << FRIENDSTATE_BOTH_WAYS);
            if (isFriend && server::personWithUid(uid)->isOnline) say(uid, "What is the code?");
        }
        // Zero stands in front, so that withCode tries to get in without a code before it uses
        // what was heard.
        std::vector<int> codes{0};
        for (const auto& [uid, line] : lines) {
            for (size_t i = 0; i < line.size(); ++i) {
                if (!std::isdigit(static_cast<unsigned char>(line[i]))) continue;
                // Takes the whole number that starts here. In "The code is 1234." the digit at 12
                // gives 1234, the first character after it is at 16, so i becomes 15 and the loop
                // goes on at 16. If the number ends the line, nothing is found, and i is set so
                // that the next step leaves it past the end.
                codes.push_back(std::stoi(line.substr(i)));
                i = line.find_first_not_of("0123456789", i) - 1;
            }
        }
        return codes;
    }
    // Without a lock the first one opens.
    void withCode(const char* deed, const std::function<int(int code)>& open) {
        int result = 0;
        // Goes through the codes from whoever has answered, not just the host, until one gives 0.
        // So open is called with wrong codes too and must be fit to be repeated.
        for (const int code : codes) {
            result = open(code);
            if (!result) break;
        }
        // Stricter than did: if no code opens, that is a failure, even when the server gave a good
        // reason for the last refusal.
        EXPECT_EQ(result, 0) << host.name << ": nobody tells the code for " << deed;
        if (!result) done.insert(deed);
    }
    // Never empty: with nothing to try, result would stay 0 in withCode and a closed door would
    // count as open. doAll puts the codes heard in its place.
    std::vector<int> codes{0};

    // --- In his town.

    static const tagLoadItem_Client& loadOf() { return *server::tables().planes.getLoadItemByID(1); }

    std::unique_ptr<VisitOtherData> visit(uint64_t uid) {
        // A copy, because the deeds that follow send requests of their own while they still read
        // this town.
        return std::make_unique<VisitOtherData>(
            ask<Visitor_Request, Visitor_Response>(GETOPD_TOWN, [uid](auto& body) {
                body.ullUid = uid;
            }).stResponseVisitor.stVisitOtherData);
    }

    void takeHearts(const VisitOtherData& town) {
        // The first resident in the list is named for each heart. How many there are to take comes
        // from the town as it was when the visit began, and with none nothing is asked.
        const int resident = town.stBuildingAllInfo.stNPCList.astNPCInfo[0].iNPCID;
        for (int i = 0; i < town.bCanCollectLoveNum; ++i) {
            did("taking hearts",
                tries<CollectLove_Request, CollectLove_Response>(COLLECT_LOVE_ON_VISIT, [&](auto& body) {
                    body.stRequestParam.stCollectLoveActiveReq = {.ullUid = host.uid, .iNpcID = resident};
                }));
        }
    }

    // Each workshop offers help until the friend's row tells of it, or the day's times are over.
    void help(const VisitOtherData& town) {
        const BuildingInfo& map = town.stBuildingAllInfo.stBuildingInfo;
        std::set<int> helped;
        // Starts at 1 only to let the first request through. After that it is the number of times
        // left that the server itself reports.
        int left = 1;
        for (const OneBuildingInfo& building : std::span(map.astOneBuildingInfo, map.wNumber)) {
            const bool offers = building.bState == STATE_PRODUCING && server::buildingRow(building.dwID)->bCanHelp;
            // The friend's row is asked for again at each workshop that offers help, since the
            // help just given may have set the mark. It comes last in the condition, so that
            // workshops without an offer cost no request. A host who isn't in the lists gets state
            // 0, which means not helped.
            if (!offers || !left || friendStates()[host.uid] & 1 << FRIENDSTATE_HELPED) continue;
            const auto& answer = ask<Help_Request, Help_Response>(HELP_GIVE, [&](auto& body) {
                body.stRequestParam.stGiveHelp = {.ullUid = host.uid,
                                                  .iBuildingSeq = static_cast<int>(building.dwSeq)};
            });
            did("helping", answer.wResult);
            left = answer.stResponseParam.stGiveHelp.iRemHelpTimes;
            if (!answer.wResult) helped.insert(static_cast<int>(building.dwSeq));
        }
        // The town passed in was fetched before the helping, so it has to be visited again to see
        // the marks.
        const auto again = visit(host.uid);
        std::set<int> marked;
        const HelpList& helps = again->stBuildingAllInfo.stHelpList;
        for (const Help& one : std::span(helps.astHelp, helps.wNumber)) marked.insert(one.iBuildingSeq);
        // Compared as whole sets: a mark that is missing fails, and so does one at a workshop
        // where help was refused.
        EXPECT_EQ(marked, helped) << host.name << " remembers who has helped where";
    }

    void useLots(const VisitOtherData& town) {
        // One car is taken from the garage, the first, and its index is kept for the lot that
        // turns out to be free.
        const uint32_t car = ask<Car_Request, Car_Response>(CAR_FETCH_GARAGE, [](auto&) {})
                                 .stResponseParam.stCarFetchGarageRsp.stGarageInfo.astCarInfo[0]
                                 .dwCarIdx;
        bool isParked = false;
        for (uint16_t i = 0; i < town.stParkinglotInfo.dwNumber; ++i) {
            const Parkinglot& lot = town.stParkinglotInfo.astParkinglot[i];
            // A car can be robbed here only when both its remaining time and its protection have
            // run down to zero. Lots with an owner that aren't so far are passed over.
            if (lot.ullOwnerID && !lot.dwLeftTime && !lot.dwProtectTime) {
                did("robbing a car", tries<Car_Request, Car_Response>(CAR_STEAL_FEE, [&](auto& body) {
                        body.stRequestParam.stCarStealFeeReq = {.ullLotUid = host.uid, .wLotID = i};
                    }));
            } else if (!lot.ullOwnerID && !std::exchange(isParked, true)) {
                did("parking", tries<Car_Request, Car_Response>(CAR_PARK, [&](auto& body) {
                        body.stRequestParam.stCarParkReq = {.dwCarIdx = car, .ullLotUid = host.uid, .wLotID = i};
                    }));
            }
        }
    }

    void dance() {
        // The code is cut to 16 bits for the request.
        withCode("dancing", [this](int code) {
            return tries<Dancing_Request, Dancing_Response>(DANCING_DANCE, [&](auto& body) {
                body.stDancingRequest.stDancingRequestDancing = {.ullUid = host.uid,
                                                                 .wPassword = static_cast<uint16_t>(code)};
            });
        });
    }

    void useAprons(const VisitOtherData& town) {
        const uint32_t plane = ask<Air_Request, Air_Response>(AIR_FETCH_GARAGE_PLANE, [](auto&) {})
                                   .stResponseParam.stFetchGaragePlaneRsp.stGaragePlane.astPlane[0]
                                   .dwIdx;
        bool hasBoarded = false, hasLanded = false;
        for (const Apron& apron : std::span(town.stApronInfo.astApron, town.stApronInfo.wNumber)) {
            // One taken apron is boarded and one free apron is landed on; further ones of either
            // kind fall through both conditions. As with the lots, the flag changes only after the
            // owner has been checked.
            if (apron.ullOwnerID && !std::exchange(hasBoarded, true)) {
                withCode("boarding a plane", [&](int code) {
                    return tries<Air_Request, Air_Response>(AIR_APPLY_JOIN, [&](auto& body) {
                        body.stRequestParam.stAirApplyJoinReq = {.wIdx = apron.wPosID,
                                                                 .wPassword = static_cast<uint16_t>(code)};
                    });
                });
            } else if (!apron.ullOwnerID && !std::exchange(hasLanded, true)) {
                server::Call call = calling();
                // Written straight into the server's data before landing, so there is a value to
                // recognise: the apron must then show a plane with experience 5, not an empty one.
                server::planeWithIndex(call, plane)->dwExp = 5;
                did("landing", tries<Air_Request, Air_Response>(AIR_PLANE_PARK, [&](auto& body) {
                        body.stRequestParam.stPlaneParkReq = {
                            .dwPlaneIdx = plane, .ullPosUid = host.uid, .wPosID = apron.wPosID};
                    }));
                // The answer to the landing is still in response, but only until the next request
                // is sent.
                const Apron& taken = response->body<Air_Response>().stResponseParam.stPlaneParkRsp.stPosInfo;
                // The experience is compared only if the landing was accepted; after a refusal
                // there is no plane to look at.
                EXPECT_TRUE(!done.contains("landing") || taken.dwPlaneExp == 5) << host.name;
            }
        }
    }

    void useSea(const VisitOtherData& town) {
        for (const Port& port : std::span(town.stPortList.astPort, town.stPortList.wNumber)) {
            // One voyage is enough. If no code opens the first ship, that is already a failure,
            // yet the next port is tried all the same.
            if (done.contains("sailing along")) break;
            withCode("sailing along", [&](int code) {
                return tries<Sail_Request, Sail_Response>(SAIL_APPLY_JOIN, [&](auto& body) {
                    body.stRequestParam.stSailApplyJoinReq = {.ullShipOwnerUid = host.uid,
                                                              .dwShipIdx = port.stShip.dwShipIdx,
                                                              .wPassword = static_cast<uint16_t>(code)};
                });
            });
        }
        // A host without moorings ends it here, so the first position may be read below without a
        // further check.
        if (!town.stMoorPosInfo.dwNumber) return;
        const uint32_t ship = ask<Sail_Request, Sail_Response>(SAIL_FETCH_DOCK_SHIP, [](auto&) {})
                                  .stResponseParam.stFetchDockShipRsp.stDockShip.astShip[0]
                                  .dwShipIdx;
        // The first mooring is used whether it is free or not; did accepts a refusal as long as it
        // has a reason.
        did("mooring", tries<Sail_Request, Sail_Response>(SAIL_SHIP_MOOR, [&](auto& body) {
                body.stRequestParam.stShipMoorReq = {
                    .dwShipIdx = ship, .ullPosUid = host.uid, .wPosID = town.stMoorPosInfo.astMoorPos[0].wPosID};
            }));
    }

    void loadPlane(const VisitOtherData& town) {
        const auto& flight = town.stAirFlightList.astAirFlightInfo[0];
        // Applying comes first and carries only the code. The owner, the plane and the goods are
        // named in the second request.
        withCode("loading a plane", [this](int code) {
            return tries<Air_Request, Air_Response>(AIR_APPLY_HELP, [=](auto& body) {
                body.stRequestParam.template arm<ApplyHelpReq>().wPassword = static_cast<uint16_t>(code);
            });
        });
        did("loading a plane", tries<Air_Request, Air_Response>(AIR_HELP_LOAD, [&](auto& body) {
                body.stRequestParam.template arm<HelpLoadReq>() = {.ullOwnerUID = host.uid,
                                                                   .dwPlaneIndex = flight.dwPlaneIdx,
                                                                   .iItemID = loadOf().astItem[0].dwItemID,
                                                                   .iItemValue = 10};
            }));
    }

    void look(const VisitOtherData& town) {
        // Kept by value, because buying sends the next request while the stall has just been read.
        const Stall stall = ask<Exchange_Request, Exchange_Response>(STALL_FETCH, [this](auto& body) {
                                body.stRequestParam.stFetchStall.ullOwnerUid = host.uid;
                            }).stResponseParam.stFetchStall.stStall;
        if (stall.dwNumber) {
            did("buying", tries<Exchange_Request, Exchange_Response>(STALL_BUY, [this](auto& body) {
                    body.stRequestParam.stBuy.ullOwnerUid = host.uid;
                }));
        }
        for (const SimpleMall& mall : std::span(town.stMallList.astSimpleMall, town.stMallList.bNumber)) {
            did("visiting a mall", tries<Mall_Request, Mall_Response>(MALL_VISIT, [&](auto& body) {
                    body.stParam.stMallVisitReq = {.ullUid = host.uid, .bMallID = mall.bMallID};
                }));
            const auto& malls = response->body<Mall_Response>().stParam.stMallVisitRsp.stMallList;
            // Malls are numbered from 1 and the list from 0, so mall 1 is found at index 0. After
            // the visit it must show some prosperity.
            EXPECT_GT(malls.astSimpleMall[mall.bMallID - 1].iProsperity, 0) << host.name;
        }
        // No capacity means no showroom, so there is neither a code to try nor anything to like.
        if (!town.wDisplayCapacity) return;
        withCode("the showroom", [this](int code) {
            const auto& shown =
                ask<DisplayLibrary_Request, DisplayLibrary_Response>(DISPLAY_VISIT_WITH_PASSWORD, [&](auto& body) {
                    body.stDisplayLibraryReqParam.stVerifyPwd.ullUid = host.uid;
                    body.stDisplayLibraryReqParam.stVerifyPwd.nPwd = static_cast<int16_t>(code);
                });
            const FirendDisplayLibrary& stand = shown.stDisplayLibraryResParam.stVerifyResult;
            // A machine worth nothing would mean that its id and level don't fit the server's
            // tables.
            for (const auto& machine : std::span(stand.astDisplayItems, stand.wNum))
                EXPECT_GT(server::prosperityOfMachine(machine.dwID, machine.wLevel), 0u) << host.name;
            // An empty stand counts as closed. Zero is returned only if the server agreed and at
            // least one machine is shown, so withCode goes on trying otherwise.
            return shown.wResult || !stand.wNum;
        });
        did("liking the showroom",
            tries<DisplayLibrary_Request, DisplayLibrary_Response>(
                DISPLAY_PRAISE, [this](auto& body) { body.stDisplayLibraryReqParam.ullPraiseUid = host.uid; }));
    }

    // --- Words and wishes.

    void talk() {
        // Forgets what he said when asked for the code, which would otherwise pass for an answer
        // to the greeting.
        lines.clear();
        say(host.uid, "Hello!");
        EXPECT_TRUE(lines.contains(host.uid)) << host.name << " doesn't answer in the chat";
        did("leaving a note",
            tries<MessageBoard_Request, MessageBoard_Response>(MESSAGE_BOARD_ADD, [this](auto& body) {
                body.stRequestParam.stAddMessageBoardReq = {
                    .ullReceiverUid = host.uid, .bWhisper = 1, .szContent = "What a nice town!"};
            }));
    }

    void callOver() {
        // Only somebody in the friend lists can be called; for others there is nothing to check.
        if (!friendStates().contains(host.uid)) return;
        lines.clear();
        did("calling", tries<Push_Request, Push_Response>(PUSH_SEND, [this](auto& body) {
                PushListReq& push = body.stRequestParam.stPushListReq;
                // The assignment resets the whole list, so the uid has to be filled in after it.
                push = {.bMsgType = 1, .bNumber = 1};
                push.uid[0] = host.uid;
            }));
        wait(60);
        EXPECT_TRUE(lines.contains(host.uid)) << host.name << " is called and doesn't come";
    }

    void grantWishes() {
        lines.clear();
        // A copy, since each wish granted below sends a request while the loop is still going
        // through the pool.
        const WishInfo_Response pool = ask<Wish_Request, Wish_Response>(WISH_FETCH, [this](auto& body) {
                                           body.stRequestParam.stWishInfo_Request.ullUid = host.uid;
                                       }).stResponseParam.stWishInfo_Response;
        for (const CSWishInfo& wish : std::span(pool.astWishInfoList, pool.wNumber)) {
            // A wish that already has a sender is passed over.
            if (wish.ullSendUid) continue;
            did("granting a wish", tries<Wish_Request, Wish_Response>(WISH_ACHIEVE, [&](auto& body) {
                    body.stRequestParam.stAchieveWish_Request.stWishInfo = wish;
                }));
        }
        // There is no wait before this, unlike after a call, so the thanks must have come by the
        // time the requests are answered. A host without an open wish would fail here as well.
        EXPECT_TRUE(lines.contains(host.uid)) << host.name << " says no thanks for a wish";
    }

    // Somebody wears the same clothes: the game shows a heart over women for men, and over men for women.
    void danceWithAll(const GuildMemberInfo& people, std::string_view guild) {
        // Members and visitors of the guild are asked alike. The player may be among them himself
        // and is taken out, as he can't be his own partner.
        std::vector<uint64_t> others(people.memberIdList, people.memberIdList + people.bMemberCount);
        others.insert(others.end(), people.visitIdList, people.visitIdList + people.bVisitCount);
        std::erase(others, player.uid());
        server::Call call = calling();
        // Taken anew at each call, because visitGuild changes the player's gender in between.
        const PlayerSnapInfo own = server::snapshotOf(call);
        for (const uint64_t uid : others) {
            const server::Person& other = *server::personWithUid(uid);
            notices.clear();
            did("asking for a dance",
                tries<GuildCS_Request, GuildCS_Response>(GUILD_ACTION_APPLY, [=](auto& body) {
                    body.stRequest.stActionApplyGuildCSReq = {.ullToUid = uid, .iActionId = 1};
                }));
            wait(5);
            // The heart needs the same clothes and the other gender. A woman dressed like the
            // visitor has to dance while he is a man; while he is a woman she may, but needn't.
            // Without a heart only the result of asking is judged.
            const bool hasHeart = server::tables().outfits.areSameClothes(other.outfit, own.iAvartarID) &&
                                  other.gender != own.bGender;
            EXPECT_TRUE(!hasHeart || notices.contains(GUILD_NOTIFY_ACTION_START))
                << other.name << " in " << guild << " shows a heart and doesn't dance";
            // Leaves a minute between one partner and the next.
            wait(60);
        }
    }

    void lookAround() {
        // The request is cleared and filled by hand instead of through ask, because no answer at
        // all is a good outcome here. The response may be read only if answer returns true.
        ZeroMessage(*request);
        request->stHead.wMsgID = GuildCS_Request::messageId;
        request->body<GuildCS_Request>().bCommand = GUILD_LOOK_AROUND;
        server::Call call = calling();
        // Without an answer he is there.
        did("looking around", server::answer(call) ? response->body<GuildCS_Response>().iResult : 0);
    }

    void visitGuild() {
        const RoleSnapInfoGuild_Response guild =
            ask<RoleSnapInfo_Request, RoleSnapInfo_Response>(ROLE_SNAP_INFO_GUILD, [this](auto& body) {
                body.stRequestParam.ullRoleUid = host.uid;
            }).stResponseParam.stRoleSnapInfoGuild_Response;
        if (!guild.ullGuildUid) return;
        // Filled by enter with a copy of the latest answer, so it can still be read after other
        // requests have gone out.
        EnterGuildCSRsp scene;
        const auto enter = [&](int code) {
            const auto& answer = ask<GuildCS_Request, GuildCS_Response>(GUILD_ENTER, [&](auto& body) {
                body.stRequest.stEnterGuildCSReq = {.ullGuildUid = guild.ullGuildUid, .iPassword = code};
            });
            scene = answer.stResponse.stEnterGuildCSRsp;
            return answer.iResult;
        };
        const std::string name = "the guild of " + host.name;
        withCode("the guild", enter);
        // Both genders are tried, so that anybody in the same clothes is of the other gender in
        // one of the two rounds.
        for (const int gender : {PERSON_GENDER_MALE, PERSON_GENDER_FEMALE}) {
            server::profileOf(player).bGender = static_cast<uint8_t>(gender);
            danceWithAll(scene.stGuildMemberInfo, name);
        }
        // The result of applying isn't looked at. What counts is the second entry below: its list
        // of people is fetched afresh, may now hold the player, and is danced through once more.
        ask<GuildCS_Request, GuildCS_Response>(GUILD_APPLY, [&](auto& body) {
            body.stRequest.stApplyJoinGuildCSReq.ullGuildUid = guild.ullGuildUid;
        });
        wait(10);
        enter(0);
        danceWithAll(scene.stGuildMemberInfo, name);
        lookAround();
    }

    void doAll() {
        // The codes must be collected first, as dancing, boarding, sailing, loading, the showroom
        // and the guild depend on them. The town is fetched once after that, so the deeds go by
        // what it offered at the start, not by what they have changed themselves.
        codes = codesHeard();
        const auto town = visit(host.uid);
        takeHearts(*town);
        help(*town);
        useLots(*town);
        dance();
        useAprons(*town);
        useSea(*town);
        loadPlane(*town);
        look(*town);
        talk();
        callOver();
        grantWishes();
        visitGuild();
    }
};

}  // namespace

TEST(Everybody, KeepsWhatHisTownOffers) {
    // For each deed, the names of the hosts with whom it has succeeded.
    std::map<std::string, std::set<std::string>> with;
    for (const server::Person* person : everybody()) {
        // A new visitor for each host, so he comes with a full purse and an empty list of deeds.
        Visitor visitor(*person);
        visitor.doAll();
        for (const std::string& deed : visitor.done) with[deed].insert(person->name);
    }
    // What depends on the host's level, only some can offer.
    for (const char* deed : {"taking hearts", "helping", "robbing a car", "parking", "dancing", "boarding a plane",
                             "landing", "loading a plane", "buying", "leaving a note", "granting a wish"}) {
        // Here a polite refusal is no longer enough: these deeds must have worked at least once
        // with each host. Others, such as mooring or sailing along, aren't in the list and may be
        // missing.
        for (const server::Person* person : everybody())
            EXPECT_TRUE(with[deed].contains(person->name))
                << deed << " is never possible at " << person->name << "'s";
    }
}

TEST(Everybody, HasWordsOfHisOwnForTheWorld) {
    struct Listener : AskingPlayer {
        void told(const CSMSG& notice) override {
            if (notice.stHead.wMsgID != GuildCS_Response::messageId) return;
            const auto& body = notice.body<GuildCS_Response>();
            if (body.bCommand != GUILD_NOTIFY_WORLD_CHAT) return;
            const WorldChatPackRsp& pack = body.stResponse.stWorldChatPackRsp;
            // iNum is signed and has to be cast for the span; it must not be negative.
            for (const auto& line : std::span(pack.astOneChatPackge, static_cast<size_t>(pack.iNum))) {
                speakers.insert(line.ullFromUid);
                // insert tells whether the line is new. The set is shared by all speakers, so a
                // line fails both when somebody repeats himself and when he repeats another.
                EXPECT_TRUE(lines.insert(line.szContent).second) << "was said before: " << line.szContent;
            }
        }
        std::set<std::string> lines;
        std::set<uint64_t> speakers;
    } listener;
    listener.ask<Business_Market_Request, Business_Market_Response>(CHAT_SPEAKERS, [](auto&) {});
    // Twenty minutes, in which everybody in people() has to get his turn.
    listener.wait(1200);
    // Compares numbers only: as many different speakers as people() has entries. The one whom
    // everybody() adds in front isn't counted extra.
    EXPECT_EQ(listener.speakers.size(), server::people().size());
}

TEST(Everybody, IsMetInOneBottleADayUnlessHeIsBlocked) {
    AskingPlayer player;
    server::attribute(player.player, server::gold) = 10'000;
    server::attribute(player.player, server::level) = 20;
    const uint64_t blocked = server::personWithOpenId("stranger1")->uid;
    player.tries<GameFriend_Request, GameFriend_Response>(
        GAME_FRIEND_BLACK_ADD, [&](auto& body) { body.stRequestParam.stAddBlackListReq.ullUid = blocked; });
    // The blocked one counts as met from the start, so finding him in a bottle fails in the same
    // way as finding somebody twice.
    std::set<uint64_t> met{blocked};
    for (const bool isNet : {true, true, false, true, true}) {
        // Kept by value, since adding friends below sends further requests while the list is in
        // use.
        const GetBottleRsp bottle =
            player
                .ask<Bottle_Request, Bottle_Response>(
                    BOTTLE_FISH, [isNet](auto& body) { body.stRequest.stGetBottleReq.bType = isNet; })
                .stResponse.stGetBottleRsp;
        // A net must bring more than one person, a single bottle at most one.
        EXPECT_EQ(bottle.bFriendCount > 1, isNet);
        for (const auto& one : std::span(bottle.astBottleFriend, bottle.bFriendCount))
            EXPECT_TRUE(met.insert(one.ullUid).second);
        // Half of those found become friends, rounded down: 2 of 5, none of 1. So the later
        // bottles are checked against friends as well as against people who were merely met.
        for (const auto& one : std::span(bottle.astBottleFriend, bottle.bFriendCount / 2)) {
            player.tries<GameFriend_Request, GameFriend_Response>(
                GAME_FRIEND_ADD, [&](auto& body) { body.stRequestParam.stAddGameFriendReq.ullUid = one.ullUid; });
        }
    }
}

// Friends who are called, or have granted a wish, write what they have done, or why there was nothing to do.
TEST(Everybody, WritesWhatHeHasDone) {
    // The kinds of message a call can carry. callOver uses the first of them too.
    constexpr uint8_t needsHelp = 1, goodMorning = 2, hasRoom = 3;
    Visitor visitor(*server::personWithOpenId("mia"));
    const auto call = [&](uint8_t wish, const std::vector<uint64_t>& friends) {
        visitor.lines.clear();
        const int result = visitor.tries<Push_Request, Push_Response>(PUSH_SEND, [&](auto& body) {
            PushListReq& push = body.stRequestParam.stPushListReq;
            // The count is set along with the kind, and the uids are copied afterwards, as the
            // assignment clears them. There must be room for all friends in push.uid.
            push = {.bMsgType = wish, .bNumber = static_cast<uint8_t>(friends.size())};
            std::ranges::copy(friends, push.uid);
        });
        EXPECT_EQ(result, 0);
        visitor.wait(60);
    };
    const auto answerTo = [&](uint8_t wish) {
        call(wish, {visitor.host.uid});
        // If he hasn't written, this gives an empty text, and the comparison fails showing what
        // was expected.
        return visitor.lines[visitor.host.uid];
    };
    EXPECT_EQ(answerTo(needsHelp), "Nothing is being made here just now. Call me when your workshops are busy!");
    // The order matters: the first call for hasRoom gets the car parked, and only because of that
    // does the second get the other answer.
    EXPECT_EQ(answerTo(hasRoom), "My car is parked with you now. It has a better view than I have.");
    EXPECT_EQ(answerTo(hasRoom), "Have a look at your lots: my car is there already.");
    const auto& whoParked =
        visitor
            .ask<Beg_Request, Beg_Response>(
                BEG_FETCH_HELPERS, [](auto& body) { body.stRequestParam.stBegRspListReq.bType = ENROLL_PARKING; })
            .stResponseParam.stBegRspListRsp;
    // The car must be known to the game as well, not just be talked about: he has to stand first
    // among the parking helpers.
    EXPECT_EQ(whoParked.astBegRsp[0].ullUid, visitor.host.uid);

    const std::vector<uint64_t> all{2001, 2002, 2003, 2004};
    call(goodMorning, all);
    std::set<std::string> words;
    // Equal lines fall together in the set. If two of the four write the same, 3 remain, and a
    // friend who doesn't answer lowers the number too.
    for (const auto& [who, line] : visitor.lines) words.insert(line);
    EXPECT_EQ(words.size(), all.size()) << "somebody repeats what another one has written";

    visitor.lines.clear();
    visitor.ask<Wish_Request, Wish_Response>(WISH_ADD, [](auto& body) {
        AddWish_Request& list = body.stRequestParam.stAddWish_Request;
        list.wNumber = 1;
        // Any wish will do, so the first in the library is taken.
        list.astWishInfoList[0].iCommodityID = server::tables().wishes.getWishLibInfos().front().iCommodityID;
    });
    visitor.wait(60);
    // lines has one entry for each writer, so this means that exactly one friend has written about
    // the one wish.
    EXPECT_EQ(visitor.lines.size(), 1u) << "from whoever has granted it";
}

TEST(Everybody, LivesSomewhereAndNoCityIsEmpty) {
    std::set<int> inhabited;
    for (const server::Person* person : everybody()) inhabited.insert(person->area);
    const auto& cities = server::tables().cities;
    for (const tagCity_Client& province : cities.GetProvinceDataVec()) {
        // The result is dereferenced at once, so each province in the table needs its list of
        // cities.
        for (const tagCity_Client* city : *cities.GetCityByProvinceSortID(province.dwProvinceSortID))
            EXPECT_TRUE(!city->dwCitySortID || inhabited.contains(city->dwAreaID)) << city->szCity;
    }
}
