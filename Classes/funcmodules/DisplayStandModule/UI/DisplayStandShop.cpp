/*
 * Lists the backgrounds, effects and opacities for the stand and acts on the one touched. A tab's
 * ids come from the config tables through goodsOf and go to the list, whose cells need nothing but
 * an id. A touch comes back to choose with that id: a background or effect opens a preview, while
 * an opacity is used at once. When data on what the player owns arrives, the open tab is filled
 * again without losing its place.
 */
#include "Classes/funcmodules/DisplayStandModule/UI/DisplayStandShop.h"

#include "Classes/framework/UIComponent/DeafSpot.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/ShopModule/item/ShopItemCell2.h"
#include "data/ConfigMgr.h"
#include "data/tables/BackgroundConfigData.h"
#include "data/tables/DisplayStandConfigData.h"

// --- The list.

bool DisplayStandShopTable::init(engine::Size size, engine::Callback<int> chosen) {
    chosen_ = std::move(chosen);
    return ListLayer::init(size, {.cell = {304, 440}, .grid = false});
}

void DisplayStandShopTable::setData(std::vector<int> ids, bool fromStart) {
    ids_ = std::move(ids);
    // The ids must be replaced first, because cellCount and fillCell read them. A reload is for a
    // new tab, a refresh for the same goods in a new state.
    fromStart ? reload() : refresh();
}

engine::TableCell* DisplayStandShopTable::createCell() {
    return engine::make<ShopItemCell2>();
}
// The row must lie within ids_, which cellCount ensures by reporting its size.
void DisplayStandShopTable::fillCell(engine::TableCell* cell, int row) {
    static_cast<ShopItemCell2*>(cell)->setDisplayShopID(static_cast<unsigned>(ids_[static_cast<size_t>(row)]));
}

// --- The window.

const LayoutBinding DisplayStandShop::layout{
    "panelDisplayStand_shopLayer",
    "UI/Panel/panelDisplayStand/panelDisplayStand_Shop.ccbi",
    {member<&DisplayStandShop::contentHolder>("contentHolder"), member<&DisplayStandShop::menuBg>("menuBg"),
     member<&DisplayStandShop::menuEffect>("menuEffect"), member<&DisplayStandShop::menuOpca>("menuOpca")},
    {menuItem<&DisplayStandShop::pressTab>("pressBg"), menuItem<&DisplayStandShop::pressTab>("pressEffect"),
     menuItem<&DisplayStandShop::pressTab>("pressOpca")},
    &AbstractDialog::layout};

void DisplayStandShop::_initUI() {
    AbstractDialog::_initUI();
    // The callback goes through createIn to the table's init, which stores it for cellTouched.
    list_ = ListLayer::createIn<DisplayStandShopTable>(contentHolder,
                                                       engine::Callback<int>(this, &DisplayStandShop::choose));
    // Same order as the enum Tab, since the button's position becomes the tab number.
    tabs_.build({{menuBg}, {menuEffect}, {menuOpca}});
}

void DisplayStandShop::_beforeShow() {
    // Fills the list from the config tables straight away, before the answer to fetch is in.
    switchMenu(tab_);
}

void DisplayStandShop::fetch() {
    stands()->FetchBgAndEffectData();
}

void DisplayStandShop::updateShopData() {
    list_->setData(goodsOf(tab_), false);
}

void DisplayStandShop::pressTab(engine::Node* sender) {
    switchMenu(tabs_.select(sender));
}

// Also called with the tab already open, when the window is shown; the list then starts from the
// beginning again.
void DisplayStandShop::switchMenu(int tab) {
    tab_ = tabs_.select(tab);
    list_->setData(goodsOf(tab), true);
}

std::vector<int> DisplayStandShop::goodsOf(int tab) {
    std::vector<int> ids;
    // Opacities come from a table of their own and are all listed, with no test of bShopShow or of
    // the item type.
    if (tab == opacities) {
        for (const auto& row : config<DisplayStandConfigData>().getOpcaData()) ids.push_back(row.dwID);
        return ids;
    }
    const auto kind = tab == effects ? PelkoProtocol::ITEM_STAND_EFFECT : PelkoProtocol::ITEM_STAND_BACKGROUND;
    for (const auto& row : config<BackgroundConfigData>().getDisplayBgData()) {
        // Backgrounds and effects share one table, so the type of the id separates them. A row
        // with bShopShow unset stays out of the shop.
        if (row.bShopShow && PelkoUtil::GetItemTypeByID(row.dwID) == kind) ids.push_back(row.dwID);
    }
    return ids;
}

void DisplayStandShop::choose(int id) {
    DeafSpot::underFinger();  // the button that pays for it may appear there
    if (tab_ != opacities) return stands()->enterBgEffPreview(id);
    // The new opacity is drawn first and then sent, so the player sees it without waiting for the
    // server.
    stands()->setMapItemOpacity(id);
    stands()->setCurrUseOpca(id);
    show(false);
}
