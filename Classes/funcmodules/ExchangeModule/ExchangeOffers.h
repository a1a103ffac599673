#pragma once

#include <array>
#include <map>
#include <optional>
#include <vector>

#include "Classes/funcmodules/SailModule/Sail.records.h"
#include "data/tables/ExchangeConfigData.h"

enum ExchangeKind { EXCHANGE_UNLIMITED = 1, EXCHANGE_LIMITED = 2, EXCHANGE_TIMED = 3 };

// An offer as it stands now.
struct ExchangeData {
    int id = 0;
    int kind = 0;
    int exchanged = 0;  // how often the player has taken it
    bool isAvailable = false;
    bool isNew = false;  // it is new, and the player hasn't looked at it yet
    int sort = 0;
    int secondsLeft = 0;  // of timed ones
};

// What the port, the airport and the display stand offer, and how often the player has taken it.
class ExchangeOffers {
public:
    void fetched(const PelkoProtocol::SailExchangedTimesRsp& times);
    void exchanged(int id, int type, int times);
    void clear();

    bool areKnown(int type) const;  // before that, nobody can say what is left
    int timesOf(int id, int type) const;
    // What can still be taken comes first, of that what is new.
    std::vector<ExchangeData> list(int kind, int type) const;

private:
    struct Shop {
        std::optional<int64_t> lead;  // seconds by which the server's clock is ahead of this device's
        std::map<int, int> times;
    };
    ExchangeData dataOf(const tagSailExchange_Client& offer, int type) const;

    std::array<Shop, 3> shops_;
};

// The new offers that the player has looked at. This device remembers them for each account.
class SeenOffers {
public:
    bool has(int id, int type);
    bool add(int id, int type);                // false when it was there
    void forget() { offers_ = std::nullopt; }  // another account has seen others

private:
    using Offer = std::pair<int, int>;  // type and id
    std::vector<Offer>& offers();
    std::optional<std::vector<Offer>> offers_;
};
