/*
 * Pins the wire format byte by byte: records are packed to hex and compared, or unpacked from hex
 * written by hand. Numbers travel with their high byte first and without padding, lists behind
 * their count, texts behind their length. A failure shows as a negative code in front of what was
 * written until then. The version passed along decides which fields take part, and 0 stands for
 * the newest.
 */
#include <gtest/gtest.h>

#include "protocol/BrexError.h"
#include "protocol/Malls.records.h"
#include "protocol/Notices.records.h"
#include "protocol/Player.records.h"
#include "protocol/Ships.records.h"
#include "protocol/login/Login.records.h"
#include "protocol/login/Post.records.h"
#include "tests/protocol/Bytes.h"

using namespace PelkoProtocol;

namespace {

template <class Record>
Record made(auto... fill) {
    // construct() sets the defaults first, then the fills run in the order given, so they can
    // override them. Without any fill the plain defaults are returned.
    Record record;
    record.construct();
    (fill(record), ...);
    return record;
}

template <size_t size>
void set(char (&text)[size], const std::string& value) {
    // Copies no NUL. A shorter value relies on the zeros that are there already, and one of the
    // full size leaves the array without an end, which the test of texts needs.
    std::memcpy(text, value.data(), std::min(size, value.size()));
}

}  // namespace

TEST(Encoding, NumbersAndNestedRecords) {
    EXPECT_EQ(packed(PosInfo{.wXPos = 70, .wYPos = 12, .bDirect = 1}), "00 46 00 0C 01");
    EXPECT_EQ(packed(Help{.iBuildingSeq = -2, .ullUid = 0x0102030405060708, .bHelpState = 9}),
              "FF FF FF FE 01 02 03 04 05 06 07 08 09");
    OneBuildingInfo building{.dwSeq = 1, .dwID = 510001, .bState = 1};
    building.stPos = {.wXPos = 70, .wYPos = 71, .bDirect = 2};
    building.wLevel = 3;
    // 510001 is 00 07 C8 31. The eight zeros after the state are fields that weren't set; then
    // follow the place, 70, 71 and 2, and the level.
    const std::string bytes = "00 00 00 01 00 07 C8 31 01 00 00 00 00 00 00 00 00 00 46 00 47 02 00 03";
    EXPECT_EQ(packed(building), bytes);
    OneBuildingInfo read;
    EXPECT_EQ(unpack(read, bytes), 0);
    EXPECT_EQ(read.stPos.wYPos, 71);
    EXPECT_EQ(read.wLevel, 3);
}

TEST(Encoding, Counts) {
    auto list = [](int count) { return made<HelpList>([=](HelpList& list) { list.wNumber = count; }); };
    EXPECT_EQ(packed(list(0)), "00 00");
    // A byte prints as three characters except the last, which has no space after it. An entry
    // takes 13 bytes.
    EXPECT_EQ(packed(list(200)).size(), 3 * (2 + 200 * 13) - 1);
    // 201 is C9. The count is on the wire before it is found to be over the limit of 200.
    EXPECT_EQ(packed(list(201)), "-7: 00 C9");
    EXPECT_EQ(packed(ShipMoorRewardClient{.bRewardNum = 3, .szNumber = {1, 2, 3}}), "03 01 02 03");
    // The 01 is a default from construct(); the count after it is 0.
    EXPECT_EQ(packed(made<MallList>()), "01 00");

    struct Case {
        int32_t count;
        int code;
    };
    // Just outside and just inside the limits, 0 and 50.
    for (const auto& [count, code] : {Case{-1, -6}, Case{51, -7}, Case{0, 0}, Case{50, 0}}) {
        Prosperity_Response answer{.iNumber = count};
        const std::string bytes = packed(answer);
        EXPECT_EQ(bytes.substr(0, 3), code ? std::to_string(code) + ":" : "00 ") << count;
        // Without its first four characters, "-6: " or "-7: ", the failed output is the bad count
        // itself. Reading has to refuse it with the same code as writing.
        EXPECT_EQ(unpack(answer, code ? bytes.substr(4) + " 00 00 00" : bytes), code) << count;
    }
    MainBuildingClothesInfo skins{.nClothesNumber = -1};
    EXPECT_EQ(packed(skins), "-6: 00 00 00 00 FF FF");
}

TEST(Encoding, Texts) {
    auto mall = [](const std::string& url) {
        return made<AdUrlInfo>([&](AdUrlInfo& info) { set(info.szAdUrl, url); });
    };
    // The length counts the NUL, so an empty text has 1 and "abc" has 4.
    EXPECT_EQ(packed(mall("")), "00 00 00 01 00");
    EXPECT_EQ(packed(mall("abc")), "00 00 00 04 61 62 63 00");
    // A text without room for its NUL loses its last character.
    EXPECT_EQ(packed(mall(std::string(512, 'x'))), packed(mall(std::string(511, 'x'))));

    struct Case {
        const char* bytes;
        int code;
    };
    // 02 01 is 513, one more than the array holds. The packed text loses its own length, 11
    // characters, and gets one more byte at the end, so that all 513 bytes are there and only the
    // size is wrong.
    const std::string tooLong = "00 00 02 01" + packed(mall(std::string(511, 'x'))).substr(11) + " 00";
    // FF FF FF FF gives -2 and not -3, so the bytes left are looked at before the room in the
    // array. A length of 0 lacks even the NUL. -5 stands for a NUL before the end or none at the
    // end.
    for (const auto& [bytes, code] :
         {Case{"00 00 00 04 61 62 63 00", 0}, Case{"00 00 00 04 61 62 63", -2}, Case{"00 00 00", -2},
          Case{"FF FF FF FF 61", -2}, Case{tooLong.c_str(), -3}, Case{"00 00 00 00", -4},
          Case{"00 00 00 03 61 00 62", -5}, Case{"00 00 00 03 61 00 00", -5}, Case{"00 00 00 03 61 62 63", -5}}) {
        AdUrlInfo read;
        EXPECT_EQ(unpack(read, bytes), code) << bytes;
        EXPECT_TRUE(code || read.szAdUrl == std::string("abc"));
    }
}

// Fields come with versions: below theirs they are not on the wire, and read as their defaults.
TEST(Encoding, FieldVersions) {
    const BaseInfo info = made<BaseInfo>([](BaseInfo& info) {
        info.bM_ucNumber = 3;
        info.m_aiValue[2] = 5;
        info.bM_ucExpandNumber = 1;
    });
    // A count and three numbers of four bytes. From 800 on the second list follows, with its own
    // count of 1.
    EXPECT_EQ(packed(info, 799), "03 00 00 00 00 00 00 00 00 00 00 00 05");
    EXPECT_EQ(packed(info, 800), packed(info, 799) + " 01 00 00 00 00");
    EXPECT_EQ(packed(info, 800), packed(info));
    EXPECT_EQ(packed(info, 900), packed(info));

    const Ship ship = made<Ship>([](Ship& ship) { ship.wNumber = 2; });
    // Sizes in characters again: 15 bytes print as 44.
    EXPECT_EQ(packed(ship, 506).size(), 15u * 3 - 1);
    EXPECT_EQ(packed(ship, 507).size(), 16u * 3 - 1);
    EXPECT_EQ(packed(ship, 760).size(), 26u * 3 - 1);

    MallList malls{.bNumber = 1};
    // Set beforehand to show that reading at 600 resets the field to 0 instead of leaving the 9.
    malls.astSimpleMall[0].iProsperity = 9;
    EXPECT_EQ(unpack(malls, "02 01 07 03 00 00 00 00", 600), 0);
    EXPECT_EQ(malls.astSimpleMall[0].bPrestigeLevel, 3);
    EXPECT_EQ(malls.astSimpleMall[0].iProsperity, 0);

    GamePost post{.dwAreaId = 5};
    EXPECT_EQ(packed(post, 10).substr(0, 11), "00 00 00 00");
    EXPECT_EQ(unpack(post, packed(post, 10), 10), 0);
    EXPECT_EQ(post.dwAreaId, 0u);
}

// A whole record may come with a version too. Below it, it refuses, unless the field that holds it is as young.
TEST(Encoding, RecordVersions) {
    SelEffectIDList effects{.wNumber = 1};
    // Nothing follows the code: the refusal comes before the first byte.
    EXPECT_EQ(packed(effects, 204), "-9: ");
    EXPECT_EQ(unpack(effects, "00 00", 204), -9);
    EXPECT_EQ(packed(effects, 205), "00 01 00 00 00 00");
    EXPECT_EQ(packed(effects), packed(effects, 205));

    // On the heap because of its size, and zeroed by make_unique.
    auto town = std::make_unique<LoveAndBuildingAllInfo>();
    const std::string old = packed(*town, 204);
    // A colon would come from an error code, so its absence means that packing succeeded.
    EXPECT_EQ(old.find(':'), old.npos);
    EXPECT_EQ(packed(*town, 205).size(), old.size() + 6 * 3);
}

TEST(Encoding, Unions) {
    Reward_Nofity reward{.bCommand = 2};
    reward.stRewardNotifyParam.wGameFriendReward = 50;
    EXPECT_EQ(packed(reward), "02 00 32");
    reward.bCommand = 3;
    // Command 3 writes nothing behind itself. Bytes left over when reading are no error, as the
    // next line shows.
    EXPECT_EQ(packed(reward), "03");
    EXPECT_EQ(unpack(reward, "03 00 32"), 0);

    // An arm newer than the cut travels as nothing, and is in its default state afterwards.
    auto answer = std::make_unique<Loginout_Response>();
    answer->bCommand = LOGINOUT_NOTICE;
    answer->stLoginoutResponseParam.stGetNoticeResponse.bNumber = 1;
    EXPECT_EQ(packed(*answer, 39), "00 00 00 00 05");
    EXPECT_EQ(packed(*answer, 40), "00 00 00 00 05 01 00 00 00 00 00 00 00 00");
    // The 07 isn't read at version 39, and the 1 set above is gone afterwards.
    EXPECT_EQ(unpack(*answer, "00 00 00 00 05 07", 39), 0);
    EXPECT_EQ(answer->stLoginoutResponseParam.stGetNoticeResponse.bNumber, 0);

    LoginoutRequestParam request;
    // A union can't know its arm by itself, so the selector is passed in.
    request.construct(LOGINOUT_LOGIN);
    EXPECT_STREQ(request.stLoginRequset.szCpuHardware, "NULL");
}

// When the room ends, the fields that fitted before are still written and read.
TEST(Encoding, ShortOfRoom) {
    const PosInfo place{.wXPos = 1, .wYPos = 2, .bDirect = 3};
    const ShipMoorRewardClient rewards{.bRewardNum = 2, .szNumber = {7, 7}};
    char room[8] = {};
    for (const uint32_t size : {0, 1, 2, 3, 4}) {
        uint32_t used = 0;
        EXPECT_EQ(place.pack(room, size, &used), -1);
        // Two fields of two bytes and one of a single byte: with 3 bytes of room one field fits,
        // with 4 two do. A field is never split, and used is set on failure as well.
        EXPECT_EQ(used, size / 2 * 2);
        PosInfo read;
        EXPECT_EQ(read.unpack(room, size, &used), -2);
        EXPECT_EQ(used, size / 2 * 2);
    }
    uint32_t used = 0;
    EXPECT_EQ(rewards.pack(room, 2, &used), -1);
    // The count fits, but the two bytes of the array have only one left; they go together or not
    // at all.
    EXPECT_EQ(used, 1u);
    EXPECT_EQ(place.pack(nullptr, 8), -19);
    EXPECT_EQ(PosInfo().unpack(nullptr, 8), -19);
}

TEST(Encoding, BuffersPatchAndReserve) {
    char room[7];
    halvic_brex_rename::BrexWriteBuf buf(room, sizeof room);
    // Leaves a gap of four bytes, filled in later once the length is known. Calls with an offset
    // write there and don't move the position.
    EXPECT_EQ(buf.reserve(4), 0);
    EXPECT_EQ(buf.writeBytes("ab", 2), 0);
    // Six of seven bytes are taken, so two more don't fit. Failed writes leave the position as it
    // was, which the six bytes printed below confirm.
    EXPECT_EQ(buf.writeUInt16(1), -1);
    EXPECT_EQ(buf.writeBytes(nullptr, 1), -8);
    EXPECT_EQ(buf.writeUInt32(2, 0), 0);
    EXPECT_EQ(buf.writeUInt32(2, 4), -1);
    EXPECT_EQ(buf.writeChar('!', 7), -1);
    EXPECT_EQ(buf.reserve(2), -1);
    EXPECT_EQ(hexOf({room, buf.position()}), "00 00 00 02 61 62");

    halvic_brex_rename::BrexReadBuf read{room, 0, 6};
    uint32_t length = 0;
    EXPECT_EQ(read.readUInt32(length, 2), 0);
    // The four bytes from offset 2: 00 02 61 62. From offset 3 the number would end past the sixth
    // byte.
    EXPECT_EQ(length, 0x00026162u);
    EXPECT_EQ(read.readUInt32(length, 3), -2);
    EXPECT_EQ(read.position, 0u);
}

TEST(Encoding, ErrorTexts) {
    using halvic_brex_rename::BrexError;
    EXPECT_STREQ(BrexError::getErrorString(5), "no error");
    EXPECT_STREQ(BrexError::getErrorString(0), "no error");
    EXPECT_STREQ(BrexError::getErrorString(-7), "reffer value bigger than count or size");
    EXPECT_STREQ(BrexError::getErrorString(-30), "specified macro name has NOT been defined");
    // -30 is the last code with a text of its own; 0 and positive values count as success.
    EXPECT_STREQ(BrexError::getErrorString(-31), "unknown error");
}
