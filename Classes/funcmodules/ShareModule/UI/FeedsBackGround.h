#pragma once

#include "Classes/framework/UIComponent/AbstractPanel.h"

// The bar with the game's name that lies over shared pictures. It is there only while one is drawn.
class FeedsBackGround : public AbstractPanel {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }

protected:
    void _beforeShow() override;

private:
    engine::Weak<engine::Node> imgActivity;
};
