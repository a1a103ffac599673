/*
 * Runs the window of the mall's guests, in which a mall, a guest and a level are chosen. The
 * choices form a chain: changing the mall picks a guest, the guest picks a level, and the level
 * fills in rewards and needed goods, so that a change at one step renews those after it. Guest and
 * level are stored in MallBossData and found again later. The buttons at the end send the current
 * choice to the server, or take the player to the mall that he has chosen.
 */
#include "Classes/innergame/mall/BossModule/UI/MallBossDialog.h"

#include <algorithm>
#include <span>

#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/innergame/mall/MainUIModule/UI/MallClassThingTable.h"
#include "Classes/innergame/mall/MallReward.h"
#include "Classes/innergame/mall/MapItemModule/MallMapItemMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/PlayerAttributes.h"
#include "data/tables/DropConfig.h"
#include "data/tables/MallConfigData.h"
#include "data/tables/PropConfigData.h"

namespace {

// The data belongs to the mall manager; this is a reference, so what is set through it is seen
// there too.
MallBossData& data() {
    return *malls()->getMallBossData();
}

}  // namespace

const LayoutBinding MallBossDialog::layout{
    "mallPanelBoss_layer",
    "mall/UI/Panel/PanelBoss/mallPanelBoss.ccbi",
    {member<&MallBossDialog::menuHolder>("menuHolder"),
     member<&MallBossDialog::normalGroup>("normalGroup"),
     member<&MallBossDialog::diffHolder>("diffHolder"),
     member<&MallBossDialog::rewardsHolder>("rewardsHolder"),
     member<&MallBossDialog::tfRecommonedLevel>("tfRecommonedLevel"),
     member<&MallBossDialog::needsHolder>("needsHolder"),
     member<&MallBossDialog::tfFirstTime>("tfFirstTime"),
     member<&MallBossDialog::tfRewards>("tfRewards"),
     member<&MallBossDialog::dufaultGroup>("dufaultGroup"),
     member<&MallBossDialog::tfNeedsLevel>("tfNeedsLevel"),
     member<&MallBossDialog::btnWinHelp>("btnWinHelp"),
     member<&MallBossDialog::tfTodayTimes>("tfTodayTimes"),
     member<&MallBossDialog::iconDone>("iconDone"),
     member<&MallBossDialog::btnChallenge>("btnChallenge"),
     member<&MallBossDialog::btnVisit>("btnVisit"),
     member<&MallBossDialog::tfBossIndex>("tfBossIndex"),
     member<&MallBossDialog::tfBranchName>("tfBranchName"),
     member<&MallBossDialog::tfBossName>("tfBossName"),
     member<&MallBossDialog::bossHolder>("bossHolder"),
     member<&MallBossDialog::iconDefualtBoss>("iconDefualtBoss"),
     member<&MallBossDialog::iconNew>("iconNew"),
     member<&MallBossDialog::iconActivity>("iconActivity")},
    {button<&MallBossDialog::pressPrev>("pressPrev"), button<&MallBossDialog::pressNext>("pressNext"),
     button<&MallBossDialog::pressTodayTimesAdd>("pressTodayTimesAdd"),
     button<&MallBossDialog::pressVisit>("pressVisit"), button<&MallBossDialog::pressChallenge>("pressChallenge"),
     button<&MallBossDialog::pressWinHelp>("pressWinHelp")},
    &AbstractDialog::layout};

void MallBossDialog::_initUI() {
    AbstractDialog::_initUI();
    malls_ = ListLayer::createIn<MallBossShopListTableView>(menuHolder);
    stars_ = ListLayer::createIn<MallBossStarTable>(diffHolder);
    awards_ = ListLayer::createIn<MallBossAwardTableView>(rewardsHolder);
    goods_ = ListLayer::createIn<MallClassThingTable>(needsHolder);
}

void MallBossDialog::fetchAnew() {
    malls()->fetchMallBossInfoReq();
}

void MallBossDialog::_beforeShow() {
    updateTimes();
    // The window starts with the mall in which the player is, not with the one shown last. This
    // call may close the window again, if there is no mall or guest to show.
    changeMall(malls()->getCurMallID());
}

void MallBossDialog::updateTimes() {
    tfTodayTimes->setText(engine::formatText("%d", {data().getLeftTimes()}));
}

// --- The mall.

void MallBossDialog::changeMall(int mallId) {
    // The leading colons are needed: the variable is already in scope in its own initializer and
    // would hide the function of the same name.
    const auto malls = ::malls()->getMallBossShopListInfo();
    if (malls.empty()) return show(false);
    malls_->setData(malls, mallId);
    _switchMall(mallId);
}

void MallBossDialog::_switchMall(int mallId) {
    // The guests are read into a local vector first, so that mall_ and bosses_ change together,
    // and not at all when the mall has none.
    decltype(bosses_) bosses;
    config<MallConfigData>().getBossListByMallID(mallId, bosses);
    if (bosses.empty()) {
        tell(texts::noGuestYet);
        // The last mall stays chosen, since its buttons can be pressed until the window is gone.
        return show(false);
    }
    mall_ = mallId;
    bosses_ = std::move(bosses);
    if (const auto* mall = config<MallConfigData>().GetMallCfgByID(mallId)) tfBranchName->setText(mall->szName);
    const auto last = std::ranges::find(bosses_, data().getBossIDByMallID(mallId), &tagMallBoss_Client::dwID);
    // If the guests are 11, 12 and 13 and the last choice was 13, place 2 is shown; an id that is
    // not in the list leads to place 0.
    turnTo(last == bosses_.end() ? 0 : static_cast<size_t>(last - bosses_.begin()));
}

// --- The guest.

// After the last guest the first one comes again.
void MallBossDialog::turnTo(size_t place) {
    // There are no guests until a mall has been taken over, and the remainder below would then
    // divide by 0.
    if (bosses_.empty()) return;
    // With 3 guests, place 3 becomes 0.
    shownBoss_ = place % bosses_.size();
    // Stored before anything is drawn, so that a return to this mall finds the same guest.
    data().setBossID(mall_, boss().dwID);
    _updateUIByBossID();
}

// Null means that the server's list has no entry for this guest. The pointer leads into the vector
// in MallBossData, which the next answer from the server clears, so it must not be kept.
const PelkoProtocol::OneMallBoss* MallBossDialog::served() const {
    const auto& known = data().getBossChallengeInfoVec();
    const auto found = std::ranges::find(known, boss().dwID, &PelkoProtocol::OneMallBoss::iID);
    return found == known.end() ? nullptr : &*found;
}

void MallBossDialog::_updateUIByBossID() {
    tfBossIndex->setText(
        engine::formatText("%d/%d", {static_cast<int>(shownBoss_ + 1), static_cast<int>(bosses_.size())}));
    tfBossName->setText(boss().szName);
    const std::string neededLevel = engine::formatText("%d", {boss().bNeedMallLevel});
    tfNeedsLevel->setText(neededLevel);
    tfRecommonedLevel->setText(neededLevel);

    // A mall of level 4 locks a guest who needs 5; at level 5 he is open.
    const bool isLocked = malls()->getMallData()->getMyMallLevel() < boss().bNeedMallLevel;
    normalGroup->setVisible(!isLocked);
    bossHolder->setVisible(!isLocked);
    dufaultGroup->setVisible(isLocked);
    iconDefualtBoss->setVisible(isLocked);
    iconActivity->setVisible(boss().bActivity);
    // New is a guest who could be served but is not in the server's list yet; one with the
    // activity mark does not get this one as well.
    iconNew->setVisible(!isLocked && !boss().bActivity && !served());

    // served() may be null, so it is tested before bChallenge is read. A locked guest is neither
    // done nor open, which hides both buttons below.
    const bool isDone = !isLocked && served() && served()->bChallenge, isOpen = !isLocked && !isDone;
    const bool isHere = malls()->getCurMallID() == mall_;
    iconDone->setVisible(isDone);
    // An open guest gets one of the two buttons: the challenge in the mall where the player is,
    // the visit in any other.
    btnChallenge->setVisible(isOpen && isHere);
    btnVisit->setVisible(isOpen && !isHere);
    // For a locked guest no level is chosen, and none is stored for him.
    if (isLocked) return;

    picture_.show(bossHolder, engine::formatText("mall/role/%s", {boss().szPic}));
    const int highest = config<MallConfigData>().getMaxStarLevelByBossID(boss().dwID);
    const int chosen = data().getStarByBossID(boss().dwID);
    // The levels must be in the list before changeStar() marks one of them.
    stars_->setData(stars(highest));
    // Without an earlier choice, the level after the last cleared one is taken, but no higher than
    // there is: with 5 levels and 2 cleared it is 3, with all 5 cleared it stays 5.
    changeStar(chosen < 0 ? std::min(cleared() + 1, highest) : chosen);
}

std::vector<BossStar> MallBossDialog::stars(int highest) const {
    std::vector<BossStar> stars;
    // Levels count from 1. With 5 levels and 2 cleared, 1 and 2 are done, 3 can be played, and 4
    // and 5 are locked.
    for (int level = 1; level <= highest; ++level)
        stars.push_back({.level = level, .isLocked = level > cleared() + 1, .isDone = level <= cleared()});
    return stars;
}

// --- His level.

void MallBossDialog::changeStar(int level) {
    // level_ is set before the display is renewed, because that reads it and not the parameter.
    level_ = level;
    data().setBossStar(boss().dwID, level);
    stars_->setChooseIdx(level);
    _updateUIByStarLevel();
}

void MallBossDialog::_updateUIByStarLevel() {
    const auto* level = config<MallConfigData>().GetMallBossLevelCfg(boss().dwID, level_);
    if (!level) return;
    // With 2 levels cleared, level 3 is a first time and level 2 a repeat. awards() uses the same
    // test, so heading and rewards agree.
    const bool isFirst = level_ > cleared();
    tfFirstTime->setVisible(isFirst);
    tfRewards->setVisible(!isFirst);
    awards_->replaceData(awards(*level));
    // The array has a fixed size; its first bGoodsTypeNum places are taken.
    goods_->setData({level->aiGoodsType, level->aiGoodsType + level->bGoodsTypeNum});
}

// Serving a guest at a level brings fixed rewards the first time, and random ones later.
std::vector<BossAward> MallBossDialog::awards(const tagMallBossLevel_Client& level) const {
    const bool isFirst = level_ > cleared();
    std::vector<BossAward> awards;
    // On a repeat the count is 0 for every reward, also for the four at the end: a dwGold of 500
    // is listed with 500 the first time and with 0 later.
    const auto add = [&](int id, int count) { awards.push_back({id, isFirst ? count : 0}); };
    if (isFirst) {
        // The fixed rewards are the contents of a prop, listed one by one with their numbers.
        const tagProp_Client prop = config<PropConfigData>().GetPropById(level.dwFirstPropID);
        for (const auto& thing : std::span(prop.astItem, prop.bNum)) add(thing.dwItemID, thing.dwItemNum);
    } else if (const auto* drop = config<DropConfig>().getDropCfgBySchemeID(level.dwDropID)) {
        // In a drop, dwItemNum is the number of entries in the array, not an amount of things.
        for (const auto& thing : std::span(drop->astItem, drop->dwItemNum)) add(thing.dwItemID, 0);
    }
    // These four come after the things on both paths, even if the level's row holds 0 for one of
    // them.
    add(BASEINFO_TYPE_GOLD, level.dwGold);
    add(BASEINFO_TYPE_EXP, level.dwExp);
    add(MALL_REWARD_EXP, level.dwMallExp);
    add(MALL_REWARD_PRESTIGE, level.dwPrestige);
    return awards;
}

// --- What can be done.

void MallBossDialog::pressTodayTimesAdd() {
    constexpr int textNoneToBuy = 457, textBuy = 459;
    // With no purchase left the player is told so, and the price is not looked up.
    if (data().getLeftBuyTimes() <= 0) return tell(textNoneToBuy);
    // The price is worked out when the question is put, from the purchases left at that moment.
    askThen(gameText(textBuy, {data().getBuyCost()}), [] { malls()->sendBuyBossChanllengeTimes(); });
}

void MallBossDialog::pressChallenge() {
    constexpr int textNoneLeft = 456;
    // The times come first, as the cheaper test and the one with its own message; the request goes
    // out when both tests pass.
    if (data().getLeftTimes() <= 0) return tell(textNoneLeft);
    if (!MallMapItemMgr::canCustomersPay()) return;
    MallMapItemMgr::getInstance()->SendBossBeginReq(mall_, boss().dwID, level_, false);
}

// Sends the present choice once more. It differs from a press in two ways: the last argument is
// true, and neither the times nor the customers are tested again.
void MallBossDialog::resendChallengeReq() {
    MallMapItemMgr::getInstance()->SendBossBeginReq(mall_, boss().dwID, level_, true);
}

void MallBossDialog::pressVisit() {
    show(false);
    malls()->fetchBossesAfterEntry();
    // The id is sent as a single byte, so mall ids have to stay below 256.
    malls()->fetchMyMallInfoRequest(static_cast<uint8_t>(mall_));
}

void MallBossDialog::pressWinHelp(engine::Node* sender, unsigned event) {
    constexpr int textHelp = 461;
    UIUtil::PressHelp(sender, event, textHelp, btnWinHelp, engine::Align::left, -20);
}
