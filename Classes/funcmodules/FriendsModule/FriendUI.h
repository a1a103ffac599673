#pragma once

#include "engine/core/Layer.h"

// The HUD in a friend's town.
class FriendUI : public engine::Layer {
public:
    static FriendUI* create() { return engine::make<FriendUI>(); }

    engine::Node* getHomeButton();
    engine::Point getHomeBtnPos();  // in the world

    bool isShowTipStatus();  // the visitor wants to see tips
    void setMallBtnVisible(bool visible);

    void RefreshFriendUI();  // the owner has become a friend, or is none any more

    // The marks on its buttons: what may still be done here today.
    void updateChatInfo();
    void updateGarageTip();
    void updatePlaneTip();
    void updateTourHelpTip();
    void updateMoorTip();
};
