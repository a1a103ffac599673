// The HUD's groups of buttons, and the three menus that take their place: other, traffic and business.
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/UIComponent/DeafSpot.h"
#include "Classes/framework/layer/SceneLayer.h"
#include "Classes/funcmodules/BagModule/BagMgr.h"
#include "Classes/funcmodules/EditorModule/EditorMgr.h"
#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/MainUIModule/MainUI.h"
#include "Classes/funcmodules/MainUIModule/MenuEntryView.h"
#include "Classes/funcmodules/MainUIModule/MenuTray.h"
#include "Classes/funcmodules/MapItemModule/MallEntryItemTxtTip.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "Classes/funcmodules/TownCopyModule/TownCopyMgr.h"
#include "Classes/funcmodules/WebViewModule/WebViewMgr.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "data/ConfigMgr.h"
#include "data/ParameterNumbers.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/tables/MallConfigData.h"
#include "engine/core/Events.h"

// --- Groups.

void MainUI::setLeftBackGroupButtonVisible(bool visible) {
    // Without the left group nothing else happens either: the right group and the flat button keep
    // their state.
    if (!btnGroup_LB) return;
    btnGroup_LB->setVisible(visible);
    // The right back group and the flat button follow the left group, so the menus need only this
    // one call to clear the place and to give it back.
    setRightBackGroupButtonVisible(visible);
    hud::showNode(flat, visible);
    if (visible) _updateOpenBtn();  // the level may not have opened that entry yet
}

void MainUI::setRightBackGroupButtonVisible(bool visible) {
    hud::showNode(btnGroup_RB, visible);
}
void MainUI::setRightGroupButtonVisible(bool visible) {
    hud::showNode(btnGroup_RC, visible);
}
void MainUI::setTrafficGroupButtonVisible(bool visible) {
    hud::showNode(TrafficMenuGroup, visible);
}
void MainUI::setBusinessGroupButtonVisible(bool visible) {
    hud::showNode(BusinessMenuGroup, visible);
}

// --- Opening and closing the menus.

void MainUI::_onOther() {
    if (!guideAllows(GUIDE_OTHER_MENU)) return;
    setLeftBackGroupButtonVisible(false);
    if (root()) root()->run("SubMenu in Timeline");
    // This event goes out before isOtherOpen_ is set, while EVENT_CLICK_BTN_OTHER follows after
    // the entries have been laid out. A listener that needs the finished menu has to wait for the
    // latter.
    fire("EVENT_INTO_OTHER_STATE");
    isOtherOpen_ = true;
    DeafSpot::allUnderFinger();
    // The entries are laid out anew at each opening, so a feature that has opened or closed since
    // the last time is taken into account.
    _updateOtherButton();
    fire("EVENT_CLICK_BTN_OTHER");
}

void MainUI::_onPressTraffic() {
    if (!guideAllows()) return;
    setLeftBackGroupButtonVisible(false);
    setTrafficGroupButtonVisible(true);
    // The counters are brought up to date on opening, since they may have changed while the menu
    // was hidden.
    updateTrafficInfo();
    setBusinessGroupButtonVisible(false);
    isTrafficOpen_ = true;
    DeafSpot::allUnderFinger();
    fire("EVENT_CLICK_BTN_TRAFFIC ");  // the blank belongs to the name
}

void MainUI::_onShowBusiness() {
    if (!guideAllows()) return;
    setLeftBackGroupButtonVisible(false);
    setTrafficGroupButtonVisible(false);
    setBusinessGroupButtonVisible(true);
    isBusinessOpen_ = true;
    DeafSpot::allUnderFinger();
    // Opening the menu counts as having seen its news, so the mark goes out here.
    setBusinessNew(false);
    fire("EVENT_CLICK_BTN_BUSINESS");
}

void MainUI::checkOtherState() {
    // The flag is read and cleared in one step, so a second call does nothing. Both runInOtherMenu
    // and closeMenus rely on this: the closing timeline runs once for each opening.
    if (!std::exchange(isOtherOpen_, false)) return;
    setLeftBackGroupButtonVisible(true);
    if (root()) root()->run("SubMenu out Timeline");
}

void MainUI::registerWithTouchDispatcher() {
    engine::TouchDispatcher::get().add(this, this, 2, false);
}

void MainUI::touchEnded(engine::Touch*) {
    // The touch itself isn't looked at: any touch that ends here closes an open menu, if the guide
    // agrees. That is why _updateOtherButton may pass nullptr.
    if (isMenuOpen() && guideAllows()) closeMenus();
}

void MainUI::closeMenus() {
    if (!isMenuOpen()) return;
    isTrafficOpen_ = isBusinessOpen_ = false;
    // Closes the other menu if it was the open one. If it was traffic or business, this does
    // nothing, and the next line has to bring back the left group.
    checkOtherState();
    setLeftBackGroupButtonVisible(true);
    setTrafficGroupButtonVisible(false);
    setBusinessGroupButtonVisible(false);
}

// --- The other menu.

void MainUI::addFeatures() {
    if (!subMenuBg) return;
    for (const hud::MenuEntry* entry : hud::MenuEntry::all()) {
        // The callback holds this HUD by its bare pointer, so the views mustn't outlive it. A
        // pressed feature goes through runInOtherMenu and gets the same checks and the same
        // closing as the built-in entries.
        auto* const view =
            MenuEntryView::create(*entry, [this](const hud::MenuEntry& pressed) { runInOtherMenu(pressed.open); });
        if (!view) continue;
        subMenuBg->parent()->addChild(view);
        features_.emplace_back(view);
    }
}

void MainUI::_updateOtherButton() {
    std::vector<engine::Node*> entries{otherMenu_.begin(), otherMenu_.end()};
    // Built-in entries take their room first, and features fill what is left, in the order of
    // features_. With room for one more, the first open feature shows and raises the count by 1,
    // and the next one stays hidden.
    auto shown = std::ranges::count_if(entries, hud::isShown);
    for (MenuEntryView* feature : features_) {
        const bool fits = feature->isOpen() && shown < hud::mostEntries;
        feature->setVisible(fits);
        shown += fits;
        // Hidden features are handed over as well, so placeEntries gets the complete list and has
        // to tell by visibility which ones need a place.
        entries.push_back(feature);
    }
    hud::placeEntries(subMenuBg, std::move(entries), [this] { touchEnded(nullptr); });
}

void MainUI::_onOtherMenuClick(OTHERMENU item) {
    if (item == OTHERMENU_MOVE) return enterMoveMode();
    runInOtherMenu([this, item] { runOtherMenuItem(item); });
}

void MainUI::runInOtherMenu(const std::function<void()>& run) {
    if (!guideAllows() || !isOtherOpen_) return;
    // The action runs while the menu still counts as open. Then the menu closes and the event goes
    // out, even if the action itself did nothing, as with a level that is too low.
    run();
    checkOtherState();
    fire("EVENT_CANCLE_OTHER_STATE");
}

void MainUI::runOtherMenuItem(OTHERMENU item) {
    switch (item) {
        case OTHERMENU_ACTIVITY:
            return openPage(0, 69);
        case OTHERMENU_NPC:
            return MapItemMgr::getInstance()->showMansionNpcDialog();
        case OTHERMENU_PACKAGE:
            return BagMgr::GetInstance()->ShowBagDialogToggle();
        case OTHERMENU_OPTION:
            return MainUIMgr::getInstance()->showSettingDialog();
        case OTHERMENU_PHOTO:
            return hud::sharePhoto();
        case OTHERMENU_BUILDINGUPGRADE:
            BagMgr::GetInstance()->ShowBuildingUpgradeDialog();
            return fire("EVENT_CLICK_BTN_BUILD_UPGRADE");
        case OTHERMENU_MAPSAVING:
            if (!hud::levelAllows(parameters::layoutLevel)) return;
            copies()->ShowTownCopyDialog(true);
            return GuideMgr::GetInstance()->ShowVersionIntoPage(13, false);
        case OTHERMENU_MALL:
            return _processPressMall();
        case OTHERMENU_HOMEPAGE:
            return openPage(1, 113);
        // OTHERMENU_MOVE never gets here from _onOtherMenuClick, which sends it to enterMoveMode.
        default:
            return;
    }
}

void MainUI::openPage(int webViewType, int questCondition) {
    // The type has to be set first, because ShowDialogToggle takes no argument that would tell it
    // which page is meant.
    WebViewMgr::GetInstance()->SetWebViewType(webViewType);
    WebViewMgr::GetInstance()->ShowDialogToggle();
    quests()->SendFinishCondRequest(questCondition);
}

// The menu needn't be closed, since the edit mode hides the whole HUD.
void MainUI::enterMoveMode() {
    // Both conditions must hold: no other operation is going on, and the press comes from the open
    // other menu.
    if (layers()->getOperationStatus() != OPERATION_NORMAL || !isOtherOpen_) return;
    EditorMgr::GetInstance()->changeOperation(OPERATION_EDIT_ITEM);
    fire("EVENT_CLICK_BTN_MOVE");
}

void MainUI::ShowMoveModeByOtherEvent() {
    // The menu has to be opened first, because enterMoveMode returns at once while isOtherOpen_ is
    // false.
    _onOther();
    _onOtherMenuClick(OTHERMENU_MOVE);
    EventDispacher::getInstance()->addEvent(this, &MainUI::_ShowMansionUpgradePage,
                                            "EVENT_CLICK_BTN_EDIT_BY_UPGRADE");
}

void MainUI::_ShowMansionUpgradePage(engine::Object*) {
    // The edit bar's bag ends the editing, too, and he goes on there.
    if (!BagMgr::GetInstance()->GetBagDialog()) townItems()->showMansionDialog();
    // The listener serves for one event only. If it stayed, the end of a later, ordinary edit
    // would bring up the mansion's dialog, too.
    EventDispacher::getInstance()->removeEvent(this, "EVENT_CLICK_BTN_EDIT_BY_UPGRADE");
}

// --- The mall's button.

void MainUI::_processPressMall() {
    constexpr int stillBuilding = 429;
    // The local name hides the function malls() from here on, even in its own initializer, hence
    // the leading :: in this method.
    const auto& malls = ::malls()->getOpenedMallVec();
    if (malls.empty()) {
        tellHowToOpenMall();
        return fire("NO_OPEN_MALL");
    }
    // Only a single mall is checked for building time left. With two or more, the player goes on
    // to entryMyMallByLastID whatever their state.
    if (malls.size() == 1 && malls.front().dwLeftBuildTime) {
        return showMallTip(malls.front().bMallID, gameText(stillBuilding));
    }
    fire("CLICK_MALL_BTN");
    if (malls.size() == 1) {
        ::malls()->fetchMyMallInfoRequest(malls.front().bMallID);
    } else {
        ::malls()->entryMyMallByLastID();
    }
}

void MainUI::tellHowToOpenMall() {
    // The requirements come from the row of mall 1, and without that row no tip appears. The text
    // has three lines: the level needed, the town's width needed, and text 432.
    const tagMall_Client* first = config<MallConfigData>().GetMallCfgByID(1);
    if (!first) return;
    constexpr int whereItStands = 432;
    showMallTip(1, engine::formatText("%s\n%s\n%s", {gameText(texts::mallOpensAtLevel, {first->bNeedLevel}),
                                                     gameText(texts::neededTownWidth, {first->dwNeedMapSize}),
                                                     gameText(whereItStands)}));
}

void MainUI::showMallTip(int mallId, std::string_view text) {
    MallEntryItemTxtTip* tip = MallEntryItemTxtTip::getInstance();
    if (!tip) return;
    tip->show(mallId, text);
    tip->setPositionByReferNode(btnMall);
    // The inverse of the scene layer's scale cancels its zoom: at a scale of 0.5 the tip gets 2,
    // at 2 it gets 0.5.
    tip->setScale(1 / layers()->getSceneLayer()->scaleX());
}
