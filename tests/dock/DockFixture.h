/*
 * Prepares a small dock for tests: it writes the tables of ships and costs, loads them and resets
 * the ship manager. Tests then build ships and responses with the static helpers and hand the dock
 * over with dockCame(), as if the server had sent it. The manager is shared, so it is reset both
 * before and after each test.
 */
#pragma once

#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/SailConfigData.h"
#include "engine/ui/Control.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"
#include "tests/support/TestTables.h"

// Sparrows of grade C reach level 10 and eat two others, from level 3 and 5 on, to become swallows of grade B. The
// heron is another look of the swallow; the eagle, a ship of grade S, stays what it is. Level 6 takes 150
// experience, every other one 100. One more place in the dock costs 20 diamonds, and then there are no more.
constexpr uint32_t sparrow = 110001, swallow = 110002, heron = 110003, eagle = 110004, anchor = 111001;

struct DockFixture : PlayerFixture {
    DockFixture() {
        std::string levels = "dwShipID,wLevel,iExp,iMaterialExp,iMaterialGold,bCrew,iPower\n";
        std::string loads = "dwShipID,wLevel,iMoorTime,iLoad\n";
        for (const uint32_t ship : {sparrow, swallow, heron, eagle}) {
            for (int level = 1; level <= 20; ++level) {
                const std::string key = std::to_string(ship) + "," + std::to_string(level) + ",";
                // For the sparrow at level 6 this gives 110001,6,150,40,5,2,60, the power being
                // ten times the level.
                levels += key + (level == 6 ? "150," : "100,") + "40,5,2," + std::to_string(level * 10) + "\n";
                loads += key + "3600,10\n";
            }
        }
        // The sparrow's row names two sparrows, of levels 3 and 5, and 110002 as the next stage.
        // The others leave these cells empty and have 0 as next stage, so they can't rise further.
        tables.write({{"SailUpStage",
                       "dwID,szName,szQuality,wMaxLevel,astNeed.0.iShipID,astNeed.0.iLevel,astNeed.1.iShipID,"
                       "astNeed.1.iLevel,"
                       "iNextStageID,iPicID,iGrade,iCanChange,iNeedPaint,iNeedVIP\n"
                       "110001,Sparrow,C,10,110001,3,110001,5,110002,1,1,0,0,0\n"
                       "110002,Swallow,B,20,,,,,0,2,2,1,10,0\n"
                       "110003,Heron,B,20,,,,,0,3,2,1,10,0\n"
                       "110004,Eagle,S,20,,,,,0,4,4,1,10,3\n"},
                      {"SailUpgrade", levels},
                      {"SailMoor", loads},
                      {"SailShipPart", "dwID,szName,iMaterialExp,iMaterialGold\n111001,Anchor,20,30\n"},
                      {"Dock", "iDockNum,iCost\n1,20\n"}});
        tables.change({{"Parameter", "iID,iValue,iGuestValue\n46,1,1\n155,3,3\n"}});
        // The tables must be written before they are loaded, and the manager is reset after that
        // so that it starts with the new ones.
        ConfigMgr::GetInstance()->LoadConfig();
        sail->ResetModuleData();
        user->updateOneAttr(BASEINFO_TYPE_GOLD, 1000);
    }
    ~DockFixture() override { sail->ResetModuleData(); }

    static PelkoProtocol::Ship ship(uint32_t number, uint32_t kind, int level = 1, uint32_t experience = 0,
                                    SAIL_SHIP_STATE state = SHIP_IN_DOCK) {
        return {.dwShipIdx = number,
                .dwShipID = kind,
                .wShipLevel = static_cast<uint16_t>(level),
                .dwShipExp = experience,
                .bShipState = static_cast<uint8_t>(state)};
    }
    static PelkoProtocol::Sail_Response response(int command) {
        PelkoProtocol::Sail_Response response;
        response.bCommand = static_cast<uint8_t>(command);
        return response;
    }
    // Fills the response in place through the reference and passes it on.
    void dockCame(const std::vector<PelkoProtocol::Ship>& ships, const std::vector<uint32_t>& drawings = {}) {
        auto came = response(PelkoProtocol::SAIL_FETCH_DOCK_SHIP);
        PelkoProtocol::DockShip& dock = came.stResponseParam.stFetchDockShipRsp.stDockShip;
        // Has to come before the loops, which count up from the numbers it leaves.
        dock.construct();
        dock.wShipCapacity = 3;
        // The counter is index and total at once: two ships go to places 0 and 1 and leave it at
        // 2. Nothing checks the arrays' bounds, so callers must keep the lists short enough.
        for (const auto& ship : ships) dock.astShip[dock.wNumber++] = ship;
        for (const uint32_t drawing : drawings) dock.shipDrawingID[dock.wShipDrawingNum++] = drawing;
        answer(came);
    }

    // Members are built before the constructor's body runs, so the tables can be written there,
    // and they still exist when the destructor resets the manager.
    TestTables tables;
    SharedLayers layers{scene};
    SailMgr* const sail = SailMgr::getInstance();
};
