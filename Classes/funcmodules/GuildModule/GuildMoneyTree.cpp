// The guild's money tree. It grows for 20 hours while members water it, and then bears for 4.

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/Requests.h"
#include "Classes/framework/layer/SceneLayer.h"
#include "Classes/funcmodules/GuildModule/GuildItemMgr.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/MapItemModule/GuildPeopleItem.h"
#include "Classes/funcmodules/MapItemModule/MoneyTreeItem.h"
#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "data/tables/BuildingConfigData.h"
#include "protocol/ProduceState.h"

using namespace PelkoProtocol;

namespace {

// None of these steps is checked for null, so this may be called only while the guild scene
// exists. `addTree` asks `isReady_` first, and `removeTree` gets here only with a tree that was
// added.
MapItemLayer* guildItems() {
    return LayerManager::getInstance()->getGuildSceneLayer()->getMapItemLayer();
}

}  // namespace

// --- The tree in the scene.

void GuildItemMgr::addTree() {
    constexpr int isThere = 175, fromLeft = 168, fromBottom = 169;
    constexpr int treeId = 580010, uid = 100;
    const auto* const row = config<BuildingConfigData>().getBuildingConfigByID(treeId);
    if (gameParameter(isThere) != 1 || !isReady_ || treeItem_ || !row) return;
    // The parameters tell where in a window of 1136 x 640 it stands as a visit begins. The map lies lower then.
    constexpr engine::Point corner{1136 / 10.f, 640 / 10.f + 200};
    // `corner` is (113.6, 264), so offsets of 300 and 100 would give the point (413.6, 364), which
    // is then turned into a tile.
    const engine::Point place = corner + engine::Point{static_cast<float>(gameParameter(fromLeft)),
                                                       static_cast<float>(gameParameter(fromBottom))};
    MoneyTreeItem* const tree = MoneyTreeItem::create(row->bMainClass);
    if (!tree) return;
    tree->setData(uid, GuildMapMgr::GetInstance()->getMapData()->ConvertWorldToTile(place), STATE_TREE_GROWING, 0,
                  1, row, true);
    // `treeItem_` is set only after the layer has accepted the picture, so a failure leaves it
    // null and a later call can try again.
    if (!guildItems()->addItem(tree->getItemImage(), false)) return tree->passivate();
    treeItem_ = tree;
    // `showTreeState` may have noted a state while there was no tree to show it on. Forgetting
    // that state makes the new tree get it now. `treeItem_` must be set by then, since
    // `RefreshMoneyTreeStatus` skips a missing tree.
    shownTreeState_ = 0;
    showTreeState();
}

void GuildItemMgr::removeTree() {
    // `addTree` doesn't start this timer again; `SetGuildTreeItem` does.
    treeTimer_.stop();
    // The local reference keeps the tree alive through the calls below, though the member is
    // already null.
    const engine::Ref<MoneyTreeItem> tree = std::exchange(treeItem_, nullptr);
    if (!tree) return;
    guildItems()->removeItem(tree->getItemImage(), false);
    tree->passivate();
}

void GuildItemMgr::WaterMoneyTreeItem() {
    if (treeItem_) treeItem_->WaterCallBack();
}

void GuildItemMgr::RefreshMoneyTreeStatus(int state) {
    if (treeItem_) treeItem_->setStatus(static_cast<ProduceState>(state));
}

// --- The tree's clock. It runs here, and the server sets it right each time when the player enters.

void GuildItemMgr::SetGuildTreeItem(const GuildTreeInfo& tree) {
    tree_ = tree;
    shownTreeState_ = 0;
    goldSeconds_ = 0;
    showTreeState();
    // A clock that is already running just goes on with the new numbers.
    if (!treeTimer_.isRunning()) treeTimer_.every(1000, {this, &GuildItemMgr::treeTick});
}

// One call is one second. A phase with 1 second left drops to 0 here; the next call begins the
// following phase and takes off its first second at once, so 14400 becomes 14399. A phase thus
// lasts as many ticks as its length says. With `bState` above 1 the clock starts no new phase.
void GuildItemMgr::treeTick() {
    constexpr int secondsOfGold = 60;
    if (tree_.iStateEndTime <= 0 && tree_.bState <= 1) nextTreePhase();
    if (tree_.iStateEndTime > 0) tree_.iStateEndTime--;
    if (tree_.iLeastTreeExpTime > 0) {
        tree_.iLeastTreeExpTime--;
        // Only seconds in which the tree still gives are counted: 30 minutes would be 1800
        // seconds, and so 30 requests, if no new data resets the count.
        if (++goldSeconds_ >= secondsOfGold) {
            goldSeconds_ = 0;
            const Asked::Quietly quietly;
            guilds()->SendHandUpRecv();
        }
    }
    showTreeState();
}

void GuildItemMgr::showTreeState() {
    const bool isDry = tree_.bState == 0 && tree_.bCanWater;
    const int state = tree_.bState == 1 ? STATE_TREE_RIPE : isDry ? STATE_TREE_DRY : STATE_TREE_GROWING;
    if (std::exchange(shownTreeState_, state) != state) RefreshMoneyTreeStatus(state);
}

void GuildItemMgr::nextTreePhase() {
    constexpr int growing = 72000, ripe = 14400;
    const bool ripens = tree_.bState == 0;
    tree_.bState = ripens;
    tree_.iStateEndTime = ripens ? ripe : growing;
    tree_.iLeastTreeExpTime = ripens ? gameParameter(parameters::moneyTreeMinutes) * 60 : 0;
    tree_.bCanWater = !ripens;
    tree_.bHaveSendHongbao = tree_.bHaveRecvHongbao = tree_.bLeastHongbaoCount = 0;
}

// --- What is known of the tree.

void GuildItemMgr::SetGuildTreeItemStautus(MONEYTREE_SET_STATUS which, int value) {
    // `which` is the index, so this order must match that of the enumerators. Values outside the
    // range are ignored. The picture isn't changed here but at the next tick.
    uint8_t* const flags[] = {&tree_.bCanWater, &tree_.bHaveSendHongbao, &tree_.bHaveRecvHongbao};
    if (which >= TREE_CAN_WATER && which <= TREE_PACKET_TAKEN) *flags[which] = static_cast<uint8_t>(value);
}
void GuildItemMgr::SetMoneyTreeExpTime(int seconds) {
    tree_.iLeastTreeExpTime = seconds;
}

bool GuildItemMgr::CanWatering() const {
    return tree_.bCanWater == 1 && tree_.bState == 0;
}
bool GuildItemMgr::IsWatered() const {
    return IsSelfWatered() && tree_.bState == 0;
}
// `nextTreePhase` also writes 0 when the tree ripens, so this tells of watering only while the
// tree grows. `IsWatered` adds that condition.
bool GuildItemMgr::IsSelfWatered() const {
    return tree_.bCanWater == 0;
}
bool GuildItemMgr::IsFirstDay() const {
    return tree_.bCanWater == 2 && tree_.bState == 0;
}
bool GuildItemMgr::CanSendHongBao() const {
    return (guilds()->IsGuildCreater() || guilds()->IsGuildViceMaster()) && !tree_.bHaveSendHongbao &&
           tree_.bState == 1;
}
bool GuildItemMgr::IsSendHongBaoed() const {
    return tree_.bHaveSendHongbao && tree_.bState == 1;
}
bool GuildItemMgr::CanGetHongBao() const {
    return IsSendHongBaoed() && !tree_.bHaveRecvHongbao && guilds()->IsGuildMember();
}
