/*
 * Shows one shared menu as a child of the figure it belongs to. Show() chooses the buttons and
 * lays out the actions, and hangAt() finds a place for them that the HUD leaves free; it needs the
 * parent and the list's size that Show() has set. Flowers, card, friendship and closing go through
 * leaveFor(), which closes the menu before the scene gets the operation. Starting or ending an
 * action leaves the menu open.
 */
#include "Classes/funcmodules/MapItemModule/PeopleMenu.h"

#include <algorithm>
#include <array>
#include <span>

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/SoundManager.h"
#include "Classes/framework/layer/SceneLayer.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/GuildModule/GuildItemMgr.h"
#include "Classes/funcmodules/MainUIModule/MenuTray.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/middle/headMgr/HeadMgr.h"
#include "data/ConfigMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/AvatarConfigData.h"
#include "engine/core/Director.h"
#include "engine/core/Singleton.h"
#include "protocol/Letters.h"

using engine::Node;

namespace {

std::span<const tagAvartarActionInfo> actionsOf(int avatarId) {
    const auto* outfit = config<AvatarConfigData>().GetAvatarConfigRefByID(avatarId);
    if (!outfit) return {};
    // The row's own count is held to the size of its array, so a larger number can't lead past the
    // end. An unknown outfit has no actions.
    return {outfit->astAction, std::min<size_t>(outfit->bActionNum, std::size(outfit->astAction))};
}

}  // namespace

const LayoutBinding PeopleMenu::layout{
    "guildMenuLayer",
    "UI/InnerGame/BuidlingMenu/guildMenu.ccbi",
    {member<&PeopleMenu::btnAction>("btnAction"), member<&PeopleMenu::actionMenuGroup>("actionMenuGroup"),
     member<&PeopleMenu::btnActionCancel>("btnActionCancel"), member<&PeopleMenu::subMenuBg>("subMenuBg"),
     member<&PeopleMenu::btn1>("btn1"), member<&PeopleMenu::btn2>("btn2"), member<&PeopleMenu::btn3>("btn3"),
     member<&PeopleMenu::btn4>("btn4"), member<&PeopleMenu::btn5>("btn5")},
    {button<&PeopleMenu::_OnPressClose>("pressClose"), button<&PeopleMenu::_OnPressFlower>("pressFlower"),
     button<&PeopleMenu::_OnPressInfo>("pressInfo"), button<&PeopleMenu::_OnPressAdd>("pressAdd"),
     button<&PeopleMenu::_OnShowActionList>("pressAction"),
     button<&PeopleMenu::_OnPressSpeAction>("pressCloseAction"),
     button<&PeopleMenu::_OnCancleSpeAction>("pressActionCancel")}};

PeopleMenu* PeopleMenu::getInstance() {
    return singleton<PeopleMenu>(&ItemMenu::init);
}

void PeopleMenu::Show(Node* figure, uint64_t uid, bool canAct, int avatarId, bool isActing) {
    if (!figure) return;
    letGo();
    hangOver(nullptr);
    figure->addChild(this, 200);
    uid_ = uid;
    // Forgets the partner of the last figure, so setInvitorID() has to come after Show().
    invitor_ = 0;
    btnActionCancel->setVisible(isActing);
    btnAction->setVisible(!isActing);
    // Needs both the caller's consent and an outfit with actions. The list below starts open
    // exactly when this button is shown and enabled.
    btnAction->setEnabled(canAct && !actionsOf(avatarId).empty());
    actionMenuGroup->setVisible(!isActing && btnAction->enabled());
    showActions(avatarId);
}

// A ring of buttons about the figure, with the actions below it. Where that would lie under the HUD, the ring
// hangs over his head, or stands on the HUD if the counters leave no room for that, and the actions hang over the
// ring, right of the counters. Beside these, the ring makes way to the right or downwards, whichever is nearer.
void PeopleMenu::hangAt(engine::Rect figure) {
    constexpr float left = 10, counters = 274, right = 110, bottom = 90, top = 150, countersHeight = 295, gap = 12;
    constexpr engine::Size ring{260, 170};
    constexpr float ringBelow = 95;  // how far the ring reaches below the menu's position
    // Kept so that _OnShowActionList() can place the menu again without asking for the figure.
    figure_ = figure;
    const engine::Rect person = parent()->toWorld().apply(figure);
    const engine::Size window = engine::Director::get().winSize(), actions = subMenuBg->contentSize();
    const auto within = [&](float from, float x, float width) {
        // The left limit wins if the window is too narrow for both. In a window 1000 wide, a ring
        // of 260 starts at 630 at most.
        return std::max(std::min(x, window.width - right - width), from);
    };
    const float highest = window.height - top - ring.height;
    const float underCounters = window.height - countersHeight - ring.height;
    float x = within(left, person.middle().x - ring.width / 2, ring.width), low = person.middle().y - ringBelow;
    // From here on, low is the ring's lower edge in the window. With a height of 768, the ring may
    // start at 448 at most, or at 303 under the counters. A figure with its middle at 150 and its
    // top at 230 gives 55, which is under the lower HUD, so the ring goes over his head to 230.
    const bool isOverHead = low < bottom && person.top() <= (person.x < counters ? underCounters : highest);
    if (low < bottom) low = isOverHead ? person.top() : bottom;
    low = std::min(low, highest);
    // Left of 274 and above the second limit, the ring would cover the counters.
    if (x < counters && low > underCounters) {
        constexpr float littleWay = 25;  // pushed further, the ring would lie on him: then it stands beside him
        if (isOverHead || counters - x < littleWay) {
            // The shorter way wins. With the limit at 303, a ring at x = 150 and low = 400 would
            // need 124 to the right or 97 down, so it goes down. At x = 200 it needs 74 to the
            // right and moves beside the figure.
            x = counters;
        } else if (counters - x < low - underCounters) {
            x = std::max(counters, person.x + person.width);
        } else {
            low = underCounters;
        }
    }
    x += ring.width / 2;
    // For the list's height of 116, the ring must start at 218 or higher: 90 + 12 + 116.
    const bool fitsBelow = low - gap - actions.height >= bottom;
    // Clamped in the window, then made relative to the ring's middle, since the group moves with
    // the menu. In y it lies at -223 below the ring or at 87 above it.
    actionMenuGroup->setPosition({within(fitsBelow ? left : counters, x - actions.width / 2, actions.width) - x,
                                  fitsBelow ? -ringBelow - gap - actions.height : ring.height - ringBelow + gap});
    setPosition(parent()->fromWorld({x, low + ringBelow}));
}

// Shows the actions of an outfit in the order of its list. Each row names the button for its action.
void PeopleMenu::showActions(int avatarId) {
    constexpr float first = 170, apart = 92, width = 230, height = 116;
    const std::array buttons{btn1.get(), btn2.get(), btn3.get(), btn4.get(), btn5.get()};
    // The last outfit may have shown other buttons.
    for (engine::Button* button : buttons) button->setVisible(false);
    const auto actions = actionsOf(avatarId).first(std::min(actionsOf(avatarId).size(), buttons.size()));
    float x = first;
    for (const tagAvartarActionInfo& action : actions) {
        if (action.dwButton >= 1 && action.dwButton <= static_cast<int>(buttons.size())) {
            engine::Button* button = buttons[static_cast<size_t>(action.dwButton - 1)];
            button->setVisible(true);
            button->setPosition({x, 55});
        }
        // An action without a valid button still takes up its place in the row, which leaves a
        // gap.
        x += apart;
    }
    // Three actions end at x = 446, which gives 184 + 230 = 414. One action gives 230, and so does
    // none, as the negative rest is raised to 0.
    subMenuBg->setContentSize({std::max(x - apart - first, 0.f) + width, height});
    hud::keepTouches(*subMenuBg);
}

void PeopleMenu::Close() {
    // A menu that isn't open must leave the scene's selection alone.
    if (!IsShowing()) return;
    letGo();
    layers()->getGuildSceneLayer()->setSelectedItem(nullptr);
}

uint64_t PeopleMenu::other() const {
    // On the player's own figure this is the partner, or 0 if none was set.
    return uid_ == UserData::g_UserId ? invitor_ : uid_;
}

void PeopleMenu::leaveFor(int operation, uint64_t uid) {
    playSelect();
    Close();
    // Without a uid, the press just closes the menu.
    if (uid) guildScene()->DoPeopleOperation(static_cast<PeopleMenuOp>(operation), uid);
}

void PeopleMenu::_OnPressClose() {
    leaveFor(PEOPLE_CLOSE, uid_);
}
void PeopleMenu::_OnPressFlower() {
    leaveFor(PEOPLE_FLOWERS, other());
}
void PeopleMenu::_OnPressInfo() {
    leaveFor(PEOPLE_INFORMATION, other());
}
void PeopleMenu::_OnPressAdd() {
    leaveFor(PEOPLE_ADD_FRIEND, uid_);
}

void PeopleMenu::_OnShowActionList() {
    actionMenuGroup->setVisible(!actionMenuGroup->visible());
    hangAt(figure_);
}

void PeopleMenu::_OnPressSpeAction(Node* sender, unsigned) {
    const auto* head = HeadMgr::getInstance()->getPlayerInfo(uid_);
    if (!head) return;
    // Checked against the clothes both wear now, which may have changed since the menu opened.
    if (!config<AvatarConfigData>().areSameClothes(head->iAvartarID, player()->GetCurAvartar())) return;
    for (const tagAvartarActionInfo& action : actionsOf(head->iAvartarID)) {
        // The button's tag is the number in the row. The first row of kind 0 with that number
        // decides, and nothing is sent if its id is 0.
        if (action.dwButton != sender->tag() || action.dwKind) continue;
        if (action.dwID) guildScene()->SendActionApplyGuildCSReq(uid_, action.dwID);
        return;
    }
}

void PeopleMenu::_OnCancleSpeAction() {
    constexpr int askToEnd = 262;
    constexpr size_t longestQuestion = 511;
    if (!other()) return;
    const auto* player = HeadMgr::getInstance()->getPlayerInfo(other());
    // The name isn't known yet: it is asked for, and this question makes do with dots.
    if (!player) friends()->SendSnapRequest(other());
    const std::string question = gameText(askToEnd, {player ? player->szRoleName : "..."});
    // The uid is copied into the answer, because the shared menu may belong to another figure by
    // the time the player confirms.
    askThen(firstBytes(question, longestQuestion),
            [uid = uid_] { guildScene()->SendActionEndGuildCSReq(uid, 0); });
}
