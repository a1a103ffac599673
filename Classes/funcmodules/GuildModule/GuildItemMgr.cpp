/*
 * Fills the guild's scene with figures and keeps a queue for people without a place. Arrivals
 * enter through `AddOnePeople` and departures through `RemoveOnePeopleByUid`; both can lead to
 * `letNextIn`, which moves somebody from the queue to the map. Two players in an action share one
 * figure, so some lookups accept only its owner and others either partner. Arrivals are ignored
 * until `InitEvent` has run, and again after `RemoveAllEvent`.
 */
#include "Classes/funcmodules/GuildModule/GuildItemMgr.h"

#include <algorithm>

#include "Classes/framework/EventTypes.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/layer/SceneLayer.h"
#include "Classes/funcmodules/GuildModule/GuildActions.records.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/GuildModule/UI/inside/interactive/GuildActionReplyDialog.h"
#include "Classes/funcmodules/MainUIModule/MainUI.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/MapItemModule/GuildPeopleItem.h"
#include "Classes/funcmodules/MapItemModule/MoneyTreeItem.h"
#include "Classes/funcmodules/MapItemModule/PeopleMenu.h"
#include "Classes/funcmodules/MapItemModule/image/BaseItemImage.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/innergame/mall/MainUIModule/MallMainUI.h"
#include "Classes/innergame/mall/MainUIModule/MallMainUIMgr.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"

namespace {

SceneLayer* scene() {
    return LayerManager::getInstance()->getGuildSceneLayer();
}
MapItemLayer* layer() {
    return scene()->getMapItemLayer();
}

}  // namespace

GuildItemMgr* GuildItemMgr::GetInstance() {
    return singleton<GuildItemMgr>();
}
// Defined here because the header only forward-declares the types that its `Ref` members hold.
GuildItemMgr::GuildItemMgr() = default;
GuildItemMgr::~GuildItemMgr() = default;

// Goes further than leaving the scene: a stored invitation and the figure numbering survive
// `RemoveAllGuildItem`, but not this.
bool GuildItemMgr::ResetModuleData() {
    RemoveAllGuildItem();
    lastFigure_ = 0;
    invitor_ = 0;
    tree_ = {};
    boardShines_ = false;
    return true;
}

// --- The scene.

void GuildItemMgr::InitEvent() {
    auto* const events = EventDispacher::getInstance();
    events->addEvent(this, &GuildItemMgr::itemTapped, "clickMapItem");
    events->addEvent(this, &GuildItemMgr::sceneScaled, "changeSceneScale");
    isReady_ = true;
}

void GuildItemMgr::RemoveAllEvent() {
    // The names must match those in `InitEvent`, or a handler stays registered.
    for (const char* name : {"clickMapItem", "changeSceneScale"})
        EventDispacher::getInstance()->removeEvent(this, name);
    isReady_ = false;
}

void GuildItemMgr::itemTapped(engine::Object* payload) {
    const auto* const tap = dynamic_cast<EventTypes::EventMapItemData*>(payload);
    if (BaseItem* item = tap && tap->item ? tap->item->getBaseItem() : nullptr) item->onClick();
}

void GuildItemMgr::sceneScaled(engine::Object* payload) {
    const auto* const scene = dynamic_cast<EventTypes::EventSceneData*>(payload);
    auto* const menu = PeopleMenu::getInstance();
    // The inverse scale keeps the menu's size on screen: at a scene scale of 0.5 it gets 2. The
    // test for a positive scale also guards the division.
    if (scene && scene->scale > 0 && menu->IsShowing()) menu->setScale(1 / scene->scale);
}

// Members come first, then guests.
void GuildItemMgr::InitAllGuildItem() {
    while (!figures_.empty()) takeOff(figures_.back());
    InitEvent();
    addTree();
    // Clamped before the cast, since a negative number would turn into a huge `size_t`.
    mostFigures_ = static_cast<size_t>(std::max(gameParameter(parameters::guildHallPeople), 0));
    // Everybody queues first, so that `letNextIn` can pick members before guests. Each call takes
    // one person off the queue, even if no figure comes of it, so the loop ends.
    waiting_ = guildData()->GetOnlineMemberList();
    while (figures_.size() < mostFigures_ && !waiting_.empty()) letNextIn();
    for (const auto& action : guildData()->GetGuildActionList())
        startAction({.ullMemberFromUid = action.ullFromUid,
                     .ullMemberToUid = action.ullToUid,
                     .iActionId = action.iActionId,
                     .iAvartarId = action.iAvartarId});
    // Cleared as it is read: the invitation is offered once, and dropped if the player is no
    // member.
    const uint64_t invitor = std::exchange(invitor_, 0);
    if (invitor && guilds()->IsGuildMember()) ShowActionReplyDialog(invitor, invitedTo_);
    showBoyAndGirlStar();
}

// Uses `takeOff` rather than `removeFigure`, which would let somebody from the queue in after each
// removal.
void GuildItemMgr::RemoveAllGuildItem() {
    RemoveAllEvent();
    PeopleMenu::getInstance()->Close();
    while (!figures_.empty()) takeOff(figures_.back());
    waiting_.clear();
    removeTree();
    awardTimer_.stop();
    figureTimer_.stop();
}

// --- Figures.

GuildPeopleItem* GuildItemMgr::figureOf(uint64_t uid) const {
    const auto found = std::ranges::find(figures_, uid, [](const auto& figure) { return figure->getUserId(); });
    // Null for uid 0, and for a player who is shown by his partner's figure.
    return uid && found != figures_.end() ? found->get() : nullptr;
}

GuildPeopleItem* GuildItemMgr::figureShowing(uint64_t uid) const {
    const auto found = std::ranges::find_if(
        figures_, [&](const auto& figure) { return figure->getUserId() == uid || figure->getInviteID() == uid; });
    // Without the test for 0, that uid would match a figure that has no partner, as its invite id
    // is 0.
    return uid && found != figures_.end() ? found->get() : nullptr;
}

void GuildItemMgr::addFigure(const GuildOnlineMemberData& person) {
    // Somebody who shares a partner's figure counts as shown and gets no second one.
    if (!person.uid || figureShowing(person.uid)) return;
    GuildPeopleItem* const figure = GuildPeopleItem::create();
    if (!figure) return;
    figures_.push_back(figure);
    GuildMapMgr* const map = GuildMapMgr::GetInstance();
    figure->setData(++lastFigure_, map->GetRandomRoadTile(), ROLE_PLAIN, person.uid, person.isMember);
    const engine::Point place = figure->getItemImage()->position();
    layer()->addItem(figure->getItemImage(), false);
    figure->standAt(place);
    layer()->refreshItemZOrder(figure->getItemImage(), true);
    figure->randomState();
    // One timer moves all figures, so only the first one starts it.
    if (!figureTimer_.isRunning()) figureTimer_.every(100, {this, &GuildItemMgr::moveFigures});
}

void GuildItemMgr::takeOff(GuildPeopleItem* figure) {
    // Keeps the figure alive after the erase, as it is still needed for the layer and `passivate`.
    const engine::Ref<GuildPeopleItem> held = figure;
    // Has to come before the erase, because it looks the figure up in `figures_`.
    letGoOf(figure->getUserId());
    std::erase(figures_, held);
    layer()->removeItem(figure->getItemImage(), false);
    figure->passivate();
}

// Somebody has come or gone. That lets the first waiting member in, even if the scene is full; guests wait until
// there is room.
void GuildItemMgr::letNextIn() {
    auto next = std::ranges::find_if(waiting_, [](const auto& person) { return person.isMember; });
    if (next == waiting_.end() && figures_.size() < mostFigures_) next = waiting_.begin();
    if (next == waiting_.end()) return;
    // Copied, as the erase invalidates `next`.
    const GuildOnlineMemberData person = *next;
    waiting_.erase(next);
    addFigure(person);
}

void GuildItemMgr::AddOnePeople(const GuildOnlineMemberData& person) {
    if (!isReady_ || !person.uid || figureShowing(person.uid)) return;
    // An older entry for him goes, so that he can't be let in twice.
    std::erase_if(waiting_, [&](const auto& other) { return other.uid == person.uid; });
    if (figures_.size() < mostFigures_) return addFigure(person);
    waiting_.push_back(person);
    // With 20 places taken, a guest stays in the queue, but a member becomes the 21st figure. A
    // guest's arrival can also bring in a member who was waiting already.
    letNextIn();
}

void GuildItemMgr::removeFigure(uint64_t uid) {
    GuildPeopleItem* const figure = figureOf(uid);
    if (!figure) return;
    takeOff(figure);
    // Above the limit, only members follow: going from 21 figures to 20 of 20 leaves guests
    // waiting.
    letNextIn();
}

// Somebody has left the scene. If he was playing something with another player, that one gets his own figure back.
void GuildItemMgr::RemoveOnePeopleByUid(uint64_t uid) {
    std::erase_if(waiting_, [&](const auto& person) { return person.uid == uid; });
    // Comes before `removeFigure`, which finds a figure by its owner only. The owner is the one
    // who was asked, and the invite id names the one who asked, hence the order of the arguments.
    if (const GuildPeopleItem* figure = figureShowing(uid); figure && figure->getInviteID())
        endAction(figure->getInviteID(), figure->getUserId());
    removeFigure(uid);
}

void GuildItemMgr::moveFigures() {
    constexpr int stepsToSort = 15;
    for (const auto& figure : figures_) figure->process();
    // The map's depth order is renewed on every 15th tick only, though the figures move on each.
    if (++steps_ < stepsToSort) return;
    steps_ = 0;
    for (const auto& figure : figures_) layer()->refreshItemZOrder(figure->getItemImage(), false);
    layer()->sortAllItemZOrder();
}

void GuildItemMgr::FreshOnePeopleFashion(uint64_t uid, int avatarId, int gender) {
    // Reaches the owner of a figure; for a player shown by his partner's figure nothing changes.
    if (GuildPeopleItem* figure = figureOf(uid)) figure->FreshFashion(avatarId, gender);
}

void GuildItemMgr::updatePeopleTitle() {
    for (const auto& figure : figures_) figure->updateTitle();
}

void GuildItemMgr::showBoyAndGirlStar() {
    // Stops the effect on everybody first, so that former stars lose it.
    for (const auto& figure : figures_) figure->stopStarEffect();
    const uint64_t stars[] = {guildData()->getGirlStarUid(), guildData()->getBoyStarUid()};
    for (int kind : {1, 0}) {
        // The kind is also the index: 0 for the girl, 1 for the boy. A uid of 0 finds no figure,
        // so a missing star is skipped.
        if (GuildPeopleItem* star = figureShowing(stars[kind])) star->showStarEffect(kind);
    }
}

// --- The menu of a figure.

void GuildItemMgr::DoPeopleOperation(PeopleMenuOp operation, uint64_t uid) {
    constexpr int membersOnly = 236;
    if (operation == PEOPLE_INFORMATION || operation == PEOPLE_ADD_FRIEND) {
        profiles()->ShowStrangerInfoDialog(true, uid);
    } else if (operation == PEOPLE_FLOWERS && guilds()->IsCurrentGuildMember(uid)) {
        guilds()->showGuildFlowerDialog(true, uid);
    } else if (operation == PEOPLE_FLOWERS) {
        // Guests of the shown guild can't be given flowers; the player gets this message instead.
        tell(membersOnly);
    }
    // Done for any operation, and the only effect of `PEOPLE_CLOSE`.
    scene()->setSelectedItem(nullptr);
}

void GuildItemMgr::letGoOf(uint64_t uid) {
    const GuildPeopleItem* const figure = figureShowing(uid);
    // Compares the figure's image, so either partner's uid releases a shared figure, and a
    // selection elsewhere stays.
    if (!figure || scene()->getSelectedItem() != figure->getItemImage()) return;
    PeopleMenu::getInstance()->Close();
    scene()->setSelectedItem(nullptr);
}

// --- The board's light on the HUDs.

void GuildItemMgr::setBoardEffectTag(bool shines) {
    boardShines_ = shines;
    // There may be no town HUD at the moment; the flag stays readable through `getBoardEffectTag`.
    if (MainUI* town = MainUIMgr::getUI()) town->showGuildBoardEffect(shines);
    mallHud()->showGuildBoardEffect(shines);
}
