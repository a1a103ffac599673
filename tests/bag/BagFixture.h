/*
 * Gives bag tests a game with known building values and lets them play the server's part. The
 * constructor changes the tables, loads them and empties the bag; after that, tests describe the
 * bag's content as entries, which are turned into the server's messages and answered to the game.
 * The other helpers tap and then let time pass, so that windows can open and close before the next
 * step.
 */
#pragma once

#include <algorithm>

#include "Classes/funcmodules/BagModule/Bag.records.h"
#include "Classes/funcmodules/BagModule/BagMgr.h"
#include "data/ConfigMgr.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"
#include "tests/support/TestTables.h"

// The game's own buildings, but for what these say. A cottage takes 20 to level 2, 60 to level 3 and 100 to
// level 4.
struct BagFixture : PlayerFixture {
    static constexpr int cottage = 540101, villa = 540108, flats = 540110, school = 540114, hotel = 540113,
                         bakery = 530002, appleTree = 561001, castle = 570001, stranger = 599;

    BagFixture() {
        tables.change(
            {{"Building",
              "dwID,iGreen,dwSellPrice,dwComposeValue,dwProsperity\n540101,0,150,10,16\n"
              "540108,0,0,30,150\n540110,0,0,1,150\n540114,0,0,1,150\n540113,0,0,1,150\n"
              "530002,-8,600,10,35\n"},
             {"BuildingUpgrade",
              "dwID,bLevel,dwNeedExp,dwMaterialExp\n540101,2,20,25\n540101,3,60,70\n540101,4,100,90\n"}});
        // Has to follow the change of the tables, or the game would go on with the values it
        // loaded before.
        ConfigMgr::GetInstance()->LoadConfig();
        // The bag manager is a singleton and outlives the test, so it is emptied both here and in
        // the destructor.
        bag->ResetModuleData();
        // The stranger is left without a row on purpose, to see what the bag does with a building
        // it doesn't know.
        engine::allowMissing("row: Table/Building.bin " + std::to_string(stranger));
        hear({"hasfetchbagdata"});
    }
    ~BagFixture() override { bag->ResetModuleData(); }

    struct Entry {
        int id, count, sequence, level = 1, experience = 0;
    };
    static PelkoProtocol::KitBagData record(const Entry& entry) {
        return {.dwBuildingID = static_cast<uint32_t>(entry.id),
                .wNum = static_cast<uint16_t>(entry.count),
                .iThingSeq = entry.sequence,
                .bBuildingLevel = static_cast<uint8_t>(entry.level),
                .iBuildingExp = entry.experience};
    }
    static void fetched(std::initializer_list<Entry> entries) {
        PelkoProtocol::Kitbag_Response response;
        response.bCommand = PelkoProtocol::KITBAG_FETCH;
        auto& list = response.stResponseParam.stFetchKitbagRsp;
        list.construct();
        for (const Entry& entry : entries) list.astKitBagDataList[list.wNumber++] = record(entry);
        answer(response);
    }
    // The count is the new total of that sequence, not a difference; 0 takes the entry out of the
    // bag.
    static void changed(const Entry& entry, bool isNew = false) {
        answer(PelkoProtocol::Kitbag_Notify{.stKitBagData = record(entry), .bIsNeedRedDot = isNew});
    }

    void tapText(std::string_view words) {
        HeadlessGame::tapText(words);
        run(0.5f);
    }
    void agree() {
        // The question needs time to open before its button can be tapped.
        run(0.5f);
        tap("btnYes");
        run(0.5f);
    }

    TestTables tables;
    SharedLayers layers{scene};
    BagMgr* bag = BagMgr::GetInstance();
};
