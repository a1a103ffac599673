#pragma once

#include "Classes/funcmodules/TipModule/FloatTip.h"

// A balloon for what goes into the warehouse, or out of it.
class FloatTipUp : public FloatTip {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static FloatTipUp* create(int itemId, int value, bool plus) {
        return engine::make<FloatTipUp>(itemId, value, plus);
    }
    bool init(int itemId, int value, bool plus);

protected:
    void enterHud() override;
    void leaveHud() override;
};
