/*
 * Declares a dialog whose layout supplies a label and a node for a list, while setData picks the
 * gift by its id once the dialog is shown.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "engine/draw/Label.h"

class MoreItemsTableView;

// What a gift box may hold.
class GiftDropDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::GiftDropDialog; }

    void setData(int giftId);  // call it after `show(true)`

protected:
    void _initUI() override;

private:
    // Weak references: these members alone don't keep the nodes alive.
    engine::Weak<engine::Label> tfInformation;
    engine::Weak<engine::Node> listRect;
    engine::Weak<MoreItemsTableView> list_;
};
