#pragma once

#include <string>

#include "engine/core/Object.h"

// Owner of the signed-in player's data.
class DataManager : public engine::Object {
public:
    static DataManager* getInstance();
    bool isAtHome();

    // What the login platform has given.
    std::string openId, accessToken;
    std::string secondToken;  // Sorel: its refresh token

    void setGuestMode(bool isGuest) { isGuest_ = isGuest; }
    bool isGuestMode() const { return isGuest_; }

private:
    bool isGuest_ = false;
};
