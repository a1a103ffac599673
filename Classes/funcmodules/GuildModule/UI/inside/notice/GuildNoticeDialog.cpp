/*
 * Shows which gifts the player was given, by whom, and what they bring him in total. fetch() asks
 * the server, and SetNoticeData() splits the answer three ways: messages, gifts by kind, and sums
 * by attribute that it works out from the gift table. Each part fills its own list, and
 * updateMarks() then decides which empty hints and whether the collect button appear. The sums
 * stay in rewards_, where the button's visibility and outside callers read them.
 */
#include "Classes/funcmodules/GuildModule/UI/inside/notice/GuildNoticeDialog.h"

#include <algorithm>

#include "Classes/framework/util/Wording.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/TipModule/DefaultTip.h"
#include "Classes/middle/headMgr/HeadMgr.h"
#include "data/Texts.h"
#include "data/player/PlayerAttributes.h"
#include "data/tables/GuildConfigData.h"

using namespace PelkoProtocol;

// --- Messages.

const LayoutBinding GuildNoticeItem::layout{"panelGuild_message_infoItemLayer",
                                            "UI/Guild/panelGuild_message_infoItem.ccbi",
                                            {member<&GuildNoticeItem::tfInfo>("tfInfo")},
                                            {}};

// Builds the sentence from the sender's name and the gift's name. If either the player or the gift
// is not known, the row stays blank instead of showing half a sentence.
void GuildNoticeItem::setData(const GuildMsgInfo& message) {
    constexpr int toPlayer = 223, toAll = 224;
    const auto* const player = HeadMgr::getInstance()->getPlayerInfo(message.ullSendUid);
    const auto* const gift = config<GuildConfigData>().getGuildGiftCfgByID(message.iGiftId);
    // Type 1 takes the wording for a gift to everybody, and every other value the wording for a
    // gift to the player.
    tfInfo->setText(player && gift ? gameText(message.bType == 1 ? toAll : toPlayer,
                                              {player->szRoleName, 1, inSentence(gift->szText)})
                                   : "");
}

bool GuildNoticeTableView::init(engine::Size size) {
    return ListLayer::init(size, {.cell = {560, 30}, .direction = engine::Direction::vertical});
}
// --- Gifts and rewards.

const LayoutBinding GuildNoticeFlowerItem::layout{
    "panelGuild_message_objectItemLayer",
    "UI/Guild/panelGuild_message_objectItem.ccbi",
    {member<&GuildNoticeFlowerItem::iconHolder>("iconHolder"), member<&GuildNoticeFlowerItem::tfNum>("tfNum")},
    {}};

void GuildNoticeFlowerItem::setData(const GuildGiftInfo& gift) {
    // The picture is found by the gift's id: id 2 with a count of 3 loads icon/2_guild_flower.png
    // and shows +3. A new gift therefore needs a picture named in this way.
    picture_.show(iconHolder, engine::formatText("icon/%d_guild_flower.png", {gift.iGiftId}));
    tfNum->setText(engine::formatText("+%d", {gift.iGiftCount}));
}

const LayoutBinding GuildNoticeRewardItem::layout{
    "panelGuild_message_rewardsItemLayer",
    "UI/Guild/panelGuild_message_rewardsItem.ccbi",
    {member<&GuildNoticeRewardItem::iconHeart>("iconHeart"), member<&GuildNoticeRewardItem::iconGold>("iconGold"),
     member<&GuildNoticeRewardItem::iconGreen>("iconGreen"),
     member<&GuildNoticeRewardItem::iconHammer>("iconHammer"),
     member<&GuildNoticeRewardItem::iconDiamond>("iconDiamond"),
     member<&GuildNoticeRewardItem::iconCharm>("iconCharm"), member<&GuildNoticeRewardItem::tfNum>("tfNum")},
    {}};

void GuildNoticeRewardItem::setData(const GuildGiftInfo& reward) {
    const std::pair<engine::Sprite*, int> icons[] = {
        {iconGold, BASEINFO_TYPE_GOLD},     {iconGreen, BASEINFO_TYPE_GREEN},
        {iconHeart, BASEINFO_TYPE_HEART},   {iconDiamond, BASEINFO_TYPE_DIAMOND},
        {iconHammer, BASEINFO_TYPE_HAMMER}, {iconCharm, BASEINFO_TYPE_CHARM}};
    // Every icon is set on each filling, so none is left over from the row the cell showed before.
    // An attribute that is not in the table above hides them all, while its amount still appears.
    for (const auto& [icon, attribute] : icons) icon->setVisible(reward.iGiftId == attribute);
    tfNum->setText(engine::formatText("+%d", {reward.iGiftCount}));
}

// --- The window.

const LayoutBinding GuildNoticeDialog::layout{
    "panelGuild_messageLayer",
    "UI/Guild/panelGuild_message.ccbi",
    {member<&GuildNoticeDialog::infoHolder>("infoHolder"),
     member<&GuildNoticeDialog::objectHolder>("objectHolder"),
     member<&GuildNoticeDialog::rewardsHolder>("rewardsHolder"),
     member<&GuildNoticeDialog::noMessageGroup>("noMessageGroup"),
     member<&GuildNoticeDialog::infoNoNews>("infoNoNews"),
     member<&GuildNoticeDialog::infoNoFlower>("infoNoFlower"),
     member<&GuildNoticeDialog::btnRewards>("btnRewards"), member<&GuildNoticeDialog::btnHelp>("btnHelp")},
    {button<&GuildNoticeDialog::pressRewards>("pressRewards"), button<&GuildNoticeDialog::pressHelp>("pressHelp")},
    &AbstractDialog::layout};

void GuildNoticeDialog::_initUI() {
    AbstractDialog::_initUI();
    // SetNoticeData() uses the three lists without a check, so they have to exist before an answer
    // is passed in.
    messageList_ = ListLayer::createIn<GuildNoticeTableView>(infoHolder);
    giftList_ = ListLayer::createIn<GuildNoticeFlowerTableView>(objectHolder);
    rewardList_ = ListLayer::createIn<GuildNoticeRewardTableView>(rewardsHolder);
}

// The window opens empty and fills with the answer: what it showed last time may have been collected since.
void GuildNoticeDialog::_beforeShow() {
    hasMessages_ = false;
    rewards_.clear();
    // Hidden by hand and not through updateMarks(), which would take the still empty data for an
    // answer and announce that there is no news.
    for (engine::Node* node : {noMessageGroup.get(), infoNoNews.get(), infoNoFlower.get()})
        node->setVisible(false);
    btnRewards->setVisible(false);
}

void GuildNoticeDialog::fetch() {
    guilds()->SendNoticeMsgGuildReq();
}

void GuildNoticeDialog::SetNoticeData(const NoticeMsgGuild& notice) {
    std::vector<GuildGiftInfo> gifts;
    const std::span messages(notice.astGuildMsgList, notice.bGuildMsgCount);
    // The sums start from nothing, so that a second answer replaces the first and does not add to
    // it.
    rewards_.clear();
    for (const GuildGiftInfo& gift : std::span(notice.astGuildGiftList, notice.bGuildGiftCount)) {
        const auto* const row = config<GuildConfigData>().getGuildGiftCfgByID(gift.iGiftId);
        if (!row) continue;  // only a newer game knows it
        gifts.push_back(gift);
        for (const tagAttrAward& gain : std::span(row->astOtherAward, row->bOtherAwardNum)) {
            // There is one entry per attribute, with the attribute's id in iGiftId, so different
            // gifts that bring the same thing are added up.
            auto known = std::ranges::find(rewards_, int{gain.bAttrID}, &GuildGiftInfo::iGiftId);
            // insert() may move the vector's storage, which is why its result replaces the old
            // iterator. The new entry starts with a count of 0.
            if (known == rewards_.end()) known = rewards_.insert(known, {.iGiftId = gain.bAttrID});
            // 3 gifts of 5 hearts make 15, and 2 more of another kind with 10 hearts each raise
            // the same entry to 35.
            known->iGiftCount += gift.iGiftCount * gain.iValue;
        }
    }
    // Remembered as a flag, because the span points into the notice and the messages themselves go
    // to the list.
    hasMessages_ = !messages.empty();
    messageList_->renewData({messages.begin(), messages.end()});
    giftList_->setData(std::move(gifts));
    // The list gets a copy, while rewards_ stays behind for updateMarks() and
    // GetGuildNoticeRewardData().
    rewardList_->setData(rewards_);
    updateMarks();
}

void GuildNoticeDialog::updateMarks() {
    // The general hint needs both parts to be empty; the other two hints each look at their own
    // part. Gifts are judged by the sums in rewards_, so this has to run after those are complete.
    noMessageGroup->setVisible(!hasMessages_ && rewards_.empty());
    infoNoNews->setVisible(!hasMessages_);
    infoNoFlower->setVisible(rewards_.empty());
    btnRewards->setVisible(!rewards_.empty());
}

// Closes the window first, because the rewards fall over the scene behind it.
void GuildNoticeDialog::pressRewards() {
    show(false);
    // Closing does not clear rewards_: the sums can still be read afterwards, until the next
    // opening or the next answer.
    guilds()->SendRecvGiftGuildCSReq();
}

void GuildNoticeDialog::pressHelp() {
    constexpr int help = 247;
    DefaultTipR::getInstance()->show(gameText(help), btnHelp, 304, engine::Align::left, -20);
}
