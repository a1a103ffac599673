#pragma once

#include "data/Table.h"
#include "data/tables/Levels.records.h"

// What the research centre can find out.
class SciTechConfigData {
public:
    int Load() { return tables::load(subjects_); }
    int getSciTechNum() const { return subjects_.inFileOrder().size(); }
    // The subject at that place in the file; null when the file has fewer.
    const tagSciTech_Client* getSciTechCfgByIdx(int index) const {
        return index >= 0 && index < getSciTechNum() ? &subjects_.inFileOrder()[index] : nullptr;
    }
    const tagSciTech_Client* getSciTechCfgByID(int id) const { return subjects_.find(id); }

private:
    tables::Table<tagSciTech_Client> subjects_;
};
