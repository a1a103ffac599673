#pragma once

#include "Classes/framework/IModuleMgr.h"
#include "Classes/innergame/mall/MainUIModule/MallMainUI.h"

enum MALL_ANI_SPEED { MALL_SPEED_NORMAL = 1, MALL_SPEED_FAST = 2 };  // fast: the result at once

// The mall's HUD, and the windows that it opens.
class MallMainUIMgr : public IModuleMgr {
public:
    static MallMainUIMgr* GetInstance();
    int GetModuleType() override { return MallMainUIModule; }
    bool ResetModuleData() override;

    void entry();
    void leave();
    MallMainUI* GetMallMainUI();  // never null
    void ShowUI(bool show);

    // Its marks and numbers.
    void SetMallMainUIMailNew(bool isNew);
    void SetMallMainUIGuildMsgNew(bool isNew);
    void setActivityNewFlag(bool isNew);
    void updateCutomerUI();

    // Greeting the customers, which begins their service.
    void startGreetCount();
    bool getIsGreeting();  // one runs
    void setIsGreeting(bool isGreeting);
    bool getContinueGreet();  // one after the other
    void setContinueGreet(bool goesOn);
    MALL_ANI_SPEED getAcceGreet();
    void setAcceGreet(MALL_ANI_SPEED speed);

    void showBossDialog();
    void closeBossDialog();
    bool isHandlerBossChallenge();  // it is open
    void changeMallInBossDialog(int mallId);
    void changeBossLevelInBossDialog(int star);
    void updateTimesInBossDialog();
    void resendChallengeReqInBossDialog();
    void showBranchDialog();
    void closeBranchDialog();

private:
    engine::Ref<MallMainUI> ui_;
};
