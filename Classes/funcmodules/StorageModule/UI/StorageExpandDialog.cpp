/*
 * Shows what the next level of the warehouse costs and sends the request that raises it.
 * StorageExpandDialog fills its list from the storage manager; each cell compares one needed
 * material with the stock and can buy the missing part for diamonds. Nothing here changes the
 * stock itself: a cell only sends a request, and the events named in storageChanges make the open
 * window read everything again. So the cells, the capacities and the upgrade button are refreshed
 * together in _onUpdateDialog.
 */
#include "Classes/funcmodules/StorageModule/UI/StorageExpandDialog.h"

#include "Classes/framework/SoundManager.h"
#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/tables/StorageConfigData.h"
#include "engine/core/Events.h"

namespace {

// _beforeShow and _afterClose both walk this one list, so each event that is added is also
// removed. A new event belongs here and not in one of the two methods.
constexpr const char* storageChanges[] = {"addMaterial", "storageUpgradeDialog", "buyRefused"};

// ShowDialog takes a result of 0 to mean that there is no higher level.
int capacityOfNextLevel() {
    const int level = storage()->getStorageLevel();
    return config<StorageConfigData>().getStorageCfgByLevel(level + 1).iMaxNum;
}

}  // namespace

// --- The cell of a material.

const LayoutBinding StorageExpandItem::layout{
    "panelUpgradeItemLayer",
    "UI/Panel/panelUpgrade/panelUpgradeItem.ccbi",
    {member<&StorageExpandItem::materialHolder>("materialHolder"),
     member<&StorageExpandItem::lackIcon>("lackIcon"), member<&StorageExpandItem::completeIcon>("completeIcon"),
     member<&StorageExpandItem::number>("number"), member<&StorageExpandItem::money>("money"),
     member<&StorageExpandItem::btnBuy>("btnBuy")},
    {button<&StorageExpandItem::pressBuy>("pressBuy")}};

// Negative when more is stored than needed: 5 needed and 8 stored give -3. Callers that need a
// count have to clamp it or test it first.
int StorageExpandItem::missing() const {
    return need_.dwItemNum - storage()->getMetarialNumByID(need_.dwItemID);
}

// Sets each part both ways, so a cell that is filled again keeps nothing of its former material.
// With 10 needed and 7 stored it reads "7/10", shows the lack icon and the buy button, and gives
// the diamond price of 3.
void StorageExpandItem::updateItem(const tagGeneralThing& need) {
    need_ = need;
    const bool lacks = missing() > 0;
    lackIcon->setVisible(lacks);
    money->setVisible(lacks);
    btnBuy->setVisible(lacks);
    completeIcon->setVisible(!lacks);
    // Also undoes the lock that pressBuy puts on the button, once an event has redrawn the list.
    btnBuy->setEnabled(lacks);
    const int stored = storage()->getMetarialNumByID(need.dwItemID);
    number->setText(engine::formatText("%d/%d", {stored, need.dwItemNum}));
    // The label is written even while it is hidden, so a surplus is clamped to 0 before its price
    // is asked for.
    money->setText(std::to_string(storage()->GetDiamondPrice(need.dwItemID, std::max(missing(), 0))));
    icon_.show(materialHolder, need.dwItemID);
}

// The count is worked out anew at the press from need_, which updateItem has stored, and not read
// back from the labels.
void StorageExpandItem::pressBuy() {
    const int count = missing();
    const Price price{BASEINFO_TYPE_DIAMOND, storage()->GetDiamondPrice(need_.dwItemID, count)};
    if (price.amount <= 0) return tell(texts::tooFewDiamonds);
    if (!price.canBePaid()) return;
    // Off until the goods are there, or a second press would buy them twice.
    btnBuy->setEnabled(false);
    // No answer is handled here. The "addMaterial" or "buyRefused" event redraws the list, which
    // turns the button on again if something is still missing.
    shop()->RequestBuyItems(need_.dwItemID, BASEINFO_TYPE_DIAMOND, static_cast<uint16_t>(count), 0);
}

bool StorageExpandTableView::init(engine::Size size) {
    if (!ListLayer::init(size, {.cell = {121, 123}})) return false;
    getTableView()->setScrollLocked(true);
    return true;
}

void StorageExpandTableView::SetStorageExpandData(std::vector<tagGeneralThing> needs) {
    // The data must be in place before reload, since cellCount and fillCell read needs_.
    needs_ = std::move(needs);
    reload();
    getTableView()->setContentOffset({3, 0});
}

void StorageExpandTableView::fillCell(engine::TableCell* cell, int row) {
    static_cast<StorageExpandItem*>(cell)->updateItem(needs_[static_cast<size_t>(row)]);
}

// --- The window.

const LayoutBinding StorageExpandDialog::layout{
    "panelUpgradeLayer",
    "UI/Panel/panelUpgrade/panelUpgrade.ccbi",
    {member<&StorageExpandDialog::listRect>("listRect"), member<&StorageExpandDialog::tfCurrent>("tfCurrent"),
     member<&StorageExpandDialog::tfNext>("tfNext"), member<&StorageExpandDialog::btnUpgrade>("btnUpgrade")},
    {button<&StorageExpandDialog::pressUpgrade>("pressUpgrade")},
    &AbstractDialog::layout};

void StorageExpandDialog::_initUI() {
    AbstractDialog::_initUI();
    list_ = ListLayer::createIn<StorageExpandTableView>(listRect);
}

void StorageExpandDialog::_beforeShow() {
    auto* events = EventDispacher::getInstance();
    // Registered only while the window is shown; _afterClose takes the handlers off again.
    for (const char* event : storageChanges) events->addEvent(this, &StorageExpandDialog::_onUpdateDialog, event);
    // Draws the first state by hand. The handler ignores its argument, so null will do.
    _onUpdateDialog(nullptr);
}

void StorageExpandDialog::_afterClose() {
    AbstractDialog::_afterClose();
    for (const char* event : storageChanges) EventDispacher::getInstance()->removeEvent(this, event);
}

void StorageExpandDialog::ShowDialog(bool shown) {
    // Closing comes first and doesn't depend on the level, so the window can be closed at the
    // highest level too.
    if (!shown) {
        show(false);
    } else if (capacityOfNextLevel()) {
        show(true);
    } else {
        constexpr int largestAlready = 112;
        tell(largestAlready);
    }
}

void StorageExpandDialog::_onUpdateDialog(engine::Object*) {
    list_->SetStorageExpandData(storage()->getStorageExpandVec());
    tfCurrent->setText(std::to_string(storage()->getMetarialMaxNum()));
    tfNext->setText(std::to_string(capacityOfNextLevel()));
    // Evaluated again at each storage event, so buying the last missing material turns the button
    // on without reopening the window.
    btnUpgrade->setEnabled(storage()->CanExpandStorage());
    btnUpgrade->setTouchPriority(-11);
}

void StorageExpandDialog::pressUpgrade() {
    // The condition is checked again at the press and not taken from the button's state, which
    // dates from the last redraw.
    if (storage()->CanExpandStorage()) {
        storage()->sendStorageUpGrade();
    } else {
        constexpr int goodsAreMissing = 31;
        tell(goodsAreMissing);
    }
}

// Has no members or buttons of its own to bind; the last entry refers to the layout of
// AbstractDialog.
const LayoutBinding StorageUpGradeDialog::layout{"panelStorageUpgradeUpLayer",
                                                 "UI/Panel/panelLevelUp/panelStorageUpgradeUp.ccbi",
                                                 {},
                                                 {},
                                                 &AbstractDialog::layout};

void StorageUpGradeDialog::playOpenSound() {
    SoundManager::GetInstance()->PlayEffect("sound/Warehouse.mp3");
}
