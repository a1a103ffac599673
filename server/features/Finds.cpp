/*
 * Keeps the counts of items from one range of ids apart from the player's other belongings, and
 * hands out or counts things of any kind by their id. The saved state has the same type as the
 * answer to a fetch, so all() simply copies it. Finds works directly on that state and reports
 * each change to the game, while give() and heldOf() choose the right store for an id.
 */
#include "server/Finds.h"

#include <algorithm>
#include <span>

#include "server/Dock.h"
#include "server/Tables.h"
#include "server/Town.h"

using namespace PelkoProtocol;

namespace {

constexpr int fetchAll = 1;

// Both ends are excluded, so 112001 to 112999 pass.
constexpr bool isFind(int id) {
    return id > 112000 && id < 113000;
}

// Enough for a first exchange.
void begin(FetchIDStorageRsp& finds) {
    constexpr int things[][2] = {{112001, 4}, {112003, 3}};
    for (const auto& [id, count] : things)
        finds.astIDStorageItem[finds.wNumber++] = {.iItemID = id, .iItemNumber = count};
}

Item* find(FetchIDStorageRsp& finds, int id) {
    const std::span items(finds.astIDStorageItem, finds.wNumber);
    const auto item = std::ranges::find(items, id, &Item::iItemID);
    return item == items.end() ? nullptr : &*item;
}

void all(server::Call& call, const IDStorage_Request&, IDStorage_Response& response) {
    response.stResponseParam.stFetchIDStorageRsp = call.player.state<FetchIDStorageRsp>(begin);
}

const server::Answer answers[] = {{fetchAll, all}};

}  // namespace

server::Finds::Finds(Call& call) : call_(call), contents_(call.player.state<FetchIDStorageRsp>(begin)) {}

int server::Finds::count(int id) const {
    const Item* item = find(contents_, id);
    return item ? item->iItemNumber : 0;
}

void server::Finds::add(int id, int count) {
    Item* item = find(contents_, id);
    if (!item) {
        // When the list is full, a new id is dropped and no notice goes out.
        if (contents_.wNumber == std::size(contents_.astIDStorageItem)) return;
        item = &contents_.astIDStorageItem[contents_.wNumber++];
        *item = {.iItemID = id, .iItemNumber = 0};
    }
    item->iItemNumber += count;

    static CSMSG notice;
    // The buffer is static and keeps its last content, so wNumber must be zero again before the
    // entry below is added.
    ZeroMessage(notice);
    notice.stHead.wMsgID = IDStorage_Notify::messageId;
    auto& told = notice.body<IDStorage_Notify>();
    // The notice carries the new total, not the change: 4 with -1 added is told as 3, without a
    // red dot.
    told.astIDStorageItem[told.wNumber++] = *item;
    told.bIsNeedRedDot = count > 0;
    call_.notify(notice);
}

void server::give(Call& call, int id, int count) {
    const auto& ships = tables().sailing;
    const auto kind = static_cast<uint32_t>(id);
    if (isFind(id)) return Finds(call).add(id, count);
    if (ships.getSailPartInfoByID(kind)) return Dock(call).addParts(kind, count);
    if (ships.getSailUpStageInfoByID(kind)) {
        for (int i = 0; i < count; ++i) Dock(call).addShip(kind);
        return;
    }
    Belongings belongings(call);
    belongings.add(id, count);
    belongings.tellChanges();
}

int server::heldOf(Call& call, int id) {
    return isFind(id) ? Finds(call).count(id) : Belongings(call).count(id);
}
