#include "Classes/funcmodules/MapItemModule/ItemTip.h"

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/EventDispacher.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/Singleton.h"

const LayoutBinding ItemTip::layout{"ObjectTipLayer",
                                    "UI/InnerGame/Tip/ObjectTip.ccbi",
                                    {member<&ItemTip::name>("name"), member<&ItemTip::number>("number")},
                                    {callFunction<&ItemTip::onAniClose>("quitAniEnd")}};

ItemTip* ItemTip::getInstance() {
    return singleton<ItemTip>(&ItemTip::init);
}

bool ItemTip::init() {
    layoutRoot_ = LayoutUiUtil::CreateLayoutSkin(layoutBinding(), this);
    if (layoutRoot_) addChild(layoutRoot_);
    return true;
}

void ItemTip::show(std::string_view itemName, std::string_view itemNumber) {
    if (name) name->setText(itemName);
    if (number) number->setText(itemNumber);
    _beforeShow();
}

void ItemTip::_beforeShow() {
    removeFromParent();
    if (!layoutRoot_) return;
    LayerManager::getInstance()->getDropLayer()->addChild(this);
    layoutRoot_->run("in");
    schedule("close", {this, &ItemTip::_onUpdateTimer}, 2, 0);
    EventDispacher::getInstance()->addEvent(this, &ItemTip::onClickMap, "ClickOtherArea");
}

void ItemTip::stopTimer() {
    unschedule("close");
}

void ItemTip::close() {
    stopTimer();
    EventDispacher::getInstance()->removeEvent(this, "ClickOtherArea");
    if (layoutRoot_) layoutRoot_->run("out");
}
