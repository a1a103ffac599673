#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>

#include "Folders.h"
#include "engine/device/Device.h"
#include "platform/host/Host.h"

namespace {

// Every test program runs on the headless device and writes into a folder of its own.
class Device : public testing::Environment {
public:
    void SetUp() override {
        char name[] = "/tmp/game-XXXXXX";
        folder = mkdtemp(name);
        ASSERT_TRUE(engine::openDevice({.headless = true,
                                        .writableFolder = folder,
                                        .resourceFolders = {BUILD_DIR "/resources", SOURCE_DIR "/resources"}}));
        host::start();
    }
    void TearDown() override { std::filesystem::remove_all(folder); }

private:
    std::string folder;
};

}  // namespace

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    testing::AddGlobalTestEnvironment(new Device);
    return RUN_ALL_TESTS();
}
