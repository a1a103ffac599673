#include "Classes/innergame/mall/ShopModule/MallGoodsCard.h"

#include "data/Texts.h"

const LayoutBinding MallGoodsCard::layout{
    "",
    "",
    {member<&MallGoodsCard::name>("name"), member<&MallGoodsCard::tfInfo>("tfInfo"),
     member<&MallGoodsCard::size>("size"), member<&MallGoodsCard::tfLuxury>("tfLuxury"),
     member<&MallGoodsCard::tfPros>("tfPros"), member<&MallGoodsCard::tfNumber>("tfNumber"),
     member<&MallGoodsCard::thumbHolder>("thumbHolder"), member<&MallGoodsCard::sizeGroup>("sizeGroup"),
     member<&MallGoodsCard::luxuryGroup>("luxuryGroup"), member<&MallGoodsCard::prosGroup>("prosGroup")},
    {}};

void MallGoodsCard::showThing(const tagMallItem_Client* thing) {
    constexpr int supplyBonus = 468, capacityBonus = 469;
    const tagMallItem_Client& shown = thing ? *thing : tagMallItem_Client{};
    name->setText(shown.szName);
    size->setText(engine::formatText("%d x %d", {shown.dwWidth, shown.dwDepth}));
    tfLuxury->setText(std::to_string(shown.dwLuxury));
    tfPros->setText(std::to_string(shown.dwProsperity));
    const bool isSkin = shown.dwSupplyBonus || shown.dwCapacityBonus;
    sizeGroup->setVisible(thing && !isSkin);
    luxuryGroup->setVisible(shown.dwLuxury > 0);
    prosGroup->setVisible(shown.dwProsperity > 0);
    tfInfo->setText(isSkin ? engine::formatText("%s +%d\n%s +%d", {gameText(supplyBonus), shown.dwSupplyBonus,
                                                                   gameText(capacityBonus), shown.dwCapacityBonus})
                           : "");
}
