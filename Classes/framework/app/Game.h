#pragma once

#include <atomic>
#include <string>

#include "engine/core/Object.h"
#include "net/Connecting.h"

// The game as a whole: its start, its frames, and the way in and out of an account.
class Game : public engine::Object {
public:
    static Game* getInstance();

    // Once, at the end of the logos: shows the login scene, makes all managers and starts the resource check.
    bool Init();
    void makeManagers();  // makes the managers that must exist before answers and events come
    // Once a frame, by the scene on screen: hands out a received message, and tells of a lost connection.
    void update(float dt);

    void InitNetWork();  // starts the network thread, once
    void ConectNoticeServer();
    bool isInitNoticeInfo();

    // Logs in with what a platform has given. The tokens must never get into a log.
    void loginKondel(PelkoProtocol::PLATFORM_ID platform, const std::string& openId,
                     const std::string& accessToken, const std::string& payToken, const std::string& secondToken);
    // Keeps the account's data for the next login, but doesn't log in.
    void resetKondelInfo(PelkoProtocol::PLATFORM_ID platform, const std::string& openId,
                         const std::string& accessToken, const std::string& payToken,
                         const std::string& secondToken);
    // Logs in again after a lost connection. Does nothing while there is a connection, or if the tokens have
    // expired.
    void reloginKondel();
    void logoutKondel();
    bool ResetModuleData();

    // May be called on any thread. In the next frame the player is told, and logged out.
    void SetNetworkInterruptAlert(bool pending, GamePlay::NET_ERROR_TYPE kind);

    static inline bool s_bPaySorelExpire = false;  // the next login result of Sorel brings refreshed tokens

private:
    void showAlert();

    std::atomic<bool> alertPending_ = false;
    std::atomic<GamePlay::NET_ERROR_TYPE> alertKind_ = GamePlay::NET_ERROR_NONE;
};
