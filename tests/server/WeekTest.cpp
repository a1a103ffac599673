// A player who looks in twice a day for a week reads something new each time, and meets more than a few of his
// friends.
#include <map>
#include <set>
#include <string>

#include "Classes/funcmodules/ChatModule/Bubbles.records.h"
#include "Classes/funcmodules/FriendsModule/GameFriends.records.h"
#include "Classes/funcmodules/GuildModule/GuildMessages.records.h"
#include "Classes/funcmodules/MapItemModule/parking/Car.records.h"
#include "Classes/funcmodules/MarketModule/Market.records.h"
#include "Classes/funcmodules/MessageBoardModule/MessageBoard.records.h"
#include "Classes/funcmodules/PlaneModule/Planes.records.h"
#include "Classes/funcmodules/SailModule/Sail.records.h"
#include "protocol/login/Login.records.h"
#include "protocol/town/Land.records.h"
#include "server/Beside.h"
#include "server/Friends.h"
#include "server/Guild.h"
#include "server/People.h"
#include "server/Today.h"
#include "tests/support/AskedServer.h"

using namespace PelkoProtocol;

namespace {

// Plays one reader and remembers what he hears and reads, and whom he meets, from all his visits.
// lookIn is one visit; the test sets the time between visits and judges the collections at the
// end.
struct Reader : AskingPlayer {
    static constexpr uint32_t aDay = server::secondsADay, minute = 60;

    // Starts one second after eight on the given day, so that looks half a day apart, at eight and
    // at twenty, fall on the same day. Follows people in their order until he has enough friends,
    // and fails if there are too few of them.
    Reader(uint32_t firstDay, size_t friends) {
        player = server::Player("reader", 10001);
        now = firstDay * aDay + 8 * 3600 + 1;
        server::attribute(player, server::level) = 30;
        server::attribute(player, server::gold) = 1'000'000;
        server::Call call = calling();
        server::besideTown(call).stPorts.wNumber = 1;
        server::putIntoGuild(call, "Harbour");
        for (const server::Person& person : server::people()) {
            if (server::friendsOf(call).size() < friends && !server::isFriend(call, person)) follow(person.uid);
        }
        EXPECT_EQ(server::friendsOf(call).size(), friends);
    }
    void follow(uint64_t uid) {
        ask<GameFriend_Request, GameFriend_Response>(
            GAME_FRIEND_ADD, [=](auto& body) { body.stRequestParam.stAddGameFriendReq.ullUid = uid; });
    }

    // Two kinds of message bring words: a single notice in the guild's chat, and a pack of world
    // chat with iNum lines. Both are kept under the day on which they are heard.
    void told(const CSMSG& notice) override {
        if (notice.stHead.wMsgID != GuildCS_Response::messageId) return;
        const auto& body = notice.body<GuildCS_Response>();
        const auto& line = body.stResponse.stChatSysGuildCSRsp;
        if (body.bCommand == GUILD_CHAT_LINE && line.bChatSysType == CHAT_SYSTEM_NOTICE)
            heard[now / aDay].emplace_back(line.stData.stSysNotice.szContent);
        if (body.bCommand != GUILD_NOTIFY_WORLD_CHAT) return;
        const WorldChatPackRsp& pack = body.stResponse.stWorldChatPackRsp;
        for (const auto& said : std::span(pack.astOneChatPackge, static_cast<size_t>(pack.iNum)))
            heard[now / aDay].emplace_back(said.szContent);
    }

    // He stays for ten minutes, takes what guests have brought, writes to somebody, and reads what others have
    // written.
    void lookIn(int number) {
        due.clear();  // his last visit is over
        ask<Loginout_Request, Loginout_Response>(LOGINOUT_LOGIN, [](auto&) {});
        const auto& town = ask<Loginout_Request, Loginout_Response>(LOGINOUT_TOWN, [](auto&) {});
        const NPCList& residents =
            town.stLoginoutResponseParam.stGetBldInfoResponse.stLoveAndBuildingAllInfo.stBuildingAllInfo.stNPCList;
        // Uids that belong to no friend do no harm here, as the set is asked just for the uids of
        // friends in the end.
        for (const NPCInfo& one : residents.astNPCInfo) guests.insert(one.ullLastCltLoveUid);
        ask<CollectLove_Request, CollectLove_Response>(
            COLLECT_LOVE_AT_HOME, [](auto& body) { body.stRequestParam.stCollectLovePassiveReq.iNpcID = 600001; });
        ask<Business_Market_Request, Business_Market_Response>(CHAT_SPEAKERS, [](auto&) {});
        ask<GuildCS_Request, GuildCS_Response>(GUILD_ENTER, [this](auto& body) {
            server::Call call = calling();
            body.stRequest.stEnterGuildCSReq.ullGuildUid = server::guildsOf(call).ullOwn;
        });
        readLog();
        const auto people = server::people();
        ask<MessageBoard_Request, MessageBoard_Response>(MESSAGE_BOARD_ADD, [&](auto& body) {
            body.stRequestParam.stAddMessageBoardReq = {
                .ullReceiverUid = people[static_cast<size_t>(number * 5) % people.size()].uid, .bWhisper = 1};
            // Each visit has its own text, because a text that is found twice on a board fails the
            // test, and his own are read with the others.
            put(body.stRequestParam.stAddMessageBoardReq.szContent, "Look " + std::to_string(number));
        });
        ask<GuildCS_Request, GuildCS_Response>(GUILD_BOARD_WRITE, [&](auto& body) {
            body.stRequest.stSceneChatGuildCSReq.bSceneChatType = GUILD_LINE_TEXT;
            put(body.stRequest.stSceneChatGuildCSReq.szChatMsg, std::to_string(number));
        });
        // Ten looks for guests with a minute after each. The boards are read after that, so that
        // what is written during the visit is found as well.
        for (int i = 0; i < 10; ++i) {
            receiveGuests();
            wait(minute);
        }
        read(player.uid());
        read(server::alderUid);
        for (const server::Person& person : people) read(person.uid);
        readGuildBoard();
    }

    void receiveGuests() {
        const auto& lots = ask<Car_Request, Car_Response>(CAR_FETCH_PARKINGLOT, [](auto&) {
                           }).stResponseParam.stCarFetchParkinglotRsp.stParkinglotInfo;
        // Owners are noted before the profit is fetched, so that a car which leaves with its
        // profit has been seen.
        for (const Parkinglot& lot : lots.astParkinglot) guests.insert(lot.ullOwnerID);
        ask<Car_Request, Car_Response>(CAR_BATCH_CAR_FETCH_PROFIT, [](auto&) {});
        const auto& aprons = ask<Air_Request, Air_Response>(AIR_PLANE_FETCH_PARK_POS, [this](auto& body) {
                                 body.stRequestParam.stPlaneFetchParkPosReq.ullUid = player.uid();
                             }).stResponseParam.stPlaneFetchParkPosRsp.stParkPosInfo;
        for (const Apron& apron : aprons.astApron) guests.insert(apron.ullOwnerID);
        ask<Air_Request, Air_Response>(AIR_BATCH_FETCH_FLIGHT_AWARD, [](auto&) {});
    }

    // The log of the ship that has come back. Then it leaves again.
    void readLog() {
        enum { ship = 1 };
        const auto sail = [this](int command, auto&& fill) -> const SailResponseParam& {
            return ask<Sail_Request, Sail_Response>(command, [&](auto& body) { fill(body.stRequestParam); })
                .stResponseParam;
        };
        const SailEventList log = sail(SAIL_FETCH_SAIL_REWARD, [](auto& wish) {
                                      wish.stFetchSailRewardReq.dwShipIdx = ship;
                                  }).stFetchSailRewardRsp.stSailEventList;
        std::set<int> events;
        for (const SailEvent& event : std::span(log.astSailEvent, log.wNumber)) events.insert(event.iEventDescID);
        EXPECT_EQ(events.size(), log.wNumber) << "an event is told twice";
        logs += log.wNumber > 0;
        // The finds are taken before the ship is put to sea again: award, port, departure. The
        // results aren't checked, since on the first visit he has not sent out a ship yet.
        sail(SAIL_AWARD, [](auto& wish) { wish.stSailAwardReq.dwShipIdx = ship; });
        sail(SAIL_PUT_SHIP, [](auto& wish) { wish.stPutShipReq.iShipIndex = ship; });
        sail(SAIL_BEGIN_SAIL, [](auto& wish) { wish.stBeginSailReq = {.dwShipIdx = ship, .iShippingLineID = 1}; });
    }

    void read(uint64_t owner) {
        // One is a start value that lets the first page be asked for; the answer then brings the
        // real number. With 25 messages in pages of 10 the offsets are 0, 10 and 20, and the loop
        // ends at 25.
        uint16_t total = 1;
        for (uint16_t offset = 0; offset < total;) {
            const auto& page =
                ask<MessageBoard_Request, MessageBoard_Response>(MESSAGE_BOARD_FETCH, [=](auto& body) {
                    body.stRequestParam.stFetchMessageBoardReq = {.ullOwnerUid = owner, .wOffset = offset};
                }).stResponseParam.stFetchMessageBoardRsp;
            total = page.wTotalNumber;
            const std::span messages(page.stMessageBoardList.astMessageBoard, page.stMessageBoardList.wNumber);
            // An empty page leaves the offset where it is, so without this the loop would never
            // end when the total promises more than is delivered.
            if (messages.empty()) break;
            offset = static_cast<uint16_t>(offset + messages.size());
            for (const MessageBoard& message : messages) {
                // The boards are read again on each visit. A message seen before has the same time
                // and sender and adds nothing, while the same text written anew adds a second
                // entry, which the test refuses.
                boards[owner][message.szContent].insert({message.dwTimeStamp, message.ullSender});
                if (owner == player.uid()) guests.insert(message.ullSender);
            }
        }
    }
    void readGuildBoard() {
        // The lines are read from the guild's state and not asked for. They are kept under owner
        // 0, and only as far as they are text.
        server::Call call = calling();
        const GuildLifeState& life = server::guildLife(call);
        for (const SceneChat& line : std::span(life.astLine, life.wLines)) {
            if (line.bSceneChatType == GUILD_LINE_TEXT)
                boards[0][line.stData.stSceneChatTxt.szChatMsg].insert({line.dwTimeStamp, line.ullFromUid});
        }
    }

    std::map<uint32_t, std::vector<std::string>> heard;  // by everybody, on each day
    using Written = std::set<std::pair<uint32_t, uint64_t>>;
    std::map<uint64_t, std::map<std::string, Written>> boards;  // each text with when and by whom it was written
    std::set<uint64_t> guests;
    int logs = 0;
};

}  // namespace

TEST(Week, BringsNewWordsAndManyGuests) {
    constexpr int looks = 14;
    for (const size_t friends : {4u, 12u}) {
        for (const uint32_t firstDay : {20450u, 20811u, 20833u, 20900u, 21007u}) {
            SCOPED_TRACE(std::to_string(friends) + " friends, day " + std::to_string(firstDay));
            Reader reader(firstDay, friends);
            for (int i = 0; i < looks; ++i) {
                // Taken before the visit, which moves the clock itself. Added afterwards, ten
                // minutes more would pass with each of the 14 looks, and the last would come over
                // two hours late.
                const uint32_t nextLook = reader.now + Reader::aDay / 2;
                reader.lookIn(i);
                reader.now = nextLook;
            }
            for (const auto& [owner, texts] : reader.boards) {
                for (const auto& [text, written] : texts)
                    EXPECT_EQ(written.size(), 1u) << "on the board of " << owner << ": " << text;
            }
            // More than 7, so at least 8 of the 14 visits have to find a log.
            EXPECT_GT(reader.logs, looks / 2);
            std::set<std::string> yesterdays;
            for (const auto& [day, lines] : reader.heard) {
                const std::set<std::string> todays(lines.begin(), lines.end());
                // The set holds each line once, so it is smaller than the list if a line was heard
                // twice on one day.
                EXPECT_EQ(todays.size(), lines.size()) << "somebody repeats himself on day " << day;
                for (const std::string& line : todays)
                    EXPECT_FALSE(yesterdays.contains(line)) << "was said yesterday, too: " << line;
                // Days on which he heard nothing have no entry, so this is the last day with lines
                // and not always the day before.
                yesterdays = todays;
            }
            server::Call call = reader.calling();
            const auto all = server::friendsOf(call);
            const auto came = std::ranges::count_if(
                all, [&](const server::Person* one) { return reader.guests.contains(one->uid); });
            // More than half, with the division rounding down: at least 3 of 4 friends, or 7 of
            // 12.
            EXPECT_GT(came, std::ssize(all) / 2);
        }
    }
}
