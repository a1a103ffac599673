// Guilds, malls, and the smaller modules: lottery, help, pushes, mail, purchases and sharing.
#include <gtest/gtest.h>

#include <memory>

#include "Classes/funcmodules/GuildModule/GuildMessages.records.h"
#include "Classes/funcmodules/GuildModule/GuildSail.records.h"
#include "Classes/funcmodules/HelpModule/Help.records.h"
#include "Classes/funcmodules/LotteryModule/Lottery.records.h"
#include "Classes/funcmodules/MailModule/Mail.records.h"
#include "Classes/funcmodules/PushModule/Push.records.h"
#include "Classes/funcmodules/RechargeModule/Recharge.records.h"
#include "Classes/innergame/mall/MallMessages.records.h"
#include "tests/protocol/Bytes.h"
#include "tests/protocol/MessageSizes.h"

using namespace PelkoProtocol;

// A row names a message, a command, and pairs of a version and the size in bytes at that version.
// {99, 14, {{832, 6}}} is the search spelled out in BytesOnTheWire below: one byte for the
// command, one for the type and four for the value. Where a size changes, two pairs stand on both
// sides of the step, the last version before it and the first with it. So a field that gets a
// wrong version is noticed, and not only one of a wrong size.
TEST(GuildMessages, Requests) {
    // At 200 the message doesn't exist yet and has size 0. Later commands show 1 before their
    // version: the command byte travels, but the arm behind it is too young and adds nothing.
    // Command 70 grows a second time, from 2 to 14 bytes at 811. The rows with 832 alone pin just
    // the size at that version.
    expectSizes({
        {99, 1, {{200, 0}, {201, 15}}},
        {99, 2, {{832, 15}}},
        {99, 3, {{832, 9}}},
        {99, 4, {{832, 2}}},
        {99, 5, {{832, 9}}},
        {99, 6, {{832, 2}}},
        {99, 7, {{832, 5}}},
        {99, 8, {{832, 9}}},
        {99, 9, {{832, 10}}},
        {99, 10, {{832, 2}}},
        {99, 11, {{832, 13}}},
        {99, 12, {{832, 9}}},
        {99, 13, {{832, 2}}},
        {99, 14, {{832, 6}}},
        {99, 15, {{832, 2}}},
        {99, 16, {{832, 14}}},
        {99, 17, {{832, 14}}},
        {99, 18, {{832, 2}}},
        {99, 19, {{832, 2}}},
        {99, 20, {{832, 9}}},
        {99, 21, {{832, 1}}},
        {99, 32, {{201, 2}}},
        {99, 35, {{300, 1}, {301, 13}}},
        {99, 37, {{300, 1}, {301, 14}}},
        {99, 40, {{300, 1}, {301, 13}}},
        {99, 42, {{300, 1}, {301, 5}}},
        {99, 43, {{300, 1}, {301, 5}}},
        {99, 44, {{300, 1}, {301, 2}}},
        {99, 45, {{300, 1}, {301, 2}}},
        {99, 47, {{300, 1}, {301, 2}}},
        {99, 48, {{300, 1}, {301, 2}}},
        {99, 49, {{300, 1}, {301, 2}}},
        {99, 50, {{399, 1}, {400, 2}}},
        {99, 51, {{399, 1}, {400, 5}}},
        {99, 52, {{399, 1}, {400, 9}}},
        {99, 53, {{399, 1}, {400, 13}}},
        {99, 56, {{416, 1}, {417, 11}}},
        {99, 57, {{416, 1}, {417, 5}}},
        {99, 60, {{499, 1}, {500, 7}}},
        {99, 62, {{499, 1}, {500, 3}}},
        {99, 63, {{702, 1}, {703, 9}}},
        {99, 64, {{702, 1}, {703, 9}}},
        {99, 65, {{704, 1}, {705, 2}}},
        {99, 66, {{704, 1}, {705, 2}}},
        {99, 67, {{704, 1}, {705, 5}}},
        {99, 68, {{704, 1}, {705, 13}}},
        {99, 69, {{704, 1}, {705, 2}}},
        {99, 70, {{704, 1}, {705, 2}, {810, 2}, {811, 14}}},
        {99, 71, {{704, 1}, {705, 2}}},
        {99, 73, {{756, 1}, {757, 2}}},
        {99, 74, {{810, 1}, {811, 2}}},
        {99, 75, {{810, 1}, {811, 2}}},
        {99, 76, {{816, 1}, {817, 19}}, 1},
        {99, 77, {{832, 1}}},
    });
}

// Answers start with five bytes, four for a result and one for the command, so 5 is the size of an
// answer whose arm is younger than the version asked for. Command 35, for example, has 5 at 300
// and 17 at 301.
TEST(GuildMessages, AnswersAndNotices) {
    // Command 11 changes so often that it takes two rows, the second going on at 417 where the
    // first ends at 416. A step found in several rows points to a record they have in common:
    // commands 1, 2, 3, 11, 14 and 15 gain one byte at 423. A number behind the pairs tells forms
    // of one command apart. At version 500 command 61 has 27 bytes with 1 and 38 with 2, and with
    // 3 it grows from 22 to 30 at 712.
    expectSizes({
        {100, 1, {{200, 0}, {201, 58}, {422, 58}, {423, 59}}},
        {100, 2, {{422, 58}, {423, 59}}},
        {100, 3, {{422, 58}, {423, 59}}},
        {100, 4, {{832, 6}}},
        {100, 5, {{832, 13}}},
        {100, 6, {{832, 6}}},
        {100, 7, {{832, 9}}},
        {100, 8, {{832, 6}}},
        {100, 9, {{832, 14}}},
        {100, 10, {{832, 14}}},
        {100, 11, {{300, 107}, {301, 139}, {308, 139}, {309, 140}, {414, 140}, {415, 156}, {416, 156}}},
        {100, 11, {{417, 167}, {419, 167}, {420, 168}, {422, 168}, {423, 169}, {702, 169}, {703, 177}}},
        {100, 12, {{832, 6}}},
        {100, 13, {{832, 5}}},
        {100, 14, {{422, 59}, {423, 60}}},
        {100, 15, {{422, 60}, {423, 61}}},
        {100, 16, {{832, 6}}},
        {100, 17, {{832, 21}}},
        {100, 18, {{832, 6}}},
        {100, 19, {{832, 28}}},
        {100, 20, {{416, 41}, {417, 43}, {810, 43}, {811, 67}}},
        {100, 21, {{832, 26}}},
        {100, 22, {{832, 29}}},
        {100, 23, {{832, 6}}},
        {100, 24, {{416, 16}, {417, 17}}},
        {100, 25, {{832, 22}}},
        {100, 26, {{499, 15}, {500, 19}, {757, 19}, {758, 23}}},
        {100, 27, {{832, 5}}},
        {100, 31, {{832, 18}}},
        {100, 32, {{832, 13}}},
        {100, 33, {{832, 17}}},
        {100, 34, {{201, 13}}},
        {100, 35, {{300, 5}, {301, 17}}},
        {100, 36, {{300, 5}, {301, 25}}},
        {100, 37, {{300, 5}, {301, 18}}},
        {100, 38, {{300, 5}, {301, 26}}},
        {100, 39, {{300, 5}, {301, 29}}},
        {100, 40, {{300, 5}, {301, 17}}},
        {100, 41, {{300, 5}, {301, 25}}},
        {100, 42, {{300, 5}, {301, 44}}},
        {100, 43, {{300, 5}, {301, 6}}},
        {100, 44, {{300, 5}, {301, 13}}},
        {100, 45, {{300, 5}, {301, 6}}},
        {100, 46, {{300, 5}, {301, 6}}},
        {100, 47, {{300, 5}, {301, 13}}},
        {100, 48, {{300, 5}, {301, 6}}},
        {100, 49, {{832, 5}}},
        {100, 50, {{399, 5}, {400, 30}}},
        {100, 51, {{399, 5}, {400, 22}}},
        {100, 52, {{399, 5}, {400, 26}}},
        {100, 53, {{399, 5}, {400, 21}}},
        {100, 54, {{399, 5}, {400, 28}}},
        {100, 55, {{399, 5}, {400, 21}}},
        {100, 56, {{416, 5}, {417, 15}}},
        {100, 57, {{416, 5}, {417, 9}}},
        {100, 60, {{499, 5}, {500, 6}}},
        {100, 61, {{499, 5}, {500, 27}}, 0},
        {100, 61, {{500, 27}}, 1},
        {100, 61, {{500, 38}}, 2},
        {100, 61, {{711, 22}, {712, 30}}, 3},
        {100, 61, {{711, 22}, {712, 23}}, 4},
        {100, 61, {{832, 22}}, 5},
        {100, 61, {{711, 22}, {712, 23}}, 6},
        {100, 62, {{499, 5}, {500, 33}}, 0},
        {100, 63, {{702, 5}, {703, 13}}},
        {100, 64, {{702, 5}, {703, 13}}},
        {100, 65, {{704, 5}, {705, 37}}},
        {100, 66, {{704, 5}, {705, 37}}},
        {100, 67, {{704, 5}, {705, 22}}},
        {100, 68, {{704, 5}, {705, 21}}},
        {100, 69, {{704, 5}, {705, 6}}},
        {100, 70, {{704, 5}, {705, 14}, {810, 14}, {811, 26}}},
        {100, 71, {{704, 5}, {705, 17}}},
        {100, 72, {{704, 5}, {705, 6}}},
        {100, 73, {{756, 5}, {757, 23}}},
        {100, 74, {{810, 5}, {811, 25}}},
        {100, 75, {{810, 5}, {811, 58}}},
        {100, 76, {{816, 5}, {817, 27}}, 1},
        {100, 77, {{816, 5}, {817, 34}}},
    });
}

// Here the message is older than most of its arms. It exists from 302 on, while its commands get
// their content at 416: until then a request is one byte long and an answer three. Command 25 of
// the answers goes on growing, by one byte at 507 and by six at 760.
TEST(GuildMessages, Sailing) {
    expectSizes({
        {111, 22, {{301, 0}, {302, 1}, {415, 1}, {416, 2}}},
        {111, 23, {{415, 1}, {416, 2}}},
        {111, 24, {{415, 1}, {416, 2}}},
        {111, 25, {{415, 1}, {416, 9}}},
        {111, 26, {{415, 1}, {416, 2}}},
        {111, 27, {{415, 1}, {416, 2}}},
        {111, 28, {{415, 1}, {416, 2}}},
        {112, 22, {{301, 0}, {302, 3}, {415, 3}, {416, 9}}},
        {112, 23, {{415, 3}, {416, 4}}},
        {112, 24, {{415, 3}, {416, 15}}},
        {112, 25, {{415, 3}, {416, 21}, {506, 21}, {507, 22}, {759, 22}, {760, 28}}},
        {112, 26, {{415, 3}, {416, 15}}},
        {112, 27, {{415, 3}, {416, 56}}},
        {112, 28, {{415, 3}, {416, 7}}},
    });
}

// The message as a whole starts at 600, so its first row has size 0 at 599. Commands 31 to 40 came
// one after the other between 704 and 751, and each has the pair around its own start, with the
// lone command byte before it. Command 2 has ten bytes, the same that BytesOnTheWire writes out
// for a visit.
TEST(MallMessages, Requests) {
    expectSizes({
        {137, 1, {{599, 0}, {600, 2}}},
        {137, 2, {{832, 10}}},
        {137, 3, {{832, 2}}},
        {137, 4, {{832, 8}}},
        {137, 5, {{832, 2}}},
        {137, 6, {{832, 2}}},
        {137, 7, {{832, 6}}},
        {137, 8, {{832, 2}}},
        {137, 9, {{832, 2}}},
        {137, 10, {{832, 2}}},
        {137, 11, {{832, 11}}},
        {137, 12, {{832, 6}}},
        {137, 13, {{832, 2}}},
        {137, 14, {{832, 2}}},
        {137, 15, {{832, 6}}},
        {137, 16, {{832, 2}}},
        {137, 17, {{832, 2}}},
        {137, 18, {{832, 2}}},
        {137, 19, {{832, 2}}},
        {137, 20, {{832, 9}}},
        {137, 21, {{832, 4}}},
        {137, 22, {{832, 11}}},
        {137, 23, {{832, 2}}},
        {137, 24, {{832, 2}}},
        {137, 25, {{832, 6}}},
        {137, 26, {{832, 1}}},
        {137, 27, {{832, 1}}},
        {137, 28, {{600, 2}}},
        {137, 29, {{832, 1}}},
        {137, 30, {{832, 1}}},
        {137, 31, {{703, 1}, {704, 4}}},
        {137, 32, {{705, 1}, {706, 2}}},
        {137, 33, {{705, 1}, {706, 11}}},
        {137, 34, {{706, 1}, {707, 4}}},
        {137, 35, {{706, 1}, {707, 8}}},
        {137, 36, {{707, 1}, {708, 12}}},
        {137, 37, {{707, 1}, {708, 12}}},
        {137, 38, {{707, 1}, {708, 2}}},
        {137, 39, {{750, 1}, {751, 2}}},
        {137, 40, {{750, 1}, {751, 8}}},
    });
}

// Commands 1 and 2 take the same steps, 15 bytes more at 701 and 12 more at 709, and command 2 has
// one of its own at 601 besides. Whoever adds a field to a shared record has to extend the rows of
// all commands that carry it.
TEST(MallMessages, AnswersAndNotices) {
    // Command 18 grows from 11 to 15 bytes at 601, which is the iProsperity that BytesOnTheWire
    // shows at its end. Messages 139 to 142 have one row each, with 0 in place of a command, and
    // check mainly that they appear at the right version.
    expectSizes({
        {138, 1, {{599, 0}, {600, 39}, {700, 39}, {701, 54}, {708, 54}, {709, 66}}},
        {138, 2, {{600, 50}, {601, 54}, {700, 54}, {701, 69}, {708, 69}, {709, 81}}},
        {138, 3, {{832, 6}}},
        {138, 4, {{832, 11}}},
        {138, 5, {{832, 22}}},
        {138, 6, {{832, 21}}},
        {138, 7, {{832, 6}}},
        {138, 8, {{832, 11}}},
        {138, 9, {{832, 6}}},
        {138, 10, {{832, 6}}},
        {138, 11, {{832, 15}}},
        {138, 12, {{602, 10}, {603, 16}}},
        {138, 13, {{832, 24}}},
        {138, 14, {{832, 20}}},
        {138, 15, {{832, 13}}},
        {138, 16, {{603, 16}, {604, 17}}},
        {138, 17, {{600, 13}, {601, 17}}},
        {138, 18, {{600, 11}, {601, 15}}},
        {138, 19, {{832, 7}}},
        {138, 20, {{832, 15}}},
        {138, 21, {{832, 8}}},
        {138, 22, {{832, 19}}},
        {138, 23, {{832, 15}}},
        {138, 24, {{832, 16}}},
        {138, 25, {{705, 36}, {706, 55}, {752, 55}, {753, 59}}},
        {138, 26, {{832, 10}}},
        {138, 27, {{708, 15}, {709, 27}}},
        {138, 28, {{832, 6}}},
        {138, 29, {{600, 22}}},
        {138, 30, {{832, 5}}},
        {138, 31, {{703, 5}, {704, 8}}},
        {138, 32, {{705, 5}, {706, 22}}},
        {138, 33, {{705, 5}, {706, 11}}},
        {138, 34, {{706, 5}, {707, 8}}},
        {138, 35, {{706, 5}, {707, 12}}},
        {138, 36, {{707, 5}, {708, 20}}},
        {138, 37, {{707, 5}, {708, 16}}},
        {138, 38, {{707, 5}, {708, 13}}},
        {138, 39, {{750, 5}, {751, 35}, {753, 35}, {754, 37}, {755, 38}}},
        {138, 40, {{750, 5}, {751, 7}}},
        {139, 0, {{599, 0}, {600, 10}}},
        {140, 0, {{599, 0}, {600, 11}}},
        {141, 0, {{604, 0}, {605, 4}}},
        {142, 0, {{708, 0}, {709, 13}}},
    });
}

// The blank lines part the modules in the order of the name. Requests and answers have
// neighbouring numbers, such as 54 and 55 for the lottery.
TEST(SmallModuleMessages, LotteryHelpPushesMailPurchasesSharing) {
    // In message 55, commands 3 and 4 match commands 2 and 1 in size: 69 and 36 bytes at 101, and
    // 88 and 46 at 832. A step in one of a pair therefore belongs in the other too. Before 101
    // both are just three bytes. Command 2 is split over two rows like command 11 of the guild
    // answers.
    expectSizes({
        {54, 1, {{1, 9}}},
        {54, 2, {{1, 2}}},
        {54, 3, {{100, 1}, {101, 2}}},
        {54, 4, {{100, 1}, {101, 9}}},
        {55, 1, {{4, 21}, {5, 26}, {100, 26}, {101, 36}, {699, 36}, {700, 42}, {710, 42}, {711, 46}}},
        {55, 2, {{4, 60}, {5, 65}, {46, 65}, {47, 69}, {102, 69}, {103, 73}, {699, 73}, {700, 79}}},
        {55, 2, {{710, 79}, {711, 83}, {808, 83}, {809, 84}, {816, 84}, {817, 88}}},
        {55, 3, {{100, 3}, {101, 69}, {832, 88}}},
        {55, 4, {{100, 3}, {101, 36}, {832, 46}}},

        {134, 1, {{502, 0}, {503, 2}}},
        {134, 2, {{832, 2}}},
        {134, 3, {{832, 2}}},
        {134, 4, {{832, 2}}},
        {134, 5, {{832, 5}}},
        {135, 1, {{502, 0}, {503, 8}}},
        {135, 2, {{832, 40}}},
        {135, 3, {{832, 14}}},
        {135, 4, {{832, 25}}},
        {135, 5, {{832, 40}}},
        {136, 6, {{502, 0}, {503, 12}, {508, 12}, {509, 21}}},

        {132, 1, {{500, 0}, {501, 11}}},
        {132, 2, {{832, 3}}},
        {132, 3, {{832, 2}}},
        {133, 1, {{500, 0}, {501, 10}}},
        {133, 2, {{832, 7}}},
        {133, 3, {{832, 13}}},

        {36, 1, {{1, 2}}},
        {36, 2, {{832, 3}}},
        {36, 3, {{832, 14}}},
        {36, 4, {{825, 1}, {826, 16}}},
        {37, 1, {{1, 5}}},
        {37, 2, {{832, 35}}},
        {37, 3, {{832, 16}}},
        {37, 4, {{825, 3}, {826, 4}}},

        {86, 1, {{21, 0}, {22, 2}}},
        {87, 1, {{21, 0}, {22, 30}, {23, 30}, {24, 34}, {25, 35}, {302, 35}, {303, 36}}},
        {113, 4, {{302, 0}, {303, 5}}},
        {114, 4, {{302, 0}, {303, 33}}},

        {62, 0, {{1, 21}}},
        {63, 0, {{1, 6}}},
    });
}

namespace {

// The list takes that many entries, and not one more.
template <class Record, class Count>
void expectRoom(Count Record::*count, int most) {
    // Names the record in a failure, since the lines below are the same for all of them.
    SCOPED_TRACE(Record::layout.name);
    // On the heap, as the arrays lie inside the record with their full capacity. Everything starts
    // at zero, so other counts in the same record are 0 and can't fail in place of the one under
    // test.
    const auto record = std::make_unique<Record>();
    (*record).*count = static_cast<Count>(most);
    // Hex never begins with a minus, so one here can only come from an error code.
    EXPECT_NE(packed(*record).substr(0, 1), "-");
    (*record).*count = static_cast<Count>(most + 1);
    // Checks the exact code, as running out of room would fail as well, but with -1. The value
    // most + 1 has to fit the type of the count: in an unsigned byte a limit of 255 would wrap to
    // 0 and pack without complaint.
    EXPECT_EQ(packed(*record).substr(0, 3), "-7:");
}

}  // namespace

// The limits are part of the format: a count above them is refused when writing and when reading.
// A record with several lists gets a line for each, since every list has its own limit.
TEST(GuildMessages, ListsHaveTheirLimits) {
    expectRoom(&GuildMemberInfo::bMemberCount, 100);
    expectRoom(&GuildMemberInfo::bVisitCount, 100);
    expectRoom(&GuildActionInfo::bActionCount, 50);
    expectRoom(&GuildTitleInfo::bTitleCount, 6);
    expectRoom(&GuildSendGiftInfo::bGuildGiftCount, 5);
    expectRoom(&GetJoinGuildListCSRsp::bJoinCount, 50);
    expectRoom(&SearchGuildCSRsp::bGuildCount, 100);
    expectRoom(&GetGuildRankCSRsp::bGuildCount, 100);
    expectRoom(&GetMemberGuildListCSRsp::bMemberCount, 100);
    expectRoom(&GetMemberGuildListCSRsp::bVisitCount, 100);
    expectRoom(&NotifyOnlineMemberGuildCSRsp::bMemberCount, 100);
    // Two lists in one record with limits far apart, 5 and 100, so a mix-up of the two counts
    // would fail here.
    expectRoom(&NoticeMsgGuild::bGuildGiftCount, 5);
    expectRoom(&NoticeMsgGuild::bGuildMsgCount, 100);
    expectRoom(&SceneChatList::wNumber, 20);
    expectRoom(&NewChatInfo::bChatMsgCount, 20);
    expectRoom(&GuildTreeDetailInfo::bWaterFlowCount, 100);
    expectRoom(&GuildTreeDetailInfo::bHongbaoFlowCount, 100);
    expectRoom(&CommonHongbaoFlowGuildCSRsp::bHongbaoFlowCount, 100);
    // The longest list of all. It has to fit into the 200000 bytes that packed() offers, about 200
    // for each node, or the first check would fail for lack of room.
    expectRoom(&OfferTaskHBLogGuildCSRsp::nNodeCount, 1000);
    expectRoom(&OfferTaskHBHistoryGuildCSRsp::nNumber, 20);
    expectRoom(&OfferTaskHBHistoryGuildCSRsp::nMyNumber, 20);
    expectRoom(&GuildTaskMemberInfo::bTaskMemberCount, 100);
    expectRoom(&GuildTaskInfo::bTaskCount, 5);
    expectRoom(&TaskAwardGuildCSRsp::bAwardCount, 2);
    expectRoom(&SailGuildPlayerRsp::bMemberCount, 100);
    expectRoom(&SailGuildShipRsp::wNumber, 120);
    expectRoom(&SailGuildLogRsp::wNumber, 100);
    expectRoom(&SailGuildLogRsp::bHeroUidCount, 3);
}

TEST(MallMessages, ListsHaveTheirLimits) {
    // 300 of each, tested one after the other in a record of its own, so the two lists are never
    // full together.
    expectRoom(&Mall::wNumber, 300);
    expectRoom(&Mall::wOrnamentNum, 300);
    expectRoom(&MallMoveReq::bNumber, 200);
    expectRoom(&MallMoveRsp::bNumber, 200);
    expectRoom(&ChangeShelfInfo::wNumber, 300);
    expectRoom(&MallQueueInfo::bQueueNumber, 20);
    expectRoom(&FetchLoveImpelInfoRsp::bNumber, 10);
    expectRoom(&RefreshLoveImpelRsp::bNumber, 10);
    expectRoom(&MallServicePath::wNumber, 200);
    expectRoom(&ServiceMallRsp::bServiceNumber, 50);
    expectRoom(&ServiceMallRsp::bFailServiceNumber, 50);
    expectRoom(&MallStorageList::wNumber, 200);
    expectRoom(&MallStorage_Notify::wNumber, 200);
    expectRoom(&MallKitBagDataList::wNumber, 300);
    expectRoom(&MallKitbag_Notify::wNumber, 300);
    expectRoom(&MallBoss::bNumber, 15);
    expectRoom(&FetchBossChallengeRsp::bNumber, 20);
    expectRoom(&GuildBoss::bNumber, 100);
    expectRoom(&FetchGuildBossRsp::bNumber, 20);
}

TEST(SmallModuleMessages, ListsHaveTheirLimits) {
    expectRoom(&ClientLotteryConfig::iSchemeNumber, 3);
    expectRoom(&LotteryFetchRsp::iNumber, 5);
    expectRoom(&LotteryFetchNewRsp::iNumber, 100);
    // One more than a byte can count, which is why these two need a wider count.
    expectRoom(&BegGetListRsp::iNumber, 256);
    expectRoom(&BegRefreshRsp::iNumber, 256);
    expectRoom(&BegRspListRsp::iNumber, 32);
    expectRoom(&PushListReq::bNumber, 20);
    expectRoom(&Mail::bNumber, 2);
    expectRoom(&MailList::bNumber, 20);
    expectRoom(&DelMailReq::bNumber, 2);
    expectRoom(&DelMutiMailReq::wNumber, 200);
    expectRoom(&FetchRechargeCfg_Response::bNumber, 20);
}

// The sizes above can't show swapped fields or a wrong byte order, so two requests are written out
// in full.
TEST(GuildMessages, BytesOnTheWire) {
    GuildCS_Request request{.bCommand = GUILD_SEARCH};
    // The arm has to be the one that bCommand selects, as packing looks at nothing else. 0E is
    // command 14, and 1100 is 04 4C.
    request.stRequest.stSearchGuildCSReq = {.bSearchType = 1, .iSearchValue = 1100};
    EXPECT_EQ(packed(request), "0E 01 00 00 04 4C");
    request.bCommand = GUILD_ENTER;
    // 1001 is 03 E9 in eight bytes, and -1 fills four with FF. With the command that makes 13, as
    // in the row for command 11.
    request.stRequest.stEnterGuildCSReq = {.ullGuildUid = 1001, .iPassword = -1};
    EXPECT_EQ(packed(request), "0B 00 00 00 00 00 00 03 E9 FF FF FF FF");
}

TEST(MallMessages, BytesOnTheWire) {
    Mall_Request visit{.bCommand = MALL_VISIT};
    visit.stParam.stMallVisitReq = {.ullUid = 5, .bMallID = 2};
    // The command, eight bytes for the player and one for the mall: ten, as in the row for command
    // 2.
    EXPECT_EQ(packed(visit), "02 00 00 00 00 00 00 00 05 02");

    Mall_Response opened{.bCommand = MALL_OPEN};
    opened.stParam.stOpenMallRsp.stSimpleMall = {.bMallID = 3, .bPrestigeLevel = 1, .iProsperity = 7};
    // Four bytes of result come before the command, 12 in hex for 18. Then follow 03 and 01, four
    // zeros that nobody set, and the prosperity of 7 in the last four bytes.
    EXPECT_EQ(packed(opened), "00 00 00 00 12 03 01 00 00 00 00 00 00 00 07");

    // The 01 is a default that comes with the empty braces, without construct(). 708 is the last
    // version before a step at 709 that several answers above go through.
    EXPECT_EQ(packed(MallOneBaseInfo{}, 708), "00 01 00 00 00 00 00 00 00 00");
}
