/*
 * Keeps an optional list of the names that each layout file may be asked for, and answers whether
 * a file or name is in it. Without a list, everything is allowed.
 */
#include "engine/ui/LayoutNames.h"

#include <fstream>
#include <map>
#include <optional>
#include <set>
#include <sstream>

namespace engine::layoutNames {
namespace {

using Names = std::set<std::string, std::less<>>;

// No value means no restriction, while an empty map means that no file is allowed.
std::optional<std::map<std::string, Names, std::less<>>>& files() {
    static auto& files = *new std::optional<std::map<std::string, Names, std::less<>>>;
    return files;
}

// Call this only while a list is set, since it looks into the optional unchecked; both has()
// functions test that first.
const Names* find(std::string_view file) {
    const auto found = files()->find(file.ends_with(".ccbi") ? std::string(file) : std::string(file) + ".ccbi");
    return found == files()->end() ? nullptr : &found->second;
}

}  // namespace

bool readOnly(const std::string& list) {
    std::ifstream lines(list);
    if (!lines) return false;
    // Only a list that could be opened replaces the earlier one.
    files().emplace();
    for (std::string line; std::getline(lines, line);) {
        const size_t colon = line.find(':');
        if (colon == line.npos) continue;
        std::istringstream listed(line.substr(colon + 1));
        // This makes the entry even if no names follow the colon, so the file itself is allowed; a
        // repeated file adds to its names.
        Names& names = (*files())[line.substr(0, colon)];
        for (std::string name; std::getline(listed >> std::ws, name, ',');) names.insert(name);
    }
    return true;
}

void allowAll() {
    files().reset();
}

bool isRestricted() {
    return files().has_value();
}

bool has(std::string_view file) {
    return !files() || find(file);
}

bool has(std::string_view file, std::string_view name) {
    if (!files()) return true;
    const Names* names = find(file);
    return names && names->contains(name);
}

}  // namespace engine::layoutNames
