#include "Classes/innergame/mall/MainUIModule/MallMainUIMgr.h"

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/EventTypes.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/funcmodules/GuildModule/GuildItemMgr.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "Classes/innergame/mall/MainUIModule/mallBranch/MallBranchDialog.h"
#include "Classes/innergame/mall/MapItemModule/MallMapItemMgr.h"
#include "Classes/innergame/mall/StorageModule/MallStorageMgr.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"
#include "engine/device/Settings.h"

namespace {

constexpr const char* speedKey = "MALLSPEED";

// Whether the player has been told of the malls' bosses. The town's entrances show the same.
enum ChallengeNews { notYet = 0, offered = 1, seen = 2 };
std::string challengeKey() {
    return DataManager::getInstance()->openId + "mallBossChallenge";
}
void setChallengeNews(ChallengeNews news) {
    engine::Settings::get().setInteger(challengeKey(), news);
    engine::Settings::get().flush();
}

}  // namespace

MallMainUIMgr* MallMainUIMgr::GetInstance() {
    return singleton<MallMainUIMgr>();
}
MallMainUIMgr::MallMainUIMgr() = default;
MallMainUIMgr::~MallMainUIMgr() = default;

bool MallMainUIMgr::Init() {
    auto* const events = EventDispacher::getInstance();
    events->addEvent(this, &MallMainUIMgr::greetingStarted, "EVENT_MALL_GREET_START");
    events->addEvent(this, &MallMainUIMgr::greetingEnded, "EVENT_MALL_GREET_END");
    events->addEvent(this, &MallMainUIMgr::RefreshMallMainUI, "EVENT_MALL_COMMON_VALUE_CHANGE");
    events->addEvent(this, &MallMainUIMgr::RefreshMallMainUI, "EVENT_ONE_MALL_BASE_VALUE_CHANGE");
    speed_ = engine::Settings::get().getInteger(speedKey) ? MALL_SPEED_FAST : MALL_SPEED_NORMAL;
    return IModuleMgr::Init();
}

bool MallMainUIMgr::ResetModuleData() {
    if (ui_) ui_->removeGreetCountTimer();
    isGreeting_ = false;
    return true;
}

MallMainUI* MallMainUIMgr::GetMallMainUI() {
    if (!ui_) ui_ = MallMainUI::create();
    return ui_;
}

void MallMainUIMgr::ShowUI(bool show) {
    if (!show) {
        // The count-down to a service ends when the player edits or leaves the mall.
        if (ui_) ui_->removeGreetCountTimer();
        if (std::exchange(isShown_, false)) ui_->ShowMallMainUI(false);
        return;
    }
    MallMainUI* const ui = GetMallMainUI();
    // An answer about something else may lead here during a service, which has to keep its buttons and stars.
    const bool isServing = MallMapItemMgr::getInstance()->isInService();
    if (!isServing) ui->resetGreetBtns();
    if (isShown_ || !isAtHome()) {
        ui->UpdateMallMainUI(true);
        if (!isServing) clearStars();
        return;
    }
    if (!ui->parent()) layers()->getMallMainUILayer()->addChild(ui);
    ui->UpdateMallMainUI(false);
    ui->ShowMallMainUI(true);
    isShown_ = true;
}

void MallMainUIMgr::entry() {
    if (!isShown_) return;
    ui_->closeSubMenu();  // it may have been open when the player left the mall
    ui_->showGuildBoardEffect(guildScene()->getBoardEffectTag());
    clearStars();
}

void MallMainUIMgr::leave() {
    isGreeting_ = false;  // a service ends with its scene
    if (!isShown_) return;
    ui_->removeGreetCountTimer();
    ui_->showGuildBoardEffect(false);
    clearStars();
}

void MallMainUIMgr::showGuildBoardEffect(bool shines) {
    if (ui_) ui_->showGuildBoardEffect(shines);
}

void MallMainUIMgr::clearStars() {
    ui_->getStarHolder()->removeAllChildren();
}

// --- Marks and numbers.

void MallMainUIMgr::SetMallMainUIMailNew(bool isNew) {
    if (isShown_) ui_->SetMallMailNew(isNew);
}
void MallMainUIMgr::SetMallMainUIGuildMsgNew(bool isNew) {
    if (isShown_) ui_->SetGuildMessageNew(isNew);
}

bool MallMainUIMgr::hasChallenges() const {
    constexpr int levelOfBosses = 280;
    return MallDataMgr::getInstance()->getMallData()->getMyMallLevel() >= gameParameter(levelOfBosses);
}

bool MallMainUIMgr::isChallengeNew() {
    const int news = engine::Settings::get().getInteger(challengeKey());
    if (news != notYet || !hasChallenges()) return news == offered;
    setChallengeNews(offered);
    return true;
}

void MallMainUIMgr::challengeSeen() {
    if (engine::Settings::get().getInteger(challengeKey()) != seen) setChallengeNews(seen);
}

void MallMainUIMgr::updateCutomerUI() {
    if (isShown_) ui_->updateCutomerUI();
}

void MallMainUIMgr::RefreshMallMainUI(engine::Object*) {
    if (isShown_) ui_->UpdateMallMainUI(true);
}

// --- Greeting.

void MallMainUIMgr::startGreetCount() {
    if (isShown_) ui_->startGreetCount();
}

void MallMainUIMgr::setAcceGreet(MALL_ANI_SPEED speed) {
    speed_ = speed;
    engine::Settings::get().setInteger(speedKey, speed != MALL_SPEED_NORMAL);
}

void MallMainUIMgr::greetingStarted(engine::Object*) {
    isGreeting_ = true;
    if (isShown_) ui_->closeSubMenu();  // nothing in it can be used during a service
    updateCutomerUI();
}

// If the player has chosen so, the next service follows by itself once everybody went
// home content and no goods are missing.
void MallMainUIMgr::greetingEnded(engine::Object* payload) {
    const auto* allContent = dynamic_cast<EventTypes::EventNormalData*>(payload);
    if (!allContent) return;
    const bool mayGoOn =
        allContent->value && continues_ && isShown_ && !malls()->getCustomerInfo().dwLeastWelCustomerTime;
    // After a fast service the shelves still show the goods that it has sold, so they may look full.
    const bool isFull =
        speed_ == MALL_SPEED_FAST && MallMapItemMgr::getInstance()->getNeedsGoodsNumForShelf().empty();
    if (mayGoOn && (isFull || MallStorageMgr::GetInstance()->canSupply())) return ui_->startGreetCount();
    isGreeting_ = false;
    if (ui_) ui_->setContinueBtn(false);
    updateCutomerUI();
}

// --- Windows.

void MallMainUIMgr::showBranchDialog() {
    madeOnce(branches_)->show(true);
}
void MallMainUIMgr::closeBranchDialog() {
    if (auto* branches = whileOpen(branches_)) branches->show(false);
}
