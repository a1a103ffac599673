#pragma once

#include "data/Table.h"
#include "data/tables/Activities.records.h"

// The offers of the exchange shops.
class ExchangeConfigData {
public:
    enum Kind { port, airport, displayStand };
    static bool isKind(int kind) { return kind >= port && kind <= displayStand; }

    int Load();
    // The offers of that shop. An unknown kind gives those of the port.
    auto GetExchangeConfigs(int kind) const { return offers_[isKind(kind) ? kind : port].byKey(); }
    const tagSailExchange_Client* GetExchangeConfigByID(int id, int kind) const {
        return isKind(kind) ? offers_[kind].find(id) : nullptr;
    }

private:
    tables::Table<tagSailExchange_Client> offers_[3];
};
