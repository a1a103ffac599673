#pragma once

#include "data/Table.h"
#include "data/tables/Town.records.h"

// Materials, goods and gift boxes, which the warehouse holds.
class MaterialConfigData {
public:
    int Load() { return tables::load(materials_); }
    const tagMaterial_Client* getMaterialConfigByID(int id) const { return materials_.find(id); }

private:
    tables::Table<tagMaterial_Client> materials_;
};
