/*
 * Keeps the settings as texts in a sorted map, backed by one file. The first access loads the
 * file, setters change only the map, and `flush` writes the whole file when something has changed.
 * Integers and bools pass through the string functions, so there is one place that compares and
 * stores. Until `flush` succeeds, a change exists in memory alone.
 */
#include "engine/device/Settings.h"

#include <charconv>
#include <map>
#include <utility>

#include "engine/core/Log.h"
#include "engine/device/Files.h"

namespace engine {
namespace {

// The file has a line for each entry: key, tab, value. Tabs and line ends inside a key or value are escaped.
std::string escaped(std::string_view text) {
    // The backslash is escaped as well. Otherwise a backslash followed by the letter n in a value
    // would come back as a line end.
    std::string result;
    for (char c : text) {
        if (c == '\\') {
            result += "\\\\";
        } else if (c == '\n') {
            result += "\\n";
        } else if (c == '\t') {
            result += "\\t";
        } else {
            result += c;
        }
    }
    return result;
}

std::string unescaped(std::string_view text) {
    std::string result;
    for (size_t i = 0; i < text.size(); ++i) {
        // A backslash at the very end has nothing to escape and is kept. Before a character other
        // than n or t the backslash is dropped, which also turns a doubled one back into one.
        if (text[i] != '\\' || i + 1 == text.size()) {
            result += text[i];
            continue;
        }
        const char c = text[++i];
        result += c == 'n' ? '\n' : c == 't' ? '\t' : c;
    }
    return result;
}

std::string path() {
    return Files::get().writablePath() + "settings";
}

}  // namespace

struct Settings::State {
    std::map<std::string, std::string, std::less<>> values;
    bool loaded = false, changed = false, unwritable = false;

    void load() {
        if (std::exchange(loaded, true)) return;
        const std::string file = path();
        const std::string text = Files::get().read(file).value_or("");
        int broken = 0;
        for (std::string_view rest = text; !rest.empty();) {
            const auto line = rest.substr(0, rest.find('\n'));
            // The last line may lack its line end: for a rest of 3 characters without one, 4 would
            // be too many, and `min` keeps it at 3.
            rest.remove_prefix(std::min(line.size() + 1, rest.size()));
            // The first tab is the separator, since `escaped` leaves none in a key. A line without
            // a tab, even an empty one, counts as broken.
            const auto tab = line.find('\t');
            if (tab == line.npos) {
                ++broken;
            } else {
                values.insert_or_assign(unescaped(line.substr(0, tab)), unescaped(line.substr(tab + 1)));
            }
        }
        if (broken) log("Settings: %d broken lines are left out", broken);
    }
    // Getters and `setString` come through here, so the file is loaded before a value is changed
    // and can't overwrite it later.
    const std::string* find(std::string_view key) {
        load();
        const auto entry = values.find(key);
        return entry == values.end() ? nullptr : &entry->second;
    }
};

Settings::Settings() : state_(*new State) {}

Settings& Settings::get() {
    // Never deleted, so that settings can still be used while other static objects are destroyed
    // at exit.
    static auto& settings = *new Settings;
    return settings;
}

int Settings::getInteger(std::string_view key, int otherwise) const {
    const std::string* value = state_.find(key);
    // Parsing writes to `otherwise` only when it succeeds: "12" gives 12, "abc" or a number too
    // large for an int leaves the default.
    if (value) std::from_chars(value->data(), value->data() + value->size(), otherwise);
    return otherwise;
}

bool Settings::getBool(std::string_view key, bool otherwise) const {
    return getInteger(key, otherwise) != 0;
}

std::string Settings::getString(std::string_view key, std::string_view otherwise) const {
    const std::string* value = state_.find(key);
    return value ? *value : std::string(otherwise);
}

void Settings::setInteger(std::string_view key, int value) {
    setString(key, std::to_string(value));
}

void Settings::setBool(std::string_view key, bool value) {
    setInteger(key, value);
}

void Settings::setString(std::string_view key, std::string_view value) {
    const std::string* old = state_.find(key);
    // Setting the same value again doesn't mark the file as changed, which spares a write.
    if (old && *old == value) return;
    state_.values.insert_or_assign(std::string(key), std::string(value));
    state_.changed = true;
}

void Settings::flush() {
    if (!state_.changed) return;
    std::string text;
    for (auto& [key, value] : state_.values) text += escaped(key) + '\t' + escaped(value) + '\n';
    // When writing fails it is tried again each frame, but logged only once.
    state_.changed = !Files::get().write(path(), text);
    if (state_.changed && !state_.unwritable) log("Settings can't be written");
    state_.unwritable = state_.changed;
}

void Settings::forget() {
    // Changes that were not flushed are lost, and `loaded` is false again.
    state_ = {};
}

}  // namespace engine
