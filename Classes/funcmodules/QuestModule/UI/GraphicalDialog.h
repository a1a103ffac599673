#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "engine/draw/Sprite.h"

// Shows in one picture how a kind of work is done.
class GraphicalDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::GraphicalDialog; }
    void SetQuestNodeType(int type) { nodeType_ = type; }

protected:
    void _beforeShow() override;

private:
    engine::Weak<engine::Node> imgHolder;
    engine::Weak<engine::Sprite> img;
    int nodeType_ = 0;
};
