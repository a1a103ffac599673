#pragma once

#include "Classes/framework/IModuleMgr.h"
#include "Classes/funcmodules/MainUIModule/FloatTips.h"

class CloudEffect;
class FloatTipDown;
class FloatTipUp;
class LoadingProgressLayer;
class MainUI;
class SystemSettingDialog;

// The red dots that other modules set on the HUD. Mall and port have none yet.
enum MAINUI_BUTTON_TYPE {
    MAINUI_BUTTON_LOTTERY = 0,
    MAINUI_BUTTON_BAG = 1,
    MAINUI_BUTTON_GARAGE = 2,
    MAINUI_BUTTON_SHOP = 3,
    MAINUI_BUTTON_WISHPOOL = 4,
    MAINUI_BUTTON_MALL = 5,
    MAINUI_BUTTON_ACTIVITY = 6,
    MAINUI_BUTTON_PORT = 7,
    MAINUI_BUTTON_EXCHANGE = 8,
};

// Owns the town's HUD, the clouds and the loading screen, and brings them when they are due.
class MainUIMgr : public IModuleMgr {
public:
    static MainUIMgr* getInstance();
    static MainUI* getUI() { return m_spMainUIMgr ? m_spMainUIMgr->ui_.get() : nullptr; }
    MainUIMgr();
    ~MainUIMgr() override;
    bool Init() override;
    bool Finalize() override { return true; }
    int GetModuleType() override { return MainUIModule; }
    bool ResetModuleData() override;

    void enter();  // brings the HUD, in the player's own town
    void leave();
    void enterSpeForSwitchScene();  // what else is due when the town scene opens
    void leaveForSceneSwitch();

    // Marks on the HUD's buttons.
    void setNewVisible(MAINUI_BUTTON_TYPE type, bool visible);
    void updateExchangeNew();
    void SetMailNewVisible(bool visible);
    void SetMessageBoardNewVisible(bool visible);
    static void showNewFace();  // the player's picture or title may have changed

    void showSettingDialog();
    void ShowLoadingProgress(bool show);
    bool isOnTheWay() const;  // the loading page or clouds hide all
    void SetLoadingProgressPercent(float percent);

    // The clouds between two places.
    void PlayFirstHomeCloudEffect();
    void PlayStartEnterFriendCloudEffect(bool goHome);
    void PlayEnterFriendComplete();
    void PlayEnterDisplayStandCloudEffect(bool start);
    void ClearCloudEffect();

    // Balloons call these when they begin and end.
    void addFloatUp(FloatTipUp* tip);
    void removeFloatUp(FloatTipUp* tip);
    void addFloatDown(FloatTipDown* tip);
    void removeFloatDown(FloatTipDown* tip);
    void removeFloatTip();

private:
    void _onUpdateAttr(engine::Object*);
    void _onDropItem(engine::Object* payload);
    void _onChangeVipLevel(engine::Object* payload);
    void _onBtnGuildNew(engine::Object* payload);
    void _updateServerTime(engine::Object*);
    static void updateHudElsewhere();

    static MainUIMgr* m_spMainUIMgr;
    engine::Ref<MainUI> ui_;
    engine::Ref<SystemSettingDialog> settings_;
    engine::Ref<CloudEffect> clouds_;
    engine::Ref<LoadingProgressLayer> loading_;
    FloatTips floatTips_;
    bool hasEntered_ = false;
};
