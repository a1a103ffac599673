#pragma once

#include <map>

#include "Classes/framework/util/Countdown.h"
#include "Classes/funcmodules/PlaneModule/Tours.records.h"

struct tagLoadItem_Client;

// A town's tour terminal: its flights, the points that they fly to, and its skins.
class TourApronData {
public:
    // As the server told it last; of its time `left` knows how much there still is.
    struct Flight : PelkoProtocol::AirFlightInfo {
        Countdown left;
    };
    using Point = PelkoProtocol::PointInfo;

    void setAirFlightList(const PelkoProtocol::AirFlightList& flights);  // with the points

    // Flights by their id, from 1. Null where there is none.
    const std::map<uint32_t, Flight>& getFlights() const { return flights_; }
    int getAirFlightCount() const { return static_cast<int>(flights_.size()); }
    Flight* getAirFlightData(uint32_t flight);
    const Flight* getAirFlightData(uint32_t flight) const;
    Flight* getAirFlightDataByPlaneIdx(uint32_t plane);
    uint32_t getPlaneIdxByAirFlight(uint32_t flight) const;  // 0 for none
    uint32_t getToOpenAirFlightID() const;                   // the next one to build
    void updateOneAirFlightInfo(const PelkoProtocol::AirFlightInfo& flight);
    void updateOneAirFlightInfoPassword(uint32_t flight, uint16_t password);

    // For friends, who may load goods onto a flight that is under way.
    bool canHelp(uint32_t flight) const;
    bool hasMeInHelp(uint32_t flight) const;
    bool hasMeInHelpAll() const;  // on any of the flights
    int getAirFlightDataMaxItemCount(uint32_t flight) const;
    int getAirFlightDataLeftItemCount(uint32_t flight) const;
    bool isCrew(int npcId) const;  // of any flight

    // Data of a point; null while it isn't open yet.
    const Point* getPointInfo(uint32_t point) const;
    bool isHoldTour(uint32_t point) const;  // a flight is on its way there
    void clearPoints() { points_.clear(); }
    void updateOnePointInfo(const Point& point);
    int16_t getRefreshedTimes() const { return refreshedTimes_; }
    void setRefreshedTimes(int16_t times) { refreshedTimes_ = times; }

    // Flights and helps of the day, as the server counts them.
    struct Times {
        uint8_t flights = 0, maxFlights = 0, helps = 0, maxHelps = 0;
    };
    Times times;
    uint8_t getHelpLeftTimes() const;

    uint32_t getStageID() const;  // the skin in use
    PelkoProtocol::AirPlaneSkinInfo& getAirFlighSkinInfo() { return skins_; }
    void initAirFlightSkinInfo();
    void setAirFlightSkinInfo(const PelkoProtocol::AirPlaneSkinInfo& skins);
    void setCurrAirFlightSkinID(uint32_t skin);
    void addNewSkinIDToData(uint32_t skin);

private:
    const tagLoadItem_Client* goods(const Flight* flight) const;  // that it loads

    std::map<uint32_t, Flight> flights_;
    std::map<uint32_t, Point> points_;
    int16_t refreshedTimes_ = 0;
    PelkoProtocol::AirPlaneSkinInfo skins_{};
};
