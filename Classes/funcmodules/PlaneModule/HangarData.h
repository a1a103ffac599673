#pragma once

#include <vector>

#include "Classes/funcmodules/PlaneModule/Planes.records.h"

struct tagPlaneLevel_Client;
struct tagPlaneQuality_Client;
struct tagPlaneResource_Client;

enum PLANE_SELECT_TYPE { PLANE_SELECT_PLANE = 0, PLANE_SELECT_PART = 1 };

// What lies in a hangar: a plane, or a stack of plane parts.
struct PlaneData {
    PLANE_SELECT_TYPE kind = PLANE_SELECT_PLANE;
    PelkoProtocol::PlanePart part{};
    PelkoProtocol::Plane plane{};

    void setData(const PelkoProtocol::Plane& plane);
    void setData(const PelkoProtocol::PlanePart& part);

    // The plane's rows. Null where one is missing.
    const tagPlaneQuality_Client* getQualityConfig() const;
    const tagPlaneResource_Client* getResConfig() const;
    const tagPlaneLevel_Client* getLevelConfig() const;
};

// Parts first, by their id; then the planes of the highest grade, and of those the highest level.
struct SelectionPlaneCompare {
    bool operator()(const PlaneData& a, const PlaneData& b) const;
};

// The player's own planes.
class HangarData {
public:
    void setData(const PelkoProtocol::FetchGaragePlaneRsp& hangar);

    uint16_t getCapacity() const { return capacity_; }
    void setCapacity(uint16_t capacity) { capacity_ = capacity; }

    std::vector<PlaneData>& GetPlaneData() { return planes_; }
    const std::vector<PlaneData>& GetPlaneData() const { return planes_; }
    const PlaneData* getPlaneByIndex(int index) const;  // null where there is none
    std::vector<PlaneData> GetFreePlaneData() const;    // those that lie idle
    void UpdatePlane(const PelkoProtocol::Plane& plane);
    void UpdatePlaneState(uint32_t index, uint8_t state);
    void DelPlane(int index);

    const std::vector<PelkoProtocol::PlanePart>& GetPlanePart() const { return parts_; }
    void UpdatePlanePart(int id, int used);  // takes `used` parts away

    // How often planes may park at friends' towns today.
    uint8_t GetMaxTimes() const { return maxTimes_; }
    void SetMaxTimes(uint8_t times) { maxTimes_ = times; }
    void SetParkingTimes(uint8_t used) { usedTimes_ = used; }
    uint8_t GetLeftParkingTimes() const { return maxTimes_ > usedTimes_ ? maxTimes_ - usedTimes_ : 0; }
    void SetLeftParkingTimes(uint8_t left) { usedTimes_ = maxTimes_ > left ? maxTimes_ - left : 0; }

private:
    PlaneData* find(uint32_t index);

    uint16_t capacity_ = 0;
    std::vector<PlaneData> planes_;
    std::vector<PelkoProtocol::PlanePart> parts_;
    uint8_t usedTimes_ = 0;
    uint8_t maxTimes_ = 0;
};
