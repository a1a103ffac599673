/*
 * Builds the path of the picture from the number of the goods type, so that type 3 shows
 * mall/icon/3_goodsType.png in the holder bound by the layout.
 */
#include "Classes/innergame/mall/MainUIModule/UI/MallClassThingItem.h"

#include "engine/core/Format.h"

const LayoutBinding MallClassThingItem::layout{"mallMainUI_greetTipItem_layer",
                                               "mall/UI/MainUI/mallMainUI_greetTipItem.ccbi",
                                               {member<&MallClassThingItem::iconHolder>("iconHolder")},
                                               {}};

void MallClassThingItem::setData(int goodsType) {
    icon_.show(iconHolder, engine::formatText("mall/icon/%d_goodsType.png", {goodsType}));
}
