/*
 * Routes five kinds of server message through Answers tables into the player's data or on to the
 * ship, guild and dialog modules. One attribute notice can hold two lists of changes and some
 * stored items, which are worked off in that order until apply() stops. In the other direction, an
 * initializer that runs at program start fills fromGame with callbacks, through which the data
 * code can react to changed attributes and ask about crews and map points.
 */
#include <span>

#include "Classes/framework/Answers.h"
#include "Classes/framework/SoundManager.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/CharmLevelModule/CharmLevelMgr.h"
#include "Classes/funcmodules/CommDialogModule/CommDialogMgr.h"
#include "Classes/funcmodules/GuideModule/GuideMgr.h"
#include "Classes/funcmodules/MedalModule/Medal.records.h"
#include "Classes/funcmodules/MedalModule/MedalMgr.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "data/FromGame.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "protocol/Notices.records.h"

using namespace PelkoProtocol;

// Applies what the server says about the player's attributes, prosperity and new things, and gives the player's
// data what it wants of the game.
namespace {

// Applies changed attributes one after the other. If the diamonds change while a step of the tutorial holds the
// screen, it stops there and returns false: that change and all later ones are ignored.
bool apply(std::span<const OneBaseInfo> changes) {
    for (const auto& [id, value] : changes) {
        // Entries before the diamonds stay applied. For gold, diamonds, level, with the guide
        // holding the screen, the gold is written and the level is dropped.
        if (id == BASEINFO_TYPE_DIAMOND && GuideMgr::GetInstance()->CheckGuideAction(0, 0, 0, 0)) return false;
        DataManager::getInstance()->updateUserData(id, value);
        if (id == BASEINFO_TYPE_MEDAL) MedalMgr::GetInstance()->refreshMedalValue();
    }
    return true;
}

// The spans end at the counts in the notice, so array entries beyond them are not read. A stop in
// the first list also skips the second list and the items; an empty list counts as applied.
void takeAttributes(const BaseInfo_Notify& notice) {
    if (!apply({notice.astOneBaseInfo, notice.bUcNumber})) return;
    if (!apply({notice.astOneExpandBaseInfo, notice.bUcExpandNumber})) return;
    const ItemList& items = notice.stStorageList.stItemList;
    if (items.wNumber) storage()->updateStorage(items.wNumber, items.astItem);
}

// Both branches write to the local player's object. Only the uid keeps somebody else's prosperity
// from being stored as his own.
void takeProsperity(const Prosperity_Response& answer) {
    UserData* user = player();
    if (answer.ullUid == UserData::g_UserId) {
        user->updateProsperityValues(answer.prosperity);
    } else {
        user->updateCurProsValues(answer.prosperity);
    }
}

void takeNewThing(const GeneralThing_Notify& notice) {
    // The kind of thing follows from its ID. For a ship only the marks are set, while a part is
    // also added with its value.
    switch (PelkoUtil::GetItemTypeByID(notice.iID)) {
        case ITEM_SHIP:
            sail()->_setNewIcon(true);
            sail()->setShipUpdate(true);
            break;
        case ITEM_SHIP_PART:
            sail()->_setNewIcon(true);
            sail()->setShipPartUpdate(true);
            sail()->addShipPart(notice.iID, notice.iValue);
            break;
        default:
            break;
    }
}

void takeGuild(const RoleSnapInfo_Response& answer) {
    DataManager::getInstance()->SetCurGuildInfo(answer.stResponseParam.stRoleSnapInfoGuild_Response);
}

void takeMedal(const Medal_Notify& notice) {
    if (!gameParameter(parameters::medals)) return;
    popups()->AddDialogQueue(CommDialogType::newItem, static_cast<int>(notice.dwMedalID), 1, "", nullptr, 1, true);
}

const Answers<BaseInfo_Notify> attributeNotices{.rows = {{0, takeAttributes}}, .isWaitedFor = false};
const Answers<Prosperity_Response> prosperityAnswers{.rows = {{0, takeProsperity}}, .isWaitedFor = false};
const Answers<GeneralThing_Notify> thingNotices{.rows = {{0, takeNewThing}}, .isWaitedFor = false};
// The row's key and the member that takeGuild reads belong to the same command and must change
// together.
const Answers<RoleSnapInfo_Response> guildAnswers{.rows = {{ROLE_SNAP_INFO_GUILD, takeGuild}},
                                                  .isWaitedFor = false};
const Answers<Medal_Notify> medalNotices{.rows = {{0, takeMedal}}, .isWaitedFor = false};

void attributeChanges(int id, int32_t before, int32_t value) {
    if (id == BASEINFO_TYPE_GOLD && value < before) {
        SoundManager::GetInstance()->PlayEffect("sound/MoneyDelete.mp3");
    }
    if (id == BASEINFO_TYPE_LEVEL && value > before) SoundManager::GetInstance()->PlayEffect("sound/LevelUp.mp3");
    // A rise from 1 to 2 shows the effect, but the step from 0 to 1 does not.
    if (id == BASEINFO_TYPE_CHARMLEVEL && value > before && value > 1) {
        CharmLevelMgr::GetInstance()->showCharmLevelEffectDialog();
    }
}

// The constant exists for the side effect of its initializer. The lambdas reach for the managers
// when they are called, not at startup. The assignment replaces the whole of fromGame, so a
// callback that is not named here is reset.
[[maybe_unused]] const bool given = [] {
    fromGame = {.attributeChanges = attributeChanges,
                .isCrewOfPort = [](int npc) { return sail()->isCrewOfPort(npc); },
                .isCrewOfMooredShip = [](int npc) { return sail()->isCrewOfMooredShip(npc); },
                .isCrewOfTour = [](int npc) { return planes()->isCrewOfTour(npc); },
                .isMapPointOpen = [](int point) { return sail()->isMapPointOpen(point); }};
    return true;
}();

}  // namespace
