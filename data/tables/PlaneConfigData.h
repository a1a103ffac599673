#pragma once

#include "data/Table.h"
#include "data/tables/Planes.records.h"

// The airport: aprons, planes, the hangar and the tours.
class PlaneConfigData {
public:
    int Load();

    const tagAirport_Client* getAirportCfgByID(uint32_t id) const { return aprons_.find(id); }
    int getAirportCount() const { return aprons_.byKey().size(); }
    const tagApronResource_Client* getApronResourceByID(int id) const { return apronResources_.find(id); }
    const tagHangarCapacity_Client* getHangarCapacityCfgByID(int id) const { return capacities_.find(id); }

    const tagPlaneResource_Client* getPlaneResCfgByID(int id) const { return resources_.find(id); }
    const tagPlaneQuality_Client* getQualityCfgByID(int id) const { return qualities_.find(id); }
    const tagPlaneQuality_Client* getQualityCfgByResID(int resId) const;
    const tagPlaneLevel_Client* getLevelCfgByID(int grade, int level) const {
        return levels_.find(int64_t{grade} * 10000 + level);
    }
    const tagPlanePart_Client* getPartCfgByID(int id) const { return parts_.find(id); }

    // The plane of that model and grade, or 0.
    int getChangeDataPlaneID(int resId, int grade) const;
    // The lowest grade of a model, or 0.
    int GetMinQualityByResID(int resId) const;
    // All models, each with its lowest grade.
    const std::map<int, int>& getDrawingData() const { return lowestGrades_; }

    const tagAirFlight_Client* getAirFlightByID(int id) const { return flights_.find(id); }
    const tagAirFlightSkin_Client* getAirFlightSkinByID(int id) const { return flightSkins_.find(id); }
    auto getAirFlightSkins() const { return flightSkins_.byKey(); }
    const tagPlaneExplorePoint_Client* getPlaneExplorePointByID(int id) const { return points_.find(id); }
    const tagLoadItem_Client* getLoadItemByID(int id) const { return loads_.find(id); }
    // The price of the next refresh. After the table's last row it stays the same; -1 when the table is empty.
    int getRefreshPointByTimes(int times) const;

private:
    tables::Table<tagAirport_Client> aprons_;
    tables::Table<tagPlaneResource_Client> resources_;
    tables::Table<tagPlaneQuality_Client> qualities_;
    tables::Table<tagPlaneLevel_Client> levels_;
    tables::Table<tagPlanePart_Client> parts_;
    tables::Table<tagHangarCapacity_Client> capacities_;
    tables::Table<tagApronResource_Client> apronResources_;
    tables::Table<tagAirFlight_Client> flights_;
    tables::Table<tagAirFlightSkin_Client> flightSkins_;
    tables::Table<tagPlaneExplorePoint_Client> points_;
    tables::Table<tagLoadItem_Client> loads_;
    tables::Table<tagRefreshPoint_Client> refreshes_;

    std::map<std::pair<int, int>, int> planesByModel_;  // by model and grade
    std::map<int, int> lowestGrades_;
};
