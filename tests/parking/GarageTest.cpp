/*
 * Tests the garage's windows without a server: a test shows a window, hands it a made-up answer,
 * and then looks at the cards on screen or at the request that a button has sent. Requests pile up
 * until they are taken, so they are emptied once a window stands and before the tap that matters.
 * A window may wait for a confirmation or for its filling to end before it sends anything, which
 * is why taps and short runs alternate.
 */
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/MapItemModule/parking/CarDrawings.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingHandler.h"
#include "tests/parking/GarageFixture.h"

using namespace PelkoProtocol;

struct Garage : GarageFixture {
    // The window is shown first and then answered, as it would be in play. Taking the requests at
    // the end drops the ones that opening has caused, so that a later sent() finds what the test's
    // own tap sent.
    void open(const Car_Response& cars) {
        parking->showGarageDialog(true);
        run(0.5f);
        answer(cars);
        run(0.2f);
        allSent<Car_Request>();
    }
    // The cards from left to right, by their names.
    static std::vector<std::string> cards() {
        // Sorts by the labels' x on screen, so the order is what the player sees and not that of
        // the data. A name is looked up once and gives one entry, however many cards carry it.
        std::vector<std::pair<float, std::string>> found;
        for (const char* name : {"Ladybird", "Van", "Plug", "Battery"}) {
            if (const engine::Node* label = engine::findText(name))
                found.emplace_back(label->toWorld(engine::Point{}).x, name);
        }
        std::ranges::sort(found);
        std::vector<std::string> names;
        for (auto& card : found) names.push_back(card.second);
        return names;
    }
    // The member pointer picks the arm of the response that belongs to the command; the two have
    // to match, as the handler has nothing but the command to go by.
    template <class Body>
    static void done(int command, Body CarResponseParam::*arm, const Body& body) {
        Car_Response response;
        response.bCommand = static_cast<uint8_t>(command);
        response.stResponseParam.*arm = body;
        answer(response);
    }
};

TEST_F(Garage, CarsStandBeforePartsAndGradesAreChosen) {
    open(garage({car(1, ladybird, 0)}, {{plugs, 3}}));
    EXPECT_EQ(cards(), (std::vector<std::string>{"Ladybird", "Plug"}));
    answer(garage({car(1, ladybird, 0), car(2, van, 1)}, {{plugs, 3}}));
    EXPECT_EQ(cards(), (std::vector<std::string>{"Van", "Ladybird"})) << "more than two have no room";
    press("pressFilter");
    // The button numbers start at 0 and the grades at 1, so this one leaves grade 2, the van, and
    // pressBtn_0 would leave the ladybird.
    press("pressBtn_1");
    EXPECT_EQ(cards(), std::vector<std::string>{"Van"});
}

TEST_F(Garage, AGradeIsShownFromItsFirstCar) {
    open(garage({car(1, ladybird, 0, friendUid), car(2, ladybird, 0), car(3, ladybird, 0), car(4, ladybird, 0),
                 car(5, ladybird, 0), car(6, ladybird, 0)}));
    // Scrolls the first card out of sight. It is the parked one and so the one with btnGo, which
    // makes that button a sign of whether the list stands at its beginning.
    drag({900, 300}, {300, 300});
    run(2);
    ASSERT_FALSE(engine::findNode("btnGo"));
    // Every car here is of grade 1, so the filter takes none away; what it must do is go back to
    // the first card.
    press("pressFilter");
    press("pressBtn_0");
    EXPECT_TRUE(engine::findNode("btnGo"));
}

TEST_F(Garage, AParkedCarCanOnlyBeVisited) {
    open(garage({car(1, ladybird, 0, friendUid)}));
    EXPECT_TRUE(engine::findNode("btnGo"));
    EXPECT_FALSE(engine::findNode("btnUpgrade"));
    EXPECT_FALSE(engine::findNode("btnStageUp"));
}

TEST_F(Garage, ASaleIsAboutTheCarThatWasAsked) {
    open(garage({car(1, ladybird, 0)}));
    press("pressSale");
    // The answer arrives while the question is open. The sale has to keep the car index it was
    // asked about, 1, and not read the cell again, which would give 7.
    answer(garage({car(7, van, 0)}));  // another car has the cell now
    run(0.3f);
    press("pressOk");
    run(0.5f);
    EXPECT_EQ(sent<Car_Request>().stRequestParam.stCarSellCarReq.dwCarIdx, 1u);
}

TEST_F(Garage, GoldPaysTheFirstLevels) {
    // Enough gold for the price, so that the button leads to the question and the request.
    data->updateOneUserData(BASEINFO_TYPE_GOLD, 100000);
    open(garage({car(1, ladybird, 1)}));
    press("pressUpgrade");
    run(0.5f);
    EXPECT_TRUE(engine::findNode("btnGoldUpgrade"));
    EXPECT_FALSE(engine::findNode("expGroup"));
    tap("btnGoldUpgrade");
    run(0.3f);
    press("pressOk");
    run(0.5f);
    EXPECT_EQ(sent<Car_Request>().bCommand, CAR_STAR_LEVEL_UP);
    // Gold pays the steps from 0 to 1 and from 1 to 2. With the answer's level 2 the open window
    // has to change from gold to experience.
    done(CAR_STAR_LEVEL_UP, &CarResponseParam::stCarStarLevelUpRsp, {.dwCarIdx = 1, .bCarLv = 2});
    EXPECT_FALSE(engine::findNode("btnGoldUpgrade"));
    EXPECT_TRUE(engine::findNode("expGroup"));
}

TEST_F(Garage, ARefusedMealCanBeTriedAgain) {
    open(garage({car(1, ladybird, 2), car(2, van, 0)}, {{plugs, 3}}));
    parking->showGarageUpgradeDialog(car(1, ladybird, 2));
    run(0.5f);
    tap("btnUpgrade");
    EXPECT_TRUE(engine::findNode("tipSelectCar")) << "nothing is chosen yet";
    // Hands over two of the three plugs directly, as if they had been chosen in the selection
    // window.
    parking->addToUpgradeDialog({.parts = {.dwAcceID = plugs, .dwCount = 2}});
    // The second round chooses nothing anew: a refusal must leave the two plugs in place and the
    // button usable, so that the same request goes out again.
    for (int i = 0; i < 2; ++i) {
        tap("btnUpgrade");
        tap({500, 620});  // ends the filling
        run(0.1f);
        const Car_Request& request = sent<Car_Request>();
        EXPECT_EQ(request.bCommand, CAR_EAT_ACCE);
        EXPECT_EQ(request.stRequestParam.stCarEatAcceReq.dwEatNum, 2u);
        Car_Response refusal;
        refusal.wResult = 1;
        refusal.bCommand = CAR_EAT_ACCE;
        answer(refusal);
        run(0.5f);
    }
}

TEST_F(Garage, AsksBeforeAGoodCarIsUsedUp) {
    parking->showGarageUpgradeDialog(car(1, ladybird, 2));
    run(0.5f);
    // The van's grade is 2 and the ladybird's 1, so using it up needs a confirmation.
    parking->addToUpgradeDialog({.car = car(2, van, 0), .isCar = true});
    tap("btnUpgrade");
    run(0.5f);
    // If the filling had started without the player's consent, this tap would end it and send the
    // request, so no request proves that the question holds it back.
    tap({500, 620});  // would end the filling
    run(0.5f);
    EXPECT_TRUE(allSent<Car_Request>().empty());
    press("pressOk");
    run(0.5f);
    tap({500, 620});
    run(0.1f);
    EXPECT_EQ(sent<Car_Request>().stRequestParam.stCarAddExpReq.dwEatIdx, 2u);
}

TEST_F(Garage, TheSelectionOffersWhatFitsItsPurpose) {
    const Car_Response cars = garage(
        {car(1, ladybird, 2), car(2, van, 0), car(3, van, 0, friendUid), car(4, ladybird, 0)}, {{plugs, 3}});
    // To park, a car must be free: car 3 stands at a friend's and is left out, and parts can't
    // park at all. As material the plugs are offered too, and come first.
    parking->showCarSelectDialog(true, SELECT_CAR_TO_PARK, 1);
    answer(cars);
    run(0.5f);
    EXPECT_EQ(cards(), (std::vector<std::string>{"Van", "Ladybird"}));
    parking->showCarSelectDialog(false, SELECT_CAR_TO_PARK, 0);
    run(0.5f);
    parking->showCarSelectDialog(true, SELECT_CAR_AS_MATERIAL, 1);
    answer(cars);
    run(0.5f);
    EXPECT_EQ(cards(), (std::vector<std::string>{"Plug", "Van", "Ladybird"}));
    parking->showCarSelectDialog(false, SELECT_CAR_TO_PARK, 0);
    run(0.5f);
    parking->showCarSelectDialog(true, SELECT_CAR_TO_PARK, 1);
    // The one car in the garage is parked already, so the window must say so instead of staying
    // empty.
    answer(garage({car(3, van, 0, friendUid)}));
    run(0.5f);
    EXPECT_TRUE(reads("No car is free at the moment."));
}

// What tells about a car hangs over the next ones, and a tap on a car parks it.
TEST_F(Garage, WhoTapsTheFiguresAwayParksNothing) {
    parking->showCarSelectDialog(true, SELECT_CAR_TO_PARK, 1);
    answer(garage({car(1, van, 0), car(2, van, 0), car(4, ladybird, 0)}));
    run(0.5f);
    press("pressDetail", inRow("Ladybird"));
    run(0.3f);
    const engine::Node* const figure = engine::findNode("tfTipTime");
    ASSERT_TRUE(figure);
    const engine::Point place = figure->toWorld(engine::Point{});
    // Drops what opening the window has sent, or the check for no requests would fail on it.
    allSent<Car_Request>();
    tap(place);
    run(0.5f);
    EXPECT_FALSE(engine::findNode("tfTipTime"));
    EXPECT_TRUE(allSent<Car_Request>().empty());
    // The same place is tapped twice: the first tap just closes the figures, and the second
    // reaches the card below and parks its car.
    tap(place);
    run(0.5f);
    EXPECT_EQ(sent<Car_Request>().bCommand, CAR_PARK) << "the figures are gone";
}

TEST_F(Garage, ExactlyTheNeededCarsAreUsedUp) {
    tables.change({{"CarQuality",
                    "dwID,dwGrade,dwNeedLevel,dwNextID,dwMaterialNum,dwMaterialGrade,dwMaterialLevel\n"
                    "100001,1,1,100002,1,1,2\n100002,2,1,0,0,0,0\n"}});
    load();
    auto* const stands = DisplayStandMgr::GetInstance();
    // The stand holds the car with index 7, which therefore can't serve as material.
    stands->setDisplayLibrary({.wNum = 1, .astDisplayItems = {{.dwID = ladybird, .dwIdx = 7}}});
    // Of the seven, car 1 is the one to be raised, 7 is on display, 5 is parked and 6 has another
    // grade. That leaves 2, 3 and 4, which stand in rows 0, 1 and 2 by their levels 0, 1 and 2.
    open(garage({car(1, ladybird, 3), car(7, ladybird, 1), car(2, ladybird, 0), car(3, ladybird, 1),
                 car(4, ladybird, 2), car(5, ladybird, 3, friendUid), car(6, van, 3)}));
    parking->showCarStageUpDialog(car(1, ladybird, 3));
    run(0.5f);
    const engine::Node* list = engine::findNode("materialHolder");
    // The middle of a cell that is 150 wide: rows 0, 1 and 2 are tapped at 75, 225 and 375.
    const auto place = [list](int row) { return list->toWorld(engine::Point{75.f + 150 * row, 60}); };
    // The row asks for material level 2, and the stored levels count from 0: car 2 with 0 is
    // refused, while car 3 with 1 is good enough.
    tap(place(0));  // too low a level
    run(0.3f);
    press("pressOk");
    run(0.5f);
    tap(place(1));
    // With 1/1 reached, car 4 must not be added or take the place of car 3, as the request shows.
    tap(place(2));  // one is enough
    EXPECT_TRUE(engine::findText("1/1"));
    tap("btnStageUp");
    run(0.3f);
    press("pressOk");
    run(0.5f);
    const CarStargeUpReq& wish = sent<Car_Request>().stRequestParam.stCarStageUpReq;
    EXPECT_EQ(wish.bCarNum, 1);
    EXPECT_EQ(wish.eatCar[0], 3u);
    // The stands are a singleton, and the car on display would stay there for the next test.
    stands->ResetModuleData();
}

TEST_F(Garage, ACarBecomesEachOtherModelOnce) {
    tables.change({{"CarQuality",
                    "dwID,dwGrade,dwResID,dwCanChange,dwDrawing,dwNeedVIP\n100001,1,1,1,1,0\n100002,2,1,1,1,0\n"
                    "100003,1,2,1,1,0\n100004,2,2,1,1,0\n100005,1,3,1,9,0\n100006,1,4,1,1,99\n"}});
    load();
    GarageInfo owned;
    owned.wCarDrawingNum = 3;
    for (uint32_t i = 0; i < 3; ++i) owned.carDrawingID[i] = std::array{1u, 2u, 4u}[i];
    CarDrawings drawings;
    drawings.update(owned);
    // For 100001 just 100003 is left: 100002 and 100004 are of grade 2, 100005 is of model 3,
    // which isn't among the owned 1, 2 and 4, and 100006 asks for a VIP level of 99.
    const auto models = drawings.modelsFor(100001);
    ASSERT_EQ(models.size(), 1u);
    EXPECT_EQ(models[0].carId, 100003);
    EXPECT_EQ(drawings.modelsFor(100002).at(0).carId, 100004);
    EXPECT_FALSE(std::ranges::count(drawings.known(), 3, &CarDrawingData::model)) << "nothing reveals it yet";
}
