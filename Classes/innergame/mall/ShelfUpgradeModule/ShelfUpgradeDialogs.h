#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/util/ItemIcon.h"
#include "Classes/innergame/mall/ShelfUpgradeModule/ShelfUpgradeMgr.h"

class ShelfUpgradeThingTable;

// What the next level of a shelf brings, takes and costs.
class ShelfSmallUpgradeDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::ShelfSmallUpgradeDialog; }

    void showShelf(const ShelfToShow& shelf);

protected:
    void _beforeShow() override;
    const tagMallItemLevel_Client* levelAfter(int levels) const;  // null beyond the highest level
    virtual bool hasMaterials() const { return true; }            // if not, the player is told

private:
    void pressUpgrade();

    engine::Weak<engine::Node> titleHolder;
    engine::Weak<engine::Label> tfCurrentLevel, tfCurrentSingle, tfCurrentTotal, tfCurrentPros, tfNextLevel,
        tfNextSingle, tfNextTotal, tfNextPros, tfRestTime, tfCostMoney, tfCostIcon;
    ItemIcon title_;
    ShelfToShow shelf_;
    int mallId_ = 0;
};

// The same window for a level that takes materials as well as money.
class ShelfUpgradeDialog : public ShelfSmallUpgradeDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::ShelfUpgradeDialog; }

protected:
    void _initUI() override;
    void _beforeShow() override;
    void _afterClose() override;
    bool hasMaterials() const override;

private:
    void refreshMaterials(engine::Object* = nullptr);

    engine::Weak<engine::Node> holder;
    engine::Weak<ShelfUpgradeThingTable> list_;
};
