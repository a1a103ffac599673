#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace engine {

// Hebrew and Arabic are read from right to left, with numbers and other words among them from left to right.
class ReadingOrder {
public:
    // Gives Arabic letters the forms that join them to their neighbours, and turns brackets round.
    explicit ReadingOrder(std::u32string& text);
    // The places of a line's characters in the text, as they stand from left to right.
    std::vector<size_t> fromLeft(size_t begin, size_t end) const;
    bool isFromRight(size_t place) const { return !levels_.empty() && levels_[place] % 2; }

private:
    std::vector<int8_t> levels_;  // odd: from right to left. Empty: nothing is
};

}  // namespace engine
