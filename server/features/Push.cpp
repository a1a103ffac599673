// Pushes to friends' phones: some of those who are called come by.
#include "Classes/funcmodules/PushModule/Push.records.h"

#include <algorithm>
#include <span>

#include "server/Chat.h"
#include "server/Friends.h"
#include "server/Guild.h"
#include "server/Help.h"
#include "server/Parking.h"
#include "server/Payments.records.h"
#include "server/People.h"
#include "server/Promises.h"
#include "server/Today.h"

using namespace PelkoProtocol;

namespace server::push {

constexpr int sendsADay = 5;
constexpr uint32_t pause = 60;

uint16_t sendsLeft(Call& call) {
    return static_cast<uint16_t>(Today(call).left(Daily::pushes, sendsADay));
}

uint32_t pauseLeft(Call& call) {
    const uint32_t next = call.player.state<PushState>().dwNextTime;
    return next > call.now ? next - call.now : 0;
}

void fetch(Call& call, const Push_Request&, Push_Response& response) {
    response.stResponseParam.stPushFetchRsp = {.dwValue = call.player.state<PushState>().dwClosed,
                                               .wLeftSendTimes = sendsLeft(call),
                                               .dwLeftTime = pauseLeft(call)};
}

void set(Call& call, const Push_Request& request, Push_Response& response) {
    const PushSetReq& wish = request.stRequestParam.stPushSetReq;
    uint32_t& closed = call.player.state<PushState>().dwClosed;
    if (wish.bMsgType < 1 || wish.bMsgType > 32) {
        response.wResult = refused;
        return;
    }
    const uint32_t bit = 1u << (wish.bMsgType - 1);
    closed = wish.bRightValue == PUSHRIGHT_ON ? closed & ~bit : closed | bit;
    response.stResponseParam.stPushSetRsp.dwValue = closed;
}

// A person who got a push comes and does what it asks for, if there is something to do, and writes a line to the
// player.
const Promised visits(Promise::followsCall, [](Call& call, uint64_t who, int push) {
    enum { needsHelp = 1, goodMorning = 2, hasRoom = 3 };
    const Person* const person = server::personWithUid(who);
    if (!person) return;
    const char* line = "You called, and here I am. But all is done already!";
    if (push == goodMorning) line = "Good morning to you, too!{1}";
    if (push == needsHelp && server::friendHelps(call, *person))
        line = "You called? I have lent a hand in your town.";
    if (push == hasRoom && server::friendParks(call, *person))
        line = "Thank you for the free place! My car likes it.";
    server::writeToPlayer(call, *person, line);
});

void comeOneByOne(Call& call, const PushListReq& push) {
    constexpr int mostWithTime = 5, untilTheFirst = 15, apart = 10;
    for (int i = 0; i < std::min<int>(push.bNumber, mostWithTime); ++i)
        server::promise(call, untilTheFirst + i * apart, Promise::followsCall, push.uid[i], push.bMsgType);
}

void send(Call& call, const Push_Request& request, Push_Response& response) {
    constexpr int rewardTask = 9;  // the game itself tells the guild of its task, so this push isn't counted
    const PushListReq& push = request.stRequestParam.stPushListReq;
    if (push.bMsgType == rewardTask && server::ownGuild(call)) {
        response.stResponseParam.stPushListRsp = {
            .bMsgType = push.bMsgType, .wLeftSendTimes = sendsLeft(call), .dwLeftTime = pauseLeft(call)};
        return;
    }
    const bool areFriends = std::ranges::all_of(std::span(push.uid, push.bNumber), [&](uint64_t uid) {
        const Person* const person = server::personWithUid(uid);
        return person && server::isFriend(call, *person);
    });
    if (!push.bNumber || !areFriends || !sendsLeft(call) || pauseLeft(call)) {
        response.wResult = refused;
        return;
    }
    Today(call).count(Daily::pushes);
    call.player.state<PushState>().dwNextTime = call.now + pause;
    comeOneByOne(call, push);
    response.stResponseParam.stPushListRsp = {
        .bMsgType = push.bMsgType, .wLeftSendTimes = sendsLeft(call), .dwLeftTime = pause};
}

const Answer answers[] = {{PUSH_FETCH, fetch}, {PUSH_SET, set}, {PUSH_SEND, send}};

}  // namespace server::push
