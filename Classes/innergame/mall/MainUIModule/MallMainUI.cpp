/*
 * Runs the HUD of the player's own mall, keeping its values, marks and greeting controls in step
 * with the data. UpdateMallMainUI refreshes everything, while events refresh single parts. The
 * greeting flag and the speed live in mallHud(), where this layer both writes and reads them. A
 * count-down goes from startGreetCount through count to startServiceCustomers; countDown_ is
 * nonzero just while it runs, and updateCutomerUI then hides the start button.
 */
#include "Classes/innergame/mall/MainUIModule/MallMainUI.h"

#include "Classes/framework/Escape.h"
#include "Classes/framework/util/AnimationUtil.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/MailModule/MailMgr.h"
#include "Classes/funcmodules/MainUIModule/MenuTray.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "Classes/innergame/mall/MainUIModule/MallMainUIMgr.h"
#include "Classes/innergame/mall/MainUIModule/UI/MallMoneyUI.h"
#include "Classes/innergame/mall/MapItemModule/MallMapItemMgr.h"
#include "Classes/innergame/mall/ShelfUpgradeModule/ShelfUpgradeMgr.h"
#include "Classes/innergame/mall/ShopModule/MallShopMgr.h"
#include "data/ParameterNumbers.h"
#include "data/player/DataManager.h"
#include "data/tables/MallConfigData.h"
#include "engine/core/Director.h"
#include "engine/core/Events.h"

namespace {

int mallLevel() {
    return MallDataMgr::getInstance()->getMallData()->getMyMallLevel();
}
const PelkoProtocol::MallOneBaseInfo* shownMall() {
    return malls()->getMallData()->getMyMallBaseInfoByID(malls()->getCurMallID());
}

// How far a value is on the way to the next level, in per cent; `without` when there is no next level.
float share(int value, int needed, float without) {
    // 50 of 200 gives 25. The result has no upper limit here: 250 of 200 gives 125.
    return needed > 0 ? static_cast<float>(value) * 100 / static_cast<float>(needed) : without;
}

}  // namespace

MallMainUI::MallMainUI() = default;
MallMainUI::~MallMainUI() = default;

bool MallMainUI::init() {
    if (!HudLayer::init()) return false;
    leaveWithEscape(this, [this] {
        // Read before closeSubMenu clears it, so that the return value tells whether there was a
        // menu to close.
        const bool isOpen = isSubMenuOpen_;
        closeSubMenu();
        return isOpen;
    });
    expBar_ = engine::ProgressBar::replace(expBarBar);
    prestigeBar_ = engine::ProgressBar::replace(pestigeBarBar);
    expBarIcon->setZ(1);
    money_ = MallMoneyUI::create();
    resetGreetBtns();
    auto* const events = EventDispacher::getInstance();
    events->addEvent(this, &MallMainUI::_updateBtnVisible, "EVENT_MALL_PRESTIGE_LEVEL_CHANGE");
    events->addEvent(this, &MallMainUI::updateQueueNum, "EVENT_MALL_QUEUE_NUM_CHANGED");
    return true;
}

void MallMainUI::registerWithTouchDispatcher() {
    engine::TouchDispatcher::get().add(this, this, 2, false);
}

void MallMainUI::ShowMallMainUI(bool show) {
    setVisible(show);
    // Cleared directly and not through closeSubMenu, so the sub-menu's closing timeline doesn't
    // run on the same root as the HUD's own.
    isSubMenuOpen_ = false;
    root()->run(show ? "UI in Timeline" : "UI out Timeline");
    for (const char* event : {"eventMallStorageNotify", "EventMallLoadMapItemComplete"}) {
        // Removing first keeps a repeated show from registering the handler twice. While hidden,
        // the HUD doesn't listen to these two events.
        EventDispacher::getInstance()->removeEvent(this, event);
        if (show) EventDispacher::getInstance()->addEvent(this, &MallMainUI::updateGoodsLack, event);
    }
}

// --- Refreshing.

void MallMainUI::UpdateMallMainUI(bool isOnScreen) {
    if (!isOnScreen) {
        // None of the updates below sets these three marks, so they are cleared here.
        for (engine::Node* mark : {iconShopNew.get(), iconOtherNew.get(), iconPackageNew.get()})
            mark->setVisible(false);
    }
    face_.show(UserData::g_UserId, {.head = avatarHolder, .vipFrame = vipShellHolder});
    updateGoodsLack(nullptr);
    iconActivityNew->setVisible(mallHud()->getActivityNewFlag());
    updateValues();
    updateMarks();
    _updateBtnVisible(nullptr);
    _placeSubMenuBottons();
    updateCutomerUI();
    updateQueueNum(nullptr);
    money_->showUI(baseValueHolder);
    updateView();
}

void MallMainUI::updateValues() {
    const auto& table = config<MallConfigData>();
    const int experience = malls()->getMallData()->getMyMallExp();
    const auto* level = table.GetMallLevelCfgByLevel(mallLevel());
    hud::writeNumber(tfLevel.get(), mallLevel());
    // 150 of 200 gives 75, which puts the icon at x = 180 on a holder 240 wide. A missing row
    // gives an empty bar, and the clamp keeps the icon within the holder.
    const float filled = std::clamp(share(experience, level ? level->dwNeedExp : 0, 0), 0.f, 100.f);
    expBar_->setPercentage(filled);
    expBarIcon->setPosition({filled * expBarHolder->contentSize().width / 100, expBarIcon->position().y});

    const auto* mall = shownMall();
    // Level and experience belong to the player and are already written; what follows needs the
    // entry of the shown mall.
    if (!mall) return;
    hud::writeNumber(tfPresLevel.get(), mall->bPrestigeLevel);
    hud::writeNumber(tfPrestige.get(), mall->iPrestigeExp);
    hud::writeNumber(tfLux.get(), mall->iCurrentLuxury);
    hud::writeNumber(tfLuxLevel.get(), mall->iHistoryMaxLuxuryLevel);
    const auto* prestige = table.GetMallPrestigeCfg(mall->bMallID, mall->bPrestigeLevel);
    // Unlike the experience bar, this one is full when there is no requirement left to reach.
    prestigeBar_->setPercentage(share(mall->iPrestigeExp, prestige ? prestige->dwNeedPrestige : 0, 100));
}

void MallMainUI::updateMarks() {
    iconMessageNew->setVisible(player()->getMessageBoardNew());
    SetMallMailNew(mails()->GetMailNum() > 0);
    SetGuildMessageNew(guildData()->GetGuildBoardNew());
    iconChallengeNew->setVisible(mallHud()->isChallengeNew());
}

void MallMainUI::updateGoodsLack(engine::Object*) {
    iconGoodsLack->setVisible(mallShop()->IsLackMainClassGoods());
}

void MallMainUI::_updateBtnVisible(engine::Object*) {
    constexpr int introduction = 286, photos = 50;
    newGuideGroup->setVisible(mallLevel() <= 1 && gameParameter(introduction) == 1);
    challengeGroup->setVisible(mallHud()->hasChallenges());
    boardGroup->setVisible(gameParameter(parameters::guilds) == 1);
    photo->setVisible(gameParameter(photos) == 1);
}

void MallMainUI::_placeSubMenuBottons() {
    hud::placeEntries(subMenuBg, {activity, move, storageGroup, option, photo, package},
                      {this, &MallMainUI::closeSubMenu});
}

void MallMainUI::updateView() {
    const bool isFlat = MallMapItemMgr::getInstance()->GetIsFlat();
    // The visible button leads to the other view: in the flat view it is btnNormal, whose press
    // calls switchView(false).
    btnFlat->setVisible(!isFlat);
    btnNormal->setVisible(isFlat);
}

void MallMainUI::updateQueueNum(engine::Object*) {
    hud::write(tfUpdateQueue.get(),
               engine::formatText("%d/%d", {upgrades()->getBusyQueueNum(), upgrades()->getOpenQueueNum()}));
}

void MallMainUI::showGuildBoardEffect(bool shines) {
    // The old sprite goes first, so repeated calls don't pile up effects.
    if (boardEffect_) boardEffect_->removeFromParent();
    boardEffect_ = nullptr;
    if (!shines) return;
    engine::Action* const rays =
        AnimationUtil::getAnimate("aniCloseActionTip_AniConfig.plist", "aniCloseActionTip", engine::forEver);
    // boardEffect_ stays null here, which _onBoard takes to mean that nothing shines.
    if (!rays) return;
    boardEffect_ = engine::Sprite::create();
    boardEffect_->setPosition({45, 45});
    boardEffect_->runAction(rays);
    boardGroup->addChild(boardEffect_, -1);
}

// --- Greeting customers.

void MallMainUI::updateCutomerUI() {
    const PelkoProtocol::MallCustomerInfo& customers = malls()->getCustomerInfo();
    hud::write(tfCustomerNum.get(),
               engine::formatText("%d/%d", {customers.iNowCustomerCount, customers.iMaxCustomerCount}));
    const uint32_t rest = customers.dwLeastWelCustomerTime;
    // Either the remaining time or the start button is visible, depending on rest; a running
    // count-down hides both.
    timeGroup->setVisible(rest && !countDown_);
    tfTime->setText(PelkoUtil::toHHMMSS(rest));
    if (!rest) tipCDInfo->setVisible(false);
    btnStart->setVisible(!rest && !countDown_);
    btnStart->setEnabled(!mallHud()->getIsGreeting());
}

void MallMainUI::resetGreetBtns() {
    removeGreetCountTimer();
    setContinueBtn(false);
    _setAcceBtn(mallHud()->getAcceGreet());
    // Needed even after removeGreetCountTimer, which clears the flag only if a count-down was
    // running. updateCutomerUI comes last because it reads both the flag and countDown_.
    mallHud()->setIsGreeting(false);
    tipCDInfo->setVisible(false);
    updateCutomerUI();
}

void MallMainUI::setContinueBtn(bool goesOn) {
    mallHud()->setContinueGreet(goesOn);
    btnMultiGreet->setVisible(goesOn);
    btnSingleGreet->setVisible(!goesOn);
}

void MallMainUI::_setAcceBtn(int speed) {
    mallHud()->setAcceGreet(static_cast<MALL_ANI_SPEED>(speed));
    // _onSpeed passes only the normal and fast speeds, so 0 can come only from the value kept in
    // mallHud().
    iconSpeed1->setVisible(speed == 0);
    iconSpeed2->setVisible(speed == MALL_SPEED_NORMAL);
    iconSpeed3->setVisible(speed == MALL_SPEED_FAST);
}

void MallMainUI::startGreetCount() {
    constexpr int seconds = 3;
    // Must come before setIsGreeting(true): if a count-down is running, stopping it clears that
    // flag.
    removeGreetCountTimer();
    mallHud()->setIsGreeting(true);
    countDown_ = seconds;
    countTimer_.every(1000, {this, &MallMainUI::count});
    countDownGroup->setVisible(true);
    hud::writeNumber(tfCountDown.get(), countDown_);
    updateCutomerUI();
}

void MallMainUI::count() {
    // The label shows 3 at once, 2 after one second and 1 after two; the third tick falls through
    // and starts the service.
    if (countDown_ > 1) return hud::writeNumber(tfCountDown.get(), --countDown_);
    // Until the server lets the customers in, the mall doesn't count as greeting: should it
    // refuse, the button is there again.
    removeGreetCountTimer();
    updateCutomerUI();
    MallMapItemMgr::getInstance()->startServiceCustomers(false);
}

void MallMainUI::removeGreetCountTimer() {
    // The flag is cleared only if a count-down was running, so stopping an idle timer doesn't end
    // a service under way.
    if (std::exchange(countDown_, 0)) mallHud()->setIsGreeting(false);
    countTimer_.stop();
    countDownGroup->setVisible(false);
}

// --- For the tutorial.

engine::Point MallMainUI::getMeetGuestBtnPos() {
    if (!hud::isShown(btnStart)) return {};
    // Takes the middle of the button across, but a fixed height.
    return {btnStart->toWorld(engine::Point{btnStart->contentSize().width / 2, 0}).x, 27};
}
engine::Point MallMainUI::getRestockBtnPos() {
    // Measured from the right edge: a window 960 wide gives x = 915.
    return {engine::Director::get().winSize().width - 45, hud::placeOf(btnShortcut).y};
}
engine::Point MallMainUI::getShopBtnPos() {
    return {engine::Director::get().winSize().width - 135, 45};
}
