#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Node.h"

namespace engine {

class ScrollView;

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

// The frontmost visible node of that name on the screen; "NAME@2" is the next one. With `inside`, this function
// and the next two search only that node and what it holds.
Node* findNode(std::string_view name, Node* inside = nullptr);
// The frontmost visible button or menu item that calls that selector.
Node* findSelector(std::string_view selector, Node* inside = nullptr);
Node* findText(std::string_view text, Node* inside = nullptr);  // the label with these words
Node* findControl(Point point);     // the button, menu or slider that a finger there would press
ScrollView* findList(Point point);  // the list that a finger there would drag
std::vector<std::string> namesOnScreen();

// Input by fingers and keys. It reaches the game when the next frame starts.
void tap(Node* node);
void tap(Point point);
void fingerDown(int finger, Point point);
void fingerMove(int finger, Point point);
void fingerUp(int finger);
void pressBackKey();
void typeText(std::string_view text);  // character by character

// Writes what is on the screen to a PNG file.
bool shot(const std::string& path);

}  // namespace engine
