/*
 * Exercises the lyndapi_net_* functions directly: address parsing over a table of strings, then
 * timed receives and sends on a non-blocking local socket pair that needs no network.
 */
#include "connection/Socket.h"

#include <gtest/gtest.h>
#include <sys/socket.h>

TEST(Sockets, Addresses) {
    const struct {
        std::string text;
        int result, port;
    } cases[] = {{"127.0.0.1:80?reuse=1", 0, 80},
                 {"127.0.0.1", 0, 0},
                 {"localhost:8091", 0, 8091},
                 {"127.0.0:80", -1, 80},
                 {std::string(128, 'a') + ":80", -1, 80}};
    for (const auto& expected : cases) {
        sockaddr_in address;
        EXPECT_EQ(lyndapi_net_str2inet(expected.text.c_str(), &address), expected.result) << expected.text;
        // The port is expected even where the host is refused ("127.0.0:80" still gives 80), so it
        // is checked before failing cases skip the address.
        EXPECT_EQ(ntohs(address.sin_port), expected.port);
        if (expected.result) continue;
        EXPECT_EQ(ntohl(address.sin_addr.s_addr), INADDR_LOOPBACK);
    }
    EXPECT_EQ(lyndapi_net_open("http://127.0.0.1:80"), -1);
}

TEST(Sockets, WaitOnlyAsLongAsToldTo) {
    int ends[2];
    ASSERT_EQ(socketpair(AF_UNIX, SOCK_STREAM, 0, ends), 0);
    lyndapi_net_set_nonblock(ends[0], true);
    char bytes[4096] = {};
    EXPECT_EQ(lyndapi_net_recv(ends[0], bytes, 10, 5), LYND_NET_NOTHING);
    EXPECT_EQ(lyndapi_net_recv(ends[0], nullptr, 10, 5), LYND_NET_BAD_ARGUMENT);

    // Nobody reads from ends[1], so the loop ends once the buffer is full and a send returns 0.
    int sent = 0;
    while ((sent = lyndapi_net_send(ends[0], bytes, sizeof bytes, 5)) > 0) continue;
    EXPECT_EQ(sent, 0) << "a full socket is no error";
    lyndapi_net_close(ends[1]);
    // With the other end closed, the send must return a code instead of letting SIGPIPE end the
    // process.
    EXPECT_EQ(lyndapi_net_send(ends[0], bytes, 1, 5), LYND_NET_FAILED);
    EXPECT_LT(lyndapi_net_recv(ends[0], bytes, 10, 5), 0);
    lyndapi_net_close(ends[0]);
}
