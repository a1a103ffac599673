// The longest numbers come last: cars of level 20, planes with twelve seats. Their windows were made long before.
#include <algorithm>
#include <functional>
#include <utility>

#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingMgr.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "data/player/DataManager.h"
#include "engine/draw/Label.h"
#include "server/Airport.h"
#include "server/Dock.h"
#include "server/Parking.h"
#include "server/People.h"
#include "server/Tables.h"
#include "server/Town.h"
#include "tests/support/ServedGame.h"

using namespace PelkoProtocol;

namespace {

constexpr int greatPlane = 120011;

// One of each model and grade, all at their last level.
void giveTheBest(server::Call& call) {
    const auto& tables = server::tables();
    server::Garage garage(call);
    server::Dock dock(call);
    // The old vehicles go first. What is added afterwards is appended, so the entry at the count
    // less one is the vehicle just added.
    garage.info.bNumber = 0;
    dock.ships().wNumber = 0;
    AirportState& airport = server::airport(call);
    airport.stPlanes.wNumber = 0;
    // Ids are taken in sequence until the table has no row for one. The level is set to one less
    // than bMaxLevel, whereas ships and planes below get the maximum itself.
    for (int id = 100001; const auto* row = tables.parking.getCarConfigByID(id); ++id) {
        garage.add(static_cast<uint32_t>(id));
        garage.info.astCarInfo[garage.info.bNumber - 1].wCarLv = static_cast<uint16_t>(row->bMaxLevel - 1);
    }
    for (uint32_t id = 110001; const auto* row = tables.sailing.getSailUpStageInfoByID(id); ++id) {
        dock.addShip(id);
        dock.ships().astShip[dock.ships().wNumber - 1].wShipLevel = row->wMaxLevel;
    }
    // Counts downwards from 120012, so greatPlane is the second one added.
    for (int id = 120012; const auto* row = tables.planes.getQualityCfgByID(id); --id) {
        server::addPlane(call, static_cast<uint32_t>(id));
        airport.stPlanes.astPlane[airport.stPlanes.wNumber - 1].wLevel = static_cast<uint16_t>(row->dwMaxLevel);
    }
    for (const server::Person& person : server::people()) server::friendParks(call, person);
    // Has to follow friendParks, as it replaces the plane on the aprons whatever was parked there.
    // The span ends at bNumber, so unused places of the array stay untouched.
    for (Landing& apron : std::span(airport.astLanding, airport.bNumber)) {
        apron.dwPlaneID = greatPlane;
        apron.wPlaneLevel = 100;
    }
}

// A number that doesn't fit into its width goes on in the next line.
std::string brokenNumbers(const engine::Node& node) {
    // Walks the tree and returns the name and text of each broken label, one a line, or nothing
    // when all fit. A hidden node is left out together with its children.
    std::string broken;
    if (!node.visible()) return broken;
    if (const auto* const label = dynamic_cast<const engine::FontLabel*>(&node)) {
        // Made from the same text and font but without a width, it is as high as the text needs
        // unbroken. A greater height of the shown label thus means that its width broke the text.
        const auto oneLine = engine::FontLabel::create(label->text(), label->fontFile());
        if (label->contentSize().height > oneLine->contentSize().height)
            broken += std::string(label->name()) + " " + label->text() + "\n";
    }
    for (const auto& child : node.children()) broken += brokenNumbers(*child);
    return broken;
}

}  // namespace

struct BestVehicles : ServedGame {
    // The town is changed during a new login, so that the game loads the vehicles with it. The
    // wait is needed because the hangar's data comes in later.
    BestVehicles() {
        enterTown();
        logInAgain([this] { town.change(giveTheBest); });
        until([this] { return !planes->GetHangarData()->GetPlaneData().empty(); });
    }
    void look(const char* window, const std::function<void()>& open) {
        open();
        run(2);
        // Without an open window there would be no numbers to check, and the next expectation
        // would pass for nothing.
        EXPECT_FALSE(DialogsManager::GetInstanse()->getDialogs().empty()) << window << " isn't open";
        EXPECT_EQ(brokenNumbers(*engine::Director::get().runningScene()), "") << "in " << window;
        // Closed at once, so that the next look sees its own window and not this one's labels as
        // well.
        DialogsManager::GetInstanse()->closeAllAtOnce();
        run(0.5f);
    }

    PlaneMgr* const planes = PlaneMgr::getInstance();
};

TEST_F(BestVehicles, HaveNumbersThatFit) {
    look("the garage", [] { parking()->showGarageDialog(true); });
    look("the dock", [] { SailMgr::getInstance()->showDockDialog(true); });
    look("the port", [] { SailMgr::getInstance()->showPortDialog(-1); });
    look("the hangar", [this] { planes->ShowHangarDialog(true, false); });
    look("a guest's car", [] { parking()->showParkingInfoDialog(0); });
    look("a guest's plane", [this] { planes->showPlaneInfoDialog(1); });

    const uint64_t ana = server::personWithOpenId("ana")->uid;
    FriendsMgr::GetInstance()->VisitFriends(ana);
    // The windows below concern the friend's town, so they have to wait until it is the current
    // one.
    until([=] { return DataManager::getInstance()->getCurrentUid() == ana; });
    run(3);
    look("a car for her lot", [] { parking()->showCarSelectDialog(true, SELECT_CAR_TO_PARK, 0); });
    look("a plane for her apron", [this] { planes->showPlaneSelectDialog(3, true); });
    const auto& hangar = planes->GetHangarData()->GetPlaneData();
    const auto great =
        std::ranges::find_if(hangar, [](const PlaneData& one) { return one.plane.dwID == greatPlane; });
    // The plane's entry is read right after this, which must not happen with the end of the list.
    ASSERT_NE(great, hangar.end());
    // The plane is found by its model, dwID, but parked by dwIdx, its own entry in the hangar.
    planes->sendPlaneParkReq(3, static_cast<int>(great->plane.dwIdx));
    // Until the answer has made the player the owner on apron 3, the window would not show the
    // player's plane.
    until([this] { return planes->GetApronData()->getApronData(3)->ullOwnerID == UserData::g_UserId; });
    look("the player's own plane there", [this] { planes->showPlaneInfoDialog(3); });
}
