/*
 * Declares the window for a new level, its list and the cards in it. The dialog passes the list a
 * set of buildings and whether there is a reward; the list owns them from then on and asks its
 * cards to show one or the other.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "data/tables/Buildings.records.h"
#include "engine/draw/Sprite.h"

// What a new level gives: first its diamonds, then the buildings that it opens.
class UpgradeItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    UpgradeItem() : LayoutCell(layout) {}
    void showReward();
    void showBuilding(const tagBuilding_Client& building);

private:
    engine::Weak<engine::Node> rewardLayer, thingsLayer, itemHolder, diamondReward, vipDiamondReward;
    engine::Weak<engine::Sprite> icon;
    engine::Weak<engine::Label> level, area, tfDiamond, tfVipDiamond, tfLumoVipDiamondNumber, name;
};

class UpgradeTableView : public ListLayer {
public:
    bool init(engine::Size size);
    void setData(std::vector<tagBuilding_Client> buildings, bool hasReward);

private:
    // The reward adds one cell: three buildings give 4 cells with it and 3 without. fillCell()
    // must shift its rows by the same amount.
    int cellCount() override { return static_cast<int>(buildings_.size()) + hasReward_; }
    // fillCell() casts each cell to UpgradeItem without a check and so relies on this type.
    engine::TableCell* createCell() override { return engine::make<UpgradeItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    std::vector<tagBuilding_Client> buildings_;
    bool hasReward_ = false;
};

// Tells the player that he has reached a new level, and what it gives.
class PersonalUpgradeDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::PersonalUpgradeDialog; }
    void updateDialog();

protected:
    void _initUI() override;
    void _beforeShow() override;

private:
    static void addNewRemind(const std::vector<tagBuilding_Client>& buildings);

    engine::Weak<engine::Label> tfLevel;
    engine::Weak<engine::Node> rect;
    engine::Weak<UpgradeTableView> list_;
};
