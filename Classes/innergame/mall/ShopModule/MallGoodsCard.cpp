#include "Classes/innergame/mall/ShopModule/MallGoodsCard.h"

#include "engine/core/Format.h"

const LayoutBinding MallGoodsCard::layout{
    "",
    "",
    {member<&MallGoodsCard::name>("name"), member<&MallGoodsCard::size>("size"),
     member<&MallGoodsCard::tfNumber>("tfNumber"), member<&MallGoodsCard::thumbHolder>("thumbHolder"),
     extraMember<&MallGoodsCard::sizeGroup>("sizeGroup")},
    {}};

void MallGoodsCard::showThing(const tagMallItem_Client* thing) {
    name->setText(thing ? thing->szName : "");
    // A skin has no size of its own.
    const bool hasSize = thing && !thing->dwSupplyBonus && !thing->dwCapacityBonus;
    size->setText(hasSize ? engine::formatText("%d x %d", {thing->dwWidth, thing->dwDepth}) : "");
    sizeGroup->setVisible(hasSize);
}
