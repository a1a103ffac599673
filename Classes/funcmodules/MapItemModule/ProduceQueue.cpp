/*
 * Collects entries and hands them on in batches, from a timer that runs only while something
 * waits.
 */
#include "Classes/funcmodules/MapItemModule/ProduceQueue.h"

#include "data/player/UserData.h"

namespace {

constexpr int period = 200, longestWait = 1999;  // ms

}  // namespace

void ProduceQueue::add(const BatchOpData& entry) {
    waiting_.push_back(entry);
    waiting_.back().player = UserData::g_UserId;
    if (timer_.isRunning()) return;
    elapsed_ = startsAt_;
    lastSize_ = 0;
    timer_.every(period, [this] { tick(); });
}

void ProduceQueue::clear() {
    waiting_.clear();
    timer_.stop();
}

void ProduceQueue::tick() {
    // Taps of an account that has logged out meanwhile would hit somebody else's buildings.
    std::erase_if(waiting_, [](const BatchOpData& entry) { return entry.player != UserData::g_UserId; });
    const size_t size = waiting_.size();
    // With startsAt_ at 0, elapsed_ reaches 2000 at the eleventh look, which sends even if entries
    // keep coming.
    if (size == lastSize_ || size >= mostInBatch_ || elapsed_ > longestWait) sendBatch();
    // Counted after sending: of 12 entries with a limit of 10, 2 remain, and the next look sends
    // them if nothing was added.
    lastSize_ = waiting_.size();
    elapsed_ += period;
    if (waiting_.empty()) clear();
}

void ProduceQueue::sendBatch() {
    if (waiting_.empty()) return;
    const auto end = waiting_.begin() + static_cast<std::ptrdiff_t>(std::min(waiting_.size(), mostInBatch_));
    send_({waiting_.begin(), end});
    waiting_.erase(waiting_.begin(), end);
    elapsed_ = startsAt_;
}
