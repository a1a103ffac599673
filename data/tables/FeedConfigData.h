/*
 * Loads one table and finds a row by its type; a type without a row gives null.
 */
#pragma once

#include "data/Table.h"
#include "data/tables/Texts.records.h"

// What shared messages and invitations say.
class FeedConfigData {
public:
    int Load() { return tables::load(feeds_); }
    const tagFeeds_Client* getCfgByType(int type) const { return feeds_.find(type); }

private:
    tables::Table<tagFeeds_Client> feeds_;
};
