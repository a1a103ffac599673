/*
 * Declares the mansion's skin page as three layers: a dialog that holds a table, which lays out
 * one card for each skin id. The table and the card's labels are held by weak references, so these
 * members don't keep them alive. New data reaches the page through freshDialog.
 */
#pragma once

#include "Classes/framework/UIComponent/DataList.h"
#include "Classes/funcmodules/CommUI/widgets/SkinCard.h"
#include "Classes/funcmodules/MapItemModule/dialog/mansion/MansionPage.h"

class MansionSkinItem : public SkinCard {
public:
    static const LayoutBinding layout;
    MansionSkinItem() : SkinCard(layout) {}
    void setData(int skinId);  // 0: the plain mansion

private:
    void _onPressUse();

    engine::Weak<engine::Label> tfBuilding, tfGreen;
    int skinId_ = 0;
};

class MansionSkinTable : public DataList<MansionSkinItem, int> {
public:
    // One row of cards, 310 by 465 each, rather than a grid.
    bool init(engine::Size size) { return ListLayer::init(size, {.cell = {310, 465}, .grid = false}); }
    void freshData() { refresh(); }
};

// The skins that the player can choose for his mansion.
class MansionSkinDialog : public MansionPage {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::MansionSkinDialog; }
    MansionSkinDialog() : MansionPage(Tab::skins) {}

    void updateDialog();
    void freshDialog();  // shows the present state of the skins
    void seTVTouchEnabled(bool enabled);

protected:
    void _initUI() override;
    void _beforeShow() override;
    void fetch() override;
    void fetchAnew() override;
    // Left empty, so the general refresh changes nothing here; MapItemMgr calls freshDialog
    // instead.
    void refresh(bool) override {}

private:
    engine::Weak<engine::Node> contentHolder2;
    engine::Weak<MansionSkinTable> table_;
};
