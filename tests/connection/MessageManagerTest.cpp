/*
 * Runs the game's message layer against a town server, with both halves of the layer moved by
 * hand. A request goes into the manager's queue, a pass of the network sends it and fetches
 * answers into a second queue, and a frame of the game hands an answer to its handlers. The
 * fixture notes what the server was asked, what the handlers heard and which end the player was
 * told. Since nothing moves by itself, the tests can stop between any two of these steps.
 */
#include "net/MessageManager.h"

#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/player/UserData.h"
#include "engine/core/Log.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "net/MessageManagerProcess.h"
#include "net/NetworkThread.h"
#include "protocol/login/Login.records.h"
#include "protocol/login/Post.records.h"
#include "server/Partner.h"
#include "tests/connection/Peer.h"
#include "tests/support/Wire.h"

using namespace PelkoProtocol;
using namespace GamePlay;
using server::Fault;

namespace {

// Handlers stay registered as long as the process, so that all tests share this one.
struct Everything : MsgHander {
    Everything() {
        // It asks for the ids 1 to 155, so whatever arrives in that range is noted in its order.
        for (int id = 1; id < 156; ++id) messageIds.push_back(id);
    }
    void HanderMessage(const CSMSG* msg) override {
        answered.push_back(msg->stHead.wMsgID);
        // Copied, so that a test can read it after the message is gone. A later login answer
        // replaces it.
        if (msg->stHead.wMsgID == Loginout_Response::messageId) login = msg->body<Loginout_Response>();
    }
    std::vector<int> answered;
    Loginout_Response login;
};

// The game's message layer and a town server in one thread.
class Messages : public testing::Test {
protected:
    Messages() {
        engine::setLogListener([](engine::LogKind, std::string_view) {});
        // The handler outlives each test, so its list is cleared here. Inserting it again doesn't
        // make it hear twice, as the dispatch test shows.
        static Everything everything;
        handler = &everything;
        handler->answered.clear();
        MessageManagerProcess::GetInstance()->InsertHander(handler);

        engine::Files& files = engine::Files::get();
        // The server's port is known only now. The file must be written and the search path set
        // before ConfigMgr reads it, else the game would look for its server elsewhere.
        server::writeServerConfig(files.writablePath(), peer.server.port());
        files.setSearchPaths({files.writablePath()});
        ConfigMgr::GetInstance()->GenerateServerConfig();
        DataManager& player = *DataManager::getInstance();
        player.openId = "player";
        player.accessToken = player.secondToken = "token";
        peer.server.listen([this](const CSMSG& request) { asked.push_back(request.stHead.wMsgID); });
        // The manager outlives the fixture, and these functions point into the fixture. So the
        // destructor has to replace them.
        manager.tellOfEnd = [this](NET_ERROR_TYPE why) { end = why; };
        manager.offerReconnect = [this] { isReconnectOffered = true; };
    }
    ~Messages() override {
        // First, while the peer still exists and the old functions may still be called.
        manager.DisConnect(false);
        manager.tellOfEnd = [](auto) {};
        manager.offerReconnect = [] {};
        engine::setLogListener(nullptr);
    }

    template <class Request>
    void ask() {
        manager.Ask<Request>();
    }
    void ask(LOGINOUT_CMD command) {
        manager.Ask<Loginout_Request>([&](Loginout_Request& request) { request.bCommand = command; });
    }

    // Passes of the network thread.
    void pass(int count = 1) {
        for (; count; --count) manager.Update(50);
    }
    void frame(int count = 1) {
        // Each frame hands out one message at most, so a test needs as many frames as it expects
        // answers.
        for (; count; --count) MessageManagerProcess::GetInstance()->Update();
    }
    void connect() {
        // This only notes the wish. The connection is made in the next pass.
        manager.OpenConnect(PLATFORM_LUMO);
        pass();
        ASSERT_TRUE(manager.IsConnected());
    }
    std::vector<int> answered() const { return handler->answered; }

    // The constructor needs its port, and it must still be there when the destructor disconnects.
    Peer peer;
    MessageManager& manager = *MessageManager::GetInstance();
    Everything* handler;
    std::vector<int> asked;
    std::optional<NET_ERROR_TYPE> end;  // as the game was told of it
    bool isReconnectOffered = false;
};

}  // namespace

TEST_F(Messages, EveryPlatformLogsInAndSeesTheTown) {
    for (const auto platform : {PLATFORM_SOREL, PLATFORM_LUMO, PLATFORM_GUEST}) {
        handler->answered.clear();
        manager.OpenConnect(platform);
        // Asked before there is a connection: both requests wait in the queue until the passes
        // have connected and can send them.
        ask(LOGINOUT_LOGIN);
        ask(LOGINOUT_TOWN);
        pass(2);
        frame();
        ASSERT_EQ(answered(), std::vector{4}) << platform;
        EXPECT_EQ(handler->login.stLoginoutResponseParam.stLoginResponse.stBaseInfo.m_aiExpandValue[6], 1);
        // More frames than messages, to see that nothing else comes. The notice of the stage
        // arrives before the answer with the town.
        frame(5);
        constexpr int stage = ViewInfo_Notify::messageId;
        ASSERT_EQ(answered(), (std::vector{4, stage, 4}));
        const auto& town = handler->login.stLoginoutResponseParam.stGetBldInfoResponse.stLoveAndBuildingAllInfo;
        EXPECT_EQ(town.stBuildingAllInfo.stBuildingInfo.astOneBuildingInfo[0].dwID, 510001u);
    }
}

TEST_F(Messages, TheTemplateBeginsEmptyButForThePlayer) {
    UserData::g_UserId = 7;
    CSMSG* msg = manager.GetSendPkg();
    msg->stHead.wMsgID = Heartbeat_Request::messageId;
    // Leaves a trace in the head and in the body, which the next call must wipe out. The same
    // object is given out each time, so what one caller leaves would reach the next.
    msg->body<Heartbeat_Request>().bReserve = 9;
    EXPECT_EQ(manager.GetSendPkg(), msg);
    EXPECT_EQ(msg->stHead.wMsgID, 0);
    EXPECT_EQ(msg->stHead.wVersion, 832);
    EXPECT_EQ(msg->stHead.ullUid, 7u);
    EXPECT_EQ(msg->stBody.room[0], 0);
    // The user's number is global, and later tests would send it along.
    UserData::g_UserId = 0;
}

TEST_F(Messages, EachConnectionHasItsOwnRequests) {
    manager.OpenNoticeConnect();
    // A heartbeat belongs to the game's connection. The notice server never hears it, and only the
    // two requests for posts arrive.
    ask<Heartbeat_Request>();
    ask<Post_Request>();
    ask<Post_Request>();
    pass(2);
    EXPECT_EQ(asked, (std::vector{83, 83}));
    frame(3);
    EXPECT_EQ(answered(), (std::vector{84, 84}));

    connect();
    ask<Post_Request>();
    ask<Heartbeat_Request>();
    pass(2);
    // The one new entry is the heartbeat asked for after the connect. The post request isn't sent
    // on this connection.
    EXPECT_EQ(asked, (std::vector{83, 83, 1})) << "what waited at the notice server is gone";
}

TEST_F(Messages, FailedConnectsTellThePlayerWhy) {
    // The server's reason decides what the player reads: 8 speaks of his token, 10001 of a full
    // server like the queue does, and another reason is just an error.
    const struct {
        Fault fault;
        uint32_t reason;
        NET_ERROR_TYPE kind;
    } cases[] = {{Fault::stop, 8, NET_ERROR_TOKEN},
                 {Fault::stop, 9, NET_ERROR_OTHER},
                 {Fault::stop, 10001, NET_ERROR_BUSY},
                 {Fault::wait, 0, NET_ERROR_BUSY},
                 {Fault::close, 0, NET_ERROR_OTHER}};
    for (const auto& expected : cases) {
        peer.server.provoke(expected.fault, expected.reason);
        manager.OpenConnect(PLATFORM_LUMO);
        pass();
        EXPECT_FALSE(manager.IsConnected());
        EXPECT_EQ(end, expected.kind) << expected.reason;
        // Else the next case could pass with the end of this one.
        end.reset();
    }
    peer.server.provoke(Fault::close);
    manager.OpenNoticeConnect();
    pass(2);
    EXPECT_FALSE(end) << "the game goes on without notices";
}

TEST_F(Messages, TooManyAtOnceWaitAtTheServer) {
    constexpr int count = 300;
    connect();
    for (int i = 0; i < count; ++i) ask<Heartbeat_Request>();
    // No frame runs in between, so answers pile up until the layer takes no more. That must not
    // count as a lost link.
    pass(10);
    EXPECT_TRUE(manager.IsConnected());
    // The first round of frames makes room and the passes fetch the rest, which the second round
    // hands out.
    for (int i = 0; i < 2; ++i) frame(count), pass(10);
    EXPECT_EQ(answered().size(), count);
    EXPECT_FALSE(end);
}

TEST_F(Messages, TheEndIsToldAfterTheLastAnswer) {
    connect();
    for (int i = 0; i < 3; ++i) ask<Heartbeat_Request>();
    pass();
    // The server answers all three now, before the fault is set, so that the fourth request is the
    // one that ends the connection.
    peer.server.step(0);
    peer.server.provoke(Fault::close);
    ask<Heartbeat_Request>();
    pass(3);
    EXPECT_FALSE(manager.IsConnected());
    frame(2);
    // The link is gone, but one of three answers still waits for its frame. A pass must keep quiet
    // about the end until that is handed out.
    pass();
    EXPECT_FALSE(end);
    frame();
    pass();
    EXPECT_EQ(answered(), (std::vector{2, 2, 2}));
    EXPECT_EQ(end, NET_ERROR_OTHER);
}

TEST_F(Messages, TheNoticeServerMayGoAtAnyTime) {
    for (const Fault fault : {Fault::close, Fault::reset}) {
        manager.OpenNoticeConnect();
        ask<Post_Request>();
        peer.server.provoke(fault);
        pass(5);
        EXPECT_FALSE(manager.IsConnected());
        EXPECT_FALSE(end);
    }
}

TEST_F(Messages, TheEndDoesNotWaitForAConnect) {
    using namespace std::chrono_literals;
    // With no one to run the server, the connect waits inside the pass, which therefore needs a
    // thread of its own.
    lyndapi_net_share_thread(nullptr);  // the server keeps silent
    manager.OpenConnect(PLATFORM_LUMO);
    std::jthread network([this] { pass(); });
    // Time for the other thread to get into the connect.
    std::this_thread::sleep_for(200ms);
    const auto start = std::chrono::steady_clock::now();
    manager.DisConnect(false);
    EXPECT_LT(std::chrono::steady_clock::now() - start, 3s);
    // Joined before `end` is read, since that thread could write it.
    network.join();
    EXPECT_FALSE(end) << "nothing was interrupted";
}

TEST_F(Messages, WhatStillWaitsIsDroppedAndTold) {
    connect();
    peer.server.provoke(Fault::close);
    ask<Heartbeat_Request>();
    pass();
    // The server has closed by now, so this request can't be sent any more and the player has to
    // be told.
    ask(LOGINOUT_TOWN);
    pass();
    EXPECT_EQ(end, NET_ERROR_OTHER) << "a request was lost";
    connect();
    pass(2);
    // The heartbeat from before is all the server heard. The town request doesn't come back on the
    // new connection.
    EXPECT_EQ(asked, std::vector{1});
}

TEST_F(Messages, ALostLinkIsOfferedAnewAndWorksAgain) {
    connect();
    peer.server.provoke(Fault::reset);
    ask<Heartbeat_Request>();
    pass(3);
    EXPECT_FALSE(manager.IsConnected());
    EXPECT_FALSE(end);
    // A reset counts as a broken link and leads to an offer. A plain close, as in the test before,
    // ends the game's connection with an error.
    EXPECT_TRUE(isReconnectOffered) << "the player decides";
    ask(LOGINOUT_TOWN);
    pass();
    connect();
    ask<Heartbeat_Request>();
    pass(2);
    frame(5);
    // One heartbeat from each connection. What was asked in between isn't sent later.
    EXPECT_EQ(asked, (std::vector{1, 1}));
    EXPECT_EQ(answered(), std::vector{2});
}

// A server that reads slowly makes the socket take messages in part.
TEST_F(Messages, NoRequestIsSentTwice) {
    constexpr int count = 700;
    std::vector<int> heard;
    peer.server.listen(
        [&](const CSMSG& request) { heard.push_back(request.body<Post_Response>().astPostList[0].iType); });
    connect();
    // From here on the server reads only when the test steps it, so the socket fills up.
    lyndapi_net_share_thread(nullptr);
    for (int i = 0; i < count; ++i) {
        manager.Ask<Post_Response>([&](Post_Response& longest) {
            longest.bNumber = 6;
            // The number by which the order is checked at the end.
            longest.astPostList[0].iType = i;
            for (GamePost& post : longest.astPostList) {
                // Never zero, so that the text keeps its full length, and random, so that it could
                // hardly be made shorter.
                for (char& letter : post.szNoticeContent) letter = static_cast<char>(1 + std::rand() % 255);
            }
        });
    }
    pass(3);
    ASSERT_TRUE(heard.empty());
    // Ten steps of the server to one pass. The limit of 3000 ends the test if something gets lost.
    for (int i = 0; i < 3000 && heard.size() < count; ++i) {
        peer.server.step(0);
        if (i % 10 == 0) pass();
    }
    ASSERT_EQ(heard.size(), count);
    // Looks for a number that isn't smaller than the next. 4, 4 would be a message sent twice and
    // 5, 4 a wrong order.
    EXPECT_EQ(std::ranges::adjacent_find(heard, std::greater_equal{}), heard.end()) << "each once, in their order";
}

// The network's thread rests between its passes. A request or an answer wakes it at once.
TEST_F(Messages, NewsEndTheNetworksRest) {
    // True when the whole time went by, false when something woke the thread earlier.
    const auto rests = [](int mostMs) {
        const auto start = std::chrono::steady_clock::now();
        RestUntilNews(mostMs);
        return std::chrono::steady_clock::now() - start >= std::chrono::milliseconds(mostMs);
    };
    constexpr int aMoment = 20, minute = 60'000;
    connect();
    // Takes up the signal left from connecting, which would otherwise end the next rest at once.
    rests(0);  // that rang
    EXPECT_TRUE(rests(aMoment));
    ask<Heartbeat_Request>();
    // The request has rung, so the minute isn't waited for.
    EXPECT_FALSE(rests(minute));
    pass();
    EXPECT_TRUE(rests(aMoment));
    // Now the answer lies in the socket, and that too must end the rest.
    peer.server.step(0);
    EXPECT_FALSE(rests(minute));
    pass();
    EXPECT_TRUE(rests(aMoment)) << "the answer is taken";
    frame();
    EXPECT_EQ(answered(), std::vector{2});
}

// Without a window the pass comes after every third frame.
TEST_F(Messages, FramesDriveTheNetworkToo) {
    StartNetworkThread();
    // A second start must not change the rhythm.
    StartNetworkThread();
    manager.OpenConnect(PLATFORM_LUMO);
    ask<Heartbeat_Request>();
    // Two frames bring no pass yet, the next two bring the one that connects, and three more the
    // one that sends the heartbeat.
    engine::stepFrames(2);
    EXPECT_FALSE(manager.IsConnected());
    engine::stepFrames(2);
    EXPECT_TRUE(manager.IsConnected());
    engine::stepFrames(3);
    frame();
    EXPECT_EQ(answered(), std::vector{2});
}

// Tests without a connection read requests with `sent`, and play the server with `answer`.
TEST_F(Messages, ATestCanPlayTheServer) {
    ask<Heartbeat_Request>();
    ask(LOGINOUT_TOWN);
    // Found by its type, though the heartbeat was asked for earlier.
    EXPECT_EQ(sent<Loginout_Request>().bCommand, LOGINOUT_TOWN);
    Loginout_Response town;
    town.bCommand = LOGINOUT_TOWN;
    answer(town);
    EXPECT_EQ(handler->login.bCommand, LOGINOUT_TOWN);
}

TEST(Dispatch, GoesToAllWhoWantIt) {
    struct Handler : MsgHander {
        explicit Handler(std::vector<int> ids) { messageIds = std::move(ids); }
        void HanderMessage(const CSMSG* msg) override { heard.push_back(msg->stHead.wMsgID); }
        std::vector<int> heard;
    };
    // Static because the process keeps pointers to its handlers after this test. Both want 16, and
    // 98 and 118 have one listener each.
    static Handler attributes({16, 118}), stage({98, 16});
    attributes.heard.clear(), stage.heard.clear();
    MessageManagerProcess& process = *MessageManagerProcess::GetInstance();
    // The first goes in twice and must still hear each message once.
    for (Handler* handler : {&attributes, &stage, &attributes}) process.InsertHander(handler);

    auto message = std::make_unique<CSMSG>();
    process.Update();
    for (const int id : {98, 16, 5, 118}) {
        // One message is changed and pushed again and again, so the queue has to hold copies.
        message->stHead.wMsgID = id;
        process.PushRecvMsgToQuene(message.get());
    }
    process.Update();
    // One update hands out only the 98, which this handler doesn't want.
    EXPECT_TRUE(attributes.heard.empty());
    // More updates than the three messages left. The 5, which has no handler, is passed over.
    for (int i = 0; i < 5; ++i) process.Update();
    EXPECT_EQ(attributes.heard, (std::vector{16, 118}));
    EXPECT_EQ(stage.heard, (std::vector{98, 16}));

    process.PushRecvMsgToQuene(message.get());
    process.ClearRecvQueue();
    EXPECT_EQ(process.GetHandlingMsgNum(), 0u);
}
