// What two figures play together: one player asks, the other agrees, and the first is rewarded while it lasts.

#include <algorithm>
#include <span>

#include "Classes/framework/Requests.h"
#include "Classes/funcmodules/GuildModule/GuildHandler.h"
#include "Classes/funcmodules/GuildModule/GuildItemMgr.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/GuildModule/UI/inside/interactive/GuildActionReplyDialog.h"
#include "Classes/funcmodules/MapItemModule/DropController.h"
#include "Classes/funcmodules/MapItemModule/GuildPeopleItem.h"
#include "Classes/funcmodules/MapItemModule/PeopleMenu.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/middle/headMgr/HeadMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/AvatarConfigData.h"
#include "engine/core/Singleton.h"

using namespace PelkoProtocol;

namespace {

// The row's own count is cut to the size of the array, so a count that is too large can't lead the
// search past the end. An outfit or an action that isn't known gives null. What comes back points
// into the outfit's row and isn't a copy.
const tagAvartarActionInfo* actionOf(int avatarId, int actionId) {
    const auto* const outfit = config<AvatarConfigData>().GetAvatarConfigRefByID(avatarId);
    if (!outfit) return nullptr;
    const std::span actions(outfit->astAction, std::min<size_t>(outfit->bActionNum, std::size(outfit->astAction)));
    const auto found = std::ranges::find(actions, actionId, &tagAvartarActionInfo::dwID);
    return found == actions.end() ? nullptr : &*found;
}

bool isPlayer(uint64_t uid) {
    return uid == UserData::g_UserId;
}

}  // namespace

// --- Requests.

void GuildItemMgr::SendActionApplyGuildCSReq(uint64_t uid, int actionId) {
    askAndWait<GuildCS_Request>(GUILD_ACTION_APPLY, [&](GuildCS_Request& request) {
        request.stRequest.stActionApplyGuildCSReq = {.ullToUid = uid, .iActionId = actionId};
    });
}

// Here uid is the one who has asked, while in the other two requests it is the one with whom the
// player wants to play or stops playing.
void GuildItemMgr::SendActionReplyGuildCSReq(uint64_t uid, int actionId, bool accepts) {
    askAndWait<GuildCS_Request>(GUILD_ACTION_REPLY, [&](GuildCS_Request& request) {
        request.stRequest.stActionReplyGuildCSReq = {.bResult = accepts, .ullFromUid = uid, .iActionId = actionId};
    });
}

void GuildItemMgr::SendActionEndGuildCSReq(uint64_t uid, int actionId) {
    askAndWait<GuildCS_Request>(GUILD_ACTION_END, [&](GuildCS_Request& request) {
        request.stRequest.stActionEndGuildCSReq = {.ullMemberUid = uid, .iActionId = actionId};
    });
}

// The game asks for this by itself, so the player isn't kept waiting.
void GuildItemMgr::SendFetchSpeActionAwardReq() {
    // The answer goes to gotAward, which may set a timer that calls this again. That circle runs
    // until an answer names no further time, comes after the action, or endAction stops the timer.
    ask<GuildCS_Request>(GUILD_ACTION_AWARD);
}

// --- Invitations.

void GuildItemMgr::wasInvited(uint64_t uid, int actionId) {
    guilds()->addChatMessageByClient(uid, GUILD_LINE_OWN);
    // The question is put at once only to a member who is in the scene. For anybody else the line
    // on the board and its mark must do, and the invitation is kept for later. There is room for
    // one: a second invitation takes the place of the first.
    if (guilds()->isInGuildScene() && guilds()->IsGuildMember()) return ShowActionReplyDialog(uid, actionId);
    setBoardEffectTag(true);
    invitor_ = uid;
    invitedTo_ = actionId;
}

void GuildItemMgr::ShowActionReplyDialog(uint64_t uid, int actionId) {
    madeOnce(replyDialog_)->ShowDialog(uid, actionId);
}

// --- Playing.

bool GuildItemMgr::checkIsInSpeAction(uint64_t uid) const {
    // An asker who plays has no figure of his own, because startAction has removed it. That is why
    // figureShowing is asked here and not figureOf.
    GuildPeopleItem* const figure = figureShowing(uid);
    return figure && figure->getActionState() == ROLE_ACTS;
}

// One figure plays for both. If 7 has asked and 9 agrees, the figure of 7 is removed, and that of
// 9 takes 7 as its invite ID and starts the action.
void GuildItemMgr::startAction(const NotifyActionStartGuildCSRsp& action) {
    const uint64_t from = action.ullMemberFromUid, to = action.ullMemberToUid;
    const tagAvartarActionInfo* const row = actionOf(action.iAvartarId, action.iActionId);
    // This has to come before the removal: with an unknown action, the asker would lose his figure
    // and nothing would be played in its place.
    if (!isReady_ || !row) return;
    removeFigure(from);
    if (GuildPeopleItem* figure = figureOf(to)) {
        // endAction compares this ID to find out whether the figure still plays with the same
        // partner.
        figure->setInviteID(from);
        figure->startSpecAction(*row);
        if (isPlayer(from)) {
            // Only the asker's game fetches the award. The place is noted before the request goes
            // out, since gotAward drops the items there.
            awardPlace_ = figure->getPosByHead();
            SendFetchSpeActionAwardReq();
        }
    }
    showBoyAndGirlStar();
    // What is open, such as the window in which the player waits for an answer, stays so when others begin to
    // play.
    if (!isPlayer(from) && !isPlayer(to)) return;
    PeopleMenu::getInstance()->Close();
    guilds()->showGuildSpeActionDialog(false, "");
}

// The figure that both have shared becomes two again. Both are shown, even if the scene is full and others wait
// for a place.
void GuildItemMgr::endAction(uint64_t from, uint64_t to) {
    if (!isReady_) return;
    if (isPlayer(from) || isPlayer(to)) PeopleMenu::getInstance()->Close();
    // Only the asker has this timer running, so the end of an action between others must not stop
    // it.
    if (isPlayer(from)) awardTimer_.stop();
    GuildPeopleItem* const figure = figureOf(to);
    // The figure may be playing with somebody else by now. If the end of 7 and 9 is told while 9
    // already plays with 8, the figure goes on undisturbed.
    if (figure && figure->getInviteID() == from) {
        figure->stopSpecAction();
        figure->setInviteID(0);
    }
    // He gets his figure in the next step, so he must not stay in the queue and be given a place a
    // second time.
    std::erase_if(waiting_, [&](const auto& person) { return person.uid == from; });
    // Somebody who has left the scene in the meantime is no longer in the list and gets no figure.
    if (const auto* person = guildData()->GetOnlineMemberListByUid(from)) addFigure(*person);
    showBoyAndGirlStar();
}

void GuildItemMgr::gotAward(const ActionAwardGuildCSRsp& award) {
    // An answer can arrive after the action has ended. It then drops nothing and sets no timer,
    // which also ends the circle of requests.
    if (!checkIsInSpeAction(UserData::g_UserId)) return;
    if (award.iAwardNum)
        DropController::getInstance()->dropItems(
            awardPlace_, {{.iItemID = award.iAwardID, .iItemNumber = award.iAwardNum}}, true);
    awardTimer_.stop();
    // The server's figure is multiplied by 1000 for the timer, so 30 becomes 30000. With zero or
    // less no further award is asked for.
    if (award.iLeastTime > 0) awardTimer_.once(award.iLeastTime * 1000, [this] { SendFetchSpeActionAwardReq(); });
}

// --- Answers.

namespace {

void isInvited(const GuildCS_Response& answer, const Asked& asked) {
    constexpr int waitingText = 263;
    if (!asked.isHere()) return;
    // The window stays open until startAction closes it or replyCame tells of a refusal.
    guilds()->showGuildSpeActionDialog(true, gameText(waitingText));
    guildScene()->letGoOf(answer.stResponse.stActionApplyGuildCSRsp.ullToUid);
}

// Only a refusal is told here: if the other one agrees, a notice of its own begins the action.
void replyCame(const GuildCS_Response& answer) {
    constexpr int refusedText = 257;
    const NotifyActionReplyGuildCSRsp& reply = answer.stResponse.stNotifyActionReplyGuildCSRsp;
    // An agreement leaves here too, with the waiting window still open, because startAction closes
    // it.
    if (!guilds()->isInGuildScene() || reply.bResult) return;
    guilds()->showGuildSpeActionDialog(false, "");
    // If nothing is known about the other player, the window has closed all the same and only the
    // message is left out.
    if (const auto* player = HeadMgr::getInstance()->getPlayerInfo(reply.ullToUid))
        tell(gameText(refusedText, {player->szRoleName}));
}

}  // namespace

// What was sent with askAndWait has its row among the answers. The award is sent for with ask, so
// its row stands among the notices although the game has requested it.
GuildRows actionRows() {
    return {.answers = {{GUILD_ACTION_APPLY, isInvited},
                        {GUILD_ACTION_REPLY,
                         [](auto& answer) {
                             guildScene()->letGoOf(answer.stResponse.stActionReplyGuildCSRsp.ullFromUid);
                         }},
                        {GUILD_ACTION_END,
                         [](auto& answer) {
                             guildScene()->letGoOf(answer.stResponse.stActionEndGuildCSRsp.ullMemberUid);
                         }}},
            .notices = {
                {GUILD_NOTIFY_ACTION_APPLY,
                 [](auto& answer) {
                     const auto& wish = answer.stResponse.stNotifyActionApplyGuildCSRsp;
                     guildScene()->wasInvited(wish.ullFromUid, wish.iActionId);
                 }},
                {GUILD_NOTIFY_ACTION_REPLY, replyCame},
                {GUILD_NOTIFY_ACTION_START,
                 [](auto& answer) { guildScene()->startAction(answer.stResponse.stNotifyActionStartGuildCSRsp); }},
                {GUILD_NOTIFY_ACTION_END,
                 [](auto& answer) {
                     const auto& end = answer.stResponse.stNotifyActionEndGuildCSRsp;
                     guildScene()->endAction(end.ullMemberFromUid, end.ullMemberToUid);
                 }},
                {GUILD_ACTION_AWARD,
                 [](auto& answer) { guildScene()->gotAward(answer.stResponse.stActionAwardGuildCSRsp); }}}};
}
