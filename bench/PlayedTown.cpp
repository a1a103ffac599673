// The game as it is played, against the town server: a full town with its HUD, its chat and its walkers. A frame
// may take 0.3 ms of the main thread without drawing. Only what happens may allocate: a line that comes in, a
// walker who turns another way. So nearly all frames have to be still.
#include <filesystem>

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/app/AssistTouchLayer.h"
#include "Classes/framework/app/StartGame.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "bench/Drawing.h"
#include "connection/Socket.h"
#include "engine/device/Application.h"
#include "engine/device/Clock.h"
#include "engine/device/Device.h"
#include "engine/device/Journey.h"
#include "platform/host/Host.h"
#include "server/Lesson.h"
#include "server/Partner.h"
#include "server/Town.h"

using namespace engine;

namespace {

// Streets, and between them houses, gardens, works and growing fields, until the town has its 500 buildings.
void fillTown(server::Call& call) {
    constexpr uint32_t street = 540001, wheatField = 560001, wheat = 520001;
    constexpr uint32_t others[] = {540101, wheatField, 530002, 540301, wheatField, 540201, 561001, 540110};
    constexpr int side = 50, first = 40, last = 130, blockDepth = 6, hours = 36000;
    server::Town town(call);
    town.map().wMapLength = town.map().wMapWidth = side;
    server::Ground ground(town.map());
    size_t next = 0;
    for (int place = 0; place < (last - first) * (last - first); ++place) {
        const int x = first + place % (last - first), y = first + place / (last - first);
        PelkoProtocol::OneBuildingInfo building{
            .dwID = y % blockDepth ? others[next] : street, .bState = PelkoProtocol::STATE_STANDING, .wLevel = 1};
        building.stPos.wXPos = static_cast<uint16_t>(x);
        building.stPos.wYPos = static_cast<uint16_t>(y);
        const server::Area area = server::areaOf(building);
        if (!ground.isOwned(area) || !ground.isFree(area)) continue;
        auto* const added = town.add(building);
        if (!added) return;
        ground.take(area);
        next = (next + 1) % std::size(others);
        if (building.dwID != wheatField) continue;
        added->dwAttachID = wheat;
        town.work(*added, PelkoProtocol::STATE_FIELD_GROWING, hours);
    }
}

struct PlayedTown {
    const std::string folder = BUILD_DIR "/play-benchmark/";
    const bool isOpen = (std::filesystem::remove_all(folder),
                         openDevice({.headless = true,
                                     .writableFolder = folder,
                                     .resourceFolders = {BUILD_DIR "/resources", SOURCE_DIR "/resources"}}));
    server::Partner partner{folder, true};
    benchmark::State* measured = nullptr;

    PlayedTown() {
        server::newPlayersLearn = false;
        host::start();
        surfaceCreated({1136, 640}, startGame);
        Application::get()->launch();
        play("wait node btnLumo\npress pressAgree\nsleep 0.5\nplay \"" SOURCE_DIR
             "/tests/journeys/firstTown.journey\"\n"
             "do daily done\ndo set level 30\nwait node rewardLayer\nsleep 1\npress pressClose\nsleep 1\n"
             "press pressChat\nsleep 1\npress pressClose\nsleep 1");
        partner.town.change(fillTown);
        // The town was filled on the server. The player sees that when he comes home, so he visits a friend and
        // returns.
        play(
            "do open visit 2001\nwait event loadMapItemComplete\nsleep 3\n"
            "press pressHome\nwait event loadMapItemComplete\nsleep 10");
        layers()->getAssistTouchLayer()->setLock(true);  // or the HUD would hide after a while
        lyndapi_net_share_thread([this] { serve(); });
    }
    static void play(const char* steps) {
        if (!Journey::play(steps)) std::abort();
    }
    // The server works in the same thread, but isn't measured.
    void serve() {
        const int before = allocations;
        if (measured) measured->PauseTiming();
        partner.town.step(Clock::now());
        if (measured) measured->ResumeTiming();
        allocations = before;
    }
};

PlayedTown& town() {
    static auto& made = *new PlayedTown;
    return made;
}

}  // namespace

static void playedFrame(benchmark::State& state) {
    PlayedTown& played = town();
    int still = 0;
    played.measured = &state;
    measure(state, [&still] {
        const int before = allocations;
        stepFrames(1);
        still += allocations == before;
    });
    played.measured = nullptr;
    state.counters["still frames"] = 1.0 * still / static_cast<double>(state.iterations());
    state.counters["buildings"] = static_cast<double>(townItems()->getAllMapItemInMap().size());
}
BENCHMARK(playedFrame)->Unit(benchmark::kMicrosecond)->Iterations(3600);

static void playedDrawing(benchmark::State& state) {
    town();
    measureDrawing(state, Director::get().runningScene());
}
BENCHMARK(playedDrawing)->Unit(benchmark::kMicrosecond);
