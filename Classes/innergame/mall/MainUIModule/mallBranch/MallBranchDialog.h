#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/innergame/mall/MainUIModule/mallBranch/MallBranchItemCell.h"

class MallBranchTableView : public ListLayer {
public:
    using ListLayer::init;
    bool init(engine::Size size) {
        return ListLayer::init(size, {{250, 350}, engine::Direction::horizontal, false});
    }
    void setData(std::vector<mallInfo> malls);

protected:
    int cellCount() override { return static_cast<int>(malls_.size()); }
    engine::TableCell* createCell() override { return engine::make<MallBranchItemCell>(); }
    void fillCell(engine::TableCell* cell, int row) override;

private:
    std::vector<mallInfo> malls_;
};

// All malls that there are: those of the player, or of the friend whose mall is shown, and those still to come.
class MallBranchDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::MallBranchDialog; }

protected:
    void _initUI() override;
    void _beforeShow() override;

private:
    engine::Weak<engine::Node> contentLayer;
    engine::Weak<MallBranchTableView> list_;
};
