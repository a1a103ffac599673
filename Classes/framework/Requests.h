#pragma once

#include <algorithm>
#include <cstring>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "Classes/funcmodules/ProgressModule/ProgressManager.h"
#include "engine/core/Object.h"
#include "engine/device/Clock.h"
#include "net/MessageManager.h"
#include "protocol/Letters.h"

class AbstractDialog;

// Who plays, and whose town, mall or stand is on the screen. Code that runs later, such as a callback, keeps a
// copy and compares it:
//     if (place != Place::shown()) return;
struct Place {
    uint64_t player = 0, owner = 0;
    int scene = 0, mall = 0;

    static Place shown();
    bool operator==(const Place&) const = default;
};

// The request that an answer belongs to, and where the player was when he sent it. For an answer that nobody asked
// for, the request is empty.
class Asked {
public:
    Asked() = default;
    template <class Request>
    explicit Asked(const Request& request)
        : messageId_(Request::messageId),
          command_(commandOf(request)),
          request_(std::make_shared<const Request>(request)),
          packed_([](const void* sent) { return packed(*static_cast<const Request*>(sent)); }) {}

    template <class Request>
    const Request& request() const {
        static const Request none;
        return messageId_ == Request::messageId ? *static_cast<const Request*>(request_.get()) : none;
    }
    // Whether the player is still where he asked, so that the answer may show there. An answer that nobody asked
    // for is about the player's own things, so for that he has to be at home.
    bool isHere() const;
    const Place& place() const { return place_; }

    bool isFor(int messageId, int command) const { return messageId_ == messageId && command_ == command; }
    bool isFresh(int64_t patience = 5000) const;  // ms
    // Whether this request, sent a moment ago, asks for the same as `other`: the player has pressed twice.
    template <class Request>
    bool repeats(const Request& other) const {
        return isFor(Request::messageId, commandOf(other)) && isFresh() && isHere() &&
               packed(request<Request>()) == packed(other);
    }

    // Its answer has come, and the player got what he wanted. He isn't to read why the same wish is refused that
    // he has sent again meanwhile.
    void granted() const;

    // While one lives, requests are sent without the player's doing: he doesn't wait for their answers, nor read
    // why one was refused.
    struct Quietly {
        explicit Quietly(bool isQuiet = true) : isQuiet(isQuiet) { quiet_ += isQuiet; }
        ~Quietly() { quiet_ -= isQuiet; }
        const bool isQuiet;
    };
    static bool areQuiet() { return quiet_ > 0; }
    bool isQuiet() const { return isByItself_ || isGranted_; }
    bool isByItself() const { return isByItself_; }  // sent while a `Quietly` lived

    template <class Message>
    static int commandOf(const Message& message) {
        if constexpr (requires { message.bCommand; }) return message.bCommand;
        return 0;
    }

    // The player waits for the answer in the window in front. When none will come, it hears of it, or, if it has
    // closed since, the one behind it, where he would press again. Not while a `FromNoWindow` lives: then the game
    // asks for what no window has wished.
    struct FromNoWindow {
        FromNoWindow() { ++fromNoWindow_; }
        ~FromNoWindow() { --fromNoWindow_; }
    };
    void noteWindows();
    void tellWindow() const;

private:
    template <class Request>
    static std::string packed(const Request& request) {
        std::string bytes(1024, 0);
        uint32_t used = 0;
        request.pack(bytes.data(), static_cast<uint32_t>(bytes.size()), &used);
        bytes.resize(used);
        return bytes;
    }

    static inline int quiet_ = 0, fromNoWindow_ = 0;

    int messageId_ = 0, command_ = 0;
    std::shared_ptr<const void> request_;
    std::vector<engine::Weak<AbstractDialog>> windows_;  // the last one was in front
    std::string (*packed_)(const void*) = nullptr;
    Place place_ = Place::shown();
    int64_t time_ = engine::Clock::steady();
    bool isByItself_ = areQuiet(), isGranted_ = false;
};

void rememberRequest(Asked asked);
// Finds the oldest request that this answer can belong to, and forgets it. Answers come in the order of their
// requests, and an answer's message id is its request's plus one.
Asked takeRequest(int answerId, int command);
std::span<const Asked> unanswered();
// Called at a login: what was asked before it will never be answered.
void forgetRequests();

// Sends a request: `fill` gets it with its sub-command.
template <class Request, class Fill>
void ask(int command, Fill&& fill) {
    GamePlay::MessageManager::GetInstance()->Ask<Request>([&](Request& request) {
        request.bCommand = static_cast<uint8_t>(command);
        fill(request);
        rememberRequest(Asked(request));
    });
}
template <class Request>
void ask(int command) {
    ask<Request>(command, [](Request&) {});
}

// Sends a request unless the same one was just sent: a second press before the answer does nothing. For buttons
// after which the player can go on at once, without the wait of `askAndWait`.
template <class Request, class Fill>
void askOnce(int command, Fill&& fill) {
    Request request;
    std::memset(static_cast<void*>(&request), 0, sizeof request);
    request.bCommand = static_cast<uint8_t>(command);
    fill(request);
    const auto isSame = [&](const Asked& asked) { return asked.repeats(request); };
    if (std::ranges::none_of(unanswered(), isSame)) ask<Request>(command, [&](Request& sent) { sent = request; });
}
template <class Request>
void askOnce(int command) {
    askOnce<Request>(command, [](Request&) {});
}

// Lets the player press nothing until the answer to the last request comes.
void waitForAnswer(int answerId, int command);

// Sends a request and lets the player press nothing until its answer comes.
template <class Request, class Fill>
void askAndWait(int command, Fill&& fill) {
    ask<Request>(command, fill);
    if (!Asked::areQuiet()) waitForAnswer(Request::messageId + 1, command);
}
template <class Request>
void askAndWait(int command) {
    askAndWait<Request>(command, [](Request&) {});
}

// Like `askAndWait`, for a request whose answer comes under another sub-command.
template <class Request, class Fill>
void askAndWaitForAny(int command, Fill&& fill) {
    ask<Request>(command, fill);
    ProgressManager::GetInstance()->ShowProgress();
}
