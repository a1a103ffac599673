#pragma once

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/util/ItemIcon.h"
#include "data/tables/Malls.records.h"

// What the cards of the mall's shop and bag tell of a shelf, a decoration or a skin.
class MallGoodsCard : public LayoutCell {
public:
    static const LayoutBinding layout;
    using LayoutCell::LayoutCell;

protected:
    // Shows what the table tells of a thing. Null empties that part of the card.
    void showThing(const tagMallItem_Client* thing);

    engine::Weak<engine::Label> name, size, tfNumber;
    engine::Weak<engine::Node> thumbHolder;
    ItemIcon icon_;
};
