/*
 * Reads the price of one more parking from the player's data and asks before sending the request.
 * Both sales use the same request; the second adds a car and a lot.
 */
#include "Classes/funcmodules/MapItemModule/parking/ParkingTimes.h"

#include "Classes/framework/Requests.h"
#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingHandler.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"

int ParkingTimes::price() {
    return DataManager::getInstance()->getUserData()->getParkTimesCost();
}

void ParkingTimes::buyOne() {
    constexpr int textBuy = 79;
    askForOneMore(textBuy, {BASEINFO_TYPE_DIAMOND, price()},
                  [] { parking()->getHandler()->SendAddParkingTimesRequest(); });
}

void ParkingTimes::buyToPark(int carIndex, int lot) {
    constexpr int textBuyToPark = 337;
    const Price price{BASEINFO_TYPE_DIAMOND, ParkingTimes::price()};
    // Price and town are fixed when the question is put, since the player may answer later. If
    // another town is on screen by then, the lot number would mean a different lot, so nothing is
    // sent.
    askThen(gameText(textBuyToPark, {price.amount}), [carIndex, lot, price, place = Place::shown()] {
        if (place == Place::shown() && price.canBePaid())
            parking()->getHandler()->SendAddParkingTimesRequest(carIndex, lot);
    });
}
