#pragma once

#include <map>

#include "Classes/framework/UIComponent/AbstractPanel.h"
#include "engine/draw/Label.h"
#include "engine/ui/Button.h"

// The player's gold, green points, hearts and diamonds, up to date while it is shown. Every window that wants the
// bar has one of its own:
//
//     money_ = MoneyUI::create();      // kept in a Ref
//     money_->showUI(baseValueHolder);  // at each show
class MoneyUI : public AbstractPanel {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }

    static MoneyUI* create() { return engine::make<MoneyUI>(); }

    void showUI(engine::Node* holder);
    void update();
    // Where the number of attribute 1 to 4 begins, in the world; (0, 0) for any other.
    engine::Point getBtnPosByID(int id) const;
    void showGreenTip();

protected:
    void _initUI() override;
    void _beforeShow() override;
    void _beforeClose() override;

    void _onShowGold(engine::Node* sender, unsigned);
    void _onShowDiamond(engine::Node* sender, unsigned);
    void _onShowPay();
    void _onShowTip(engine::Node* node, int textId);

    std::map<int, engine::Weak<engine::Label>> labels_;  // by the attribute's id

private:
    void _onAttrChange(engine::Object*);
    void _onShowGreen(engine::Node* sender, unsigned);
    void _onShowCharm(engine::Node* sender, unsigned);

    engine::Weak<engine::Label> goldCoin, greenPoint, charmValue, diamond;
    engine::Weak<engine::Control> btnGreen, btnRecharge;
};
