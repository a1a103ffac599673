#include "Classes/innergame/mall/MainUIModule/UI/MallClassThingItem.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "engine/core/Format.h"

const LayoutBinding MallClassThingItem::layout{"mallMainUI_greetTipItem_layer",
                                               "mall/UI/MainUI/mallMainUI_greetTipItem.ccbi",
                                               {member<&MallClassThingItem::iconHolder>("iconHolder")},
                                               {}};

void MallClassThingItem::setData(int goodsType) {
    if (!iconHolder) return;
    if (!icon_) {
        icon_ = engine::Sprite::create();
        iconHolder->addChild(icon_);
    }
    if (!icon_->setPicture(engine::formatText("mall/icon/%d_goodsType.png", {goodsType})))
        icon_->setTexture(nullptr);
    PelkoUtil::fitInto(icon_, iconHolder->contentSize());
}
