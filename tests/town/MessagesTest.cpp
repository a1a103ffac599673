/*
 * Packs request records into a small buffer and compares the bytes, so a change in the layout, or
 * in which arm a command selects, shows up as a different vector.
 */
#include <gtest/gtest.h>

#include "protocol/town/Accelerate.records.h"
#include "protocol/town/Building.records.h"
#include "protocol/town/Produce.records.h"

using namespace PelkoProtocol;

namespace {

template <class Record>
std::vector<int> packed(const Record& record, uint32_t cutVer = 0) {
    unsigned char data[64];
    uint32_t used = 0;
    const int result = record.pack(reinterpret_cast<char*>(data), sizeof data, &used, cutVer);
    // A failed pack yields its error code alone. The codes expected below are negative and bytes
    // run from 0 to 255, so the two can't be confused.
    if (result) return {result};
    return {data, data + used};
}

}  // namespace

TEST(TownMessages, CarryTheArmOfTheirCommand) {
    Accelerate_Request speed{};
    speed.bCommand = ACCELERATE_MALL;
    speed.stAccelerateReqParam.stAccMallReqParam.bMallID = 3;
    EXPECT_EQ(packed(speed), (std::vector{8, 3}));
    speed.bCommand = ACCELERATE_PARKING_LOT;
    // 258 is 1 * 256 + 2, and the high byte goes first.
    speed.stAccelerateReqParam.stAccParkinglotReqParam.wLotID = 258;
    EXPECT_EQ(packed(speed), (std::vector{6, 1, 2}));
    speed.bCommand = ACCELERATE_TOUR;
    EXPECT_EQ(packed(speed, 815), (std::vector{11}));
    speed.bCommand = 12;
    EXPECT_EQ(packed(speed), (std::vector{12}));

    Building_Request building;
    building.bCommand = BUILDING_EXCHANGE;
    building.stRequestCmd.stPrestigeExchangeReq.construct();
    EXPECT_EQ(packed(building), (std::vector{7, 0, 0, 0, 0, 0, 1}));

    BatchOp_Request batch{};
    EXPECT_EQ(packed(batch, 7), (std::vector{-9}));
    batch.bNum = 26;
    EXPECT_EQ(packed(batch), (std::vector{-7}));
}
