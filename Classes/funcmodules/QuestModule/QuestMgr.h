#pragma once

#include "engine/core/Object.h"

// The player's quests, and rewards for spending.
class QuestMgr : public engine::Object {
public:
    static QuestMgr* GetInstance();

    void SendDiscountFetchRequest();
    void SetBackOrForgroundTime(bool toBackground);
};
