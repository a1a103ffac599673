#pragma once

#include "Classes/funcmodules/MainUIModule/HudLayer.h"
#include "Classes/middle/headMgr/PlayerFace.h"
#include "data/player/Players.records.h"

namespace PelkoProtocol {
struct Visitor_Response;
}

// The HUD in another player's town: whose it is, what a visitor can do there, and the ways on and home.
class FriendUI : public HudLayer {
public:
    static const LayoutBinding layout, moodLayout;
    const LayoutBinding& layoutBinding() const override { return layout; }

    static FriendUI* create() { return engine::make<FriendUI>(); }
    bool init();
    void onEnter() override;
    void onExit() override;

    void comeOn(engine::Node* holder);
    void UpFriendUI(const PelkoProtocol::Visitor_Response& town);
    void showProsperity();
    void RefreshFriendUI();  // the owner has become a friend, or is none any more
    void updateFriendSnapInfo(const PelkoProtocol::PlayerSnapInfo& owner);

    engine::Node* getHomeButton() { return btnHome; }
    engine::Point getHomeBtnPos() { return hud::placeOf(btnHome); }  // in the world

    bool isShowTipStatus() { return hud::isShown(btnHide); }  // the visitor wants to see tips
    void setMallBtnVisible(bool visible) { hud::showNode(mallGroup, visible); }

    // The marks on its buttons: what may still be done here today.
    void updateChatInfo();
    void updateGarageTip();
    void updatePlaneTip();
    void updateTourHelpTip();
    void updateMoorTip();
    void updataDisplayInfo();

    // Whether the owner of the town on screen is a friend. If not, tells the player that only friends may do this.
    static bool isForFriends();

private:
    struct Neighbour {
        PlayerFace face;
        uint64_t uid = 0;
    };

    static uint64_t owner();
    engine::Point besideButton(const engine::Node* button);

    void playersCame(engine::Object*);
    void showOwner();
    void showMood(std::string_view mood);
    void showTips(bool show);
    void showFollowing();
    void showNeighbours();
    void updateHelpNum();
    void updateQuickAdd();

    void pressFriend();
    void pressHome();
    void pressHelp();
    void pressStall();
    void pressFriendInfo();
    void pressMessage();
    void pressMetal();
    void pressAttention();
    void pressAddLumo();
    void pressAvatarLeft();
    void pressAvatarRight();
    void pressGarage();
    void pressPlane();
    void pressTourHelp();
    void pressMoor();
    void pressDisplay();
    void pressMall();
    void pressWishPool();
    void pressHelpNew();
    void pressProsperity(engine::Node* sender, unsigned);
    void pressGuild();
    void pressChat();
    void pressShow() { showTips(true); }
    void pressHide() { showTips(false); }
    void pressMood();
    void moodOut();

    engine::Weak<engine::Node> vipShellHolder, avatarHolder, communityTitleHolder, listRectMood,
        friendAvatarHolderLeft, friendAvatarHolderRight, LeftIconBg, RightIconBg;
    engine::Weak<engine::Label> name, tfMood, roleLevel, prosperity;
    engine::Weak<engine::Node> stall, mallGroup, wishPool, helpNew, guild, message, btnGroup_RT, attention,
        iconChatNew, iconChatReward;
    engine::Weak<engine::Control> btnHome, btnStall, btnHelp, btnGarage, btnPlane, btnTourHelp, btnMoor,
        btnDisplay, btnShow, btnHide, btnMood, btnAttention, btnAddLumo, btnWishPool;
    engine::Weak<engine::Node> numberTip_help, numberTip_garage, numberTip_steal, numberTip_plane,
        numberTip_boarding, numberTip_tourHelp, numberTip_moor, numberTip_sail, numberTip_message, display_send,
        display_rec;

    engine::Ref<LayoutUI> mood_;
    PlayerFace face_;
    Neighbour left_, right_;
};
