#pragma once

#include <vector>

#include "protocol/Town.records.h"

// The player's own town as the server described it at the login, kept up to date by the map; and the dancing
// stages of the own and of the visited town.
class CityData {
public:
    static constexpr uint32_t mansionId = 510001;

    // Null lists change nothing.
    void setBuildingInfo(const PelkoProtocol::OneBuildingInfo* buildings, int count,
                         const PelkoProtocol::BuildingExtraProp* extras, int extraCount);
    void setHelpInfo(const PelkoProtocol::Help* helps, int count);
    // A building that is known already keeps its level.
    void addBuildingInfo(const PelkoProtocol::OneBuildingInfo& building,
                         const PelkoProtocol::BuildingExtraProp* extra = nullptr);
    // `state` is a ProduceState. False when there is no such building.
    bool updateBuildingState(uint32_t seq, int state, uint32_t attachId, uint32_t leftTime);
    void deleteBuildingInfo(uint32_t seq);

    std::vector<PelkoProtocol::OneBuildingInfo> getBuildingInfo() const { return buildings_; }
    std::vector<PelkoProtocol::BuildingExtraProp> getBuildingExtraInfo() const { return extras_; }
    std::vector<PelkoProtocol::Help> getHelpInfo() const { return helps_; }
    int getBuildingCountById(uint32_t id) const;  // crops and products count too
    int getBuildingCountByMainClass(int mainClass) const;

    const PelkoProtocol::OneBuildingInfo& getMainBuildingInfo() const { return mansion_; }
    int getMansionLevel() const { return mansion_.wLevel; }
    void setMansionLevel(int level) { mansion_.wLevel = static_cast<uint16_t>(level); }
    void upgradeMansionLevel() { ++mansion_.wLevel; }

    void updateStageInfo(const PelkoProtocol::StageInfo* stage, bool visited);
    const PelkoProtocol::StageInfo& getStageInfo(bool visited) const {
        return visited ? visitedStage_ : ownStage_;
    }

private:
    PelkoProtocol::OneBuildingInfo* find(uint32_t seq);

    std::vector<PelkoProtocol::OneBuildingInfo> buildings_;
    std::vector<PelkoProtocol::BuildingExtraProp> extras_;
    std::vector<PelkoProtocol::Help> helps_;
    PelkoProtocol::OneBuildingInfo mansion_;
    PelkoProtocol::StageInfo ownStage_, visitedStage_;
};
