#pragma once

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "engine/draw/Label.h"
#include "engine/ui/Button.h"

// The button that says which grade of vehicles a list shows, and the menu that picks another one: a widget of the
// list's window, whose layout has them in the style "gradeFilter".
//     {widget<&DockDialog::filter_>()}                                   at the end of its table
//     filter_->begin(GradeFilter::ships, {this, &DockDialog::showShips});    once its layout is there
//     ...
//     if (filter_->accepts(ship.dwShipID)) shown_.push_back(ship);
// Reset it each time the window is shown.
class GradeFilter : public engine::Object {
public:
    enum Kind { cars, planes, ships };  // what the menu shows above the grades

    static const LayoutBinding layout;

    // `changed` is called whenever the player has chosen.
    void begin(Kind kind, engine::Callback<> changed);
    void setKind(Kind kind);
    void reset();                         // back to all grades, without calling `changed`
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

    engine::Weak<engine::Node> filterMenu, carNode, planeNode, shipNode, spAll;
    engine::Weak<engine::Button> backgroundBtn, btnAll, btn_0, btn_1, btn_2, btn_3, btn_4, btn_5;
    engine::Weak<engine::Label> tfStar;
    engine::Callback<> changed_;
    int grade_ = 0;
};
