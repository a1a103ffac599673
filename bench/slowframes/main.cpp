// Plays journeys without a window and lists the frames that take more than 3 ms here, which is a missed frame on a
// weak phone, with the step that was played and where the time went.
//     slowframes JOURNEY...
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <map>
#include <vector>

#include "Classes/framework/app/StartGame.h"
#include "bench/slowframes/Sampler.h"
#include "connection/Socket.h"
#include "engine/core/Director.h"
#include "engine/device/Application.h"
#include "engine/device/Clock.h"
#include "engine/device/Device.h"
#include "engine/device/Journey.h"
#include "engine/draw/RecordingGl.h"
#include "engine/draw/Renderer.h"
#include "platform/host/Host.h"
#include "server/Lesson.h"
#include "server/Partner.h"

using namespace engine;

namespace {

constexpr double limit = 3;  // ms

// Added up for all journeys, in memory that their processes share.
struct Result {
    int frames = 0, slow = 0, failed = 0;
    double worst = 0, quickest = 1e9;  // ms that the known work took
};

// Other programs slow this thread down even while it works. A piece of known work, of the kind that fills a frame,
// tells how much.
double knownWork() {
    double quickest = 1e9;
    for (int i = 0; i < 5; ++i) {
        const double from = sampler::worked();
        std::map<std::string, std::string> things;
        for (int j = 0; j < 600; ++j)
            things["a name as long as a path " + std::to_string(j * 7919 % 1000)] += "some text";
        quickest = std::min(quickest, sampler::worked() - from);
    }
    return quickest;
}

struct Watch {
    Result& result;
    std::string step;
    double start = 0, ofServer = 0;

    void begin() {
        ofServer = 0;
        start = sampler::worked();
        sampler::start();
    }
    void end() {
        sampler::stop();
        double time = sampler::worked() - start - ofServer;
        if (time > limit) time /= slowness();
        ++result.frames;
        result.worst = std::max(result.worst, time);
        if (time > limit) tell(time);
    }
    double slowness() const {
        const double now = knownWork();
        result.quickest = std::min(result.quickest, now);
        return now / result.quickest;
    }
    void tell(double time) {
        ++result.slow;
        std::printf("%6.1f ms  %s\n", time, step.c_str());
        std::vector<std::pair<double, std::string>> places;
        for (const auto& [place, taken] : sampler::seen()) places.emplace_back(taken, place);
        std::ranges::sort(places, std::greater());
        for (size_t i = 0; i < std::min<size_t>(places.size(), 3); ++i) {
            std::printf("    %6.1f  %s\n", places[i].first, places[i].second.c_str());
        }
    }
    // The server lives in this thread. Its work isn't the game's.
    void serve(server::Partner& partner) {
        sampler::pause(true);
        const double from = sampler::worked();
        partner.town.step(Clock::now());
        ofServer += sampler::worked() - from;
        sampler::pause(false);
    }
};

// Plays a journey step by step, so that the step of each frame is known. A wait for an event belongs to the step
// before.
bool play(const std::string& path, Watch& watch) {
    std::ifstream file(path);
    std::string line, steps;
    int number = 0;
    const auto playSteps = [&] { return steps.empty() || Journey::play(std::exchange(steps, {}), watch.step); };
    while (std::getline(file, line)) {
        ++number;
        if (line.empty() || line.starts_with('#') || line.starts_with("shot ")) continue;
        if (!line.starts_with("wait event") && !playSteps()) return false;
        if (line.starts_with("play ")) {
            if (!play(line.substr(5), watch)) return false;
            continue;
        }
        if (steps.empty()) {
            watch.step =
                std::filesystem::path(path).filename().string() + ":" + std::to_string(number) + " " + line;
        }
        steps += line + "\n";
    }
    return playSteps();
}

void playAlone(const std::string& path, Result& result) {
    const std::string folder = "/tmp/slowframes-" + std::to_string(getpid()) + "/";
    openDevice({.headless = true,
                .writableFolder = folder,
                .resourceFolders = {BUILD_DIR "/resources", SOURCE_DIR "/resources"}});
    Clock::hold(1'800'000'000'000);
    server::newPlayersLearn = false;
    server::Partner partner(folder, true);
    Watch watch{result};
    lyndapi_net_share_thread([&] { watch.serve(partner); });
    host::start();
    surfaceCreated({1136, 640}, startGame);
    Renderer::get().setGl(recordingGl());
    glRecord().keepsQuads = false;
    auto& director = Director::get();
    director.pollEvents = [&watch, poll = director.pollEvents] {
        watch.begin();
        poll();
    };
    director.drawScene = [&watch](Scene* scene) {
        if (scene) Renderer::get().drawFrame(scene);
        watch.end();
    };
    const bool played = Application::get()->launch() && play(path, watch);
    result.failed += !played;
    if (!played) std::printf("%s could not be played to its end\n", path.c_str());
    std::fflush(stdout);
    std::filesystem::remove_all(folder);
    _exit(0);
}

}  // namespace

int main(int count, char** arguments) {
    auto& result =
        *new (mmap(nullptr, sizeof(Result), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0)) Result;
    for (int i = 0; i < 500; ++i) result.quickest = std::min(result.quickest, knownWork());
    for (int i = 1; i < count; ++i) {
        const pid_t child = fork();
        if (!child) playAlone(arguments[i], result);
        int status = 0;
        waitpid(child, &status, 0);
        result.failed += status != 0;
    }
    std::printf("%d of %d frames took more than %g ms, the worst %.1f\n", result.slow, result.frames, limit,
                result.worst);
    return result.failed ? 1 : 0;
}
