#include "Classes/framework/Answers.h"

#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/StorageModule/Storage.records.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"

using namespace PelkoProtocol;

namespace {

enum Command { LEVEL = 2, GIFTS = 5 };
constexpr int harmless = 7, known = 8, half = 9;

std::vector<std::string> taken;

const Answers<Storage_Response> answers{
    .rows = {{LEVEL, [](auto& answer) { taken.push_back(std::to_string(answer.stResponseParam.bLevel)); }},
             {GIFTS,
              [](const Storage_Response&, const Asked& asked) {
                  const auto& gift = asked.request<Storage_Request>().stRequestParam.stOpenGiftRequest;
                  taken.push_back(std::to_string(gift.iGiftID) + (asked.isHere() ? " here" : " elsewhere"));
              }}},
    .refused = [](auto& answer, auto&) {
        return answer.wResult == harmless ? Refusal::count
               : answer.wResult == known  ? Refusal::keepQuiet
               : answer.wResult == half   ? Refusal::tellAndCount
                                          : Refusal::tell;
    }};

}  // namespace

struct Answering : PlayerFixture {
    Answering() {
        taken.clear();
        forgetRequests();
    }
    static void take(int command, int result = 0) {
        static CSMSG msg;
        ZeroMessage(msg);
        msg.stHead.wMsgID = Storage_Response::messageId;
        auto& answer = msg.body<Storage_Response>();
        answer.bCommand = static_cast<uint8_t>(command);
        answer.wResult = static_cast<uint16_t>(result);
        answer.stResponseParam.bLevel = 3;
        EXPECT_TRUE(answers.take(&msg));
    }
    static void askForGift(int id) {
        ask<Storage_Request>(
            GIFTS, [id](Storage_Request& request) { request.stRequestParam.stOpenGiftRequest.iGiftID = id; });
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
        taken.clear();
        forgetLogs();
        ProgressManager::GetInstance()->ShowProgress();
        take(LEVEL, result);
        EXPECT_EQ(toldRefusal(result), told) << result;
        EXPECT_EQ(!taken.empty(), counts) << result;
    }
}

TEST_F(Answering, WhatNobodyKnowsIsLogged) {
    take(99);
    EXPECT_TRUE(logged("unknown command 99"));
    EXPECT_TRUE(answers.take(nullptr));
    EXPECT_TRUE(logged("Msg is NULL."));
    EXPECT_TRUE(taken.empty());
}

TEST_F(Answering, EachAnswerKnowsItsRequestAndItsPlace) {
    askForGift(1);
    askForGift(2);
    askForGift(3);
    ask<Storage_Request>(LEVEL);
    take(GIFTS);
    take(GIFTS, 1);  // a refusal answers its request too
    data->setCurrentUid(5);
    take(GIFTS);
    take(GIFTS);  // nobody has asked
    data->setCurrentUid(ownUid);
    take(GIFTS);
    EXPECT_EQ(taken, (std::vector<std::string>{"1 here", "3 elsewhere", "0 elsewhere", "0 here"}));
}

// Or a second press would pay twice.
TEST_F(Answering, TheOverlayWaitsForItsOwnAnswer) {
    askAndWait<Storage_Request>(GIFTS);
    take(LEVEL);
    EXPECT_TRUE(SharedLayers::isWaiting());
    take(GIFTS, 1);
    EXPECT_FALSE(SharedLayers::isWaiting());
    askAndWaitForAny<Storage_Request>(GIFTS, [](auto&) {});
    take(LEVEL);
    EXPECT_FALSE(SharedLayers::isWaiting());
}

TEST_F(Answering, ASecondPressAsksOnlyForSomethingElse) {
    const auto press = [](int gift) {
        askOnce<Storage_Request>(
            GIFTS, [gift](Storage_Request& request) { request.stRequestParam.stOpenGiftRequest.iGiftID = gift; });
    };
    allSent<Storage_Request>();
    press(1);
    press(1);
    EXPECT_EQ(allSent<Storage_Request>().size(), 1u);
    press(2);
    EXPECT_EQ(allSent<Storage_Request>().size(), 1u);
    take(GIFTS);
    press(1);
    EXPECT_EQ(allSent<Storage_Request>().size(), 1u) << "it has been answered";
    press(1);
    run(6);
    press(1);
    EXPECT_EQ(allSent<Storage_Request>().size(), 1u) << "its answer is lost";
}
