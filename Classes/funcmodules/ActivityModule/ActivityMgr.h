#pragma once

#include "Classes/framework/IModuleMgr.h"
#include "Classes/funcmodules/ActivityModule/Activity.records.h"
#include "protocol/login/Login.records.h"

class AbstractDialog;
class ConfirmAvatarFeedDialog;
class ContinLoginDialog;
class DailySignDialog;
class InviteFeedDialog;
class LumoVipDialog;
class NewAvatarFeedDialog;
class NewInviteDialog;

// What a new day brings, who invited a new player, and the platform's own membership. The server decides each
// reward; the town's data tells which of them wait.
class ActivityMgr : public IModuleMgr {
public:
    static ActivityMgr* GetInstance();
    ActivityMgr();
    ~ActivityMgr() override;
    bool Init() override;
    bool Finalize() override;
    int GetModuleType() override { return ActivityModule; }
    bool ResetModuleData() override;

    // --- Daily rewards. Their panels come in the queue of pop-ups.

    void SetCurrentContinLoginDay(int day);  // days in a row with a login; 0 when there is no reward to take
    int GetCurrentContinLoginDay() const { return continLoginDay_; }
    void SetCurrentDailySignDay(const PelkoProtocol::SignInRewardInfo& info);
    int GetCurrentDailySignDay() const { return signIn_.bDay; }
    bool HaveGetDailySignReward(int day) const;
    AbstractDialog* GetContinLoginDialog();
    AbstractDialog* GetDailySignDialog();
    // Asks for a panel's reward. The panel's turn in the queue of pop-ups ends when the answer has come.
    void SendActivityRewardRequest(PelkoProtocol::DRAW_REWARD_CMD reward);
    void ProcessActivityRewardRsp(const PelkoProtocol::Item& item);
    void endClaim();  // the panel's turn in the queue ends, if it hasn't yet

    // --- Invitations.

    // Lets a new player name who invited them. "EVENT_CHOOSE_INVITE_FRIEND_END" follows in any case.
    void processInvite();
    void SendInviteRequest(uint64_t uid);
    void showNewInviteDialog(bool show);       // asks which of several friends it was
    void showConfirmFeedDialog(uint64_t uid);  // asks whether it was this friend
    void showNewAvatarDialog(uint64_t uid);    // tells that this friend, the only one, has been named
    void showInviteFeedDialog();               // offers to invite friends to the game

    // --- The platform's membership.

    bool IsShowPlatFormLumoVip();                 // whether the platform sells its membership here
    void ShowLumoVipDialog(bool show, int page);  // 1 the super membership, 2 the other one, 0 the page shown last
    void SetLumoViptype(int purchase) { purchase_ = purchase; }
    void SendOperatingLumoVipRequest();  // after the purchase of a month of the platform's VIP
    void SendLumoVIPUpgrade();
    void ProcessLumoVipUpGrade(bool canUpgrade) { canUpgrade_ = canUpgrade; }
    bool CanUpGradeSupperVip() const;

private:
    void _onLoginSuccess(engine::Object*);

    engine::Ref<ContinLoginDialog> continLogin_;
    engine::Ref<DailySignDialog> dailySign_;
    engine::Ref<NewInviteDialog> invite_;
    engine::Ref<ConfirmAvatarFeedDialog> confirm_;
    engine::Ref<NewAvatarFeedDialog> named_;
    engine::Ref<InviteFeedDialog> feed_;
    engine::Ref<LumoVipDialog> lumoVip_;

    int continLoginDay_ = 0;
    PelkoProtocol::SignInRewardInfo signIn_;
    bool isClaiming_ = false;  // a panel has closed, and its reward is on its way
    int purchase_ = 0;  // chosen last: 1 the membership, 2 more of it, 3 the super membership, 4 more of that
    bool monthPaid_ = false;   // a month of the membership is paid for; the server is told at the next login
    bool canUpgrade_ = false;  // the server lets the player change from one membership to the other
};

inline ActivityMgr* activities() {
    return ActivityMgr::GetInstance();
}
