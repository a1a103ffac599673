/*
 * Runs the game's server over one listening socket on loopback. Each step() settles the time
 * first, since the rest of the pass reads now_, then accepts connections, ends replaced ones,
 * steps the clients, runs due events and tries again to save. Payloads from a connection reach
 * take(), and serve() wraps its player in a Call, so that requests, timed events and changes from
 * outside go the same way and end with a save. The clients, the events and the one request and
 * answer are shared, so the public methods that touch them hold the recursive lock.
 */
#include "server/TownServer.h"

#include <netinet/in.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <ranges>
#include <set>
#include <utility>

#include "connection/Socket.h"
#include "engine/core/Log.h"
#include "engine/device/Clock.h"
#include "protocol/login/Login.records.h"
#include "protocol/login/Post.records.h"
#include "server/Waits.h"

using PelkoProtocol::CSMSG;

namespace server {

namespace {

constexpr int largestMessage = 1 << 18;
constexpr int sendBuffer = 1 << 18;  // what the system keeps of answers that nobody reads

// The buffer is made once per thread, and the connection gets a view into it, which the next call
// on the same thread overwrites. A message that doesn't pack is logged and dropped, while the
// connection goes on.
void send(Connection& connection, const CSMSG& message) {
    thread_local std::string bytes(largestMessage, '\0');
    uint32_t size = 0;
    if (const int result = message.pack(bytes.data(), largestMessage, &size)) {
        engine::log("town server: message %d does not pack (%d)", message.stHead.wMsgID, result);
        return;
    }
    connection.send({bytes.data(), size});
}

}  // namespace

TownServer::TownServer(const Options& options)
    : link_{.compresses = options.compresses, .dhPrime = options.dhPrime, .secret = options.secret},
      players_(options.players),
      cannotSave_(options.cannotSave),
      request_(std::make_unique<CSMSG>()),
      answer_(std::make_unique<CSMSG>()) {
    // Non-blocking, because accept() asks until nobody is left and would otherwise hang there with
    // the lock held.
    socket_ = socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
    const int reuse = 1;
    setsockopt(socket_, SOL_SOCKET, SO_REUSEADDR, &reuse, sizeof reuse);
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    address.sin_port = htons(static_cast<uint16_t>(options.port));
    socklen_t size = sizeof address;
    auto* const general = reinterpret_cast<sockaddr*>(&address);
    // The order counts: getsockname() can only tell the port that the system chose for port 0
    // after bind(). The first call that fails ends the chain, and port_ stays 0.
    if (bind(socket_, general, size) || ::listen(socket_, 16) || getsockname(socket_, general, &size)) {
        engine::log("town server: port %d is taken", options.port);
        return;
    }
    port_ = ntohs(address.sin_port);
}

TownServer::~TownServer() {
    // Set before the join, since the loop in run() ends only when it sees this. The socket is
    // closed last, because the thread still polls it.
    isEnding_ = true;
    if (thread_.joinable()) thread_.join();
    close(socket_);
}

void TownServer::run() {
    thread_ = std::thread([this] {
        while (!isEnding_) {
            waitForWork();
            step(engine::Clock::now());
        }
    });
}

// The lock is held only while the list is put together. During poll() it is free, so that another
// thread can notify or change something without waiting for the network.
void TownServer::waitForWork() {
    int longestWait = 50;  // ms, so that the thread soon sees that it has to end
    std::vector<pollfd> sockets{{socket_, POLLIN, 0}};
    {
        const std::lock_guard guard(lock_);
        for (const auto& client : clients_) {
            // POLLOUT is asked for only when something waits to be written. An idle socket can
            // nearly always be written to, so poll() would return at once and the loop would never
            // rest.
            const bool writes = client->hasSomethingToWrite();
            sockets.push_back({client->socket(), static_cast<short>(writes ? POLLIN | POLLOUT : POLLIN), 0});
            if (client->hasSomethingToTake()) longestWait = 0;
        }
    }
    poll(sockets.data(), sockets.size(), longestWait);
}

void TownServer::step(int64_t now) {
    const std::lock_guard guard(lock_);
    // players_ gets the same time, and onwards() goes on from the later of the two. So a time that
    // the players bring along counts even while now_ is still 0.
    now_ = players_.time = onwards(now);
    accept();
    endReplaced();
    // Every client is stepped before any is removed, because a listener may send a notice to all of them
    // meanwhile.
    std::set<const Connection*> over;
    for (const auto& client : clients_) {
        if (!client->step()) over.insert(client.get());
    }
    std::erase_if(clients_, [&over](const auto& client) { return over.contains(client.get()); });
    letHappen();
    saveAgain();
}

// When a clock that was ahead is set right, the server's time doesn't follow it back: all that has begun would
// take longer by as much. Instead it stays ahead by whole days, so that midnight comes at the right hour. A clock
// that is set on again catches up with it, so that going back and forth brings no new days.
int64_t TownServer::onwards(int64_t now) {
    constexpr int64_t corrected = 60'000, day = 86'400'000;
    // Example: the clock goes back 3 hours. behind is 3 hours, ahead_ was 0, so it becomes a whole
    // day. When the clock is set on by 3 hours again, ahead_ falls to 21 hours and the server's
    // time runs on evenly. Another 3 hours back adds just those 3, which makes 24 again. On the
    // first call clock_ is 0, so setOn is huge, but ahead_ can't fall below 0.
    const int64_t clock = now - engine::Clock::steady(), setOn = clock - std::exchange(clock_, clock);
    if (setOn > corrected) ahead_ = std::max(ahead_ - setOn, int64_t{0});
    const int64_t last = std::max(now_, players_.time), behind = last - (now + ahead_);
    if (behind > corrected) ahead_ += ahead_ ? behind : (behind + day - 1) / day * day;
    // A step back of a minute or less moves nothing: the time stands still until the clock has
    // caught up.
    return std::max(last, now + ahead_);
}

void TownServer::forgetTime() {
    const std::lock_guard guard(lock_);
    // Without this onwards() would hold on to the later time. The events go too, since they were
    // set by the old time.
    now_ = players_.time = ahead_ = 0;
    events_.clear();
}

void TownServer::saveAgain() {
    constexpr int64_t pause = 5000;
    // While something is unsaved, this tries once in five seconds of the server's time, not in
    // each pass.
    if (!players_.areSaved() && now_ >= nextSaving_) {
        nextSaving_ = now_ + pause;
        const Players::Turn turn = players_.takeTurn();
        players_.saveWhatIsLeft();
    }
    // Compares the state before with the one now, so the callback comes only on the change from
    // saved to unsaved. Ten failures in a row call it once; after a success the next failure calls
    // it again.
    if (std::exchange(isSaved_, players_.areSaved()) && !isSaved_ && cannotSave_) cannotSave_();
}

void TownServer::accept() {
    for (;;) {
        const int socket = accept4(socket_, nullptr, nullptr, SOCK_NONBLOCK | SOCK_CLOEXEC);
        if (socket < 0) return;
        lyndapi_net_set_nodelay(socket);
        lyndapi_net_set_sendbuff(socket, sendBuffer);
        clients_.push_back(std::make_unique<Connection>(
            socket, link_, [this](Connection& from, std::string_view payload) { take(from, payload); }));
    }
}

// When a player has connected anew, his earlier connections end. Another phone tells him why.
void TownServer::endReplaced() {
    std::set<std::string_view> present;
    // accept() appends, so from the back the newest connection of a player comes first and stays.
    // The older ones find his id already in the set.
    for (const auto& client : std::views::reverse(clients_)) {
        if (!client->isReady() || client->openId().empty()) continue;
        if (present.insert(client->openId()).second) continue;
        sayGoodbye(*client, "Your town was opened on another phone.");
        client->stop(0);
    }
}

// The game shows the text and goes back to its login screen.
void TownServer::sayGoodbye(Connection& connection, std::string_view text) {
    constexpr int refusedWithReason = 10322;
    // The answer is used again and again, so what the last one left has to go. The zeros also end
    // the text below, which is copied without a closing one.
    ZeroMessage(*answer_);
    answer_->stHead.wMsgID = PelkoProtocol::Loginout_Response::messageId;
    auto& response = answer_->body<PelkoProtocol::Loginout_Response>();
    response.iResult = refusedWithReason;
    response.bCommand = PelkoProtocol::LOGINOUT_LOGIN;
    std::ranges::copy(text, response.stLoginoutResponseParam.stLoginResponse.szGrowUpMsg);
    send(connection, *answer_);
}

void TownServer::take(Connection& connection, std::string_view payload) {
    if (const int result = request_->unpack(payload.data(), payload.size())) {
        engine::log("town server: a request does not unpack (%d)", result);
        return;
    }
    // Before the login the game asks for the notices, and so may anybody.
    if (connection.openId().empty() && request_->stHead.wMsgID != PelkoProtocol::Post_Request::messageId) return;
    if (listener_) listener_(*request_);
    serve(connection, [&](Call& call) {
        answer_->stHead.ullUid = call.player.uid();
        // When answer() returns false nothing is sent, but serve() still saves the player.
        if (answer(call)) send(connection, *answer_);
    });
}

void TownServer::letHappen() {
    while (!events_.empty() && events_.begin()->first <= now_) {
        // Taken out of the map before it runs, because it may add new events through later(). One
        // that is due at once still runs in this loop. When the player isn't connected the event
        // is dropped, so whatever has to survive belongs in his state.
        const Event event = events_.extract(events_.begin()).mapped();
        if (Connection* const client = clientOf(event.openId)) serve(*client, event.happen);
    }
}

Connection* TownServer::clientOf(const std::string& openId) const {
    const auto client = std::ranges::find_if(
        clients_, [&openId](const auto& other) { return other->isReady() && other->openId() == openId; });
    return client == clients_.end() ? nullptr : client->get();
}

// The turn is held until the player is saved. The functions in the Call refer to this connection
// and are good only while `serve` runs; an event gets a fresh Call when its time comes.
void TownServer::serve(Connection& connection, const std::function<void(Call&)>& serve) {
    const Players::Turn turn = players_.takeTurn();
    Call call{.request = *request_,
              .answer = *answer_,
              .player = players_.withOpenId(connection.openId()),
              .now = static_cast<uint32_t>(now_ / 1000),
              .notify = [&](const CSMSG& notice) { send(connection, notice); },
              .tellOthers = [&](uint64_t uid, const CSMSG& notice) { tellOthers(connection, uid, notice); },
              .later =
                  [&](int seconds, std::function<void(Call&)> event) {
                      // Kept by the player's id and not by the connection, so that it still finds
                      // him after he has connected anew. Example: 30 seconds at a factor of 10 are
                      // 3, which is now_ + 3000.
                      events_.insert(
                          {now_ + int64_t{shortened(seconds)} * 1000, {connection.openId(), std::move(event)}});
                  }};
    serve(call);
    players_.save(call.player);
}

// A uid of 0 means everybody else who has logged in. The teller himself is left out either way.
void TownServer::tellOthers(const Connection& teller, uint64_t uid, const CSMSG& notice) {
    for (const auto& client : clients_) {
        if (client.get() == &teller || !client->isReady() || client->openId().empty()) continue;
        if (!uid || players_.withOpenId(client->openId()).uid() == uid) send(*client, notice);
    }
}

void TownServer::provoke(Fault fault, uint32_t stopReason) {
    const std::lock_guard guard(lock_);
    link_.fault = fault;
    link_.stopReason = stopReason;
}

// Unlike change(), this also reaches clients that have no open id yet.
void TownServer::notify(const CSMSG& notice) {
    const std::lock_guard guard(lock_);
    for (const auto& client : clients_) {
        if (client->isReady()) send(*client, notice);
    }
}

void TownServer::change(const std::function<void(Call&)>& change) {
    const std::lock_guard guard(lock_);
    for (const auto& client : clients_) {
        if (client->isReady() && !client->openId().empty()) serve(*client, change);
    }
}

void TownServer::change(const std::string& openId, const std::function<void(Call&)>& change) {
    const std::lock_guard guard(lock_);
    if (Connection* const client = clientOf(openId)) return serve(*client, change);
    const Players::Turn turn = players_.takeTurn();
    // He isn't connected, so notices go nowhere, but the change is saved as usual.
    Call call{.request = *request_,
              .answer = *answer_,
              .player = players_.withOpenId(openId),
              .now = static_cast<uint32_t>(now_ / 1000),
              .notify = [](const CSMSG&) {}};
    change(call);
    players_.save(call.player);
}

void TownServer::listen(std::function<void(const CSMSG&)> listener) {
    const std::lock_guard guard(lock_);
    listener_ = std::move(listener);
}

}  // namespace server
