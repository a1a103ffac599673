/*
 * Keeps one factor for the whole process that divides waiting times; hurry() and the journeys'
 * word set it, shortened() applies it.
 */
#include "server/Waits.h"

#include <algorithm>
#include <atomic>

#include "engine/device/Journey.h"

namespace {

std::atomic<int> factor = 1;

bool hurryWord(const std::vector<std::string>& arguments, std::string& whyNot) {
    const int wanted = arguments.empty() ? 0 : std::atoi(arguments[0].c_str());
    if (wanted < 1) whyNot = "it takes a whole number from 1";
    server::hurry(std::max(wanted, 1));
    return wanted > 0;
}

[[maybe_unused]] const bool known = (engine::Journey::addWord("hurry", hurryWord), true);

}  // namespace

int server::shortened(int seconds) {
    // At a factor of 60, 300 seconds become 5 and 30 become 1. Zero and negative values pass
    // unchanged.
    return seconds > 0 ? std::max(1, seconds / factor) : seconds;
}

void server::hurry(int by) {
    factor = std::max(by, 1);
}
