/*
 * Lists the members who sail along and shows how many ships the fleet has. fetch asks the server
 * for the enrolled players, and updateDialog puts the answer into the table that _initUI created.
 * Each row keeps its player's uid, so that a press can open the list of that player's ships.
 */
#include "Classes/funcmodules/GuildModule/UI/inside/sail/SailMemberDialog.h"

#include <span>

#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/funcmodules/GuildModule/GuildSailMgr.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"

using PelkoProtocol::GuildPlayer;

const LayoutBinding SailMemberItem::layout{
    "panelGuild_sailFleet_readyItem_layer",
    "UI/Guild/sail/panelGuild_sailFleet_readyItem.ccbi",
    {member<&SailMemberItem::avatarHolder>("avatarHolder"), member<&SailMemberItem::returnSail>("returnSail")},
    {button<&SailMemberItem::pressCheck>("pressCheck")}};

void SailMemberItem::setData(const GuildPlayer& member) {
    constexpr int isBack = 2;
    // Kept for pressCheck, which gets no argument to tell whose row was pressed.
    uid_ = member.ullPlayerUid;
    face_.show(uid_, {.head = avatarHolder}, true);
    // State 2 shows the mark and any other state hides it, so a row filled anew doesn't keep the
    // mark of another member.
    returnSail->setVisible(member.bState == isBack);
}

void SailMemberItem::pressCheck() {
    fleet()->showShipListDialog(uid_);
}

// --- The window.

const LayoutBinding SailMemberDialog::layout{
    "panelGuild_sailFleet_ready_layer",
    "UI/Guild/sail/panelGuild_sailFleet_ready.ccbi",
    {member<&SailMemberDialog::tfNumber>("tfNumber"), member<&SailMemberDialog::tfTime>("tfTime"),
     member<&SailMemberDialog::holder>("holder"), member<&SailMemberDialog::btnHelp>("btnHelp")},
    {button<&SailMemberDialog::pressHelp>("pressHelp")},
    &AbstractDialog::layout};

void SailMemberDialog::_initUI() {
    AbstractDialog::_initUI();
    members_ = ListLayer::createIn<SailMemberTable>(holder);
}

// This number comes from the game's parameters, so it can be shown without waiting for the server.
void SailMemberDialog::_beforeShow() {
    tfTime->setText(std::to_string(gameParameter(parameters::fleetsADay)));
}

void SailMemberDialog::fetch() {
    fleet()->sendFetchEnrolledListReq();
}

void SailMemberDialog::updateDialog(const PelkoProtocol::SailGuildPlayerRsp& members) {
    constexpr int textShips = 330;
    // bMemberCount limits the array: with a count of 3, the entries from index 3 on are not read.
    const std::span players(members.astGuildPlayer, members.bMemberCount);
    members_->renewData({players.begin(), players.end()});
    // The number of ships comes from the answer and isn't the count of rows, so the two may
    // differ.
    tfNumber->setText(std::to_string(members.wCurShipNumber) + gameText(textShips, {}, members.wCurShipNumber));
}

void SailMemberDialog::pressHelp(engine::Node* sender, unsigned event) {
    constexpr int help = 334;
    UIUtil::PressHelp(sender, event, help, btnHelp, engine::Align::left, -20);
}
