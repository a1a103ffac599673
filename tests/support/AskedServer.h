#pragma once

#include <gtest/gtest.h>

#include <memory>

#include "protocol/Message.h"
#include "server/Attributes.h"
#include "server/Town.h"

// A player of the town server, for whom a test asks as the game does.
struct AskingPlayer {
    virtual ~AskingPlayer() = default;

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
    server::Call calling() {
        return {*request, *response, player, now, [this](const PelkoProtocol::CSMSG& notice) { told(notice); }};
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
};

struct AskedServer : testing::Test, AskingPlayer {};
