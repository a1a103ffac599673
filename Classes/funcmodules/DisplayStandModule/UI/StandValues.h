#pragma once

#include "Classes/funcmodules/MainUIModule/MoneyUI.h"

// What the player can spend on his display stand: gold, the stand's cards, and diamonds.
class DisplayStandBaseValue : public MoneyUI {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static DisplayStandBaseValue* create() { return engine::make<DisplayStandBaseValue>(); }

protected:
    void _initUI() override;

private:
    void pressCard(engine::Node* sender, unsigned);

    engine::Weak<engine::Label> goldCoin, cardValue, diamond;
};

// The prosperity of the stand on screen, and how many machines of each kind stand on it.
class DisplayStandProsperityValue : public AbstractPanel {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static DisplayStandProsperityValue* create() { return engine::make<DisplayStandProsperityValue>(); }

    void showUI(unsigned kind, engine::Node* holder);

protected:
    void _beforeShow() override;
    void _beforeClose() override;

private:
    void update(engine::Object*);
    void pressProsperity(engine::Node* sender, unsigned);
    template <int kind>
    void pressMachines(engine::Node* sender, unsigned);

    engine::Weak<engine::Label> prosperity, carNum, shipNum, planeNum;
};
