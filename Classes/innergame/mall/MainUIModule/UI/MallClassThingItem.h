/*
 * A list cell that loads its own layout and swaps the picture in it whenever setData names another
 * goods type.
 */
#pragma once

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/util/ItemIcon.h"
#include "engine/draw/Sprite.h"

// The picture of one kind of goods.
class MallClassThingItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    MallClassThingItem() : LayoutCell(layout) {}
    void setData(int goodsType);

private:
    engine::Weak<engine::Node> iconHolder;
    ItemIcon icon_;
};
