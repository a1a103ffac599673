#pragma once

#include "Classes/funcmodules/BagModule/Bag.records.h"
#include "server/Answer.h"

namespace server {

// The buildings that wait to be placed, for every feature that puts one in or takes one out. The player hears of
// each change.
class Bag {
public:
    explicit Bag(Call& call);

    const PelkoProtocol::FetchKitbagRsp& contents() const { return contents_; }
    void add(uint32_t buildingId, uint8_t level = 1, int32_t experience = 0);

    // Null when there is none.
    PelkoProtocol::KitBagData* find(int32_t entry);
    // The one that has grown least. With `isWhole`, none that is between two levels.
    PelkoProtocol::KitBagData* lowest(uint32_t buildingId, bool isWhole = false);
    void remove(PelkoProtocol::KitBagData& entry, int count);
    // One building of an entry grows. It keeps the entry's number; the others get a new entry, if there is room.
    bool canSplit(const PelkoProtocol::KitBagData& entry) const;
    void grow(PelkoProtocol::KitBagData& entry, uint8_t level, int32_t experience);
    void markAllAsNew();  // until the player has looked

private:
    PelkoProtocol::KitBagData* append(const PelkoProtocol::KitBagData& entry);
    PelkoProtocol::KitBagData* begin() { return contents_.astKitBagDataList; }
    PelkoProtocol::KitBagData* end() { return begin() + contents_.wNumber; }
    void tell(const PelkoProtocol::KitBagData& entry, bool isNew);

    Call& call_;
    PelkoProtocol::FetchKitbagRsp& contents_;
};

}  // namespace server
