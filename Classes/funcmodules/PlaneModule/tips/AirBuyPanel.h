#pragma once

#include "Classes/framework/UIComponent/NoteDialog.h"
#include "Classes/funcmodules/PlaneModule/AirTimes.h"
#include "engine/draw/Label.h"

// A small panel beside a button during a visit: it tells how often something may still be done today, and sells
// one more time for diamonds.
class AirBuyPanel : public NoteDialog {
public:
    static const LayoutBinding layout;
    void updateView();

protected:
    explicit AirBuyPanel(AirTimes::Kind kind) : kind_(kind) {}
    void _beforeShow() override;

private:
    void pressBuy() { AirTimes::buy(kind_); }

    engine::Weak<engine::Label> parkingNumber, buyNumber;
    engine::Weak<engine::Node> btnBuy, reachMax;
    const AirTimes::Kind kind_;
};

// For landings at friends' airports.
class PlaneBuyPanel : public AirBuyPanel {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::PlaneBuyPanel; }
    PlaneBuyPanel() : AirBuyPanel(AirTimes::landings) {}
};

// For friends' tours that the player helps to load.
class TourBuyPanel : public AirBuyPanel {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::TourBuyPanel; }
    TourBuyPanel() : AirBuyPanel(AirTimes::loads) {}
};
