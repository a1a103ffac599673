#include "net/NetworkThread.h"

#include <chrono>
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

void pass() {
    MessageManager::GetInstance()->Update(50);
}

std::jthread& thread() {
    static auto& thread = *new std::jthread;
    return thread;
}

void THUpdateNetwork(std::stop_token stop) {
    while (!stop.stop_requested()) {
        std::this_thread::sleep_for(std::chrono::milliseconds(intervalMs));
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
        thread() = std::jthread(THUpdateNetwork);
    }
}

void EndNetworkThread() {
    if (!thread().joinable()) return;
    lyndapi_net_end_waits(true);
    thread().request_stop();
    thread().join();
}

}  // namespace GamePlay
