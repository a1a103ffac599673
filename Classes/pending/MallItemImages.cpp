// The pictures of what stands and walks in the mall show nothing yet.
#include "Classes/innergame/mall/MapItemModule/item/MallRoleItem.h"
#include "Classes/innergame/mall/MapItemModule/menu/MallItemFunctionMenu.h"

using engine::make;

// Keeps the item and the kind of picture. The result is the pointer turned into a bool, so a null
// item means failure.
bool MallMapItemImage::init(MallMapItem* item, MALL_IMAGE_TYPE type) {
    item_ = item;
    itemType_ = type;
    return item;
}
bool MallMapItemImage::canBePlaced(engine::Point tile) {
    // The item is tested first, so a picture without one simply cannot be placed; otherwise the
    // item itself decides.
    return getItem() && getItem()->canBePlaced(tile);
}

// The item pictures are made alike: make gets the item and a fixed type, the two arguments that
// init takes, so a new kind needs its own type value.
MallShelfItemImage* MallShelfItemImage::create(MallMapItem* item) {
    return make<MallShelfItemImage>(item, MALL_IMAGE_SHELF);
}
void MallShelfItemImage::updateMainImgForced() {}
void MallShelfItemImage::updateAllGoodsImg(int, int, int) {}
void MallShelfItemImage::playAniByType(int) {}
void MallShelfItemImage::showLevel(bool, int) {}
MallShelfSkinItemImage* MallShelfSkinItemImage::create(MallMapItem* item) {
    return make<MallShelfSkinItemImage>(item, MALL_IMAGE_SKIN);
}
MallCheckoutItemImage* MallCheckoutItemImage::create(MallMapItem* item) {
    return make<MallCheckoutItemImage>(item, MALL_IMAGE_CHECKOUT);
}
MallDecorationItemImage* MallDecorationItemImage::create(MallMapItem* item) {
    return make<MallDecorationItemImage>(item, MALL_IMAGE_DECORATION);
}
MallDecorationHungItemImage* MallDecorationHungItemImage::create(MallMapItem* item) {
    return make<MallDecorationHungItemImage>(item, MALL_IMAGE_HUNG_DECORATION);
}

// People have their own init, which fills role_ instead of item_ and fixes the type, so the create
// methods below pass only the role. A null role means failure.
bool MallRoleItemImage::init(MallRoleItem* role) {
    role_ = role;
    itemType_ = MALL_IMAGE_PEOPLE;
    return role;
}
void MallRoleItemImage::setAnimationSpeed(bool) {}
// Customers, bosses and staff all carry MALL_IMAGE_PEOPLE; only the class tells them apart.
MallCustomerItemImage* MallCustomerItemImage::create(MallRoleItem* role) {
    return make<MallCustomerItemImage>(role);
}
void MallCustomerItemImage::setData(const std::vector<int>&, int) {}
void MallCustomerItemImage::setDemandValue(int, int) {}
void MallCustomerItemImage::playHeartEffect() {}
MallBossItemImage* MallBossItemImage::create(MallRoleItem* role) {
    return make<MallBossItemImage>(role);
}
MallStaffItemImage* MallStaffItemImage::create(MallRoleItem* role) {
    return make<MallStaffItemImage>(role);
}

MallItemFunctionMenu* MallItemFunctionMenu::getInstance() {
    // One menu for the whole mall, made on first use and held by the static Ref, so callers must
    // not release it.
    static const engine::Ref<MallItemFunctionMenu> menu = make<MallItemFunctionMenu>();
    return menu;
}
void MallItemFunctionMenu::showMenu(MallMapItemImage*) {}
void MallItemFunctionMenu::closeMenu() {}
void MallItemFunctionMenu::setMenuBtnEnable(MALL_ITEM_FUNC_BTN, bool) {}
