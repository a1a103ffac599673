#pragma once

#include <string>

// What the application's Java side does for the game.

// Stores the picture at a path again as JPEG; -1 keeps its width or height.
void saveAsJpg(const std::string& path, int width, int height);
