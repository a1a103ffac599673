#pragma once

#include <cstdint>
#include <vector>

namespace server::lottery {

struct Prize {
    int id, count, chance;
};
struct Scheme {
    int price, times, hammers;
};
struct Lottery {
    int id;
    const char *name, *about;
    int kind, payType;
    uint16_t luckyAfter;          // after this many draws, the next one gives the first prize
    std::vector<Scheme> schemes;  // in hammers, when diamonds pay
    std::vector<Prize> prizes;    // the best one first
};

const std::vector<Lottery>& lotteries();

}  // namespace server::lottery
