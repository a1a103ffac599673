#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "connection/Aes.h"
#include "connection/Head.h"
#include "connection/KeyExchange.h"
#include "server/Fault.h"

namespace server {

// What the connections of one server have in common.
struct Link {
    bool compresses = true;
    std::string dhPrime;        // for clients that want to agree on a key
    std::string secret;         // that the players' tokens have to end with
    Fault fault = Fault::none;  // the next one, for tests
    uint32_t stopReason = 0;
};

// One client, from its first frame to its last.
class Connection {
public:
    using Payload = std::function<void(Connection&, std::string_view)>;

    Connection(int socket, Link& link, Payload payload);
    ~Connection();

    // Reads and writes without waiting. False once it is over.
    bool step();
    void send(std::string_view payload);

    void end(bool withReset = false);
    void stop(uint32_t reason);  // one of lynd::StopReason, or 0

    bool isReady() const { return isReady_; }  // messages may flow
    int socket() const { return socket_; }
    bool hasSomethingToWrite() const { return !out_.empty(); }
    bool hasSomethingToTake() const { return isBehind_; }
    const std::string& openId() const { return openId_; }

private:
    struct Piece {
        std::string bytes;
        bool thenPause = false;
    };

    bool read();
    bool write();
    bool takeFrames();
    bool takeFrame(const lynd::LYNDHead& head, std::string_view body);

    bool begin(const lynd::LYNDSynHead& syn);
    bool agreeOnKey(uint8_t method, const lynd::LYNDKeyReq& request, lynd::LYNDKeyRsp& answer);
    bool checkLogin(std::string_view body);
    bool takePayload(const lynd::LYNDHead& head, std::string_view body);

    void sendBody(lynd::Command command, const lynd::LYNDBody& body);
    void sendFrame(lynd::LYNDHead& head, std::string_view plain);
    // Changes a frame as the next fault wants it. False when the frame has been dealt with and needn't be sent.
    bool spoil(uint16_t command, std::string& frame);
    void putInQueue();
    void sendFreshToken();

    std::string encrypted(std::string_view plain) const;
    std::string decrypted(std::string_view body) const;

    int socket_;
    Link& link_;
    Payload payload_;
    bool isOpen_ = true, isReady_ = false;
    bool isBehind_ = false;  // there is more to read than one step takes

    std::string in_;
    std::deque<Piece> out_;
    std::string held_;  // a frame that is kept back, to arrive together with the next one
    uint32_t sequence_ = 0;
    uint32_t lastReceived_ = 0;

    std::string openId_;
    uint16_t accountType_ = 0;
    int encryption_ = 0;
    lyndapi_zaes aes_;
};

}  // namespace server
