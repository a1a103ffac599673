#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/ListLayer.h"

// The queues in which shelves are upgraded: busy ones, free ones, and those that are still to be opened.
class ShelfUpgradeListDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::ShelfUpgradeListDialog; }

    void refresh();  // while it shows

protected:
    void _initUI() override;
    void _beforeShow() override;
    void _afterClose() override;

private:
    void clocksChanged(engine::Object*) { refresh(); }
    void pressTimerNumberAdd();

    engine::Weak<engine::Node> holder;
    engine::Weak<engine::Label> tfTimerNum;
    engine::Weak<ListLayer> list_;
};
