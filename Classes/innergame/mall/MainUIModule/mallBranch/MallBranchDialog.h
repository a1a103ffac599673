#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/DataList.h"
#include "Classes/innergame/mall/MainUIModule/mallBranch/MallBranchItemCell.h"

class MallBranchTableView : public DataList<MallBranchItemCell, mallInfo> {
public:
    bool init(engine::Size size) {
        return ListLayer::init(size, {{250, 350}, engine::Direction::horizontal, false});
    }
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
