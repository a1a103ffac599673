/*
 * Reads indented description files into trees of lines and works out the small language inside
 * their words. A book gathers the outermost lines, keeps definitions apart by name, and gives a
 * line a fingerprint that follows the definitions it mentions. Names with braces unfold into
 * families, whose members carry the values that are later put into texts, first as plain values,
 * then as choices, last as sums. Mistakes are printed and remembered in one flag for the whole
 * program. Read all files before asking for a fingerprint, because fingerprints of definitions are
 * kept and not renewed.
 */
#include "tools/script/Script.h"

#include <algorithm>
#include <atomic>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <optional>

namespace {

// Atomic, because workers in makeChanged complain too. Nothing resets it, so one complaint marks
// the whole run.
std::atomic<bool> anyComplaint = false;

bool isNameLetter(char c) {
    return std::isalnum(static_cast<unsigned char>(c)) || c == '_';
}

// Quotes may stand in the middle of a word: key="a b" is the one word key=a b. An open quote runs
// to the end of the line.
std::vector<std::string> wordsOf(std::string_view text) {
    std::vector<std::string> words;
    std::string word;
    bool quoted = false, open = false;
    for (size_t i = 0; i < text.size(); ++i) {
        char c = text[i];
        if (c == '"') {
            quoted = !quoted;
            // Set even when nothing follows, so that "" gives an empty word instead of none.
            open = true;
        } else if (!quoted && (c == ' ' || c == '\t' || c == '\r')) {
            if (open) words.push_back(std::move(word));
            word.clear();
            open = false;
        } else if (!quoted && !open && c == '#' && (i + 1 == text.size() || text[i + 1] == ' ')) {
            break;  // a comment; "#ffcc00" is a colour
        } else {
            word += c;
            open = true;
        }
    }
    if (open) words.push_back(std::move(word));
    return words;
}

// There is at least one piece, an empty one for empty text. fill relies on this when it divides by
// their number.
std::vector<std::string> split(std::string_view text, char separator) {
    std::vector<std::string> pieces(1);
    for (char c : text) {
        if (c == separator) {
            pieces.emplace_back();
        } else {
            pieces.back() += c;
        }
    }
    return pieces;
}

std::vector<std::string> choicesOf(std::string_view brace) {
    size_t dots = brace.find("..");
    if (dots == std::string_view::npos) return split(brace, ',');
    std::vector<std::string> numbers;
    long first = std::atol(std::string(brace.substr(0, dots)).c_str());
    long last = std::atol(std::string(brace.substr(dots + 2)).c_str());
    // `dots` is also the length of the first number and sets the width: 8..10 gives 8, 9, 10, but
    // 08..10 gives 08, 09, 10. When the last is below the first there are no choices, and familyOf
    // returns no members.
    for (long number = first; number <= last; ++number) {
        std::string text = std::to_string(number);
        numbers.push_back(std::string(dots - std::min(dots, text.size()), '0') +
                          text);  // {01..12} keeps its zeros
    }
    return numbers;
}

// + - * / and brackets, with sin and cos of degrees, floor, abs, min, max, mod and any.
class Sum {
public:
    explicit Sum(std::string_view text) : rest_(text) {}
    // Anything left over makes the whole text no sum, and fill then keeps it with its brackets, as
    // in "(see below)".
    std::optional<double> value() {
        double result = sum();
        skipBlanks();
        return wrong_ || !rest_.empty() ? std::nullopt : std::optional(result);
    }

private:
    void skipBlanks() {
        while (!rest_.empty() && rest_[0] == ' ') rest_.remove_prefix(1);
    }
    bool take(char c) {
        skipBlanks();
        if (rest_.empty() || rest_[0] != c) return false;
        rest_.remove_prefix(1);
        return true;
    }
    // Products are taken whole before they are added, so 2+3*4 is 2+12. The loop works from the
    // left: 10-4-3 gives 3.
    double sum() {
        double result = product();
        while (true) {
            if (take('+')) {
                result += product();
            } else if (take('-')) {
                result -= product();
            } else {
                return result;
            }
        }
    }
    double product() {
        double result = single();
        while (true) {
            if (take('*')) {
                result *= single();
            } else if (take('/')) {
                result /= single();
            } else {
                return result;
            }
        }
    }
    double single() {
        // take has also skipped the blanks, which the look at the first letter below relies on.
        if (take('-')) return -single();
        if (take('(')) {
            double result = sum();
            wrong_ |= !take(')');
            return result;
        }
        if (!rest_.empty() && std::isalpha(static_cast<unsigned char>(rest_[0]))) return function();
        // No digits here, as in "()" or "2+", means that a number is missing.
        std::string text(rest_.substr(0, rest_.find_first_not_of("0123456789.")));
        wrong_ |= text.empty();
        rest_.remove_prefix(text.size());
        return std::atof(text.c_str());
    }
    double function() {
        size_t length = 0;
        while (length < rest_.size() && isNameLetter(rest_[length])) ++length;
        std::string_view name = rest_.substr(0, length);
        rest_.remove_prefix(length);
        wrong_ |= !take('(');
        // The second number may be left out and is then 0, so max(x) gives x or 0, whichever is
        // greater.
        double x = sum(), y = take(',') ? sum() : 0;
        wrong_ |= !take(')');
        if (name == "sin") return std::sin(x * M_PI / 180);
        if (name == "cos") return std::cos(x * M_PI / 180);
        if (name == "floor") return std::floor(x);
        if (name == "abs") return std::abs(x);
        if (name == "min") return std::min(x, y);
        if (name == "max") return std::max(x, y);
        // Takes the sign of y, unlike fmod: mod(-1, 12) is -1 + 12 = 11, which suits going round
        // in a circle.
        if (name == "mod") return y == 0 ? 0 : x - y * std::floor(x / y);
        // From 0 to 1, always the same for the same numbers.
        if (name == "any") return (hashOf(std::to_string(x * 7919 + y)) >> 20 & 0xFFFF) / 65536.0;
        wrong_ = true;
        return 0;
    }

    std::string_view rest_;
    bool wrong_ = false;
};

// The longest run of name letters counts, and _ is one of them: $1_x looks for "1_x", so ${1}_x is
// needed to get $1. An unknown name stays as it was written. A `$` inside a value put in is not
// looked at again.
std::string putInValues(std::string_view text, const Values& values) {
    std::string filled;
    for (size_t i = 0; i < text.size(); ++i) {
        if (text[i] != '$') {
            filled += text[i];
            continue;
        }
        bool braced = i + 1 < text.size() && text[i + 1] == '{';
        size_t start = i + 1 + braced, end = start;
        while (end < text.size() && isNameLetter(text[end])) ++end;
        auto found = values.find(text.substr(start, end - start));
        if (found == values.end()) {
            filled += '$';
            continue;
        }
        filled += found->second;
        // The loop adds one more. With braces `end` is at the closing one, which is to be skipped;
        // without them it is already the first letter after the name.
        i = end - !braced;
    }
    return filled;
}

// Replaces each outermost open...close by what `change` makes of its inside; null leaves it as it is.
template <class Change>
std::string replaceBrackets(std::string_view text, char open, char close, Change change) {
    std::string result;
    size_t i = 0;
    while (i < text.size()) {
        if (text[i] != open) {
            result += text[i++];
            continue;
        }
        int depth = 0;
        size_t end = i;
        while (end < text.size()) {
            // Counting depth finds the partner of the first bracket: in "(1+(2))" it is the last
            // one, and the inner pair goes to `change` as text.
            depth += text[end] == open;
            depth -= text[end] == close;
            if (depth == 0) break;
            ++end;
        }
        auto changed = end < text.size() ? change(text.substr(i + 1, end - i - 1)) : std::nullopt;
        // Without a partner `end` is the size of the text, so substr is cut to the rest, which
        // goes through unchanged.
        result += changed ? *changed : std::string(text.substr(i, end + 1 - i));
        i = end + 1;
    }
    return result;
}

}  // namespace

std::vector<Member> familyOf(std::string_view name, const Values& outer) {
    // Starts from one nameless member. A brace replaces the list by one with every choice added to
    // every member: a_{1..3}_{x,y} has 3 members after the first brace and 6 after the second,
    // where a_2_y holds $1=2, $2=y and $n=1.
    std::vector<Member> members{{"", outer}};
    int next = 1;
    while (outer.contains(std::to_string(next))) ++next;
    while (!name.empty()) {
        size_t open = name.find('{'), close = name.find('}', open);
        // Without a complete pair of braces the rest is plain text and ends the name.
        if (close == std::string_view::npos) open = name.size();
        for (Member& member : members) member.name += name.substr(0, open);
        if (open == name.size()) break;
        std::vector<Member> more;
        for (const Member& member : members) {
            const auto choices = choicesOf(name.substr(open + 1, close - open - 1));
            for (size_t i = 0; i < choices.size(); ++i) {
                more.push_back({member.name + choices[i], member.values});
                more.back().values[std::to_string(next)] = choices[i];
                // emplace keeps an n that is already there, from the first brace or from `outer`.
                more.back().values.emplace("n", std::to_string(i));
            }
        }
        members = std::move(more);
        name.remove_prefix(close + 1);
        ++next;
    }
    return members;
}

std::string fill(std::string_view text, const Values& values) {
    if (text.find_first_of("$[(") == std::string_view::npos) return std::string(text);
    // The order matters: values may contain choices and sums, and a choice may stand within a sum.
    // With $n=1, (3*[1|2]) becomes (3*2) and then 6.
    std::string filled = putInValues(text, values);
    filled = replaceBrackets(filled, '[', ']', [&](std::string_view inside) -> std::optional<std::string> {
        auto choices = split(inside, '|');
        auto n = values.find("n");
        // Counts round when there are fewer choices than members: $n=4 among three takes 4 % 3 =
        // 1, the second. Without $n it is the first.
        return choices[n == values.end() ? 0 : std::strtoul(n->second.c_str(), nullptr, 10) % choices.size()];
    });
    return replaceBrackets(filled, '(', ')', [](std::string_view inside) -> std::optional<std::string> {
        auto value = Sum(inside).value();
        if (!value) return std::nullopt;
        char number[32];
        // Four decimals hide the dust of floating point: sin(180) prints 0 and not 1.2e-16, 1/3
        // prints 0.3333.
        std::snprintf(number, sizeof number, "%.9g", std::round(*value * 10000) / 10000);
        return number;
    });
}

Values optionsOf(const Line& line, size_t firstWord, const Values& values) {
    Values options;
    for (size_t i = firstWord; i < line.words.size(); ++i) {
        size_t equals = line.words[i].find('=');
        if (equals == std::string::npos) break;
        // Cut at the first equals sign, so a value may contain more of them. A key given twice
        // keeps its last value.
        options[line.words[i].substr(0, equals)] = fill(line.words[i].substr(equals + 1), values);
    }
    return options;
}

double numberIn(const Values& values, std::string_view name, double otherwise) {
    auto found = values.find(name);
    // `otherwise` stands in for a missing name, not for text without a number, which atof turns
    // into 0.
    return found == values.end() ? otherwise : std::atof(found->second.c_str());
}

bool Book::read(const std::string& folder, const std::string& ending) {
    std::vector<std::string> files;
    std::error_code error;
    // With the error code a missing folder gives no entries instead of an exception, and read
    // returns false.
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder, error)) {
        if (entry.path().extension() == ending) files.push_back(entry.path().string());
    }
    // The order of a directory is unspecified. Sorting fixes the order of the lines and which of
    // two equal definitions comes first and wins.
    std::sort(files.begin(), files.end());
    for (const std::string& file : files) readFile(file);
    return !files.empty();
}

void Book::readFile(const std::string& path) {
    std::ifstream file(path);
    std::string text;
    Line all;
    // Indents are at least 0, so the entry with -1 is never popped and there is always a parent.
    std::vector<std::pair<int, Line*>> open{{-1, &all}};  // the lines that the next one may stand inside of
    for (int number = 1; std::getline(file, text); ++number) {
        Line line{wordsOf(text), {}, path + ":" + std::to_string(number)};
        if (line.words.empty()) continue;
        int indent = static_cast<int>(text.find_first_not_of(" \t"));
        while (open.back().first >= indent) open.pop_back();
        // push_back may move the earlier siblings in memory. That harms no pointer in `open`,
        // since they stand at least as far in and were popped just above.
        auto& siblings = open.back().second->inside;
        siblings.push_back(std::move(line));
        open.emplace_back(indent, &siblings.back());
    }
    for (Line& line : all.inside) {
        if (line.words[0] != "define") {
            lines_.push_back(std::move(line));
        } else if (line.words.size() < 2) {
            complain(line.place, "define needs a name");
        } else if (std::string name = line.words[1]; !definitions_.emplace(name, std::move(line)).second) {
            // The line may have been moved from even when emplace refuses it, hence the copied
            // name and the path without a line number.
            complain(path, name + " is defined twice");
        }
    }
}

const Line* Book::definition(std::string_view name) const {
    auto found = definitions_.find(name);
    return found == definitions_.end() ? nullptr : &found->second;
}

// Works on words and nesting, not on the raw text or the place, so a changed comment or a line
// moved within the file does not cause new work.
uint64_t Book::fingerprint(const Line& line) const {
    uint64_t hash = hashOf("line");
    for (const std::string& word : line.words) {
        hash = hashOf(word, hash);
        // A definition may also be named in an option or among choices: sign=[apple|bread].
        for (size_t start = 0, end; start < word.size(); start = end + 1) {
            end = start;
            while (end < word.size() && (isNameLetter(word[end]) || word[end] == '-')) ++end;
            const std::string_view name = std::string_view(word).substr(start, end - start);
            // Words that define nothing give 0 here and leave the hash alone; their text is
            // already in it.
            hash ^= fingerprintOfWord(name) * 31;
            // hair-$style may be any of those that begin so.
            if (!name.ends_with('-') || end == word.size() || word[end] != '$') continue;
            for (auto each = definitions_.lower_bound(name);
                 each != definitions_.end() && each->first.starts_with(name); ++each)
                hash = hash * 1099511628211u + fingerprintOfWord(each->first);
        }
    }
    for (const Line& inner : line.inside) hash = hash * 1099511628211u + fingerprint(inner);
    return hash;
}

uint64_t Book::fingerprintOfWord(std::string_view word) const {
    const Line* definition = this->definition(word);
    if (!definition) return 0;
    auto known = fingerprints_.find(word);
    if (known != fingerprints_.end()) return known->second;
    // The kept results are not guarded by a lock, so fingerprints must be taken on one thread.
    fingerprints_.emplace(word, 1);  // so that a definition that leads to itself comes to an end
    return fingerprints_[std::string(word)] = fingerprint(*definition);
}

// FNV-1a, where overflow simply wraps. A result can serve as the start of the next text, which
// chains several into one number.
uint64_t hashOf(std::string_view text, uint64_t start) {
    uint64_t hash = start;
    for (unsigned char c : text) hash = (hash ^ c) * 1099511628211u;
    return (hash ^ 255) * 1099511628211u;  // so that "a" "b" differs from "ab"
}

void complain(const std::string& place, const std::string& what) {
    anyComplaint = true;
    std::fprintf(stderr, "%s: %s\n", place.c_str(), what.c_str());
}

bool complained() {
    return anyComplaint;
}
