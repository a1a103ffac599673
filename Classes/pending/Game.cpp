#include "Classes/framework/Game.h"

#include "Classes/framework/Singleton.h"
#include "data/player/DataManager.h"

Game* Game::getInstance() {
    return singleton<Game>();
}
void Game::SetNetworkInterruptAlert(bool pending, GamePlay::NET_ERROR_TYPE kind) {
    alertKind_ = kind;  // before the flag, which the main thread reads first
    alertPending_ = pending;
}

void Game::loginKondel(PelkoProtocol::PLATFORM_ID platform, const std::string& openId,
                       const std::string& accessToken, const std::string& payToken,
                       const std::string& secondToken) {
    resetKondelInfo(platform, openId, accessToken, payToken, secondToken);
}
void Game::resetKondelInfo(PelkoProtocol::PLATFORM_ID platform, const std::string& openId,
                           const std::string& accessToken, const std::string& payToken,
                           const std::string& secondToken) {
    DataManager* data = DataManager::getInstance();
    data->platform = platform;
    data->openId = openId;
    data->accessToken = accessToken;
    data->payToken = payToken;
    data->secondToken = secondToken;
}
void Game::logoutKondel() {
    DataManager::getInstance()->resetData();
}
