/*
 * Packs and unpacks whole messages, head and body together, and compares them with hex text. The
 * fixture's one message object serves both directions: wMsgID in its head decides which body is
 * packed, so it has to be set, or read by unpack, before body is called. Other tests cover refused
 * input, leftovers of an earlier message and the log line for a wrong body type.
 */
#include "protocol/Message.h"

#include <gtest/gtest.h>

#include "Classes/funcmodules/StorageModule/Storage.records.h"
#include "engine/core/Log.h"
#include "protocol/Notices.records.h"
#include "protocol/login/Login.records.h"
#include "protocol/town/Dancing.records.h"
#include "protocol/town/Produce.records.h"
#include "protocol/town/TownCopy.records.h"
#include "tests/protocol/Bytes.h"

using namespace PelkoProtocol;

class Message : public testing::Test {
protected:
    void SetUp() override { ZeroMessage(*message); }

    std::unique_ptr<CSMSG> message = std::make_unique<CSMSG>();
};

TEST_F(Message, TrueLengthAndVersion) {
    // The 99 and the 1 don't reach the wire. Packing writes the real length, 0x12 = 18 for 17
    // bytes of head and one of body, and the version 0x0340 = 832.
    message->stHead = {.dwLen = 99, .wVersion = 1, .wMsgID = Heartbeat_Request::messageId, .ullUid = 10001};
    const std::string heartbeat = "00 00 00 12 00 03 40 00 01 00 00 00 00 00 00 27 11 00";
    EXPECT_EQ(packed(*message), heartbeat);
    // A version above 832 is lowered to 832, so 900 gives the same bytes.
    EXPECT_EQ(packed(*message, 900), heartbeat);
    message->stHead = {.wMsgID = 88};
    EXPECT_EQ(packed(*message), "00 00 00 11 00 03 40 00 58 00 00 00 00 00 00 00 00");
}

// For a peer whose version doesn't know a message yet, only its head is sent.
TEST_F(Message, YoungBodiesStayAtHome) {
    message->stHead = {.wMsgID = ViewInfo_Notify::messageId};
    EXPECT_EQ(packed(*message, 100), "00 00 00 11 00 00 64 00 62 00 00 00 00 00 00 00 00");
    struct Case {
        uint16_t id, since;
    };
    for (const auto& [id, since] :
         {Case{BatchOp_Request::messageId, 8}, Case{SaleItemList_Request::messageId, 9},
          Case{Dancing_Response::messageId, 107}, Case{BatchBuildingOp_Request::messageId, 202},
          Case{TownCopy_Request::messageId, 414}, Case{BatchHarvestReq::messageId, 826}}) {
        message->stHead.wMsgID = id;
        // Each byte is two digits and a space, with no space after the last, so a head of 17 bytes
        // takes 17 * 3 - 1 = 50 characters.
        EXPECT_EQ(packed(*message, since - 1).size(), 17 * 3 - 1) << id;
        EXPECT_GT(packed(*message, since).size(), 17 * 3 - 1) << id;
    }
}

TEST_F(Message, RefusesWhatItCannotRead) {
    struct Case {
        const char* bytes;
        int code;
    };
    // Code -2 means too few bytes, be it for the head or for the stated length, as with 0x13 = 19
    // and only 18 there. Versions 0 and 0x0341 = 833 give -20 though the rest of the head is
    // missing, so the version is checked before that. Bytes after the stated length are ignored,
    // and a count of 0x15 = 21 is over its list's limit, hence -7.
    for (const auto& [bytes, code] : {
             Case{"00 00 00", -2},
             Case{"00 00 00 06 00 03", -2},
             Case{"00 00 00 07 00 00 00", -20},
             Case{"00 00 00 07 00 03 41", -20},
             Case{"00 00 00 07 00 03 40", -2},
             Case{"00 00 00 13 00 03 40 00 01 00 00 00 00 00 00 27 11 00", -2},
             Case{"00 00 00 12 00 03 40 00 01 00 00 00 00 00 00 27 11 00", 0},
             Case{"00 00 00 12 00 03 40 00 01 00 00 00 00 00 00 27 11 00 AA BB", 0},
             Case{"00 00 00 12 00 03 40 00 10 00 00 00 00 00 00 27 11 15", -7},
         }) {
        EXPECT_EQ(unpack(*message, bytes), code) << bytes;
    }
}

// All messages are read into the same object. Nothing of an older one may be left there, since a handler may read
// more than has come.
TEST_F(Message, ForgetsTheOldBody) {
    const std::string head = " 00 03 40 00 10 00 00 00 00 00 00 27 11 ";
    const std::string end = " 01 00 00 00";
    ASSERT_EQ(unpack(*message, "00 00 00 26" + head + "02 00 00 00 01 00 00 00 05 00 00 00 02 00 00 00 06" + end),
              0);
    // The reference points into message, so it also shows what the second unpack leaves there.
    const auto& notice = message->body<BaseInfo_Notify>();
    EXPECT_EQ(notice.astOneBaseInfo[1].iBaseInfoValue, 6);
    EXPECT_EQ(notice.stStorageList.bLevel, 1);
    // This body has a count of 0, so no entry overwrites the 6. It goes only if unpack clears the
    // body.
    ASSERT_EQ(unpack(*message, "00 00 00 16" + head + "00" + end), 0);
    EXPECT_EQ(notice.astOneBaseInfo[1].iBaseInfoValue, 0);
}

TEST_F(Message, TellsWhenABodyIsTakenForAnother) {
    // The lambda captures nothing and can reach line only because it is static.
    static std::string line;
    engine::setLogListener([](engine::LogKind, std::string_view text) { line = text; });
    message->stHead.wMsgID = TimeSync_Response::messageId;
    message->body<TimeSync_Response>().dwTimestamp = 5;
    EXPECT_EQ(line, "");
    message->body<Heartbeat_Response>();
    engine::setLogListener(nullptr);
    EXPECT_NE(line.find("message 72 taken for 2 ("), line.npos) << line;
    EXPECT_NE(line.find("MessageTest.cpp:"), line.npos) << line;
}

// The player's own town as the server sends it after the login: a mansion on an area of 50 x 50.
TEST_F(Message, TownAnswer) {
    const std::string bytes =
        "00 00 00 8F 00 03 40 00 04 00 00 00 00 00 00 27 11 "  // head
        "00 00 00 00 03 00 2D 00 2D 00 32 00 32 00 01 "        // result, command, area, one building
        "00 00 00 01 00 07 C8 31 01 00 00 00 00 00 00 00 00 00 46 00 46 00 00 01 "
        "00 00 00 00 00 00 00 00 00 00 00 00 00 00 00 00 00 00 "     // extras, expansion, help, stall
        "00 00 00 00 00 00 00 01 00 00 00 09 4E D1 00 00 00 00 BA "  // visits, mood, NPCs, avatar, prosperity
        "00 00 00 00 00 00 00 00 00 01 00 00 00 00 00 00 "           // sign-in, area id, skins
        "00 00 00 00 00 00 00 00 00 00 00 00 00 00 00 00 00 00 00 00 "
        "00 00 00 00 00 00 00 00 00 00 00 00 00 00";
    ASSERT_EQ(unpack(*message, bytes), 0);
    const auto& answer = message->body<Loginout_Response>();
    // The command selects the arm of the union that is read below, so a wrong one ends the test
    // here.
    ASSERT_EQ(answer.bCommand, LOGINOUT_TOWN);
    const auto& town =
        answer.stLoginoutResponseParam.stGetBldInfoResponse.stLoveAndBuildingAllInfo.stBuildingAllInfo;
    EXPECT_EQ(town.stBuildingInfo.astOneBuildingInfo[0].dwID, 510001u);
    EXPECT_EQ(town.stLeadingRoleInfo.iCurAvatarID, 610001);
    EXPECT_EQ(town.iProsperity, 186);
    EXPECT_EQ(town.dwAreaID, 1u);
    // Packing again also covers the fields not looked at above, since all 0x8F = 143 bytes must
    // come back.
    EXPECT_EQ(packed(*message), bytes);
}
