/*
 * Compares packed town messages with the bytes expected on the wire, written as hex text. The
 * first test sets a command and its matching arm and checks that this arm follows the command
 * byte. The second packs records at versions on both sides of a change and compares lengths alone.
 */
#include <gtest/gtest.h>

#include "protocol/town/Accelerate.records.h"
#include "protocol/town/Building.records.h"
#include "protocol/town/Dancing.records.h"
#include "protocol/town/Help.records.h"
#include "protocol/town/Land.records.h"
#include "protocol/town/Produce.records.h"
#include "tests/protocol/Bytes.h"

using namespace PelkoProtocol;

TEST(TownMessages, CarryTheArmOfTheirCommand) {
    Accelerate_Request speed{.bCommand = ACCELERATE_MALL};
    speed.stAccelerateReqParam.stAccMallReqParam.bMallID = 3;
    EXPECT_EQ(packed(speed), "08 03");
    speed.bCommand = ACCELERATE_PARKING_LOT;
    // 258 is 0x0102 and comes out as "01 02", so the high byte goes first.
    speed.stAccelerateReqParam.stAccParkinglotReqParam.wLotID = 258;
    EXPECT_EQ(packed(speed), "06 01 02");
    speed.bCommand = ACCELERATE_TOUR;
    EXPECT_EQ(packed(speed, 815), "0B");
    // A command without an arm of its own packs to the command byte alone.
    speed.bCommand = 12;
    EXPECT_EQ(packed(speed), "0C");

    Building_Request building{.bCommand = BUILDING_EXCHANGE};
    building.stRequestCmd.construct(BUILDING_EXCHANGE);
    EXPECT_EQ(packed(building), "07 00 00 00 00 00 01");

    EXPECT_EQ(packed(BatchBuildingOp_Request{.bOpType = 1, .bCommand = BATCH_ACCEPT_HELP}), "01 03 00");
    // A failure shows as a negative code, then what was written up to there: 26 is 1A.
    EXPECT_EQ(packed(BatchOp_Request{.bNum = 26}), "-7: 1A");
    EXPECT_EQ(packed(BatchOp_Request(), 7), "-9: ");
}

// These records have grown with the protocol's versions, and servers of older versions are still there.
TEST(TownMessages, GrewWithTheVersions) {
    struct Size {
        uint32_t version;
        size_t bytes;
    };
    const auto expectSizes = [](const auto& record, std::initializer_list<Size> sizes) {
        for (const auto& [version, bytes] : sizes) {
            // Two digits for each byte and a space between them: 14 bytes make 41 characters.
            EXPECT_EQ(packed(record, version).size(), 3 * bytes - 1) << record.layout.name << " at " << version;
        }
    };
    expectSizes(GiveHelpRsp(), {{506, 14}, {507, 18}});
    expectSizes(BuyHelpReq(), {{420, 1}, {421, 13}});
    expectSizes(BuyHelpRsp(), {{22, 4}, {23, 8}, {420, 8}, {421, 20}});
    expectSizes(BuildingCreateReq(), {{41, 10}, {42, 14}});
    expectSizes(BuildingCreateRsp(), {{45, 25}, {46, 33}});
    expectSizes(ProduceSupplyReq(), {{39, 4}, {40, 5}});
    expectSizes(Produce_Response{.bCommand = PRODUCE_FRUIT_PICK}, {{806, 7}, {807, 9}});
    expectSizes(BatchBuildingOutputRsp(), {{207, 2}, {208, 3}});
    expectSizes(ExpandResponseParam(), {{799, 12}, {800, 16}});
    expectSizes(CollectLoveActiveRsp(), {{202, 14}, {203, 15}});
    expectSizes(TimesLimitBuyTimesRsp(), {{22, 5}, {23, 9}, {421, 14}});
}
