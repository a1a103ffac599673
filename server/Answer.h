#pragma once

#include <functional>
#include <string_view>

#include "protocol/Letters.h"
#include "protocol/Message.h"
#include "server/Player.h"

namespace PelkoProtocol {

// The results that every answer may have. Each feature has others of its own, with other numbers. `refused` tells
// the player no reason: it is for what a sound client never asks.
inline constexpr uint16_t refused = 1, tooLittleGold = 2, tooFewDiamonds = 3, warehouseIsFull = 4,
                          isDoneAlready = 1801, noMoreToday = 13803, levelIsTooLow = 60001,
                          buildersAreBusy = 60002, isForFriends = 60003, nameIsTaken = 60004, isInTheFleet = 60005,
                          tooFewPrestigePoints = 60006, guildIsFull = 60008, playsAlready = 60009,
                          tooFewHearts = 60010;

}  // namespace PelkoProtocol

namespace server {

// One request on its way to an answer.
struct Call {
    const PelkoProtocol::CSMSG& request;
    // Filled already: the right id, result 0, the request's sub-command, and everything else as constructed.
    PelkoProtocol::CSMSG& answer;
    Player& player;
    uint32_t now;  // seconds since 1970
    // Sends a notice before the answer.
    std::function<void(const PelkoProtocol::CSMSG&)> notify;
    // Sends a notice to another player, if he is connected; uid 0: to everybody else.
    std::function<void(uint64_t uid, const PelkoProtocol::CSMSG&)> tellOthers = [](auto, auto&) {};
    // Calls `event` after that many seconds, if the player is still connected then: for what happens by itself,
    // such as a neighbour who helps or a ship that comes in.
    std::function<void(int seconds, std::function<void(Call&)> event)> later = [](int, auto) {};
    bool isAnswered = true;  // false when nothing is to be sent back

    // Sends a notice with this body before the answer.
    template <class Body>
    void tell(const Body& body) const {
        PelkoProtocol::CSMSG& notice = emptyNotice(Body::messageId);
        notice.body<Body>() = body;
        notify(notice);
    }

private:
    static PelkoProtocol::CSMSG& emptyNotice(uint16_t messageId);
};

inline constexpr int anyCommand = -1;

// A function that answers one kind of request with more than the empty success that every request gets. A
// feature's file lists its own. Each file has a namespace of its own, since several are compiled as one:
//     void diamonds(Call& call, const Loginout_Request& request, Loginout_Response& response) { ... }
//     const Answer answers[] = {{4, diamonds}};
class Answer {
public:
    template <class Request, class Response>
    Answer(int command, void (*function)(Call&, const Request&, Response&)) {
        add(Request::messageId, command, [function](Call& call) {
            function(call, call.request.body<Request>(), call.answer.body<Response>());
        });
    }

    // For requests without an answer of their own.
    template <class Request>
    explicit Answer(void (*function)(Call&, const Request&)) {
        add(Request::messageId, anyCommand,
            [function](Call& call) { function(call, call.request.body<Request>()); });
    }

private:
    static void add(uint16_t messageId, int command, std::function<void(Call&)> function);
};

// Answers the request of `call`. False when nothing is to be sent back.
bool answer(Call& call);

}  // namespace server
