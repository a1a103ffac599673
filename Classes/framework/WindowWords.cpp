/*
 * Collects named functions that open windows, and lets the journeys' word "open" find and call
 * them.
 */
#include "Classes/framework/WindowWords.h"

#include <map>

#include "engine/device/Journey.h"

namespace {

// A static inside a function is made at its first use, so constants in other files can register in
// any order.
std::map<std::string, WindowWords::Open>& windows() {
    static std::map<std::string, WindowWords::Open> windows;
    return windows;
}

bool open(const std::vector<std::string>& arguments, std::string& whyNot) {
    const std::string first = arguments.empty() ? "" : arguments[0];
    const std::string second = arguments.size() > 1 ? arguments[1] : "";
    // For `a b` this looks up "a b", then "a" with the argument "b".
    auto found = windows().find(first + " " + second);  // a name may have two words
    const bool isWhole = found != windows().end();
    if (!isWhole) found = windows().find(first);
    if (found == windows().end()) {
        whyNot = "the names are: ";
        for (auto& [name, open] : windows()) whyNot += name + ", ";
        return false;
    }
    found->second(isWhole ? "" : second);
    return true;
}

}  // namespace

WindowWords::WindowWords(std::initializer_list<std::pair<std::string, Open>> named) {
    // For a name that is already there, insert keeps the earlier function.
    windows().insert(named.begin(), named.end());
    engine::Journey::addWord("open", open);
}
