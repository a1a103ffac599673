#pragma once

#include <algorithm>
#include <map>
#include <vector>

#include "Classes/framework/Requests.h"
#include "engine/core/Log.h"
#include "net/MsgHander.h"

// What follows when the server has refused a request. To accept a refusal is to hand it to the function of its
// sub-command, as if the server had agreed.
enum class Refusal {
    tell,       // the player reads why
    keepQuiet,  // he reads nothing
    tellAndAccept,
    accept,
};

// The command of a row that takes all answers for which no table has a row.
inline constexpr int anyCommand = -1;

// Receives the server's answers and hands each message to the tables that want it.
class AnswerHandler : public GamePlay::MsgHander {
public:
    static AnswerHandler& get();
    void add(int messageId, void (*take)(const PelkoProtocol::CSMSG&));
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override { takers_.at(msg->stHead.wMsgID)(*msg); }

private:
    std::map<int, void (*)(const PelkoProtocol::CSMSG&)> takers_;
};

// The steps of every answer that don't depend on the type of its message.
struct AnswerSteps {
    // Lifts the waiting overlay, unless that waits for another answer.
    static void answered(int messageId, int command, bool isWaitedFor = true) {
        ProgressManager::GetInstance()->answered(messageId, command, isWaitedFor);
    }
    static void tell(int messageId, int result);
};

// What happens with the server's answers of one message type: the waiting overlay is lifted, the player is told of
// a refusal, and what was accepted goes to the function for its sub-command. The file that sends the requests has
// such a table, which stays for as long as the game runs:
//
//     const Answers<Kitbag_Response> answers{{
//         {KITBAG_FETCH, [](auto& answer) { showBag(answer.stResponseParam.stFetchKitbagRsp); }},
//         {KITBAG_DELETE},  // a notice tells what has gone
//     }};
//
// A message without sub-commands has one row, with the command 0. Several features may share a message: each
// command has its row in one of their tables.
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
    struct Registration {
        explicit Registration(const Answers* table) {
            all().push_back(table);
            AnswerHandler::get().add(Response::messageId, takeMessage);
        }
        Registration(const Registration&) = delete;
    };

    std::vector<Row> rows;
    // Called first when the server refuses; decides whether the player reads why. Without this function he does.
    Refusal (*refused)(const Response&, const Asked&) = nullptr;
    // false: lifts the waiting overlay only when `askAndWait` waits for this very answer
    bool isWaitedFor = true;
    // true: its functions know whether an answer is the one that is waited for. A refusal always is.
    bool liftsItself = false;

    Registration registration{this};

private:
    static std::vector<const Answers*>& all() {
        static std::vector<const Answers*> tables;
        return tables;
    }
    static void takeMessage(const PelkoProtocol::CSMSG& msg);
    static int resultOf(const Response& answer);
    void take(const Response& answer, const Row& row) const;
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
void Answers<Response>::takeMessage(const PelkoProtocol::CSMSG& msg) {
    const auto& answer = msg.body<Response>();
    const int command = Asked::commandOf(answer);
    // All tables' own rows come first, because which table is the first one is the linker's choice.
    for (const int wanted : {command, anyCommand}) {
        for (const Answers* table : all()) {
            const auto row = std::ranges::find(table->rows, wanted, &Row::command);
            if (row != table->rows.end()) return table->take(answer, *row);
        }
    }
    // No table wants this answer, but the player may have been waiting for it.
    takeRequest(Response::messageId, command);
    AnswerSteps::answered(Response::messageId, command);
    if (const int result = resultOf(answer)) return AnswerSteps::tell(Response::messageId, result);
    engine::log("Answer %d: unknown command %d", Response::messageId, command);
}

template <class Response>
void Answers<Response>::take(const Response& answer, const Row& row) const {
    const int command = Asked::commandOf(answer);
    const Asked asked = takeRequest(Response::messageId, command);
    const int result = resultOf(answer);
    if (!liftsItself || result) AnswerSteps::answered(Response::messageId, command, isWaitedFor);
    if (result) {
        const Refusal refusal = refused ? refused(answer, asked) : Refusal::tell;
        const bool told = refusal == Refusal::tell || refusal == Refusal::tellAndAccept;
        if (told && !asked.isQuiet()) AnswerSteps::tell(Response::messageId, result);
        if (refusal == Refusal::tell || refusal == Refusal::keepQuiet) return;
    } else {
        asked.granted();
    }
    const Asked::Quietly quietly(asked.isByItself());  // what follows from a quiet answer is quiet, too
    if (row.takeAsked) row.takeAsked(answer, asked);
    if (row.take) row.take(answer);
}
