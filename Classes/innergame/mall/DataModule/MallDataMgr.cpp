/*
 * Keeps the player's mall and boss data and takes him into a mall, his own or a friend's. A
 * request goes out, its answer returns through `entered` or `visits`, and both paths meet in
 * `show`, which records the mall to display before it switches the scene, because `onEnter` builds
 * the map from that record. An own mall whose details are stored already is shown without asking
 * the server. Beside this, two countdowns run on the customer info, one until customers are
 * fetched and one for the greeting.
 */
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"

#include "Classes/framework/Requests.h"
#include "Classes/framework/SoundManager.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/MapItemModule/DropController.h"
#include "Classes/funcmodules/MapItemModule/MallEntryItemMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/innergame/mall/CustomerModule/MallCustomerMgr.h"
#include "Classes/innergame/mall/EditorModule/MallEditorMgr.h"
#include "Classes/innergame/mall/FriendsModule/MallFriendsMgr.h"
#include "Classes/innergame/mall/GuildBossModule/MallGuildBossMgr.h"
#include "Classes/innergame/mall/MainUIModule/MallMainUIMgr.h"
#include "Classes/innergame/mall/MainUIModule/UI/MallCustomerTip.h"
#include "Classes/innergame/mall/MallMessages.records.h"
#include "Classes/innergame/mall/MapItemModule/MallMapItemMgr.h"
#include "Classes/innergame/mall/MapModule/MallMapMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/MallConfigData.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"

using namespace PelkoProtocol;

namespace {

constexpr int textNoMall = 437, textNotBuilt = 438;

}  // namespace

MallDataMgr* MallDataMgr::getInstance() {
    return singleton<MallDataMgr>();
}
// Each countdown names the field of `customers_` that it lowers and the method called after every
// second, so `start` and `tick` serve both.
MallDataMgr::MallDataMgr()
    : untilCustomers_{.seconds = &MallCustomerInfo::dwLeastUpdateTime, .each = &MallDataMgr::customersCome},
      untilGreeting_{.seconds = &MallCustomerInfo::dwLeastWelCustomerTime, .each = &MallDataMgr::greetingComes} {}
MallDataMgr::~MallDataMgr() = default;

bool MallDataMgr::Init() {
    // The malls stored for the login before must go, or `fetchMyMallInfoRequest` would show one of
    // them without asking the server.
    const auto loggedIn = [this](engine::Object*) {
        data_.clearData();
        refused();  // what he asked for before will never be answered
    };
    EventDispacher::getInstance()->addEvent(this, loggedIn, "loginSuccess");
    return IModuleMgr::Init();
}

bool MallDataMgr::ResetModuleData() {
    data_ = {};
    bosses_.clearAllBossData();
    shownMall_ = shownExpandOrder_ = shownPrestigeLevel_ = 0;
    fetchesBossesAfterEntry_ = false;
    // Empty info has 0 seconds in both fields, so `start` stops both timers and sets neither going
    // again.
    updateCurCustomerInfo({});
    return true;
}

// The table sets the number of rows. With 5 malls in it and a player who has malls 1 and 2, the
// second still under construction, the rows are 1 built, then 2, 3, 4 and 5 not built. The
// fallback ID `i + 1` relies on the player's malls being listed in order of ID without gaps.
std::vector<OneMallBossBaseInfo> MallDataMgr::getMallBossShopListInfo() {
    std::vector<OneMallBossBaseInfo> rows;
    const auto& malls = data_.getVecMallBuildingInfo();
    for (size_t i = 0; i < static_cast<size_t>(config<MallConfigData>().getMallCfgNum()); ++i) {
        const bool isThere = i < malls.size();
        rows.push_back(
            {isThere ? malls[i].bMallID : static_cast<uint8_t>(i + 1), isThere && !malls[i].dwLeftBuildTime});
    }
    return rows;
}

// --- Entering, visiting, opening.

void MallDataMgr::fetchMallBuildingInfoRequest() {
    ask<Mall_Request>(MALL_FETCH_LIST);
}

void MallDataMgr::fetchMyMallInfoRequest(uint8_t mallId) {
    // Details stay stored after the first entry, so coming back needs no request and no waiting.
    if (const MallInfo* known = data_.getMyMallInfoByID(mallId))
        return showMine(mallId, known->expandOrder, known->base.bPrestigeLevel);
    if (!data_.isOpen(mallId)) {
        // No request is sent from here, so no refusal will come from the server to do this.
        refused();
        // `entryMyMallByLastID` may pass 0. With ID 0 and no opened mall the player hears that he
        // has none; with ID 3 not open, or 0 while he does have a mall, that it isn't built.
        return tell(!mallId && !data_.getOpenedMallNum() ? textNoMall : textNotBuilt);
    }
    askAndWait<Mall_Request>(MALL_ENTER, [=](auto& request) { request.stParam.stMallFetchReq.bMallID = mallId; });
}

// The player doesn't get into the mall, so what was to happen there is forgotten.
void MallDataMgr::refused() {
    MallGuildBossMgr::GetInstance()->setIsGuildBoss(false);
    fetchesBossesAfterEntry_ = false;
}

void MallDataMgr::fetchVisitorMallInfoRequest(uint64_t uid, uint8_t mallId) {
    askAndWait<Mall_Request>(
        MALL_VISIT, [=](auto& request) { request.stParam.stMallVisitReq = {.ullUid = uid, .bMallID = mallId}; });
}

void MallDataMgr::sendOpenMallReq(uint8_t mallId) {
    askAndWait<Mall_Request>(MALL_OPEN, [=](auto& request) { request.stParam.bOpenMallReq = mallId; });
}

void MallDataMgr::updateOneMallAfterQuickBuild(int mallId) {
    MallEntryItemMgr::getInstance()->updateOneMallAfterQuickBuild(static_cast<uint8_t>(mallId));
}

void MallDataMgr::entered(const MallFetchRsp& answer, bool isHere) {
    const Mall& mall = answer.stMall;
    // Without a mall ID the answer holds no mall, and what is stored stays untouched.
    if (!mall.stMallOneBaseInfo.bMallID) return;
    data_.updateMallCommValue(answer.stMallBaseInfo);
    data_.updateMyMallInfo(mall);
    // The mall was stored above all the same, so the next entry can use it; only the plans tied to
    // this entry are dropped.
    if (!isHere) return refused();  // the player has gone elsewhere meanwhile
    showMine(mall.stMallOneBaseInfo.bMallID, mall.bExpandOrder, mall.stMallOneBaseInfo.bPrestigeLevel);
}

void MallDataMgr::showMine(int mallId, int expandOrder, int prestigeLevel) {
    // Kept apart from `shownMall_`, which a visit to a friend overwrites. The way back and the
    // customer requests need the player's own mall.
    data_.setLastMyMallID(mallId);
    show(UserData::g_UserId, mallId, expandOrder, prestigeLevel);
    // Reads and clears the flag in one step, so one call of `fetchBossesAfterEntry` leads to one
    // fetch and later entries open no boss window.
    if (std::exchange(fetchesBossesAfterEntry_, false)) fetchMallBossInfoReq();
}

void MallDataMgr::visits(const MallVisitRsp& answer) {
    const Mall& mall = answer.stMall;
    if (!mall.stMallOneBaseInfo.bMallID) return;
    // The uid and the friend's mall must be in place before `show`, which may run `onEnter` at
    // once, and that reads the mall back from `friends`.
    visitedUid_ = answer.ullUid;
    auto* const friends = MallFriendsMgr::GetInstance();
    friends->setOtherMallList(answer.stMallList);
    friends->updateCurrentMallInfo(mall);
    show(answer.ullUid, mall.stMallOneBaseInfo.bMallID, mall.bExpandOrder, mall.stMallOneBaseInfo.bPrestigeLevel);
}

void MallDataMgr::show(uint64_t owner, int mallId, int expandOrder, int prestigeLevel) {
    auto* const scenes = SceneMgr::GetInstance();
    // The town's items are taken away while the town is still the current scene.
    if (scenes->getCurrentType() == SCENE_TOWN) {
        townItems()->RemoveAllMapItemEvent();
        townItems()->removeAllItems();
    }
    // All that `onEnter` needs has to be set before the switch below, since it runs either from
    // the new scene or right here.
    shownMall_ = static_cast<uint8_t>(mallId);
    shownExpandOrder_ = static_cast<uint8_t>(expandOrder);
    shownPrestigeLevel_ = static_cast<uint8_t>(prestigeLevel);
    dataManager()->setCurrentUid(owner);
    // The player is in the mall scene already. Otherwise the scene calls `onEnter` when it opens.
    if (!scenes->SwitchScene(SCENE_MALL)) onEnter();
}

void MallDataMgr::onEnter() {
    auto* const items = MallMapItemMgr::getInstance();
    auto* const friends = MallFriendsMgr::GetInstance();
    auto* const sounds = SoundManager::GetInstance();
    // What belonged to the mall before is cleared first, because the same scene may stay open from
    // one mall to the next.
    items->clearMapData();
    DropController::getInstance()->clearDropItems();
    mallHud()->setIsGreeting(false);  // the customers have gone with the mall before
    mallMap()->Enter();
    mallMap()->initMapData(shownMall_, shownExpandOrder_);
    sounds->PlayEffect("sound/dingdong.mp3");
    if (isAtHome()) {
        items->initMapData(data_.getMyMallInfoByID(shownMall_));
        fire("EVENT_FETCH_MALL");
        MallEditorMgr::GetInstance()->SwitchMallState(OPERATION_MALL);
        friends->ShowMallFriendUI(false);
        sounds->PlayBackground("sound/MyMall.mp3");
        fire("EVENT_ENTER_MY_MALL");
    } else {
        items->initMapData(&friends->GetCurrentMallInfo());
        fire("EVENT_VISITOR_MALL_FRIEND_SUCCESS");
        MallEditorMgr::GetInstance()->SwitchMallState(OPERATION_MALL);
        // Must follow `SwitchMallState`, which shows the player's own HUD for `OPERATION_MALL`.
        // The other way round, that HUD would stay up beside the friend's.
        mallHud()->ShowUI(false);
        friends->ShowMallFriendUI(true);
        sounds->PlayBackground("sound/FriendMall.mp3");
    }
}

void MallDataMgr::hasList(const MallList& malls, bool isHere) {
    data_.setMallLevelMySelf(malls.bMallLevel);
    data_.setVecMallBuildingInfo(malls);
    if (isHere) MallEntryItemMgr::getInstance()->setMyMallItemsData();
}

void MallDataMgr::opened(const SimpleMall& mall, bool isHere) {
    data_.updateOneMallAfterOpen(mall);
    // The new mall is stored by now; only the dialog and the entry items depend on the player
    // still being there.
    if (!isHere) return;
    MallEntryItemMgr::getInstance()->showMallOpenDialog(mall.bMallID);
    MallEntryItemMgr::getInstance()->setMyMallItemsData();
}

int MallDataMgr::getCurMallPrestigeLevel() {
    // For an own mall the stored level is preferred, as notices from the server update it after
    // entry. The ID alone doesn't tell whose mall it is: in a friend's mall 1, the player's own
    // mall 1 is found too, hence the check with `isAtHome`.
    const MallOneBaseInfo* mine = data_.getMyMallBaseInfoByID(shownMall_);
    return mine && isAtHome() ? mine->bPrestigeLevel : shownPrestigeLevel_;
}

// --- Customers.

void MallDataMgr::updateCurCustomerInfo(const MallCustomerInfo& customers) {
    // Copied first, because both countdowns lower their seconds in this copy.
    customers_ = customers;
    start(untilCustomers_);
    start(untilGreeting_);
}

void MallDataMgr::start(CountDown& countDown) {
    countDown.timer.stop();
    // With 0 seconds no timer may start: `tick` lowers before it tests, and the unsigned field
    // would wrap to 4294967295. The reference stays valid since both countdowns are members of
    // this manager.
    if (customers_.*countDown.seconds) countDown.timer.every(1000, [this, &countDown] { tick(countDown); });
}

void MallDataMgr::tick(CountDown& countDown) {
    // From 3 seconds the ticks leave 2, 1 and 0, and the third one is over.
    const bool isOver = !--(customers_.*countDown.seconds);
    // Stopped before the method is called, so that a countdown restarted by that method isn't
    // stopped again afterwards.
    if (isOver) countDown.timer.stop();
    (this->*countDown.each)(isOver);
}

void MallDataMgr::customersCome(bool isNow) {
    // Not the mall on screen, which may be a friend's.
    if (isNow) mallCustomers()->sendFetchCustomerReq(static_cast<uint8_t>(data_.getLastMyMallID()));
    // Runs on every tick, not just the last, so an open tip shows the seconds going down.
    if (MallCustomerTip::getInstance()->isShowing()) MallCustomerTip::getInstance()->updateCustomerTime();
}

// The flag is ignored: the HUD is brought up to date each second, whether or not the time is over.
void MallDataMgr::greetingComes(bool) {
    mallHud()->updateCutomerUI();
}

// --- Bosses.

void MallDataMgr::fetchMallBossInfoReq() {
    askAndWait<Mall_Request>(MALL_FETCH_BOSSES);
}

// Its answer only updates the remaining times; unlike `fetchMallBossInfoReq`, it opens no window.
void MallDataMgr::sendBuyBossChanllengeTimes() {
    askAndWait<Mall_Request>(MALL_BUY_BOSS_TIMES);
}
