#pragma once

#include <vector>

#include "Classes/framework/IModuleMgr.h"
#include "Classes/funcmodules/GuildModule/GuildData.h"

// What the menu of a figure offers.
enum PeopleMenuOp { PEOPLE_CLOSE = 0, PEOPLE_FLOWERS = 1, PEOPLE_INFORMATION = 2, PEOPLE_ADD_FRIEND = 3 };

enum MONEYTREE_SET_STATUS {
    TREE_CAN_WATER = 0,
    TREE_PACKETS_SENT = 1,  // they hang there
    TREE_PACKET_TAKEN = 2,  // by the player
};

// The guild scene's people, their tree and what they play together.
class GuildItemMgr : public IModuleMgr {
public:
    static GuildItemMgr* GetInstance();
    int GetModuleType() override { return GuildItemModule; }
    bool ResetModuleData() override;

    // The scene comes and goes. It shows whom `GuildData` knows by then.
    void InitEvent();
    void RemoveAllEvent();
    void InitAllGuildItem();
    void RemoveAllGuildItem();

    // --- Figures. There is room for some; the others wait until one of them leaves.

    void AddOnePeople(const GuildOnlineMemberData& person);
    void RemoveOnePeopleByUid(uint64_t uid);
    void FreshOnePeopleFashion(uint64_t uid, int avatarId, int gender);
    void updatePeopleTitle();
    void showBoyAndGirlStar();
    void DoPeopleOperation(PeopleMenuOp operation, uint64_t uid);

    // --- Two figures play an action of the avatar that both wear.

    void SendActionApplyGuildCSReq(uint64_t uid, int actionId);
    void SendActionReplyGuildCSReq(uint64_t uid, int actionId, bool accepts);
    void SendActionEndGuildCSReq(uint64_t uid, int actionId);
    void SendFetchSpeActionAwardReq();
    void ShowActionReplyDialog(uint64_t uid, int actionId);
    bool checkIsInSpeAction(uint64_t uid);

    // --- The money tree. It stands in the scene only; what is known of it is kept elsewhere, too.

    void SetGuildTreeItem(const PelkoProtocol::GuildTreeInfo& tree);  // and its clock runs from now on
    void SetGuildTreeItemStautus(MONEYTREE_SET_STATUS which, int value);
    void SetMoneyTreeExpTime(int seconds);                  // for which it still gives gold
    int GetMoneyTreeState() const { return tree_.bState; }  // 0: to be watered; 1: red packets
    void WaterMoneyTreeItem();                              // somebody waters it
    void RefreshMoneyTreeStatus(int state);                 // ProduceState
    bool CanWatering() const;
    bool IsWatered() const;
    bool IsSelfWatered() const;
    bool IsFirstDay() const;
    bool CanSendHongBao() const;
    bool IsSendHongBaoed() const;
    bool CanGetHongBao() const;

    // Whether the guild's board is to shine on the HUDs.
    bool getBoardEffectTag() const { return boardShines_; }
    void setBoardEffectTag(bool shines);

private:
    PelkoProtocol::GuildTreeInfo tree_;
    bool boardShines_ = false;
};
