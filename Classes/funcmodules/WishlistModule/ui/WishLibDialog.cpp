/*
 * Lets the player mark items in a list and sends the marked ones as wishes. The marks live in the
 * module's WishLibrary, not here: a pressed cell reports its row, the list toggles that entry,
 * redraws itself and has the dialog update its count. The library has to be opened with the
 * current slots before the dialog is shown, as showWishLibDialog does.
 */
#include "Classes/funcmodules/WishlistModule/ui/WishLibDialog.h"

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/framework/util/ItemIcon.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/WishlistModule/WishlistMgr.h"
#include "data/player/PlayerAttributes.h"
#include "engine/core/Format.h"

const LayoutBinding WishLibDialog::layout{
    "panelWishList_Layer",
    "UI/Panel/panelWishPool/panelWishList.ccbi",
    {member<&WishLibDialog::tfWishNum>("tfWishNum"), member<&WishLibDialog::itemHolder>("itemHolder")},
    {button<&WishLibDialog::pressAdd>("pressAdd")},
    &AbstractDialog::layout};

namespace {

WishLibrary& library() {
    return WishlistMgr::GetInstance()->getLibrary();
}

}  // namespace

// One item of the library with its price and its state. It keeps no entry, and reports a press by
// row.
class WishLibItemCell : public LayoutCell {
public:
    static const LayoutBinding layout;
    WishLibItemCell() : LayoutCell(layout) {}
    bool init(engine::Callback<int> pressed) {
        pressed_ = std::move(pressed);
        return LayoutCell::init();
    }

    void setData(const WishlibInfo& entry) {
        // A cell may be filled again for another row, so each icon is set either way, not just
        // switched on.
        iconLock->setVisible(entry.isLock);
        iconWishing->setVisible(entry.isWishing);
        iconSelect->setVisible(entry.isSelect);
        // At most one of the three currency icons shows; for another pay type none does.
        expandGoldIcon->setVisible(entry.iPayType == BASEINFO_TYPE_GOLD);
        expandHeartIcon->setVisible(entry.iPayType == BASEINFO_TYPE_HEART);
        expandDiamondIcon->setVisible(entry.iPayType == BASEINFO_TYPE_DIAMOND);
        expandCost->setText(std::to_string(entry.iCost));
        tfBuildingName->setText(PelkoUtil::getNameByItemID(entry.iCommodityID));
        icon_.show(imgHolder, entry.iCommodityID);
    }

private:
    // The row is asked for at the press, not remembered from setData.
    void pressItem() { pressed_(row()); }

    engine::Weak<engine::Node> imgHolder, iconLock, iconWishing, iconSelect, expandDiamondIcon, expandHeartIcon,
        expandGoldIcon;
    engine::Weak<engine::Label> tfBuildingName;
    engine::Weak<engine::Label> expandCost;
    ItemIcon icon_;
    engine::Callback<int> pressed_;
};

const LayoutBinding WishLibItemCell::layout{
    "panelWishListItemLayer",
    "UI/Panel/panelWishPool/panelWishListItem.ccbi",
    {member<&WishLibItemCell::imgHolder>("imgHolder"), member<&WishLibItemCell::iconLock>("iconLock"),
     member<&WishLibItemCell::iconWishing>("iconWishing"), member<&WishLibItemCell::iconSelect>("iconSelect"),
     member<&WishLibItemCell::expandDiamondIcon>("expandDiamondIcon"),
     member<&WishLibItemCell::expandHeartIcon>("expandHeartIcon"),
     member<&WishLibItemCell::expandGoldIcon>("expandGoldIcon"),
     member<&WishLibItemCell::tfBuildingName>("tfBuildingName"),
     member<&WishLibItemCell::expandCost>("expandCost")},
    {button<&WishLibItemCell::pressItem>("pressItem")}};

// Reads the library's entries directly whenever it needs them, so there is no copy that could
// differ from the marks.
class WishLibTableView : public ListLayer {
public:
    bool init(engine::Size size, engine::Callback<> changed) {
        changed_ = std::move(changed);
        return ListLayer::init(size, {.cell = {220, 212}});
    }

private:
    int cellCount() override { return static_cast<int>(library().entries().size()); }
    engine::TableCell* createCell() override {
        return engine::make<WishLibItemCell>(engine::Callback<int>{this, &WishLibTableView::toggle});
    }
    void fillCell(engine::TableCell* cell, int row) override {
        static_cast<WishLibItemCell*>(cell)->setData(library().entries()[static_cast<size_t>(row)]);
    }
    // The entries don't announce changes, so the cells are redrawn here and the dialog is told to
    // count again. Both come after the toggle, or they would show the old marks.
    void toggle(int row) {
        library().toggle(static_cast<size_t>(row));
        refresh();
        changed_();
    }
    engine::Callback<> changed_;
};

void WishLibDialog::_initUI() {
    AbstractDialog::_initUI();
    list_ = ListLayer::createIn<WishLibTableView>(itemHolder, engine::Callback<>{this, &WishLibDialog::showCount});
}

// The dialog is made once, but the library is opened anew for each showing, so list and count from
// last time no longer hold.
void WishLibDialog::_beforeShow() {
    list_->reload();
    showCount();
}

// Three chosen of a slotCount of 6 read "3/6". Called on showing and after each toggle.
void WishLibDialog::showCount() {
    tfWishNum->setText(engine::formatText("%d/%d", {library().count(), WishLibrary::slotCount}));
}

// With nothing chosen, addWish sends no request, and the dialog closes all the same. New wishes
// reach the slots through the fetch that addWishSuccess makes, not from here.
void WishLibDialog::pressAdd() {
    pool()->addWish(library().chosen());
    show(false);
}
