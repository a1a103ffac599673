/*
 * Shows the day's red packets and lets the player publish a reward task for diamonds. showDialog
 * takes the number of publications left, which arranges the buttons and later decides whether a
 * press on publish is turned down. The packets are read from the guild manager, by the window and
 * by the list alike, so UpdateHBBtnList can be called again whenever they have changed. Publishing
 * and taking just send requests; neither changes left_ or the packets here.
 */
#include "Classes/funcmodules/GuildModule/UI/inside/rewardTask/GuildRewardTaskPublishDialog.h"

#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/GuildModule/GuildItemMgr.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "data/ParameterNumbers.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"

// --- Packets.

const LayoutBinding HongbaoItemCell::layout{
    "panelReward_item",
    "UI/Guild/RewardsQuest/panelGuild_reward_item.ccbi",
    {member<&HongbaoItemCell::btnHongBao1>("btnHongBao1"), member<&HongbaoItemCell::btnHongBao2>("btnHongBao2"),
     member<&HongbaoItemCell::btnHongBao3>("btnHongBao3"), member<&HongbaoItemCell::btnHongBao4>("btnHongBao4")},
    {button<&HongbaoItemCell::take>("pressHongBao1")}};

void HongbaoItemCell::setData(const PostedPacket& packet) {
    packet_ = packet;
    engine::Button* const buttons[] = {btnHongBao1, btnHongBao2, btnHongBao3, btnHongBao4};
    for (int i = 0; i < 4; ++i) {
        // State 1 shows btnHongBao1 and state 3 shows btnHongBao3; a state outside 1 to 4 hides
        // all four. Each button is set both ways, so nothing stays visible from a packet the cell
        // showed before.
        buttons[i]->setVisible(i + 1 == packet.state);
        // A player who hasn't watered still sees the packet, but can't press it.
        buttons[i]->setEnabled(guildScene()->IsSelfWatered());
    }
}

// Poster and time together tell the server which packet is meant; they come from the copy that
// setData kept. The history is asked for after the taking, so that the answer can already reflect
// it.
void HongbaoItemCell::take() {
    guilds()->SendRecvCommonHongbaoReq(packet_.poster, packet_.time);
    guilds()->SendHBHistoryReq();
}

// The row is used as the packet's index as it is. cellCount doesn't look at the number of packets,
// so GetHistoryHBInfoByIdx has to answer for every row from 0 to 5.
void HongbaoTableView::fillCell(engine::TableCell* cell, int row) {
    static_cast<HongbaoItemCell*>(cell)->setData(guilds()->getPackets()->GetHistoryHBInfoByIdx(row));
}

// --- The window.

const LayoutBinding GuildRewardTaskPublishDialog::layout{
    "panelGuild_rewardsQuest_publishLayer",
    "UI/Guild/RewardsQuest/panelGuild_rewardsQuest_publish.ccbi",
    {member<&GuildRewardTaskPublishDialog::btnHelp>("btnHelp"),
     member<&GuildRewardTaskPublishDialog::tfTodayTimes>("tfTodayTimes"),
     member<&GuildRewardTaskPublishDialog::tfPublishMoney>("tfPublishMoney"),
     member<&GuildRewardTaskPublishDialog::rewardValue1>("rewardValue1"),
     member<&GuildRewardTaskPublishDialog::rewardValue2>("rewardValue2"),
     member<&GuildRewardTaskPublishDialog::btnPublishLayer>("btnPublishLayer"),
     member<&GuildRewardTaskPublishDialog::btnTodayLog>("btnTodayLog"),
     member<&GuildRewardTaskPublishDialog::listRect>("listRect"),
     member<&GuildRewardTaskPublishDialog::CantHongbao>("CantHongbao")},
    {button<&GuildRewardTaskPublishDialog::_onPressPublish>("pressPublish"),
     button<&GuildRewardTaskPublishDialog::_onPressHelp>("pressHelp"),
     button<&GuildRewardTaskPublishDialog::_onTodayLog>("pressTodayLog")},
    &AbstractDialog::layout};

namespace {

enum { goldOfAll = 293 };  // numbers of parameters

}  // namespace

void GuildRewardTaskPublishDialog::_initUI() {
    AbstractDialog::_initUI();
    // This is the same parameter that _onPressPublish charges, so the price shown and the price
    // paid agree.
    tfPublishMoney->setText(std::to_string(gameParameter(parameters::rewardTaskPrice)));
    rewardValue1->setText(std::to_string(gameParameter(goldOfAll)));
    rewardValue2->setText(std::to_string(gameParameter(parameters::diamondsEach)));
    packets_ = ListLayer::createIn<HongbaoTableView>(listRect);
}

void GuildRewardTaskPublishDialog::showDialog(int publicationsLeft) {
    left_ = publicationsLeft;
    show(true);
    tfTodayTimes->setText(std::to_string(left_));
    // With 2 left, the log button is hidden and the publish button stands at 326. With 0 left, the
    // log button appears and the publish button moves to 200; it can still be pressed, but
    // _onPressPublish then refuses.
    btnTodayLog->setVisible(!left_);
    btnPublishLayer->setPosition({left_ ? 326.f : 200.f, 4});
    UpdateHBBtnList();
}

// Without packets both the list and CantHongbao are hidden. With packets, a player who hasn't
// watered sees both, and one who has sees the list alone.
void GuildRewardTaskPublishDialog::UpdateHBBtnList() {
    const GuildPackets& packets = *guilds()->getPackets();
    const bool hasPackets = packets.GetHistoryHBNumber() > 0;
    listRect->setVisible(hasPackets);
    CantHongbao->setVisible(hasPackets && !guildScene()->IsSelfWatered());
    packets_->refresh();
}

void GuildRewardTaskPublishDialog::_onPressPublish() {
    enum Text { noneLeft = 484 };
    // Tested before the question, so that nobody is asked to pay for a publication he can't have.
    if (left_ <= 0) return tell(noneLeft);
    const Price diamonds{BASEINFO_TYPE_DIAMOND, gameParameter(parameters::rewardTaskPrice)};
    askThenPay(gameText(texts::askToPay, {diamonds.amount}), diamonds,
               [keep = engine::Ref<GuildRewardTaskPublishDialog>(this)] {
                   // The answer may come late: keep holds the dialog in memory until then, and
                   // isShowing tells whether it was closed meanwhile. The request is sent in both
                   // cases.
                   guilds()->SendPublishGuildOfferTask();
                   if (keep->isShowing()) keep->show(false);
               });
}

// Sends the request and nothing more; no window is opened from here.
void GuildRewardTaskPublishDialog::_onTodayLog() {
    guilds()->sendFetchPacketLog();
}

void GuildRewardTaskPublishDialog::_onPressHelp(engine::Node* sender, unsigned event) {
    constexpr int help = 485;
    UIUtil::PressHelp(sender, event, help, btnHelp, engine::Align::left, -20);
}
