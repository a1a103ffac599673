#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"

// All emotions. Each tap puts one into the line that is being written.
class ChatEmotionDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::ChatEmotionDialog; }

protected:
    void _initUI() override;

private:
    void pressBg() { show(false); }

    engine::Weak<engine::Node> lyHolder;
};
