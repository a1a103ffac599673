/*
 * Shows the players who have applied to the guild and sends the leaders' answers. The window asks
 * for the applicants in fetch, and updateApply takes their ids and hands them to the list, which
 * gives each cell one id. A cell keeps that id for its buttons. An answer changes nothing on
 * screen by itself: the rows stay until updateApply brings a new list.
 */
#include "Classes/funcmodules/GuildModule/UI/inside/information/GuildApplyDialog.h"

#include "Classes/framework/UIComponent/DeafSpot.h"
#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"

// --- Somebody who has applied.

const LayoutBinding GuildApplyItemCell::layout{
    "panelGuild_applicationItemLayer",
    "UI/Guild/panelGuild_applicationItem.ccbi",
    {member<&GuildApplyItemCell::avatarHolder>("avatarHolder"),
     member<&GuildApplyItemCell::vipShellHolder>("vipShellHolder"), member<&GuildApplyItemCell::tfName>("tfName")},
    {button<&GuildApplyItemCell::pressApply>("pressApply"),
     button<&GuildApplyItemCell::pressReject>("pressReject"),
     button<&GuildApplyItemCell::pressAvatar>("pressAvatar")}};

void GuildApplyItemCell::setData(uint64_t uid) {
    uid_ = uid;
    face_.show(uid, {.head = avatarHolder, .vipFrame = vipShellHolder, .name = tfName, .shortensName = true},
               true);
}

void GuildApplyItemCell::pressApply() {
    // One request carries both answers: true lets the applicant in, and false in pressReject turns
    // him away.
    guilds()->SendReplyJoinGuildCSReq(uid_, true);
}
void GuildApplyItemCell::pressReject() {
    guilds()->SendReplyJoinGuildCSReq(uid_, false);
}
void GuildApplyItemCell::pressAvatar() {
    profiles()->ShowStrangerInfoDialog(true, uid_);
}

// --- The list of applicants.

bool GuildApplyTableView::init(engine::Size size) {
    return PeopleList::init(size, {.cell = {740, 120}, .direction = engine::Direction::vertical, .grid = false});
}
void GuildApplyTableView::setData(std::vector<uint64_t> uids) {
    // The ids must be in place before reload, because cellCount and fillCell read them from uids_.
    uids_ = std::move(uids);
    reload();
}
void GuildApplyTableView::fillCell(engine::TableCell* cell, int row) {
    static_cast<GuildApplyItemCell*>(cell)->setData(playerAt(row));
}

// --- The window.

const LayoutBinding GuildApplyDialog::layout{
    "panelGuild_applicationLayer",
    "UI/Guild/panelGuild_application.ccbi",
    {member<&GuildApplyDialog::holder>("holder"), member<&GuildApplyDialog::memGroup>("memGroup"),
     member<&GuildApplyDialog::btnHelp>("btnHelp"), extraMember<&GuildApplyDialog::noApplicants>("noApplicants")},
    {button<&GuildApplyDialog::pressClear>("pressClear"), button<&GuildApplyDialog::pressHelp>("pressHelp")},
    &AbstractDialog::layout};

void GuildApplyDialog::_initUI() {
    AbstractDialog::_initUI();
    list_ = ListLayer::createIn<GuildApplyTableView>(holder);
}
void GuildApplyDialog::_beforeShow() {
    memGroup->setVisible(false);
}

void GuildApplyDialog::fetch() {
    guilds()->SendGetJoinGuildListCSReq();
}

void GuildApplyDialog::updateApply(std::vector<uint64_t> uids) {
    DeafSpot::underFinger();  // the next one moves up to where he has just judged one
    // This has to look at uids before the next line moves them away; afterwards the vector no
    // longer tells whether anybody applied.
    noApplicants->setVisible(uids.empty());
    list_->setData(std::move(uids));
}

void GuildApplyDialog::pressClear() {
    // A refusal with uid 0 names no single applicant, unlike the one a cell sends for its own
    // uid_.
    guilds()->SendReplyJoinGuildCSReq(0, false);
}
void GuildApplyDialog::pressHelp(engine::Node* sender, unsigned event) {
    constexpr int help = 249;
    UIUtil::PressHelp(sender, event, help, btnHelp, engine::Align::left, -20);
}
