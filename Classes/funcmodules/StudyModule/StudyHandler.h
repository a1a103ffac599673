#pragma once

#include "net/MsgHander.h"

class StudyHandler : public GamePlay::MsgHander {
public:
    StudyHandler();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;

    void SendFetchMsg();
    void SendResearchMsg(int technologyId, int slot, int payFlag);
};
