/*
 * Creates the town's HUD, the clouds and the loading page, keeps them for the whole run, and
 * passes on to them what happens elsewhere in the game. Init has to come first, as it makes the
 * HUD and the clouds and subscribes to the events that later update them; many methods then use
 * both without a check. enter() and leave() show and hide the HUD, with hasEntered_ keeping them
 * in turn, while the super mayor's timer waits for the server's time. News about the player also
 * goes to the HUD of the mall or showroom if he is there.
 */
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/EventTypes.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/AdsModule/AdsMgr.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/ExchangeModule/ExchangeMgr.h"
#include "Classes/funcmodules/GuideModule/GuideMgr.h"
#include "Classes/funcmodules/GuildModule/GuildItemMgr.h"
#include "Classes/funcmodules/MainUIModule/CloudEffect.h"
#include "Classes/funcmodules/MainUIModule/DisPlayStandMainUI.h"
#include "Classes/funcmodules/MainUIModule/LoadingProgressLayer.h"
#include "Classes/funcmodules/MainUIModule/MainUI.h"
#include "Classes/funcmodules/MainUIModule/MenuEntry.h"
#include "Classes/funcmodules/MainUIModule/setting/SystemSettingDialog.h"
#include "Classes/funcmodules/MapItemModule/DropItem.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "Classes/funcmodules/TipModule/DefaultTip.h"
#include "Classes/funcmodules/TipModule/FloatTipDown.h"
#include "Classes/funcmodules/TipModule/FloatTipUp.h"
#include "Classes/funcmodules/TipModule/ProsperityTip.h"
#include "Classes/innergame/mall/MainUIModule/MallMainUIMgr.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"

namespace {

// The argument picks a field of MenuEntry that itself holds a function pointer. Entries may leave
// that field null, and they are skipped.
void callAll(void (*hud::MenuEntry::*function)()) {
    for (const hud::MenuEntry* entry : hud::MenuEntry::all())
        if (entry->*function) (entry->*function)();
}

}  // namespace

// Set by the constructor and read by getUI(), which can thus answer null before the manager
// exists, without creating it.
MainUIMgr* MainUIMgr::m_spMainUIMgr = nullptr;

MainUIMgr* MainUIMgr::getInstance() {
    return singleton<MainUIMgr>();
}

MainUIMgr::MainUIMgr() {
    m_spMainUIMgr = this;
}
// Defined here because the header only forward declares the classes its Refs hold. Their full
// definitions are included in this file.
MainUIMgr::~MainUIMgr() = default;

bool MainUIMgr::Init() {
    if (!ui_) ui_ = MainUI::create();
    if (!clouds_) clouds_ = CloudEffect::create();

    auto* const events = EventDispacher::getInstance();
    events->addEvent(this, &MainUIMgr::_onUpdateAttr, "roleAttrChange");
    events->addEvent(this, &MainUIMgr::_onDropItem, "dropMaterial");
    events->addEvent(this, &MainUIMgr::_onChangeVipLevel, "changeVipLevel");
    events->addEvent(this, &MainUIMgr::_onBtnGuildNew, "eventguildnotice");
    // The menu's features fetch their data after each login. ResetModuleData is the counterpart
    // that makes them forget it.
    events->addEvent(
        this, [](engine::Object*) { callAll(&hud::MenuEntry::fetch); }, "loginSuccess");
    events->addEvent(
        this, [this](engine::Object*) { ui_->updateTrafficInfo(); }, "newDay");
    return true;
}

bool MainUIMgr::ResetModuleData() {
    callAll(&hud::MenuEntry::forget);
    removeFloatTip();
    // The marks belong to the account that has logged out. The answers to the next login set most of them again.
    for (const auto type : {MAINUI_BUTTON_LOTTERY, MAINUI_BUTTON_GARAGE, MAINUI_BUTTON_SHOP})
        setNewVisible(type, false);
    // Unlike setNewVisible above, these calls use ui_ unchecked, so Init must have run before a
    // reset.
    ui_->setMarketNew(false);
    ui_->setBusinessNew(false);
    ui_->SetGuildNew(false);
    ui_->ShowRewardNewBtn(false);
    return true;
}

// --- Coming and going.

void MainUIMgr::enter() {
    // A second call while the HUD is up does nothing, and neither does a call outside the player's
    // own town.
    if (hasEntered_ || !isAtHome()) return;
    // The HUD is attached once and stays attached. leave() only hides it.
    if (!ui_->parent()) layers()->getMainUILayer()->addChild(ui_);

    // initUI() comes before getQuestUI(), whose result is used without a check.
    quests()->initUI();
    quests()->getQuestUI()->showTableView(true);

    // The contents are brought up to date before ShowUI, so that the HUD doesn't appear with old
    // values.
    ui_->updateImage();
    ui_->updateMainUI();
    ui_->updateVipLevel(player()->getCurVipLevel());
    ui_->ShowUI(true);
    hasEntered_ = true;
    // The guide comes last, so that the updates and ShowUI above can't bring back what it hides.
    GuideMgr::GetInstance()->hideOtherButtons();
}

void MainUIMgr::leave() {
    if (!hasEntered_) return;
    // Cleared before the parent is checked, so that enter() works again even if the HUD was
    // already off the stage.
    hasEntered_ = false;
    if (!ui_->parent()) return;
    ui_->ShowUI(false);
    quests()->getQuestUI()->showTableView(false);
    DefaultTip::getInstance()->close();
    ProsperityTip::getInstance()->close();
}

void MainUIMgr::enterSpeForSwitchScene() {
    // The listener is in place before the request goes out, so the answer can't be missed.
    EventDispacher::getInstance()->addEvent(this, &MainUIMgr::_updateServerTime, "systemtimecomplete");
    ads()->SendTimeSyncReq();
    ui_->showGuildBoardEffect(guildScene()->getBoardEffectTag());
}

void MainUIMgr::leaveForSceneSwitch() {
    // This has to run before leave(), which clears hasEntered_. In the other order it would return
    // here, with the timer running and the listener still subscribed.
    if (!hasEntered_) return;
    if (ui_->parent()) {
        ui_->closeTimerForSuperMayor();
        ui_->showGuildBoardEffect(false);
    }
    EventDispacher::getInstance()->removeEvent(this, "systemtimecomplete");
}

void MainUIMgr::_updateServerTime(engine::Object*) {
    // Decided only once the time has been synchronised, as the display counts the time that is
    // left.
    if (player()->isSuperMayor()) {
        ui_->openTimerForSuperMayor();
    } else {
        ui_->closeTimerForSuperMayor();
    }
}

// --- What changed.

void MainUIMgr::_onUpdateAttr(engine::Object*) {
    ui_->updateMainUI();
}

void MainUIMgr::_onChangeVipLevel(engine::Object* payload) {
    // A payload of another type, or none, leaves the level as it is. The HUD elsewhere is
    // refreshed in either case.
    if (auto* const level = dynamic_cast<EventTypes::EventNormalData*>(payload)) ui_->updateVipLevel(level->value);
    updateHudElsewhere();
}

void MainUIMgr::showNewFace() {
    // This method is static and may be called before there is a HUD, hence getUI() and the check.
    if (MainUI* const hud = getUI()) hud->updateImage();
    updateHudElsewhere();
}

// The malls and the player's showroom have HUDs of their own, which show him, too. One that isn't on the screen is
// brought up to date when he enters.
void MainUIMgr::updateHudElsewhere() {
    const SCENE_TYPE scene = SceneMgr::GetInstance()->getCurrentType();
    if (scene == SCENE_MALL) mallHud()->RefreshMallMainUI();
    if (scene != SCENE_DISPLAY_STAND) return;
    if (DisPlayStandMainUI* const hud = stands()->getMainUI()) hud->updataPlayerInfo();
}

void MainUIMgr::_onBtnGuildNew(engine::Object* payload) {
    auto* const isNew = dynamic_cast<EventTypes::EventNormalData*>(payload);
    if (isNew) ui_->SetGuildNew(isNew->value);
}

void MainUIMgr::_onDropItem(engine::Object* payload) {
    auto* const drop = dynamic_cast<DropItem*>(payload);
    // Drops are handled in the town scene only. The casts and checks come before anything is read
    // from the payload.
    if (!drop || SceneMgr::GetInstance()->getCurrentType() != SCENE_TOWN) return;
    const int id = drop->getItemID();
    drop->playArrival();
    // The storage's effect plays only in the player's own town, and only if this item flies to the
    // storage. The balloon with the number comes either way.
    if (isAtHome() && ui_->placeOfGain(id) == ui_->getStoragePos()) ui_->playShrinkEffect();
    ui_->floatTips(id, drop->getItemNum());
}

// --- Marks.

void MainUIMgr::setNewVisible(MAINUI_BUTTON_TYPE type, bool visible) {
    if (ui_) ui_->setNewVisible(type, visible);
}

void MainUIMgr::updateExchangeNew() {
    setNewVisible(MAINUI_BUTTON_EXCHANGE, exchange()->CheckHasNewByAll());
}

void MainUIMgr::SetMailNewVisible(bool visible) {
    ui_->SetMailNew(visible);
    // The mall's HUD has a mail mark of its own, which is set at once and not only when the player
    // enters.
    mallHud()->SetMallMainUIMailNew(visible);
}

void MainUIMgr::SetMessageBoardNewVisible(bool visible) {
    if (ui_) ui_->SetMessageBoardNew(visible);
    updateHudElsewhere();
}

// --- Settings, loading, clouds.

void MainUIMgr::showSettingDialog() {
    madeOnce(settings_)->show(true);
}

void MainUIMgr::ShowLoadingProgress(bool show) {
    if (!loading_) loading_ = LoadingProgressLayer::create();
    loading_->showLoadingProgress(show);
    // Loading page and clouds may overlap. Whichever comes second makes the page wait: here when
    // the clouds are already up, in PlayFirstHomeCloudEffect when the page is.
    if (show && clouds_ && clouds_->parent()) loading_->waitForAMoment();
}

bool MainUIMgr::isOnTheWay() const {
    return (loading_ && loading_->onStage()) || (clouds_ && clouds_->onStage());
}

void MainUIMgr::SetLoadingProgressPercent(float percent) {
    // A percentage that arrives before the page was first asked for is dropped.
    if (loading_) loading_->setPercent(percent);
}

void MainUIMgr::PlayFirstHomeCloudEffect() {
    if (!isAtHome()) return;
    clouds_->FirstHome();
    if (loading_ && loading_->parent()) loading_->waitForAMoment();
}

void MainUIMgr::PlayStartEnterFriendCloudEffect(bool goHome) {
    clouds_->StartEnterFriend(goHome);
}

void MainUIMgr::PlayEnterFriendComplete() {
    clouds_->EnterFriendComplete();
}

void MainUIMgr::PlayEnterDisplayStandCloudEffect(bool start) {
    if (start) {
        clouds_->StartEnterDisplayStand();
    } else {
        clouds_->EndEnterDisplayStand();
    }
}

void MainUIMgr::ClearCloudEffect() {
    clouds_->ClearEffect();
}

// --- Balloons.

void MainUIMgr::addFloatUp(FloatTipUp* tip) {
    // Both kinds of balloon go into the same collection, so removeFloatTip clears them together,
    // as ResetModuleData needs.
    floatTips_.add(tip);
}
void MainUIMgr::removeFloatUp(FloatTipUp* tip) {
    floatTips_.remove(tip);
}
void MainUIMgr::addFloatDown(FloatTipDown* tip) {
    floatTips_.add(tip);
}
void MainUIMgr::removeFloatDown(FloatTipDown* tip) {
    floatTips_.remove(tip);
}
void MainUIMgr::removeFloatTip() {
    floatTips_.removeAll();
}
