#pragma once

#include <string>
#include <vector>

namespace engine {

struct FontFile {
    std::string path;
    bool isBold;
};

// The scalable fonts of this machine that texts are written with, the most wanted first. Found at the first call.
const std::vector<FontFile>& systemFonts();

}  // namespace engine
