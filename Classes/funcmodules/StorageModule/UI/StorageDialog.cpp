/*
 * Shows the warehouse as a grid, with the used room and the capacity beside it. The window hands
 * the grid a copy of the stock, and the cells are filled from that copy by row. A tap leads to the
 * chat bubble question, the opening of gifts or a sale, depending on the item's id and on whether
 * goods are being chosen for the stall. While the window is open, two events make it copy and draw
 * the stock again. The tutorial can veto taps and closing.
 */
#include "Classes/funcmodules/StorageModule/UI/StorageDialog.h"

#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/ChatModule/ChatMgr.h"
#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "Classes/funcmodules/TradeModule/TradeMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/player/UserData.h"
#include "data/tables/MaterialConfigData.h"
#include "engine/core/Events.h"

namespace {

// What a tap on an item does depends on the range that its id lies in.
constexpr bool isBubble(int itemId) {
    return itemId >= 681000 && itemId <= 681999;
}
constexpr bool isGift(int itemId) {
    return itemId >= 260000 && itemId <= 290000;
}

// A stock of 37 is offered as 10, one of 4 as 4.
constexpr int mostGiftsAtOnce = 10;

}  // namespace

// --- A place of the grid.

const LayoutBinding StorageItem::layout{
    "panelStorageItemLayer",
    "UI/Panel/panelStorage/panelStoreItem.ccbi",
    {member<&StorageItem::itemHolder>("itemHolder"), member<&StorageItem::number>("number"),
     member<&StorageItem::shadow>("shadow")},
    {}};

void StorageItem::updateItem(const std::vector<StorageData>& goods, int row) {
    const bool filled = row < static_cast<int>(goods.size());
    shadow->setVisible(filled);
    // The cell may have shown goods before, so an empty place has to clear both the text and the
    // icon.
    if (!filled) {
        number->setText("");
        icon_.clear();
        return;
    }
    const StorageData& entry = goods[static_cast<size_t>(row)];
    number->setText(engine::formatText("x%d", {entry.count}));
    icon_.show(itemHolder, entry.itemId);
}

// --- The grid.

bool StorageTableView::init(engine::Size size) {
    return ListLayer::init(size, {.cell = {116, 130}});
}

void StorageTableView::setData(std::vector<StorageData> goods) {
    goods_ = std::move(goods);
    refresh();
}

int StorageTableView::cellCount() {
    const int count = static_cast<int>(goods_.size());
    // At least 14 empty places follow the goods: 14 goods give 28 cells, 15 give 29 and 100 give
    // 114.
    return count < 15 ? 28 : count + 14;
}

void StorageTableView::fillCell(engine::TableCell* cell, int row) {
    static_cast<StorageItem*>(cell)->updateItem(goods_, row);
}

void StorageTableView::cellTouched(engine::TableCell*, int row) {
    // The empty places at the end can be tapped too, but have no entry in `goods_`.
    if (row >= static_cast<int>(goods_.size())) return;
    // A copy, which stays valid even if `setData` replaces the list while the tap is handled.
    const StorageData entry = goods_[static_cast<size_t>(row)];
    if (!guideAllows(GUIDE_STORAGE_ITEM, 0, 0, entry.itemId)) return;
    if (isBubble(entry.itemId)) {
        askToUseBubble(entry.itemId);
    } else if (isGift(entry.itemId)) {
        storage()->showItemOpenDialog(entry.itemId, std::min(entry.count, mostGiftsAtOnce));
    } else {
        sell(entry);
    }
}

void StorageTableView::askToUseBubble(int itemId) {
    chat()->sendBubbleFetchReq();
    // Keeps the item's id, since its place in the list may hold another item when the player answers.
    constexpr int question = 618;
    askThen(gameText(question, {PelkoUtil::getNameByItemID(itemId)}), [itemId] { chat()->UseBubbleProp(itemId); });
}

void StorageTableView::sell(const StorageData& entry) {
    // While goods are chosen for the stall, the trade module's window takes the item, and `IsSell`
    // isn't consulted.
    if (trade()->getTradeStatus()) {
        trade()->ShowTradeItemSaleDialog(entry, false);
    } else if (storage()->IsSell(entry.itemId)) {
        storage()->ShowStorageItemSaleDialog(entry, false);
    } else {
        // Leaves before the event, so "selectStorageItem" is fired only after one of the sale
        // windows was asked for.
        return;
    }
    auto* data = EventTypes::EventStorageItemData::create();
    data->itemId = entry.itemId;
    fire("selectStorageItem", data);
}

// --- The window.

const LayoutBinding StorageDialog::layout{
    "panelStorageLayer",
    "UI/Panel/panelStorage/panelStorage.ccbi",
    {member<&StorageDialog::contentHolder>("contentHolder"), member<&StorageDialog::max>("max"),
     member<&StorageDialog::menu>("menu"), member<&StorageDialog::menu1>("menu1"),
     member<&StorageDialog::menu2>("menu2"), member<&StorageDialog::btnHelp>("btnHelp")},
    {menuItem<&StorageDialog::pressStall>("pressStall"), button<&StorageDialog::pressExpand>("pressExpand"),
     button<&StorageDialog::pressHelp>("pressHelp")},
    &AbstractDialog::layout};

void StorageDialog::_initUI() {
    AbstractDialog::_initUI();
    list_ = ListLayer::createIn<StorageTableView>(contentHolder);
    max->setText("");
}

// The listeners last only as long as the window is shown; `_afterClose` must remove the same two
// events. The direct call draws what is known already, and an answer that arrives later comes in
// through "addMaterial".
void StorageDialog::_beforeShow() {
    auto* events = EventDispacher::getInstance();
    events->addEvent(this, &StorageDialog::updateDialog, "addMaterial");
    events->addEvent(this, &StorageDialog::updateDialog, "storageUpgradeDialog");
    updateDialog(nullptr);
}

void StorageDialog::fetch() {
    // What is left here shows what he did, but not what he put up in his stall.
    if (trade()->getTradeStatus()) AbstractDialog::fetch();
    // The stock counts as known only if there is a capacity, some room is used and a full list has
    // arrived. An empty warehouse, or one whose goods take no room, is therefore requested at each
    // call.
    const bool known =
        storage()->getMetarialMaxNum() && storage()->getAllMetarialNum() && storage()->GetHaveStorageDataFlag();
    if (!known) storage()->sendStorageReq();
}

void StorageDialog::_afterClose() {
    AbstractDialog::_afterClose();
    auto* events = EventDispacher::getInstance();
    events->removeEvent(this, "addMaterial");
    events->removeEvent(this, "storageUpgradeDialog");
    trade()->setTradeStatus(false);  // closing the warehouse also ends a choice of goods for the stall
}

void StorageDialog::updateDialog(engine::Object*) {
    menu2->setVisible(TradeMgr::isStallOpen());
    // The grid gets a copy of its own, so later changes in `StorageMgr` show only after the next
    // event.
    list_->setData(storage()->getStorageDataVec());
    list_->getTableView()->setScrollLocked(!guideAllows());  // what the tutorial points at stays there
    // Reads "45/100" when 45 of 100 places are used. Goods that take no room appear in the grid
    // but not in this number.
    max->setText(engine::formatText("%d/%d", {storage()->getAllMetarialNum(), storage()->getMetarialMaxNum()}));
}

void StorageDialog::pressStall() {
    if (!guideAllows()) return;
    show(false);
    trade()->ShowTradeDialog(true);
}

void StorageDialog::pressExpand() {
    // The call toggles, so pressing again while the expansion window is open closes it.
    if (guideAllows()) storage()->ShowStorageExpandDialog();
}

void StorageDialog::pressHelp(engine::Node* sender, unsigned event) {
    constexpr int help = 126;
    UIUtil::PressHelp(sender, event, help, btnHelp, engine::Align::left, -20);
}

// Both this and `onClose` ask the tutorial first and fire the same event, so that a listener
// learns of the closing either way. A new way to close the window by hand needs both steps.
void StorageDialog::onBtnClose(engine::Node*) {
    if (!guideAllows(GUIDE_CLOSE_STORAGE)) return;
    playCloseSound();
    show(false);
    fire("clickBtnCloseStorage");
}

void StorageDialog::onClose(engine::Node* sender, unsigned event) {
    if (!guideAllows(GUIDE_CLOSE_STORAGE)) return;
    // Here the closing itself is left to the base class, whereas `onBtnClose` plays the sound and
    // hides the window on its own.
    AbstractDialog::onClose(sender, event);
    fire("clickBtnCloseStorage");
}

engine::Point StorageDialog::getBtnClosePosition() {
    // The button's position is relative to its parent, so it is converted to the dialog's
    // coordinates, in which `addArrowByGuide` places its arrow. Without a button the result is (0,
    // 0).
    return btnClose ? btnClose->parent()->pointTo(*this, btnClose->position()) : engine::Point{};
}

void StorageDialog::SetStorageTableviewEnable(bool enable) {
    // The grid exists only once `_initUI` has run; before that the call has no effect.
    if (list_) list_->getTableView()->setTouchEnabled(enable);
}

// --- The name box.

const LayoutBinding StorageInfo::layout{"panelAlertLayer",
                                        "UI/Panel/panelConfirm/panelAlert.ccbi",
                                        {member<&StorageInfo::info>("info")},
                                        {menuItem<&StorageInfo::pressOk>("pressOk")},
                                        &AbstractDialog::layout};

void StorageInfo::ShowDialog(bool shown, int itemId) {
    show(shown);
    const auto* material = config<MaterialConfigData>().getMaterialConfigByID(itemId);
    // The name is written only when the box opens, so a call that closes it may pass any id.
    if (shown && material) info->setText(material->szName);
}
