/*
 * Shows what the next level of a shelf brings and costs, and sends the request for it.
 * ShelfSmallUpgradeDialog does the whole job for levels that cost money; ShelfUpgradeDialog reuses
 * its layout, texts and request, and adds a list of materials and the hasMaterials check. In that
 * list a ShelfUpgradeThingItem compares the need for one material with the storage and can buy the
 * rest. While the window is open, the "addMaterial" event fills the list again.
 */
#include "Classes/innergame/mall/ShelfUpgradeModule/ShelfUpgradeDialogs.h"

#include "Classes/framework/UIComponent/DataList.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "data/Texts.h"
#include "data/tables/MallConfigData.h"
#include "data/tables/MaterialConfigData.h"
#include "engine/core/Events.h"
#include "rules/MallRules.h"

// --- Levels that cost money and time.

const LayoutBinding ShelfSmallUpgradeDialog::layout{
    "mallPanelShelfUpgradeLayer",
    "mall/UI/Panel/PanelShelfUpgrade/mallPanelShelfUpgrade.ccbi",
    {member<&ShelfSmallUpgradeDialog::titleHolder>("titleHolder"),
     member<&ShelfSmallUpgradeDialog::tfCurrentLevel>("tfCurrentLevel"),
     member<&ShelfSmallUpgradeDialog::tfCurrentSingle>("tfCurrentSingle"),
     member<&ShelfSmallUpgradeDialog::tfCurrentTotal>("tfCurrentTotal"),
     member<&ShelfSmallUpgradeDialog::tfCurrentPros>("tfCurrentPros"),
     member<&ShelfSmallUpgradeDialog::tfNextLevel>("tfNextLevel"),
     member<&ShelfSmallUpgradeDialog::tfNextSingle>("tfNextSingle"),
     member<&ShelfSmallUpgradeDialog::tfNextTotal>("tfNextTotal"),
     member<&ShelfSmallUpgradeDialog::tfNextPros>("tfNextPros"),
     member<&ShelfSmallUpgradeDialog::tfRestTime>("tfRestTime"),
     member<&ShelfSmallUpgradeDialog::tfCostMoney>("tfCostMoney"),
     member<&ShelfSmallUpgradeDialog::tfCostIcon>("tfCostIcon")},
    {button<&ShelfSmallUpgradeDialog::pressUpgrade>("pressUpgrade")},
    &AbstractDialog::layout};

void ShelfSmallUpgradeDialog::showShelf(const ShelfToShow& shelf) {
    shelf_ = shelf;
    // Noted together with the shelf, so the request names the mall in which the window was opened,
    // even if the current one changes later.
    mallId_ = malls()->getCurMallID();
    show(true);
}

// 0 gives the row of the present level and 1 that of the next: for a shelf at level 3, the rows 3
// and 4. Callers have to test for null.
const tagMallItemLevel_Client* ShelfSmallUpgradeDialog::levelAfter(int levels) const {
    return config<MallConfigData>().GetItemLevelConfigByKey(shelf_.itemId, shelf_.level + levels);
}

void ShelfSmallUpgradeDialog::_beforeShow() {
    if (const auto* item = config<MallConfigData>().GetItemConfigByID(shelf_.itemId))
        title_.show(titleHolder, engine::formatText("mall/icon/mallShelfTitle_%d.png", {item->bSubType}));
    // Its look adds to both limits, as in the shelf's own window.
    const auto* const skin = config<MallConfigData>().GetItemConfigByID(shelf_.skinId);
    if (const tagMallItemLevel_Client* present = levelAfter(0)) {
        const mall::ShelfLimits limits = mall::shelfLimits(present, skin);
        tfCurrentLevel->setText(std::to_string(present->bLevel));
        tfCurrentSingle->setText(std::to_string(limits.supply));
        tfCurrentTotal->setText(std::to_string(limits.capacity));
        tfCurrentPros->setText(std::to_string(present->dwProsperity));
    }
    // Both columns use shelfLimits with the same skin, so they differ only by what the level
    // brings. Without a next level these labels keep the text they had.
    if (const tagMallItemLevel_Client* next = levelAfter(1)) {
        const mall::ShelfLimits limits = mall::shelfLimits(next, skin);
        tfNextLevel->setText(std::to_string(next->bLevel));
        tfNextSingle->setText(std::to_string(limits.supply));
        tfNextTotal->setText(std::to_string(limits.capacity));
        tfNextPros->setText(std::to_string(next->dwProsperity));
        tfRestTime->setText(PelkoUtil::toHHMMSSInChinese(next->dwUpgradeTime, 3));
        Price{next->dwMoneyType, next->dwPrice}.show(tfCostMoney, tfCostIcon);
    }
}

void ShelfSmallUpgradeDialog::pressUpgrade() {
    const tagMallItemLevel_Client* next = levelAfter(1);
    const tagMallItem_Client* item = config<MallConfigData>().GetItemConfigByID(shelf_.itemId);
    // The checks stop at the first failure, so the price isn't looked at until the materials are
    // there.
    if (!next || !item || !hasMaterials() || !Price{next->dwMoneyType, next->dwPrice}.canBePaid()) return;
    // Carries the wanted level, not the present one: a shelf at 3 sends 4. Nothing is deducted
    // here, and the window stays open until the manager closes it on the answer.
    upgrades()->SendUpgradeShelfReq(mallId_, item->bType, shelf_.seq, next->bLevel);
}

// --- Materials.

class ShelfUpgradeThingItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    ShelfUpgradeThingItem() : LayoutCell(layout) {}

    void setData(const tagGeneralThing& thing) {
        // Comes first, because stored and lacking read thing_. With 5 needed and 3 stored the cell
        // shows "3/5" in red and the price of 2, which is 20 at 10 diamonds each.
        thing_ = thing;
        const bool isEnough = lacking() <= 0;
        icon_.show(iconHolder, thing.dwItemID);
        tfNumber->setText(engine::formatText("%d/%d", {stored(), thing.dwItemNum}));
        tfNumber->setFontFile(isEnough ? "UI/Font/fontBrown.fnt" : "UI/Font/fontRed.fnt");
        iconHave->setVisible(isEnough);
        iconLack->setVisible(!isEnough);
        btnBuyGroup->setVisible(!isEnough);
        const auto* material = config<MaterialConfigData>().getMaterialConfigByID(thing.dwItemID);
        tfCostMoney->setText(std::to_string(material ? material->dwDiamondPrice * lacking() : 0));
    }

private:
    int stored() const { return StorageMgr::GetInstance()->getMetarialNumByID(thing_.dwItemID); }
    // Zero or negative once enough is stored: 5 needed and 8 stored give -3. Only a positive
    // result is an amount to buy.
    int lacking() const { return thing_.dwItemNum - stored(); }
    void pressBuy() {
        constexpr int withDiamonds = 4;
        // Counted anew at the press, as the storage may have changed since the cell was filled.
        // The test also keeps negative numbers from the cast to uint16_t, where -3 would become
        // 65533.
        if (lacking() > 0)
            shop()->RequestBuyItems(thing_.dwItemID, withDiamonds, static_cast<uint16_t>(lacking()), 0);
    }

    engine::Weak<engine::Node> iconHolder, iconHave, iconLack, btnBuyGroup;
    engine::Weak<engine::FontLabel> tfNumber;
    engine::Weak<engine::Label> tfCostMoney;
    ItemIcon icon_;
    tagGeneralThing thing_;
};

const LayoutBinding ShelfUpgradeThingItem::layout{
    "mallPanelShelfUpgradeFull_itemLayer",
    "mall/UI/Panel/PanelShelfUpgrade/mallPanelShelfUpgradeFull_item.ccbi",
    {member<&ShelfUpgradeThingItem::iconHolder>("iconHolder"),
     member<&ShelfUpgradeThingItem::iconHave>("iconHave"), member<&ShelfUpgradeThingItem::iconLack>("iconLack"),
     member<&ShelfUpgradeThingItem::btnBuyGroup>("btnBuyGroup"),
     member<&ShelfUpgradeThingItem::tfNumber>("tfNumber"),
     member<&ShelfUpgradeThingItem::tfCostMoney>("tfCostMoney")},
    {button<&ShelfUpgradeThingItem::pressBuy>("pressBuy")}};

class ShelfUpgradeThingTable : public DataList<ShelfUpgradeThingItem, tagGeneralThing> {
public:
    bool init(engine::Size size) {
        if (!ListLayer::init(size, {.cell = {115, 100}, .grid = false})) return false;
        // The player can't move this list, so the holder needs room for all materials of a level.
        getTableView()->setScrollLocked(true);
        return true;
    }
    void setData(const tagMallItemLevel_Client& level) {
        // Copies the used part of the table's array: with bMaterialNum 3, the entries 0 to 2. The
        // count must not exceed the array's length.
        data_.assign(level.astMaterial, level.astMaterial + level.bMaterialNum);
        refresh();
    }
};

// Names the money window's layout as its base, so the labels and the upgrade button bound there
// serve here too.
const LayoutBinding ShelfUpgradeDialog::layout{"mallPanelShelfUpgradeFull_layer",
                                               "mall/UI/Panel/PanelShelfUpgrade/mallPanelShelfUpgradeFull.ccbi",
                                               {member<&ShelfUpgradeDialog::holder>("holder")},
                                               {},
                                               &ShelfSmallUpgradeDialog::layout};

void ShelfUpgradeDialog::_initUI() {
    ShelfSmallUpgradeDialog::_initUI();
    // Comes after the base's _initUI, as the list is put into holder, which must be bound by then.
    list_ = ListLayer::createIn<ShelfUpgradeThingTable>(holder);
}

void ShelfUpgradeDialog::_beforeShow() {
    ShelfSmallUpgradeDialog::_beforeShow();
    // Taken off again in _afterClose, so the two must stay paired. The direct call below is needed
    // as well, because the event only tells of later changes.
    EventDispacher::getInstance()->addEvent(this, &ShelfUpgradeDialog::refreshMaterials, "addMaterial");
    refreshMaterials();
}

void ShelfUpgradeDialog::_afterClose() {
    EventDispacher::getInstance()->removeEvent(this, "addMaterial");
    ShelfSmallUpgradeDialog::_afterClose();
}

void ShelfUpgradeDialog::refreshMaterials(engine::Object*) {
    // Reads the row again and hands it to the list, whose cells then compare with the storage as
    // it is now.
    if (const tagMallItemLevel_Client* next = levelAfter(1)) list_->setData(*next);
}

bool ShelfUpgradeDialog::hasMaterials() const {
    constexpr int missing = 392;
    const tagMallItemLevel_Client* next = levelAfter(1);
    // A missing next level counts as missing materials too. The player gets the message in both
    // cases, so pressUpgrade can return without one of its own.
    if (next && ShelfUpgradeMgr::IsThingEnough(*next)) return true;
    tell(missing);
    return false;
}
