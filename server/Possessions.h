#pragma once

#include <cstdint>
#include <map>
#include <string>

namespace server {

struct Call;

// What a player owns beside his town and his warehouse, and what he may still do today: each thing's name, and how
// many there are or what it has become. A new kind of belonging needs a line in both functions.
using Possessions = std::map<std::string, int64_t>;
Possessions possessionsShown();  // as the game knows them
Possessions possessionsKept(server::Call& call);

// A line for each thing that differs.
std::string differencesOf(const Possessions& shown, const Possessions& kept);

}  // namespace server
