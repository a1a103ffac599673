#pragma once

#include "protocol/IDStorage.records.h"
#include "server/Answer.h"

namespace server {

// What ships have found, and what can be exchanged for it.
class Finds {
public:
    explicit Finds(Call& call);

    int count(int id) const;
    void add(int id, int count);  // or takes away; the player hears of it

private:
    Call& call_;
    PelkoProtocol::FetchIDStorageRsp& contents_;
};

// Whatever it is: money, goods, finds, ships or parts for them. The player hears of it.
void give(Call& call, int id, int count);
// Of money, goods and finds.
int heldOf(Call& call, int id);

}  // namespace server
