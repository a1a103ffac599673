#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/core/Geometry.h"

// The touch polygons of map pictures, by the picture's name.
class HitRangeConfigData {
public:
    using Polygons = std::map<std::string, std::vector<engine::Point>, std::less<>>;

    // Both lists are read in any case; true when both are there.
    bool loadConfig();
    const Polygons& town() const { return town_; }
    const Polygons& mall() const { return mall_; }

private:
    Polygons town_, mall_;
};

// What the game reads besides the tables: loaded just before them.
class GameConfig {
public:
    static GameConfig* getInstance();

    bool initAllConfigs() { return hitRanges_.loadConfig(); }
    // An unknown name gives an empty polygon.
    void getHitRange(const std::string& name, std::vector<engine::Point>& points) const;
    void getMallHitRange(const std::string& name, std::vector<engine::Point>& points) const;

private:
    HitRangeConfigData hitRanges_;
};
