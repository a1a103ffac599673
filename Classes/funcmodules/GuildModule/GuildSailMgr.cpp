/*
 * Sends the requests about the guild's voyage and lets their answers open or fill its windows. The
 * answer to the state request picks the window to open; those with lists, position or log only
 * fill a window that is still open, and are otherwise not shown. `isHero_` links two answers: the
 * log sets it and the reward uses it up, so the log has to be fetched before the reward is
 * claimed.
 */
#include "Classes/funcmodules/GuildModule/GuildSailMgr.h"

#include <algorithm>
#include <span>

#include "Classes/framework/Requests.h"
#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/GuildModule/GuildSail.records.h"
#include "Classes/funcmodules/GuildModule/UI/EnrollSailDialog.h"
#include "Classes/funcmodules/GuildModule/UI/inside/sail/GuildSailFeedDialog.h"
#include "Classes/funcmodules/GuildModule/UI/inside/sail/GuildSailLogRewardDialog.h"
#include "Classes/funcmodules/GuildModule/UI/inside/sail/GuildSailMapDialog.h"
#include "Classes/funcmodules/GuildModule/UI/inside/sail/SailMemberDialog.h"
#include "Classes/funcmodules/GuildModule/UI/inside/sail/ShipListDialog.h"
#include "Classes/funcmodules/MainUIModule/GuildMainUI.h"
#include "data/player/UserData.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"

using namespace PelkoProtocol;

namespace {

// One shared set of windows. `madeOnce` fills a slot when its window is first needed, and
// `whileOpen` gives null while the window isn't shown.
struct SailWindows {
    engine::Ref<EnrollSailDialog> enroll;
    engine::Ref<SailMemberDialog> members;
    engine::Ref<ShipListDialog> ships;
    engine::Ref<GuildSailMapDialog> map;
    engine::Ref<GuildSailLogRewardDialog> log;
    engine::Ref<GuildSailFeedDialog> hero;
};

SailWindows& sailWindows() {
    return *singleton<SailWindows>();
}

// The player has seen the news about the fleet, so its mark goes.
void clearMark() {
    // The stored flag is cleared even when there is no main UI, so the news doesn't count as
    // unseen later.
    guildData()->SetHasGuildSailNew(false);
    if (GuildMainUI* hud = guilds()->getMainUI()) hud->SetGuildSailNew(false);
}

}  // namespace

GuildSailMgr* GuildSailMgr::getInstance() {
    return singleton<GuildSailMgr>();
}

bool GuildSailMgr::ResetModuleData() {
    // Only the hero flag is reset; the windows are left as they are.
    isHero_ = false;
    return true;
}

// --- Requests.

void GuildSailMgr::sendFetchSailStateReq(int) {
    askAndWait<Sail_Request>(SAIL_GUILD_STATE);
}
void GuildSailMgr::sendEnrollGuildSailReq() {
    askAndWait<Sail_Request>(SAIL_GUILD_ENROLL);
}
void GuildSailMgr::sendFetchEnrolledListReq() {
    askAndWait<Sail_Request>(SAIL_GUILD_PLAYERS);
}
void GuildSailMgr::sendFetchShipListReq(uint64_t uid) {
    askAndWait<Sail_Request>(SAIL_GUILD_SHIPS, [uid](Sail_Request& request) {
        request.stRequestParam.arm<SailGuildShipReq>().ullUid = uid;
    });
}
void GuildSailMgr::sendFetchSailMapInfoReq() {
    askAndWait<Sail_Request>(SAIL_GUILD_POINT);
}
void GuildSailMgr::sendFetchSailLogReq() {
    askAndWait<Sail_Request>(SAIL_GUILD_LOG);
    // Forgets what an earlier log said, so that a reward can't announce the player as a hero of a
    // voyage whose log he read before.
    isHero_ = false;
}
void GuildSailMgr::sendGetRewardReq() {
    askAndWait<Sail_Request>(SAIL_GUILD_REWARD);
}

// --- Answers.

void GuildSailMgr::onFetchSailStateRsp(const SailGuildStateRsp& state) {
    // The reward is tested first, so the map opens for it even if `bIsEnrolled` isn't 1. The event
    // is fired after the window was opened, whichever it is.
    if (state.bCanReward == 1)
        showGuildSailMapDialog(true);
    else if (state.bIsEnrolled != 1)
        showEnrollDialog(state.iSailLeftTime);
    else if (state.iSailLeftTime <= 0)
        showSailMemberDialog(true);
    else
        showGuildSailMapDialog(true);
    fire("EVENT_GUILD_SAIL_CLICK", nullptr);
}

void GuildSailMgr::onEnrollGuildSailRsp() {
    showSailMemberDialog(true);
    clearMark();
}

void GuildSailMgr::onFetchEnrolledListRsp(const SailGuildPlayerRsp& members) {
    if (auto* dialog = whileOpen(sailWindows().members)) dialog->updateDialog(members);
}

void GuildSailMgr::onFetchShipListRsp(uint64_t uid, const SailGuildShipRsp& ships) {
    auto* const dialog = whileOpen(sailWindows().ships);
    // If the player has gone from one member's ships to another's, a late answer for the first
    // must not fill the list of the second.
    if (dialog && dialog->shownUid() == uid) dialog->updateDialog(ships);
}

void GuildSailMgr::onFetchSailMapInfoRsp(const SailGuildPointRsp& position) {
    if (auto* dialog = whileOpen(sailWindows().map)) dialog->updateDialog(position);
}

void GuildSailMgr::onFetchSailLogRsp(const SailGuildLogRsp& log) {
    // This comes before the check of the window, so the flag is right even if the log was closed
    // meanwhile. With `|=`, a further answer can't take back what an earlier one found.
    isHero_ |= std::ranges::count(std::span(log.heroUid, log.bHeroUidCount), UserData::g_UserId) > 0;
    if (auto* dialog = whileOpen(sailWindows().log)) dialog->updateDialog(log);
}

void GuildSailMgr::onGetRewardRsp(const SailGuildRewardRsp& reward) {
    // The flag is cleared as it is read, so one log leads to at most one hero window. Without a
    // log that names the player, only the mark goes.
    if (std::exchange(isHero_, false)) showGuildSailFeedDialog(reward.iPointID);
    clearMark();
}

// --- Windows.

void GuildSailMgr::showEnrollDialog(int seconds) {
    madeOnce(sailWindows().enroll)->showDialog(seconds);
}
EnrollSailDialog* GuildSailMgr::getEnrollDialogForGuide() {
    return whileOpen(sailWindows().enroll);
}
void GuildSailMgr::showSailMemberDialog(bool show) {
    madeOnce(sailWindows().members)->show(show);
}
void GuildSailMgr::showShipListDialog(uint64_t uid) {
    madeOnce(sailWindows().ships)->showDialog(uid);
}
void GuildSailMgr::showGuildSailMapDialog(bool show) {
    madeOnce(sailWindows().map)->show(show);
}
void GuildSailMgr::showGuildSailLogDialog(bool show) {
    madeOnce(sailWindows().log)->show(show);
}
void GuildSailMgr::showGuildSailFeedDialog(int pointId) {
    madeOnce(sailWindows().hero)->showDialog(pointId);
}
