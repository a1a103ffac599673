/*
 * Declares the window of saved layouts, the list in it and the card for a slot. The window puts
 * the list into `contentHolder`, and the list makes the cards and fills them from the slots in
 * `TownCopyMgr`. None of them keeps a copy of the layouts, so a change in the manager shows after
 * the next reload.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "data/tables/TownCopyConfigData.h"
#include "engine/draw/Clip.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"

// The card of a slot: what is saved in it, or what opens it.
class TownCopyTableViewItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    TownCopyTableViewItem() : LayoutCell(layout) {}
    void setdata(const TownCopyData& slot);

private:
    void pressEdit();
    void pressRestore();

    engine::Weak<engine::Label> name, size, tfInfo;
    engine::Weak<engine::Button> btnEdit, btnRestore;
    engine::Weak<engine::Sprite> iconNormal, iconEmpty;
    engine::Weak<engine::NineSlice> bg;
    // Set by `setdata`, and the only thing the button handlers know of the layout.
    int slot_ = 0;
};

class TownCopyTableview : public ListLayer {
public:
    bool init(engine::Size size) { return ListLayer::init(size, {.cell = {414, 442}}); }
    // Takes no argument, because `cellCount` and `fillCell` read the manager's slots during the
    // reload.
    void SetData() { reload(); }

private:
    int cellCount() override;
    engine::TableCell* createCell() override { return engine::make<TownCopyTableViewItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;
};

// The player's saved layouts.
class TownCopyDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static TownCopyDialog* create() { return engine::make<TownCopyDialog>(); }
    DialogType GetDialogType() override { return DialogType::TownCopyDialog; }
    void UpdateUI();

protected:
    void _initUI() override;
    // Only sends the request; the cards are refreshed later through `UpdateUI`.
    void fetch() override;

private:
    void pressHelp();

    engine::Weak<engine::MenuItem> menu1;
    engine::Weak<engine::ColourLayer> contentHolder;
    engine::Weak<engine::Button> btnHelp;
    engine::Weak<TownCopyTableview> list_;
};
