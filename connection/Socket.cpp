#include "connection/Socket.h"

#include <arpa/inet.h>
#include <fcntl.h>
#include <netdb.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <cerrno>
#include <chrono>
#include <csignal>
#include <cstdlib>
#include <future>
#include <optional>
#include <string_view>
#include <thread>

namespace {

constexpr std::string_view schemeEnd = "://";
constexpr size_t longestHost = 127;

constexpr int longestPoll = 50;  // ms
constexpr std::chrono::seconds longestLookUp{10};
std::atomic<bool> waitsEnd = false;

std::function<void()>& peerInThisThread() {
    static auto& peer = *new std::function<void()>;
    return peer;
}

std::string_view withoutScheme(std::string_view url) {
    const size_t end = url.find(schemeEnd);
    return end == std::string_view::npos ? url : url.substr(end + schemeEnd.size());
}

int pollOnce(int sock, short event, int timeoutMs) {
    pollfd entry{sock, event, 0};
    const int ready = poll(&entry, 1, timeoutMs);
    return ready < 0 && errno == EINTR ? 0 : ready;
}

// Above 0 when the socket is ready, 0 when the time is up, below 0 when the wait itself failed.
int waitFor(int sock, short event, int timeoutMs) {
    using namespace std::chrono;
    if (const auto& peer = peerInThisThread()) {
        int ready = pollOnce(sock, event, 0);
        for (int turn = 0; !ready && turn < timeoutMs; turn += 10) {
            peer();
            ready = pollOnce(sock, event, 1);
        }
        return ready;
    }
    const auto end = steady_clock::now() + milliseconds(timeoutMs);
    int ready;
    do {
        const auto left = ceil<milliseconds>(end - steady_clock::now()).count();
        ready = pollOnce(sock, event, std::clamp<int>(left, 0, longestPoll));
    } while (!ready && !waitsEnd && steady_clock::now() < end);
    return ready;
}

std::optional<in_addr> lookUp(const std::string& host) {
    addrinfo wanted{}, *found = nullptr;
    wanted.ai_family = AF_INET;
    wanted.ai_socktype = SOCK_STREAM;
    if (getaddrinfo(host.c_str(), nullptr, &wanted, &found) || !found) return std::nullopt;
    const in_addr address = reinterpret_cast<sockaddr_in*>(found->ai_addr)->sin_addr;
    freeaddrinfo(found);
    return address;
}

// A name's look-up can't be stopped. So another thread does it, and this one can give up waiting.
bool resolve(const std::string& host, in_addr& address) {
    using namespace std::chrono;
    if (host.find_first_not_of("0123456789.") == std::string::npos) {
        return inet_pton(AF_INET, host.c_str(), &address) == 1;
    }
    std::packaged_task<std::optional<in_addr>()> task([host] { return lookUp(host); });
    auto found = task.get_future();
    std::thread(std::move(task)).detach();
    const auto end = steady_clock::now() + longestLookUp;
    while (found.wait_for(milliseconds(longestPoll)) != std::future_status::ready) {
        if (waitsEnd || steady_clock::now() > end) return false;
    }
    const std::optional<in_addr> result = found.get();
    if (result) address = *result;
    return result.has_value();
}

bool connectInTime(int sock, const sockaddr_in& address, int timeoutMs) {
    lyndapi_net_set_nonblock(sock, true);
    const bool started = !connect(sock, reinterpret_cast<const sockaddr*>(&address), sizeof address) ||
                         errno == EINPROGRESS || errno == EISCONN || errno == EALREADY;
    if (!started || waitFor(sock, POLLOUT, timeoutMs) <= 0) return false;
    int error = 0;
    socklen_t size = sizeof error;
    return !getsockopt(sock, SOL_SOCKET, SO_ERROR, &error, &size) && !error;
}

int setOption(int sock, int level, int option, int value) {
    return sock < 0 ? -1 : setsockopt(sock, level, option, &value, sizeof value);
}

}  // namespace

void lyndapi_net_end_waits(bool end) {
    waitsEnd = end;
}

int lyndapi_net_open(const char* url) {
    const std::string_view text = url;
    const size_t end = text.find(schemeEnd);
    if (end != std::string_view::npos && text.substr(0, end) != "tcp") return -1;
    return socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
}

int lyndapi_net_str2inet(const char* address, sockaddr_in* result) {
    const std::string text = address;
    const size_t colon = text.find(':');
    const std::string host = text.substr(0, colon);
    *result = {};
    result->sin_family = AF_INET;
    if (colon != std::string::npos) {
        result->sin_port = htons(static_cast<uint16_t>(std::strtol(text.c_str() + colon + 1, nullptr, 10)));
    }
    return host.size() <= longestHost && resolve(host, result->sin_addr) ? 0 : -1;
}

int lyndapi_net_connect(const char* url, int timeoutMs) {
    const int sock = lyndapi_net_open(url);
    if (sock < 0) return -1;
    sockaddr_in address;
    if (!lyndapi_net_str2inet(withoutScheme(url).data(), &address) && connectInTime(sock, address, timeoutMs)) {
        return sock;
    }
    lyndapi_net_close(sock);
    return -1;
}

int lyndapi_net_recv(int sock, char* buffer, int size, int timeoutMs) {
    if (!buffer || sock < 0 || size < 1) return LYND_NET_BAD_ARGUMENT;
    if (timeoutMs > 0 && waitFor(sock, POLLIN, timeoutMs) < 0) return LYND_NET_FAILED;
    const ssize_t count = recv(sock, buffer, size, 0);
    if (count > 0) return static_cast<int>(count);
    if (!count) return LYND_NET_CLOSED;
    return errno == EAGAIN || errno == EINTR ? LYND_NET_NOTHING : LYND_NET_FAILED;
}

int lyndapi_net_send(int sock, const char* data, int size, int timeoutMs) {
    if (timeoutMs > 0 && sock >= 0) {
        const int ready = waitFor(sock, POLLOUT, timeoutMs);
        if (ready <= 0) return ready;
    }
    const ssize_t count = send(sock, data, size, MSG_NOSIGNAL);
    if (count > 0) return static_cast<int>(count);
    if (!count) return LYND_NET_NOTHING;
    return errno == EAGAIN || errno == EINTR ? 0 : LYND_NET_FAILED;
}

void lyndapi_net_close(int sock) {
    close(sock);
}

int lyndapi_net_set_nodelay(int sock) {
    return setOption(sock, IPPROTO_TCP, TCP_NODELAY, 1);
}

int lyndapi_net_set_sendbuff(int sock, int bytes) {
    return setOption(sock, SOL_SOCKET, SO_SNDBUF, bytes);
}

int lyndapi_net_set_recvbuff(int sock, int bytes) {
    return setOption(sock, SOL_SOCKET, SO_RCVBUF, bytes);
}

int lyndapi_net_set_nonblock(int sock, bool on) {
    const int flags = fcntl(sock, F_GETFL);
    if (flags < 0) return -1;
    return fcntl(sock, F_SETFL, on ? flags | O_NONBLOCK : flags & ~O_NONBLOCK);
}

void lyndapi_ignore_pipe() {
    std::signal(SIGPIPE, SIG_IGN);
}

void lyndapi_net_share_thread(std::function<void()> peer) {
    peerInThisThread() = std::move(peer);
}
