#pragma once

#include <atomic>
#include <string>

#include "engine/core/Object.h"
#include "net/Connecting.h"
#include "protocol/login/Login.records.h"

// The application object.
class Game : public engine::Object {
public:
    static Game* getInstance();

    // Any thread. The next frame tells the player and logs out.
    void SetNetworkInterruptAlert(bool pending, GamePlay::NET_ERROR_TYPE kind);
    bool isAlertPending() const { return alertPending_; }
    GamePlay::NET_ERROR_TYPE alertKind() const { return alertKind_; }

    // With what a platform has given: connects and sends the login.
    void loginKondel(PelkoProtocol::PLATFORM_ID platform, const std::string& openId,
                     const std::string& accessToken, const std::string& payToken, const std::string& secondToken);
    // Only keeps it.
    void resetKondelInfo(PelkoProtocol::PLATFORM_ID platform, const std::string& openId,
                         const std::string& accessToken, const std::string& payToken,
                         const std::string& secondToken);
    void logoutKondel();

    static inline bool s_bPaySorelExpire = false;  // the next login result of Sorel brings refreshed tokens

private:
    std::atomic<bool> alertPending_ = false;
    std::atomic<GamePlay::NET_ERROR_TYPE> alertKind_ = GamePlay::NET_ERROR_NONE;
};
