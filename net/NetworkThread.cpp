/*
 * Runs the message manager's update again and again, on a thread of its own or, without a window,
 * from the scheduler. Between two updates the thread sleeps in `poll` on the watched socket and on
 * an eventfd that other threads ring.
 */
#include "net/NetworkThread.h"

#include <poll.h>
#include <sys/eventfd.h>

#include <atomic>
#include <thread>
#include <utility>

#include "connection/Socket.h"
#include "engine/core/Node.h"
#include "engine/core/Scheduler.h"
#include "engine/device/Device.h"
#include "net/MessageManager.h"

namespace GamePlay {

namespace {

constexpr int intervalMs = 100;
// `poll` skips an entry whose descriptor is negative, so -1 needs no special case.
std::atomic<int> watchedSocket = -1;

int alarmBell() {
    static const int bell = eventfd(0, EFD_NONBLOCK | EFD_CLOEXEC);
    return bell;
}

void pass() {
    MessageManager::GetInstance()->Update(50);
}

std::atomic<bool> isEnding = false;
std::thread& thread() {
    // Never destroyed: the destructor of a `std::thread` that is still joinable would terminate
    // the process.
    static auto& thread = *new std::thread;
    return thread;
}

void THUpdateNetwork() {
    while (!isEnding) {
        RestUntilNews(intervalMs);
        pass();
    }
}

}  // namespace

void StartNetworkThread() {
    static bool started = false;
    if (std::exchange(started, true)) return;
    MessageManager::GetInstance();  // made here, before the thread asks for it
    if (engine::headless()) {
        auto* const owner = new engine::Object;
        owner->retain();
        engine::Scheduler::get().schedule(
            owner, "network", [](float) { pass(); }, intervalMs / 1000.f, engine::forEver, 0);
    } else {
        thread() = std::thread(THUpdateNetwork);
    }
}

void EndNetworkThread() {
    if (!thread().joinable()) return;
    lyndapi_net_end_waits(true);
    // Set before the bell rings; otherwise the thread could wake, find it still false and rest
    // once more.
    isEnding = true;
    WakeNetworkThread();
    thread().join();
}

// A read takes the whole count, so three rings cause one wake-up. The bell doesn't block, so the
// read returns at once after a timeout too. A ring during the update that follows stays for the
// next rest and isn't lost.
void RestUntilNews(int mostMs) {
    pollfd entries[] = {{alarmBell(), POLLIN, 0}, {watchedSocket, POLLIN, 0}};
    poll(entries, std::size(entries), mostMs);
    eventfd_t rings;
    eventfd_read(alarmBell(), &rings);
}

void WatchSocket(int socket) {
    watchedSocket = socket;
}

void WakeNetworkThread() {
    eventfd_write(alarmBell(), 1);
}

}  // namespace GamePlay
