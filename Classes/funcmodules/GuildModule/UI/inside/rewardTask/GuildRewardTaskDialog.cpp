#include "Classes/funcmodules/GuildModule/UI/inside/rewardTask/GuildRewardTaskDialog.h"

#include <algorithm>

#include "Classes/framework/TimerManager.h"
#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/funcmodules/ShareModule/ShareMgr.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "Classes/middle/headMgr/HeadMgr.h"
#include "data/Texts.h"
#include "data/player/UserData.h"
#include "data/tables/GuildTaskConfigData.h"
#include "data/tables/MaterialConfigData.h"

using Dialog = GuildRewardTaskDialog;

namespace {

enum Text { help = 300, noneHeld = 325, timeIsUp = 483, ownLimit = 487, allThere = 488 };
enum Parameter { diamondPackets = 262, diamondsEach, goldPackets, goldEach };

int packets() {
    return gameParameter(diamondPackets) + gameParameter(goldPackets);
}
void tell(Text text) {
    MessageBoxMgr::GetInstance()->ShowMessageBoxYesDialog(gameText(text));
}

}  // namespace

const LayoutBinding Dialog::layout{
    "panelGuild_rewardsQuest_layer",
    "UI/Guild/RewardsQuest/panelGuild_rewardsQuest.ccbi",
    {member<&Dialog::tfTodayTimes>("tfTodayTimes"),
     member<&Dialog::commitGroup>("commitGroup"),
     member<&Dialog::waitingOtherGroup>("waitingOtherGroup"),
     member<&Dialog::waitToGetGroup>("waitToGetGroup"),
     member<&Dialog::gottenGroup>("gottenGroup"),
     member<&Dialog::deliveryGroup>("deliveryGroup"),
     member<&Dialog::getGroup>("getGroup"),
     member<&Dialog::HistoryGroup>("HistoryGroup"),
     member<&Dialog::tfCommitTimes>("tfCommitTimes"),
     member<&Dialog::btnHelp>("btnHelp"),
     member<&Dialog::personalBar_holder>("personalBar_holder"),
     member<&Dialog::personalBar_bar>("personalBar_bar"),
     member<&Dialog::tfGuildProgress>("tfGuildProgress"),
     member<&Dialog::tfRewardsDiamond>("tfRewardsDiamond"),
     member<&Dialog::tfRewardsGold>("tfRewardsGold"),
     member<&Dialog::tfRewardsNumber>("tfRewardsNumber"),
     member<&Dialog::btnCallBack>("btnCallBack"),
     member<&Dialog::avatarHolder>("avatarHolder"),
     member<&Dialog::tfAvatarName>("tfAvatarName"),
     member<&Dialog::tfAvatarName2>("tfAvatarName2"),
     member<&Dialog::tfGoodsName>("tfGoodsName"),
     member<&Dialog::iconHolder>("iconHolder"),
     member<&Dialog::tfGoodsHaveNumber>("tfGoodsHaveNumber"),
     member<&Dialog::tfRewardsLeftTime>("tfRewardsLeftTime"),
     member<&Dialog::btnLog>("btnLog")},
    {button<&Dialog::_pressBtnHelp>("pressHelp"), button<&Dialog::_pressBtnGetHongbao>("pressGet"),
     button<&Dialog::_pressBtnSendHongBao>("pressDelivery"), button<&Dialog::_pressBtnSubmit>("pressCommit"),
     button<&Dialog::_pressBtnCall>("pressCallBack"), button<&Dialog::_onPressRole>("pressAvatar"),
     button<&Dialog::_onShowLog>("pressLog"), button<&Dialog::_onPressHistory>("pressHistory")},
    &AbstractDialog::layout};

void Dialog::_initUI() {
    AbstractDialog::_initUI();
    progress_ = engine::ProgressBar::replace(personalBar_bar, personalBar_holder);
}

void Dialog::_afterClose() {
    AbstractDialog::_afterClose();
    TimerManager::getInstance()->removeTimer(std::exchange(timer_, -1));
}

void Dialog::showDialog(const PelkoProtocol::GuildOfferTaskOneInfo& task) {
    constexpr int second = 1000;
    task_ = task;
    left_.start(task.iLeftTime);
    show(true);
    TimerManager::getInstance()->removeTimer(timer_);
    timer_ = TimerManager::getInstance()->registerTimer(second, this, &Dialog::tick, nullptr, 0);
    updateDialog();
}

void Dialog::updateData(const PelkoProtocol::OfferTaskSubmitGuildCSRsp& progress) {
    if (progress.iTaskId != task_.iTaskId) return;
    task_.iGuildTaskData = progress.iGuildTaskData;
    task_.dwTaskData = progress.dwTaskData;
    left_.start(progress.iLeftTime);
    updateDialog();
}

void Dialog::packetsPosted() {
    task_.bHaveSendHongbao = 1;
    task_.bLeastHongbaoCount = static_cast<uint8_t>(packets());
    updateDialog();
}

const tagGuildTaskOffer_Client* Dialog::row() const {
    return config<GuildTaskConfigData>().getGuildRewardTaskCfgById(task_.iTaskId);
}

void Dialog::tick(engine::Object*) {
    tfRewardsLeftTime->setText(PelkoUtil::toHHMMSS(left_.left()));
}

// --- What it shows.

void Dialog::updateDialog() {
    tfTodayTimes->setText(std::to_string(task_.bPubCount));
    for (engine::Node* group :
         std::initializer_list<engine::Node*>{commitGroup, waitingOtherGroup, waitToGetGroup, gottenGroup,
                                              deliveryGroup, getGroup, HistoryGroup, btnLog})
        group->setVisible(false);
    publisher_.show(task_.ullPubUid, {.head = avatarHolder, .name = tfAvatarName});
    tfRewardsDiamond->setText(std::to_string(gameParameter(diamondsEach)));
    tfRewardsGold->setText(std::to_string(gameParameter(goldEach)));
    tfRewardsNumber->setText(std::to_string(packets()));
    tick(nullptr);
    showMaterial();
    if (const auto* task = row()) showState(*task);
}

void Dialog::showMaterial() {
    const auto* material = config<MaterialConfigData>().getMaterialConfigByID(task_.iTaskTargetItemId);
    if (!material) return;
    icon_.show(iconHolder, task_.iTaskTargetItemId);
    tfGoodsName->setText(material->szName);
    tfGoodsHaveNumber->setText(
        std::to_string(StorageMgr::GetInstance()->getMetarialNumByID(task_.iTaskTargetItemId)));
}

void Dialog::showState(const tagGuildTaskOffer_Client& row) {
    const int done = task_.iGuildTaskData, whole = row.dwNeedNum;
    progress_->setPercentage(
        whole > 0 ? std::min(100.f * static_cast<float>(done) / static_cast<float>(whole), 100.f) : 0);
    tfGuildProgress->setText(engine::formatText("%d/%d", {done, whole}));
    if (done < whole) {
        const bool canHelp = static_cast<int>(task_.dwTaskData) < row.dwPersonLimit;
        commitGroup->setVisible(canHelp);
        waitingOtherGroup->setVisible(!canHelp);
        tfCommitTimes->setText(std::to_string(mostToBring(row)));
        return;
    }
    const bool isPublisher = task_.ullPubUid == UserData::g_UserId;
    if (task_.bHaveSendHongbao) {
        gottenGroup->setVisible(task_.bHaveRecvHongbao);
        getGroup->setVisible(!task_.bHaveRecvHongbao);
        btnLog->setVisible(true);
    } else if (isPublisher) {
        deliveryGroup->setVisible(true);
    } else {
        FriendsMgr* const friends = FriendsMgr::GetInstance();
        waitToGetGroup->setVisible(true);
        HeadMgr::getInstance()->setPlayerName(task_.ullPubUid, tfAvatarName2);
        btnCallBack->setVisible(friends->IsBothWayFriend(task_.ullPubUid) &&
                                friends->IsAppFriend(task_.ullPubUid));
    }
    UpdateHBBtnState();
}

void Dialog::UpdateHBBtnState() {
    const auto* task = row();
    const bool isComplete = task && task_.iGuildTaskData >= task->dwNeedNum;
    HistoryGroup->setVisible(isComplete && GuildMgr::GetInstance()->getPackets()->GetHistoryHBInfo());
}

// --- Handing in.

int Dialog::mostToBring(const tagGuildTaskOffer_Client& row) const {
    return std::min({StorageMgr::GetInstance()->getMetarialNumByID(task_.iTaskTargetItemId),
                     row.dwNeedNum - task_.iGuildTaskData,
                     row.dwPersonLimit - static_cast<int>(task_.dwTaskData)});
}

bool Dialog::isTimeUp() const {
    const bool isUp = left_.left() <= 0;
    if (isUp) tell(timeIsUp);
    return isUp;
}

void Dialog::_pressBtnSubmit() {
    const auto* task = row();
    if (isTimeUp() || !task) return;
    if (task_.iGuildTaskData >= task->dwNeedNum) return tell(allThere);
    if (static_cast<int>(task_.dwTaskData) >= task->dwPersonLimit) return tell(ownLimit);
    const int most = mostToBring(*task);
    if (most <= 0) return tell(noneHeld);
    GuildMgr::GetInstance()->ShowGuildRewardTaskNumSelectDialog(
        {.dwAcceID = static_cast<uint32_t>(task_.iTaskTargetItemId), .dwCount = static_cast<uint32_t>(most)},
        task_.iTaskId);
}

// --- Red packets.

void Dialog::_pressBtnSendHongBao() {
    if (!isTimeUp()) GuildMgr::GetInstance()->SendCommonHongbaoReq();
}

void Dialog::_pressBtnGetHongbao() {
    GuildMgr* const guilds = GuildMgr::GetInstance();
    const auto& packet = guilds->getPackets()->GetCurHBInfo();
    show(false);
    guilds->SendRecvCommonHongbaoReq(packet.ullPostUid, packet.dwPostTime);
}

void Dialog::_onPressHistory() {
    GuildMgr* const guilds = GuildMgr::GetInstance();
    const auto* packet = guilds->getPackets()->GetHistoryHBInfo();
    if (!packet) return;
    guilds->SendRecvCommonHongbaoReq(packet->ullPostUid, packet->dwPostTime);
    guilds->SendHBHistoryReq();
}

void Dialog::_onShowLog() {
    GuildMgr::GetInstance()->sendFetchRewardTaskInfo();
}

// --- The publisher.

void Dialog::_pressBtnCall() {
    constexpr int feedOfTasks = 24;
    ShareMgr::GetInstance()->ShareToOneFriend(feedOfTasks, task_.ullPubUid, nullptr, "");
}

void Dialog::_onPressRole() {
    if (task_.ullPubUid) PersonalMgr::getInstance()->ShowStrangerInfoDialog(true, task_.ullPubUid);
}

void Dialog::_pressBtnHelp(engine::Node* sender, unsigned event) {
    UIUtil::PressHelp(sender, event, help, btnHelp, engine::Align::left, -20);
}
