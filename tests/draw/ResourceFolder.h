#pragma once

#include <gtest/gtest.h>

#include <string>
#include <string_view>

#include "engine/draw/Texture.h"

// A folder of resources of the test's own, empty at its start, and what was logged.
class ResourceFolder : public testing::Test {
protected:
    ResourceFolder();
    ~ResourceFolder() override;

    void write(std::string_view name, std::string_view bytes);
    void writePicture(std::string_view name, int width, int height);
    // One log line since the last call, or since the test began, and this text in it.
    void expectOneLine(std::string_view text);
    // Frames pass in which what nobody holds goes.
    void frames(int count);

    std::string folder;  // ends with "/"
};
