#pragma once

#include <gtest/gtest.h>

#include <deque>
#include <vector>

#include "net/MessageManager.h"
#include "net/MessageManagerProcess.h"

// For tests that play the server themselves, without a connection:
//     tap("btnUpgrade");
//     EXPECT_EQ(sent<Building_Request>().bCommand, 3);
//     answer(Building_Response{...});

// The requests that the game wants to send and that no test has looked at yet.
inline std::deque<PelkoProtocol::CSMSG>& unread() {
    static std::deque<PelkoProtocol::CSMSG> messages;
    static PelkoProtocol::CSMSG message;
    while (GamePlay::MessageManager::GetInstance()->TakeWaiting(message)) messages.push_back(message);
    return messages;
}

// Drops the oldest of them. False when there was none.
inline bool takeUnread() {
    const bool any = !unread().empty();
    if (any) unread().pop_front();
    return any;
}

// The newest request of this kind. It and all before it are dropped; the reference is good until the next call.
template <class Request>
const Request& sent() {
    static Request newest;
    auto& messages = unread();
    for (size_t i = messages.size(); i-- > 0;) {
        if (messages[i].stHead.wMsgID != Request::messageId) continue;
        newest = messages[i].template body<Request>();
        messages.erase(messages.begin(), messages.begin() + static_cast<std::ptrdiff_t>(i) + 1);
        return newest;
    }
    ADD_FAILURE() << "the game has sent no " << Request::layout.name;
    return newest = {};
}

// All requests of this kind, in their order. All others are dropped.
template <class Request>
std::vector<Request> allSent() {
    std::vector<Request> requests;
    for (auto& message : unread()) {
        if (message.stHead.wMsgID == Request::messageId) requests.push_back(message.template body<Request>());
    }
    unread().clear();
    return requests;
}

// Gives an answer to the game, whose handlers get it at once.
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
