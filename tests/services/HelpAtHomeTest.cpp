/*
 * Plays a player's requests for help against the server's own code, with no game windows in
 * between. The fixture sends requests by ask and looks into the town itself for what the answers
 * leave out. Time stands in now and moves when a test says so, so the order of waits, supplies and
 * requests decides what has happened.
 */
#include "Classes/funcmodules/HelpModule/Help.records.h"
#include "protocol/ProduceState.h"
#include "protocol/town/Help.records.h"
#include "protocol/town/Produce.records.h"
#include "server/Promises.h"
#include "server/Push.h"
#include "server/Stage.h"
#include "server/Warehouse.h"
#include "tests/support/AskedServer.h"
#include "tests/support/Things.h"

using namespace PelkoProtocol;

struct HelpAtHome : AskedServer {
    // Reads the town afresh, so dwSeq and dwLeftTime are those of the moment. The result of find
    // isn't compared with the end: the player's town must have a mill.
    OneBuildingInfo mill() {
        server::Call call = calling();
        const auto all = server::Town(call).buildings();
        return *std::ranges::find(all, uint32_t{millId}, &OneBuildingInfo::dwID);
    }
    const HelpList& helpers() {
        const uint64_t uid = player.uid();
        return ask<Help_Request, Help_Response>(
                   HELP_FETCH, [uid](Help_Request& body) { body.stRequestParam.stFetchHelp.ullUid = uid; })
            .stResponseParam.stFetchHelp.stHelpList;
    }
    // Serves supply and output alike, since both name the mill through stReadyReq. 0 means that
    // the server agreed.
    uint16_t produce(int command) {
        return ask<Produce_Request, Produce_Response>(
                   command,
                   [this](Produce_Request& body) { body.stRequestCmd.stReadyReq.dwBuildingSeq = mill().dwSeq; })
            .wResult;
    }
    uint16_t accept() {
        return ask<Help_Request, Help_Response>(HELP_ACCEPT,
                                                [this](Help_Request& body) {
                                                    body.stRequestParam.stAcceptHelp = {
                                                        .iBuildingSeq = static_cast<int>(mill().dwSeq),
                                                        .bOperate = ACCEPT_HELP};
                                                })
            .wResult;
    }
    // The clock has to move before the promises are kept, or those that fall due in this span
    // would stay open.
    void wait(uint32_t seconds) {
        now += seconds;
        server::Call call = calling();
        server::keepPromises(call);
    }
};

// The player asks friends for help. They come once a workshop is at work, and its goods are then ready sooner.
TEST_F(HelpAtHome, SavesTime) {
    ask<Beg_Request, Beg_Response>(
        BEG_ASK_FRIENDS, [](Beg_Request& body) { body.stRequestParam.stBegAskToReq.bType = ENROLL_PRODUCE; });
    wait(60);
    EXPECT_EQ(helpers().wNumber, 0);
    wait(50);
    server::Call call = calling();
    server::Warehouse(call).add(wheat, 10);
    produce(PRODUCE_OUTPUT);  // what stood there already
    ASSERT_EQ(produce(PRODUCE_SUPPLY), 0);
    const uint32_t ready = mill().dwLeftTime;
    // The 110 seconds before the supply brought nobody, as the mill stood idle. Ten seconds of
    // work are enough.
    wait(10);
    ASSERT_EQ(helpers().wNumber, 1);
    EXPECT_LT(mill().dwLeftTime, ready);
    EXPECT_EQ(accept(), 0);
    EXPECT_NE(accept(), 0) << "once is enough";
    // Moves the clock without keeping promises. The goods are ready two seconds after the help was
    // accepted.
    now += 2;
    ASSERT_EQ(produce(PRODUCE_OUTPUT), 0);
    EXPECT_EQ(helpers().wNumber, 0);
}

// What the player has written to a friend on the login platform.
TEST_F(HelpAtHome, FollowsAMessage) {
    // Names the wait of the base class, which HelpAtHome::wait hides.
    const auto write = [this](std::string_view text) {
        server::Call call = calling();
        server::friendReads(call, text);
        AskedServer::wait(20);
    };
    const auto danceWith = [this](std::string_view openId) {
        server::Call call = calling();
        return server::friendDances(call, *server::personWithOpenId(openId));
    };
    server::Call call = calling();
    server::Warehouse(call).add(wheat, 10);
    produce(PRODUCE_OUTPUT);
    ASSERT_EQ(produce(PRODUCE_SUPPLY), 0);
    constexpr uint32_t bakery = 530002;
    server::Town town(call);
    // Gives the player a second workshop with a long job, so that a helper at the mill can be due
    // to nothing but the word in the message.
    town.work(*town.add({.dwID = bakery, .wLevel = 1}), STATE_PRODUCING, 9000);
    write("Come and build a town with me!");
    EXPECT_EQ(helpers().wNumber, 0);
    write("Mill: could you lend me a hand there?");
    ASSERT_EQ(helpers().wNumber, 1);
    EXPECT_EQ(helpers().astHelp[0].iBuildingSeq, static_cast<int>(mill().dwSeq)) << "not where it takes longest";
    write("The music is playing. Who will join me on the stage?");
    EXPECT_FALSE(danceWith("ben")) << "who was asked is there";

    // After so many in a day nobody comes by any more.
    for (int i = 0; i < 10; ++i) write("The stage is lit. Dance with me!");
    EXPECT_EQ(server::promised(call, server::Promise::followsCall), 0);
}
