#pragma once

#include "Classes/framework/IModuleMgr.h"
#include "protocol/login/Login.records.h"

class AbstractDialog;

class ActivityMgr : public IModuleMgr {
public:
    static ActivityMgr* GetInstance();
    int GetModuleType() override { return ActivityModule; }
    bool ResetModuleData() override;

    AbstractDialog* GetContinLoginDialog();
    AbstractDialog* GetDailySignDialog();
    bool IsShowPlatFormLumoVip();  // whether the platform sells its membership here
    void ShowLumoVipDialog(bool show, int page);

    void SetCurrentContinLoginDay(int day);
    void SetCurrentDailySignDay(const PelkoProtocol::SignInRewardInfo& info);

    // Lets a new player name who invited them. "EVENT_CHOOSE_INVITE_FRIEND_END" follows in any case.
    void processInvite();
    void showInviteFeedDialog();  // invites friends

    void SendOperatingLumoVipRequest();  // after the purchase of a month of the platform's VIP
};
