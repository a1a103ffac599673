/*
 * Tells the player how a service went and lists what it brought. SetBaseData comes first, because
 * it empties the list and sets the number of unsatisfied customers that SetData checks. SetData
 * may then be called several times, for instance for rewards and for a bonus, and _beforeShow puts
 * the result on the screen. For a guild boss, SetExtraDataForGuildBoss has to be called before
 * showing too, since the verdict names that number. Pressing OK closes the window and may lead on
 * to the guild or to the list of unsatisfied customers.
 */
#include "Classes/innergame/mall/MapItemModule/dialogs/ServiceCompleteDialog.h"

#include <span>

#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/innergame/mall/MainUIModule/MallMainUIMgr.h"
#include "Classes/innergame/mall/MallReward.h"
#include "Classes/innergame/mall/MallService.records.h"
#include "data/Texts.h"
#include "engine/core/Events.h"

using namespace PelkoProtocol;

// --- The rewards.

const LayoutBinding ServiceRewardItem::layout{
    "mallPanelResult_itemLayer",
    "mall/UI/Panel/PanelResult/mallPanelResult_item.ccbi",
    {member<&ServiceRewardItem::iconHolder>("iconHolder"), member<&ServiceRewardItem::tfNum>("tfNum"),
     member<&ServiceRewardItem::baseNormal>("baseNormal"), member<&ServiceRewardItem::bgBaseValue>("bgBaseValue")},
    {}};

void ServiceRewardItem::setData(const ServiceRewardData& reward) {
    icon_.show(iconHolder, mallRewardPicture(reward.id));
    tfNum->setText(engine::formatText("%d", {reward.count}));
    // Exactly one of the two backgrounds shows, so a bonus can be told from a usual reward.
    baseNormal->setVisible(!reward.isBonus);
    bgBaseValue->setVisible(reward.isBonus);
}

// --- The window.

const LayoutBinding ServiceCompleteDialog::layout{
    "mallPanelResult_layer",
    "mall/UI/Panel/PanelResult/mallPanelResult.ccbi",
    {member<&ServiceCompleteDialog::holder>("holder"), member<&ServiceCompleteDialog::tfNpcInfo>("tfNpcInfo"),
     member<&ServiceCompleteDialog::titleLost>("titleLost"), member<&ServiceCompleteDialog::titleWin>("titleWin"),
     member<&ServiceCompleteDialog::npcLoct>("npcLoct"),
     member<&ServiceCompleteDialog::titleNormalGroup>("titleNormalGroup"),
     member<&ServiceCompleteDialog::titleBossGroup>("titleBossGroup"),
     member<&ServiceCompleteDialog::titleBossWin>("titleBossWin"),
     member<&ServiceCompleteDialog::titleBossLost>("titleBossLost")},
    {button<&ServiceCompleteDialog::_pressOK>("pressOk")},
    &AbstractDialog::layout};

void ServiceCompleteDialog::SetBaseData(int unsatisfied, int kind) {
    unsatisfied_ = unsatisfied;
    kind_ = kind;
    rewards_.clear();
}

void ServiceCompleteDialog::SetData(const ItemList& items, int prestige, int experience, bool isBonus) {
    // With even one unsatisfied customer the whole bonus is dropped: items, experience and
    // prestige.
    if (isBonus && unsatisfied_) return;
    // Just the first wNumber entries of the array are read.
    for (const Item& item : std::span(items.astItem, items.wNumber))
        rewards_.push_back({item.iItemID, item.iItemNumber, isBonus});
    // Experience and prestige become rows like the items, with ids from MALL_REWARD, and a 0 gets
    // no row. Two items with 50 experience and 0 prestige make three rows.
    if (experience > 0) rewards_.push_back({MALL_REWARD_EXP, experience, isBonus});
    if (prestige > 0) rewards_.push_back({MALL_REWARD_PRESTIGE, prestige, isBonus});
}

void ServiceCompleteDialog::_initUI() {
    AbstractDialog::_initUI();
    list_ = ListLayer::createIn<ServiceRewardTableview>(holder);
}

void ServiceCompleteDialog::_beforeShow() {
    const bool isBoss = kind_ == MALL_SERVICE_BOSS, isGuildBoss = kind_ == MALL_SERVICE_GUILD_BOSS;
    const bool isWon = isGuildBoss || !unsatisfied_;  // whatever the guild's guest gets is a success
    // The guild's boss shares the titles of a usual service. Only MALL_SERVICE_BOSS uses the other
    // group.
    titleNormalGroup->setVisible(kind_ == MALL_SERVICE_USUAL || isGuildBoss);
    titleBossGroup->setVisible(isBoss);
    // Both pairs are set whatever the kind, as the groups above decide which titles belong to it.
    for (const auto& [won, lost] : {std::pair{titleWin, titleLost}, {titleBossWin, titleBossLost}}) {
        won->setVisible(isWon);
        lost->setVisible(!isWon);
    }
    npcLoct->setVisible(!isWon);
    tfNpcInfo->setText(verdict());
    list_->setData(rewards_);
}

std::string ServiceCompleteDialog::verdict() const {
    constexpr int textAllSatisfied = 407, textSomeNot = 408, textGuildBoss = 489;
    // Tested before unsatisfied_, in step with isWon: a guild boss gets no verdict about
    // unsatisfied customers.
    if (kind_ == MALL_SERVICE_GUILD_BOSS) return gameText(textGuildBoss, {soldToGuildBoss_});
    return gameText(unsatisfied_ ? textSomeNot : textAllSatisfied);
}

void ServiceCompleteDialog::_pressOK() {
    show(false);
    if (kind_ == MALL_SERVICE_GUILD_BOSS) {
        // With "Repeat" on, the next customers are about to come. They would keep him here.
        mallHud()->GetMallMainUI()->removeGreetCountTimer();
        mallHud()->updateCutomerUI();
        GuildMgr* const guild = guilds();
        guild->SendEnterGuildCSReq(guild->GetGuildData()->myGuildId(), 0);
    } else if (unsatisfied_) {
        // Reached only when the service wasn't for a guild boss, even if unsatisfied_ is set there
        // too.
        fire("EVENT_SHOW_CUSTOMER_UNSATISFIED_DIALOG");
    }
}
