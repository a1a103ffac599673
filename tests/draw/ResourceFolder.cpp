/*
 * Makes the test's folder the only place to look for resources while a test lives, and leaves
 * empty caches and the old search paths behind.
 */
#include "tests/draw/ResourceFolder.h"

#include <filesystem>

#include "engine/device/Files.h"
#include "engine/draw/Frames.h"

using namespace engine;

ResourceFolder::ResourceFolder() : searchPaths_(Files::get().searchPaths()) {
    Files::get().setSearchPaths({folder});
}

ResourceFolder::~ResourceFolder() {
    // Goes from the holders to what they hold: animations, then frames, then textures.
    AnimationCache::get().removeAll();
    FrameCache::get().removeAll();
    TextureCache::get().removeAll();
    Files::get().setSearchPaths(searchPaths_);
}

void ResourceFolder::write(std::string_view name, std::string_view bytes) {
    const std::string path = folder + std::string(name);
    std::filesystem::create_directories(std::filesystem::path(path).parent_path());
    ASSERT_TRUE(Files::get().write(path, bytes));
}

void ResourceFolder::writePicture(std::string_view name, int width, int height) {
    // Makes the parent folders; the picture then replaces the file.
    write(name, "");
    ASSERT_TRUE(Image::blank(width, height).save(folder + std::string(name)));
}

void ResourceFolder::expectOneLine(std::string_view text) {
    const std::string lines = logs();
    EXPECT_EQ(std::count(lines.begin(), lines.end(), '\n'), 1) << lines;
    EXPECT_NE(lines.find(text), lines.npos) << lines;
    // Forgetting makes the next call count from here.
    forgetLogs();
}
