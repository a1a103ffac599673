#pragma once

#include <string>

namespace engine {

class Scene;

// These open a window with a GL context, or prepare a context without a window. Neither is ever destroyed, because
// leak checks would then complain about the software renderer.
bool openWindow(const std::string& title, const std::string& icon = "", bool mayGrow = false);
void openHidden();  // the context is made when something is drawn for the first time
void pollWindow();  // passes fingers, keys, leaving and coming back on to the game
void drawWindow(Scene* scene);
bool shot(const std::string& path);  // writes what is on the screen to a PNG file

}  // namespace engine
