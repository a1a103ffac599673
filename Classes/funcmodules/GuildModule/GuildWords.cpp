#include <map>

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

GuildMgr* guilds() {
    return GuildMgr::GetInstance();
}

void enterScene() {
    const uint64_t own = guilds()->GetGuildData()->myGuildId();
    own ? guilds()->SendEnterGuildCSReq(own, 0) : guilds()->SendLookReq();
}

// The menu of the member who can dance with the player. She walks about, and may be behind a button: the map
// brings her to the middle, as far as it goes.
void choosePartner() {
    SceneLayer* const scene = LayerManager::getInstance()->getGuildSceneLayer();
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

const WindowWords words{{"guild", [](const std::string& name) {
                             const std::map<std::string, void (*)()> windows = {
                                 {"", [] { guilds()->showGuildDialog(true, true); }},
                                 {"scene", enterScene},
                                 {"partner", choosePartner},
                                 {"search", [] { guilds()->showGuildSearchDialog(true, true); }},
                                 {"rank", [] { guilds()->showGuildRankDialog(true); }},
                                 {"create", [] { guilds()->showGuildCreateDialog(true); }},
                                 {"applicants", [] { guilds()->showGuildApplyDialog(true); }},
                                 {"info", [] { guilds()->showGuildInfoDialog(true, true); }},
                                 {"members", [] { guilds()->showGuildMemberDialog(true, GUILD_MEMBERS); }},
                                 {"titles", [] { guilds()->ShowGuildTitleDialog(true); }},
                                 {"flowers", [] { guilds()->showGuildFlowerDialog(true, 0); }},
                                 {"gifts", [] { guilds()->showGuildNoticeDialog(true); }},
                                 {"tree", [] { guilds()->ShowGuildTreeDialog(true); }},
                                 {"water", [] { guilds()->ShowGuildTreeWaterDialog(true); }},
                                 {"notes", [] { guilds()->ShowGuildNotesDialog(true); }},
                                 {"packets", [] { guilds()->ShowGuildHongbaoDialog(true); }},
                                 {"tasks", [] { guilds()->SendFetchTaskData(); }},
                                 {"rewardTask", [] { guilds()->SendFetchGuildOfferTaskInfo(); }},
                                 {"sail", [] { GuildSailMgr::getInstance()->sendFetchSailStateReq(); }},
                             };
                             if (const auto window = windows.find(name); window != windows.end()) window->second();
                         }}};

}  // namespace
