#pragma once

#include "server/Answer.h"
#include "server/Chips.records.h"

namespace server {

// The things that ships and planes find, to be exchanged for others. The player hears of each change.
class Chips {
public:
    explicit Chips(Call& call);
    int count(int id) const;
    void add(int id, int by);

private:
    Call& call_;
    PelkoProtocol::ChipState& state_;
};

}  // namespace server
