#pragma once

#include <algorithm>
#include <vector>

#include "Classes/framework/Requests.h"

// What becomes of a refused answer.
enum class Refusal {
    tell,          // the player reads why
    keepQuiet,     // he needn't
    tellAndCount,  // he reads why, and its body counts like that of an accepted one
    count,
};

inline constexpr int anyCommand = -1;  // the last row, for whatever has none of its own

// The way of every answer: it lifts its waiting overlay, a refusal is told, and what was accepted goes to the
// function of its sub-command. A handler has one table a message:
//
//     const Answers<Car_Response> answers{{
//         {CAR_PARK, [](auto& answer) { ParkingMgr::getInstance()->parked(answer.stParam.stPark); }},
//         {CAR_WASH},  // what it changes comes with a notice
//     }};
//     void ParkingHandler::HanderMessage(const CSMSG* msg) { answers.take(msg); }
//
// A message without sub-commands has the one row 0.
template <class Response>
struct Answers {
    struct Row {
        int command;
        void (*take)(const Response&) = nullptr;
        void (*takeAsked)(const Response&, const Asked&) = nullptr;

        Row(int command) : command(command) {}
        Row(int command, void (*take)(const Response&)) : command(command), take(take) {}
        Row(int command, void (*take)(const Response&, const Asked&)) : command(command), takeAsked(take) {}
    };

    std::vector<Row> rows;
    // Hears of each refusal first, and judges it.
    Refusal (*refused)(const Response&, const Asked&) = nullptr;
    bool isWaitedFor = true;  // or else it leaves the overlay to what is
    bool isShared = false;    // other handlers take the sub-commands that have no row here

    // Whether the message was this one, or none at all.
    bool take(const PelkoProtocol::CSMSG* msg) const;

private:
    static int resultOf(const Response& answer);
};

// --- What doesn't depend on the message.

struct AnswerSteps {
    static bool isMissing(const PelkoProtocol::CSMSG* msg);
    // Lifts the waiting overlay, unless that waits for another answer.
    static void answered(int messageId, int command) {
        ProgressManager::GetInstance()->answered(messageId, command);
    }
    static void tell(int messageId, int result);
    static void logUnknown(int messageId, int command);
};

template <class Response>
int Answers<Response>::resultOf(const Response& answer) {
    if constexpr (requires { answer.wResult; }) return answer.wResult;
    if constexpr (requires { answer.iResult; }) return answer.iResult;
    if constexpr (requires { answer.nResult; }) return answer.nResult;
    if constexpr (requires { answer.dwResult; }) return static_cast<int>(answer.dwResult);
    return 0;
}

template <class Response>
bool Answers<Response>::take(const PelkoProtocol::CSMSG* msg) const {
    if (AnswerSteps::isMissing(msg)) return true;
    if (msg->stHead.wMsgID != Response::messageId) return false;
    const auto& answer = msg->body<Response>();
    const int command = Asked::commandOf(answer);
    const auto row = std::ranges::find_if(
        rows, [command](const Row& row) { return row.command == command || row.command == anyCommand; });
    if (row == rows.end() && isShared) return true;

    const Asked asked = takeRequest(Response::messageId, command);
    if (isWaitedFor) AnswerSteps::answered(Response::messageId, command);
    if (const int result = resultOf(answer)) {
        const Refusal refusal = refused ? refused(answer, asked) : Refusal::tell;
        const bool told = refusal == Refusal::tell || refusal == Refusal::tellAndCount;
        if (told) AnswerSteps::tell(Response::messageId, result);
        if (refusal == Refusal::tell || refusal == Refusal::keepQuiet) return true;
    }
    if (row == rows.end()) {
        AnswerSteps::logUnknown(Response::messageId, command);
    } else if (row->takeAsked) {
        row->takeAsked(answer, asked);
    } else if (row->take) {
        row->take(answer);
    }
    return true;
}
