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
    // One building out of an entry. False when the bag holds none.
    bool take(uint32_t buildingId, PelkoProtocol::KitBagData& taken);  // of that kind, the lowest level first
    bool takeEntry(int32_t entry, uint32_t buildingId, PelkoProtocol::KitBagData& taken);

    PelkoProtocol::KitBagData* find(int32_t entry);  // null when there is none
    void remove(PelkoProtocol::KitBagData& entry, int count);
    // One building of an entry has grown. It keeps the entry's number; the others get a new one, if there is room.
    bool canSplit(const PelkoProtocol::KitBagData& entry) const;
    void grow(PelkoProtocol::KitBagData& entry, uint8_t level, int32_t experience);
    void markAllAsNew();  // until the player has looked

private:
    bool takeFrom(PelkoProtocol::KitBagData* entry, PelkoProtocol::KitBagData& taken);
    PelkoProtocol::KitBagData* append(const PelkoProtocol::KitBagData& entry);
    PelkoProtocol::KitBagData* begin() { return contents_.astKitBagDataList; }
    PelkoProtocol::KitBagData* end() { return begin() + contents_.wNumber; }
    void tell(const PelkoProtocol::KitBagData& entry, bool isNew);

    Call& call_;
    PelkoProtocol::FetchKitbagRsp& contents_;
};

}  // namespace server
