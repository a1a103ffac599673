#pragma once

#include "engine/draw/Texture.h"
#include "tests/support/HeadlessGame.h"

// Resources of the test's own.
class ResourceFolder : public HeadlessGame {
protected:
    ResourceFolder();
    ~ResourceFolder() override;

    void write(std::string_view name, std::string_view bytes);
    void writePicture(std::string_view name, int width, int height);
    // One line was logged since the last call, or since the test began, with this text in it.
    void expectOneLine(std::string_view text);

private:
    std::vector<std::string> searchPaths_;
};
