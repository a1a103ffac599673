#pragma once

#include <array>

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "engine/draw/Label.h"
#include "engine/ui/Button.h"

// What an open point asks for, or that a plane is on its way there.
class TourMapPointTip : public engine::Layer, public LayoutOwner {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    bool init(engine::Callback<> pressed);

    void setData(int goodsKind);  // 1 to 3; 0 for a plane
    void show();

private:
    void pressPaoPao() { pressed_(); }

    engine::Weak<engine::Node> spItem1, spItem2, spItem3, spTour;
    engine::Ref<class LayoutUI> root_;
    engine::Callback<> pressed_;
};

// The places to which a flight can be sent. They open one by one, with a larger mansion.
class TourMapDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::TourMapDialog; }

    void showDialog(uint32_t flight);
    void updateDialog();

protected:
    void _initUI() override;
    void _beforeShow() override;
    void fetch() override;

private:
    static constexpr int points = 10;
    // A point's nodes, which the layout numbers.
    struct Point {
        engine::Weak<engine::Button> button;
        engine::Weak<engine::Node> lock, outOfReach;
        engine::Weak<TourMapPointTip> tip;
    };
    void onPressPoint(int point);
    void pressPoint(engine::Node* sender, unsigned event);
    void pressRefresh();
    void pressHelp(engine::Node* sender, unsigned event);

    engine::Weak<engine::Button> btnHelp;
    engine::Weak<engine::Label> tfRefreshDiamond;
    std::array<Point, points> points_;
    uint32_t flight_ = 0;
};
