#pragma once

#include <map>

#include "Classes/framework/EventTypes.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/funcmodules/ShopModule/UI/ShopGoods.h"

namespace EventTypes {
// The payload of "clickShopItem": a building has been taken from the shop.
class EventShopItemData : public Payload<EventShopItemData> {
public:
    int commodityId = 0;
};
}  // namespace EventTypes

// The shop's usual list of goods. A tap buys: it takes a building in hand, tries a background, asks how many.
class ShopTableView : public ListLayer {
public:
    bool init(engine::Size size);
    void setData(ShopGoods goods);
    void updateData(ShopGoods goods);  // stays where it was scrolled to
    // Scrolls to that good; -1: to where this part of the shop was left.
    void SetIndexFromQuestGuid(int index);

private:
    int cellCount() override { return static_cast<int>(goods_.size()); }
    engine::TableCell* createCell() override;
    void fillCell(engine::TableCell* cell, int row) override;
    void cellTouched(engine::TableCell* cell, int row) override;
    void scrollViewDidStop(engine::ScrollView*) override { rememberOffset(); }
    int partShown() const;
    void rememberOffset();

    ShopGoods goods_;
    static std::map<int, float> s_offsetMap;  // by part of the shop
};
