/*
 * Declares the window for one shelf, which showShelf opens with a copy of the shelf's numbers and
 * whose buttons lead to an upgrade or take the skin off.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/util/ItemIcon.h"
#include "Classes/innergame/mall/ShelfUpgradeModule/ShelfUpgradeMgr.h"

// What a shelf holds and sells, and its skin.
class ShelfInfoDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::ShelfInfoDialog; }

    void showShelf(const ShelfToShow& shelf);

protected:
    void _beforeShow() override;

private:
    void showSkin();
    void pressUpgrade();
    void pressUnload();

    engine::Weak<engine::Node> thumbHolder, btnUpgrade, iconMax, subInfoGroup, skinThumbHolder;
    engine::Weak<engine::Label> name, tfSkinName, tfLevel, tfSingle, tfTotal, tfPros, tfSingleAdd, tfTotalAdd;
    ItemIcon picture_, skin_;
    // The shelf of the latest showShelf call; the buttons act on its itemId, level and seq.
    ShelfToShow shelf_;
};
