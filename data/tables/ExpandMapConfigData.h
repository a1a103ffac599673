#pragma once

#include "data/Table.h"
#include "data/tables/Town.records.h"

// How the town's land grows: by whole sizes, then by single pieces.
class ExpandMapConfigData {
public:
    int Load();
    bool arePiecesDamaged() const { return arePiecesDamaged_; }  // not merely missing

    const tagExpandMap_Client* getExpandConfigByID(int id) const { return sizes_.find(id); }
    const tagExpandGrid_Client* getExpandGridConfigByID(int id) const { return pieces_.find(id); }
    const tagExpandGrid_Client* getExpandGridConfigByGridIndex(int index) const;

private:
    tables::Table<tagExpandMap_Client> sizes_;
    tables::Table<tagExpandGrid_Client> pieces_;
    bool arePiecesDamaged_ = false;
};
