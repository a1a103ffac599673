/*
 * Shows ways to water a tree as cards in a list, inside a window. The list makes a card without
 * data in createCell and gives it a table row afterwards in fillCell, so what a card shows depends
 * on its last setData and not on how it was made.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "data/tables/Guilds.records.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"

// A way to water the tree, as a card.
class GuildTreeWaterItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    GuildTreeWaterItem() : LayoutCell(layout) {}
    void setData(const tagGuildTreeWater_Client& way);

private:
    void pressWater();

    engine::Weak<engine::Label> tfName, tfGrownValue, tfGrownMoney, tfHeart, tfCharm, tfAct, tfIconBtn,
        tfBtnWaterMoney;
    engine::Weak<engine::Sprite> icon1, icon2, icon3;
    // Held by value, so the card does not depend on how long the record passed to setData lives.
    tagGuildTreeWater_Client way_;
};

class GuildTreeWaterTableView : public ListLayer {
public:
    bool init(engine::Size size) { return ListLayer::init(size, {.cell = {291, 415}}); }

private:
    int cellCount() override;
    engine::TableCell* createCell() override { return engine::make<GuildTreeWaterItem>(); }
    // The list makes its cells only in createCell, so a cell passed here is a GuildTreeWaterItem.
    void fillCell(engine::TableCell* cell, int row) override;
};

// Lets the player choose with what to water the money tree.
class GuildTreeWaterDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::GuildTreeWaterDialog; }

private:
    void _initUI() override;
    void pressHelp();

    engine::Weak<engine::Button> btnHelp;
    engine::Weak<engine::Node> rewardsHolder;
};
