#pragma once

#include "data/Table.h"
#include "data/tables/Activities.records.h"

// The places of the display stand, how transparent the things on it are drawn, and what it brings.
class DisplayStandConfigData {
public:
    int Load() { return tables::load(places_, opacities_, praises_, awards_); }

    const tagDisplayExpand_Client* getDisplayStandDataByKey(int place) const { return places_.find(place); }
    // All places of the stand, by their numbers on the grid.
    std::map<int, const tagDisplayExpand_Client*> getDisplayStandLibData() const;
    // The next place after this one at which the view grows, or null.
    const tagDisplayExpand_Client* getLastShowItemByMax(int place) const;

    auto getOpcaData() const { return opacities_.byKey(); }
    const tagDisplayOpcaCfg_Client* getOpcaDataByIndex(int id) const { return opacities_.find(id); }
    // What a like brings to a player of that level.
    const tagDisplayPraiseCfg_Client* getLikeRewardByLevel(uint32_t level) const;
    const tagDisplayAward_Client* getDisplayRewardByIndex(int index) const { return awards_.find(index); }

private:
    tables::Table<tagDisplayExpand_Client> places_;
    tables::Table<tagDisplayOpcaCfg_Client> opacities_;
    tables::Table<tagDisplayPraiseCfg_Client> praises_;
    tables::Table<tagDisplayAward_Client> awards_;
};
