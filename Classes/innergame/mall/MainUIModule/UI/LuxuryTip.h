#pragma once

#include "Classes/funcmodules/TipModule/DefaultTip.h"

// How fine the mall on screen is, and what that brings its owner.
class LuxuryTip : public DefaultTip {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static LuxuryTip* getInstance();

    void show(engine::Node* anchor, bool isOwn);

protected:
    engine::Point distance(engine::Size anchor) const override { return {anchor.width / 2, 0}; }
    bool hasTail() const override { return false; }
    void _beforeShow() override;
    void _afterClose() override;

private:
    void update();

    engine::Weak<engine::Label> tfCurrent, tfMax, tfLevel, tfExpAdd, tfLuxpAdd, tfProsAdd;
};
