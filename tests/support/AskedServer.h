/*
 * Plays one player against the town server by direct calls. `ask` fills a request, lets the server
 * answer it and hands back the body; what the server puts off is kept in `due` until `wait`
 * reaches its time. The calls work on the same player, clock and pair of messages.
 */
#pragma once

#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <memory>

#include "protocol/Message.h"
#include "server/Attributes.h"
#include "server/Town.h"

// A player of the town server, for whom a test asks as the game does.
struct AskingPlayer {
    virtual ~AskingPlayer() = default;

    // The two messages are used again by the next call, so the returned reference holds its answer
    // only until then. `fill` runs after the command is set and may overwrite it.
    template <class Request, class Response, class Fill>
    Response& ask(int command, Fill&& fill) {
        PelkoProtocol::ZeroMessage(*request);
        PelkoProtocol::ZeroMessage(*response);
        request->stHead.wMsgID = Request::messageId;
        auto& body = request->template body<Request>();
        if constexpr (requires { body.bCommand; }) body.bCommand = static_cast<uint8_t>(command);
        fill(body);
        server::Call call = calling();
        EXPECT_TRUE(server::answer(call));
        return response->template body<Response>();
    }
    // Asks, and returns only the result.
    template <class Request, class Response, class Fill>
    int tries(int command, Fill&& fill) {
        const Response& answered = ask<Request, Response>(command, fill);
        if constexpr (requires { answered.wResult; })
            return answered.wResult;
        else
            return answered.iResult;
    }
    server::Call calling() {
        return {
            .request = *request,
            .answer = *response,
            .player = player,
            .now = now,
            .notify = [this](const PelkoProtocol::CSMSG& notice) { told(notice); },
            .later = [this](int seconds,
                            auto event) { due.emplace(now + static_cast<uint32_t>(seconds), std::move(event)); }};
    }
    // Lets that many seconds pass, with all that happens by itself meanwhile.
    void wait(uint32_t seconds) {
        const uint32_t end = now + seconds;
        // An event may plan another one, so the loop looks for the earliest afresh each time: in a
        // wait of 10, an event at 4 that plans one 5 later sees that run at 9. It is taken out of
        // the map before it runs, and `max` keeps the clock from going back for one that is
        // overdue.
        while (!due.empty() && due.begin()->first <= end) {
            const auto event = due.extract(due.begin());
            now = std::max(now, event.key());
            server::Call call = calling();
            event.mapped()(call);
        }
        now = end;
    }
    virtual void told(const PelkoProtocol::CSMSG&) {}  // before the answer
    int own(int id) {
        server::Call call = calling();
        return server::Belongings(call).count(id);
    }

    uint32_t now = 1'800'000'000;
    server::Player player{"tester", 1};
    std::unique_ptr<PelkoProtocol::CSMSG> request = std::make_unique<PelkoProtocol::CSMSG>(),
                                          response = std::make_unique<PelkoProtocol::CSMSG>();
    // Events of the same second run in the order in which they were planned.
    std::multimap<uint32_t, std::function<void(server::Call&)>> due;  // by time
};

struct AskedServer : testing::Test, AskingPlayer {};
