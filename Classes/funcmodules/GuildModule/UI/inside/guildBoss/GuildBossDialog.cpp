#include "Classes/funcmodules/GuildModule/UI/inside/guildBoss/GuildBossDialog.h"

#include <algorithm>
#include <span>

#include "Classes/framework/TimerManager.h"
#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/innergame/mall/GuildBossModule/MallGuildBossMgr.h"
#include "Classes/innergame/mall/MainUIModule/UI/MallClassThingItem.h"
#include "data/Texts.h"
#include "data/tables/MallConfigData.h"

using Dialog = GuildBossDialog;
using PelkoProtocol::GuildBoss;

const LayoutBinding Dialog::layout{
    "mallPanelGuildBoss_layer",
    "mall/UI/Panel/PanelBoss/mallPanelGuildBoss.ccbi",
    {member<&Dialog::tfMallName>("tfMallName"),
     member<&Dialog::tfBossName>("tfBossName"),
     member<&Dialog::tfLevel>("tfLevel"),
     member<&Dialog::iconDefualtBoss>("iconDefualtBoss"),
     member<&Dialog::iconActivity>("iconActivity"),
     member<&Dialog::iconNew>("iconNew"),
     member<&Dialog::bossHolder>("bossHolder"),
     member<&Dialog::needsHolder>("needsHolder"),
     member<&Dialog::bar_bar>("bar_bar"),
     member<&Dialog::bar_holder>("bar_holder"),
     member<&Dialog::tfNeedsNumber>("tfNeedsNumber"),
     member<&Dialog::alreadySuccess>("alreadySuccess"),
     member<&Dialog::tfCompleteNumber>("tfCompleteNumber"),
     member<&Dialog::beginTime>("beginTime"),
     member<&Dialog::tfBeginTime>("tfBeginTime"),
     member<&Dialog::timeLeft>("timeLeft"),
     member<&Dialog::tfLeftTime>("tfLeftTime"),
     member<&Dialog::guildBossLevelUP>("guildBossLevelUP"),
     member<&Dialog::tfGuildBossLevelUp>("tfGuildBossLevelUp"),
     member<&Dialog::btnWinHelp>("btnWinHelp"),
     member<&Dialog::welcomTopHolder>("welcomTopHolder"),
     member<&Dialog::noBeginGuildBoss>("noBeginGuildBoss"),
     member<&Dialog::btnBegin>("btnBegin"),
     member<&Dialog::btnContinue>("btnContinue"),
     member<&Dialog::iconChallengeAlready>("iconChallengeAlready"),
     member<&Dialog::iconNoOpen>("iconNoOpen"),
     member<&Dialog::iconChallengeEnd>("iconChallengeEnd"),
     member<&Dialog::iconChallengeSuccess>("iconChallengeSuccess"),
     member<&Dialog::iconChallengeVerySuccess>("iconChallengeVerySuccess"),
     member<&Dialog::menuHolder>("menuHolder")},
    {button<&Dialog::_pressChallenge>("pressChallenge"), button<&Dialog::_pressChallenge>("pressVisit"),
     button<&Dialog::_pressHelp>("pressWinHelp")},
    &AbstractDialog::layout};

void Dialog::setChallengeInfo(bool isOpen, int secondsLeft) {
    isOpen_ = isOpen;
    left_.start(secondsLeft);
}

void Dialog::setData(const std::map<int, GuildBoss>* bosses) {
    if (bosses) bosses_ = bosses;
}

const GuildBoss* Dialog::boss() const {
    if (!bosses_) return nullptr;
    const auto found = bosses_->find(mallId_);
    return found == bosses_->end() ? nullptr : &found->second;
}

void Dialog::tellNobodyIsThere() {
    constexpr int nobody = 455;
    mallId_ = 1;
    MessageBoxMgr::GetInstance()->ShowMessageBoxYesDialog(gameText(nobody));
}

void Dialog::show(bool show) {
    if (show && !boss()) return tellNobodyIsThere();
    AbstractDialog::show(show);
    if (!show) return;
    _processChallengeTime();
    _updateUI();
}

void Dialog::_initUI() {
    AbstractDialog::_initUI();
    malls_ = ListLayer::createIn<GuildBossMallListTableView>(menuHolder);
    members_ = ListLayer::createIn<GuildBossMemberTableView>(welcomTopHolder);
    progress_ = engine::ProgressBar::replace(bar_bar, bar_holder);
    goods_ = engine::make<MallClassThingItem>();
    needsHolder->addChild(goods_);
    picture_ = engine::Sprite::create();
    bossHolder->addChild(picture_);
    for (engine::Node* unused : std::initializer_list<engine::Node*>{iconActivity, iconNew, noBeginGuildBoss})
        unused->setVisible(false);
}

void Dialog::_beforeClose() {
    endTimer();
    AbstractDialog::_beforeClose();
}

void Dialog::changeMallID(int mallId) {
    mallId_ = mallId;
    _updateUI();
}

void Dialog::_updateUI() {
    const GuildBoss* const boss = this->boss();
    if (!boss) {
        show(false);
        return tellNobodyIsThere();
    }
    showMalls();
    const auto& table = config<MallConfigData>();
    guildBossLevelUP->setVisible(boss->bIsUpgrade);
    tfGuildBossLevelUp->setText(std::to_string(boss->wCurrentLevel));
    const int number =
        std::min(boss->wCurrentLevel - (boss->bIsUpgrade ? 1 : 0), table.getBossNumByMallID(boss->bMallID));
    if (const auto* row = table.GetMallGuildBossInfo(boss->bMallID, number)) showBoss(*boss, *row);
}

void Dialog::showMalls() {
    if (const auto* mall = config<MallConfigData>().GetMallCfgByID(mallId_)) tfMallName->setText(mall->szName);
    malls_->setData(MallDataMgr::getInstance()->getMallBossShopListInfo(), mallId_);
}

void Dialog::showBoss(const GuildBoss& boss, const tagMallGuildBossChapter_Client& row) {
    tfBossName->setText(row.szName);
    tfLevel->setText(std::to_string(row.wLevel));
    const bool hasPicture = picture_->setPicture(std::string("mall/role/") + row.szPic);
    if (hasPicture) PelkoUtil::fitInto(picture_, bossHolder->contentSize());
    picture_->setVisible(hasPicture);
    iconDefualtBoss->setVisible(!hasPicture);
    goods_->setData(row.dwGoodsType);
    const std::span members(boss.astGuildBossMember, boss.bNumber);
    members_->setData({members.begin(), members.end()});
    showDemand(boss.iLeftItemNumber, row.dwNeedNum);
    showResult(boss.iLeftItemNumber, row.dwNeedNum);
    showButtons(boss);
}

void Dialog::showDemand(int left, int whole) {
    const int sold = whole - left;
    alreadySuccess->setVisible(!left);
    tfCompleteNumber->setText(left ? "" : std::to_string(whole) + "/" + std::to_string(whole));
    tfNeedsNumber->setText(left ? engine::formatText("%d/%d", {sold, whole}) : "");
    progress_->setPercentage(whole > 0 ? 100.f * static_cast<float>(sold) / static_cast<float>(whole) : 0);
}

// Once he has left.
void Dialog::showResult(int left, int whole) {
    constexpr int successFrom = 289;
    const bool isSuccess = (whole - left) * 100.f > static_cast<float>(gameParameter(successFrom) * whole);
    iconChallengeVerySuccess->setVisible(!isOpen_ && !left);
    iconChallengeSuccess->setVisible(!isOpen_ && left && isSuccess);
    iconChallengeEnd->setVisible(!isOpen_ && left && !isSuccess);
}

// While he is there: one of them.
void Dialog::showButtons(const GuildBoss& boss) {
    const auto malls = MallDataMgr::getInstance()->getMallBossShopListInfo();
    const auto mall = std::ranges::find(malls, mallId_, &OneMallBossBaseInfo::mallId);
    engine::Node* const shown = mall == malls.end() || !mall->isBuilt ? iconNoOpen
                                : boss.bChallenged                    ? iconChallengeAlready
                                : !boss.iLeftItemNumber               ? btnContinue
                                                                      : btnBegin;
    for (engine::Node* node :
         std::initializer_list<engine::Node*>{btnBegin, btnContinue, iconChallengeAlready, iconNoOpen})
        node->setVisible(isOpen_ && node == shown);
}

// --- The hours in which they come.

void Dialog::_processChallengeTime() {
    enum Text { hours = 490 };
    enum Parameter { from = 291, to = 292 };
    constexpr int second = 1000;
    endTimer();
    isOpen_ = isOpen_ && left_.left() > 0;
    beginTime->setVisible(!isOpen_);
    timeLeft->setVisible(isOpen_);
    if (!isOpen_) return tfBeginTime->setText(gameText(hours, {gameParameter(from), gameParameter(to)}));
    tfLeftTime->setText(PelkoUtil::toHHMMSSInChinese(left_.left(), 3));
    timer_ = TimerManager::getInstance()->registerTimer(second, this, &Dialog::_onTimer, nullptr, 0);
}

void Dialog::_onTimer(engine::Object*) {
    if (left_.left() > 0) return tfLeftTime->setText(PelkoUtil::toHHMMSSInChinese(left_.left(), 3));
    _processChallengeTime();
    _updateUI();
}

void Dialog::endTimer() {
    TimerManager::getInstance()->removeTimer(std::exchange(timer_, -1));
}

// --- Buttons.

void Dialog::_pressChallenge() {
    MallGuildBossMgr::GetInstance()->startGuildBossChallenge(static_cast<uint8_t>(mallId_));
}

void Dialog::_pressHelp(engine::Node* sender, unsigned event) {
    constexpr int help = 491;
    UIUtil::PressHelp(sender, event, help, btnWinHelp, engine::Align::left, -20);
}
