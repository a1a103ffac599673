// Many buildings at once, and the reminders of what gets ready.

#include "Classes/funcmodules/MapItemModule/FarmlandItem.h"
#include "Classes/funcmodules/MapItemModule/FruitTreeItem.h"
#include "Classes/funcmodules/MapItemModule/MapItemHandler.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/ProductBuildingItem.h"
#include "Classes/funcmodules/PushModule/PushMgr.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/player/DataUtils.h"
#include "data/tables/BuildingConfigData.h"
#include "data/tables/MaterialConfigData.h"
#include "data/tables/PushConfigData.h"
#include "engine/core/Format.h"
#include "platform/JavaBridge.h"

using namespace PelkoProtocol;

namespace {

const tagMaterial_Client* material(int id) {
    return config<MaterialConfigData>().getMaterialConfigByID(id);
}

// Its materials are on their way, but until the answer comes they are still in the warehouse.
bool isBeingSupplied(MapItem& item) {
    return item.getStatus() == STATE_WANTS_SUPPLY && item.isClicked() && item.getConfig();
}

// A copy of the warehouse from which several productions take in turn, first those that were tapped already.
class Stock {
public:
    // Subtracts at once what tapped buildings will use. With 5 pieces in the warehouse and a
    // tapped building that needs 3, countOf gives 2.
    explicit Stock(std::span<const engine::Ref<MapItem>> items) {
        for (const StorageData& entry : storage()->getStorageDataVec()) {
            counts_[entry.itemId] = entry.count;
        }
        for (auto& item : items) {
            if (isBeingSupplied(*item)) use(*item->getConfig());
        }
    }
    int countOf(int itemId) { return counts_[itemId]; }
    // Takes the inputs; returns what the missing ones cost in gold, or -1 when gold can't buy one of them.
    int take(const tagBuilding_Client& building) {
        int price = 0;
        for (const auto& input : std::span(building.astInput, building.bInputNum)) {
            // Empty slots and special items cost nothing here.
            if (!input.dwItemID || DataUtils::isSpecItemID(input.dwItemID)) continue;
            const tagMaterial_Client* row = material(input.dwItemID);
            // Leaves before use(), so a building that can't be supplied takes nothing away from
            // those after it.
            if (!row || row->iSupplyPrice <= 0) return -1;
            // Only the shortage is paid for: needing 5 with 3 in stock at a price of 4 costs 8,
            // and the stock then falls to 0.
            price += row->iSupplyPrice * std::max(input.dwItemNum - counts_[input.dwItemID], 0);
        }
        use(building);
        return price;
    }

private:
    void use(const tagBuilding_Client& building) {
        for (const auto& input : std::span(building.astInput, building.bInputNum)) {
            int& count = counts_[input.dwItemID];
            // Stops at zero, since what is missing gets bought and must not burden the next
            // building as a debt.
            count = std::max(count - input.dwItemNum, 0);
        }
    }

    std::map<int, int> counts_;
};

}  // namespace

void MapItemMgr::doProduceBatchOp(int command, const std::vector<uint32_t>& uids) {
    // Accepting help is one request for the whole list. Supply and output are started building by
    // building, and numbers that belong to no product building are skipped.
    isBatchOp_ = true;
    if (command == BATCH_ACCEPT_HELP) return handler_->SendBatchBuildingOpRequest(command, uids);
    for (uint32_t uid : uids) {
        auto* building = dynamic_cast<ProductBuildingItem*>(getMapItemBySeqId(uid));
        if (!building) continue;
        if (command == BATCH_SUPPLY) building->playSupply();
        if (command == BATCH_OUTPUT) building->playOutput();
    }
}

void MapItemMgr::getCanOutputListProducingBuilding(std::vector<uint32_t>& uids) {
    int room = storage()->getLeftMetarialNum();
    for (auto& item : items_) {
        if (item->getStatus() != STATE_OUTPUT_READY || room <= 0) continue;
        // A building whose help state has reached HELP_OFFERED takes two places, others one. With
        // 3 places left, a helped and a plain building fill the warehouse and the rest are not
        // listed.
        room -= item->getSubStatus() >= HELP_OFFERED ? 2 : 1;
        uids.push_back(item->getUID());
    }
}

void MapItemMgr::getCanHelpListProducingBuilding(std::vector<uint32_t>& uids) {
    for (auto& item : items_) {
        if (item->getSubStatus() == HELP_OFFERED) uids.push_back(item->getUID());
    }
}

bool MapItemMgr::needHelpAcceptProduceBuilding() {
    return std::ranges::any_of(items_, [](const auto& item) { return item->getSubStatus() == HELP_OFFERED; });
}

// Sorts the waiting buildings by whether the stock covers them, in the order of items_, which
// share one stock. With 4 pieces, two buildings that need 3 each and a price of 10, the first is
// covered and the second needs 2 more, so it goes to toBuy and the price is 20. Those already
// being supplied are left out, as their share is gone from the stock.
void MapItemMgr::getCanSupplyListProducingBuilding(std::vector<uint32_t>& covered, std::vector<uint32_t>& toBuy,
                                                   int& price) {
    price = 0;
    Stock stock(items_);
    for (auto& item : items_) {
        const tagBuilding_Client* row = item->getConfig();
        if (item->getStatus() != STATE_WANTS_SUPPLY || !row || isBeingSupplied(*item)) continue;
        const int cost = stock.take(*row);
        if (cost < 0) continue;
        price += cost;
        (cost < 1 ? covered : toBuy).push_back(item->getUID());
    }
}

int MapItemMgr::getPromisedMaterial(int itemId) {
    // What the warehouse holds less what is still free, so the share of the tapped buildings. It
    // can't exceed the amount in the warehouse: with 5 there and 7 needed the result is 5.
    return storage()->getMetarialNumByID(itemId) - Stock(items_).countOf(itemId);
}

// Plans the reminders for the soonest and the last thing to get ready. With 300, 120 and 900
// seconds left they come after 120 and 900; with a single one running both fall on the same
// moment.
void MapItemMgr::addNotify() {
    enum PushType { ALL_READY = 4, FIRST_READY = 7 };
    PushMgr* push = PushMgr::GetInstance();
    if (isVisitorScene() || (!push->CanPushByPushType(ALL_READY) && !push->CanPushByPushType(FIRST_READY))) return;
    MapItem* first = nullptr;
    int shortest = 0, longest = 0;
    for (auto& item : items_) {
        const ProduceState state = item->getStatus();
        if (state != STATE_FIELD_GROWING && state != STATE_TREE_GROWING && state != STATE_PRODUCING) continue;
        // The cast relies on these three states occurring only in items derived from
        // ProducingItem; a new kind of item that uses them must derive from it too.
        const int left = static_cast<ProducingItem*>(item.get())->GetLeftTime();
        if (left <= 0) continue;
        if (!first || left < shortest) {
            first = item;
            shortest = left;
        }
        longest = std::max(longest, left);
    }
    if (!first) return;
    const auto remind = [&](PushType type, const char* name, int seconds) {
        // A type without a row in the table gives no reminder.
        const tagPush_Client* push = config<PushConfigData>().GetConfigByType(type);
        if (push) AddNotification(engine::formatText(push->szDesc, {name}), seconds);
    };
    if (const auto* row = first->getConfig(); row && push->CanPushByPushType(FIRST_READY)) {
        // Names the first output that has a row among the materials and passes over the others; if
        // none has one, this reminder is left out.
        for (const auto& output : std::span(row->astOutput, row->bOutputNum)) {
            const tagMaterial_Client* product = material(output.dwItemID);
            if (!product) continue;
            remind(FIRST_READY, product->szName, shortest);
            break;
        }
    }
    if (push->CanPushByPushType(ALL_READY)) remind(ALL_READY, "", longest);
}

void MapItemMgr::setShowGuestNoticeDialogFlag(bool show) {
    // The flag is stored the other way round, as shown already, and changes only in guest mode.
    if (dataManager()->isGuestMode()) guestNoticeShown_ = !show;
}
