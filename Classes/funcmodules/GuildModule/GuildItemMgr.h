#pragma once

#include <vector>

#include "Classes/framework/IModuleMgr.h"
#include "Classes/framework/Timer.h"
#include "Classes/funcmodules/GuildModule/GuildData.h"
#include "engine/core/Geometry.h"

class GuildActionReplyDialog;
class GuildPeopleItem;
class MoneyTreeItem;

namespace PelkoProtocol {
struct ActionAwardGuildCSRsp;
struct NotifyActionStartGuildCSRsp;
}  // namespace PelkoProtocol

// What the menu of a figure offers.
enum PeopleMenuOp { PEOPLE_CLOSE = 0, PEOPLE_FLOWERS = 1, PEOPLE_INFORMATION = 2, PEOPLE_ADD_FRIEND = 3 };

enum MONEYTREE_SET_STATUS {
    TREE_CAN_WATER = 0,
    TREE_PACKETS_SENT = 1,  // red packets hang on the tree
    TREE_PACKET_TAKEN = 2,  // the player took one of them
};

// The guild scene's people, their tree and what they play together.
class GuildItemMgr : public IModuleMgr {
public:
    static GuildItemMgr* GetInstance();
    GuildItemMgr();
    ~GuildItemMgr() override;
    int GetModuleType() override { return GuildItemModule; }
    bool ResetModuleData() override;

    // Called when the scene comes and goes. It shows the people whom `GuildData` knows by then.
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

    // --- Two figures play an action of the avatar that both wear (GuildActions.cpp). While they do, both are one:
    // the figure of the one who was asked.

    void SendActionApplyGuildCSReq(uint64_t uid, int actionId);
    void SendActionReplyGuildCSReq(uint64_t uid, int actionId, bool accepts);
    void SendActionEndGuildCSReq(uint64_t uid, int actionId);
    void SendFetchSpeActionAwardReq();
    void ShowActionReplyDialog(uint64_t uid, int actionId);
    bool checkIsInSpeAction(uint64_t uid) const;
    void wasInvited(uint64_t uid, int actionId);  // outside the scene, the invitation waits for the next visit
    void startAction(const PelkoProtocol::NotifyActionStartGuildCSRsp& action);
    void endAction(uint64_t from, uint64_t to);
    void gotAward(const PelkoProtocol::ActionAwardGuildCSRsp& award);
    void letGoOf(uint64_t uid);  // if that player was selected, nobody is any more

    // --- The money tree (GuildMoneyTree.cpp). It stands in the guild's scene, but what is known of it is kept
    // while the player is elsewhere.

    void SetGuildTreeItem(const PelkoProtocol::GuildTreeInfo& tree);  // and its clock runs from now on
    void SetGuildTreeItemStautus(MONEYTREE_SET_STATUS which, int value);
    void SetMoneyTreeExpTime(int seconds);                  // the time for which the tree still gives gold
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
    using People = std::vector<engine::Ref<GuildPeopleItem>>;

    void itemTapped(engine::Object* payload);
    void sceneScaled(engine::Object* payload);
    void addFigure(const GuildOnlineMemberData& person);
    void takeOff(GuildPeopleItem* figure);
    void removeFigure(uint64_t uid);
    void letNextIn();
    void moveFigures();
    GuildPeopleItem* figureOf(uint64_t uid) const;       // the figure of that player alone
    GuildPeopleItem* figureShowing(uint64_t uid) const;  // or the one that he shares with a partner

    void addTree();
    void removeTree();
    void treeTick();
    void showTreeState();
    void nextTreePhase();

    bool isReady_ = false;  // the scene is there
    People figures_;
    std::vector<GuildOnlineMemberData> waiting_;  // for a place
    size_t mostFigures_ = 0;
    int lastFigure_ = 0, steps_ = 0;
    Timer figureTimer_;

    engine::Ref<GuildActionReplyDialog> replyDialog_;
    uint64_t invitor_ = 0;  // who has invited the player while he was elsewhere; 0 for nobody
    int invitedTo_ = 0;
    engine::Point awardPlace_;
    Timer awardTimer_;

    PelkoProtocol::GuildTreeInfo tree_;
    engine::Ref<MoneyTreeItem> treeItem_;
    int shownTreeState_ = 0;
    Timer treeTimer_;
    int goldSeconds_ = 0;
    bool boardShines_ = false;
};

inline GuildItemMgr* guildScene() {
    return GuildItemMgr::GetInstance();
}
