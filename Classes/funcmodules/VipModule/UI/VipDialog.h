#pragma once

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/funcmodules/MapItemModule/dialog/mansion/MansionPage.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/ProgressBar.h"

class VipDialog;

// The privileges of a VIP level, in two texts.
struct VipItemData {
    int level = 0;
    std::string first, second;
};

class VipItemCell : public LayoutCell {
public:
    static const LayoutBinding layout;
    VipItemCell() : LayoutCell(layout) {}
    void setData(const VipItemData& level, bool isCurrent, bool isPicked);

private:
    engine::Weak<engine::Sprite> currentIcon, nextIcon;
    engine::Weak<engine::Label> tfContent, tfContent2, tfTitle;
};

class VipTableView : public ListLayer {
public:
    bool init(engine::Size size, VipDialog* dialog);

private:
    int cellCount() override { return static_cast<int>(levels_.size()); }
    engine::TableCell* createCell() override { return engine::make<VipItemCell>(); }
    void fillCell(engine::TableCell* cell, int row) override;
    void cellTouched(engine::TableCell* cell, int row) override;

    VipDialog* dialog_ = nullptr;
    std::vector<VipItemData> levels_;
};

// The VIP levels, and how much is missing for the next one, or for a higher one that the player picks.
class VipDialog : public MansionPage {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::VipDialog; }
    VipDialog() : MansionPage(Tab::vip) {}

    void updateView();
    void setNextVIPLevel(int level);
    int getNextVIPLevel() const { return picked_; }

protected:
    void _initUI() override;
    void _beforeShow() override;
    void _afterClose() override;
    void refresh(bool) override { updateView(); }

private:
    void _pressRecharge();
    void rechargeChanged(engine::Object*) { updateView(); }

    engine::Weak<engine::Node> contentHolder;
    engine::Weak<engine::Label> tfLevelInfo, tfCurrentLevel, tfLevelBar;
    engine::Weak<engine::Sprite> subBoard, levelBar_bar1, levelBar_bar2;
    engine::Weak<engine::ProgressBar> bar_;
    engine::Weak<VipTableView> table_;
    int picked_ = 0;
    uint64_t picker_ = 0;  // another player on this device has a next level of his own
};
