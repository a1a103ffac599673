#pragma once

#include "engine/core/Object.h"

struct FashionData;

// The dancing stage.
class StageItemMgr : public engine::Object {
public:
    static StageItemMgr* getInstance();

    void SendSetDancingPasswordRequest(int password);
    void SendDanceRequest(uint64_t owner, int password);  // to dance on that player's stage
    void ShowStagePasswordDialog(bool setMode, int password, uint64_t owner);
    void ShowChangeAvatarSucessfulDialog(const FashionData& outfit, bool show);
    void CloseAllDialogs();

    void addNotify();  // a reminder of a dance that ends
};
