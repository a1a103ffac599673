/*
 * Declares the gift window in three layers: the window holds the receiver and the list, the list
 * makes one card per gift, and the card does the sending. SetIsSendSignal() merely stores the uid,
 * so it belongs before the window is shown; _beforeShow() then hands it down through
 * RefreshDialog(). A change while the window is open needs a further RefreshDialog().
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "data/tables/Guilds.records.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"

// A gift as a card: what it costs, and what it brings to both.
class GuildFlowerItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    GuildFlowerItem() : LayoutCell(layout) {}
    void setData(const tagGuildGift_Client& gift, uint64_t receiver);

private:
    void pressBuy();

    engine::Weak<engine::Label> tfNumberLeft, tfCost, tfCharm_you, tfHeart_you, tfCharm_ta, tfHeart_ta, tfName;
    engine::Weak<engine::Sprite> iconGold, iconHeart, iconDiamond, icon1, icon2, icon3;
    // A copy of the table row last shown, from which pressBuy() takes price, currency and id.
    tagGuildGift_Client gift_;
    uint64_t receiver_ = 0;
};

class GuildFlowerTableView : public ListLayer {
public:
    bool init(engine::Size size) { return ListLayer::init(size, {.cell = {260, 370}}); }
    void setData(uint64_t receiver);

private:
    int cellCount() override;
    // fillCell() casts to this very type, so the two must change together.
    engine::TableCell* createCell() override { return engine::make<GuildFlowerItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    // The same uid as in the window, 0 for everybody; it takes effect with the next filling of the
    // cells.
    uint64_t receiver_ = 0;
};

// Flowers for one member, or for all who are there.
class GuildFlowerDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::GuildFlowerDialog; }
    void SetIsSendSignal(uint64_t uid) { receiver_ = uid; }  // 0 for all
    void RefreshDialog();

private:
    void _initUI() override;
    void _beforeShow() override { RefreshDialog(); }
    void pressHelp();

    engine::Weak<engine::Node> holder;
    engine::Weak<engine::Label> tfMemNum;
    engine::Weak<engine::Node> tfInfo_single, tfInfo_all;
    engine::Weak<engine::Button> btnHelp;
    engine::Weak<GuildFlowerTableView> gifts_;
    uint64_t receiver_ = 0;
};
