/*
 * Turns the command line into settings, opens the device on a chosen data folder, and runs the
 * game until the player or a journey ends it. Parsing stops at the first wrong option, and nothing
 * is opened or deleted before the options have passed. The folder and the frame size are settled
 * inside the device options, so these steps come before the device opens. The exit code is 0 for
 * success, 1 when the device or a journey fails, and 2 for wrong options, an unusable data folder
 * or an exception.
 */
#include <cmath>
#include <cstdio>
#include <filesystem>

#include "Classes/framework/app/StartGame.h"
#include "engine/device/Application.h"
#include "engine/device/Clock.h"
#include "engine/device/Device.h"
#include "engine/device/Journey.h"
#include "engine/device/View.h"
#include "engine/ui/LayoutNames.h"
#include "net/NetworkThread.h"
#include "platform/NativeEntries.h"
#include "platform/host/DataFolder.h"
#include "platform/host/Host.h"
#include "server/Lesson.h"
#include "server/Partner.h"

namespace {

// Goes to printf as a format: the single %s takes the player's folder, and a literal percent sign
// added here would have to be doubled.
constexpr auto usage = R"(Usage: ./play [OPTION...]
  --journey FILE    plays that file as a player would, then ends; without --data it begins anew
  --shots FOLDER    keeps the screen there after each step of the journey
  --headless        without window and sound; for a journey
  --size WxH        the size of the window (1136x640, on a large screen twice that)
  --data FOLDER     where your town is kept
  --push UID        as if the player had tapped a push notice about that player
  --names FILE      layouts offer no other names than that list has
  --help            this text

Your town is kept in %s
To begin anew, close the game and delete that folder, or choose an empty one with --data.
)";

struct Options {
    engine::DeviceOptions device;
    // Empty means that the option was not given; `parse` refuses empty values, so the two cannot
    // be confused.
    std::string journey, shots, pushUid;
    bool help = false;
    std::string problem;  // what is wrong with them
};

bool readSize(const char* text, engine::Size& size) {
    constexpr float least = 100, most = 10000;
    char rest;
    // The extra %c catches anything behind the height: "1136x640" fills two fields and passes,
    // "1136x640px" fills three and is refused.
    return std::sscanf(text, "%fx%f%c", &size.width, &size.height, &rest) == 2 &&
           std::min(size.width, size.height) >= least && std::max(size.width, size.height) <= most;
}

// On any other shape windows would be wider than the screen.
bool hasRoomForWindows(engine::Size size) {
    // Allows for sizes rounded to whole pixels: 1000x667 is 1.4993, a little under 3:2, and still
    // passes. 1024x768 passes as 4:3, while 1280x1024, at 1.25, does not.
    constexpr float tolerance = 0.004f;
    const float ratio = size.width / size.height;
    return ratio > 1.5f - tolerance || std::abs(ratio - 4 / 3.f) < tolerance;
}

Options parse(int argc, char** argv) {
    Options options;
    for (int i = 1; i < argc; ++i) {
        const std::string option = argv[i];
        // Options that just store a text share one path below; null means that the option is
        // handled by its own branch or is unknown.
        std::string* const value = option == "--journey" ? &options.journey
                                   : option == "--shots" ? &options.shots
                                   : option == "--data"  ? &options.device.writableFolder
                                   : option == "--push"  ? &options.pushUid
                                                         : nullptr;
        if (option == "--help" || option == "-h") {
            options.help = true;
        } else if (option == "--headless") {
            options.device.headless = true;
        } else if (option == "--names") {
            // The list takes effect here, during parsing. The test for a next argument comes
            // first, so `++i` never steps past the end.
            const bool isList = i + 1 < argc && engine::layoutNames::readOnly(argv[++i]);
            if (!isList) options.problem = "--names takes a list of names, as in tests/layout/given.txt.";
        } else if (option == "--size") {
            const bool isSize = i + 1 < argc && readSize(argv[++i], options.device.frameSize);
            if (!isSize) {
                options.problem = "--size takes width and height, as in --size 1136x640.";
            } else if (!hasRoomForWindows(options.device.frameSize)) {
                options.problem = "The game needs a screen of 4:3, or one of 3:2 or wider.";
            }
        } else if (!value) {
            options.problem = "There is no option " + option + ".";
        } else if (i + 1 == argc || !*argv[i + 1]) {
            options.problem = option + " needs a value.";
        } else {
            *value = argv[++i];
        }
        if (!options.problem.empty()) return options;
    }
    // Checked after the loop because the options may come in any order, with --journey behind
    // --headless.
    if (options.device.headless && options.journey.empty() && !options.help) {
        options.problem = "--headless alone would wait for nothing: add a --journey.";
    }
    return options;
}

int complain(const std::string& problem) {
    std::fprintf(stderr, "%s\n", problem.c_str());
    return 2;
}

}  // namespace

int main(int argc, char** argv) try {
    namespace fs = std::filesystem;
    Options options = parse(argc, argv);
    if (!options.problem.empty()) return complain(options.problem + " ./play --help lists the options.");
    // printf returns a negative number on failure, so the comparison gives exit code 0 when the
    // text was printed and 1 when not.
    if (options.help) return std::printf(usage, engine::userFolder().c_str()) < 0;

    // On Linux this link leads to the running program, so the resources are found whatever the
    // working directory is.
    const fs::path build = fs::canonical("/proc/self/exe").parent_path();
    options.device.resourceFolders = {build / "resources", fs::canonical(SOURCE_DIR "/resources")};
    // Must be worked out before `folder` is filled in below, since that is a reference to the same
    // field and would no longer be empty.
    const bool hasJourney = !options.journey.empty(),
               beginsAnew = hasJourney && options.device.writableFolder.empty();
    std::string& folder = options.device.writableFolder;
    if (folder.empty()) folder = hasJourney ? (build / "journey").string() : engine::userFolder();
    const host::DataFolder data(folder, options.device.resourceFolders);
    if (!data.problem().empty()) return complain(data.problem());
    // Only the journey's own folder beside the program is emptied. A folder named with --data
    // keeps its town, and the journey goes on from there.
    if (beginsAnew) data.clear();
    // Without --size a journey gets a fixed frame, so that its course and its shots do not depend
    // on the screen.
    if (hasJourney && options.device.frameSize == engine::Size()) options.device.frameSize = {1136, 640};
    folder = data.path();

    if (!engine::openDevice(options.device)) return 1;
    server::newPlayersLearn = !hasJourney;
    const server::Partner partner(data.path(), engine::headless());
    // Who walks where depends on the hour. So the clock begins at a fixed time, and a
    // journey goes the same way each time. Where another one has played before, it goes on.
    constexpr int64_t morning = 1'800'000'000'000;
    if (engine::headless()) engine::Clock::hold(partner.town.lastSaved() ? partner.town.lastSaved() : morning);
    host::start();
    if (!options.pushUid.empty()) NativeEntries::setFrellJumpUid(options.pushUid);
    engine::surfaceCreated(engine::View::get().frameSize(), startGame);
    engine::Application* application = engine::Application::get();
    int result;
    if (hasJourney) {
        // The journey is played only if the launch succeeded; a failure of either gives 1.
        result = application->launch() && engine::Journey::playFile(options.journey, options.shots) ? 0 : 1;
    } else {
        result = application->run();
    }
    // Both branches come through here instead of returning themselves, so the network thread is
    // ended before `partner` and `data` are destroyed.
    GamePlay::EndNetworkThread();
    return result;
} catch (const std::exception& problem) {
    return complain(problem.what());
}
