#pragma once

#include "data/Table.h"
#include "data/tables/Texts.records.h"

// What the player reads when the server refuses something.
class ErrnoConfigData {
public:
    int Load() { return tables::load(messages_); }
    const tagErrnoConfig_Client* getErrnoConfigByID(int code) const { return messages_.need(code); }

private:
    tables::Table<tagErrnoConfig_Client> messages_;
};
