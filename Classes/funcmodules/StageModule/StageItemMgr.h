#pragma once

#include "engine/core/Object.h"

// The dancing stage.
class StageItemMgr : public engine::Object {
public:
    static StageItemMgr* getInstance();

    void CloseAllDialogs();

    void addNotify();  // a reminder of a dance that ends
};
