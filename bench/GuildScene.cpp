// A guild's scene with the most figures that there can be: 20 who walk, stand and dance, with their names over
// them, around the money tree. A frame with its drawing may cost no more than one of a full town.
#include <array>

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/TimerManager.h"
#include "Classes/framework/layer/SceneLayer.h"
#include "Classes/funcmodules/GuildModule/GuildItemMgr.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "Classes/middle/headMgr/HeadMgr.h"
#include "bench/Drawing.h"
#include "data/ConfigMgr.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "engine/core/Director.h"
#include "engine/core/Layer.h"
#include "engine/device/Device.h"

using namespace engine;

namespace {

// Builds the guild once for both benchmarks: device and config first, then the map, then the
// people. The scene goes to the director only when it is full.
struct FullGuild {
    Ref<Scene> scene = Scene::create();

    FullGuild() {
        openDevice({.headless = true,
                    .writableFolder = BUILD_DIR "/guild-benchmark",
                    .resourceFolders = {BUILD_DIR "/resources", SOURCE_DIR "/resources"}});
        ConfigMgr::GetInstance()->LoadConfig();
        scene->addChild(layers()->getGuildSceneLayer());
        TimerManager::getInstance()->init(scene, true);
        GuildMapMgr::GetInstance()->initMapData({12, 0}, 60, 60);
        fill();
        Director::get().replaceScene(scene);
    }
    // Registers each player with HeadMgr, collects the ids in a member list, and then has the
    // scene make its items from the guild's data.
    static void fill() {
        // Everybody has a look of his own, women and men in turn.
        constexpr std::array outfits{610102, 610205, 610303, 610406, 610501, 610601, 610702,
                                     610806, 610904, 611002, 611106, 611207, 611308, 611408,
                                     611505, 611605, 611704, 611804, 611907, 612001};
        PelkoProtocol::GuildMemberInfo people;
        // The number of people comes from the config, so fill must run after LoadConfig.
        for (int i = 0; i < gameParameter(parameters::guildHallPeople); ++i) {
            // For i = 3 this is player 103 with gender 1 and outfit 610406. There are 20 outfits,
            // so looks would repeat only from the 21st player on, where the remainder starts at 0
            // again.
            PelkoProtocol::PlayerSnapInfo player{.ullUid = static_cast<uint64_t>(100 + i),
                                                 .szRoleName = "Somebody",
                                                 .bGender = static_cast<uint8_t>(i % 2),
                                                 .iAvartarID = outfits[static_cast<size_t>(i) % outfits.size()]};
            HeadMgr::getInstance()->onPlayerSnapInfoResponse(1, &player);
            // The count is also the next free index, so the ids lie without gaps from the front.
            // The list must have room for as many as the parameter says.
            people.memberIdList[people.bMemberCount++] = player.ullUid;
        }
        // The members have to be in the guild's data before InitAllGuildItem sets up the items.
        guildData()->InitOnlineMemberData(people, {});
        guildScene()->InitAllGuildItem();
        // Adds the tree that guildDrawing leaves out of its count of figures.
        guildScene()->SetGuildTreeItem({.iStateEndTime = 72000});
    }
};

FullGuild& guild() {
    // Kept until the program ends and never destroyed, so both benchmarks use the same scene,
    // whichever runs first.
    static auto& made = *new FullGuild;
    return made;
}

}  // namespace

static void guildFrame(benchmark::State& state) {
    guild();
    // Runs 60 frames unmeasured, so that the work of the first ones does not fall into the
    // measured rounds.
    stepFrames(60);
    measure(state, [] { stepFrames(1); });
}
// A fixed number of rounds makes each run cover the same stretch of the scene's time, 1800 frames
// after the first 60.
BENCHMARK(guildFrame)->Unit(benchmark::kMicrosecond)->Iterations(1800);

static void guildDrawing(benchmark::State& state) {
    // Takes the scene directly and draws it without stepping, so the figures stand still between
    // the measured rounds.
    measureDrawing(state, guild().scene);
    const auto* items = layers()->getGuildSceneLayer()->getMapItemLayer();
    // With 20 people and the tree the layer holds 21 items and the counter shows 20. The size
    // becomes a double before the subtraction, so an empty layer would show -1 and not a huge
    // unsigned number.
    state.counters["figures"] = static_cast<double>(items->getArrItem().size()) - 1;  // without the tree
}
BENCHMARK(guildDrawing)->Unit(benchmark::kMicrosecond);
