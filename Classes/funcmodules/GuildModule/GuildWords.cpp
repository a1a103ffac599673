#include "Classes/framework/LayerManager.h"
#include "Classes/framework/WindowWords.h"
#include "Classes/framework/layer/SceneLayer.h"
#include "Classes/framework/touchstate/MapTouchState.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/GuildModule/GuildSailMgr.h"
#include "Classes/funcmodules/MapItemModule/image/GuildPeopleItemImage.h"
#include "engine/core/Director.h"

// Journeys open any window about guilds: `do open guild members`. Without a name it is their home, and `scene`
// enters the player's own, or any open one when he has none.

namespace {

void enterScene() {
    const uint64_t own = guildData()->myGuildId();
    own ? guilds()->SendEnterGuildCSReq(own, 0) : guilds()->SendLookReq();
}

// The menu of the member who can dance with the player. She walks about, and may be behind a button: the map
// brings her to the middle, as far as it goes.
void choosePartner() {
    SceneLayer* const scene = layers()->getGuildSceneLayer();
    for (LayerItem* item : scene->getMapItemLayer()->getArrItem()) {
        const auto* const figure = dynamic_cast<GuildPeopleItemImage*>(item);
        if (!figure || !figure->canPairUp() || !guilds()->IsCurrentGuildMember(figure->uid())) continue;
        auto* const map = static_cast<MapTouchState*>(scene->getTouchState());
        map->updateSceneMoveRange();
        const engine::Point middle = engine::Rect({}, engine::Director::get().winSize()).middle();
        scene->setPosition(map->_getMovePos(middle - figure->toWorld({})));
        return scene->setSelectedItem(item);
    }
}

const WindowWords words{
    {"guild", [](auto&) { guilds()->showGuildDialog(true, true); }},
    {"guild scene", [](auto&) { enterScene(); }},
    {"guild partner", [](auto&) { choosePartner(); }},
    {"guild search", [](auto&) { guilds()->showGuildSearchDialog(true, true); }},
    {"guild rank", [](auto&) { guilds()->showGuildRankDialog(true); }},
    {"guild create", [](auto&) { guilds()->showGuildCreateDialog(true); }},
    {"guild applicants", [](auto&) { guilds()->showGuildApplyDialog(true); }},
    {"guild info", [](auto&) { guilds()->showGuildInfoDialog(true, true); }},
    {"guild members", [](auto&) { guilds()->showGuildMemberDialog(true, GUILD_MEMBERS); }},
    {"guild titles", [](auto&) { guilds()->ShowGuildTitleDialog(true); }},
    {"guild flowers", [](auto&) { guilds()->showGuildFlowerDialog(true, 0); }},
    {"guild gifts", [](auto&) { guilds()->showGuildNoticeDialog(true); }},
    {"guild tree", [](auto&) { guilds()->ShowGuildTreeDialog(true); }},
    {"guild water", [](auto&) { guilds()->ShowGuildTreeWaterDialog(true); }},
    {"guild notes", [](auto&) { guilds()->ShowGuildNotesDialog(true); }},
    {"guild packets", [](auto&) { guilds()->ShowGuildHongbaoDialog(true); }},
    {"guild tasks", [](auto&) { guilds()->SendFetchTaskData(); }},
    {"guild rewardTask", [](auto&) { guilds()->SendFetchGuildOfferTaskInfo(); }},
    {"guild sail", [](auto&) { fleet()->sendFetchSailStateReq(); }},
};

}  // namespace
