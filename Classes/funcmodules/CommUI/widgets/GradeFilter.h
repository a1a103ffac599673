#pragma once

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "engine/core/Layer.h"
#include "engine/draw/Label.h"
#include "engine/ui/Button.h"

// The button that says which grade of vehicles a list shows, and the menu that picks another one.
//     filter_ = GradeFilter::createIn(filterHolder, GradeFilter::ships, {this, &DockDialog::showShips});
//     ...
//     if (filter_->accepts(ship.dwShipID)) shown_.push_back(ship);
// Reset it each time the window is shown. Its holder has to lie in front of the list, since the menu opens over
// it.
class GradeFilter : public engine::Layer, public LayoutOwner {
public:
    enum Kind { any, cars, planes, ships };  // what the menu shows above the grades

    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    // Null without a holder. `changed` is called whenever the player has chosen.
    static GradeFilter* createIn(engine::Node* holder, Kind kind, engine::Callback<> changed);
    bool init() override;

    void setKind(Kind kind);
    void reset();                         // to all grades, without a call
    void close();                         // the menu
    int grade() const { return grade_; }  // 1 "C" to 6 "SSS"; 0: all
    bool accepts(int vehicleId) const;

private:
    void choose(int grade);
    void show(int grade);
    void pressFilter();
    void pressAll() { choose(0); }
    template <int grade>
    void pressGrade() {
        choose(grade);
    }

    engine::Weak<engine::Layer> filterMenu;
    engine::Weak<engine::Node> carNode, planeNode, shipNode, spAll;
    engine::Weak<engine::Button> btn_5;
    engine::Weak<engine::FontLabel> tfStar;
    engine::Callback<> changed_;
    int grade_ = 0;
};
