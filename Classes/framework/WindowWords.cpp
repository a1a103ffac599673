#include "Classes/framework/WindowWords.h"

#include <map>

#include "engine/device/Journey.h"

namespace {

std::map<std::string, WindowWords::Open>& windows() {
    static std::map<std::string, WindowWords::Open> windows;
    return windows;
}

bool open(const std::vector<std::string>& arguments, std::string& whyNot) {
    const auto found = windows().find(arguments.empty() ? "" : arguments[0]);
    if (found == windows().end()) {
        whyNot = "the names are:";
        for (auto& [name, open] : windows()) whyNot += " " + name;
        return false;
    }
    found->second(arguments.size() > 1 ? arguments[1] : "");
    return true;
}

}  // namespace

WindowWords::WindowWords(std::initializer_list<std::pair<std::string, Open>> named) {
    windows().insert(named.begin(), named.end());
    engine::Journey::addWord("open", open);
}
