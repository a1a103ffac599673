#pragma once

#include <atomic>

#include "engine/core/Object.h"
#include "net/Connecting.h"

// The application object.
class Game : public engine::Object {
public:
    static Game* getInstance();

    // Any thread. The next frame tells the player and logs out.
    void SetNetworkInterruptAlert(bool pending, GamePlay::NET_ERROR_TYPE kind);
    bool isAlertPending() const { return alertPending_; }
    GamePlay::NET_ERROR_TYPE alertKind() const { return alertKind_; }

private:
    std::atomic<bool> alertPending_ = false;
    std::atomic<GamePlay::NET_ERROR_TYPE> alertKind_ = GamePlay::NET_ERROR_NONE;
};
