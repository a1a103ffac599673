#pragma once

#include <memory>

#include "Classes/framework/IModuleMgr.h"
#include "Classes/funcmodules/CommUI/widgets/NpcSelectTable.h"
#include "Classes/funcmodules/PlaneModule/ApronData.h"
#include "Classes/funcmodules/PlaneModule/HangarData.h"
#include "Classes/funcmodules/PlaneModule/PlaneLists.h"
#include "Classes/funcmodules/PlaneModule/TourApronData.h"
#include "data/player/DataManager.h"
#include "engine/core/Geometry.h"

struct PlaneWindows;
struct TourWindows;

namespace GamePlay {
class MsgHander;
}

// The airport: the hangar, the aprons where friends park their planes, and the tours. Its functions are spread
// over PlaneMgr.cpp (data and the map), PlaneRequests.cpp, UI/PlaneWindows.cpp and UI/Tour/TourWindows.cpp.
class PlaneMgr : public IModuleMgr {
public:
    static PlaneMgr* getInstance();
    PlaneMgr();
    ~PlaneMgr() override;
    bool Init() override;
    bool Finalize() override;
    int GetModuleType() override { return PlaneModule; }
    bool ResetModuleData() override;

    // --- Data.

    HangarData* GetHangarData() { return &hangar_; }
    ApronData* GetApronData() { return &aprons_; }             // of the town on screen
    TourApronData* getTourApronData() { return &tours_; }      // of the town on screen
    const TourApronData& myTours() const { return myTours_; }  // wherever the player is
    // Applies a change to the player's own tours.
    template <class Change>
    void changeMyTours(Change&& change);

    const PelkoProtocol::Plane* GetMyHangarDataByPlaneIndex(int index) const;  // null for none
    const PlaneData* getPlaneDataByAirFlight(uint32_t flight) const;  // null for none; only the player's own
    bool IsFreeByPlaneIndex(int index) const;                         // it lies idle in the hangar
    bool isCrewOfTour(int npcId) const { return myTours_.isCrew(npcId); }

    // Models of which the player has a drawing.
    void setDrawings(std::vector<uint32_t> models) { drawings_ = std::move(models); }
    std::vector<PlaneDrawingData> GetPlaneDrawingData() const;
    std::vector<PlaneData> GetPlaneSelectData(int levelledPlane) const;  // what that plane may use up
    std::vector<PlaneQualityData> GetQualityDataByPlaneID(int planeId, int planeIndex) const;
    std::vector<PlaneChangeData> GetPlaneChangeData(const PelkoProtocol::Plane& plane) const;
    Crew tourCrew(uint32_t flight) const;  // who may fly on it, and who does

    // --- On the map.

    // Draws the aprons and tours anew. With `ownTown` the player's level decides which there are, else `level`
    // does.
    void updatePlaneItems(bool ownTown, int level);
    void removePlaneItems();
    void ProcessPlaneAccRsp(int apronId);  // called when the apron is built
    void ProcessTourAccRsp(int tour);      // called when the tour is built, or its plane is back
    // What a plane has earned on its apron, as long as it still stands there.
    void dropRewardItemOnApron(const PelkoProtocol::Apron* apron);

    bool IsOpenTour();
    void checkQuest();  // tells the player, once, that the tours are open

    // --- Windows.

    void ShowHangarDialog(bool show, bool isFresh);  // with `isFresh` the data isn't fetched again
    void showPlaneDrawingDialog(bool show);
    void ShowAirFlightSkinDialog(bool show);
    void showPlaneInfoDialog(int apron);
    void showPlanePasswordDialog(uint16_t apron);           // to choose it, or to enter a friend's
    void showPlaneSelectDialog(uint16_t apron, bool show);  // apron 0: the level-up's materials
    void ShowPlaneLevelDialog(const PelkoProtocol::Plane& plane);
    void showPlaneLevelUpEffectDialog(int planeId, int level);
    void showPlaneQualityDialog(const PelkoProtocol::Plane& plane);
    void ShowPlaneChangeDialog(const PelkoProtocol::Plane& plane);
    void showPlaneInfoTip(engine::Point place, uint32_t planeId, uint16_t level, uint32_t experience);
    void closePlaneInfoTip();
    void showPlaneBuyPanel(engine::Point place);
    PlaneWindows& windows() { return *windows_; }
    TourWindows& tourWindows() { return *tourWindows_; }

    void showTourDialog(uint32_t flight);  // 0: the first one
    void showTourMapDialog(uint32_t flight);
    void showTourInfoDialog(uint32_t flight, uint32_t point);
    void showTourNpcSelectDialog(uint32_t flight);
    // Windows that only visitors open.
    void showTourPlaneInfoDialog(uint32_t flight);
    void showTourLoadItemDialog(uint32_t flight);
    void showTourPasswordDialog(bool own, int password, uint64_t owner, uint32_t planeIndex);
    void showTourHelpBuyPanel(engine::Point place);
    void showTourOpenDialog();

    // The material from which a plane is to learn, as the player has picked it for the level-up window.
    void chooseMaterial(const PlaneMaterial& material);
    void ClearSelectData() { material_ = {}; }
    const PlaneMaterial& material() const { return material_; }
    int64_t experienceToTop() const;  // that the plane in that window can still gather

    // --- Requests about the hangar and the aprons.

    void SendFetchGaragePlaneReq();
    void sendAirExpandGarageReq();
    void sendPlaneExpandParkPosReq();  // builds one more apron
    void SendPlaneFetchParkPosReq();   // of the town on screen
    void sendPlaneAddParkingTimesReq(uint16_t apron, uint32_t planeIndex);
    void sendPlaneParkReq(uint16_t apron, uint32_t planeIndex);  // in the friend's town on screen
    void sendPlaneBackhomeReq(uint32_t planeIndex);
    void sendPlaneExpelReq(uint16_t apron);
    void sendPlaneFetchProfitReq(uint16_t apron);
    void sendBatchFetchFlightAwardReq();  // of all aprons whose planes have stayed their time
    void sendSetAirPasswordReq(uint16_t apron, uint16_t password);
    void sendCancelAirPasswordReq(uint16_t apron);
    void sendAirApplyJoinReq(uint16_t apron, uint16_t password);
    void sendAirRejectApplyJoinReq(uint16_t apron, uint64_t passenger);
    // Uses up another plane, or a number of parts, for a plane's experience.
    void sendPlaneLevelUp(uint32_t planeIndex, uint32_t eatenPlane, int count, int partId);
    void sendPlaneQualityUpReq(uint32_t planeIndex, const std::vector<int>& eatenPlanes);
    void sendPlaneRemakeReq(uint32_t planeIndex, uint32_t targetPlaneId);

    // --- Requests about the tours.

    void sendFetchFlightReq();
    void sendContructFlightReq(uint32_t flight);  // builds a tour
    void sendPutPlaneReq(uint32_t planeIndex);    // onto the first free flight
    void sendGetPlaneReq(uint32_t planeIndex);    // back into the hangar
    void sendPlaneNPCReq(uint32_t planeIndex, const std::vector<int>& crew);
    void sendPlaneFetchPointReq();
    void sendPlaneOpenPointReq(uint32_t point);
    void sendPlaneLoadGoodsReq(uint32_t planeIndex, int itemId, int count);
    void sendSetFlightPasswordReq(uint32_t planeIndex, uint16_t password);
    void sendCancelFlightPasswordReq(uint32_t planeIndex);
    void sendFlightAwardReq(uint32_t planeIndex);
    void sendHelpLoadReq(uint64_t owner, uint32_t planeIndex, int itemId, int count, uint16_t password);
    void sendBuyLoadReq(uint32_t planeIndex);
    void sendBeginFlightReq(uint32_t planeIndex, uint32_t point);
    void sendRefreshPointReq();
    void sendAddFlightTimesReq();
    void sendApplyHelpReq(uint32_t planeIndex, uint16_t password);
    void sendFetchFlightAwardReq(uint32_t planeIndex);  // what it has earned so far
    void sendAddFlightHelpTimesReq();
    void sendAirFlightSkinChangeReq(int skin);

private:
    void dayBegan(engine::Object*);

    HangarData hangar_;
    ApronData aprons_;
    TourApronData tours_, myTours_;
    std::vector<uint32_t> drawings_;
    PlaneMaterial material_;
    std::unique_ptr<PlaneWindows> windows_;
    std::unique_ptr<TourWindows> tourWindows_;
};

// While the player is at home, his tours are those on screen, whose times the map counts down.
template <class Change>
void PlaneMgr::changeMyTours(Change&& change) {
    if (!isAtHome()) return change(myTours_);
    change(tours_);
    myTours_ = tours_;
}

inline PlaneMgr* planes() {
    return PlaneMgr::getInstance();
}

inline TourApronData* tours() {
    return planes()->getTourApronData();
}
