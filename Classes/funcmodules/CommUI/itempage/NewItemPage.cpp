/*
 * Shows an item by handing it to a page made for the item's class. SetData looks up the class,
 * swaps the inner page only when the class has changed, and then passes the id and the count on.
 * Items of one class therefore share a page, and whatever its SetData doesn't overwrite stays from
 * the item before.
 */
#include "Classes/funcmodules/CommUI/itempage/NewItemPage.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/CommUI/itempage/DecorItemPages.h"
#include "Classes/funcmodules/CommUI/itempage/MallItemPages.h"
#include "Classes/funcmodules/CommUI/itempage/NormalItemPages.h"
#include "Classes/funcmodules/CommUI/itempage/PeopleItemPages.h"
#include "Classes/funcmodules/CommUI/itempage/VehicleItemPages.h"

using namespace PelkoProtocol;

namespace {

// A new class of items needs a case here, or it lands on the default page with its fixed picture.
// Classes that share a case differ only in what the page's SetData makes of the id.
BaseNewItemPage* createPage(int itemClass) {
    using engine::make;
    constexpr int otherPerson = 6;
    switch (itemClass) {
        case ITEM_ATTRIBUTE:
            return make<AttributeNewItemPage>();
        case ITEM_MATERIAL:
        case ITEM_CHIP:
            return make<PropsNewItemPage>();
        case ITEM_BUILDING:
            return make<BuildingNewItemPage>();
        case ITEM_NPC:
        case otherPerson:
            return make<NpcNewItemPage>();
        case ITEM_CAR:
        case ITEM_CAR_PART:
            return make<CarNewItemPage>();
        case ITEM_AVATAR:
            return make<AvatarNewItemPage>();
        case ITEM_BACKGROUND:
            return make<ThemeNewItemPage>();
        case ITEM_SHIP:
        case ITEM_SHIP_PART:
            return make<ShipNewItemPage>();
        case ITEM_MEDAL:
            return make<MedalNewItemPage>();
        case ITEM_MALL_GOODS:
            return make<MallGoodsItemPage>();
        case ITEM_MALL_CUSTOMER:
            return make<MallCustomerItemPage>();
        case ITEM_PLANE:
        case ITEM_PLANE_PART:
            return make<PlaneNewItemPage>();
        case ITEM_GARAGE_SKIN:
            return make<GarageSkinNewItemPage>();
        case ITEM_MANSION_SKIN:
            return make<MansionSkinNewItemPage>();
        case ITEM_BUBBLE:
        case ITEM_FRIEND_BUBBLE:
        case ITEM_BUBBLE_PROP:
            return make<BubbleNewItemPage>();
        case ITEM_AIR_FLIGHT_SKIN:
            return make<AirFlightSkinNewItemPage>();
        default:
            return make<DefaultNewItemPage>();
    }
}

}  // namespace

void NewItemPage::SetData(int itemId, int count) {
    const int itemClass = PelkoUtil::GetItemTypeByID(itemId);
    if (itemClass != class_) {
        class_ = itemClass;
        // page_ is a weak reference and this layer holds the page as its child, so the old page
        // has to be taken out before page_ points to the new one.
        if (page_) page_->removeFromParent();
        page_ = createPage(itemClass);
        addChild(page_);
    }
    // There is no page yet if the first item is of class 0, the value that class_ starts with.
    if (page_) page_->SetData(itemId, count);
}

void NewItemPage::SetInfoGroupVisible(bool visible) {
    // Reaches only the present page. One made later for another class starts with its own setting,
    // so call this after SetData.
    if (page_) page_->SetInfoGroupVisible(visible);
}
