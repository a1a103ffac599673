#pragma once

#include <gtest/gtest.h>

#include "net/MessageManager.h"
#include "net/MessageManagerProcess.h"

// For tests that play the server themselves, without a connection:
//     tap("btnUpgrade");
//     EXPECT_EQ(sent<Building_Request>().bCommand, 3);
//     answer(Building_Response{...});

// The game's next request of this kind; those before it are passed over. It stands until the next call.
template <class Request>
const Request& sent() {
    static PelkoProtocol::CSMSG message;
    while (GamePlay::MessageManager::GetInstance()->TakeWaiting(message)) {
        if (message.stHead.wMsgID == Request::messageId) return message.body<Request>();
    }
    ADD_FAILURE() << "the game has sent no " << Request::layout.name;
    static const Request none;
    return none;
}

// All that still wait to leave; the others are passed over.
template <class Request>
std::vector<Request> allSent() {
    static PelkoProtocol::CSMSG message;
    std::vector<Request> requests;
    while (GamePlay::MessageManager::GetInstance()->TakeWaiting(message)) {
        if (message.stHead.wMsgID == Request::messageId) requests.push_back(message.body<Request>());
    }
    return requests;
}

// Reaches the game's handlers at once.
template <class Response>
void answer(const Response& body, uint64_t uid = 0) {
    static PelkoProtocol::CSMSG message;
    message.stHead.wMsgID = Response::messageId;
    message.stHead.ullUid = uid;
    message.body<Response>() = body;
    auto* const process = GamePlay::MessageManagerProcess::GetInstance();
    process->PushRecvMsgToQuene(&message);
    while (process->GetHandlingMsgNum()) process->Update();
}
