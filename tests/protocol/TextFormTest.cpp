/*
 * Checks the readable form of records and messages: how each kind of field is shown, that secrets
 * stay hidden, and what happens when the buffer is too small or null. Most tests go through
 * textOf, which has a large buffer, while the last one calls the printing functions beneath
 * directly, all on one shared buffer.
 */
#include <gtest/gtest.h>

#include "protocol/BrexBufUtil.h"
#include "protocol/Message.h"
#include "protocol/Notices.records.h"
#include "protocol/Player.records.h"
#include "protocol/login/Login.records.h"

using namespace PelkoProtocol;

namespace {

template <class Record>
std::string textOf(const Record& record, int indent = 0) {
    // The result is copied up to the first null before this buffer goes away. Without that null,
    // the filling of # would show up in it.
    std::string text(100000, '#');
    return record.visualize_ex(text.data(), text.size(), nullptr, indent, '\n');
}

}  // namespace

TEST(TextForm, AllKindsOfFields) {
    auto message = std::make_unique<CSMSG>();
    message->stHead = {.wVersion = 832, .wMsgID = RankExceed_Notify::messageId, .ullUid = ~0ull};
    auto& notice = message->body<RankExceed_Notify>();
    // The assignment resets the whole record, so the entry has to be set after it.
    notice = {.iCurrentRank = -1, .bNumber = 1};
    notice.astRankExceedItem[0].iProsperity = 7;
    EXPECT_EQ(textOf(*message),
              "[stHead]\n"
              "    [dwLen]: 0\n"
              "    [bFlag]: 0x00\n"
              "    [wVersion]: 832\n"
              "    [wMsgID]: 68\n"
              "    [ullUid]: 18446744073709551615\n"
              "[stBody]\n"
              "    [stRankExceed_Notify]\n"
              "        [iCurrentRank]: -1\n"
              "        [iCurrentProsperity]: 0\n"
              "        [bNumber]: 0x01\n"
              "        [astRankExceedItem][0]\n"
              "            [ullUid]: 0\n"
              "            [iProsperity]: 7\n");
    // An indent of -1 gives no indentation. A list of plain numbers stays on one line, with the
    // range of its indices in front.
    EXPECT_EQ(textOf(Prosperity_Response{.iNumber = 2, .prosperity = {5, -6}}, -1),
              "[iResult]: 0\n[iNumber]: 2\n[ullUid]: 0\n[prosperity][0 : 1]: 5 -6\n");
    // A count out of bounds is shown, not followed.
    EXPECT_NE(textOf(Prosperity_Response{.iNumber = 51}).find("[0 : 49]: 0 0"), std::string::npos);
}

TEST(TextForm, KeepsSecrets) {
    LoginRequset login{.szOpenID = "open-id", .szAccessToken = "token", .fDensity = 1.5, .szPayToken = "pay"};
    const std::string text = textOf(login);
    // A secret is replaced by a fixed word, so not even a part of it is shown, while an unset text
    // appears as NULL.
    EXPECT_NE(text.find("[szOpenID]: (secret)\n[szAccessToken]: (secret)\n"), text.npos);
    EXPECT_NE(text.find("[fDensity]: 1.500000\n"), text.npos);
    EXPECT_NE(text.find("[szCpuHardware]: NULL\n"), text.npos);
    EXPECT_EQ(text.find("open-id"), text.npos);
    EXPECT_EQ(text.find("pay\n"), text.npos);
}

TEST(TextForm, EndsWhereverItIsCut) {
    const TimeSync_Response time{.dwTimestamp = 12345};
    const std::string whole = textOf(time);
    // The sizes run from room for the null alone to whole.size() + 1, where everything fits. Each
    // result must be a beginning of the whole text, however little that is.
    for (uint32_t size = 1; size <= whole.size() + 1; ++size) {
        std::vector<char> text(size, '#');
        const std::string part = time.visualize_ex(text.data(), size);
        EXPECT_EQ(whole.compare(0, part.size(), part), 0) << part;
    }
    EXPECT_STREQ(time.visualize_ex(nullptr, 5), "");
    char text[4];
    EXPECT_STREQ(time.visualize_ex(text, 0), "");
    // Unlike visualize_ex, which gives a text even without a buffer, visualize reports a code: -1
    // for too little room, -19 for no buffer.
    EXPECT_EQ(time.visualize(text, sizeof text), -1);
    EXPECT_EQ(time.visualize(nullptr, 5), -19);
}

TEST(TextForm, NamedValues) {
    using namespace halvic_brex_rename;
    char text[400];
    // Each call appends to buf, so the expected text holds all results in the order of the calls.
    // A count is shown in brackets after the name, and the 50%d must come out unchanged, since it
    // is text and not a format.
    BrexWriteBuf buf(text, sizeof text);
    const uint16_t wide[] = {0x41, 0x20ac, 0};
    EXPECT_EQ(BrexBufUtil::printVariable(buf, 1, ';', "a", "%d-%s", 5, "x"), 0);
    EXPECT_EQ(BrexBufUtil::printVariable(buf, 0, ';', "b", 3u, "%u", 7u), 0);
    EXPECT_EQ(BrexBufUtil::printVariable(buf, -1, ';', "c", 4u, true), 0);
    EXPECT_EQ(BrexBufUtil::printString(buf, 0, ';', "d", 1u, "50%d"), 0);
    EXPECT_EQ(BrexBufUtil::printWString(buf, 0, ';', "e", wide), 0);
    EXPECT_EQ(BrexBufUtil::printBrexDateTime(buf, 0, ';', "f", {{2016, 2, 29}, {7, 8, 9}}), 0);
    // The address is taken as it lies in memory: 0x0100007f is stored as 7f 00 00 01 on a
    // little-endian machine, which reads 127.0.0.1.
    EXPECT_EQ(BrexBufUtil::printBrexIP(buf, 0, ';', "g", 0u, 0x0100007f), 0);
    EXPECT_STREQ(text,
                 "    a: 5-x;b[3]: 7;c[4];d[1]: 50%d;e:  0x0041 0x20ac 0x0000;f: 2016-02-29 07:08:09;"
                 "g[0]: 127.0.0.1;");
    EXPECT_EQ(BrexBufUtil::printMultiStr(buf, nullptr, 1), -8);
    // Ten characters 40 times are 400, more than is left in a buffer of 400 that already holds
    // text.
    EXPECT_EQ(BrexBufUtil::printMultiStr(buf, "0123456789", 40), -1);
}
