#include "server/Bag.h"

#include <algorithm>

#include "server/Attributes.h"
#include "server/Tables.h"

using namespace PelkoProtocol;

namespace {

constexpr uint16_t refused = 1;

void fetch(server::Call& call, const Kitbag_Request&, Kitbag_Response& response) {
    response.stResponseParam.stFetchKitbagRsp = server::Bag(call).contents();
}

void sell(server::Call& call, const Kitbag_Request& request, Kitbag_Response& response) {
    const uint32_t id = request.stRequestParam.stDelKitbagReq.dwBuildingID;
    const auto* row = server::tables().buildings.getBuildingConfigByID(static_cast<int>(id));
    KitBagData taken;
    if (!row || !row->bCanSell || !server::Bag(call).take(id, taken)) {
        response.wResult = refused;
        return;
    }
    addToAttribute(call, server::gold, row->dwSellPrice);
}

const server::Answer answers[] = {{1, fetch}, {2, sell}};

}  // namespace

server::Bag::Bag(Call& call) : call_(call), contents_(call.player.state<FetchKitbagRsp>()) {}

// Equal buildings share an entry.
void server::Bag::add(uint32_t buildingId, uint8_t level, int32_t experience) {
    KitBagData* const entries = contents_.astKitBagDataList;
    KitBagData* const end = entries + contents_.wNumber;
    KitBagData* entry = std::find_if(entries, end, [=](const KitBagData& other) {
        return other.dwBuildingID == buildingId && other.bBuildingLevel == level &&
               other.iBuildingExp == experience;
    });
    if (entry == end) {
        if (contents_.wNumber == std::size(contents_.astKitBagDataList)) return;
        int32_t highest = 0;
        for (const KitBagData* other = entries; other != end; ++other)
            highest = std::max(highest, other->iThingSeq);
        *entry = {.dwBuildingID = buildingId,
                  .wNum = 0,
                  .iThingSeq = highest + 1,
                  .bBuildingLevel = level,
                  .iBuildingExp = experience};
        ++contents_.wNumber;
    }
    ++entry->wNum;
    tell(*entry, true);
}

bool server::Bag::take(uint32_t buildingId, KitBagData& taken) {
    KitBagData* const entries = contents_.astKitBagDataList;
    return takeFrom(std::find_if(entries, entries + contents_.wNumber,
                                 [=](const KitBagData& entry) { return entry.dwBuildingID == buildingId; }),
                    taken);
}

bool server::Bag::takeEntry(int32_t number, uint32_t buildingId, KitBagData& taken) {
    KitBagData* const entries = contents_.astKitBagDataList;
    return takeFrom(std::find_if(entries, entries + contents_.wNumber,
                                 [=](const KitBagData& entry) {
                                     return entry.iThingSeq == number && entry.dwBuildingID == buildingId;
                                 }),
                    taken);
}

bool server::Bag::takeFrom(KitBagData* entry, KitBagData& taken) {
    KitBagData* const end = contents_.astKitBagDataList + contents_.wNumber;
    if (entry == end) return false;
    --entry->wNum;
    taken = *entry;
    taken.wNum = 1;
    tell(*entry, false);
    if (!entry->wNum) {
        std::move(entry + 1, end, entry);
        --contents_.wNumber;
    }
    return true;
}

void server::Bag::tell(const KitBagData& entry, bool isNew) {
    static CSMSG message;
    ZeroMessage(message);
    message.stHead.wMsgID = Kitbag_Notify::messageId;
    auto& notice = message.body<Kitbag_Notify>();
    notice.stKitBagData = entry;
    notice.bIsNeedRedDot = isNew;
    call_.notify(message);
}
