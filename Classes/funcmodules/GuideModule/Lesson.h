#pragma once

#include <utility>
#include <vector>

#include "protocol/Items.records.h"

// What the tutorial's steps and its answers share.
namespace lesson {

enum Goods { grain = 211001, corn = 211002, flour = 213001, bread = 213002 };
enum Workshops { mill = 530001, bakery = 530002 };
constexpr int supplyOfMill = 12;  // the number of the step

using Things = std::vector<std::pair<int, int>>;  // ids, and how many
std::vector<PelkoProtocol::Item> listed(const Things& things);
void setGoods(const Things& goods);  // what the warehouse holds of them now
void gain(int attribute, int by);

}  // namespace lesson
