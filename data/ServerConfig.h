#pragma once

#include <string>

// What "Table/serverConfig.xml" says. A text that it leaves out is empty, a port 0.
struct ServerConfig {
    std::string sorelName, sorelAddress;
    int sorelPort = 0;
    std::string lumoName, lumoAddress;
    int lumoPort = 0;
    std::string guestName, guestAddress;
    int guestPort = 0;
    std::string noticeAddress;
    int noticePort = 0;

    bool usePlatformHeadIcon = false;
    int showServerName = 0;
    int showInnerServerBtn = 0;

    std::string headDownUrl;  // "%s" in it stands for the picture's file name
    std::string lumoShareUrl, sorelShareUrl;
    std::string httpResUrl;
};

ServerConfig readServerConfig();
