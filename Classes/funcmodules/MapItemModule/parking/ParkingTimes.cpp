#include "Classes/funcmodules/MapItemModule/parking/ParkingTimes.h"

#include "Classes/framework/Requests.h"
#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingHandler.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"

int ParkingTimes::price() {
    return DataManager::getInstance()->getUserData()->getParkTimesCost();
}

void ParkingTimes::buyOne() {
    constexpr int textBuy = 79;
    const Price diamonds{BASEINFO_TYPE_DIAMOND, price()};
    if (!diamonds.amount || !diamonds.canBePaid()) return;
    askThenPay(gameText(textBuy, {diamonds.amount}), diamonds,
               [] { ParkingMgr::getInstance()->getHandler()->SendAddParkingTimesRequest(); });
}

void ParkingTimes::buyToPark(int carIndex, int lot) {
    constexpr int textBuyToPark = 337;
    const Price diamonds{BASEINFO_TYPE_DIAMOND, price()};
    askThenPay(gameText(textBuyToPark, {diamonds.amount}), diamonds, [carIndex, lot, place = Place::shown()] {
        if (place == Place::shown())
            ParkingMgr::getInstance()->getHandler()->SendAddParkingTimesRequest(carIndex, lot);
    });
}
