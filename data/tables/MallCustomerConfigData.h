/*
 * Loads two tables in one call. One is read by id, the other by mall and step together, and a key
 * without a row gives null.
 */
#pragma once

#include "data/Table.h"
#include "data/tables/Malls.records.h"

// The mall's customers and staff.
class MallCustomerConfigData {
public:
    int Load() { return tables::load(customers_, steps_); }
    const tagMallCustomer_Client* GetCustomerCfgByID(int id) const { return customers_.find(id); }
    const tagMallCustomerCd_Client* GetCustomerCdCfgByID(int mallId, int step) const {
        return steps_.find(mallId, step);
    }

private:
    tables::Table<tagMallCustomer_Client> customers_;
    tables::Table<tagMallCustomerCd_Client> steps_;
};
