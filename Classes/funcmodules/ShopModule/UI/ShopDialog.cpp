/*
 * Runs the shop's window: a main menu, a second menu for classes that have parts, and eight lists
 * of which one is seen at a time. Opening the window, a tap on the main menu and setSubClass() all
 * lead to _setSecondMenuData(), which stores mainClass_ and subClass_; menus, marks and list are
 * then drawn from these two. guideIndex_ is the row to which a guide leads, or -1 for none, and
 * has to be set before the list is filled.
 */
#include "Classes/funcmodules/ShopModule/UI/ShopDialog.h"

#include "Classes/framework/EventTypes.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/AdsModule/AdsMgr.h"
#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "Classes/funcmodules/ShopModule/UI/ShopBreatheEffect.h"
#include "Classes/funcmodules/ShopModule/UI/ShopSecondMenu.h"
#include "Classes/funcmodules/ShopModule/UI/ShopSpecialLists.h"
#include "Classes/funcmodules/ShopModule/UI/ShopTableView.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/ShopConfigData.h"
#include "engine/core/Events.h"

using engine::Point;

namespace {

// Events after which the cards are drawn again: the player's money, time or materials have changed.
constexpr const char* changes[] = {"roleAttrChange", "systemtimecomplete", "addMaterial"};

// Whether the game has this class of goods at all, and the player's level is high enough for it.
bool isOffered(int mainClass) {
    constexpr int backgrounds = 141;
    if (mainClass == SHOP_OUTFITS)
        return gameParameter(parameters::outfits) &&
               player()->getCurLevel() >= gameParameter(parameters::outfitLevel);
    // Outfits and backgrounds can be switched off by a parameter; the other classes are always
    // offered.
    return mainClass != SHOP_BACKGROUNDS || gameParameter(backgrounds) >= 1;
}

Point centreOf(const engine::Node& node) {
    // Half the size is the centre in the node's own coordinates, (60, 40) for 120 by 80; toWorld()
    // then turns it into a place on the screen.
    const engine::Size size = node.contentSize();
    return node.toWorld(Point{size.width / 2, size.height / 2});
}

}  // namespace

const LayoutBinding ShopDialog::layout{"panelWinLayer",
                                       "UI/Panel/panelShop/panelShop.ccbi",
                                       {member<&ShopDialog::menu>("menu"),
                                        member<&ShopDialog::menu1>("menu1"),
                                        member<&ShopDialog::menu8>("menu8"),
                                        member<&ShopDialog::contentHolder>("contentHolder"),
                                        member<&ShopDialog::contentHolder2>("contentHolder2"),
                                        member<&ShopDialog::subMenuHolder>("subMenuHolder"),
                                        member<&ShopDialog::subHolder>("subHolder"),
                                        member<&ShopDialog::baseValueHolder>("baseValueHolder"),
                                        member<&ShopDialog::avatarInfoTf>("avatarInfoTf"),
                                        extraMember<&ShopDialog::noMoreLand>("noMoreLand"),
                                        member<&ShopDialog::iconNew0>("iconNew0"),
                                        member<&ShopDialog::iconNew1>("iconNew1"),
                                        member<&ShopDialog::iconNew2>("iconNew2"),
                                        member<&ShopDialog::iconNew3>("iconNew3"),
                                        member<&ShopDialog::iconNew7>("iconNew7"),
                                        member<&ShopDialog::iconNew9>("iconNew9"),
                                        member<&ShopDialog::iconNew10>("iconNew10"),
                                        member<&ShopDialog::iconMessageNew0>("iconMessageNew0"),
                                        member<&ShopDialog::iconMessageNew1>("iconMessageNew1"),
                                        member<&ShopDialog::iconMessageNew2>("iconMessageNew2"),
                                        member<&ShopDialog::iconMessageNew3>("iconMessageNew3"),
                                        member<&ShopDialog::iconMessageNew7>("iconMessageNew7"),
                                        member<&ShopDialog::iconMessageNew8>("iconMessageNew8"),
                                        member<&ShopDialog::iconMessageNew10>("iconMessageNew10"),
                                        unusedNode("iconNew8"),
                                        unusedNode("iconMessageNew9")},
                                       {menuItem<&ShopDialog::_onMenuItemClick>("pressShopMenu")},
                                       &AbstractDialog::layout};

// --- The main menu.

struct ShopDialog::MainMenu {
    using Mark = engine::Weak<engine::Sprite> ShopDialog::*;
    // `tag` names the button in the layout and `mainClass` the goods. menuItemOf() goes from class
    // to button, _onMenuItemClick() the other way.
    int tag, mainClass;
    // Pointers to members, so that one constant table can name the sprites of the dialog. The
    // badge follows the table of goods, the dot the marks kept by ShopMgr; null means that the
    // class has none.
    Mark badge = nullptr, dot = nullptr;
};

std::span<const ShopDialog::MainMenu> ShopDialog::mainMenus() {
    static constexpr MainMenu menus[] = {
        {1, SHOP_FARM, &ShopDialog::iconNew0, &ShopDialog::iconMessageNew0},
        {2, SHOP_WORKSHOPS, &ShopDialog::iconNew1, &ShopDialog::iconMessageNew1},
        {3, SHOP_HOUSES, &ShopDialog::iconNew2, &ShopDialog::iconMessageNew2},
        {4, SHOP_GARDENS, &ShopDialog::iconNew3, &ShopDialog::iconMessageNew3},
        {7, SHOP_LAND, &ShopDialog::iconNew7, &ShopDialog::iconMessageNew7},
        {8, SHOP_FOR_A_TIME, nullptr, &ShopDialog::iconMessageNew8},
        {9, SHOP_OUTFITS, &ShopDialog::iconNew9, nullptr},
        {10, SHOP_BACKGROUNDS, &ShopDialog::iconNew10, &ShopDialog::iconMessageNew10},
        {11, SHOP_EXPERIENCE},
    };
    // The array is static, so the span stays valid after the return.
    return menus;
}

engine::MenuItem* ShopDialog::menuItemOf(int mainClass) const {
    // Null for a class without an entry as well as for a button that the layout doesn't have; the
    // loops below skip both.
    const auto entry = std::ranges::find(mainMenus(), mainClass, &MainMenu::mainClass);
    return entry == mainMenus().end() ? nullptr : dynamic_cast<engine::MenuItem*>(menu->childByTag(entry->tag));
}

void ShopDialog::showMainMenus() {
    std::vector<Tabs::Tab> tabs;
    for (const MainMenu& entry : mainMenus()) {
        engine::MenuItem* const item = menuItemOf(entry.mainClass);
        if (!item) continue;
        item->setVisible(isOffered(entry.mainClass));
        tabs.push_back({.button = item, .parts = {}});
        // Stands after push_back, so that a class without a badge still gets its tab.
        if (!entry.badge) continue;
        (this->*entry.badge)
            ->setVisible(isOffered(entry.mainClass) &&
                         config<ShopConfigData>().getFirstMenuNewStatusByMainClass(entry.mainClass));
    }
    tabs_.build(std::move(tabs));
}

// Outside the player's own town nothing can be built, so the shop only has outfits there, and the gifts that a
// window leads to.
bool ShopDialog::offersOnlyOutfits() const {
    const SCENE_TYPE scene = SceneMgr::GetInstance()->getCurrentType();
    return isFromGuild_ || !isAtHome() || scene == SCENE_MALL || scene == SCENE_DISPLAY_STAND;
}

void ShopDialog::selectMainMenu() {
    tabs_.select(menuItemOf(mainClass_));
    constexpr uint8_t pale = 90;
    const bool isLimited = offersOnlyOutfits();
    for (const MainMenu& entry : mainMenus()) {
        engine::MenuItem* const item = menuItemOf(entry.mainClass);
        if (!item) continue;
        if (isLimited) item->setEnabled(false);
        item->setCascades(true);
        // In a limited shop the chosen button stays at 255 and the others fall to 90, about a
        // third.
        item->setOpacity(isLimited && entry.mainClass != mainClass_ ? pale : 255);
    }
}

// Called after each change of page, because opening a part may have removed the last mark of its
// class.
void ShopDialog::updateMainNewVisible() {
    for (const MainMenu& entry : mainMenus()) {
        if (!entry.dot) continue;
        (this->*entry.dot)
            ->setVisible(isOffered(entry.mainClass) && shop()->isExistMainClassRemind(entry.mainClass));
    }
}

void ShopDialog::_onMenuItemClick(engine::Node* sender) {
    const auto entry = std::ranges::find(mainMenus(), sender->tag(), &MainMenu::tag);
    // While the guide forbids it, the tap does nothing; the same holds for a tag that isn't in the
    // table.
    if (!guideAllows() || entry == mainMenus().end()) return;
    shop()->GetShopBreatheEffect()->removeFromParent();
    // The player has left the way the guide showed, so the list filled below must not mark a row.
    guideIndex_ = -1;
    if (entry->mainClass == SHOP_LAND) fire("EVENT_CLICK_MAP_EXPAND", DialogType::ShopDialog);
    if (entry->mainClass == SHOP_FARM) fire("EVENT_CLICK_PLANTING_PAGE", DialogType::ShopDialog);
    _setSecondMenuData(entry->mainClass, 0);
    // Fired after the page has changed, unlike the two events above, so a listener finds the
    // second menu and the list of this class in place.
    if (mainClass_ == SHOP_FOR_A_TIME) fire("EVENT_CHAT_SHOP_LIMITTIME_BTN_CLICK", DialogType::ShopDialog);
}

// --- Opening and closing.

void ShopDialog::_initUI() {
    AbstractDialog::_initUI();
    money_ = MoneyUI::create();
    subMenu_ = ListLayer::createIn<ShopSecondMenu>(subMenuHolder);
    // ShopTableView is made twice, once for each holder: contentHolder2 belongs to classes with a
    // second menu, contentHolder to those without. _updateListSize() shows one of the two holders.
    goodsBesideMenu_ = ListLayer::createIn<ShopTableView>(contentHolder2);
    themes_ = ListLayer::createIn<ShopThemeTableview>(contentHolder2);
    outfitsForATime_ = ListLayer::createIn<ShopFashionTableView>(contentHolder2);
    others_ = ListLayer::createIn<ShopOtherTableView>(contentHolder2);
    layouts_ = ListLayer::createIn<ShopMapSavingTableView>(contentHolder2);
    goods_ = ListLayer::createIn<ShopTableView>(contentHolder);
    outfits_ = ListLayer::createIn<ShopFashionTableView>(contentHolder);
    experience_ = ListLayer::createIn<ShopExpGiftTableView>(contentHolder);
}

// Settles which class and part to open, then leaves the drawing to _setSecondMenuData(). Where
// only outfits are offered, any class but the experience gifts is replaced by the outfits.
void ShopDialog::showDialog(bool shown, int mainClass, int subClass, int buildingId) {
    if (!shown) return show(false);
    if (offersOnlyOutfits() && mainClass != SHOP_EXPERIENCE) {
        if (!isOffered(SHOP_OUTFITS)) {
            // The window doesn't open, so _afterClose() won't clear this, and the next opening
            // would still count as one from the guild.
            isFromGuild_ = false;
            return;
        }
        mainClass = SHOP_OUTFITS;
    }
    show(true);
    if (!isShowing()) return;
    // Builds the tabs, which must exist before _setSecondMenuData() selects one of them.
    showMainMenus();
    // Only who names no class finds the part that he left: a tap on an empty field leads to the seeds.
    if (!mainClass) mainClass = mainClass_ ? mainClass_ : int{SHOP_FARM}, subClass = subClass_;
    guideIndex_ = -1;
    // The building's own class and part replace the ones asked for.
    if (buildingId && !offersOnlyOutfits()) SetQuestGuideByBuildingID(buildingId, mainClass, subClass);
    // The class may have come from the caller, from the last visit or from the building, so it is
    // checked once more here. The part goes with it, as it belongs to the class given up.
    if (!isOffered(mainClass)) mainClass = SHOP_FARM, subClass = 0;
    _setSecondMenuData(mainClass, subClass);
    // Comes last, because listShown() depends on the class and part that have just been stored.
    if (guideIndex_ >= 0 && guideAllows()) shop()->GetShopBreatheEffect()->pulseOver(listShown());
}

// Looks up where a good is sold and writes its class and part over the caller's. An unknown id
// changes nothing, and guideIndex_ stays -1, so no mark appears.
void ShopDialog::SetQuestGuideByBuildingID(int commodityId, int& mainClass, int& subClass) {
    const tagShop_Client* good = config<ShopConfigData>().getShopConfigByCommodityID(commodityId);
    if (!good) return;
    mainClass = good->iMainClass;
    subClass = good->iSubClass;
    const auto& page = config<ShopConfigData>().getShopConfigs(mainClass, subClass);
    const auto place = std::ranges::find(page, commodityId, &tagShop_Client::iCommodityID);
    // The place on the page, counted from 0: the third good gives 2. Land, and a good that isn't
    // on its page, give 0.
    guideIndex_ = place == page.end() || mainClass == SHOP_LAND ? 0 : static_cast<int>(place - page.begin());
}

void ShopDialog::_beforeShow() {
    money_->showUI(baseValueHolder);
    for (const char* change : changes)
        EventDispacher::getInstance()->addEvent(this, &ShopDialog::goodsChanged, change);
}

void ShopDialog::_beforeClose() {
    guideIndex_ = -1;
    // The tip hangs in the tip layer and not in this window, so it would stay on the screen.
    shop()->ShowUpgradeBuildingTip(false, {}, 0);
    for (const char* change : changes) EventDispacher::getInstance()->removeEvent(this, change);
}

void ShopDialog::_afterClose() {
    AbstractDialog::_afterClose();
    // Holds for one opening; setIsFromGuild() has to be called again before the next.
    isFromGuild_ = false;
}

void ShopDialog::onBtnClose(engine::Node* sender) {
    // While the guide forbids it, the window can't be closed by its button, nor by the way below.
    if (guideAllows()) AbstractDialog::onBtnClose(sender);
}

void ShopDialog::onClose(engine::Node* sender, unsigned event) {
    if (guideAllows()) AbstractDialog::onClose(sender, event);
}

// --- The goods.

bool ShopDialog::hasSubMenu() const {
    // Reads the stored mainClass_, so during a change of page it answers rightly only once that is
    // set. No list and an empty list both mean no second menu.
    const std::vector<int>* parts = config<ShopConfigData>().getSubMenuList(mainClass_);
    return parts && !parts->empty();
}

void ShopDialog::setSubClass(int subClass) {
    // The player has chosen a part himself, so the guide's row no longer counts.
    guideIndex_ = -1;
    _setSecondMenuData(mainClass_, subClass);
}

// Opens a page; a part of 0 stands for the first one. The order matters: class and part are stored
// first, then the menus and the list are drawn from them.
void ShopDialog::_setSecondMenuData(int mainClass, int subClass) {
    if (mainClass == SHOP_FOR_A_TIME) ads()->SendTimeSyncReq();
    // Has to be asked before the next line overwrites the old class.
    const bool isOtherMenu = mainClass != mainClass_;
    mainClass_ = mainClass;
    const std::vector<int>* const parts = config<ShopConfigData>().getSubMenuList(mainClass);
    // With the parts {3, 5}, 0 becomes 3 and 5 stays 5; a class without parts gets 0. hasSubMenu()
    // comes first because `parts` may be null.
    subClass_ = !hasSubMenu() ? 0 : subClass ? subClass : parts->front();

    selectMainMenu();
    _updateListSize();
    // Seeing a part takes its mark away. This goes before updateMainNewVisible(), or the dot would
    // stay until the next change.
    shop()->setNewVisible(mainClass_, subClass_, false);
    updateMainNewVisible();
    if (hasSubMenu()) {
        std::vector<tagMenuData> entries;
        for (const int part : *parts) entries.push_back({part, part == subClass_});
        // The second argument is true when only the part has changed within the same main class.
        subMenu_->setData(std::move(entries), !isOtherMenu);
    }
    _updateTableList(false);
}

// The one place that decides which list belongs to the page. Outfits and experience gifts go by
// their main class alone; where there is a second menu, the part decides, and parts without a list
// of their own use the common one.
ListLayer* ShopDialog::listShown() const {
    if (mainClass_ == SHOP_OUTFITS) return outfits_;
    if (mainClass_ == SHOP_EXPERIENCE) return experience_;
    if (!hasSubMenu()) return goods_;
    switch (subClass_) {
        case SHOP_THEMES:
            return themes_;
        case SHOP_OUTFITS_FOR_A_TIME:
            return outfitsForATime_;
        case SHOP_LAYOUTS:
            return layouts_;
        case SHOP_OTHER_GOODS:
        case SHOP_BUBBLES:
            return others_;
        default:
            return goodsBesideMenu_;
    }
}

void ShopDialog::_updateListSize() {
    for (engine::Node* part : {subMenuHolder.get(), subHolder.get(), contentHolder2.get()})
        part->setVisible(hasSubMenu());
    contentHolder->setVisible(!hasSubMenu());
    avatarInfoTf->setVisible(mainClass_ == SHOP_OUTFITS);
    ListLayer* const lists[] = {goodsBesideMenu_, themes_, outfitsForATime_, others_,
                                layouts_,         goods_,  outfits_,         experience_};
    // Exactly one list matches, so those of the page before are hidden here as well.
    for (ListLayer* list : lists) list->setVisible(list == listShown());
}

// Fills the list that is shown. With `inPlace` its goods are updated and the guide's row is left
// alone; otherwise the list is set anew and told that row.
void ShopDialog::_updateTableList(bool inPlace) {
    const auto fill = [&](auto* list, auto goods) {
        if (inPlace) return list->updateData(std::move(goods));
        list->setData(std::move(goods));
        // Checked for each type of list during compilation, so lists without this function are
        // filled too and just get no row.
        if constexpr (requires { list->SetIndexFromQuestGuid(0); }) list->SetIndexFromQuestGuid(guideIndex_);
    };
    // The text is tested for null before use; it appears on the land page once no land is left to
    // sell.
    if (noMoreLand) noMoreLand->setVisible(mainClass_ == SHOP_LAND && landOnSale().empty());
    ListLayer* const shown = listShown();
    // Both lists of outfits come first because their goods are gathered by functions of their own.
    if (shown == outfits_) return fill(outfits_.get(), outfitsOnSale());
    if (shown == outfitsForATime_) return fill(outfitsForATime_.get(), outfitsForATime());
    // Compares every list given with the one shown and fills the match. It takes the lists by
    // their own types, since `shown` is a plain ListLayer and each type has its own setData().
    const auto fillShown = [&](auto*... lists) {
        ((lists == shown ? fill(lists, goodsOnSale(mainClass_, subClass_)) : void()), ...);
    };
    fillShown(goodsBesideMenu_.get(), goods_.get(), themes_.get(), experience_.get(), others_.get(),
              layouts_.get());
}

void ShopDialog::refreshTableList(bool inPlace) {
    // Nothing is lost while the window is closed, as showDialog() fills the list again.
    if (isShowing()) _updateTableList(inPlace);
}

int ShopDialog::getServerTimeForShopDialog() const {
    // SaleTime takes its `now` from here, so the badges on the cards follow the server's clock and
    // not the device's.
    return static_cast<int>(DataManager::getInstance()->getServerTime());
}

// --- For the beginner's guide.

Point ShopDialog::getMapExpandPagePos() {
    return isShowing() ? centreOf(*menuItemOf(SHOP_LAND)) : Point{};
}

Point ShopDialog::getPlantingPagePos() {
    return isShowing() ? centreOf(*menu1) : Point{};
}

Point ShopDialog::getMenuItem8Pos() {
    return isShowing() ? centreOf(*menu8) : Point{};
}

Point ShopDialog::getSubClassBubbleItem() {
    const std::vector<int>* parts = config<ShopConfigData>().getSubMenuList(mainClass_);
    // Besides a closed window, a class without a second menu gives (0, 0).
    if (!isShowing() || !parts) return {};
    // The place in the list of parts is also the row in the second menu, as the menu is filled in
    // the same order: if the bubbles come second, the row is 1.
    const auto row = std::ranges::find(*parts, int{SHOP_BUBBLES}) - parts->begin();
    const engine::TableCell* cell = subMenu_->getTableView()->cellAtRow(static_cast<int>(row));
    // Points to the middle of what the cell contains, not of the cell itself.
    return cell ? cell->toWorld(cell->childrenBox().middle()) : Point{};
}

Point ShopDialog::getBubble681001Item() {
    // Index 0 is the first card of the list that the bubbles share with the other goods; without a
    // button the answer is (0, 0).
    const engine::Button* buy = isShowing() ? others_->cellAtIndexBtnBuy(0) : nullptr;
    return buy ? centreOf(*buy) : Point{};
}

void ShopDialog::SetTableViewLock(bool locked) {
    for (ShopTableView* list : {goods_.get(), goodsBesideMenu_.get()}) {
        // The lists are made in _initUI(), so before that there is nothing to lock.
        if (list) list->getTableView()->setScrollLocked(locked);
    }
}
