/*
 * Feeds answers in as if the server had sent them and checks which rows they reach, which refusals
 * the player is told of, and which request each answer belongs to. The tables register rows by
 * message and command, and those rows write into one shared list that every test starts with
 * empty. Requests are remembered between calls, so they are forgotten before each test as well.
 */
#include "Classes/framework/Answers.h"

#include "Classes/funcmodules/MapItemModule/parking/Car.records.h"
#include "Classes/innergame/mall/MallMessages.records.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"

using namespace PelkoProtocol;

namespace {

enum Command { LEVEL = 99, GIFTS = MALL_RESERVED };  // the game has no rows for them
constexpr int harmless = 7, known = 8, half = 9;

std::vector<std::string> taken;

const Answers<Mall_Response> answers{
    .rows = {{LEVEL, [](auto&) { taken.push_back("level"); }},
             {GIFTS,
              [](const Mall_Response&, const Asked& asked) {
                  // The request that this answer belongs to; if nobody has asked, the field reads
                  // 0.
                  const int gift = asked.request<Mall_Request>().stParam.bOpen;
                  taken.push_back(std::to_string(gift) + (asked.isHere() ? " here" : " elsewhere"));
              }}},
    .refused = [](auto& answer, auto&) {
        // Judges the result alone: 7 passes silently, 8 stops silently, 9 is told and still
        // reaches the row, and other refusals are told and stop.
        return answer.iResult == harmless ? Refusal::accept
               : answer.iResult == known  ? Refusal::keepQuiet
               : answer.iResult == half   ? Refusal::tellAndAccept
                                          : Refusal::tell;
    }};

// The game has a row for all of these, in a table that was there before.
constexpr int newGift = 99;
const Answers<Car_Notify> carNotices{{{newGift, [](auto&) { taken.push_back("car"); }}}};

}  // namespace

struct Answering : PlayerFixture {
    Answering() {
        taken.clear();
        forgetRequests();
    }
    static void take(int command, int result = 0) {
        Mall_Response response;
        response.bCommand = static_cast<uint8_t>(command);
        response.iResult = result;
        answer(response);
    }
    static void askForGift(uint8_t id) {
        ask<Mall_Request>(GIFTS, [id](Mall_Request& request) { request.stParam.bOpen = id; });
    }
    bool toldRefusal(int result) { return logged("error id is " + std::to_string(result)); }
};

TEST_F(Answering, RefusalsAreJudgedByTheirResult) {
    struct {
        int result;
        bool told, counts;
    } const cases[] = {
        {0, false, true}, {1, true, false}, {harmless, false, true}, {known, false, false}, {half, true, true}};
    for (const auto& [result, told, counts] : cases) {
        // Otherwise the note left by result 0 would make result 1 look accepted.
        taken.clear();
        forgetLogs();
        ProgressManager::GetInstance()->ShowProgress();
        take(LEVEL, result);
        EXPECT_EQ(toldRefusal(result), told) << result;
        EXPECT_EQ(!taken.empty(), counts) << result;
    }
}

TEST_F(Answering, WhatNobodyKnowsIsLogged) {
    askAndWait<Mall_Request>(98);
    take(98);
    EXPECT_TRUE(logged("unknown command 98"));
    // An answer without a row must still end the waiting that its request began.
    EXPECT_FALSE(SharedLayers::isWaiting()) << "the player may go on";
    EXPECT_TRUE(taken.empty());
}

TEST_F(Answering, EachAnswerKnowsItsRequestAndItsPlace) {
    askForGift(1);
    askForGift(2);
    askForGift(3);
    ask<Mall_Request>(LEVEL);
    take(GIFTS);
    take(GIFTS, 1);  // a refusal answers its request too
    data->setCurrentUid(5);
    take(GIFTS);
    take(GIFTS);  // nobody has asked
    data->setCurrentUid(ownUid);
    take(GIFTS);
    // Requests are answered in the order they were sent, each command for itself. The refusal uses
    // up gift 2 without reaching the row, and gift 3 was asked for in another place than the
    // current one. The last two have no request left, so only the current town decides.
    EXPECT_EQ(taken, (std::vector<std::string>{"1 here", "3 elsewhere", "0 elsewhere", "0 here"}));
}

TEST_F(Answering, ARowOfItsOwnComesBeforeOneForAll) {
    answer(Car_Notify{.bCommand = newGift});
    EXPECT_EQ(taken, std::vector<std::string>{"car"});
}

// Until the answer to a request comes, an overlay keeps the player from pressing again, and so from paying twice.
TEST_F(Answering, TheOverlayWaitsForItsOwnAnswer) {
    askAndWait<Mall_Request>(GIFTS);
    take(LEVEL);
    EXPECT_TRUE(SharedLayers::isWaiting());
    // Even a refusal lifts the overlay, while the answer to another command did not.
    take(GIFTS, 1);
    EXPECT_FALSE(SharedLayers::isWaiting());
    askAndWaitForAny<Mall_Request>(GIFTS, [](auto&) {});
    take(LEVEL);
    EXPECT_FALSE(SharedLayers::isWaiting());
}

TEST_F(Answering, ASecondPressAsksOnlyForSomethingElse) {
    const auto press = [](uint8_t gift) {
        askOnce<Mall_Request>(GIFTS, [gift](Mall_Request& request) { request.stParam.bOpen = gift; });
    };
    // Each call hands over what was sent since the last one, so this empties the list.
    allSent<Mall_Request>();
    press(1);
    press(1);
    EXPECT_EQ(allSent<Mall_Request>().size(), 1u);
    press(2);
    EXPECT_EQ(allSent<Mall_Request>().size(), 1u);
    // Answers the oldest open request, that for gift 1, which may then be asked for again.
    take(GIFTS);
    press(1);
    EXPECT_EQ(allSent<Mall_Request>().size(), 1u) << "it has been answered";
    press(1);
    // After this long an unanswered request no longer holds back the same press.
    run(6);
    press(1);
    EXPECT_EQ(allSent<Mall_Request>().size(), 1u) << "its answer is lost";
}
