/*
 * Keeps the grade that a list of vehicles is narrowed to, and runs the menu that changes it. A
 * press on a grade goes through `choose`, which stores and shows the grade and then calls the
 * window's callback; the window in turn asks `accepts` for each vehicle. `begin` has to come
 * first, since it stores that callback.
 */
#include "Classes/funcmodules/CommUI/widgets/GradeFilter.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleFacts.h"

// A handler's grade is one more than its button's number, as 0 stands for all grades: `pressBtn_2`
// chooses grade 3.
const LayoutBinding GradeFilter::layout{
    "",
    "",
    {member<&GradeFilter::filterMenu>("filterMenu"), member<&GradeFilter::carNode>("carNode"),
     member<&GradeFilter::planeNode>("planeNode"), member<&GradeFilter::shipNode>("shipNode"),
     member<&GradeFilter::backgroundBtn>("backgroundBtn"), member<&GradeFilter::btnAll>("btnAll"),
     member<&GradeFilter::btn_0>("btn_0"), member<&GradeFilter::btn_1>("btn_1"),
     member<&GradeFilter::btn_2>("btn_2"), member<&GradeFilter::btn_3>("btn_3"),
     member<&GradeFilter::btn_4>("btn_4"), member<&GradeFilter::btn_5>("btn_5"),
     member<&GradeFilter::spAll>("spAll"), member<&GradeFilter::tfStar>("tfStar")},
    {button<&GradeFilter::pressFilter>("pressFilter"), button<&GradeFilter::pressAll>("pressAll"),
     button<&GradeFilter::pressGrade<1>>("pressBtn_0"), button<&GradeFilter::pressGrade<2>>("pressBtn_1"),
     button<&GradeFilter::pressGrade<3>>("pressBtn_2"), button<&GradeFilter::pressGrade<4>>("pressBtn_3"),
     button<&GradeFilter::pressGrade<5>>("pressBtn_4"), button<&GradeFilter::pressGrade<6>>("pressBtn_5")}};

void GradeFilter::begin(Kind kind, engine::Callback<> changed) {
    constexpr int beforeTheList = -1;
    for (engine::Button* button :
         std::initializer_list<engine::Button*>{backgroundBtn, btnAll, btn_0, btn_1, btn_2, btn_3, btn_4, btn_5}) {
        // The menu lies over the list, so its buttons have to get a touch before the list does.
        button->setTouchPriority(beforeTheList);
    }
    changed_ = std::move(changed);
    setKind(kind);
    reset();
}

void GradeFilter::setKind(Kind kind) {
    carNode->setVisible(kind == cars);
    planeNode->setVisible(kind == planes);
    shipNode->setVisible(kind == ships);
    btn_5->setEnabled(kind == cars);  // planes and ships don't reach this grade
}

void GradeFilter::reset() {
    show(0);
}

void GradeFilter::close() {
    filterMenu->setVisible(false);
}

bool GradeFilter::accepts(int vehicleId) const {
    return !grade_ || vehicleGrade(vehicleId) == grade_;
}

// Doesn't call `changed_`, so that `reset` can use it without making the window rebuild its list.
void GradeFilter::show(int grade) {
    grade_ = grade;
    close();
    spAll->setVisible(!grade);
    tfStar->setVisible(grade);
    tfStar->setText(PelkoUtil::getPlaneQualityStr(grade));
}

void GradeFilter::choose(int grade) {
    // The new grade must be stored before the callback, which may already ask `accepts`.
    show(grade);
    changed_();
}

void GradeFilter::pressFilter() {
    filterMenu->setVisible(!filterMenu->visible());
}
