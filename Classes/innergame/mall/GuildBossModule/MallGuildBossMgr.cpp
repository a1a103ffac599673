/*
 * Keeps the guild's bosses by mall and takes the player from choosing one to serving it. The
 * fetched list fills bosses_ and opens the window; startGuildBossChallenge then asks for the
 * boss's mall, and mallLoaded decides on arrival whether the count-down starts. isOnTheWay_ marks
 * the trip and isGuildBoss_ the service to come, while customerLevel_ carries the boss's level
 * into the challenge request.
 */
#include "Classes/innergame/mall/GuildBossModule/MallGuildBossMgr.h"

#include <algorithm>
#include <span>

#include "Classes/framework/Requests.h"
#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/funcmodules/GuildModule/UI/inside/guildBoss/GuildBossDialog.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "Classes/innergame/mall/MainUIModule/MallMainUIMgr.h"
#include "Classes/innergame/mall/MallMessages.records.h"
#include "Classes/innergame/mall/MapItemModule/MallMapItemMgr.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/MallConfigData.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"

using namespace PelkoProtocol;

MallGuildBossMgr* MallGuildBossMgr::GetInstance() {
    return singleton<MallGuildBossMgr>();
}
MallGuildBossMgr::MallGuildBossMgr() = default;
MallGuildBossMgr::~MallGuildBossMgr() = default;

bool MallGuildBossMgr::Init() {
    auto* const events = EventDispacher::getInstance();
    events->addEvent(this, &MallGuildBossMgr::mallLoaded, "EventMallLoadMapItemComplete");
    events->addEvent(this, &MallGuildBossMgr::forget, "EVENT_MALL_GREET_END");
    // Either event ends the boss state, so it doesn't carry over to a later service.
    events->addEvent(this, &MallGuildBossMgr::forget, "loginSuccess");
    return IModuleMgr::Init();
}

// --- Who they are.

void MallGuildBossMgr::sendFetchGuildBossReq() {
    askAndWait<Mall_Request>(MALL_FETCH_GUILD_BOSSES);
}

void MallGuildBossMgr::onFetchGuildBossRsp(const FetchGuildBossRsp& answer) {
    bosses_.clear();
    // Should two entries name the same mall, emplace keeps the first.
    for (const GuildBoss& boss : std::span(answer.astGuildBoss, answer.bNumber))
        bosses_.emplace(boss.bMallID, boss);
    // The answer leaves out bosses whom nobody has served yet.
    for (const auto& mall : malls()->getMallBossShopListInfo()) {
        const auto* first = config<MallConfigData>().GetMallGuildBossInfo(mall.mallId, 1);
        if (!first) continue;
        // try_emplace leaves a boss from the answer alone, so this level 1 entry fills only the
        // gaps.
        bosses_.try_emplace(
            mall.mallId,
            GuildBoss{.bMallID = mall.mallId, .wCurrentLevel = 1, .iLeftItemNumber = first->dwNeedNum});
    }
    auto* const window = madeOnce(dialog_);
    window->setChallengeInfo(!answer.iNextChallengeTime, answer.iLeftChallengeTime);
    // The window gets the address of bosses_, which stays valid as long as this manager lives.
    window->setData(&bosses_);
    window->show(true);
}

void MallGuildBossMgr::changeMallID(int mallId) {
    if (auto* window = whileOpen(dialog_)) window->changeMallID(mallId);
}

// --- Serving one.

void MallGuildBossMgr::startGuildBossChallenge(uint8_t mallId) {
    isGuildBoss_ = isOnTheWay_ = true;
    // A mall without an entry in bosses_ leaves customerLevel_ at its former value.
    if (const auto boss = bosses_.find(mallId); boss != bosses_.end()) customerLevel_ = boss->second.wCurrentLevel;
    malls()->fetchMyMallInfoRequest(mallId);
}

// Begins the count-down if the player has come to serve a guild's boss. If he went
// elsewhere first, this is an ordinary visit.
void MallGuildBossMgr::mallLoaded(engine::Object*) {
    // The first load after startGuildBossChallenge finds isOnTheWay_ true and clears it; a second
    // load finds it false and so ends the boss state.
    isGuildBoss_ = isGuildBoss_ && std::exchange(isOnTheWay_, false) && isAtHome();
    if (isGuildBoss_ && MallMapItemMgr::canCustomersPay()) mallHud()->startGreetCount();
}

void MallGuildBossMgr::sendGuildBossChallenge(uint8_t mallId, const std::vector<XYPos>& path) {
    askAndWaitForAny<Mall_Request>(MALL_CHALLENGE_GUILD_BOSS, [&](auto& request) {
        GuildBossChallengeReq& challenge = request.stParam.stGuildBossChallengeReq;
        challenge.bMallID = mallId;
        challenge.wCustomerLevel = customerLevel_;
        MallServicePath& way = challenge.stServicePath;
        // A path longer than astServiceNode is cut to its capacity, and the same count bounds the
        // copy below.
        way.wNumber = static_cast<uint16_t>(std::min(path.size(), std::size(way.astServiceNode)));
        std::copy_n(path.begin(), way.wNumber, way.astServiceNode);
    });
}
