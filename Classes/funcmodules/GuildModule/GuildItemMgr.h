#pragma once

#include "Classes/framework/IModuleMgr.h"

// What the menu of a figure offers.
enum PeopleMenuOp { PEOPLE_CLOSE = 0, PEOPLE_FLOWERS = 1, PEOPLE_INFORMATION = 2, PEOPLE_ADD_FRIEND = 3 };

class GuildItemMgr : public IModuleMgr {
public:
    static GuildItemMgr* GetInstance();
    int GetModuleType() override { return GuildItemModule; }
    bool ResetModuleData() override;

    // The money tree: whether it can be watered, and whether it has a red packet for the player.
    bool CanWatering();
    bool CanGetHongBao();

    bool getBoardEffectTag();  // whether the guild board is to shine
    void setBoardEffectTag(bool shines);

    void DoPeopleOperation(PeopleMenuOp operation, uint64_t uid);
    // Two figures play an action of the avatar that both wear.
    void SendActionApplyGuildCSReq(uint64_t uid, int actionId);
    void SendActionEndGuildCSReq(uint64_t uid, int actionId);
    bool checkIsInSpeAction(uint64_t uid);
    void FreshOnePeopleFashion(uint64_t uid, int avatarId, int gender);

    // The guild scene's people, their tree and what they do.
    void InitEvent();
    void RemoveAllEvent();
    void InitAllGuildItem();
    void RemoveAllGuildItem();
};
