/*
 * Shows the guild's boss of one mall: who it is, what goods it wants, how much has been sold to it
 * and who helped. The bosses and the remaining time must be set before show(), which settles
 * whether the hours are open and then draws everything for mallId_. Choosing another mall or
 * reaching the end of the time draws it again through _updateUI. Results and buttons both depend
 * on isOpen_, and one group is hidden while the other may show.
 */
#include "Classes/funcmodules/GuildModule/UI/inside/guildBoss/GuildBossDialog.h"

#include <algorithm>
#include <span>

#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/innergame/mall/GuildBossModule/MallGuildBossMgr.h"
#include "Classes/innergame/mall/MainUIModule/UI/MallClassThingItem.h"
#include "data/ParameterNumbers.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/tables/MallConfigData.h"

using PelkoProtocol::GuildBoss;

const LayoutBinding GuildBossDialog::layout{
    "mallPanelGuildBoss_layer",
    "mall/UI/Panel/PanelBoss/mallPanelGuildBoss.ccbi",
    {member<&GuildBossDialog::tfMallName>("tfMallName"),
     member<&GuildBossDialog::tfBossName>("tfBossName"),
     member<&GuildBossDialog::tfLevel>("tfLevel"),
     member<&GuildBossDialog::iconDefualtBoss>("iconDefualtBoss"),
     member<&GuildBossDialog::iconActivity>("iconActivity"),
     member<&GuildBossDialog::iconNew>("iconNew"),
     member<&GuildBossDialog::bossHolder>("bossHolder"),
     member<&GuildBossDialog::needsHolder>("needsHolder"),
     member<&GuildBossDialog::bar_bar>("bar_bar"),
     member<&GuildBossDialog::bar_holder>("bar_holder"),
     member<&GuildBossDialog::tfNeedsNumber>("tfNeedsNumber"),
     member<&GuildBossDialog::alreadySuccess>("alreadySuccess"),
     member<&GuildBossDialog::tfCompleteNumber>("tfCompleteNumber"),
     member<&GuildBossDialog::beginTime>("beginTime"),
     member<&GuildBossDialog::tfBeginTime>("tfBeginTime"),
     member<&GuildBossDialog::timeLeft>("timeLeft"),
     member<&GuildBossDialog::tfLeftTime>("tfLeftTime"),
     member<&GuildBossDialog::guildBossLevelUP>("guildBossLevelUP"),
     member<&GuildBossDialog::tfGuildBossLevelUp>("tfGuildBossLevelUp"),
     member<&GuildBossDialog::btnWinHelp>("btnWinHelp"),
     member<&GuildBossDialog::welcomTopHolder>("welcomTopHolder"),
     member<&GuildBossDialog::noBeginGuildBoss>("noBeginGuildBoss"),
     member<&GuildBossDialog::btnBegin>("btnBegin"),
     member<&GuildBossDialog::btnContinue>("btnContinue"),
     member<&GuildBossDialog::iconChallengeAlready>("iconChallengeAlready"),
     member<&GuildBossDialog::iconNoOpen>("iconNoOpen"),
     member<&GuildBossDialog::iconChallengeEnd>("iconChallengeEnd"),
     member<&GuildBossDialog::iconChallengeSuccess>("iconChallengeSuccess"),
     member<&GuildBossDialog::iconChallengeVerySuccess>("iconChallengeVerySuccess"),
     member<&GuildBossDialog::menuHolder>("menuHolder")},
    {button<&GuildBossDialog::_pressChallenge>("pressChallenge"),
     button<&GuildBossDialog::_pressChallenge>("pressVisit"),
     button<&GuildBossDialog::_pressHelp>("pressWinHelp")},
    &AbstractDialog::layout};

// Draws nothing itself; show() takes up the flag and the countdown.
void GuildBossDialog::setChallengeInfo(bool isOpen, int secondsLeft) {
    isOpen_ = isOpen;
    left_.start(secondsLeft);
}

void GuildBossDialog::setData(const std::map<int, GuildBoss>* bosses) {
    // Null keeps the former map. The map is borrowed, not copied, so its owner must keep it alive
    // as long as this window may look into it.
    if (bosses) bosses_ = bosses;
}

// Gives null both before any map was set and when the chosen mall has no boss in it.
const GuildBoss* GuildBossDialog::boss() const {
    if (!bosses_) return nullptr;
    const auto found = bosses_->find(mallId_);
    return found == bosses_->end() ? nullptr : &found->second;
}

void GuildBossDialog::tellNobodyIsThere() {
    // Back to mall 1, so that the next opening does not fail again over the same empty mall.
    mallId_ = 1;
    tell(texts::noGuestYet);
}

void GuildBossDialog::show(bool show) {
    if (show && !boss()) return tellNobodyIsThere();
    AbstractDialog::show(show);
    if (!show) return;
    // The time goes first: it may lower isOpen_, which _updateUI reads for results and buttons.
    _processChallengeTime();
    _updateUI();
}

// The lists, the bar, the goods item and the picture are made once here; later updates only give
// them new data.
void GuildBossDialog::_initUI() {
    constexpr int nobodyServed = 1291;
    AbstractDialog::_initUI();
    malls_ = ListLayer::createIn<GuildBossMallListTableView>(menuHolder);
    members_ = ListLayer::createIn<GuildBossMemberTableView>(welcomTopHolder);
    members_->sayWhenEmpty(gameText(nobodyServed));
    progress_ = engine::ProgressBar::replace(bar_bar, bar_holder);
    goods_ = engine::make<MallClassThingItem>();
    needsHolder->addChild(goods_);
    picture_ = engine::Sprite::create();
    bossHolder->addChild(picture_);
    for (engine::Node* unused : std::initializer_list<engine::Node*>{iconActivity, iconNew, noBeginGuildBoss})
        unused->setVisible(false);
}

void GuildBossDialog::_beforeClose() {
    // Without this the timer would go on calling _onTimer for a closed window.
    timer_.stop();
}

void GuildBossDialog::changeMallID(int mallId) {
    mallId_ = mallId;
    _updateUI();
}

// Looks the boss up anew at each call, since mall or map may have changed. If there is none, the
// window closes and the player is told; show(false) skips the check for a boss, so this does not
// come round again.
void GuildBossDialog::_updateUI() {
    const GuildBoss* const boss = this->boss();
    if (!boss) {
        show(false);
        return tellNobodyIsThere();
    }
    showMalls();
    const auto& table = config<MallConfigData>();
    guildBossLevelUP->setVisible(boss->bIsUpgrade);
    tfGuildBossLevelUp->setText(std::to_string(boss->wCurrentLevel));
    // While bIsUpgrade is set, the row one below the current level is shown: level 5 gives number
    // 4. The mall's number of bosses is the upper limit, so level 12 in a mall with 10 bosses
    // gives number 10.
    const int number =
        std::min(boss->wCurrentLevel - (boss->bIsUpgrade ? 1 : 0), table.getBossNumByMallID(boss->bMallID));
    if (const auto* row = table.GetMallGuildBossInfo(boss->bMallID, number)) showBoss(*boss, *row);
}

void GuildBossDialog::showMalls() {
    if (const auto* mall = config<MallConfigData>().GetMallCfgByID(mallId_)) tfMallName->setText(mall->szName);
    malls_->setData(malls()->getMallBossShopListInfo(), mallId_);
}

void GuildBossDialog::showBoss(const GuildBoss& boss, const tagMallGuildBossChapter_Client& row) {
    tfBossName->setText(row.szName);
    tfLevel->setText(std::to_string(row.wLevel));
    // The default icon takes the place of a picture that cannot be set, so one of the two is
    // visible.
    const bool hasPicture = picture_->setPicture(std::string("mall/role/") + row.szPic);
    if (hasPicture) PelkoUtil::fitInto(picture_, bossHolder->contentSize());
    picture_->setVisible(hasPicture);
    iconDefualtBoss->setVisible(!hasPicture);
    goods_->setData(row.dwGoodsType);
    // Only the first bNumber entries of the array are filled with members; the list receives a
    // copy of them.
    const std::span members(boss.astGuildBossMember, boss.bNumber);
    members_->replaceData({members.begin(), members.end()});
    showDemand(boss.iLeftItemNumber, row.dwNeedNum);
    showResult(boss.iLeftItemNumber, row.dwNeedNum);
    showButtons(boss);
}

// With whole 200 and left 50, 150 are sold: the label reads "150/200" and the bar stands at 75.
// With left 0, the other label reads "200/200" beside the success mark, and this one is emptied. A
// whole of 0 leaves the bar at 0 instead of dividing by it.
void GuildBossDialog::showDemand(int left, int whole) {
    const int sold = whole - left;
    alreadySuccess->setVisible(!left);
    tfCompleteNumber->setText(left ? "" : std::to_string(whole) + "/" + std::to_string(whole));
    tfNeedsNumber->setText(left ? engine::formatText("%d/%d", {sold, whole}) : "");
    progress_->setPercentage(whole > 0 ? 100.f * static_cast<float>(sold) / static_cast<float>(whole) : 0);
}

// Outside the hours in which the customer comes, shows how well he was served.
void GuildBossDialog::showResult(int left, int whole) {
    constexpr int successFrom = 289;
    // Compares without dividing, so a whole of 0 does no harm. If the parameter is 60, 150 sold of
    // 200 gives 15000 against 12000, a success; exactly 120 sold gives 12000 and is not enough.
    const bool isSuccess = (whole - left) * 100.f > static_cast<float>(gameParameter(successFrom) * whole);
    // The three conditions exclude each other: nothing left, enough sold, or too little. In open
    // hours all three icons are hidden.
    iconChallengeVerySuccess->setVisible(!isOpen_ && !left);
    iconChallengeSuccess->setVisible(!isOpen_ && left && isSuccess);
    iconChallengeEnd->setVisible(!isOpen_ && left && !isSuccess);
}

// In the hours in which the customer comes, shows the one button or note that fits.
void GuildBossDialog::showButtons(const GuildBoss& boss) {
    // The leading :: reaches the global function.
    const auto malls = ::malls()->getMallBossShopListInfo();
    const auto mall = std::ranges::find(malls, mallId_, &OneMallBossBaseInfo::mallId);
    // The order decides: a mall that is missing from the list or not built comes before everything
    // else, then a challenge already made, then a boss with nothing left to buy. Only what remains
    // gets the button to begin.
    engine::Node* const shown = mall == malls.end() || !mall->isBuilt ? iconNoOpen
                                : boss.bChallenged                    ? iconChallengeAlready
                                : !boss.iLeftItemNumber               ? btnContinue
                                                                      : btnBegin;
    // All four are set each time, so the one shown for the previous mall disappears.
    for (engine::Node* node :
         std::initializer_list<engine::Node*>{btnBegin, btnContinue, iconChallengeAlready, iconNoOpen})
        node->setVisible(isOpen_ && node == shown);
}

// --- The hours in which the customers come.

void GuildBossDialog::_processChallengeTime() {
    enum Text { hours = 490 };
    constexpr int second = 1000;
    // Stopped first, so that a repeated call leaves one timer at most, and none once the hours are
    // over.
    timer_.stop();
    // Can only lower the flag. Once the time has run out, the window stays closed to challenges
    // until setChallengeInfo opens it again.
    isOpen_ = isOpen_ && left_.left() > 0;
    beginTime->setVisible(!isOpen_);
    timeLeft->setVisible(isOpen_);
    if (isOpen_) {
        tfLeftTime->setText(PelkoUtil::toHHMMSSInChinese(left_.left(), 3));
        timer_.every(second, {this, &GuildBossDialog::_onTimer});
    } else {
        tfBeginTime->setText(
            gameText(hours, {gameParameter(parameters::bossComes), gameParameter(parameters::bossGoes)}));
    }
}

// Each second only the label changes. At zero, _processChallengeTime stops the timer and clears
// isOpen_, and _updateUI then swaps the buttons for the results, in that order.
void GuildBossDialog::_onTimer() {
    if (left_.left() > 0) return tfLeftTime->setText(PelkoUtil::toHHMMSSInChinese(left_.left(), 3));
    _processChallengeTime();
    _updateUI();
}

void GuildBossDialog::fetchAnew() {
    MallGuildBossMgr::GetInstance()->sendFetchGuildBossReq();
}

// --- Buttons.

void GuildBossDialog::_pressChallenge() {
    // Serves two buttons of the layout, pressChallenge and pressVisit. The mall's id is narrowed
    // to one byte, so it must not exceed 255.
    MallGuildBossMgr::GetInstance()->startGuildBossChallenge(static_cast<uint8_t>(mallId_));
}

void GuildBossDialog::_pressHelp(engine::Node* sender, unsigned event) {
    constexpr int help = 491;
    UIUtil::PressHelp(sender, event, help, btnWinHelp, engine::Align::left, -20);
}
