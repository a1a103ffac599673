#pragma once

#include <netinet/in.h>

#include <functional>

// Plain IPv4 stream sockets. Nothing is kept between calls, and nothing is tried twice: each read or write is one
// system call after at most one wait.

// "tcp://HOST:PORT", with or without the scheme. What follows the port's digits has no effect.
int lyndapi_net_open(const char* url);  // a new socket; -1, also for another scheme
int lyndapi_net_str2inet(const char* address, sockaddr_in* result);
// A connected, non-blocking socket, or -1.
int lyndapi_net_connect(const char* url, int timeoutMs);

enum LyndNetResult : int {
    LYND_NET_BAD_ARGUMENT = -1,
    LYND_NET_FAILED = -2,
    LYND_NET_NOTHING = -3,
    LYND_NET_CLOSED = -4,
};
// Returns how many bytes were read, or one of the codes above.
int lyndapi_net_recv(int sock, char* buffer, int size, int timeoutMs);
// Returns how many bytes were written, 0 when the socket takes none in time, or one of the codes above.
int lyndapi_net_send(int sock, const char* data, int size, int timeoutMs);
void lyndapi_net_close(int sock);

int lyndapi_net_set_nodelay(int sock);
int lyndapi_net_set_sendbuff(int sock, int bytes);
int lyndapi_net_set_recvbuff(int sock, int bytes);
int lyndapi_net_set_nonblock(int sock, bool on);
void lyndapi_ignore_pipe();

// Any thread. While it is set, every wait soon ends as if its time were over.
void lyndapi_net_end_waits(bool end);

// For a peer that lives in the caller's own thread: it works whenever the client would sleep. Time-outs then
// pass ten times as fast, since such a peer has answered at once or never will.
void lyndapi_net_share_thread(std::function<void()> peer);
