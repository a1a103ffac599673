/*
 * Finds with FriBidi which characters are read from the right, and puts the characters of a line
 * in their order on the screen. The constructor works on the whole text, before it is broken into
 * lines, and stores one level per character; `fromLeft` then reorders one line at a time. Without
 * levels, everything stays from left to right.
 */
#include "engine/draw/ReadingOrder.h"

#include <fribidi/fribidi.h>

#include <algorithm>
#include <numeric>

namespace engine {

ReadingOrder::ReadingOrder(std::u32string& text) {
    const auto isFromRight = [](char32_t c) { return c >= 0x590 && FRIBIDI_IS_RTL(fribidi_get_bidi_type(c)); };
    // Spares most work for text without such letters, and leaves `levels_` empty.
    if (std::ranges::none_of(text, isFromRight)) return;
    std::vector<FriBidiChar> letters(text.begin(), text.end());
    const auto count = static_cast<FriBidiStrIndex>(letters.size());
    std::vector<FriBidiCharType> types(letters.size());
    std::vector<FriBidiBracketType> brackets(letters.size());
    std::vector<FriBidiArabicProp> joins(letters.size());
    levels_.resize(letters.size());
    fribidi_get_bidi_types(letters.data(), count, types.data());
    fribidi_get_bracket_types(letters.data(), count, types.data(), brackets.data());
    // Neutral: the first letter with a clear direction decides for the text.
    FriBidiParType direction = FRIBIDI_PAR_ON;
    // Zero means failure. The text is still untouched then and is shown from left to right.
    if (!fribidi_get_par_embedding_levels_ex(types.data(), brackets.data(), count, &direction, levels_.data())) {
        levels_.clear();
        return;
    }
    fribidi_get_joining_types(letters.data(), count, joins.data());
    fribidi_join_arabic(types.data(), count, levels_.data(), joins.data());
    fribidi_shape(FRIBIDI_FLAGS_DEFAULT | FRIBIDI_FLAGS_ARABIC, levels_.data(), count, joins.data(),
                  letters.data());
    // There are as many characters as before, so places in the text and in `levels_` still match.
    text.assign(letters.begin(), letters.end());
}

std::vector<size_t> ReadingOrder::fromLeft(size_t begin, size_t end) const {
    std::vector<size_t> places(end - begin);
    std::iota(places.begin(), places.end(), begin);
    if (levels_.empty() || places.empty()) return places;
    const auto line = levels_.begin() + static_cast<ptrdiff_t>(begin);
    // From the highest level down, each run of at least that level is turned round. Levels 1 1 2 2
    // 1 give places 0 1 3 2 4 after level 2, and 4 2 3 1 0 after level 1: the number inside keeps
    // its direction.
    for (int level = *std::max_element(line, line + (end - begin)); level > 0; --level) {
        const auto isWithin = [this, level](size_t place) { return levels_[place] >= level; };
        for (auto from = places.begin(); from != places.end();) {
            from = std::find_if(from, places.end(), isWithin);
            const auto to = std::find_if_not(from, places.end(), isWithin);
            std::reverse(from, to);
            from = to;
        }
    }
    return places;
}

}  // namespace engine
