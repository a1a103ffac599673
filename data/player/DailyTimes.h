#pragma once

#include <algorithm>
#include <cstdint>

#include "protocol/login/Login.records.h"

// How often the player may still do what is limited by the day, and what more of it costs.
class DailyTimes {
public:
    // Helping with friends' production.
    int getProduceLeftTimes() const { return helpLeft_; }
    void setProduceLeftTimes(int times);  // fires "changeHelpTimes"
    void setProduceBuyLeftTimes(int times) { boughtHelpLeft_ = times; }
    bool isAllHelpTimesOut() const { return !helpLeft_ && !boughtHelpLeft_; }
    int getHelpTimes() const { return helpPurchases_; }  // today
    void setBuyHelpTimes(int times) { helpPurchases_ = times; }
    int getTotalHelpBuyTimes() const { return allHelpPurchases_; }
    void setTotalHelpBuyTimes(int times) { allHelpPurchases_ = times; }
    int getHelpTimesCost() const;

    // Parking in friends' lots.
    void UpdateParkingTimes(int most, int used) {
        mostParking_ = most;
        parkingLeft_ = most - used;
    }
    void updateParkedTimes(int left) { parkingLeft_ = left; }
    int getLeftParkingTimes() const { return parkingLeft_; }
    bool isAllParkTimesOut() const;
    int getParkTimesCost() const;

    // Dancing on the stage.
    int getDanceTimes() const { return danceLeft_; }
    void setDanceTimes(int times) { danceLeft_ = std::max(times, 0); }
    int getDanceBuyTimes() const { return dancePurchases_; }
    void setDanceBuyTimes(int times) { dancePurchases_ = std::max(times, 0); }
    int getDanceTimesCost() const;

    // Joining voyages and flights, and stealing from parked cars.
    int getLeftSailTimes() const { return sailLeft_; }
    void decreaseSailTimes() { useOne(sailLeft_); }
    int getLeftBoardingTimes() const { return boardingLeft_; }
    void decreaseBoardingTimes() { useOne(boardingLeft_); }
    int getCarStealLeftTimes() const { return carStealLeft_; }
    void decreaseCarStealLeftTimes() { useOne(carStealLeft_); }

    // Hearts: at home, in other towns, and in the town on screen.
    int getMyHeartLeftTimes() const { return ownHeartsLeft_; }
    void setMyHeartLeftTimes(int times) { ownHeartsLeft_ = times; }
    int getOtherHeartLeftTimes() const { return otherHeartsLeft_; }
    int getCanCollectHeartTimes() const { return shownHeartsLeft_; }
    void setCanCollectHeartTimes(int times) { shownHeartsLeft_ = std::max(times, 0); }

    // Private messages on the boards.
    int getPrivateMsgTimes() const { return privateMessagesLeft_; }
    void setPrivateMsgTimes(int times) { privateMessagesLeft_ = times; }

    // Midnight gives all of them anew. Most come only with a login or the player's own town, so they are taken
    // from the table that the server reads as well.
    void beginDay();

protected:
    void initTimes(const PelkoProtocol::LoginResponse& login);
    void initTimes(const PelkoProtocol::LoveAndBuildingAllInfo& town);

private:
    static void useOne(int& times) { times = std::max(times - 1, 0); }

    int helpLeft_ = 0, boughtHelpLeft_ = 0, helpPurchases_ = 0, allHelpPurchases_ = 0;
    int mostParking_ = 0, parkingLeft_ = 0;
    int danceLeft_ = 0, dancePurchases_ = 0;
    int sailLeft_ = 0, boardingLeft_ = 0, carStealLeft_ = 0;
    int ownHeartsLeft_ = 0, otherHeartsLeft_ = 0, shownHeartsLeft_ = 0;
    int privateMessagesLeft_ = 0;
};
