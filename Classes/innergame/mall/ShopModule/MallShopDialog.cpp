/*
 * Builds the shop window and its cards of offers. Choosing a page by tab, by side menu or through
 * showDialog ends in _selectSecondMenu, which settles the class and the part, fills the menu and
 * hands copies of the matching offers to one of two lists. A tapped offer goes to MallShopMgr,
 * which opens the sale dialog for goods and starts placing for the other classes. The sets filled
 * by learnWhatShelvesSell decide which shelves are listed and which parts are locked, so they have
 * to be filled before a page is selected.
 */
#include "Classes/innergame/mall/ShopModule/MallShopDialog.h"

#include <algorithm>

#include "Classes/framework/EventTypes.h"
#include "Classes/framework/UIComponent/DeafSpot.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "Classes/innergame/mall/ShopModule/MallGoodsCard.h"
#include "Classes/innergame/mall/ShopModule/MallShopMgr.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "data/tables/MallConfigData.h"
#include "data/tables/MallShopConfigData.h"
#include "engine/core/Events.h"

using engine::Point;

// --- An offer.

// The price, and what the offer is worth: a part of its card with a layout of its own.
class MallOfferPage : public engine::Layer, public LayoutOwner {
public:
    static const LayoutBinding ofThings, ofGoods;
    const LayoutBinding& layoutBinding() const override { return isOfGoods_ ? ofGoods : ofThings; }
    static MallOfferPage* create(bool isOfGoods) { return engine::make<MallOfferPage>(isOfGoods); }
    bool init(bool isOfGoods) {
        // Has to be set before the layout is made, because layoutBinding() reads it to choose
        // between the two bindings.
        isOfGoods_ = isOfGoods;
        if (LayoutUI* root = LayoutUiUtil::CreateLayoutSkin(layoutBinding(), this)) addChild(root);
        return Layer::init();
    }
    bool isOfGoods() const { return isOfGoods_; }

    void showPrice(Price price) {
        price.show(tf1);
        icon1->setText(PelkoUtil::getAttrIconByPayType(price.payType, 2));
    }
    void showGoods(const tagMallGoods_Client& goods) {
        // The worth of goods is given in gold, whatever the offer itself is paid with.
        icon2->setText(PelkoUtil::getAttrIconByPayType(BASEINFO_TYPE_GOLD, 1));
        tf2->setText(std::to_string(goods.dwValue));
    }
    // Of a decoration its luxury, of a skin its prosperity and what it adds to a shelf, of a shelf only the price.
    void showThing(const tagMallItem_Client& thing, int mainClass) {
        // Numbers of texts. The layout for goods binds neither the two value groups nor tfInfo, so
        // this method needs a page made with isOfGoods false.
        constexpr int supplyBonus = 468, capacityBonus = 469;
        const bool isSkin = mainClass == MALL_SHOP_SKINS;
        const int worth = isSkin ? thing.dwProsperity : thing.dwLuxury;
        // A decoration with a luxury of 30 shows 30; with 0 the whole group is hidden. A shelf
        // hides it whatever its luxury is.
        valueGroup2->setVisible(mainClass != MALL_SHOP_SHELVES && worth > 0);
        icon2->setText(isSkin ? "s" : "u");
        tf2->setText(std::to_string(worth));
        valueGroup4->setVisible(isSkin);
        tfInfo->setText(engine::formatText("%s +%d\n%s +%d", {gameText(supplyBonus), thing.dwSupplyBonus,
                                                              gameText(capacityBonus), thing.dwCapacityBonus}));
    }

private:
    engine::Weak<engine::Node> valueGroup2, valueGroup4;
    engine::Weak<engine::Label> icon1, icon2, tf1, tf2, tfInfo;
    bool isOfGoods_ = false;
};

const LayoutBinding MallOfferPage::ofThings{
    "mallPanelShopItem_normalLayer",
    "mall/UI/Panel/PanelShop/mallPanelShopItem_normal.ccbi",
    {member<&MallOfferPage::valueGroup2>("valueGroup2"), member<&MallOfferPage::valueGroup4>("valueGroup4"),
     member<&MallOfferPage::icon1>("icon1"), member<&MallOfferPage::icon2>("icon2"),
     member<&MallOfferPage::tf1>("tf1"), member<&MallOfferPage::tf2>("tf2"),
     member<&MallOfferPage::tfInfo>("tfInfo"), unusedNode("valueGroup3")},
    {}};
const LayoutBinding MallOfferPage::ofGoods{
    "mallPanelShopItem_goodsLayer",
    "mall/UI/Panel/PanelShop/mallPanelShopItem_goods.ccbi",
    {member<&MallOfferPage::icon1>("icon1"), member<&MallOfferPage::icon2>("icon2"),
     member<&MallOfferPage::tf1>("tf1"), member<&MallOfferPage::tf2>("tf2"), unusedNode("valueGroup3")},
    {}};

class MallShopItem : public MallGoodsCard {
public:
    static const LayoutBinding layout;
    MallShopItem() : MallGoodsCard(layout) {}

    // The item's ID is looked up among the things and among the goods, and a hit among the goods
    // makes it an offer of goods. The cell may have shown another offer before, so visibility is
    // set both ways instead of only being switched on.
    void setData(const tagMallShop_Client& offer) {
        const auto& malls = config<MallConfigData>();
        const tagMallItem_Client* thing = malls.GetItemConfigByID(offer.dwItemID);
        const tagMallGoods_Client* goods = malls.GetGoodsConfigByID(offer.dwItemID);
        const bool isShelf = offer.dwMainClass == MALL_SHOP_SHELVES;
        // Comes before showGoods: for an ID that is not among the things it empties the name, and
        // showGoods then writes the name of the goods.
        showThing(thing);
        // The page has to fit the kind of offer before the price or the worth is written to it, as
        // the old page may be replaced here.
        showPage(goods != nullptr);
        page_->showPrice({offer.bMoneyType, offer.dwPrice});
        icon_.show(thumbHolder, isShelf ? PelkoUtil::GetShelfIconPathByLevel(offer.dwItemID, 1)
                                        : PelkoUtil::GetIconPathByID(offer.dwItemID));
        tfNumber->setVisible(goods);
        if (goods) {
            showGoods(*goods);
        } else if (thing) {
            page_->showThing(*thing, offer.dwMainClass);
        }

        // The card marks no level for shelves, which count as 0. Goods that need level 5 are
        // locked at mall level 4 and open at 5.
        const int level = goods ? goods->bNeedMallLevel : thing && !isShelf ? thing->bNeedMallLevel : 0;
        const bool isLocked = level > ::malls()->getMallData()->getMyMallLevel();
        bgGreen->setVisible(!isLocked);
        bgRed->setVisible(isLocked);
        limitLevel->setVisible(isLocked);
        tfLimitLevel->setText(std::to_string(level));
    }

private:
    void showGoods(const tagMallGoods_Client& goods) {
        name->setText(goods.szName);
        tfNumber->setText(engine::formatText("+%d", {gameParameter(parameters::batchSize)}));
        page_->showGoods(goods);
    }
    void showPage(bool isOfGoods) {
        // Keeps the page while the kind of offer stays the same, so scrolling through one class
        // builds no new layouts. page_ is a weak reference; the page lives as a child of
        // infoHolder, which is why the old one is removed there.
        if (page_ && page_->isOfGoods() == isOfGoods) return;
        if (page_) page_->removeFromParent();
        page_ = MallOfferPage::create(isOfGoods);
        infoHolder->addChild(page_);
    }

    engine::Weak<engine::Node> bgGreen, bgRed, limitLevel, infoHolder;
    engine::Weak<engine::Label> tfLimitLevel;
    engine::Weak<MallOfferPage> page_;
};

// Linked to the card's shared layout at the end, so the name, size, number and picture holder come
// from there and only the shop's own nodes are listed here.
const LayoutBinding MallShopItem::layout{
    "mallPanelShopItem_layer",
    "mall/UI/Panel/PanelShop/mallPanelShopItem.ccbi",
    {member<&MallShopItem::bgGreen>("bgGreen"), member<&MallShopItem::bgRed>("bgRed"),
     member<&MallShopItem::limitLevel>("limitLevel"), member<&MallShopItem::infoHolder>("infoHolder"),
     member<&MallShopItem::tfLimitLevel>("tfLimitLevel"), unusedNode("presGroup"), unusedNode("limitInfoLayer")},
    {},
    &MallGoodsCard::layout};

void MallShopTableView::setData(std::vector<tagMallShop_Client> offers, bool staysInPlace) {
    // Replaced before the list is told to redraw, since cellCount and fillCell read offers_.
    offers_ = std::move(offers);
    if (staysInPlace) {
        refresh();
    } else {
        reload();
    }
}

engine::TableCell* MallShopTableView::createCell() {
    return engine::make<MallShopItem>();
}

void MallShopTableView::fillCell(engine::TableCell* cell, int row) {
    // The cast holds because createCell makes nothing but MallShopItem.
    static_cast<MallShopItem*>(cell)->setData(offers_[static_cast<size_t>(row)]);
}

void MallShopTableView::cellTouched(engine::TableCell*, int row) {
    DeafSpot::underFinger();  // what he buys may appear there, with the button that pays for it
    // A copy, because its address is passed on and buyOneItem hides this window; the offer stays
    // valid even if offers_ is replaced meanwhile.
    const tagMallShop_Client offer = offers_[static_cast<size_t>(row)];
    // For goods only the level is checked here, since the sum depends on the number still to be
    // chosen; the sale dialog checks the payment. Other classes are bought one at a time, so
    // CanBuy tests the price at once.
    if (offer.dwMainClass == MALL_SHOP_GOODS) {
        if (mallShop()->CanBuyGoods(offer.dwItemID)) mallShop()->ShowSaleDialog(true, &offer);
    } else if (mallShop()->CanBuy(&offer, true)) {
        mallShop()->buyOneItem(&offer);
    }
    // Fired for each tap, also when the offer could not be bought.
    fire("EVENT_MALL_SHOP_CLICK_SELL_ITEM", row);
}

// --- The window.

const LayoutBinding MallShopDialog::layout{
    "mallPanelWinLayer",
    "mall/UI/Panel/PanelShop/mallPanelShop.ccbi",
    {member<&MallShopDialog::contentHolder>("contentHolder"),
     member<&MallShopDialog::contentHolder2>("contentHolder2"),
     member<&MallShopDialog::subMenuHolder>("subMenuHolder"), member<&MallShopDialog::subHolder>("subHolder"),
     member<&MallShopDialog::baseValueHolder>("baseValueHolder"),
     member<&MallShopDialog::iconGoodsLack>("iconGoodsLack")},
    {menuItem<&MallShopDialog::pressShopMenu>("pressShopMenu")},
    &AbstractDialog::layout};

namespace {

// What each tab shows, in the tabs' order.
constexpr int classes[] = {MALL_SHOP_GOODS, MALL_SHOP_SHELVES, MALL_SHOP_DECORATIONS, MALL_SHOP_SKINS};

// Turns a class into its index in classes: MALL_SHOP_DECORATIONS, which is 3, gives tab 2. A class
// that is not listed, such as 0, gives -1.
int tabOf(int mainClass) {
    const auto tab = std::ranges::find(classes, mainClass);
    return tab == std::end(classes) ? -1 : static_cast<int>(tab - classes);
}

// A class without a menu gives an empty list. That list is static because a reference to it is
// returned and has to outlive the call.
const std::vector<int>& partsOf(int mainClass) {
    static const std::vector<int> none;
    const std::vector<int>* parts = config<MallShopConfigData>().getMallShopSecMenuByMainClass(mainClass);
    return parts ? *parts : none;
}

}  // namespace

void MallShopDialog::_initUI() {
    AbstractDialog::_initUI();
    // One list for classes without a side menu, and a second in its own holder for those with one.
    // _selectSecondMenu shows one holder and hides the other.
    allWidth_ = ListLayer::createIn<MallShopTableView>(contentHolder);
    besideMenu_ = ListLayer::createIn<MallShopTableView>(contentHolder2);
    subMenu_ = ListLayer::createIn<MallSubMenu>(subMenuHolder,
                                                engine::Callback<int>{this, &MallShopDialog::subMenuPressed});
    goodsTab = Tabs::withTag(getLayoutRoot(), 1);
    shelvesTab = Tabs::withTag(getLayoutRoot(), 2);
    // The order has to match classes, because pressShopMenu uses the index of the pressed tab to
    // look up the class there.
    tabs_.build(
        {{goodsTab}, {shelvesTab}, {Tabs::withTag(getLayoutRoot(), 3)}, {Tabs::withTag(getLayoutRoot(), 4)}});
    // Made once and held by a strong reference, so another run of _initUI would keep the same one.
    if (!money_) money_ = MallMoneyUI::create();
}

void MallShopDialog::_beforeShow() {
    money_->showUI(baseValueHolder);
    learnWhatShelvesSell();
    showLacks();
    // Paired with removeEvent in _beforeClose, so the window listens to the store only from being
    // shown until it closes.
    EventDispacher::getInstance()->addEvent(this, &MallShopDialog::storageChanged, "eventMallStorageNotify");
}

void MallShopDialog::_beforeClose() {
    EventDispacher::getInstance()->removeEvent(this, "eventMallStorageNotify");
}

void MallShopDialog::showDialog(bool shown, int mainClass, int subClass) {
    show(shown);
    if (!shown) return;
    // Without a part, the last one returns only if the class stays the same. With class 3 and part
    // 5 open last, both (0, 0) and (3, 0) lead back to part 5, while (2, 0) keeps 0 and
    // _selectSecondMenu takes the first part.
    if (!subClass && (!mainClass || mainClass == mainClass_)) subClass = subClass_;
    if (!mainClass) mainClass = mainClass_;
    tabs_.select(tabOf(mainClass));
    _selectSecondMenu(mainClass, subClass, false);
    fire("EVENT_OPEN_MALL_SHOP_DIALOG");
}

// Finds out which shelves the shown mall may have, and which goods any of the player's malls can
// sell. Both depend on a mall's prestige.
void MallShopDialog::learnWhatShelvesSell() {
    soldClasses_.clear();
    for (const PelkoProtocol::SimpleMall& mall : malls()->getOpenedMallVec()) {
        const auto& table = config<MallConfigData>();
        const tagMallChapter_Client* chapter = table.GetMallChapterCfg(mall.bMallID, mall.bPrestigeLevel);
        // A mall without a row for its prestige adds nothing to either set.
        if (!chapter) continue;
        const std::span shelves(chapter->aiShelfID, chapter->bShelfNum);
        // Only the current mall fills shelves_, while all opened malls add to soldClasses_. If the
        // current mall has shelves 11 and 12 and another has 13, shelves_ holds 11 and 12, but the
        // subtypes of all three count as sold.
        if (mall.bMallID == malls()->getCurMallID()) shelves_ = {shelves.begin(), shelves.end()};
        for (const int shelf : shelves) {
            if (const auto* row = table.GetItemConfigByID(shelf)) soldClasses_.insert(row->bSubType);
        }
    }
}

void MallShopDialog::showLacks() {
    iconGoodsLack->setVisible(mallShop()->IsLackMainClassGoods());
}

// --- Pages.

void MallShopDialog::pressShopMenu(engine::Node* sender) {
    const int tab = tabs_.select(sender);
    // Part 0 matches no part asked for, so the page opens at the first one if the class has a
    // menu.
    _selectSecondMenu(classes[tab], 0, false);
    fire("EVENT_MALL_CLICK_FIRST_MENU_PAGE", tab + 1);
}

void MallShopDialog::subMenuPressed(int row) {
    const std::vector<int>& parts = partsOf(mainClass_);
    // Row and part share an index because _selectSecondMenu builds the menu's entries from the
    // same list in the same order.
    if (static_cast<size_t>(row) < parts.size()) SetDataBySubClass(mainClass_, parts[static_cast<size_t>(row)]);
    fire("EVENT_MALL_CLICK_SECOND_MENU_PAGE", row);
}

void MallShopDialog::SetDataBySubClass(int mainClass, int subClass) {
    constexpr int noShelfSellsThem = 424;
    const bool goesByShelves = mainClass == MALL_SHOP_GOODS || mainClass == MALL_SHOP_SKINS;
    // Goods and skins depend on a shelf that sells them, decorations don't. If no mall has such a
    // shelf, the player gets a message and the page stays as it was.
    if (goesByShelves && subClass > 0 && !CanSellBySubClass(subClass)) return tell(noShelfSellsThem);
    _selectSecondMenu(mainClass_, subClass, false);
}

// Reads mainClass_ and subClass_, so both have to be up to date before the menu is built. Part 3
// gets the picture 3_DecorationShop.png among decorations and 3_mallShop.png elsewhere.
MallSubMenuEntry MallShopDialog::entryOf(int subClass) const {
    const bool isDecoration = mainClass_ == MALL_SHOP_DECORATIONS;
    const char* const picture = isDecoration ? "mall/icon/%d_DecorationShop.png" : "mall/icon/%d_mallShop.png";
    return {.picture = engine::formatText(picture, {subClass}),
            .isSelected = subClass == subClass_,
            .isLocked = !isDecoration && !CanSellBySubClass(subClass),
            .lacksGoods = mainClass_ == MALL_SHOP_GOODS && mallShop()->IsLackSubClass(subClass)};
}

// Every change of page ends here. It also runs for the page already open, to bring its marks up to
// date.
void MallShopDialog::_selectSecondMenu(int mainClass, int subClass, bool staysInPlace) {
    // Stores the new class and compares the old one with it. Going from 2 to 3 gives false, so the
    // menu is reloaded; within one class it keeps its place.
    const bool isSameMenu = std::exchange(mainClass_, mainClass) == mainClass;
    const std::vector<int>& parts = partsOf(mainClass);
    const bool hasMenu = !parts.empty();
    // Without a menu the part is 0. With parts 4 and 7, asking for 7 gives 7, while 0 or an
    // unknown part gives 4.
    subClass_ = !hasMenu ? 0 : std::ranges::count(parts, subClass) ? subClass : parts.front();
    for (engine::Node* part : {subHolder.get(), subMenuHolder.get(), contentHolder2.get()})
        part->setVisible(hasMenu);
    contentHolder->setVisible(!hasMenu);
    if (hasMenu) {
        std::vector<MallSubMenuEntry> entries;
        for (const int part : parts) entries.push_back(entryOf(part));
        subMenu_->setData(std::move(entries), isSameMenu);
    }
    std::vector<tagMallShop_Client> offers;
    for (const tagMallShop_Client* offer : config<MallShopConfigData>().getMallShopData(mainClass, subClass_)) {
        // Shelves are offered only if the shown mall may have them; the other classes are listed
        // in full, even when they are locked.
        if (mainClass != MALL_SHOP_SHELVES || shelves_.contains(offer->dwItemID)) offers.push_back(*offer);
    }
    (hasMenu ? besideMenu_ : allWidth_)->setData(std::move(offers), staysInPlace);
}

void MallShopDialog::storageChanged(engine::Object*) {
    // Nothing is redrawn for a window that isn't showing.
    if (!isShowing()) return;
    showLacks();
    // Selects the same page again to renew the marks for missing goods, and leaves the offers
    // where the player scrolled them.
    _selectSecondMenu(mainClass_, subClass_, true);
}

void MallShopDialog::ResetTablePosition() {
    // Moves only the list beside the menu, and only sideways; the vertical offset is kept.
    besideMenu_->getTableView()->setContentOffset({0, besideMenu_->getTableView()->contentOffset().y});
}

// --- For the tutorial.

Point MallShopDialog::middleOf(const engine::Node* tab) {
    // The middle is taken in the tab's own coordinates and then converted: a tab of 100 by 60
    // starts from (50, 30). Without a tab the result is the origin.
    return tab ? tab->toWorld(Point{tab->contentSize().width / 2, tab->contentSize().height / 2}) : Point{};
}

engine::Node* MallShopDialog::getSecondTableView() const {
    return subMenu_ ? subMenu_->getTableView() : nullptr;
}

Point MallShopDialog::getSecondMenuFirstPos() const {
    // Measured down from the upper edge, since y grows upwards. A list 400 high gives a y of 355.
    constexpr float firstMiddle = 45;
    if (!subMenu_) return {};
    const engine::Size size = subMenu_->contentSize();
    return {size.width / 2, size.height - firstMiddle};
}

engine::Node* MallShopDialog::getItemListTableView() const {
    // Goods are expected beside the menu and shelves in the wide list. Decorations and skins give
    // null, and so does a list that hasn't been made yet.
    if (mainClass_ == MALL_SHOP_GOODS) return besideMenu_ ? besideMenu_->getTableView() : nullptr;
    return mainClass_ == MALL_SHOP_SHELVES && allWidth_ ? allWidth_->getTableView() : nullptr;
}

Point MallShopDialog::getItemListFirstPos() const {
    // Measured from the left edge, halfway up: a list 440 high gives (150, 220).
    constexpr float firstMiddle = 150;
    const engine::Node* list = getItemListTableView();
    return list ? Point{firstMiddle, list->contentSize().height / 2} : Point{};
}
