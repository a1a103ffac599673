#pragma once

#include <string_view>

#include "Classes/funcmodules/RankModule/Rank.records.h"
#include "net/MsgHander.h"

class RankHandler : public GamePlay::MsgHander {
public:
    RankHandler();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;

    void SendFetchRankRequest(PelkoProtocol::RANK_CMD list);
    void SendFetchRankLBSRequest(int latitude, int longitude, std::string_view city);
    void SendFetchRankLBSSameCityRequest(int latitude, int longitude, std::string_view city);
};
