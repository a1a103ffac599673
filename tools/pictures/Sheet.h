#pragma once

#include <string>
#include <vector>

#include "tools/pictures/Surface.h"

// Gives each box a place in rows, with room between them. Returns the size of the whole.
Box arrange(std::vector<Box>& boxes);

struct Frame {
    std::string name;
    Surface picture;
};

// Writes the frames into one PNG and the property list that names their places, PATH.png and PATH.plist.
bool writeSheet(const std::string& path, const std::vector<Frame>& frames);

struct Animation {
    std::string name;
    std::vector<std::string> frames;
    double delay = 0.1;
    int loops = 1;
    bool restore = false;
};

bool writeAnimations(const std::string& path, const std::string& sheet, const std::vector<Animation>& animations);
