#pragma once

#include "data/Table.h"
#include "data/tables/Social.records.h"

// The questions about two of the city's stars: the player votes for one of them.
class CommunityQuestConfigData {
public:
    int Load() { return tables::load(questions_); }
    const tagCommunityQuestion_Client* GetCommunityQuestCfgByID(int id) const { return questions_.find(id); }

private:
    tables::Table<tagCommunityQuestion_Client> questions_;
};
