#pragma once

#include "Classes/funcmodules/HelpModule/Help.records.h"
#include "net/MsgHander.h"

// Requests for help out, answers in.
class HelpHandle : public GamePlay::MsgHander {
public:
    HelpHandle();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;

    void sendAskForHelp(int kind);
    void sendFetchNeedHelpInfo(int kind);
    void sendGetReward(int kind);
    void sendRefreshHelpInfo(int kind);
    void sendFetchHelpReplistInfo(int kind);
};
