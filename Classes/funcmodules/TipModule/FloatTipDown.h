/*
 * A balloon for gains only, as its number is given a plus sign, with its own layout and HUD list.
 */
#pragma once

#include "Classes/funcmodules/TipModule/FloatTip.h"

class FloatTipDown : public FloatTip {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static FloatTipDown* create(int itemId, int value) { return engine::make<FloatTipDown>(itemId, value); }
    bool init(int itemId, int value);

protected:
    void enterHud() override;
    void leaveHud() override;
};
