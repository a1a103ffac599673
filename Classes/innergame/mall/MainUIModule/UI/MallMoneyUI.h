#pragma once

#include "Classes/funcmodules/MainUIModule/MoneyUI.h"

// The currency bar in malls, where green points are worth nothing.
class MallMoneyUI : public MoneyUI {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static MallMoneyUI* create() { return engine::make<MallMoneyUI>(); }

protected:
    void _initUI() override;

private:
    engine::Weak<engine::Node> goldGroup, greenGroup;
};
