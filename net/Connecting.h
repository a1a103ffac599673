#pragma once

#include <string>

#include "protocol/login/Login.records.h"

struct tagLYNDApiHandle;

// Where a connection goes and who it says the player is.
namespace GamePlay {

// Why a connection ended; the alert depends on it.
enum NET_ERROR_TYPE {
    NET_ERROR_NONE = 0,
    NET_ERROR_BUSY = 1,
    NET_ERROR_TOKEN = 2,
    NET_ERROR_OTHER = 3,
};

struct ServerAddress {
    std::string host;
    int port = 0;
};

// Take the address from the server settings, or from `connectionSettings` where they name none. Without any server
// settings the address stays as it is.
void chooseGameServer(PelkoProtocol::PLATFORM_ID platform, ServerAddress& server);
void chooseNoticeServer(ServerAddress& server);

// Make a handle that is ready to connect. False, with a line in the log, when a step fails.
bool prepareGameConnection(tagLYNDApiHandle** handle, PelkoProtocol::PLATFORM_ID platform);
bool prepareNoticeConnection(tagLYNDApiHandle** handle);

}  // namespace GamePlay
