#pragma once

#include <vector>

#include "Classes/funcmodules/BagModule/BagMgr.h"

// The bag's requests out, its answers in.
struct BagHandler {
    static void SendFetchBagRequest();
    static void SendDelBagRequest(int buildingId);
    static void SendBuildingComposeRequest(bagInfo::Source source, int sequence,
                                           const std::vector<bagInfo>& materials);
};
