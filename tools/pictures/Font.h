#pragma once

#include <string>

#include "tools/script/Script.h"

// Writes a bitmap font: PATH.fnt, which tells each character's place, and PATH.png. The lines inside are pictures
// that take the place of a letter.
bool writeFont(const Book& book, const Line& line, const Values& values, const std::string& path);
