#pragma once

#include <functional>
#include <vector>

#include "Classes/framework/Timer.h"
#include "Classes/funcmodules/MainUIModule/HudLayer.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/MainUIModule/MoneyUI.h"
#include "Classes/middle/headMgr/PlayerFace.h"

namespace PelkoProtocol {
struct Visitor_Response;
}

class MenuEntryView;
class NumberSignal;

// An entry of the HUD that opens with the player's level.
struct BtnLevelSwitch {
    engine::Node* node;
    int isOn;  // above 0: switched on; `platformVip`: as `ActivityMgr` decides
    bool usesOtherLevel;
    int level, otherLevel;

    static constexpr int platformVip = 9999;
};

// The entries of the other menu that do something of their own.
enum OTHERMENU {
    OTHERMENU_ACTIVITY = 0,
    OTHERMENU_MOVE = 1,
    OTHERMENU_NPC = 2,
    OTHERMENU_PACKAGE = 3,
    OTHERMENU_OPTION = 4,
    OTHERMENU_PHOTO = 5,
    OTHERMENU_BUILDINGUPGRADE = 6,
    OTHERMENU_MAPSAVING = 7,
    OTHERMENU_MALL = 8,
    OTHERMENU_HOMEPAGE = 9,
};

// The HUD of the player's own town. It shows what he has, and its buttons open the windows of other modules.
//
// MainUI.cpp builds and refreshes it; the rest is in MainUIMarks, -Buttons, -Menus, -Places and
// -Visits.
class MainUI : public HudLayer {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }

    static MainUI* create() { return engine::make<MainUI>(); }
    MainUI();
    ~MainUI() override;
    bool init();

    virtual engine::Node* getquestIconHolder() { return questIconHolder; }
    virtual engine::Node* getMainUI() { return root(); }
    engine::Node* getChatSystemNoticeHolder() { return ndChatSystemNotice; }
    MoneyUI* getMoneyUI();

    void ShowUI(bool show);
    void updateMainUI();
    void updateImage();
    void updateVipLevel(int level);
    void updateChatInfo();
    void ResetQuestLayerPos();
    int GetDiscountInvodNum() const;  // offers that still run

    // --- Marks and counters (MainUIMarks.cpp).
    void setNewVisible(MAINUI_BUTTON_TYPE type, bool visible);
    void updateOtherNew();  // the mark of the other menu, and those of the features' own entries
    void setMarketNew(bool isNew);
    void setBusinessNew(bool isNew);
    void SetMailNew(bool isNew);
    void SetMessageBoardNew(bool isNew);
    void SetGuildNew(bool isNew);
    void SetGuildBoardReward(bool hasReward);
    void SetGuildBoardNewMsg(bool isNew);
    void ShowRewardNewBtn(bool isNew);
    void ShowRewardLingBtn(bool canCollect);
    void showGuildBoardEffect(bool) {}
    void updataDisplayEntery();
    void updataDisplayStandInfo(int likesToGive, int likesToGet);
    void updateCarInfo();
    void updatePlaneInfo();
    void updateShipInfo();
    void updateIncomeInfo();
    void updateTrafficInfo();
    void openTimerForSuperMayor();
    void closeTimerForSuperMayor();

    // --- Groups and menus (MainUIMenus.cpp).
    void setLeftBackGroupButtonVisible(bool visible);
    void setRightBackGroupButtonVisible(bool visible);
    void setRightGroupButtonVisible(bool visible);
    void setTrafficGroupButtonVisible(bool visible);
    void setBusinessGroupButtonVisible(bool visible);
    void checkOtherState();  // closes the other menu
    void closeMenus();
    void _onOtherMenuClick(OTHERMENU item);
    void _updateOtherButton();
    void _processPressMall();
    void ShowMoveModeByOtherEvent();
    void registerWithTouchDispatcher() override;
    bool touchBegan(engine::Touch*) override { return true; }
    void touchEnded(engine::Touch*) override;

    // --- Where things are, for guides and what flies there (MainUIPlaces.cpp). (0, 0) for what is not there.
    engine::Point getStoragePos() const;
    engine::Point getShopPos() const;
    engine::Point getOtherPos() const;
    engine::Point getTrafficBtnPos() const;
    engine::Point getMovePos() const;
    engine::Point getGaragePos() const;
    engine::Point getSailPos() const;
    engine::Point getExchangePos() const;
    engine::Point getBuildUpgradePos() const;
    engine::Point getExpPos() const;
    engine::Point getChatBtnPos() const;
    engine::Point getFriendPos() const;
    engine::Point getContractPos() const;
    engine::Point getBusinessPos() const;
    engine::Point getGuildBtnPos() const;
    engine::Point getMallBtnPos() const;
    engine::Point getBtnPosByID(int attributeId);
    engine::Point placeOfGain(int itemId);  // where the player finds it again
    void floatTips(int itemId, int amount);
    void playShrinkEffect();  // of the warehouse's button, when something falls into it
    void showContractTip(bool show);

    // --- Visits (MainUIVisits.cpp).
    void VisitorFriends(const PelkoProtocol::Visitor_Response& town, std::string_view text);
    void GoHome();

private:
    void _updateOpenBtn();
    std::vector<BtnLevelSwitch> _initBtnOpenData() const;
    void _onPerTime();

    bool isMenuOpen() const { return isOtherOpen_ || isTrafficOpen_ || isBusinessOpen_; }
    void runOtherMenuItem(OTHERMENU item);
    void runInOtherMenu(const std::function<void()>& run);
    void addFeatures();
    void openPage(int webViewType, int questCondition);
    void enterMoveMode();
    void tellHowToOpenMall();
    void showMallTip(int mallId, std::string_view text);
    void _ShowMansionUpgradePage(engine::Object*);
    void _closeInFriendHomeDialogs();

    void showOrderTip(LayoutUI* tip, engine::Node* holder);
    void removeOrderTips();

    // What the buttons do (MainUIButtons.cpp).
    void _onOpenShop();
    void _onOpenStorage();
    void _onOpenBag();
    void _onOpenFriends();
    void _onOther();
    void _onPressActivity();
    void _onPressWishPool();
    void _onPressSail();
    void _onPressTraffic();
    void _onPressPlane();
    void _onPressExchange();
    void _onShowUserInfo();
    void _onShowBoard();
    void _onShowRank();
    void _onPressBatchOp();
    void _onShowExp(engine::Node* sender, unsigned);
    void _onShowLevel(engine::Node* sender, unsigned);
    void _onShowSysMsg();
    void _onPressFlat();
    void _onPressNormal();
    void _onShowProsperity(engine::Node* sender, unsigned);
    void _onShowSetting();
    void _onShowGarage();
    void _onPressIncome();
    void _onPressMove();
    void _onShowNpcDialog();
    void _onPressPhoto();
    void _onPressBuildingUpgrade();
    void _onShowBusiness();
    void _onOpenContractDialog();
    void _onOpenMarketDialog();
    void _onOpenStudyDialog();
    void _onOpenLottery();
    void _onShowGuild();
    void _pressReward();
    void _pressHelpNewDialog();
    void _pressPushDialog();
    void _pressMall();
    void _onPressSuperMayor();
    void _onPressLumoVip();
    void _pressHomePage();
    void _onPressMapSaving();
    void _onPressChat();
    void _onPressDisplay();

    // The layout's nodes, by the names it gives them.
    engine::Weak<engine::Label> roleLevel, prosperity, tfSuperMajorTime;
    engine::Weak<engine::Control> btnFlat, btnNormal, btnFriend, btnStorage, btnShop, btnWishPool, btnPort,
        btnTraffic, btnPlane, btnExchange, btnChat, btnMove, btnOther, btnContract, btnBusiness, btnMall,
        btnReward;
    // A node for each feature, with its button and marks.
    engine::Weak<engine::Node> move, npc, garage, package, option, photo, buildingUpgrade, rank, flat, capsule,
        business, Market, Study, wishPool, activity, port, shortcut, mapSaving, displayNode, guild, push, helpNew,
        mallGroup, exchangeGroup, traffic, chat, plane, lumoVip, homePage, btnGroup_LB, btnGroup_RB, btnGroup_RC,
        TrafficMenuGroup, BusinessMenuGroup, superMajorGroup, expBar, avatarHolder, vipShellHolder,
        questIconHolder, baseValueHolder, personalInfo, communityTitleHolder, tipLayer, tipLayer2,
        ndChatWorldNotice, ndChatWorldEffect, ndChatSystemNotice;
    engine::Weak<engine::NineSlice> subMenuBg, expBarBg;
    engine::Weak<engine::Sprite> expBarIcon, iconMailNew, iconMessageNew, iconShopNew, iconOtherNew, iconGarageNew,
        iconPackageNew, iconCapsuleNew, iconWishPoolNew, iconGuildNew, iconActivityNew, iconPortNew, iconMarketNew,
        iconBusinessNew, iconExchangeNew, iconChatNew, iconChatReward, iconMallNew, iconLumoVipNew, iconRewardNew,
        iconRewardLing, iconTrafficNew;
    engine::Weak<engine::Node> numberTip_message, numberTip_garage, numberTip_steal, numberTip_moor,
        numberTip_sail, numberTip_plane, numberTip_boarding, numberTip_income, display_send, display_receive;

    engine::Ref<MoneyUI> money_;
    PlayerFace face_;
    ExperienceBar experience_;
    engine::Ref<LayoutUI> businessTip_, contractTip_;
    std::vector<engine::Weak<engine::Node>> otherMenu_;  // in their order on screen
    std::vector<engine::Weak<MenuEntryView>> features_;  // after them
    bool isShrinking_ = false;
    bool isOtherOpen_ = false, isTrafficOpen_ = false, isBusinessOpen_ = false;
    Timer superMayorTimer_, orderTipTimer_;
};
