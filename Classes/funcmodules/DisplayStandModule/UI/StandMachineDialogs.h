/*
 * Declares two windows about one machine on a display stand, the player's own and a friend's. Each
 * is opened through a single public method that names the machine, and each keeps a StandCard plus
 * weak references to the nodes of its layout.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/funcmodules/DisplayStandModule/UI/StandCard.h"

struct tagDisplayGain;

// What the player shows in a slot of his stand, and what it earns there.
class DisplayStandItemInfoDlg : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::DisplayStandItemInfoDlg; }

    // The index is the machine's place in the library, as DisplayStandMgr::showMachineInfo passes
    // it on; the slot is its place on the stand.
    void showSelectInfo(uint32_t itemId, uint32_t index, int slot);

private:
    void showMachine();
    void showReward();
    void pressRecycl();

    // Weak, so the window doesn't keep these nodes alive. The strings in the layout binding tie
    // them to the nodes.
    engine::Weak<engine::Label> name, tfStar, tfLevel, tfPos, tfPros;
    engine::Weak<engine::Label> tfMoneyGainAdd, tfCardGainAdd, tfPartGainAdd, tfPartGainDesc, tfPartExt,
        tfPaintGainDesc;
    engine::Weak<engine::Node> thumbHolder, barBg, carBg, planeBg, shipBg;
    engine::Weak<engine::Node> carPaintIcon, planePaintIcon, shipPaintIcon, carPartIcon, planePartIcon,
        shipPartIcon;
    engine::Weak<engine::Sprite> barYellow, barBlue;
    StandCard card_;
    // showMachine(), showReward() and pressRecycl() take no arguments, so the machine they deal
    // with has to be remembered between calls.
    uint32_t itemId_ = 0, index_ = 0;
    int slot_ = 0;
};

// What a friend shows: no more is known of it than its level.
class DisplayStandFriendItemInfo : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::DisplayStandFriendItemInfo; }

    void showMachine(int itemId, int level);

private:
    engine::Weak<engine::Label> tfName, tfStar, tfLevel;
    engine::Weak<engine::Node> imgHolder, barBg, innerBgCar, innerBgPlane, innerBgPort;
    engine::Weak<engine::Sprite> barYellow, barBlue;
    StandCard card_;
};
