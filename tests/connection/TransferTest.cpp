/*
 * Sends real client messages to a Peer whose server runs in the same process, and in one test
 * reads damaged bytes from a bare socket pair. The usual path is prepareLumo, connectTo, send and
 * receive, where receive gives either a message id or a LYND_ code. A fault is provoked before the
 * send whose answer it is to spoil. Some tests step the server by hand to fix which side acts
 * first.
 */
#include <sys/socket.h>

#include <random>

#include "protocol/Town.records.h"
#include "protocol/login/Login.records.h"
#include "tests/connection/Peer.h"

using namespace PelkoProtocol;
using server::Fault;
using namespace std::string_literals;

namespace {

const std::string heartbeat = packed<Heartbeat_Request>();

std::string townRequest() {
    return packed<Loginout_Request>([](Loginout_Request& request) { request.bCommand = LOGINOUT_TOWN; });
}

}  // namespace

TEST(Transfer, LongMessagesAreCompressedBothWays) {
    for (const bool compresses : {true, false}) {
        Peer peer({.compresses = compresses});
        int heard = 0;
        // Counting only id 3 keeps whatever else the client sends while connecting out of the
        // total.
        peer.server.listen([&](const CSMSG& request) { heard += request.stHead.wMsgID == 3; });
        Client client;
        prepareLumo(client);
        ASSERT_EQ(connectTo(peer, client), 0);

        // What stands behind a message is ignored, so that one can be made as long as one likes.
        const std::string message = townRequest();
        // The sizes sit on the limits: 1023 bytes go out as they are, 1024 are compressed if the
        // connection allows it, and 102400 is the longest payload accepted, as 102401 is refused
        // below.
        for (const size_t size : {1023, 1024, 102400}) {
            const std::string payload = message + std::string(size - message.size(), '\0');
            ASSERT_EQ(send(client, payload), 0);
            EXPECT_EQ(client.handle->stSendHead.stExtend.stData.bCompressFlag, compresses && size >= 1024);
            // A town request is answered by two messages. Both are read here, so that the next
            // size starts with nothing left over.
            EXPECT_EQ(receive(client), ViewInfo_Notify::messageId);
            EXPECT_EQ(receive(client), Loginout_Response::messageId);
        }
        EXPECT_EQ(heard, 3);
        EXPECT_EQ(send(client, std::string(102401, '\0')), LYND_BEYOND_LIMIT);
    }
}

TEST(Transfer, FaultsOnTheWay) {
    const struct {
        Fault fault;
        // Results of successive receive calls after one heartbeat. With threePieces, two calls
        // find the message incomplete, the third returns message 2 and the fourth finds nothing
        // more. A code listed twice must persist on the second call, whereas unwantedCompression
        // costs one message and leaves the connection usable.
        std::vector<int> received;
    } cases[] = {
        {Fault::silence, {LYND_INCOMPLETE, LYND_INCOMPLETE}},
        {Fault::close, {LYND_PEER_CLOSED, LYND_PEER_CLOSED}},
        {Fault::reset, {LYND_NETWORK_ERROR, LYND_NETWORK_ERROR}},
        {Fault::stop, {LYND_PEER_STOPPED, LYND_PEER_STOPPED}},
        {Fault::wrongMagic, {LYND_BAD_MAGIC}},
        {Fault::newerHead, {LYND_UNPACK_FAILED}},
        {Fault::tooLong, {LYND_ILLEGAL_PACKAGE}},
        {Fault::threePieces, {LYND_INCOMPLETE, LYND_INCOMPLETE, 2, LYND_INCOMPLETE}},
        {Fault::refreshNotice, {LYND_INCOMPLETE, 2, LYND_INCOMPLETE}},
        {Fault::unwantedCompression, {LYND_DECOMPRESS_FAILED, LYND_INCOMPLETE}},
    };
    Peer peer({.compresses = false});
    for (const auto& expected : cases) {
        // Every case gets a client of its own because some faults end the connection; the peer is
        // shared by them all.
        Client client;
        prepareLumo(client);
        ASSERT_EQ(connectTo(peer, client), 0);
        peer.server.provoke(expected.fault);
        ASSERT_EQ(send(client, heartbeat), 0);
        for (const int result : expected.received) {
            EXPECT_EQ(receive(client), result) << static_cast<int>(expected.fault);
        }
    }
}

TEST(Transfer, TwoFramesInOneReadAreTwoMessages) {
    Peer peer;
    Client client;
    prepareLumo(client);
    ASSERT_EQ(connectTo(peer, client), 0);
    peer.server.provoke(Fault::twoInOne);
    ASSERT_EQ(send(client, heartbeat), 0);
    // The provoked fault holds the heartbeat's answer back, so this call finds nothing. The answer
    // comes once the town request has been sent, with the next message directly behind it.
    EXPECT_EQ(receive(client), LYND_INCOMPLETE);
    ASSERT_EQ(send(client, townRequest()), 0);
    EXPECT_EQ(receive(client), Heartbeat_Response::messageId);
    // With nothing sharing the thread any more, the second message has to come from bytes the
    // client took in along with the first.
    lyndapi_net_share_thread(nullptr);
    EXPECT_EQ(receive(client), ViewInfo_Notify::messageId) << "nothing more needs to arrive";
}

TEST(Transfer, WhatIsHereComesBeforeTheEnd) {
    Peer peer;
    Client client;
    prepareLumo(client);
    ASSERT_EQ(connectTo(peer, client), 0);
    ASSERT_EQ(send(client, heartbeat), 0);
    // The first heartbeat is answered before the fault is set, otherwise the fault would strike
    // that answer too. By the first receive, both the answer and the close are already waiting.
    peer.server.step(0);
    peer.server.provoke(Fault::close);
    ASSERT_EQ(send(client, heartbeat), 0);
    peer.server.step(0);
    EXPECT_EQ(receive(client), Heartbeat_Response::messageId);
    EXPECT_EQ(receive(client), LYND_PEER_CLOSED);
}

TEST(Transfer, AMessageTooLongForTheCallerIsLostAlone) {
    Peer peer;
    Client client;
    prepareLumo(client);
    ASSERT_EQ(connectTo(peer, client), 0);
    ASSERT_EQ(send(client, heartbeat), 0);
    ASSERT_EQ(send(client, heartbeat), 0);
    // Too small for a heartbeat's answer. The second heartbeat shows that the client skips exactly
    // the message that didn't fit and finds the start of the next.
    char bytes[20];
    int size = sizeof bytes;
    EXPECT_EQ(lyndapi_recv(client, bytes, &size, 10), LYND_NO_ROOM);
    EXPECT_EQ(receive(client), Heartbeat_Response::messageId);
}

// A server that reads slowly gets everything, in order and once.
TEST(Transfer, NothingIsLostOrDoubledWhenTheSocketIsFull) {
    Peer peer;
    std::vector<uint64_t> heard;
    peer.server.listen([&](const CSMSG& request) { heard.push_back(request.stHead.ullUid); });
    Client client;
    prepareLumo(client);
    ASSERT_EQ(connectTo(peer, client), 0);
    // Compressed, 80000 zero bytes would shrink to almost nothing and the socket would hardly
    // fill.
    client.handle->iCompressMethod = 0;
    lyndapi_net_share_thread(nullptr);
    // The system raises such a tiny value to its own minimum, which still is far less than one
    // payload.
    lyndapi_net_set_sendbuff(client.handle->iSocket, 1);

    std::vector<uint64_t> queued;
    std::string payload = heartbeat + std::string(80000, '\0');
    int refused = 0;
    // Goes on until three sends are refused, so that a refused message which left bytes behind
    // would show up in what the server hears. The limit of 1000 stops the test if nothing is ever
    // refused.
    for (int i = 1; refused < 3; ++i) {
        ASSERT_LT(i, 1000);
        payload[16] = static_cast<char>(i);  // the uid's last byte
        const uint32_t sequence = client.handle->dwSeq;
        const int result = send(client, payload);
        // Whether a message was taken is read from the sequence number, since the result may be an
        // error code although the message is queued. A taken message must arrive; a refused one
        // must not.
        if (client.handle->dwSeq != sequence) {
            // The uid carries one byte of i, so message 300 is expected as 44.
            queued.push_back(i & 0xff);
        } else {
            EXPECT_TRUE(result == LYND_NOTHING_SENT || result == LYND_NO_ROOM) << result;
            ++refused;
        }
    }
    // Each pass lets the server read, which makes room, and then lets the client send more of what
    // it still holds. The number of passes is limited so that a lost message fails the comparison
    // instead of hanging.
    for (int pass = 0; pass < 1000 && heard.size() < queued.size(); ++pass) {
        peer.server.step(0);
        lyndapi_flush(client);
    }
    EXPECT_EQ(heard, queued);
}

// Whatever a peer sends, the client answers with a code, and soon.
TEST(Transfer, DamagedFramesDoNoHarm) {
    // A fixed seed gives the same damage on every run, so a failing round can be repeated.
    std::mt19937 random(1);
    // The s suffix keeps the zero bytes inside the literal; a plain C string would end at the
    // first one.
    const std::string head = "\x33\x66\0\5\0\x8\x40\x13\0\0\0\0\1\0\0\0\x16\0\0\0\x20\0"s;
    const std::string frame = head + std::string(32, 'x');
    int ends[2];
    for (int round = 0; round < 3000; ++round) {
        ASSERT_EQ(socketpair(AF_UNIX, SOCK_STREAM, 0, ends), 0);
        Client client;
        prepareLumo(client);
        // Socket and state are set by hand in place of connectTo, so no server and no login are
        // needed.
        client.handle->iSocket = ends[0];
        client.handle->iState = LYND_READY;
        client.handle->iCompressMethod = 1;
        lyndapi_net_set_nonblock(ends[0], true);

        std::string bytes = frame + frame + frame;
        // Overwrites one to four bytes, as i starts between 0 and 3 and the loop includes 0.
        // Places may repeat.
        for (int i = random() % 4; i >= 0; --i) bytes[random() % bytes.size()] = static_cast<char>(random());
        lyndapi_net_send(ends[1], bytes.data(), bytes.size(), 0);
        // Closed before the client reads: the bytes already sent remain readable, and after them
        // the client meets the end instead of waiting for more.
        lyndapi_net_close(ends[1]);
        int calls = 0, result = 0;
        // Continues after a good message, an incomplete one or a failed decompression, and stops
        // at any other code. Three frames must lead to such a code within ten calls.
        for (char payload[100]; !result || result == LYND_INCOMPLETE || result == LYND_DECOMPRESS_FAILED;
             ++calls) {
            ASSERT_LT(calls, 10);
            int size = sizeof payload;
            result = lyndapi_recv(client, payload, &size, 0);
        }
    }
}

TEST(Transfer, AClosedClientSaysGoodbye) {
    Peer peer;
    Client client;
    prepareLumo(client);
    EXPECT_EQ(lyndapi_close_connection(client), LYND_NO_CONNECTION);
    ASSERT_EQ(connectTo(peer, client), 0);
    EXPECT_EQ(lyndapi_close_connection(client), 0);
    EXPECT_EQ(client.handle->iState, LYND_STOPPED);
    EXPECT_EQ(client.handle->iSocket, -1);
    // Closing leaves the client stopped, so a later send is refused for its state before the
    // socket of -1 matters.
    EXPECT_EQ(send(client, heartbeat), LYND_NOT_READY);
}
