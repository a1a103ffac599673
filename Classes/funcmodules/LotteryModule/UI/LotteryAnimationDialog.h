#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"

// The capsule machine shakes until a capsule rolls out. Once it has burst, the draw is sent.
class LotteryAnimationDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::LotteryAnimationDialog; }

protected:
    void _onQuitAniEnd(engine::Node* sender) override;
};
