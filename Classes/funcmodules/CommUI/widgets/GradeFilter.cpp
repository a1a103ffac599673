#include "Classes/funcmodules/CommUI/widgets/GradeFilter.h"

#include "Classes/framework/UIComponent/LayoutUI.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleFacts.h"

const LayoutBinding GradeFilter::layout{
    "gradeFilterLayer",
    "UI/Panel/gradeFilter.ccbi",
    {member<&GradeFilter::filterMenu>("filterMenu"), member<&GradeFilter::carNode>("carNode"),
     member<&GradeFilter::planeNode>("planeNode"), member<&GradeFilter::shipNode>("shipNode"),
     member<&GradeFilter::btn_5>("btn_5"), member<&GradeFilter::spAll>("spAll"),
     member<&GradeFilter::tfStar>("tfStar")},
    {button<&GradeFilter::pressFilter>("pressFilter"), button<&GradeFilter::pressAll>("pressAll"),
     button<&GradeFilter::pressGrade<1>>("pressBtn_0"), button<&GradeFilter::pressGrade<2>>("pressBtn_1"),
     button<&GradeFilter::pressGrade<3>>("pressBtn_2"), button<&GradeFilter::pressGrade<4>>("pressBtn_3"),
     button<&GradeFilter::pressGrade<5>>("pressBtn_4"), button<&GradeFilter::pressGrade<6>>("pressBtn_5")}};

GradeFilter* GradeFilter::createIn(engine::Node* holder, Kind kind, engine::Callback<> changed) {
    if (!holder) return nullptr;
    auto* filter = engine::make<GradeFilter>();
    if (!filter) return nullptr;
    holder->addChild(filter);
    filter->setKind(kind);
    filter->changed_ = std::move(changed);
    return filter;
}

bool GradeFilter::init() {
    Layer::init();
    LayoutUI* root = LayoutUiUtil::CreateLayoutSkin(layout, this);
    if (!root) return false;
    addChild(root);
    reset();
    return true;
}

void GradeFilter::setKind(Kind kind) {
    carNode->setVisible(kind == cars);
    planeNode->setVisible(kind == planes);
    shipNode->setVisible(kind == ships);
    btn_5->setEnabled(kind == cars);  // only cars come that far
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

void GradeFilter::show(int grade) {
    grade_ = grade;
    close();
    spAll->setVisible(!grade);
    tfStar->setVisible(grade);
    tfStar->setText(PelkoUtil::getPlaneQualityStr(grade));
}

void GradeFilter::choose(int grade) {
    show(grade);
    changed_();
}

void GradeFilter::pressFilter() {
    filterMenu->setVisible(!filterMenu->visible());
}
