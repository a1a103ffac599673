#pragma once

#include <cstdint>
#include <string>

// Whether midnight by the server's clock has passed since that time. True for 0, which means never.
bool isNewDay(int64_t since);

// A number that this device keeps for a day of the server's clock.
//
//     DailyNumber draws{"L-" + openId, "L-Date-" + openId};
//     draws.set(draws.get() + 1);
struct DailyNumber {
    std::string key, dateKey;
    int atFirst = 0;  // its value at the beginning of each day

    int get() const;
    void set(int value) const;
};
