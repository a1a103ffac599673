#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"

class WishLibTableView;

// What the player can wish for. He picks as many items as he has free slots.
class WishLibDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::WishLibDialog; }

protected:
    void _initUI() override;
    void _beforeShow() override;

private:
    void showCount();
    void pressAdd();

    engine::Weak<engine::Label> tfWishNum;
    engine::Weak<engine::Node> itemHolder;
    engine::Weak<WishLibTableView> list_;
};
