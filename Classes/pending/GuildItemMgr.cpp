/*
 * Keeps the state of the guild's money tree and answers what the player may do with it.
 * SetGuildTreeItem stores a whole new state, the smaller setters change single fields of it, and
 * the two Can methods read it. People, items and events in the guild's scene have empty bodies
 * here.
 */
#include "Classes/funcmodules/GuildModule/GuildItemMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/funcmodules/GuildModule/GuildHandler.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/pending/NotBuiltYet.h"

using namespace PelkoProtocol;

GuildItemMgr* GuildItemMgr::GetInstance() {
    return singleton<GuildItemMgr>();
}
bool GuildItemMgr::ResetModuleData() {
    return true;
}

void GuildItemMgr::InitEvent() {}
void GuildItemMgr::RemoveAllEvent() {}
void GuildItemMgr::InitAllGuildItem() {}
void GuildItemMgr::RemoveAllGuildItem() {}

void GuildItemMgr::AddOnePeople(const GuildOnlineMemberData&) {}
void GuildItemMgr::RemoveOnePeopleByUid(uint64_t) {}
void GuildItemMgr::FreshOnePeopleFashion(uint64_t, int, int) {}
void GuildItemMgr::updatePeopleTitle() {}
void GuildItemMgr::showBoyAndGirlStar() {}
void GuildItemMgr::DoPeopleOperation(PeopleMenuOp, uint64_t) {
    notBuiltYet("GuildItemMgr::DoPeopleOperation");
}

void GuildItemMgr::SendActionApplyGuildCSReq(uint64_t, int) {
    notBuiltYet("GuildItemMgr::SendActionApplyGuildCSReq");
}
void GuildItemMgr::SendActionEndGuildCSReq(uint64_t, int) {
    notBuiltYet("GuildItemMgr::SendActionEndGuildCSReq");
}
bool GuildItemMgr::checkIsInSpeAction(uint64_t) {
    return false;
}
// Only the message types that arrive as answers are listed; members of GuildRows not named here
// keep their defaults.
GuildRows actionRows() {
    return {.answers = {{GUILD_ACTION_APPLY}, {GUILD_ACTION_REPLY}, {GUILD_ACTION_END}, {GUILD_ACTION_AWARD}}};
}

void GuildItemMgr::SetGuildTreeItem(const GuildTreeInfo& tree) {
    tree_ = tree;
}
void GuildItemMgr::SetGuildTreeItemStautus(MONEYTREE_SET_STATUS which, int value) {
    // The enum value is used directly as the index, so it must be 0, 1 or 2 in the order of this
    // array. Keep both in step. The value is cut to one byte: 256 would be stored as 0.
    uint8_t* const flags[] = {&tree_.bCanWater, &tree_.bHaveSendHongbao, &tree_.bHaveRecvHongbao};
    *flags[which] = static_cast<uint8_t>(value);
}
void GuildItemMgr::SetMoneyTreeExpTime(int seconds) {
    tree_.iLeastTreeExpTime = seconds;
}
void GuildItemMgr::WaterMoneyTreeItem() {}
void GuildItemMgr::RefreshMoneyTreeStatus(int) {}
// Needs bState 0, while CanGetHongBao needs bState 1, so the two are never true for the same
// state.
bool GuildItemMgr::CanWatering() const {
    return tree_.bCanWater == 1 && tree_.bState == 0;
}
// A packet must have been sent and not yet received by the player, and the guild on show must be
// the player's own.
bool GuildItemMgr::CanGetHongBao() const {
    return tree_.bHaveSendHongbao && !tree_.bHaveRecvHongbao && tree_.bState == 1 &&
           GuildMgr::GetInstance()->IsGuildMember();
}

void GuildItemMgr::setBoardEffectTag(bool shines) {
    boardShines_ = shines;
}
bool GuildItemMgr::IsSelfWatered() const {
    return true;
}
