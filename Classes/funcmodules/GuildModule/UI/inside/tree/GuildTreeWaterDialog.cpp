/*
 * Offers the ways to water the guild's tree, with what each gives and costs, and carries out the
 * one pressed. The list reads the ways from config, and each cell gathers its figures from three
 * tables in setData() and keeps a copy of its way. pressWater() checks the price, asks first if
 * diamonds are to be spent, then closes the window and sends the id of the way.
 */
#include "Classes/funcmodules/GuildModule/UI/inside/tree/GuildTreeWaterDialog.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/GuildModule/GuildGains.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/TipModule/DefaultTip.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/tables/GuildActConfigData.h"
#include "data/tables/GuildTreeWaterConfigData.h"
#include "data/tables/GuildWaterGoldConfigData.h"

// --- A way to water the tree.

const LayoutBinding GuildTreeWaterItem::layout{
    "panelGuild_treeWater_itemLayer",
    "UI/Guild/Tree/panelGuild_treeWater_item.ccbi",
    {member<&GuildTreeWaterItem::tfName>("tfName"), member<&GuildTreeWaterItem::tfGrownValue>("tfGrownValue"),
     member<&GuildTreeWaterItem::tfGrownMoney>("tfGrownMoney"), member<&GuildTreeWaterItem::tfHeart>("tfHeart"),
     member<&GuildTreeWaterItem::tfCharm>("tfCharm"), member<&GuildTreeWaterItem::tfAct>("tfAct"),
     member<&GuildTreeWaterItem::tfIconBtn>("tfIconBtn"),
     member<&GuildTreeWaterItem::tfBtnWaterMoney>("tfBtnWaterMoney"), member<&GuildTreeWaterItem::icon1>("icon1"),
     member<&GuildTreeWaterItem::icon2>("icon2"), member<&GuildTreeWaterItem::icon3>("icon3")},
    {button<&GuildTreeWaterItem::pressWater>("pressWater")}};

void GuildTreeWaterItem::setData(const tagGuildTreeWater_Client& way) {
    constexpr int watering = 2, priceLetters = 1;
    // Kept for pressWater(), which runs long after this call and needs the price and the id.
    way_ = way;
    // The activity points are found by the kind of action together with the id of the way; the
    // gold below is found by the growth the way gives. Either row may be missing, and its figure
    // is then 0.
    const auto* const activity = config<GuildActConfigData>().GetGuildActCfgByTypeID(watering, way.dwID);
    const auto* const gold = config<GuildWaterGoldConfigData>().GetGuildWaterGoldCfgByExp(way.dwTreeExp);
    // Covers just the first bAwardNum entries, so unused places at the end of the array are not
    // searched for heart or charm.
    const std::span gains(way.astAward, way.bAwardNum);
    tfName->setText(way.szName);
    tfGrownValue->setText(engine::formatText("+%d", {way.dwTreeExp}));
    tfGrownMoney->setText(engine::formatText("+%d", {gold ? gold->dwGold : 0}));
    tfHeart->setText(std::to_string(gainOf(gains, BASEINFO_TYPE_HEART)));
    tfCharm->setText(std::to_string(gainOf(gains, BASEINFO_TYPE_CHARM)));
    tfAct->setText(std::to_string(activity ? activity->dwValue : 0));
    tfIconBtn->setText(PelkoUtil::getAttrIconByPayType(way.bMoneyType, priceLetters));
    tfBtnWaterMoney->setText(std::to_string(way.dwPrice));
    icon1->setVisible(way.dwID == 1);
    icon2->setVisible(way.dwID == 2);
    // Ids 1 and 2 have their own icons and higher ones share the third: id 5 shows icon3. Setting
    // all three each time hides the icon of the way shown before.
    icon3->setVisible(way.dwID > 2);
}

void GuildTreeWaterItem::pressWater() {
    const Price price{way_.bMoneyType, way_.dwPrice};
    // Comes before the question, so a player who cannot pay is not asked to confirm.
    if (!price.canBePaid()) return;
    // Copies the id instead of capturing the cell, because the answer to the question may come
    // when the cell shows another way or no longer exists.
    const auto water = [id = way_.dwID] {
        // The window closes before the request goes out, so the same press cannot be repeated in
        // it while the server answers.
        guilds()->ShowGuildTreeWaterDialog(false);
        guilds()->SendWaterTree(id);
    };
    // Other kinds of money are spent at once; only diamonds need a confirmation, which shows the
    // amount.
    if (price.payType != BASEINFO_TYPE_DIAMOND) return water();
    askThenPay(gameText(texts::askToPay, {price.amount}), price, water);
}

// --- The window with all ways.

int GuildTreeWaterTableView::cellCount() {
    return static_cast<int>(config<GuildTreeWaterConfigData>().GetGuildTreeWaterCfg().size());
}
void GuildTreeWaterTableView::fillCell(engine::TableCell* cell, int row) {
    const auto& way = config<GuildTreeWaterConfigData>().GetGuildTreeWaterCfg()[static_cast<size_t>(row)];
    static_cast<GuildTreeWaterItem*>(cell)->setData(way);
}

const LayoutBinding GuildTreeWaterDialog::layout{"panelGuild_treeWater_layer",
                                                 "UI/Guild/Tree/panelGuild_treeWater.ccbi",
                                                 {member<&GuildTreeWaterDialog::btnHelp>("btnHelp"),
                                                  member<&GuildTreeWaterDialog::rewardsHolder>("rewardsHolder")},
                                                 {button<&GuildTreeWaterDialog::pressHelp>("pressHelp")},
                                                 &AbstractDialog::layout};

void GuildTreeWaterDialog::_initUI() {
    AbstractDialog::_initUI();
    // The ways come from config and do not change with the guild, so the list is filled once here
    // and not at each showing.
    ListLayer::createIn<GuildTreeWaterTableView>(rewardsHolder)->reload();
}

void GuildTreeWaterDialog::pressHelp() {
    constexpr int help = 301;
    DefaultTipR::getInstance()->show(gameText(help), btnHelp, 304, engine::Align::left, -20);
}
