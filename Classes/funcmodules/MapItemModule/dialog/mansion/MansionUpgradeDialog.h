#pragma once

#include "Classes/funcmodules/MapItemModule/dialog/mansion/MansionPage.h"
#include "engine/draw/Sprite.h"

struct tagBuildingUpgrade_Client;

// The mansion as it is beside its next level, what that takes, and the ways to pay for it: up to some level gold
// or diamonds, from there on gold together with building cards.
class MansionUpgradeDialog : public MansionPage {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::MansionUpgradeDialog; }
    MansionUpgradeDialog() : MansionPage(Tab::mansion) {}

    void updateDialog();
    void updateGuide();

protected:
    void _beforeShow() override;
    void refresh(bool) override { updateDialog(); }
    void onBtnClose(engine::Node* sender) override;

private:
    // What is paid with, as the server wants to know it.
    enum Payment { withCards = 0, withGold = 1, withDiamonds = 4 };

    static const tagBuildingUpgrade_Client* rowOf(int level);  // null above the highest one
    static bool paysWithCards();                               // for the next level
    void showPicture(engine::Node* holder, int level, bool visible);
    void showNextLevel(const tagBuildingUpgrade_Client& next);
    void showPrices(const tagBuildingUpgrade_Client& next, bool mayGrow);
    void _showMaxLevel(bool isHighest);

    void _pressGold();
    void _pressDiamond();
    void _pressUpgrade();
    void _pressHelp();
    void _pressBuildCardTop();
    void _pressBuildCardBottom(engine::Node* sender, unsigned event);
    void _onUpgradeByGold(int result);
    void _onUpgradeByBuildCardAndGold(int result);
    // Whether the next level fits in; `place` is then where it has to stand, if it has to move.
    static bool _isUpgradeAreaEnough(engine::Point& place);
    void offerToMakeRoom();
    void upgrade(Payment payment);

    engine::Weak<engine::Label> tfCurrentLevel, tfCurrentLevelNew, tfSize, tfSizeNew, tfProsValue, tfNextLevel,
        tfCurrentLevelNewNext, tfNextSize, tfSizeNewNext, tfProsValueNext, tfUnlockLevel, tfFriend, tfGreen,
        tfOldCostGold, tfOldCostDiamond, tfCostCard, tfCostGold, tfReputationCard, tfAlertInfo;
    engine::Weak<engine::Sprite> tipAlertInfo, maxLevelInfo, imgMaxLevelBuilding, leftLowLevelAreaLabel,
        rightLowLevelAreaLabel, nextLevelInfo, imgNextNewBuilding, imgNewLevelupFont, imgNewAwardFont;
    engine::Weak<engine::Node> max_info, leftHighLevelAreaLabel, rightHighLevelAreaLabel, old_upgrade_group,
        new_upgrade_group, imgHolderCurrent, imgHolderNext;
    engine::Weak<engine::Button> btnBuyGold, btnBuyDiamond, btnBuyUpgrade, btnRedPacket, buildCardTop,
        buildCardBottom;
};
