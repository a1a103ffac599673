/*
 * Offers the gifts of the guild table as cards and sends the chosen one to a single member or to
 * everybody present. The receiver's uid travels from the window through the list into each card
 * that is filled, and 0 stands for everybody on the whole way. In that case the cards multiply
 * price and own gains by the number of other members, which is counted anew at each use.
 */
#include "Classes/funcmodules/GuildModule/UI/inside/interactive/GuildFlowerDialog.h"

#include <algorithm>

#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/GuildModule/GuildGains.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/TipModule/DefaultTip.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/tables/GuildConfigData.h"

namespace {

// How many members are here besides the player, who gives nothing to himself.
int othersHere() {
    // The bool counts as 1: with 5 online, a player who is a member gets 4, and one who only
    // visits gets 5.
    return guilds()->GetGuildData()->GetOnlineMemberNum() - guilds()->IsGuildMember();
}

}  // namespace

// --- A gift.

const LayoutBinding GuildFlowerItem::layout{
    "panelGuild_FlowerItemLayer",
    "UI/Guild/panelGuild_FlowerItem.ccbi",
    {member<&GuildFlowerItem::tfNumberLeft>("tfNumberLeft"), member<&GuildFlowerItem::iconGold>("iconGold"),
     member<&GuildFlowerItem::iconHeart>("iconHeart"), member<&GuildFlowerItem::iconDiamond>("iconDiamond"),
     member<&GuildFlowerItem::tfCost>("tfCost"), member<&GuildFlowerItem::icon1>("icon1"),
     member<&GuildFlowerItem::icon2>("icon2"), member<&GuildFlowerItem::icon3>("icon3"),
     member<&GuildFlowerItem::tfCharm_you>("tfCharm_you"), member<&GuildFlowerItem::tfHeart_you>("tfHeart_you"),
     member<&GuildFlowerItem::tfCharm_ta>("tfCharm_ta"), member<&GuildFlowerItem::tfHeart_ta>("tfHeart_ta"),
     member<&GuildFlowerItem::tfName>("tfName")},
    {button<&GuildFlowerItem::pressBuy>("pressBuy")}};

void GuildFlowerItem::setData(const tagGuildGift_Client& gift, uint64_t receiver) {
    gift_ = gift;
    receiver_ = receiver;
    tfName->setText(gift.szText);
    tfNumberLeft->setText(std::to_string(guildData()->getGuildSendGiftCountByID(gift.dwID)));
    // The first picture serves every gift without one of its own, so a new id in the table still
    // shows something.
    icon1->setVisible(gift.dwID != 2 && gift.dwID != 3);
    icon2->setVisible(gift.dwID == 2);
    icon3->setVisible(gift.dwID == 3);
    iconGold->setVisible(gift.bMoneyType == BASEINFO_TYPE_GOLD);
    iconHeart->setVisible(gift.bMoneyType == BASEINFO_TYPE_HEART);
    iconDiamond->setVisible(gift.bMoneyType == BASEINFO_TYPE_DIAMOND);

    // A gift to everybody is reckoned once per receiver, but at least once, so that a lone player
    // still sees the price of one. With 4 others, a price of 10 is shown as 40, and 3 hearts for
    // the giver as 12.
    const int times = receiver ? 1 : std::max(othersHere(), 1);
    // The counts tell how many entries of the award arrays are filled; the spans keep gainOf()
    // from reading past them.
    const std::span own(gift.astSelfAward, gift.bSelfAwardNum), others(gift.astOtherAward, gift.bOtherAwardNum);
    tfHeart_you->setText(std::to_string(gainOf(own, BASEINFO_TYPE_HEART) * times));
    tfCharm_you->setText(std::to_string(gainOf(own, BASEINFO_TYPE_CHARM) * times));
    // Not multiplied, because this is what one receiver gets, however many there are.
    tfHeart_ta->setText(std::to_string(gainOf(others, BASEINFO_TYPE_HEART)));
    tfCharm_ta->setText(std::to_string(gainOf(others, BASEINFO_TYPE_CHARM)));
    tfCost->setText(std::to_string(gift.dwPrice * times));
}

void GuildFlowerItem::pressBuy() {
    constexpr int nobodyHere = 235;
    // With nobody else present there is no one to give to, although the card shows a price for
    // one.
    if (!receiver_ && othersHere() < 1) return tell(nobodyHere);
    if (!Price{gift_.bMoneyType, gift_.dwPrice}.canBePaid()) return;
    // Receiver and gift id are copied, because the answer to the question may come after the card
    // has been filled with another row.
    const auto give = [receiver = receiver_, gift = gift_.dwID] {
        guilds()->SendSendGiftGuildCSReq(receiver, gift);
    };
    // Diamonds need a confirmation first; gifts for gold or hearts go out at once.
    if (gift_.bMoneyType != BASEINFO_TYPE_DIAMOND) return give();
    // The question names the whole sum: 20 diamonds for 5 others asks about 100.
    askThen(gameText(texts::askToPay, {gift_.dwPrice * (receiver_ ? 1 : othersHere())}), give);
}

// --- The list of gifts.

void GuildFlowerTableView::setData(uint64_t receiver) {
    // The receiver must be in place before refresh(), since fillCell() passes it on to the cards.
    receiver_ = receiver;
    refresh();
}
int GuildFlowerTableView::cellCount() {
    return static_cast<int>(config<GuildConfigData>().getGuildGiftCfgVec().size());
}
void GuildFlowerTableView::fillCell(engine::TableCell* cell, int row) {
    // Rows are positions in the table that cellCount() measures, not gift ids.
    const auto& gift = config<GuildConfigData>().getGuildGiftCfgVec()[static_cast<size_t>(row)];
    static_cast<GuildFlowerItem*>(cell)->setData(gift, receiver_);
}

// --- The window.

const LayoutBinding GuildFlowerDialog::layout{
    "panelGuild_FlowerLayer",
    "UI/Guild/panelGuild_Flower.ccbi",
    {member<&GuildFlowerDialog::holder>("holder"), member<&GuildFlowerDialog::tfMemNum>("tfMemNum"),
     member<&GuildFlowerDialog::tfInfo_single>("tfInfo_single"),
     member<&GuildFlowerDialog::tfInfo_all>("tfInfo_all"), member<&GuildFlowerDialog::btnHelp>("btnHelp")},
    {button<&GuildFlowerDialog::pressHelp>("pressHelp")},
    &AbstractDialog::layout};

void GuildFlowerDialog::_initUI() {
    AbstractDialog::_initUI();
    gifts_ = ListLayer::createIn<GuildFlowerTableView>(holder);
}

void GuildFlowerDialog::RefreshDialog() {
    tfMemNum->setText(std::to_string(guildData()->GetOnlineMemberNum()));
    // One of the two explanations is visible at a time, depending on whether a receiver is set.
    tfInfo_single->setVisible(receiver_ != 0);
    tfInfo_all->setVisible(receiver_ == 0);
    gifts_->setData(receiver_);
}

void GuildFlowerDialog::pressHelp() {
    constexpr int help = 248;
    DefaultTipR::getInstance()->show(gameText(help), btnHelp, 304, engine::Align::left, -20);
}
