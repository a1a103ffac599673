/*
 * Fills the text that the mall's cards have in common and names the shared nodes; a derived card
 * links its own layout to this one and adds the rest.
 */
#include "Classes/innergame/mall/ShopModule/MallGoodsCard.h"

#include "engine/core/Format.h"

const LayoutBinding MallGoodsCard::layout{
    "",
    "",
    {member<&MallGoodsCard::name>("name"), member<&MallGoodsCard::size>("size"),
     member<&MallGoodsCard::tfNumber>("tfNumber"), member<&MallGoodsCard::thumbHolder>("thumbHolder")},
    {}};

void MallGoodsCard::showThing(const tagMallItem_Client* thing) {
    name->setText(thing ? thing->szName : "");
    size->setText(thing ? engine::formatText("%d x %d", {thing->dwWidth, thing->dwDepth}) : "");
}
