/*
 * Keeps what the shop's windows and the server's answers share: the queue of purchases, the
 * windows, the marks on new goods and the counts of limited goods. Other code reaches it through
 * shop(). ResetModuleData() empties what belongs to a player, and loggedIn() settles what a broken
 * connection left open before buying goes on.
 */
#include "Classes/funcmodules/ShopModule/ShopMgr.h"

#include <algorithm>

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/UIComponent/DeafSpot.h"
#include "Classes/framework/WindowWords.h"
#include "Classes/funcmodules/ContractModule/ContractMgr.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/ShopModule/PlantingGuide.h"
#include "Classes/funcmodules/ShopModule/PurchaseChoice.h"
#include "Classes/funcmodules/ShopModule/ShopHandler.h"
#include "Classes/funcmodules/ShopModule/UI/AvatarOperateDialog.h"
#include "Classes/funcmodules/ShopModule/UI/ShopBreatheEffect.h"
#include "Classes/funcmodules/ShopModule/UI/ShopDialog.h"
#include "Classes/funcmodules/ShopModule/item/ShopUpgradeBuindingTip.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "data/tables/ShopConfigData.h"
#include "engine/core/Director.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"

namespace {

// The word carries the main class as text. atoi gives 0 for text that is no number, and the dialog
// then chooses the class itself.
const WindowWords words{{"shop", [](const std::string& mainClass) {
                             shop()->ShowDialogToggle(true, std::atoi(mainClass.c_str()), 0, 0);
                         }}};

}  // namespace

ShopMgr* ShopMgr::GetInstance() {
    return singleton<ShopMgr>();
}

ShopMgr::ShopMgr() : handler_(std::make_unique<ShopHandler>()) {}
// Defined here because unique_ptr needs the full ShopHandler to delete it, and the header only
// declares that class.
ShopMgr::~ShopMgr() = default;

bool ShopMgr::Init() {
    EventDispacher::getInstance()->addEvent(this, &ShopMgr::loggedIn, "loginSuccess");
    return IModuleMgr::Init();
}

bool ShopMgr::Finalize() {
    dialog_ = nullptr;
    return IModuleMgr::Finalize();
}

bool ShopMgr::ResetModuleData() {
    handler_->ClearBuyMsgList();
    newParts_.clear();
    giftsBought_.clear();
    purchases_.clear();
    // Without this the next login would take the former player's background for a lost one.
    wantedScenery_ = lostScenery_ = 0;
    PlantingGuide::GetInstance()->stop();
    return true;
}

// Whether a purchase that was under way has reached the server is seen by what the player owns now.
void ShopMgr::loggedIn(engine::Object*) {
    // Must be read before continueBuying() below, which drops this purchase from the queue.
    if (const int lost = handler_->underWay()) {
        contracts()->purchaseRefused();
        const auto* const good = config<ShopConfigData>().getShopConfigByCommodityID(lost);
        if (good && good->iKind == SHOP_KIND_BACKGROUND) wantedScenery_ = good->iGoodsID;
    }
    // The connection may have broken once more before that was known.
    if (const int wanted = std::exchange(wantedScenery_, 0)) lostScenery_ = wanted;
    FetchGotBackgrList();
    handler_->continueBuying();
}

// --- Windows.

ShopDialog* ShopMgr::getShopDialog() {
    return madeOnce(dialog_);
}

void ShopMgr::ShowDialogToggle(bool show, int menu, int subMenu, int buildingId) {
    getShopDialog()->showDialog(show, menu, subMenu, buildingId);
}

ShopBreatheEffect* ShopMgr::GetShopBreatheEffect() {
    // The reference kept here holds the mark while it hangs in no list, so it can be removed and
    // added again.
    if (!breathe_) breathe_ = ShopBreatheEffect::create();
    return breathe_;
}

void ShopMgr::ShowAvatarOperateDialog(const FashionData& outfit) {
    madeOnce(outfitDialog_)->showDialog(outfit);
}

void ShopMgr::ShowUpgradeBuildingTip(bool show, engine::Point point, int buildingId) {
    // The old tip goes in either case, so there is at most one; with `show` false the point and
    // the building don't matter.
    if (upgradeTip_) upgradeTip_->removeFromParent();
    upgradeTip_ = nullptr;
    if (!show) return;
    DeafSpot::allUnderFinger();
    upgradeTip_ = ShopUpgradeBuindingTip::create();
    layers()->getTipLayer()->addChild(upgradeTip_);
    constexpr float toTheEdge = 160;  // half its width, and a margin
    const float right = engine::Director::get().winSize().width - toTheEdge;
    // On a screen 1136 wide the tip's x stays within 160 and 976, so a finger at 1100 gives 976.
    // The screen must be at least 320 wide, as clamp needs its lower bound not to exceed the
    // upper.
    upgradeTip_->setPosition({std::clamp(point.x, toTheEdge, right), point.y});
    upgradeTip_->PlayPreview(buildingId);
}

void ShopMgr::showNumberSelectDialog(const PelkoProtocol::AcceInfo& commodity) {
    NumberSelectDialog::choose(purchaseChoice(commodity));
}

void ShopMgr::showGiftDropDialog(int giftId) {
    storage()->showGiftDropDialog(giftId);
}

void ShopMgr::PlantingGuideForNewPlayer(int buildingMainClass) {
    PlantingGuide::GetInstance()->start(buildingMainClass);
}

// --- Marks on what is new.

void ShopMgr::setNewVisible(int mainClass, int subClass, bool isNew) {
    // Creates an empty list for a class not seen before, which is why the questions below look for
    // entries and not just for the class.
    std::vector<int>& parts = newParts_[mainClass];
    const auto known = std::ranges::find(parts, subClass);
    if (!isNew && known != parts.end()) parts.erase(known);
    // A part is listed once at most, and part 0, which stands for a class without parts, is never
    // marked.
    if (isNew && known == parts.end() && subClass >= 1) parts.push_back(subClass);
    MainUIMgr::getInstance()->setNewVisible(MAINUI_BUTTON_SHOP, isExistShopNewRemind());
}

bool ShopMgr::isExistShopNewRemind() const {
    return std::ranges::any_of(newParts_, [](const auto& entry) { return !entry.second.empty(); });
}

bool ShopMgr::isExistMainClassRemind(int mainClass) const {
    const auto parts = newParts_.find(mainClass);
    return parts != newParts_.end() && !parts->second.empty();
}

bool ShopMgr::isExistSubClassRemind(int subClass) const {
    return std::ranges::any_of(newParts_,
                               [=](const auto& entry) { return std::ranges::count(entry.second, subClass) > 0; });
}
