#pragma once

#include <string>

// What Table/serverConfig.xml says.
struct ServerConfig {
    std::string sorelAddress, lumoAddress, guestAddress, noticeAddress;
    int sorelPort = 0, lumoPort = 0, guestPort = 0, noticePort = 0;
};

// Owner of the game's tables and of the server settings.
class ConfigMgr {
public:
    static ConfigMgr* GetInstance();
    ServerConfig* GetServerConfig() { return &serverConfig_; }

private:
    ServerConfig serverConfig_;
};
