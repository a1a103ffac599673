#pragma once

#include "engine/core/Object.h"

struct FashionData;

// The dancing stage.
class StageItemMgr : public engine::Object {
public:
    static StageItemMgr* getInstance();

    void ShowChangeAvatarSucessfulDialog(const FashionData& outfit, bool show);
    void CloseAllDialogs();

    void addNotify();  // a reminder of a dance that ends
};
