#pragma once

#include <cstdint>
#include <functional>
#include <optional>

class BuildingConfigData;
class ParkingConfigData;
class PlaneConfigData;
class SailConfigData;

// How far somebody or something has come: a level, and the experience gathered on it.
struct LevelPoint {
    int level = 0;
    int64_t experience = 0;

    bool operator==(const LevelPoint&) const = default;
};

// The levels that experience climbs. Previews, limits and bars all ask it, so that they agree.
//     const LevelLadder ladder = LevelLadder::of(plane.dwID);
//     const auto next = ladder.after({plane.wLevel, plane.dwExp}, gain);
class LevelLadder {
public:
    // The experience that leads from a level to the next one; below 0 where the tables don't say.
    using Need = std::function<int64_t(int level)>;
    LevelLadder() = default;
    LevelLadder(int top, Need need) : top_(top), need_(std::move(need)) {}
    // The levels of a car, plane, ship or building, by the game's own tables.
    static LevelLadder of(int id);

    int top() const { return top_; }
    int64_t need(int level) const { return level < top_ ? need_(level) : 0; }
    // Where a gain leads: a filled level is the next one's start. At the top the rest is lost. None where the
    // tables don't say.
    std::optional<LevelPoint> after(LevelPoint from, int64_t gain) const;
    // The experience that leads from one point to the other; 0 when the tables don't say, or `to` isn't ahead of
    // `from`.
    int64_t between(LevelPoint from, LevelPoint to) const;
    int64_t toTop(LevelPoint from) const { return between(from, {top_, 0}); }

private:
    int top_ = 0;
    Need need_;
};

// The same for game and server, each with tables of its own, which have to outlive the ladder. An empty one for an
// id that the table lacks. Cars count their levels from 0.
LevelLadder carLadder(const ParkingConfigData& cars, int id);
LevelLadder planeLadder(const PlaneConfigData& planes, int id);
LevelLadder shipLadder(const SailConfigData& ships, int id);
LevelLadder buildingLadder(const BuildingConfigData& buildings, int id);
