/*
 * Prepares small tables of two cars and two parts, loads them into the configs and builds the
 * garage answers that tests hand to ParkingMgr. The tables have to be changed before load() reads
 * them, and the configs are loaded once more at the end so that later tests get the usual rows.
 */
#pragma once

#include "Classes/funcmodules/MapItemModule/parking/Car.records.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/ItemTypeConfigData.h"
#include "data/tables/ParkingConfigData.h"
#include "data/tables/SysParaConfigData.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"
#include "tests/support/TestTables.h"

// A player with a few cars, at home. Ladybirds have levels to 4, of which gold pays the first two; vans are better
// and sorted before them.
struct GarageFixture : PlayerFixture {
    static constexpr uint32_t ladybird = 100001, van = 100002, plugs = 101001, batteries = 101002;
    static constexpr uint64_t friendUid = 2003;

    GarageFixture() {
        tables.change({{"Parameter", "iID,iValue\n30,1\n70,3\n91,2\n86,2\n85,1\n46,1\n328,1\n25,8\n"},
                       {"Car",
                        "dwID,dwSort,szName,szStar,bMaxLevel,dwGrade\n100001,2,Ladybird,C,4,1\n"
                        "100002,1,Van,B,4,2\n"},
                       {"Accessory", "dwID,szName,szStar,dwExp\n101001,Plug,C,5\n101002,Battery,B,20\n"}});
        load();
    }
    // ParkingMgr outlives the test, so the cars it was told about have to go.
    ~GarageFixture() override { ParkingMgr::getInstance()->clearData(); }
    static void load() {
        config<ItemTypeConfigData>().Load();
        config<SysParaConfigData>().Load();
        config<ParkingConfigData>().Load();
    }

    // A town of 0 means that the car is free; with a uid it is parked in that player's town.
    static PelkoProtocol::CarInfo car(uint32_t index, uint32_t id, int level, uint64_t town = 0) {
        return {.dwCarIdx = index, .dwCarID = id, .wCarLv = static_cast<uint16_t>(level), .ullParkingUid = town};
    }
    // Builds a successful fetch of the garage. Each counter serves as the index of the next entry
    // and ends as the number of entries, so two cars fill places 0 and 1 and leave bNumber at 2.
    static PelkoProtocol::Car_Response garage(std::initializer_list<PelkoProtocol::CarInfo> cars,
                                              std::initializer_list<std::pair<uint32_t, uint32_t>> parts = {}) {
        PelkoProtocol::Car_Response response;
        response.bCommand = PelkoProtocol::CAR_FETCH_GARAGE;
        PelkoProtocol::GarageInfo& info = response.stResponseParam.stCarFetchGarageRsp.stGarageInfo;
        info.construct();
        info.dwMaxNum = 8;
        info.bMaxTimes = 10;
        for (auto& car : cars) info.astCarInfo[info.bNumber++] = car;
        for (auto& [id, count] : parts) info.astAcceInfo[info.bAcceNum++] = {.dwAcceID = id, .dwCount = count};
        return response;
    }

    // Members are destroyed in reverse order, so this must be declared before the tables: its
    // destructor then reads the rows that are back in place.
    struct Restored {
        ~Restored() { load(); }
    } restored;  // after the tables below have gone
    TestTables tables;
    SharedLayers layers{scene};
    ParkingMgr* const parking = ParkingMgr::getInstance();
};
