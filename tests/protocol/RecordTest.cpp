/*
 * Packs one record without a head and checks that 7 lands in the last of its four bytes, highest
 * byte first.
 */
#include <gtest/gtest.h>

#include "protocol/Notices.records.h"

TEST(Record, Heartbeat) {
    PelkoProtocol::Heartbeat_Response answer{.dwTimestamp = 7};
    char data[4];
    uint32_t used = 0;
    EXPECT_EQ(answer.pack(data, sizeof data, &used), 0);
    EXPECT_EQ(used, 4u);
    EXPECT_EQ(data[3], 7);
}
