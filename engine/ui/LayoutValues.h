/*
 * Parses the words of layout files into numbers, lengths, colours and choices through one
 * overloaded `read`, so that pairs and optionals can be built from the reading of a single value.
 * Lists are split at spaces by `take`, which shortens the caller's view as it goes. The single
 * readers don't trim, so a stray space makes a number fail.
 */
#pragma once

#include <charconv>
#include <cmath>
#include <cstdlib>
#include <optional>
#include <string>
#include <string_view>

#include "engine/ui/LayoutForm.h"

// How the values in layout files are written. Each `read` returns false for what it can't make sense of.
namespace engine::layout {

inline std::string_view trimmed(std::string_view text) {
    while (text.starts_with(' ')) text.remove_prefix(1);
    while (text.ends_with(' ')) text.remove_suffix(1);
    return text;
}

// Takes the first of several values off `text`.
inline std::string_view take(std::string_view& text) {
    // "4  8" gives "4" and leaves "8". When nothing is left it gives an empty view, which the
    // number readers refuse.
    text = trimmed(text);
    const size_t end = std::min(text.find(' '), text.size());
    const std::string_view first = text.substr(0, end);
    text = trimmed(text.substr(end));
    return first;
}

// `std::from_chars` takes no float in the phones' library.
inline bool read(std::string_view text, float& value) {
    // The allowed characters keep out what `strtof` would also take, such as "nan", hex numbers
    // and leading spaces. It needs a closing zero, hence the copy. "1-2" stops early and "1e99"
    // overflows to infinity, so both are refused.
    if (text.empty() || text.find_first_not_of("+-.0123456789eE") != text.npos) return false;
    const std::string number(text);
    char* end = nullptr;
    const float found = std::strtof(number.c_str(), &end);
    if (*end || !std::isfinite(found)) return false;
    value = found;
    return true;
}
inline bool read(std::string_view text, int& value) {
    // `from_chars` takes a minus but no plus.
    if (text.starts_with('+')) text.remove_prefix(1);
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    return error == std::errc() && end == text.data() + text.size();
}

inline bool read(std::string_view text, std::string& value) {
    value = text;
    return true;
}

inline bool read(std::string_view text, bool& value) {
    value = text == "yes";
    return value || text == "no";
}

inline bool read(std::string_view text, Length& value) {
    // "50%" is a share of 0.5 and no points, "50%-10" is the same share less 10 points, and "12"
    // is points alone.
    value = {};
    if (const size_t percent = text.find('%'); percent != text.npos) {
        if (!read(text.substr(0, percent), value.share)) return false;
        value.share /= 100;
        text.remove_prefix(percent + 1);
        if (text.empty()) return true;
    }
    return read(text, value.points);
}

// A single value counts for both.
template <class Value>
bool readPair(std::string_view text, Value& first, Value& second) {
    // For numbers a third value fails, because the second read gets all that is left.
    if (!read(take(text), first)) return false;
    second = first;
    return text.empty() || read(text, second);
}
inline bool read(std::string_view text, Point& value) {
    return readPair(text, value.x, value.y);
}

inline bool read(std::string_view text, Insets& value) {
    // Takes exactly four numbers: a missing one reads as empty and fails, and a fifth is left in
    // `text`.
    float* const sides[] = {&value.left, &value.top, &value.right, &value.bottom};
    return std::all_of(std::begin(sides), std::end(sides), [&](float* side) { return read(take(text), *side); }) &&
           text.empty();
}

inline bool read(std::string_view text, Colour& value) {
    unsigned bits = 0;
    const char* end = text.data() + text.size();
    if (text.size() != 7 || text[0] != '#') return false;
    // Six hex digits always fit, so reaching the end is check enough. "#ff8000" gives 255, 128 and
    // 0, as each cast keeps the lowest eight bits.
    if (std::from_chars(text.data() + 1, end, bits, 16).ptr != end) return false;
    value = {static_cast<uint8_t>(bits >> 16), static_cast<uint8_t>(bits >> 8), static_cast<uint8_t>(bits)};
    return true;
}

template <class Value>
bool readWord(std::string_view text, Value& value,
              std::initializer_list<std::pair<std::string_view, Value>> choices) {
    // The match is exact, and an unknown word leaves `value` as it was.
    for (auto& [name, meaning] : choices) {
        if (name != text) continue;
        value = meaning;
        return true;
    }
    return false;
}
inline bool read(std::string_view text, Align& value) {
    return readWord(text, value, {{"left", Align::left}, {"centre", Align::centre}, {"right", Align::right}});
}
inline bool read(std::string_view text, Ease& value) {
    return readWord(text, value,
                    {{"linear", Ease::linear},
                     {"in", Ease::in},
                     {"out", Ease::out},
                     {"inOut", Ease::inOut},
                     {"back", Ease::back},
                     {"hold", Ease::hold}});
}

template <class Value>
bool read(std::string_view text, std::optional<Value>& value) {
    // `emplace` drops an earlier value, so after a failure the optional is empty and doesn't hold
    // a half-read one.
    if (read(text, value.emplace())) return true;
    value.reset();
    return false;
}

}  // namespace engine::layout
