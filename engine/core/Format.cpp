/*
 * Fills in formats that are known only at run time. `formatText` copies plain text and stops at
 * each percent sign or brace, where `readPlaceholder` or `readWords` reads from the front of the
 * rest and reports a length of 0 if nothing fits. The type of the value decides what reaches
 * `snprintf`, so a placeholder of another kind prints nothing. The last number printed also
 * chooses between the words in braces.
 */
#include "engine/core/Format.h"

#include <algorithm>
#include <cstdio>

namespace engine {
namespace {

struct Placeholder {
    size_t length = 0;  // in the format, from the percent sign on; 0 = this is none
    bool zeros = false;
    bool left = false;
    int width = 0;
    int precision = -1;
    char kind = 0;
};

int readNumber(std::string_view text, size_t& at) {
    int number = 0;
    for (; at < text.size() && text[at] >= '0' && text[at] <= '9'; ++at) {
        // The limit keeps long digit runs from overflowing and bounds the output for the buffer in
        // `printNumber`.
        number = std::min(number * 10 + (text[at] - '0'), 1000);
    }
    return number;
}

Placeholder readPlaceholder(std::string_view text) {
    Placeholder found;
    size_t at = 1;
    for (; at < text.size() && (text[at] == '0' || text[at] == '-'); ++at) {
        (text[at] == '0' ? found.zeros : found.left) = true;
    }
    found.width = readNumber(text, at);
    // Without digits after the point the precision is 0, as in printf.
    if (at < text.size() && text[at] == '.') found.precision = readNumber(text, ++at);
    while (at < text.size() && (text[at] == 'l' || text[at] == 'h')) ++at;
    if (at >= text.size() || std::string_view("diuxcsf").find(text[at]) == std::string_view::npos) return {};
    found.kind = text[at];
    found.length = at + 1;
    return found;
}

std::string printNumber(const Placeholder& place, const char* kind, auto value) {
    std::string format = "%";
    if (place.left) format += '-';
    if (place.zeros && !place.left) format += '0';
    // Width and precision go in as arguments; a negative precision counts as none given.
    format += "*.*";
    format += kind;
    char text[1400];  // the widest placeholder and the longest double
    int length = std::snprintf(text, sizeof text, format.c_str(), place.width, place.precision, value);
    // `snprintf` returns the length it would have needed, or a negative number on failure, so the
    // result is held within the buffer.
    return {text, static_cast<size_t>(std::clamp<int>(length, 0, sizeof text - 1))};
}

std::string printText(const Placeholder& place, std::string_view value) {
    // Precision and width count bytes here, not letters.
    std::string text(value.substr(0, place.precision < 0 ? value.npos : place.precision));
    const size_t width = place.width;
    if (text.size() < width) text.insert(place.left ? text.size() : 0, width - text.size(), ' ');
    return text;
}

std::string print(const Placeholder& place, const FormatValue& given) {
    const auto& value = given.get();
    const auto* signedValue = std::get_if<long long>(&value);
    const auto* unsignedValue = std::get_if<unsigned long long>(&value);
    const auto* text = std::get_if<std::string_view>(&value);
    if (place.kind == 's') return text ? printText(place, *text) : "";
    if (place.kind == 'f') {
        const auto* real = std::get_if<double>(&value);
        return real ? printNumber(place, "f", *real) : "";
    }
    if (!signedValue && !unsignedValue) return "";
    if (place.kind == 'c') return std::string(1, static_cast<char>(signedValue ? *signedValue : *unsignedValue));
    // A negative number is converted to unsigned: -1 prints as sixteen f.
    if (place.kind == 'x') return printNumber(place, "llx", signedValue ? *signedValue : *unsignedValue);
    // Whether the number is printed with a sign depends on the value, not on the placeholder: a table may have %u
    // for a number below 0.
    return signedValue ? printNumber(place, "lld", *signedValue) : printNumber(place, "llu", *unsignedValue);
}

bool isOne(const FormatValue& given) {
    const auto* signedValue = std::get_if<long long>(&given.get());
    const auto* unsignedValue = std::get_if<unsigned long long>(&given.get());
    return (signedValue && *signedValue == 1) || (unsignedValue && *unsignedValue == 1);
}
bool isNumber(const FormatValue& given) {
    return !std::holds_alternative<std::string_view>(given.get());
}

// Whether a text has Hebrew or Arabic letters, and their like.
bool hasLettersFromRight(std::string_view text) {
    // In UTF-8 these bytes begin the characters from U+0580 to U+07FF and don't occur inside
    // others.
    return std::ranges::any_of(text, [](char byte) {
        const auto first = static_cast<unsigned char>(byte);
        return first >= 0xd6 && first <= 0xdf;
    });
}

struct Words {
    std::string_view one, many;
    size_t length = 0;  // in the format, with the braces; 0 = these are none
};
Words readWords(std::string_view text) {
    const size_t end = text.find('}'), bar = text.find('|');
    // The bar has to stand before the closing brace. "{a|b}" gives "a", "b" and a length of 5.
    if (end == text.npos || bar > end) return {};
    return {text.substr(1, bar - 1), text.substr(bar + 1, end - bar - 1), end + 1};
}

}  // namespace

std::string formatText(std::string_view format, std::initializer_list<FormatValue> values, int before) {
    std::string result;
    auto next = values.begin();
    bool one = before == 1;
    for (size_t at = 0; at < format.size();) {
        const size_t special = std::min(format.find_first_of("%{", at), format.size());
        result += format.substr(at, special - at);
        at = special;
        if (at == format.size()) break;
        if (format[at] == '{') {
            const Words words = readWords(format.substr(at));
            // A brace without a pair of words is copied alone, and reading goes on right behind
            // it.
            result += words.length ? (one ? words.one : words.many) : "{";
            at += std::max<size_t>(words.length, 1);
            continue;
        }
        const Placeholder place = readPlaceholder(format.substr(at));
        if (place.length) {
            if (next != values.end()) {
                // Text leaves the choice as it was, so a name may stand between a number and its
                // words.
                if (isNumber(*next)) one = isOne(*next);
                result += print(place, *next++);
            }
            // Skipped even when the values have run out, so the placeholder itself doesn't show.
            at += place.length;
        } else {
            result += '%';
            at += format.substr(at, 2) == "%%" ? 2 : 1;
        }
    }
    // The first letter decides from where a line is read, and that may be a name's. A sign that isn't seen goes
    // first.
    constexpr std::string_view name = "%s", fromLeft = "\u200e";
    // A format that is nothing but the name keeps the name's own direction. In "%s: %d" with a
    // Hebrew name, the mark makes the line read from the left.
    const bool beginsWithName = format.starts_with(name) && format.size() > name.size();
    if (beginsWithName && hasLettersFromRight(result)) result.insert(0, fromLeft);
    return result;
}

}  // namespace engine
