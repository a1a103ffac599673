/*
 * Shows the goods in store as a grid of cells. On opening and at each "eventMallStorageNotify" the
 * window passes the manager's list to the table view, which keeps a copy and refreshes its cells
 * from it. A tap on a cell with goods opens the sale window for that entry, and a tap on a free
 * place does nothing.
 */
#include "Classes/innergame/mall/StorageModule/UI/MallStorageDialog.h"

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/util/ItemIcon.h"
#include "engine/core/Events.h"
#include "engine/core/Format.h"

// --- A place.

class MallStorageItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    MallStorageItem() : LayoutCell(layout) {}

    // Null stands for a free place. Mark, number and icon are all set in both cases, because the
    // cell may have shown other goods before.
    void setData(const MallStorageData* entry) {
        iconHot->setVisible(entry && entry->isFirstOfGroup);
        tfNumber->setText(entry ? engine::formatText("x%d", {entry->count}) : "");
        if (entry) {
            icon_.show(iconHolder, entry->goodsId);
        } else {
            icon_.clear();
        }
    }

private:
    void pressItem() {}  // the list hears the tap

    engine::Weak<engine::Node> iconHolder, iconHot;
    engine::Weak<engine::Label> tfNumber;
    ItemIcon icon_;
};

const LayoutBinding MallStorageItem::layout{
    "mallPanelStorageItem_layer",
    "mall/UI/Panel/PanelStorage/mallPanelStorageItem.ccbi",
    {member<&MallStorageItem::iconHolder>("iconHolder"), member<&MallStorageItem::tfNumber>("tfNumber"),
     member<&MallStorageItem::iconHot>("iconHot")},
    {button<&MallStorageItem::pressItem>("pressItem")}};

// --- The grid.

void MallStorageTableView::setData(std::vector<MallStorageData> goods) {
    goods_ = std::move(goods);
    refresh();
}

// At least 14 free places follow the goods. Up to 14 kinds give 28 places; 15 kinds give 29, and
// 20 give 34.
int MallStorageTableView::cellCount() {
    const int count = static_cast<int>(goods_.size());
    return count < 15 ? 28 : count + 14;
}

engine::TableCell* MallStorageTableView::createCell() {
    return engine::make<MallStorageItem>();
}

void MallStorageTableView::fillCell(engine::TableCell* cell, int row) {
    // Rows from goods_.size() on are the free places, so the index must be checked before it is
    // used.
    const auto place = static_cast<size_t>(row);
    static_cast<MallStorageItem*>(cell)->setData(place < goods_.size() ? &goods_[place] : nullptr);
}

void MallStorageTableView::cellTouched(engine::TableCell*, int row) {
    const auto place = static_cast<size_t>(row);
    // The pointer leads into goods_, which the next setData replaces. The sale window therefore
    // copies the entry at once.
    if (place < goods_.size()) MallStorageMgr::GetInstance()->ShowMallStorageSaleDialog(true, &goods_[place]);
}

// --- The window.

const LayoutBinding MallStorageDialog::layout{"mallPanelStorage_layer",
                                              "mall/UI/Panel/PanelStorage/mallPanelStorage.ccbi",
                                              {member<&MallStorageDialog::contentHolder>("contentHolder")},
                                              {},
                                              &AbstractDialog::layout};

void MallStorageDialog::_initUI() {
    AbstractDialog::_initUI();
    list_ = ListLayer::createIn<MallStorageTableView>(contentHolder);
}

void MallStorageDialog::_beforeShow() {
    // Listening starts before refresh(), because refresh() may send the first fetch, and its
    // answer is announced by this event.
    EventDispacher::getInstance()->addEvent(this, &MallStorageDialog::refresh, "eventMallStorageNotify");
    refresh();
}

void MallStorageDialog::_afterClose() {
    // Matches the addEvent in _beforeShow, so a closed window no longer redraws its list and each
    // opening adds one listener.
    EventDispacher::getInstance()->removeEvent(this, "eventMallStorageNotify");
    AbstractDialog::_afterClose();
}

void MallStorageDialog::refresh(engine::Object*) {
    list_->setData(MallStorageMgr::GetInstance()->GetStorageData());
}
