/*
 * Loads one table and finds a step by its id; null means no such step.
 */
#pragma once

#include "data/Table.h"
#include "data/tables/Activities.records.h"

// The steps of the tutorial.
class GuideConfigData {
public:
    int Load() { return tables::load(steps_); }
    const tagGuide_Client* getGuideConfigByID(int id) const { return steps_.find(id); }

private:
    tables::Table<tagGuide_Client> steps_;
};
