#pragma once

#include "Classes/framework/IModuleMgr.h"

class MainUI;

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

class MainUIMgr : public IModuleMgr {
public:
    static MainUIMgr* getInstance();
    static MainUI* getUI();
    int GetModuleType() override { return MainUIModule; }
    bool ResetModuleData() override;

    void enter();  // brings the HUD, in the player's own town
    void leave();

    void enterSpeForSwitchScene();  // with the town scene
    void leaveForSceneSwitch();
    void removeFloatTip();
    void setNewVisible(MAINUI_BUTTON_TYPE type, bool visible);
    // The clouds between two places.
    void PlayFirstHomeCloudEffect();
    void PlayStartEnterFriendCloudEffect(bool goHome);
};
