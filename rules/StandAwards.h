#pragma once

#include <vector>

#include "protocol/Items.records.h"

class ParkingConfigData;
class PlaneConfigData;
class SailConfigData;

namespace PelkoProtocol {
struct DisplayAward;
}

// What a car, plane or ship earns on a display stand: a row of the awards' table; 0 for nothing.
int displayAwardOf(int itemId);
int displayAwardOf(int itemId, const ParkingConfigData& cars, const PlaneConfigData& planes,
                   const SailConfigData& ships);

// The things of a payout, each once: the stand's own tokens first.
std::vector<PelkoProtocol::Item> thingsOf(const PelkoProtocol::DisplayAward& payout);
