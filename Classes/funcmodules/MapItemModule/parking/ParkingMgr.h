#pragma once

#include <memory>
#include <set>

#include "Classes/funcmodules/MapItemModule/parking/CarDrawings.h"
#include "Classes/funcmodules/MapItemModule/parking/GarageItemData.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingData.h"
#include "engine/core/Geometry.h"
#include "engine/core/Object.h"

class Asked;
class CarChangeDialog;
class CarChangeEffectDialog;
class CarLevelUpDialog;
class CarSelectDialog;
class CarStageUpDialog;
class GarageDialog;
class GarageUpgradeDialog;
class ParkingHandler;
class ParkingInfoDialog;
class ParkingItem;
class ParkingNoteDialog;
class StealGoldSuccessDialog;

// What the car selection is for. Its parameter is the parking lot, or the car that is being upgraded.
enum SELECT_DIALOG_PARA { SELECT_CAR_TO_PARK = 0, SELECT_CAR_AS_MATERIAL = 1 };

// Parking lots and the garage. Its functions are spread over ParkingMgr.cpp (the lots), ParkingAnswers.cpp and
// ParkingWindows.cpp.
class ParkingMgr : public engine::Object {
public:
    static ParkingMgr* getInstance();
    ParkingMgr();
    ~ParkingMgr() override;

    ParkingHandler* getHandler() { return handler_.get(); }
    ParkingData* getParkingData() { return &data_; }
    void clearData() { data_.clearData(); }
    void sendParkingRequest();  // for the player's own lots; not from the tutorial's town

    // --- The lots on the map.

    // The lots have changed. `level` is that of a visited player, 0 where it is known already.
    void updateParkingItems(bool ownTown, int level);
    void removeParkingItem();
    void secondPassed(int lot);                 // called when the time in its record has changed
    void showSeekHelpTopTip(bool show);         // in a visited town that asked for cars
    void OnAccelerateBuildResponse(int lotId);  // called when this lot is finished
    bool hasNotGetIncome();                     // whether a car has earned all it can
    void addNotify();                           // sets a reminder for when all cars have earned all they can

    // Whether the player may rob the car that stands there, once it is open to thieves.
    bool canSteal(const PelkoProtocol::Parkinglot& lot);
    // Cars that the player has looked at carry no tip any more.
    void setCheckedLotData(int lot, uint64_t carOwner, bool checked);
    bool isChecked(int lot, uint64_t carOwner) { return checkedLots_.contains({lot, carOwner}); }

    // --- Windows.

    void showGarageDialog(bool show);
    void showGarageUpgradeDialog(const PelkoProtocol::CarInfo& car);
    void showCarStageUpDialog(const PelkoProtocol::CarInfo& car);
    void updataCarChangeDialog(const PelkoProtocol::CarInfo& car);
    void showCarLevelUpDialog(const PelkoProtocol::CarInfo& car);
    void showCarSelectDialog(bool show, SELECT_DIALOG_PARA purpose, int parameter);
    void showParkingInfoDialog(int lot);
    void showParkingNoteDialog(bool show, engine::Point place);
    void showStealSuccessDialog(int rank, int fee);
    // Puts a car or parts into the garage's open upgrade window, as material.
    void addToUpgradeDialog(const GarageItemData& item);

    const CarDrawings& getDrawings() const { return drawings_; }

    // --- Answers.

    void OnCarParkResponse(const PelkoProtocol::CarParkRsp& answer, const Asked& asked);
    void OnCarBackhomeResponse(const PelkoProtocol::CarBackhomeRsp& answer, const Asked& asked);
    void OnCarExpelResponse(const PelkoProtocol::CarExpelRsp& answer, const Asked& asked);
    void OnCarFetchProfitResponse(const PelkoProtocol::CarFetchProfitRsp& answer, const Asked& asked);
    void OnBatchCarFetchProfitResponse(const PelkoProtocol::BatchCarFetchProfitRsp& answer, const Asked& asked);
    void OnCarExpandParkingLotResponse(const PelkoProtocol::CarExpandParkinglotRsp& answer, const Asked& asked);
    void OnFetchParkingLotResponse(const PelkoProtocol::CarFetchParkinglotRsp& answer, const Asked& asked);
    void OnAddParkingTimesResponse(const PelkoProtocol::CarAddParkingTimesRsp& answer, const Asked& asked);
    void OnCarStealParkGoldResponse(const PelkoProtocol::CarStealFeeRsp& answer, const Asked& asked, int result);
    void OnCarExpandGarageResponse(const PelkoProtocol::CarExpandGarageRsp& answer, const Asked& asked);
    void OnSellCarResponse(const PelkoProtocol::CarSellCarRsp& answer, const Asked& asked);
    void OnCarUpgradeResponse(const PelkoProtocol::CarStarLevelUpRsp& answer, const Asked& asked);
    void OnCarAddExpResponse(const PelkoProtocol::CarAddExpRsp& answer, const Asked& asked);
    void OnCarAddExpByPartsResponse(const PelkoProtocol::CarEatAcceRsp& answer, const Asked& asked);
    void OnCarStageUpResponse(const PelkoProtocol::CarStargeUpRsp& answer, const Asked& asked);
    void OnSkinChangeResponse(const PelkoProtocol::CarRemakeRsp& answer, const Asked& asked);
    void OnFetchGarageSkinResponse(const PelkoProtocol::CarFetchParklotCloRsp& answer, const Asked& asked);
    void OnUseGarageSkinResponse(const PelkoProtocol::CarParklotClotDressRsp& answer, const Asked& asked);
    void OnFetchGarageResponse(const PelkoProtocol::CarFetchGarageRsp& answer, const Asked& asked);

private:
    void changeLot(int lot, const PelkoProtocol::Parkinglot& record);
    void clearLot(int lot);
    enum class Share { whole, ofLot };  // the car's owner gets all, the lot's owner a part of it
    void dropReward(Share share, const PelkoProtocol::Parkinglot& record, int lot);
    void parkingTimesChanged();
    void hasLearnt(const PelkoProtocol::CarInfo& car);

    std::unique_ptr<ParkingHandler> handler_;
    ParkingData data_;
    std::set<std::pair<int, uint64_t>> checkedLots_;  // the lot, and the owner of the car on it

    engine::Ref<ParkingInfoDialog> info_;
    engine::Ref<ParkingNoteDialog> note_;
    engine::Ref<StealGoldSuccessDialog> stealSuccess_;
    engine::Ref<CarSelectDialog> select_;
    CarDrawings drawings_;
    engine::Ref<GarageDialog> garage_;
    engine::Ref<GarageUpgradeDialog> upgrade_;
    engine::Ref<CarStageUpDialog> stageUp_;
    engine::Ref<CarLevelUpDialog> levelUp_;
    engine::Ref<CarChangeDialog> change_;
    engine::Ref<CarChangeEffectDialog> changeEffect_;
};

inline ParkingMgr* parking() {
    return ParkingMgr::getInstance();
}
