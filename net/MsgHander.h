#pragma once

#include <algorithm>
#include <vector>

#include "protocol/Message.h"

namespace GamePlay {

// Reacts to the messages whose ids it lists, once `MessageManagerProcess` has it. A feature needs none of its own:
// it has `Answers` tables (Classes/framework/Answers.h).
class MsgHander {
public:
    virtual ~MsgHander() = default;
    // `msg` is valid only during the call.
    virtual void HanderMessage(const PelkoProtocol::CSMSG* msg) = 0;

    bool IsHander(int id) const { return std::ranges::find(messageIds, id) != messageIds.end(); }

    std::vector<int> messageIds;
};

}  // namespace GamePlay
