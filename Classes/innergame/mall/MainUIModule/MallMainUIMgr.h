#pragma once

#include "Classes/framework/IModuleMgr.h"
#include "Classes/innergame/mall/MainUIModule/MallMainUI.h"

class MallBossDialog;
class MallBranchDialog;

enum MALL_ANI_SPEED { MALL_SPEED_NORMAL = 1, MALL_SPEED_FAST = 2 };  // fast: the result shows at once

// The HUD of the player's own malls, and the windows that it opens.
class MallMainUIMgr : public IModuleMgr {
public:
    static MallMainUIMgr* GetInstance();
    MallMainUIMgr();
    ~MallMainUIMgr() override;
    bool Init() override;
    int GetModuleType() override { return MallMainUIModule; }
    bool ResetModuleData() override;

    void entry();  // called when the mall scene has opened
    void leave();
    MallMainUI* GetMallMainUI();  // never null
    void showGuildBoardEffect(bool shines);
    void ShowUI(bool show);

    // --- Its marks and numbers.

    void SetMallMainUIMailNew(bool isNew);
    void SetMallMainUIGuildMsgNew(bool isNew);
    bool getActivityNewFlag() const { return hasActivityNews_; }
    void setActivityNewFlag(bool isNew) { hasActivityNews_ = isNew; }
    bool hasChallenges() const;  // the malls' level is high enough for bosses
    bool isChallengeNew();       // the bosses can be served, and the player hasn't looked at them yet
    void challengeSeen();
    void updateCutomerUI();

    // --- Greeting the customers, which begins their service.

    void startGreetCount();                             // counts down to the next service
    bool getIsGreeting() const { return isGreeting_; }  // whether a service or its count-down runs
    void setIsGreeting(bool isGreeting) { isGreeting_ = isGreeting; }
    bool getContinueGreet() const { return continues_; }  // whether the next service follows by itself
    void setContinueGreet(bool goesOn) { continues_ = goesOn; }
    MALL_ANI_SPEED getAcceGreet() const { return speed_; }
    void setAcceGreet(MALL_ANI_SPEED speed);  // kept on this device

    // --- Windows.

    void showBranchDialog();
    void closeBranchDialog();
    void showBossDialog();
    void closeBossDialog();
    bool isHandlerBossChallenge();  // whether the bosses' window is open
    void changeMallInBossDialog(int mallId);
    void changeBossLevelInBossDialog(int star);
    void updateTimesInBossDialog();
    void resendChallengeReqInBossDialog();

private:
    void greetingStarted(engine::Object*);
    void greetingEnded(engine::Object* payload);
    void RefreshMallMainUI(engine::Object*);
    void clearStars();

    engine::Ref<MallMainUI> ui_;
    engine::Ref<MallBranchDialog> branches_;
    bool isShown_ = false, hasActivityNews_ = false, continues_ = false, isGreeting_ = false;
    MALL_ANI_SPEED speed_ = MALL_SPEED_NORMAL;
};

inline MallMainUIMgr* mallHud() {
    return MallMainUIMgr::GetInstance();
}
