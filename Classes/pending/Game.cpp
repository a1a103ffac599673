#include "Classes/framework/Game.h"

#include "Classes/framework/Singleton.h"

Game* Game::getInstance() {
    return singleton<Game>();
}
void Game::SetNetworkInterruptAlert(bool pending, GamePlay::NET_ERROR_TYPE kind) {
    alertKind_ = kind;  // before the flag, which the main thread reads first
    alertPending_ = pending;
}
