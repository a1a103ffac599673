/*
 * Sends chat requests straight to the server's answer function, with no screen and no network
 * between. ask clears and fills the request, answer runs it against the player and returns the
 * body of the response, and say and useRose join the two. What the server would tell others or do
 * later is only noted down in told, notices and events. Time stands still unless a test moves now.
 */
#include "Classes/funcmodules/ChatModule/Bubbles.records.h"
#include "Classes/funcmodules/GuildModule/GuildMessages.records.h"
#include "Classes/funcmodules/MarketModule/Market.records.h"
#include "server/Attributes.h"
#include "server/Warehouse.h"

using namespace PelkoProtocol;

// The town server as the chat finds it.
struct ChatServer : testing::Test {
    static constexpr int horn = 679002, rose = 680002, roseForAWeek = 681002;

    // Clears the message first, so nothing of an earlier request slips into this one. The result
    // points into the message and holds until the next ask.
    template <class Request>
    static Request& ask(CSMSG& message, int command) {
        ZeroMessage(message);
        message.stHead.wMsgID = Request::messageId;
        auto& request = message.body<Request>();
        request.bCommand = static_cast<uint8_t>(command);
        return request;
    }
    // The result points into the one response, which the next answer wipes. Whoever needs it
    // longer takes a copy, as speakers does.
    template <class Response>
    const Response& answer() {
        ZeroMessage(*response);
        server::Call call = calling();
        EXPECT_TRUE(server::answer(call));
        return response->body<Response>();
    }
    server::Call calling() {
        return {.request = *request,
                .answer = *response,
                .player = player,
                .now = now,
                .notify = [this](const CSMSG&) { notices++; },
                .tellOthers = [this](uint64_t uid, const CSMSG&) { told.push_back(uid); },
                .later = [this](int, std::function<void(server::Call&)> event) { events.push_back(event); }};
    }
    SpeakerList speakers() {
        ask<Business_Market_Request>(*request, CHAT_SPEAKERS);
        return answer<Business_Market_Response>().stResponseParam.arm<SpeakerFetchRsp>().stSpeakerList;
    }
    int say(GUILD_NEW_CHAT_TYPE type, uint64_t partner = 0) {
        auto& line = ask<GuildCS_Request>(*request, GUILD_CHAT_LINE).stRequest.stChatSysGuildCSReq;
        // The sender is false on purpose: the server has to put in the player's own number, 1.
        line = {.ullFromUid = 666, .bChatSysType = static_cast<uint8_t>(type)};
        if (partner) line.stData.stFriendChat.ullToUid = partner;
        return answer<GuildCS_Response>().iResult;
    }
    int useRose() {
        ask<Business_Market_Request>(*request, CHAT_USE_BUBBLE_PROP)
            .stRequestParam.arm<BubblePropUseReq>()
            .iBubblePropID = roseForAWeek;
        return answer<Business_Market_Response>().wResult;
    }

    server::Player player{"tester", 1};
    std::unique_ptr<CSMSG> request = std::make_unique<CSMSG>(), response = std::make_unique<CSMSG>();
    uint32_t now = 1'772'000'000;
    int notices = 0;
    std::vector<uint64_t> told;
    std::vector<std::function<void(server::Call&)>> events;
};

TEST_F(ChatServer, EachLineForTheWorldCostsASpeaker) {
    EXPECT_EQ(speakers().astSpeakerInfo[0].dwSpeakerNum, 10u);
    for (int i = 0; i < 10; i++) EXPECT_EQ(say(CHAT_WORLD), 0);
    EXPECT_EQ(response->body<GuildCS_Response>().stResponse.stChatSysGuildCSRsp.ullFromUid, 1u)
        << "whoever the request names";
    // The eleventh line finds no speaker left. It is refused, and nobody else hears of it: told
    // stays at 10.
    EXPECT_NE(say(CHAT_WORLD), 0);
    EXPECT_EQ(told.size(), 10u);
    // A day later there are speakers again.
    now += 86400;
    EXPECT_EQ(say(CHAT_WORLD), 0);

    ask<Business_Market_Request>(*request, CHAT_USE_SPEAKER).stRequestParam.arm<SpeakerChangeReq>().iSpeakerID =
        horn;
    EXPECT_EQ(answer<Business_Market_Response>().wResult, 0);
    const int diamonds = attribute(player, server::diamonds);
    for (int i = 0; i < 3; i++) EXPECT_EQ(say(CHAT_WORLD), 0);
    // Two of the three lines use up the horns he had, and the third buys one for 10 diamonds.
    EXPECT_EQ(attribute(player, server::diamonds), diamonds - 10) << "he had two";
    EXPECT_NE(say(CHAT_SYSTEM_NOTICE), 0) << "only the game announces";
}

TEST_F(ChatServer, TheOtherAnswers) {
    constexpr uint64_t ana = 2003;
    EXPECT_EQ(say(CHAT_PRIVATE, ana), 0);
    EXPECT_EQ(told, std::vector{ana}) << "and nobody else";
    // The reply is put off as an event. The test runs it with a call of its own, made after the
    // clock has moved.
    ASSERT_EQ(events.size(), 1u);
    now += 2;
    server::Call later = calling();
    events[0](later);
    EXPECT_EQ(notices, 1);
}

TEST_F(ChatServer, EachBubbleLastsForAWeek) {
    constexpr uint32_t day = 86400;
    // He has no such thing in his warehouse yet.
    EXPECT_NE(useRose(), 0);
    server::Call call = calling();
    server::Warehouse(call).add(roseForAWeek, 2);
    EXPECT_EQ(useRose(), 0);
    EXPECT_EQ(server::Warehouse(call).count(roseForAWeek), 1);
    // Two of the seven days are left. The second use adds seven, so the bubble lasts nine days
    // from here: it is there after 8 and gone after 9.
    now += 5 * day;
    EXPECT_EQ(useRose(), 0);
    // Asked once for all the calls of list, since answer clears the response and leaves the
    // request as it is.
    ask<Business_Market_Request>(*request, CHAT_BUBBLES);
    const auto list = [this] {
        return answer<Business_Market_Response>().stResponseParam.arm<BubbleFetchRsp>().stBubbleList;
    };
    now += 8 * day;
    EXPECT_EQ(list().iUseID, rose) << "what was left of the first one counts, too";
    now += day;
    EXPECT_EQ(list().dwNum, 1u);
    // The bubble in use has run out, so another one takes its place.
    EXPECT_NE(list().iUseID, rose);
}
