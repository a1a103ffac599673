#pragma once

#include "Classes/framework/IModuleMgr.h"

class GuildItemMgr : public IModuleMgr {
public:
    static GuildItemMgr* GetInstance();
    int GetModuleType() override { return GuildItemModule; }
    bool ResetModuleData() override;

    // The money tree: whether it can be watered, and whether it has a red packet for the player.
    bool CanWatering();
    bool CanGetHongBao();

    bool getBoardEffectTag();  // whether the guild board is to shine

    // The guild scene's people, their tree and what they do.
    void InitEvent();
    void RemoveAllEvent();
    void InitAllGuildItem();
    void RemoveAllGuildItem();
};
