#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"

class ListLayer;

// Switches each kind of push and reminder on and off.
class PushSetDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::PushSetDialog; }

    void RefreshDialog();       // called when a switch has moved
    void fetchAnew() override;  // it opens with what the first login has brought

protected:
    void _initUI() override;

private:
    engine::Weak<engine::Node> holderGroup;
    engine::Weak<ListLayer> list_;
};
