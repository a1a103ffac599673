#include "Classes/funcmodules/MapItemModule/tip/ItemTipForVisitor.h"

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/EventDispacher.h"
#include "Classes/framework/LayerManager.h"

const LayoutBinding ItemTipForVisitor::layout{
    "BulidingTipLayer",
    "UI/InnerGame/Tip/BuildingTip.ccbi",
    {member<&ItemTipForVisitor::tfName>("tfName"), member<&ItemTipForVisitor::tfGreen>("tfGreen"),
     member<&ItemTipForVisitor::tfPros>("tfPros"), member<&ItemTipForVisitor::tfLevel>("tfLevel"),
     member<&ItemTipForVisitor::levelGroup>("levelGroup")},
    {callFunction<&ItemTipForVisitor::onAniClose>("quitAniEnd")}};

ItemTipForVisitor* ItemTipForVisitor::getInstance() {
    static auto& tip = *new engine::Ref<ItemTipForVisitor>(engine::make<ItemTipForVisitor>());
    return tip;
}

bool ItemTipForVisitor::init() {
    skin_ = LayoutUiUtil::CreateLayoutSkin(layout, this);
    if (skin_) addChild(skin_);
    return true;
}

void ItemTipForVisitor::setTexts(std::string_view name, std::string_view green, std::string_view prosperity) {
    if (tfName) tfName->setText(name);
    if (tfGreen) tfGreen->setText(green);
    if (tfPros) tfPros->setText(prosperity);
}

void ItemTipForVisitor::show(std::string_view name, std::string_view green, std::string_view prosperity,
                             std::string_view level) {
    setTexts(name, green, prosperity);
    if (tfLevel) tfLevel->setText(level);
    if (levelGroup) levelGroup->setVisible(true);
    _beforeShow();
}

void ItemTipForVisitor::show(std::string_view name, std::string_view green, std::string_view prosperity) {
    setTexts(name, green, prosperity);
    if (levelGroup) levelGroup->setVisible(false);
    _beforeShow();
}

void ItemTipForVisitor::_beforeShow() {
    removeFromParent();
    LayerManager::getInstance()->getDropLayer()->addChild(this);
    if (skin_) skin_->run("in");
    schedule(
        "close", [this](float) { close(); }, 2, 0);
    EventDispacher::getInstance()->addEvent(this, {this, &ItemTipForVisitor::close}, "ClickOtherArea");
}

void ItemTipForVisitor::close() {
    unschedule("close");
    EventDispacher::getInstance()->removeEvent(this, "ClickOtherArea");
    if (skin_) skin_->run("out", {this, &ItemTipForVisitor::onAniClose});
}

void ItemTipForVisitor::onAniClose() {
    removeFromParent();
}
