#pragma once

#include <atomic>
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <thread>
#include <vector>

#include "server/Answer.h"
#include "server/Connection.h"

namespace server {

// The server that a desktop's game plays on, and that gives it the notices before the login. It listens on
// loopback only. Either the caller steps it with his own clock, or it runs on a thread of its own.
class TownServer {
public:
    struct Options {
        int port = 0;                   // 0: any free one
        std::filesystem::path players;  // where they are kept; empty: in memory only
        bool compresses = true;
        std::string dhPrime;               // hexadecimal, for clients that want to agree on a key
        std::function<void()> cannotSave;  // called each time that saving begins to fail
        std::string secret;                // players' tokens have to end with it
    };
    TownServer() : TownServer(Options{}) {}
    explicit TownServer(const Options& options);
    ~TownServer();

    int port() const { return port_; }  // 0 when it could not listen
    std::string address() const { return "tcp://127.0.0.1:" + std::to_string(port_) + "?reuse=1"; }

    // One pass over its sockets, without waiting.
    void step(int64_t now);                              // ms since 1970
    void run();                                          // on its own thread, until the server ends
    void forgetTime();                                   // for tests, which all begin at the same hour
    int64_t lastSaved() const { return players_.time; }  // ms since 1970; 0 when it knows no player yet

    void provoke(Fault fault, uint32_t stopReason = 0);
    // Goes to everybody who is connected.
    void notify(const PelkoProtocol::CSMSG& notice);
    // Does something to everybody who is connected, as an answer would.
    void change(const std::function<void(Call&)>& change);
    // Does something to one player, whether he is connected or not.
    void change(const std::string& openId, const std::function<void(Call&)>& change);
    // Hears every request before its answer.
    void listen(std::function<void(const PelkoProtocol::CSMSG&)> listener);

private:
    void accept();
    void endReplaced();
    void sayGoodbye(Connection& connection, std::string_view text);
    void take(Connection& connection, std::string_view payload);
    void serve(Connection& connection, const std::function<void(Call&)>& serve);
    Connection* clientOf(const std::string& openId) const;  // null when he isn't connected
    void tellOthers(const Connection& teller, uint64_t uid, const PelkoProtocol::CSMSG& notice);
    void waitForWork();
    void letHappen();  // does what is due by now
    void saveAgain();
    int64_t onwards(int64_t now);

    std::recursive_mutex lock_;  // a listener may call back
    int socket_ = -1, port_ = 0;
    int64_t now_ = 0;    // ms since 1970; it never runs backwards
    int64_t clock_ = 0;  // how far the machine's clock was ahead of the steady one: a sleep doesn't change that
    int64_t ahead_ = 0;  // how far it is ahead of the machine's clock, after that was set back
    Link link_;
    Players players_;
    std::function<void()> cannotSave_;
    bool isSaved_ = true;
    int64_t nextSaving_ = 0;
    std::vector<std::unique_ptr<Connection>> clients_;
    std::function<void(const PelkoProtocol::CSMSG&)> listener_;
    struct Event {
        std::string openId;
        std::function<void(Call&)> happen;
    };
    std::multimap<int64_t, Event> events_;  // by their time
    std::unique_ptr<PelkoProtocol::CSMSG> request_, answer_;
    std::atomic<bool> isEnding_ = false;
    std::thread thread_;  // last, since it uses all the others
};

}  // namespace server
