/*
 * Posts the first part, which after running posts the remainder in turn, until the list is empty.
 */
#include "Classes/framework/OneAFrame.h"

#include "engine/core/Director.h"

void oneAFrame(std::vector<std::function<void()>> parts) {
    if (parts.empty()) return;
    engine::post([parts = std::move(parts)]() mutable {
        const auto part = std::move(parts.front());
        parts.erase(parts.begin());
        part();
        oneAFrame(std::move(parts));
    });
}
