#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Plays a text file as a player would, through the whole touch dispatch. Each line is one step: `wait`, `sleep`,
// `tap`, `press`, `hold`, `drag`, `pinch`, `type`, `back`, `away`, `shot`, `play` for another file, `missing` for
// what the game may lack, or `do` for what a feature has registered.
class Journey {
public:
    // Returns whether every step could be done. If not, the log has the line, the reason and the names on the
    // screen. A whole file also fails when the game lacks a picture, a table row or the like that it asked for.
    // With a folder for them, the screen is kept there after each step, as a picture named after it.
    static bool playFile(const std::string& path, const std::string& shots = {});
    static bool play(std::string_view text, std::string_view title = "journey");

    using Word = std::function<bool(const std::vector<std::string>& arguments, std::string& whyNot)>;
    static void addWord(std::string_view name, Word word);
};

}  // namespace engine
