#pragma once

#include "Classes/funcmodules/HelpModule/Help.records.h"

// Sends the requests about help, and receives the answers.
struct HelpHandle {
    static void sendAskForHelp(int kind);
    static void sendFetchNeedHelpInfo(int kind);
    static void sendGetReward(int kind);
    static void sendRefreshHelpInfo(int kind);
    static void sendFetchHelpReplistInfo(int kind);
};
