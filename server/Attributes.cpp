#include "server/Attributes.h"

#include <algorithm>
#include <limits>
#include <span>

#include "Classes/funcmodules/FriendsModule/Friends.records.h"
#include "protocol/Notices.records.h"
#include "server/Mail.h"
#include "server/Payments.records.h"
#include "server/Quests.h"
#include "server/Tables.h"
#include "server/Town.h"
#include "server/Wishes.h"

using namespace PelkoProtocol;

namespace {

// Stops at the largest number that can be kept.
void add(int32_t& value, int by) {
    value = static_cast<int32_t>(std::min<int64_t>(int64_t{value} + by, std::numeric_limits<int32_t>::max()));
}

// False when the experience isn't enough, or there is no higher level.
bool riseOneLevel(server::Player& player) {
    int32_t& level = attribute(player, server::level);
    int32_t& gathered = attribute(player, server::experience);
    const auto& levels = server::tables().levels;
    const auto* present = levels.getConfigByLevel(level);
    const auto* next = levels.getConfigByLevel(level + 1);
    if (!present || !next || gathered < present->iExp) return false;
    gathered -= present->iExp;
    add(attribute(player, server::diamonds), next->iBonus);
    ++level;
    return true;
}

// False when the charm isn't enough for a higher level.
bool riseInCharm(server::Player& player) {
    int32_t& level = attribute(player, server::charmLevel);
    const int before = level;
    const auto& levels = server::tables().charm;
    // Each row tells the charm at which its level ends.
    for (const tagCharmLevel_Client& row : levels.getCharmLevels()) {
        const bool isOver = row.iCharmValue <= attribute(player, server::charm);
        if (isOver && levels.getCharmLevelByLevel(row.iCharmLevel + 1))
            level = std::max(level, row.iCharmLevel + 1);
    }
    return level != before;
}

// False when the town has been as prosperous before.
bool riseInProsperity(server::Player& player) {
    int32_t& highest = attribute(player, server::highestProsperity);
    const int before = highest;
    highest = std::max(before, attribute(player, server::prosperity));
    return highest != before;
}

// Each fifth level brings a vehicle, by letter.
void bringVehicle(server::Call& call, int level) {
    constexpr std::pair<int, int> vehicles[] = {{5, 100010},  {10, 110003}, {15, 120007},
                                                {20, 100012}, {25, 110005}, {30, 120009}};
    for (auto [at, vehicle] : vehicles) {
        if (at == level) server::sendMail(call, server::MailKind::newLevel, 0, {{vehicle, 1}});
    }
}

int vipLevel(server::Player& player) {
    return server::tables().vip.getVipLevelByRechargeValue(attribute(player, server::everPaid));
}

// Older towns: VIP levels once took more than they do now, and a town that was kept before this was noted has had
// the packages of those that it had reached then. Returns the last level whose package the player has had.
uint8_t& lastPackage(server::Player& player) {
    constexpr uint8_t unknown = 255;
    constexpr int formerSteps[] = {60,    300,   680,   1280,  2000,  3000,  5000,  8000,
                                   12000, 18000, 28000, 42000, 60000, 90000, 150000};
    uint8_t& level = player.state<VipPackages>([](VipPackages& packages) { packages.bLevel = unknown; }).bLevel;
    if (level == unknown) {
        const int paid = attribute(player, server::everPaid);
        level =
            static_cast<uint8_t>(std::ranges::count_if(formerSteps, [paid](int step) { return step <= paid; }));
    }
    return level;
}

// Each new VIP level brings a package.
void bringPackages(server::Call& call) {
    constexpr int firstPackage = 700000;
    server::Belongings belongings(call);
    uint8_t& level = lastPackage(call.player);
    if (level < vipLevel(call.player)) server::tellGrantsLeft(call);
    while (level < vipLevel(call.player)) {
        ++level;
        const tagProp_Client package = server::tables().props.GetPropById(firstPackage + level);
        for (const auto& thing : std::span(package.astItem, package.bNum))
            belongings.add(thing.dwItemID, thing.dwItemNum);
    }
    belongings.tellChanges();
}

}  // namespace

void server::addToAttribute(Call& call, int id, int by) {
    if (id == everPaid) lastPackage(call.player);  // before he has paid more
    add(attribute(call.player, id), by);
    static CSMSG notice;
    ZeroMessage(notice);
    notice.stHead.wMsgID = BaseInfo_Notify::messageId;
    auto& changes = notice.body<BaseInfo_Notify>();
    const auto tell = [&](int changed) {
        changes.astOneBaseInfo[changes.bUcNumber++] = {.iBaseInfoType = changed,
                                                       .iBaseInfoValue = attribute(call.player, changed)};
    };
    bool hasRisen = false;
    while (id == experience && riseOneLevel(call.player)) {
        hasRisen = true;
        bringVehicle(call, attribute(call.player, level));
    }
    tell(id);
    if (id == charm && riseInCharm(call.player)) tell(charmLevel);
    if (id == prosperity && riseInProsperity(call.player)) tell(highestProsperity);
    if (hasRisen) {
        tell(level);
        tell(diamonds);
    }
    call.notify(notice);
    // The game has to fetch what others see of the player anew, since his level is a part of it.
    if (hasRisen) call.tell(UpdateSnapInfo_Notify{.wNumber = 1, .uid = {call.player.uid()}});
    if (id == everPaid) bringPackages(call);
    if (id == diamonds && by < 0) movedDiamonds(call, DiamondsWay::spent, -by);
}

uint16_t server::pay(Call& call, int id, int64_t price) {
    if (attribute(call.player, id) < price) return tooLittle(id);
    if (price) addToAttribute(call, id, static_cast<int>(-price));
    return 0;
}

void server::give(Call& call, int id, int count) {
    const tagGeneralThing thing{id, count};
    give(call, {&thing, 1});
}

void server::give(Call& call, std::span<const tagGeneralThing> things) {
    Belongings belongings(call);
    for (const tagGeneralThing& thing : things) belongings.add(thing.dwItemID, thing.dwItemNum);
    belongings.tellChanges();
}
