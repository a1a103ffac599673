#include "Classes/funcmodules/ActivityModule/UI/LumoVipDialog.h"

#include "Classes/funcmodules/ActivityModule/ActivityMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/PropConfigData.h"
#include "engine/core/Events.h"
#include "platform/JavaBridge.h"

// --- Gifts.

const LayoutBinding LumoVipItem::layout{
    "panelLumoMember_rewardsItem_layer",
    "UI/Panel/panelLumoMember/panelLumoMember_rewardsItem.ccbi",
    {member<&LumoVipItem::iconHolder>("iconHolder"), member<&LumoVipItem::tfNumber>("tfNumber")},
    {}};

void LumoVipItem::updateItem(const tagGeneralThing& thing) {
    icon_.show(iconHolder, thing.dwItemID);
    tfNumber->setVisible(thing.dwItemNum > 1);
    tfNumber->setText(std::to_string(thing.dwItemNum));
}

void LumoVipTableView::setData(int packageParameter) {
    const tagProp_Client package = config<PropConfigData>().GetPropById(gameParameter(packageParameter));
    gifts_.assign(package.astItem, package.astItem + package.bNum);
    reload();
}

void LumoVipTableView::fillCell(engine::TableCell* cell, int row) {
    static_cast<LumoVipItem*>(cell)->updateItem(gifts_[static_cast<size_t>(row)]);
}

// --- The window.

const LayoutBinding LumoVipDialog::layout{
    "panelLumoMember_layer",
    "UI/Panel/panelLumoMember/panelLumoMember.ccbi",
    {member<&LumoVipDialog::menu>("menu"), member<&LumoVipDialog::tfRight>("tfRight"),
     member<&LumoVipDialog::iconGiftHolder>("iconGiftHolder"),
     member<&LumoVipDialog::iconExtendHolder>("iconExtendHolder"),
     member<&LumoVipDialog::memberGroup>("memberGroup"), member<&LumoVipDialog::superGroup>("superGroup"),
     member<&LumoVipDialog::btnOpenMem>("btnOpenMem"), member<&LumoVipDialog::btnExtendMem>("btnExtendMem"),
     member<&LumoVipDialog::btnOpenSuper>("btnOpenSuper"),
     member<&LumoVipDialog::btnExtendSuper>("btnExtendSuper")},
    {menuItem<&LumoVipDialog::pressMenu>("pressMenu"), button<&LumoVipDialog::pressOpenMem>("pressOpenMem"),
     button<&LumoVipDialog::pressExtendMem>("pressExtendMem"),
     button<&LumoVipDialog::pressOpenSuper>("pressOpenSuper"),
     button<&LumoVipDialog::pressExtendSuper>("pressExtendSuper")},
    &AbstractDialog::layout};

void LumoVipDialog::_initUI() {
    AbstractDialog::_initUI();
    gifts_ = ListLayer::createIn<LumoVipTableView>(iconGiftHolder);
    extensionGifts_ = ListLayer::createIn<LumoVipTableView>(iconExtendHolder);
    const auto tab = [this](Page page) { return dynamic_cast<engine::MenuItem*>(menu->childByTag(page)); };
    tabs_.build({{tab(superMembership), {superGroup}}, {tab(membership), {memberGroup}}});
}

void LumoVipDialog::_beforeShow() {
    EventDispacher::getInstance()->addEvent(this, &LumoVipDialog::attributeChanged, "EVENT_NOTIFY_OPEN_LumoVIP");
    tabs_.select(page_ - 1);
    _updateDialog();
    activities()->SendLumoVIPUpgrade();
}

void LumoVipDialog::_afterClose() {
    AbstractDialog::_afterClose();
    EventDispacher::getInstance()->removeEvent(this, "EVENT_NOTIFY_OPEN_LumoVIP");
}

void LumoVipDialog::pressMenu(engine::Node* tab) {
    page_ = tabs_.select(tab) + 1;
    _updateDialog();
}

void LumoVipDialog::_updateDialog() {
    constexpr int aboutMembership = 473, aboutSuperMembership = 474;
    enum Package { gift = 51, extension = 275, superGift = 276, superExtension = 277 };
    const UserData& player = *::player();
    const bool isMember = player.isOpenPlatFormByType(PLATFORM_VIP_LUMO);
    const bool isSuper = player.isOpenPlatFormByType(PLATFORM_VIP_LUMO_SUPER);
    const bool showsSuper = page_ == superMembership;
    tfRight->setText(gameText(showsSuper ? aboutSuperMembership : aboutMembership));
    btnOpenSuper->setVisible(!isSuper);
    btnExtendSuper->setVisible(isSuper);
    btnOpenMem->setVisible(!isSuper && !isMember);
    btnExtendMem->setVisible(!isSuper && isMember);
    gifts_->setData(showsSuper ? superGift : gift);
    extensionGifts_->setData(showsSuper ? superExtension : extension);
}

// The platform sells memberships in a view of its own; the server hears of the purchase at the next login.
void LumoVipDialog::buy(int purchase, int offer) {
    activities()->SetLumoViptype(purchase);
    Ovo_LaunchLumoVipMonthView(1, offer);
}

void LumoVipDialog::pressOpenSuper() {
    constexpr int superMonth = 2, upgrade = 3;
    buy(3, activities()->CanUpGradeSupperVip() ? upgrade : superMonth);
}
