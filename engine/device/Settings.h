#pragma once

#include <string>
#include <string_view>

namespace engine {

// What the player's device remembers. Keys are free text.
class Settings {
public:
    static Settings& get();

    int getInteger(std::string_view key, int otherwise = 0) const;
    bool getBool(std::string_view key, bool otherwise = false) const;
    std::string getString(std::string_view key, std::string_view otherwise = "") const;
    void setInteger(std::string_view key, int value);
    void setBool(std::string_view key, bool value);
    void setString(std::string_view key, std::string_view value);
    void flush();
    void forget();  // for tests: the file is then read anew

private:
    struct State;
    Settings();
    State& state_;
};

}  // namespace engine
