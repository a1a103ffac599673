#include "tests/draw/ResourceFolder.h"

#include <filesystem>

#include "engine/core/Director.h"
#include "engine/core/Log.h"
#include "engine/device/Files.h"
#include "engine/draw/Frames.h"

using namespace engine;

namespace {

std::string logged;

}  // namespace

ResourceFolder::ResourceFolder() : folder(testing::TempDir() + "draw" + std::to_string(getpid()) + "/") {
    std::filesystem::create_directories(folder);
    Files::get().setSearchPaths({folder});
    Files::get().setWritablePath(folder);
    logged.clear();
    setLogListener([](LogKind, std::string_view text) { logged += text; });
}

ResourceFolder::~ResourceFolder() {
    setLogListener(nullptr);
    AnimationCache::get().removeAll();
    FrameCache::get().removeAll();
    TextureCache::get().removeAll();
    std::filesystem::remove_all(folder);
}

void ResourceFolder::write(std::string_view name, std::string_view bytes) {
    const std::string path = folder + std::string(name);
    std::filesystem::create_directories(std::filesystem::path(path).parent_path());
    ASSERT_TRUE(Files::get().write(path, bytes));
}

void ResourceFolder::writePicture(std::string_view name, int width, int height) {
    write(name, "");
    ASSERT_TRUE(Image::blank(width, height).save(folder + std::string(name)));
}

void ResourceFolder::expectOneLine(std::string_view text) {
    EXPECT_EQ(std::count(logged.begin(), logged.end(), '\n'), 1) << logged;
    EXPECT_NE(logged.find(text), logged.npos) << logged;
    logged.clear();
}

void ResourceFolder::frames(int count) {
    while (count-- > 0) Director::get().frame(1.f / 30);
}
