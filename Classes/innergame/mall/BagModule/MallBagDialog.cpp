/*
 * Shows what lies in the mall's bag and lets the player place or sell it. The window's state is a
 * mall id and a type: the tabs set the first, the sub menu the second, and refresh() then takes
 * the matching entries from MallBagMgr and gives them to the list. The cells turn an entry into a
 * card and send its presses to the floor or to the manager. When the bag changes, the manager
 * calls refresh() on the open window.
 */
#include "Classes/innergame/mall/BagModule/MallBagDialog.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/framework/util/Wording.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "Classes/innergame/mall/EditorModule/MallEditorMgr.h"
#include "Classes/innergame/mall/MapItemModule/MallMapItemMgr.h"
#include "Classes/innergame/mall/ShopModule/MallGoodsCard.h"
#include "Classes/innergame/mall/ShopModule/MallSubMenu.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/tables/MallConfigData.h"

// --- A thing.

class MallBagItem : public MallGoodsCard {
public:
    static const LayoutBinding layout;
    MallBagItem() : MallGoodsCard(layout) {}

    void setData(const MallBagMgr::Entry& entry) {
        // The entry is stored first because row() looks up the id in entry_; before this line it
        // would find the previous thing of a reused cell.
        entry_ = entry;
        showThing(row());
        icon_.show(thumbHolder, static_cast<int>(entry.dwOrnamentID));
        tfNumber->setText(std::to_string(entry.dwOrnamentNum));
        const bool isSkin = row() && row()->bType == skin;
        // A skin with bSubType 3 gets the picture mall/icon/3_goodsType.png. Other things keep
        // whatever picture was loaded before, which is why the holder is hidden for them.
        if (isSkin)
            type_.show(typeIconHolder, engine::formatText("mall/icon/%d_goodsType.png", {row()->bSubType}));
        typeIconHolder->setVisible(isSkin);
        // If the table does not know the thing, a default record is shown, so that the labels do
        // not keep the worth of the thing before it.
        showWorth(row() ? *row() : tagMallItem_Client{}, isSkin);
    }

private:
    static constexpr int skin = 4;

    void showWorth(const tagMallItem_Client& thing, bool isSkin) {
        iconLux->setVisible(!isSkin);
        iconPros->setVisible(isSkin);
        // One label serves both kinds: a skin with dwProsperity 30 shows 30, any other thing shows
        // its dwLuxury.
        tfPros->setText(std::to_string(isSkin ? thing.dwProsperity : thing.dwLuxury));
        shelfGroup->setVisible(isSkin);
        tfSingle->setText(std::to_string(thing.dwSupplyBonus));
        tfTotal->setText(std::to_string(thing.dwCapacityBonus));
    }

    // The row is looked up anew at each call and may be null, so each use has to test it.
    const tagMallItem_Client* row() const {
        return config<MallConfigData>().GetItemConfigByID(static_cast<int>(entry_.dwOrnamentID));
    }

    void pressPlace() {
        // A bBindMallID of 0 fits any mall. A thing bound to mall 2 does nothing when pressed in
        // mall 1, but can be placed in mall 2.
        const bool isOfOtherMall = entry_.bBindMallID && entry_.bBindMallID != malls()->getCurMallID();
        if (!row() || isOfOtherMall) return;
        auto* const floor = MallMapItemMgr::getInstance();
        MallEditorMgr::GetInstance()->SwitchMallState(OPERATION_MALL_PLACE_FROM_BAG);
        floor->addItemInWinCenter(row()->dwID, false);
        // The same thing can lie in the bag twice, bound to a mall and free for any, so the
        // thing's id alone does not tell which entry is being placed.
        floor->setBagBindMallID(entry_.bBindMallID);
        MallBagMgr::GetInstance()->ShowMallBagDialog(false);
    }

    void pressSale() {
        if (!row()) return;
        // The question is answered later, when this cell may already show another thing; the copy
        // in the lambda keeps the sale to the entry that was asked about.
        askThen(gameText(texts::askToSell, {inSentence(row()->szName), row()->dwSellPrice}),
                [entry = entry_] { MallBagMgr::GetInstance()->SendMallBagSaleRequest(entry); });
    }

    engine::Weak<engine::Node> typeIconHolder, iconLux, iconPros, shelfGroup;
    engine::Weak<engine::Label> tfPros, tfSingle, tfTotal;
    ItemIcon type_;
    MallBagMgr::Entry entry_;
};

// The thumbHolder and tfNumber that setData() uses are not bound in this list; they come with the
// layout of MallGoodsCard, given at the end.
const LayoutBinding MallBagItem::layout{
    "mallPanelBagItem_layer",
    "mall/UI/Panel/PanelBag/mallPanelBagItem.ccbi",
    {member<&MallBagItem::typeIconHolder>("typeIconHolder"), member<&MallBagItem::iconLux>("iconLux"),
     member<&MallBagItem::iconPros>("iconPros"), member<&MallBagItem::tfPros>("tfPros"),
     member<&MallBagItem::shelfGroup>("shelfGroup"), member<&MallBagItem::tfSingle>("tfSingle"),
     member<&MallBagItem::tfTotal>("tfTotal")},
    {button<&MallBagItem::pressPlace>("pressPlace"), button<&MallBagItem::pressSale>("pressSale")},
    &MallGoodsCard::layout};

void MallBagTableView::setData(std::vector<MallBagMgr::Entry> entries) {
    // The vector comes by value and is moved on, so a caller that moves it in pays for no copy.
    entries_ = std::move(entries);
    refresh();
}

engine::TableCell* MallBagTableView::createCell() {
    return engine::make<MallBagItem>();
}

void MallBagTableView::fillCell(engine::TableCell* cell, int row) {
    static_cast<MallBagItem*>(cell)->setData(entries_[static_cast<size_t>(row)]);
}

// --- The window.

namespace {

// The other tabs carry their mall's id as tag. This one stands for id 0, and the change between 99
// and 0 is made in both _beforeShow() and pressShopMenu().
constexpr int tagOfFreeThings = 99;

}  // namespace

const LayoutBinding MallBagDialog::layout{
    "mallPanelBag",
    "mall/UI/Panel/PanelBag/mallPanelBag.ccbi",
    {member<&MallBagDialog::menu>("menu"), member<&MallBagDialog::contentHolder2>("contentHolder2"),
     member<&MallBagDialog::subMenuHolder>("subMenuHolder"), extraMember<&MallBagDialog::noThings>("noThings")},
    {menuItem<&MallBagDialog::pressShopMenu>("pressShopMenu")},
    &AbstractDialog::layout};

void MallBagDialog::_initUI() {
    AbstractDialog::_initUI();
    list_ = ListLayer::createIn<MallBagTableView>(contentHolder2);
    subMenu_ = ListLayer::createIn<MallSubMenu>(subMenuHolder,
                                                engine::Callback<int>{this, &MallBagDialog::subMenuPressed}, true);
    std::vector<Tabs::Tab> tabs;
    // The tabs are taken from the menu in the layout, so their number and order are not written
    // down here.
    for (const auto& item : menu->children()) tabs.push_back({dynamic_cast<engine::MenuItem*>(item.get()), {}});
    tabs_.build(std::move(tabs));
}

void MallBagDialog::_beforeShow() {
    // The window opens on the tab that was chosen last: a mallId_ of 2 selects the item with tag
    // 2, and 0 the one with tag 99.
    tabs_.select(menu->childByTag(mallId_ ? mallId_ : tagOfFreeThings));
    refresh();
}

void MallBagDialog::fetch() {
    MallBagMgr::GetInstance()->SendFetchBagRequest();
}

void MallBagDialog::pressShopMenu(engine::Node* sender) {
    tabs_.select(sender);
    mallId_ = sender->tag() == tagOfFreeThings ? 0 : sender->tag();
    // Another tab starts with the decorations again, whatever type was chosen in the last one.
    type_ = MALL_BAG_DECORATIONS;
    refresh();
    // The rows now stand for other things, so the list is also reloaded. The refresh() that
    // follows a change in the bag leaves this out.
    list_->reload();
}

void MallBagDialog::subMenuPressed(int row) {
    // Row 0 is decorations and row 1 skins, which must match the order of the loop in refresh().
    type_ = row ? MALL_BAG_SKINS : MALL_BAG_DECORATIONS;
    refresh();
    list_->reload();
}

void MallBagDialog::refresh() {
    auto things = MallBagMgr::GetInstance()->GetDataBySecMenuType(mallId_, type_);
    // This has to be asked before the next line moves the vector away.
    noThings->setVisible(things.empty());
    list_->setData(std::move(things));
    std::vector<MallSubMenuEntry> entries;
    for (const auto type : {MALL_BAG_DECORATIONS, MALL_BAG_SKINS}) {
        // The number in the file name is the value of the type, so the two pictures are 1_bag.png
        // and 2_bag.png.
        entries.push_back({.picture = engine::formatText("mall/icon/%d_bag.png", {static_cast<int>(type)}),
                           .isSelected = type == type_});
    }
    subMenu_->setData(std::move(entries), true);
}
