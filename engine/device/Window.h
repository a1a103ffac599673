#pragma once

#include <string>

namespace engine {

class Scene;

// The window, or none, with a GL context. Neither is ever destroyed: the software renderer would then be reported
// as leaking.
bool openWindow(const std::string& title);
void openHidden();  // the context is made when something is drawn for the first time
void pollWindow();  // fingers, keys, leaving and coming back
void drawWindow(Scene* scene);

}  // namespace engine
