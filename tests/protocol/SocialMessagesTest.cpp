// Friends, visits, boards, wishes, chat, community, voices and bottles.
#include <gtest/gtest.h>

#include "Classes/funcmodules/ChatModule/Bubbles.records.h"
#include "Classes/funcmodules/ChatModule/Chat.records.h"
#include "Classes/funcmodules/FriendsModule/GameFriends.records.h"
#include "Classes/funcmodules/FriendsModule/Visits.records.h"
#include "data/player/Players.records.h"
#include "tests/protocol/Bytes.h"
#include "tests/protocol/MessageSizes.h"

using namespace PelkoProtocol;

// Each row holds the id, the command and pairs of version and body size. Two neighbouring versions
// pin the one that brought a change: message 28 with command 22 has 6 bytes at 421 and 7 at 422,
// so one byte came with 422. A row with 832 alone checks just that version.
TEST(SocialMessages, Friends) {
    // The sizes don't count the head. A size of 0, as for message 109 at 208, means that the peer
    // is too old for the body: packing succeeds with no bytes, and so must unpacking them.
    expectSizes({
        {28, 1, {{832, 7}}},
        {28, 2, {{832, 12}}},
        {28, 3, {{832, 15}}},
        {28, 4, {{832, 6}}},
        {28, 6, {{832, 7}}},
        {28, 22, {{421, 6}, {422, 7}}},
        {28, 23, {{421, 6}, {422, 15}}},
        {28, 25, {{816, 6}, {817, 15}}},
        {29, 1, {{103, 16}, {104, 21}, {210, 21}, {211, 25}, {601, 25}, {602, 26}, {830, 26}, {831, 27}}},
        {29, 2, {{832, 20}}},
        {29, 3, {{13, 33}, {14, 37}, {107, 37}, {108, 45}, {418, 45}, {419, 47}, {501, 47}, {502, 51}}},
        {29, 3, {{701, 51}, {702, 52}, {812, 52}, {813, 63}}},
        {29, 4, {{832, 3}}},
        {29, 6, {{103, 17}, {832, 28}}},
        {29, 22, {{421, 3}, {422, 25}, {832, 27}}},
        {29, 23, {{421, 3}, {422, 18}}},
        {29, 25, {{816, 3}, {817, 14}}},
        {109, 0, {{208, 0}, {209, 10}}},
        {110, 0, {{208, 0}, {209, 14}}},

        {59, 1, {{832, 9}}},
        {59, 2, {{209, 9}, {210, 10}}},
        {59, 3, {{832, 2}}},
        {59, 4, {{832, 9}}},
        {59, 5, {{832, 9}}},
        {59, 6, {{832, 9}}},
        {59, 7, {{832, 1}}},
        {60, 1, {{103, 14}, {832, 25}}},
        {60, 2, {{103, 15}, {832, 26}}},
        {60, 3, {{832, 4}}},
        {60, 4, {{832, 4}}},
        {60, 5, {{832, 4}}},
        {60, 6, {{832, 16}}},
        {60, 7, {{832, 3}}},

        {14, 0, {{832, 10}}},
        {14, 1, {{832, 9}}},
        {15, 0, {{832, 11}}},

        {66, 1, {{832, 1}}},
        {66, 2, {{832, 14}}},
        {66, 3, {{832, 2}}},
        {67, 2, {{832, 18}}},
        {67, 3, {{832, 4}}},
    });
}

// The town's message has grown with these versions. An older peer gets the shorter one.
TEST(SocialMessages, AnEmptyTown) {
    const Visitor_Response answer{.bCommand = GETOPD_TOWN};
    // The first row has to name std::pair, because the type of the list is deduced from it and the
    // bare braces after it give none.
    for (const auto& [version, bytes] : {std::pair{109u, 60u},
                                         {110u, 67u},
                                         {204u, 67u},
                                         {205u, 73u},
                                         {306u, 73u},
                                         {307u, 75u},
                                         {599u, 75u},
                                         {600u, 77u},
                                         {755u, 77u},
                                         {756u, 83u},
                                         {800u, 87u},
                                         {801u, 89u},
                                         {815u, 95u},
                                         {816u, 110u},
                                         {817u, 110u},
                                         {818u, 116u},
                                         {831u, 116u},
                                         {832u, 118u},
                                         {900u, 118u}}) {
        // The table leaves out 11 bytes that are there at every listed version. At 109 the record
        // has 11 + 60 = 71 bytes, which as hex text make 3 * 71 - 1 = 212 characters.
        EXPECT_EQ(packed(answer, version).size(), 3 * (11 + bytes) - 1) << version;
    }
}

// Message 44 with command 1 has two steps in one row: 39 bytes become 40 at 412 and 41 at 424. The
// 40 at 423 ties the second step to 424.
TEST(SocialMessages, BoardsAndWishes) {
    expectSizes({
        {43, 1, {{832, 11}}},          {43, 2, {{411, 15}, {412, 16}}},
        {43, 3, {{832, 13}}},          {43, 4, {{19, 1}, {20, 2}}},
        {43, 5, {{423, 1}, {424, 5}}}, {44, 1, {{411, 39}, {412, 40}, {423, 40}, {424, 41}}},
        {44, 2, {{832, 5}}},           {44, 3, {{832, 7}}},
        {44, 4, {{19, 3}, {20, 4}}},   {44, 5, {{832, 3}}},

        {90, 1, {{39, 0}, {40, 9}}},   {90, 2, {{832, 2}}},
        {90, 3, {{832, 24}}},          {90, 4, {{832, 2}}},
        {90, 5, {{832, 6}}},           {90, 6, {{832, 26}}},
        {90, 7, {{832, 11}}},          {90, 8, {{832, 1}}},
        {90, 9, {{832, 2}}},           {90, 10, {{832, 2}}},
        {91, 1, {{39, 0}, {40, 32}}},  {91, 2, {{832, 32}}},
        {91, 3, {{832, 6}}},           {91, 4, {{832, 6}}},
        {91, 5, {{832, 6}}},           {91, 6, {{832, 9}}},
        {91, 7, {{832, 30}}},          {91, 8, {{832, 5}}},
        {91, 9, {{832, 6}}},           {91, 10, {{832, 9}}},
    });
}

// One row of each message also tests the version just before its first: 412 for 125 and 126, 411
// for 123 and 124, 201 for 104 and 105.
TEST(SocialMessages, CommunityVoicesAndBottles) {
    expectSizes({
        {125, 100, {{412, 0}, {413, 2}}},
        {125, 101, {{832, 2}}},
        {125, 102, {{832, 2}}},
        {125, 103, {{832, 5}}},
        {125, 104, {{832, 9}}},
        {125, 105, {{832, 2}}},
        {126, 99, {{832, 5}}},
        {126, 100, {{412, 0}, {413, 41}}},
        {126, 101, {{832, 15}}},
        {126, 102, {{832, 41}}},
        {126, 103, {{832, 45}}},
        {126, 104, {{832, 13}}},
        {126, 105, {{832, 20}}},

        {123, 1, {{411, 0}, {412, 2}}},
        {123, 2, {{832, 5}}},
        {124, 1, {{411, 0}, {412, 22}}},
        {124, 2, {{832, 12}}},

        {104, 1, {{201, 0}, {202, 2}}},
        {104, 2, {{832, 1}}},
        {105, 1, {{201, 0}, {202, 20}}},
        {105, 2, {{832, 5}}},
    });
}

// Chat lines, speakers and bubbles, as the messages of guild and market contain them, too.
TEST(SocialMessages, ChatLinesSpeakersAndBubbles) {
    // The value after the sizes is innerCommand. Command 76 picks the arm of message 99 and this
    // value the arm of the union inside it, so one command gives 23 bytes with CHAT_WORLD and 31
    // with CHAT_PRIVATE.
    expectSizes({
        {99, 76, {{832, 23}}, CHAT_WORLD},
        {99, 76, {{832, 31}}, CHAT_PRIVATE},
        {99, 76, {{832, 27}}, CHAT_LOTTERY_AWARD},
        {99, 76, {{832, 10}}, 9},

        {148, 5, {{805, 0}, {806, 2}}},
        {148, 6, {{832, 5}}},
        {148, 7, {{832, 2}}},
        {148, 8, {{832, 5}}},
        {148, 9, {{832, 5}}},
        {149, 5, {{805, 0}, {806, 32}}},
        {149, 6, {{832, 32}}},
        {149, 7, {{832, 27}}},
        {149, 8, {{832, 27}}},
        {149, 9, {{832, 27}}},
    });
}

// What a peer may put into the lists, and what a record has when the peer is too old to send it.
TEST(SocialMessages, ListsAndDefaults) {
    // When packing fails, packed gives a text that starts with the error code and a colon. A count
    // over the limit gives -7, a negative one -6.
    EXPECT_EQ(packed(ListBlackListRsp{.iNumber = 201}).substr(0, 3), "-7:");
    EXPECT_EQ(packed(ListBlackListRsp{.iNumber = -1}).substr(0, 3), "-6:");
    EXPECT_EQ(packed(WorldChatPackRsp{.iNum = 11}).substr(0, 3), "-7:");
    EXPECT_EQ(packed(BubbleList{.iUseID = 1, .dwNum = 0, .dwNewTime = 2}), "00 00 00 01 00 00 00 00 00 00 00 02");
    // The record takes 12 bytes without entries, so 20 entries of 12 bytes each make 12 + 240 =
    // 252.
    EXPECT_EQ(packed(BubbleList{.dwNum = 20}).size(), 252u * 3 - 1);
    EXPECT_EQ(packed(SpeakerList{}).size(), 13u * 3 - 1);

    PlayerSnapInfo player;
    player.bVIPLevel = 3;
    // Packed before the two fields below are filled, so their 20 and 7 can vanish only if unpack
    // overwrites them. The default of bByteNum is 2, not 0, and that is what must be there
    // afterwards.
    const std::string old = packed(player, 418);
    player.stPersonFlag = {.bByteNum = 20, .szBitMap = {1, 2, 3}};
    player.wBlackListCount = 7;
    ASSERT_EQ(unpack(player, old, 418), 0);
    EXPECT_EQ(player.bVIPLevel, 3);
    EXPECT_EQ(player.stPersonFlag.bByteNum, 2);
    EXPECT_EQ(player.stPersonFlag.szBitMap[0], 0);
    EXPECT_EQ(player.wBlackListCount, 0);
}
