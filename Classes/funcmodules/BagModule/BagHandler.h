#pragma once

#include <vector>

#include "Classes/funcmodules/BagModule/BagMgr.h"

// Sends the bag's requests and receives their answers.
struct BagHandler {
    static void SendFetchBagRequest();
    static void SendDelBagRequest(int buildingId);
    static void SendBuildingComposeRequest(bagInfo::Source source, int sequence,
                                           const std::vector<bagInfo>& materials);
};
