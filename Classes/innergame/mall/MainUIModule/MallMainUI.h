/*
 * Declares the HUD layer of the player's own mall. Its nodes are bound by name through the layout
 * table, and so are the button handlers, whose names begin with _on. The public methods let the
 * mall's other modules refresh it, drive the count-down and find buttons for the tutorial. Private
 * fields hold only what the layer itself needs; greeting, speed and continuation are kept in
 * MallMainUIMgr.
 */
#pragma once

#include "Classes/framework/Timer.h"
#include "Classes/funcmodules/MainUIModule/HudLayer.h"
#include "Classes/middle/headMgr/PlayerFace.h"
#include "engine/ui/ProgressBar.h"

class MallMoneyUI;

// The HUD in the player's own mall. `MallMainUIMgr` keeps and shows it.
class MallMainUI : public HudLayer {
public:
    // A node or handler added to this class needs an entry in this table, or the layout can't
    // reach it.
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static MallMainUI* create() { return engine::make<MallMainUI>(); }
    MallMainUI();
    ~MallMainUI() override;
    bool init();
    void registerWithTouchDispatcher() override;
    // Accepts each touch so that its end reaches touchEnded, which closes an open sub-menu.
    bool touchBegan(engine::Touch*) override { return true; }
    void touchEnded(engine::Touch*) override { closeSubMenu(); }

    void ShowMallMainUI(bool show);
    void closeSubMenu();
    void UpdateMallMainUI(bool isOnScreen);  // updates everything in it
    void SetMallMailNew(bool isNew) { hud::showNode(iconMailNew, isNew); }
    void SetGuildMessageNew(bool isNew) { hud::showNode(iconBoardNew, isNew); }
    void showGuildBoardEffect(bool shines);

    // --- Greeting customers.

    void updateCutomerUI();
    void resetGreetBtns();
    void setContinueBtn(bool goesOn);  // whether the next service follows by itself
    void startGreetCount();            // counts down to the next service
    // Also clears the greeting flag if a count-down was running.
    void removeGreetCountTimer();
    engine::Node* getStarHolder() { return starHolder; }  // holds a star for each customer of the service

    // What the tutorial points at, in the world; (0, 0) for what is not there.
    engine::Point getMeetGuestBtnPos();
    engine::Point getRestockBtnPos();
    engine::Point getShopBtnPos();

private:
    void updateValues();
    void updateMarks();
    void updateGoodsLack(engine::Object*);
    void _updateBtnVisible(engine::Object*);
    void _placeSubMenuBottons();
    void updateView();
    void updateQueueNum(engine::Object*);
    void _setAcceBtn(int speed);
    void count();

    void _onOther();
    void _onMessage();
    void _onMail();
    void _onBoard();
    void _onFriend();
    void _onShop();
    void _onAddNum();
    void _onShortcut();
    void _onUpdateQueue();
    void _onHome();
    void _onStart();
    // These two buttons stand for the present mode, so a press switches to the other one.
    void _onSingleGreet() { setContinueBtn(true); }
    void _onMultiGreet() { setContinueBtn(false); }
    void _onSpeed();
    void _onStorage();
    void _onCustomerNumber(engine::Node* sender, unsigned);
    void _onNewGuide();
    void _onHeatCall();
    void _onBranch();
    void _onMove();
    void _onExp(engine::Node* sender, unsigned);
    void _onPres(engine::Node* sender, unsigned);
    void _onActivity();
    void _onOption();
    void _onPhoto();
    // Here the button stands for the view that the press leads to.
    void _onFlat() { switchView(true); }
    void _onNormal() { switchView(false); }
    void switchView(bool flat);
    void _onCDInfo();
    void _onLux(engine::Node* sender, unsigned);
    void _onChallenge();
    void _onPackage();

    engine::Weak<engine::Node> baseValueHolder, avatarHolder, vipShellHolder, expBarHolder, expBarIcon,
        prestigeBarHolder, starHolder;
    engine::Weak<engine::Label> tfLevel, tfPresLevel, tfPrestige, tfLux, tfLuxLevel, tfUpdateQueue, tfCustomerNum,
        tfCountDown, tfTime;
    // Serve only as the sprites that init turns into expBar_ and prestigeBar_.
    engine::Weak<engine::Sprite> expBarBar, pestigeBarBar;
    engine::Weak<engine::Sprite> iconMessageNew, iconMailNew, iconBoardNew, iconShopNew, iconOtherNew,
        iconActivityNew, iconPackageNew, iconChallengeNew, iconGoodsLack;
    engine::Weak<engine::NineSlice> subMenuBg;
    engine::Weak<engine::Node> activity, move, option, photo, storageGroup, package;
    engine::Weak<engine::Control> btnSpeed, btnMultiGreet, btnSingleGreet, btnCustomerNumber, btnStart, btnShop,
        btnShortcut, btnNormal, btnFlat;
    engine::Weak<engine::Sprite> iconSpeed1, iconSpeed2, iconSpeed3;
    engine::Weak<engine::Node> timeGroup, tipCDInfo, countDownGroup, newGuideGroup, challengeGroup, boardGroup;

    PlayerFace face_;
    // Made by init and not by the layout, hence held by a strong reference.
    engine::Ref<MallMoneyUI> money_;
    engine::Weak<engine::ProgressBar> expBar_, prestigeBar_;
    // Null while the guild board doesn't shine.
    engine::Weak<engine::Sprite> boardEffect_;
    bool isSubMenuOpen_ = false;
    // Seconds left: 3 down to 1 during a count-down, otherwise 0.
    int countDown_ = 0;
    Timer countTimer_;
};
