#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"

// A bottle bobs ashore and opens; then its player comes.
class BottleAnimationDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::BottleAnimationDialog; }

protected:
    void _onQuitAniEnd(engine::Node* sender) override;
};
