/*
 * Connects the VIP window and the level-up pop-ups to events. Init() has to run first, since it
 * registers both listeners: one opens the window, the other queues the pop-ups for a new level and
 * redraws the window if it is open.
 */
#include "Classes/funcmodules/VipModule/VipMgr.h"

#include "Classes/framework/EventTypes.h"
#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/framework/WindowWords.h"
#include "Classes/funcmodules/CommDialogModule/CommDialogMgr.h"
#include "Classes/funcmodules/VipModule/UI/VipDialog.h"
#include "data/ConfigMgr.h"
#include "data/tables/PropConfigData.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"

namespace {

// Goes through the event instead of calling the manager, so this way in also depends on Init().
const WindowWords words{{"vipLevels", [](auto&) { fire("showVIPDialog"); }}};

}  // namespace

VipMgr* VipMgr::GetInstance() {
    return singleton<VipMgr>();
}

VipMgr::VipMgr() = default;
VipMgr::~VipMgr() = default;

bool VipMgr::Init() {
    auto* const events = EventDispacher::getInstance();
    events->addEvent(this, &VipMgr::_onShowVipDialog, "showVIPDialog");
    events->addEvent(this, &VipMgr::_onShowVipRewards, "upgradeVipLevel");
    return IModuleMgr::Init();
}

void VipMgr::_onShowVipDialog(engine::Object*) {
    // The window is made at the first request and kept in dialog_ for later ones.
    madeOnce(dialog_)->show(true);
}

// Shows the package of a new VIP level.
void VipMgr::_onShowVipRewards(engine::Object* payload) {
    constexpr int firstPackage = 700000, priority = 1;
    auto* const level = dynamic_cast<EventTypes::EventNormalData*>(payload);
    if (!level) return;
    // A level of 0 or less has no package, but an open window is still redrawn below. Level 3
    // looks up prop 700003.
    if (level->value > 0) {
        auto* const popUps = popups();
        const tagProp_Client package = config<PropConfigData>().GetPropById(firstPackage + level->value);
        popUps->AddDialogQueue(CommDialogType::vipLevelUp, level->value, 0, "", nullptr, priority, true);
        popUps->AddDialogQueue(CommDialogType::moreItems, 0, package.bNum, "", package.astItem, priority, true);
    }
    if (auto* dialog = whileOpen(dialog_)) dialog->updateView();
}
