/*
 * Declares the publishing window and the packet list inside it. The window keeps no packets of its
 * own: the table gets one for each row from the guild manager, and the cell copies it for a later
 * press. showDialog is the way in, since it sets the number of publications left, while
 * UpdateHBBtnList renews the packet part alone.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/funcmodules/GuildModule/GuildPackets.h"
#include "engine/draw/Label.h"
#include "engine/ui/Button.h"

// A red packet of the day. Only those who have watered the money tree can take from it.
class HongbaoItemCell : public LayoutCell {
public:
    static const LayoutBinding layout;
    HongbaoItemCell() : LayoutCell(layout) {}
    void setData(const PostedPacket& packet);

private:
    void take();

    // The packet last given to setData; take reads it when the cell is pressed.
    PostedPacket packet_;
    engine::Weak<engine::Button> btnHongBao1, btnHongBao2, btnHongBao3, btnHongBao4;
};

class HongbaoTableView : public ListLayer {
public:
    bool init(engine::Size size) { return ListLayer::init(size, {.cell = {93, 100}, .grid = false}); }

private:
    // Fixed, whatever the number of packets; UpdateHBBtnList hides the whole list when there are
    // none.
    int cellCount() override { return 6; }
    engine::TableCell* createCell() override { return engine::make<HongbaoItemCell>(); }
    void fillCell(engine::TableCell* cell, int row) override;
};

// Asks the whole guild for a material, for diamonds.
class GuildRewardTaskPublishDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::GuildRewardTaskPublishDialog; }

    void showDialog(int publicationsLeft);
    void UpdateHBBtnList();

protected:
    void _initUI() override;

private:
    void _onPressPublish();
    void _onTodayLog();
    void _onPressHelp(engine::Node* sender, unsigned event);

    // Set by showDialog and not counted down after publishing. At its starting value of 0
    // publishing is refused.
    int left_ = 0;
    engine::Weak<engine::Node> btnHelp, btnPublishLayer, btnTodayLog, listRect, CantHongbao;
    engine::Weak<engine::Label> tfTodayTimes, tfPublishMoney, rewardValue1, rewardValue2;
    engine::Weak<HongbaoTableView> packets_;
};
