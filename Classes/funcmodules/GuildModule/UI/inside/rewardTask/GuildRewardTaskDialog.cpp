/*
 * Leads a guild's request for a material from handing in to the red packets at its end.
 * showDialog() takes a copy of the task, later answers change that copy through updateData() and
 * packetsPosted(), and after each change updateDialog() redraws the window from it. The stage is
 * not stored: showState() derives it from the progress, the packet flags and whether the player is
 * the publisher. The buttons send requests or open other windows and leave the copy alone.
 */
#include "Classes/funcmodules/GuildModule/UI/inside/rewardTask/GuildRewardTaskDialog.h"

#include <algorithm>

#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/funcmodules/ShareModule/ShareMgr.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "Classes/middle/headMgr/HeadMgr.h"
#include "data/ParameterNumbers.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/UserData.h"
#include "data/tables/GuildTaskConfigData.h"
#include "data/tables/MaterialConfigData.h"

namespace {

enum Text { help = 300, timeIsUp = 483, ownLimit = 487, allThere = 488 };

// Both kinds of packets together: the number promised before posting, and the number still left
// right after it.
int packets() {
    return gameParameter(parameters::diamondPackets) + gameParameter(parameters::goldPackets);
}

}  // namespace

const LayoutBinding GuildRewardTaskDialog::layout{
    "panelGuild_rewardsQuest_layer",
    "UI/Guild/RewardsQuest/panelGuild_rewardsQuest.ccbi",
    {member<&GuildRewardTaskDialog::tfTodayTimes>("tfTodayTimes"),
     member<&GuildRewardTaskDialog::commitGroup>("commitGroup"),
     member<&GuildRewardTaskDialog::waitingOtherGroup>("waitingOtherGroup"),
     member<&GuildRewardTaskDialog::waitToGetGroup>("waitToGetGroup"),
     member<&GuildRewardTaskDialog::gottenGroup>("gottenGroup"),
     member<&GuildRewardTaskDialog::deliveryGroup>("deliveryGroup"),
     member<&GuildRewardTaskDialog::getGroup>("getGroup"),
     member<&GuildRewardTaskDialog::HistoryGroup>("HistoryGroup"),
     member<&GuildRewardTaskDialog::tfCommitTimes>("tfCommitTimes"),
     member<&GuildRewardTaskDialog::btnHelp>("btnHelp"),
     member<&GuildRewardTaskDialog::personalBar_holder>("personalBar_holder"),
     member<&GuildRewardTaskDialog::personalBar_bar>("personalBar_bar"),
     member<&GuildRewardTaskDialog::tfGuildProgress>("tfGuildProgress"),
     member<&GuildRewardTaskDialog::tfRewardsDiamond>("tfRewardsDiamond"),
     member<&GuildRewardTaskDialog::tfRewardsGold>("tfRewardsGold"),
     member<&GuildRewardTaskDialog::tfRewardsNumber>("tfRewardsNumber"),
     member<&GuildRewardTaskDialog::btnCallBack>("btnCallBack"),
     member<&GuildRewardTaskDialog::avatarHolder>("avatarHolder"),
     member<&GuildRewardTaskDialog::tfAvatarName>("tfAvatarName"),
     member<&GuildRewardTaskDialog::tfAvatarName2>("tfAvatarName2"),
     member<&GuildRewardTaskDialog::tfGoodsName>("tfGoodsName"),
     member<&GuildRewardTaskDialog::iconHolder>("iconHolder"),
     member<&GuildRewardTaskDialog::tfGoodsHaveNumber>("tfGoodsHaveNumber"),
     member<&GuildRewardTaskDialog::tfRewardsLeftTime>("tfRewardsLeftTime"),
     member<&GuildRewardTaskDialog::btnLog>("btnLog")},
    {button<&GuildRewardTaskDialog::_pressBtnHelp>("pressHelp"),
     button<&GuildRewardTaskDialog::_pressBtnGetHongbao>("pressGet"),
     button<&GuildRewardTaskDialog::_pressBtnSendHongBao>("pressDelivery"),
     button<&GuildRewardTaskDialog::_pressBtnSubmit>("pressCommit"),
     button<&GuildRewardTaskDialog::_pressBtnCall>("pressCallBack"),
     button<&GuildRewardTaskDialog::_onPressRole>("pressAvatar"),
     button<&GuildRewardTaskDialog::_onShowLog>("pressLog"),
     button<&GuildRewardTaskDialog::_onPressHistory>("pressHistory")},
    &AbstractDialog::layout};

void GuildRewardTaskDialog::_initUI() {
    AbstractDialog::_initUI();
    // The bar takes the place of the sprite from the layout; showState() relies on it being there.
    progress_ = engine::ProgressBar::replace(personalBar_bar, personalBar_holder);
}

void GuildRewardTaskDialog::_afterClose() {
    AbstractDialog::_afterClose();
    // The timer calls tick() on this window, so it must not run on once the window is closed.
    // showDialog() starts it again.
    timer_.stop();
}

void GuildRewardTaskDialog::showDialog(const PelkoProtocol::GuildOfferTaskOneInfo& task) {
    constexpr int second = 1000;
    task_ = task;
    // The server sends the time that is left, and the countdown runs from this moment on.
    left_.start(task.iLeftTime);
    show(true);
    timer_.every(second, {this, &GuildRewardTaskDialog::tick});
    updateDialog();
}

void GuildRewardTaskDialog::updateData(const PelkoProtocol::OfferTaskSubmitGuildCSRsp& progress) {
    // An answer may arrive after the window has moved on to another task; its numbers would then
    // be wrong here.
    if (progress.iTaskId != task_.iTaskId) return;
    // Only the guild's progress, the player's own share and the time come with the answer.
    // Publisher, material and packet flags stay as showDialog() received them.
    task_.iGuildTaskData = progress.iGuildTaskData;
    task_.dwTaskData = progress.dwTaskData;
    left_.start(progress.iLeftTime);
    updateDialog();
}

void GuildRewardTaskDialog::packetsPosted() {
    // Marked here without waiting for new task data, so that the publisher's window changes at
    // once from sending packets to taking one.
    task_.bHaveSendHongbao = 1;
    task_.bLeastHongbaoCount = static_cast<uint8_t>(packets());
    updateDialog();
    guilds()->SendHBHistoryReq();  // where the new packet is, which he may take
}

// Gives null for a task that the table does not know, so callers check before they use the limits.
const tagGuildTaskOffer_Client* GuildRewardTaskDialog::row() const {
    return config<GuildTaskConfigData>().getGuildRewardTaskCfgById(task_.iTaskId);
}

void GuildRewardTaskDialog::tick() {
    tfRewardsLeftTime->setText(PelkoUtil::toHHMMSS(left_.left()));
}

// --- What it shows.

void GuildRewardTaskDialog::updateDialog() {
    tfTodayTimes->setText(std::to_string(task_.bPubCount));
    // Everything that belongs to a stage is hidden first, so showState() needs to switch on only
    // what applies. For a task without a table row it all stays hidden.
    for (engine::Node* group : std::initializer_list<engine::Node*>{commitGroup, waitingOtherGroup, waitToGetGroup,
                                                                    gottenGroup, deliveryGroup, getGroup, btnLog})
        group->setVisible(false);
    UpdateHBBtnState();
    publisher_.show(task_.ullPubUid, {.head = avatarHolder, .name = tfAvatarName, .shortensName = true});
    tfRewardsDiamond->setText(std::to_string(gameParameter(parameters::diamondsEach)));
    tfRewardsGold->setText(std::to_string(gameParameter(parameters::goldEach)));
    tfRewardsNumber->setText(std::to_string(packets()));
    // Writes the time at once, so the label is right before the timer's next call.
    tick();
    showMaterial();
    if (const auto* task = row()) showState(*task);
}

void GuildRewardTaskDialog::showMaterial() {
    const auto* material = config<MaterialConfigData>().getMaterialConfigByID(task_.iTaskTargetItemId);
    if (!material) return;
    icon_.show(iconHolder, task_.iTaskTargetItemId);
    tfGoodsName->setText(material->szName);
    tfGoodsHaveNumber->setText(std::to_string(storage()->getMetarialNumByID(task_.iTaskTargetItemId)));
}

void GuildRewardTaskDialog::showState(const tagGuildTaskOffer_Client& row) {
    const int done = task_.iGuildTaskData, whole = row.dwNeedNum;
    // Capped, because the guild may hold more than was asked for: 30 of 40 gives 75, and 50 of 40
    // gives 100 instead of 125. A need of 0 gives 0 and avoids the division.
    progress_->setPercentage(
        whole > 0 ? std::min(100.f * static_cast<float>(done) / static_cast<float>(whole), 100.f) : 0);
    tfGuildProgress->setText(engine::formatText("%d/%d", {done, whole}));
    // While material is missing, the packets play no part: the player either can still help or has
    // reached his own limit and waits for the others.
    if (done < whole) {
        const bool canHelp = static_cast<int>(task_.dwTaskData) < row.dwPersonLimit;
        commitGroup->setVisible(canHelp);
        waitingOtherGroup->setVisible(!canHelp);
        tfCommitTimes->setText(std::to_string(mostToBring(row)));
        return;
    }
    const bool isPublisher = task_.ullPubUid == UserData::g_UserId;
    // Asked before the publisher is looked at, because once the packets are out he takes one just
    // like the others.
    if (task_.bHaveSendHongbao) {
        gottenGroup->setVisible(task_.bHaveRecvHongbao);
        getGroup->setVisible(!task_.bHaveRecvHongbao);
        btnLog->setVisible(true);
    } else if (isPublisher) {
        // The material is complete and no packets are out yet: the publisher is asked to send
        // them, while everybody else waits and sees his name.
        deliveryGroup->setVisible(true);
    } else {
        waitToGetGroup->setVisible(true);
        HeadMgr::getInstance()->setPlayerName(task_.ullPubUid, tfAvatarName2, false, true);
        // The publisher can be called back only if the friendship is mutual and he is also an app
        // friend.
        btnCallBack->setVisible(friends()->IsBothWayFriend(task_.ullPubUid) &&
                                friends()->IsAppFriend(task_.ullPubUid));
    }
}

void GuildRewardTaskDialog::UpdateHBBtnState() {
    // The pointer itself is the condition: the group appears as long as there is an older packet.
    // It is kept apart from the stages, so it can be refreshed alone.
    HistoryGroup->setVisible(guilds()->getPackets()->GetHistoryHBInfo());
}

// --- Handing in.

int GuildRewardTaskDialog::mostToBring(const tagGuildTaskOffer_Client& row) const {
    // The smallest of three bounds: stock, what the guild still lacks, and what is left of the
    // player's limit. With 12 in stock, 35 of 40 done and 8 of 20 given, the bounds are 12, 5 and
    // 12, so he can bring 5.
    return std::min({storage()->getMetarialNumByID(task_.iTaskTargetItemId), row.dwNeedNum - task_.iGuildTaskData,
                     row.dwPersonLimit - static_cast<int>(task_.dwTaskData)});
}

bool GuildRewardTaskDialog::isTimeUp() const {
    const bool isUp = left_.left() <= 0;
    if (isUp) tell(timeIsUp);
    return isUp;
}

void GuildRewardTaskDialog::_pressBtnSubmit() {
    const auto* task = row();
    // isTimeUp() comes first because it tells the player itself; a task without a table row ends
    // silently.
    if (isTimeUp() || !task) return;
    // The order of the checks decides which reason the player hears. When both limits leave room,
    // a result of 0 can only mean that he has none of the material.
    if (task_.iGuildTaskData >= task->dwNeedNum) return tell(allThere);
    if (static_cast<int>(task_.dwTaskData) >= task->dwPersonLimit) return tell(ownLimit);
    const int most = mostToBring(*task);
    if (most <= 0) return tell(texts::noneInWarehouse);
    // The number goes along as the most he may choose. Nothing is booked here; the progress
    // changes when updateData() is called.
    guilds()->ShowGuildRewardTaskNumSelectDialog(
        {.dwAcceID = static_cast<uint32_t>(task_.iTaskTargetItemId), .dwCount = static_cast<uint32_t>(most)},
        task_.iTaskId);
}

// --- Red packets.

void GuildRewardTaskDialog::_pressBtnSendHongBao() {
    // The window stays open and unchanged until packetsPosted() reports the packets.
    if (!isTimeUp()) guilds()->SendCommonHongbaoReq();
}

void GuildRewardTaskDialog::_pressBtnGetHongbao() {
    const auto& packet = guilds()->getPackets()->GetCurHBInfo();
    show(false);
    // Poster and time of posting together name the packet, here as well as for the older ones.
    guilds()->SendRecvCommonHongbaoReq(packet.ullPostUid, packet.dwPostTime);
}

void GuildRewardTaskDialog::_onPressHistory() {
    const auto* packet = guilds()->getPackets()->GetHistoryHBInfo();
    // The older packet may be gone by the time of the press, and then there is nothing to request.
    if (!packet) return;
    guilds()->SendRecvCommonHongbaoReq(packet->ullPostUid, packet->dwPostTime);
    // Asks for the history anew after the packet was requested, so that the button can follow what
    // is left.
    guilds()->SendHBHistoryReq();
}

void GuildRewardTaskDialog::_onShowLog() {
    guilds()->sendFetchRewardTaskInfo();
}

// --- The publisher.

void GuildRewardTaskDialog::_pressBtnCall() {
    constexpr int feedOfTasks = 24;
    ShareMgr::GetInstance()->ShareToOneFriend(feedOfTasks, task_.ullPubUid, nullptr, "");
}

void GuildRewardTaskDialog::_onPressRole() {
    // A task without a publisher has no profile to open.
    if (task_.ullPubUid) profiles()->ShowStrangerInfoDialog(true, task_.ullPubUid);
}

void GuildRewardTaskDialog::_pressBtnHelp(engine::Node* sender, unsigned event) {
    UIUtil::PressHelp(sender, event, help, btnHelp, engine::Align::left, -20);
}
