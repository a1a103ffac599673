#pragma once

#include <cstdint>

// The signed-in player's attributes.
class UserData {
public:
    static uint64_t g_UserId;  // 0 before the login
};
