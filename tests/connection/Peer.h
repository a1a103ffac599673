/*
 * Gives the connection tests a server, clients and small helpers to send and receive. Peer hands
 * the library a function that it calls where a client would wait, and that function moves the
 * server one step on, so client and server alternate without a second thread. The usual order is a
 * Peer, a Client, prepareLumo, connectTo and then send and receive. Only one Peer can be at work
 * at a time, because the library has a single such function.
 */
#pragma once

#include <gtest/gtest.h>

#include "connection/Handle.h"
#include "connection/Settings.h"
#include "connection/Socket.h"
#include "protocol/Notices.records.h"
#include "server/TownServer.h"

// A connection client and a town server in one thread: whenever the client would wait, the server works.
class Peer {
public:
    explicit Peer(const server::TownServer::Options& options = {}) : server(options) {
        // Each step is 10 ms later on the server's own clock, whatever the real time is.
        lyndapi_net_share_thread([this] { server.step(now += 10); });
    }
    // The function points to this object and must be gone before the server is.
    ~Peer() { lyndapi_net_share_thread(nullptr); }

    server::TownServer server;
    int64_t now = 1'600'000'000'000;
};

// A handle that ends with its test.
struct Client {
    // Closed first, as the handle is needed for that. Don't copy a Client, else both copies would
    // destroy one handle.
    ~Client() {
        lyndapi_close_connection(handle);
        lyndapi_destroy(&handle);
    }
    operator tagLYNDApiHandle*() const { return handle; }
    tagLYNDApiHandle* handle = nullptr;
};

inline tagLYNDAccount textAccount(uint16_t type, const std::string& id) {
    tagLYNDAccount account;
    account.uType = type;
    account.uFormat = tagLYNDAccount::text;
    // A longer id is cut to the field's size less one byte.
    id.copy(account.stAccountValue.szID, sizeof account.stAccountValue.szID - 1);
    return account;
}

// As the game logs a Lumo player in.
inline void prepareLumo(Client& client, int encryption = LYND_ENCRYPT_AES, int keyMode = LYND_KEY_MAKING_SERVER) {
    const std::string appId = connectionSettings().lumoAppId;
    const tagLYNDAccount account = textAccount(tagLYNDAccount::lumoOpenId, "player");
    // A failed ASSERT leaves only this function, and the test goes on with a half prepared client.
    // The handle must exist before the rest can be set.
    ASSERT_EQ(lyndapi_create(&client.handle), 0);
    ASSERT_EQ(lyndapi_init(client, 0x60001, LYND_PLATFORM_PHONE, LYND_AUTH_LUMO_ACCESS_TOKEN, encryption, keyMode,
                           102400),
              0);
    ASSERT_EQ(lyndapi_set_token(client, "token", 5), 0);
    ASSERT_EQ(lyndapi_set_appid(client, appId.data(), appId.size()), 0);
    ASSERT_EQ(lyndapi_set_account(client, &account), 0);
}

inline int connectTo(const Peer& peer, const Client& client, int timeoutMs = 10000) {
    return lyndapi_start_connection(client, peer.server.address().c_str(), timeoutMs);
}

// One packed message.
template <class Body>
std::string packed(const std::function<void(Body&)>& fill = [](Body&) {}) {
    auto message = std::make_unique<PelkoProtocol::CSMSG>();
    // Whatever `fill` doesn't touch goes out as zero.
    PelkoProtocol::ZeroMessage(*message);
    message->stHead.wMsgID = Body::messageId;
    fill(message->body<Body>());
    std::string bytes(81920, '\0');
    uint32_t size = 0;
    EXPECT_EQ(message->pack(bytes.data(), bytes.size(), &size), 0);
    // The buffer has room for a large message, and only the bytes that pack wrote are kept.
    bytes.resize(size);
    return bytes;
}

inline int send(const Client& client, const std::string& payload) {
    return lyndapi_send(client, payload.data(), payload.size(), 10);
}

// The id of the next message, or the code with which the client answers instead.
inline int receive(const Client& client) {
    static PelkoProtocol::CSMSG message;
    char bytes[81920];
    int size = sizeof bytes;
    if (const int result = lyndapi_recv(client, bytes, &size, 10)) return result;
    // 0 stands for a message that can't be unpacked, since 0 is also no code that gets past the
    // line before.
    return message.unpack(bytes, size) ? 0 : message.stHead.wMsgID;
}
