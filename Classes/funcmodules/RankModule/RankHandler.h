/*
 * Static senders for the rank requests: two lists go by access token, two by coordinates and city
 * name.
 */
#pragma once

#include <string_view>

#include "Classes/funcmodules/RankModule/Rank.records.h"

struct RankHandler {
    static void SendFetchRankRequest(PelkoProtocol::RANK_CMD list);
    static void SendFetchRankLBSRequest(int latitude, int longitude, std::string_view city);
    static void SendFetchRankLBSSameCityRequest(int latitude, int longitude, std::string_view city);
};
