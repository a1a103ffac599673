/*
 * Starts the game as a program of its own: reads the options, opens the device, sets up the
 * partner and the host, then runs the application or plays a journey file. The device must be open
 * before the writable path is asked for and the surface is created. Both ways end the network
 * thread last. The exit status is 2 for wrong options and 1 when the device or a journey fails;
 * without a journey it is what `run` returns.
 */
#include <cstdio>
#include <cstring>
#include <filesystem>

#include "Classes/framework/StartGame.h"
#include "engine/device/Application.h"
#include "engine/device/Clock.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/device/Journey.h"
#include "engine/ui/LayoutNames.h"
#include "net/NetworkThread.h"
#include "platform/NativeEntries.h"
#include "platform/host/Host.h"
#include "server/Lesson.h"
#include "server/Partner.h"

namespace {

constexpr auto usage = R"(Usage: ./play [OPTION...]
  --headless        without window and sound
  --journey FILE    plays that file as a player would, then ends; it starts with no data
  --size WxH        the window in pixels (1136x640)
  --data FOLDER     where settings and downloads are kept
  --push UID        as if the player had tapped a push notice about that player
  --names FILE      layouts offer no other names than that list has
  --help            this text
)";

struct Options {
    engine::DeviceOptions device;
    std::string journey, pushUid;
    bool help = false;
};

// False for an option that there isn't, or one without its value.
bool parse(int argc, char** argv, Options& options) {
    for (int i = 1; i < argc; ++i) {
        const std::string_view option = argv[i];
        const char* value = i + 1 < argc ? argv[i + 1] : nullptr;
        // Options without a value are tested first, so they may stand last; anything else in the
        // last place is refused. A value is taken as it is, even if it begins with dashes.
        if (option == "--help" || option == "-h") {
            options.help = true;
        } else if (option == "--headless") {
            options.device.headless = true;
        } else if (!value) {
            return false;
        } else if (option == "--journey") {
            options.journey = argv[++i];
        } else if (option == "--data") {
            options.device.writableFolder = argv[++i];
        } else if (option == "--names") {
            if (!engine::layoutNames::readOnly(argv[++i])) return false;
        } else if (option == "--push") {
            options.pushUid = argv[++i];
        } else if (option == "--size") {
            engine::Size& size = options.device.frameSize;
            // `1136x640` fills both numbers; `1136` fills only one and is refused.
            if (std::sscanf(argv[++i], "%fx%f", &size.width, &size.height) != 2) return false;
        } else {
            return false;
        }
    }
    return true;
}

}  // namespace

int main(int argc, char** argv) {
    namespace fs = std::filesystem;
    Options options;
    // `--help` still counts when a later option is wrong: the usage goes to stdout and the status
    // is 0.
    if (!parse(argc, argv, options) || options.help) {
        std::fputs(usage, options.help ? stdout : stderr);
        return options.help ? 0 : 2;
    }

    // Taken from the running program's own path, so the resources are found from any working
    // directory.
    const fs::path build = fs::canonical("/proc/self/exe").parent_path(), source = build / "../..";
    options.device.resourceFolders = {build / "resources", source / "resources"};
    if (!options.journey.empty() && options.device.writableFolder.empty()) {
        options.device.writableFolder = build / "journey";
        // Only this default folder is emptied; one given with `--data` keeps what it holds.
        fs::remove_all(build / "journey");
    }

    if (!engine::openDevice(options.device)) return 1;
    // A journey comes out the same at any hour: who walks where depends on it.
    if (engine::headless() && !options.journey.empty()) engine::Clock::hold(1'800'000'000'000);
    server::newPlayersLearn = options.journey.empty();
    // It lives until `main` returns, and so outlasts the network thread that is ended below.
    const server::Partner partner(engine::Files::get().writablePath(), engine::headless());
    host::start();
    if (!options.pushUid.empty()) NativeEntries::setFrellJumpUid(options.pushUid);
    engine::surfaceCreated(options.device.frameSize, startGame);
    engine::Application* application = engine::Application::get();
    int result;
    if (options.journey.empty()) {
        result = application->run();
    } else {
        result = application->launch() && engine::Journey::playFile(options.journey) ? 0 : 1;
    }
    GamePlay::EndNetworkThread();
    return result;
}
