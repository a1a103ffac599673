#pragma once

#include "engine/core/Object.h"

// Owner of the signed-in player's data.
class DataManager : public engine::Object {
public:
    static DataManager* getInstance();
    bool isAtHome();

    void setGuestMode(bool isGuest) { isGuest_ = isGuest; }
    bool isGuestMode() const { return isGuest_; }

private:
    bool isGuest_ = false;
};
