#pragma once

#include <functional>
#include <vector>

#include "Classes/framework/Timer.h"

// One tap on a building, a field or a tree, on its way to the server.
struct BatchOpData {
    int uid = 0;      // the building's
    int command = 0;  // PRODUCE_CMD
    int value = 0;    // the crop to sow; 1 for a supply that is paid with gold
    uint64_t player = 0;
};

// Gathers taps that come close together. It looks every 200 ms, and sends when nothing came since the last look,
// when enough is there, or after two seconds.
class ProduceQueue {
public:
    using Send = std::function<void(const std::vector<BatchOpData>&)>;
    // `startsAt`: how much of the two seconds counts as over at the beginning.
    ProduceQueue(size_t mostInBatch, int startsAt, Send send)
        : mostInBatch_(mostInBatch), startsAt_(startsAt), send_(std::move(send)) {}

    void add(const BatchOpData& entry);
    void clear();

private:
    void tick();
    void sendBatch();

    const size_t mostInBatch_;
    const int startsAt_;
    const Send send_;
    std::vector<BatchOpData> waiting_;
    size_t lastSize_ = 0;
    int elapsed_ = 0;
    Timer timer_;
};
