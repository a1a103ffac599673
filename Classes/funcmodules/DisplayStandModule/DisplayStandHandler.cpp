/*
 * Hands the server's answers about display stands to DisplayStandMgr. The table maps a command to
 * a small function, which picks the field of the answer that belongs to this command and calls the
 * matching method of stands(). Where the outcome depends on the player's whereabouts or on what he
 * asked for, the function also looks at Asked. A refusal goes to refused, which undoes what the
 * request had begun, and a second table takes the praise notice.
 */
#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "data/player/DataManager.h"

using namespace PelkoProtocol;

namespace {

using Answer = DisplayLibrary_Response;

// One body type serves all commands here, so the caller must read the field that goes with
// bCommand.
const DisplayLibraryResParam& bodyOf(const Answer& answer) {
    return answer.stDisplayLibraryResParam;
}

// Visits and purchases take the id that was asked for from the request, not from the answer.
const DisplayLibraryReqParam& wishOf(const Asked& asked) {
    return asked.request<DisplayLibrary_Request>().stDisplayLibraryReqParam;
}

// Whether the player still looks at his own stand, as he did when he asked.
bool isOnScreen(const Asked& asked) {
    // isHere alone would also hold for a player who asked at a friend's stand and stayed there, so
    // isAtHome is tested too.
    return asked.isHere() && isAtHome();
}

// A player who has gone elsewhere since he asked isn't taken to his stand any more.
void ownStand(const Answer& answer, const Asked& asked) {
    // The answer is passed on even when he has left, since the data of his stand are of use
    // anywhere; the flag only decides about the screen.
    stands()->ReceiveSelfDisplayStandInfo(bodyOf(answer).stDisplayLibrary, asked.isHere());
}
void visit(const Answer& answer, const Asked& asked) {
    // A late visit is dropped whole, so it can't replace the visited stand that the manager holds
    // by then.
    if (!asked.isHere()) return;
    const DisplayLibraryReqParam& wish = wishOf(asked);
    // With a password the stand comes in stVerifyResult and its owner is in stVerifyPwd.ullUid,
    // without one they are in stFirendDisplayLibrary and ullFriendUid. Both choices must follow
    // the same flag, or stand and owner wouldn't belong together.
    const bool hasCode = answer.bCommand == DISPLAY_VISIT_WITH_PASSWORD;
    stands()->onReceiveFriendDisplayStandInfo(
        hasCode ? bodyOf(answer).stVerifyResult : bodyOf(answer).stFirendDisplayLibrary,
        hasCode ? wish.stVerifyPwd.ullUid : wish.ullFriendUid);
}

Refusal refused(const Answer& answer, const Asked& asked) {
    switch (answer.bCommand) {
        case DISPLAY_FETCH:
            // If the wish to enter stayed set, a later fetch made in the background could take the
            // player to his stand.
            stands()->fetchRefused();
            break;
        case DISPLAY_BUY_EFFECT:
        case DISPLAY_BUY_BACKGROUND:
        case DISPLAY_USE_EFFECT:
        case DISPLAY_USE_BACKGROUND:
            // What was tried on gives way to the decoration in use. If his own stand is no longer
            // on screen, there is nothing to set back.
            if (isOnScreen(asked)) stands()->endTrial();
            break;
        default:
            break;
    }
    return Refusal::tell;
}

using DisplayStandHandler = Answers<Answer>;

// The functions call stands() when an answer arrives, not while this table is set up at program
// start, so the table doesn't need the manager to exist yet.
const DisplayStandHandler answers{
    .rows = {{DISPLAY_FETCH, ownStand},
             {DISPLAY_OPEN_SLOT,
              [](const Answer& answer, const Asked& asked) {
                  stands()->openOneDisplayStandItem(bodyOf(answer).wCapacity, isOnScreen(asked));
              }},
             {DISPLAY_ADD,
              [](const Answer& answer, const Asked& asked) {
                  // The flag goes along as an argument instead of guarding the call: the manager
                  // must learn of the change wherever the player is.
                  stands()->onReceiveAddItem(bodyOf(answer).stAddShow, isOnScreen(asked));
              }},
             {DISPLAY_REMOVE,
              [](const Answer& answer, const Asked& asked) {
                  stands()->onReceiveDecItem(bodyOf(answer).stDecShow, isOnScreen(asked));
              }},
             {DISPLAY_PRAISE, [](const Answer& answer) { stands()->onReceiveSendLike(bodyOf(answer).dwLeftNum); }},
             {DISPLAY_SET_PASSWORD,
              [](const Answer& answer) { stands()->onReceivePasswordChange(bodyOf(answer).nPassword); }},
             {DISPLAY_VISIT, visit},
             {DISPLAY_VISIT_WITH_PASSWORD, visit},
             {DISPLAY_TAKE_AWARD,
              [](const Answer& answer) { stands()->onReceiveReward(bodyOf(answer).stDisplayAward); }},
             {DISPLAY_TAKE_PRAISE_AWARD,
              [](const Answer& answer) { stands()->onReceiveLikeReward(bodyOf(answer).stDisplayAwardPraise); }},
             {DISPLAY_PRAISE_LOG,
              [](const Answer& answer) { stands()->onReceiveLikeRecord(bodyOf(answer).stDisplayPraiseLog); }},
             {DISPLAY_AWARD_LOG,
              [](const Answer& answer) { stands()->onReceiveRewardRecord(bodyOf(answer).stDisplayAwardLog); }},
             {DISPLAY_VISITOR_LOG},
             {DISPLAY_FETCH_DECORATION,
              [](const Answer& answer) { stands()->onReveiveBgAndEffList(bodyOf(answer).stEffectAndBG); }},
             {DISPLAY_USE_EFFECT,
              [](const Answer& answer, const Asked& asked) {
                  // Effects and backgrounds go to the same method as a bare id; the two rows
                  // differ only in the field they read.
                  stands()->onReceiveSelectBgOrEff(static_cast<int>(bodyOf(answer).dwSelectedEffectId),
                                                   isOnScreen(asked));
              }},
             {DISPLAY_USE_BACKGROUND,
              [](const Answer& answer, const Asked& asked) {
                  stands()->onReceiveSelectBgOrEff(static_cast<int>(bodyOf(answer).dwSelectedBgId),
                                                   isOnScreen(asked));
              }},
             {DISPLAY_USE_OPACITY,
              [](const Answer& answer, const Asked& asked) {
                  // iAlphaID is a key into the opacity table, not a percentage.
                  stands()->onReceiveSelectOpacity(bodyOf(answer).iAlphaID, isOnScreen(asked));
              }},
             {DISPLAY_BUY_EFFECT,
              [](const Answer& answer, const Asked& asked) {
                  stands()->onReceiveBuyEffect(bodyOf(answer).stBuyEffResultInfo);
                  // The list of owned things is updated first, then the new one is put to use. Its
                  // id comes from the request, so it is the one bought even if the player has
                  // tried on another since.
                  stands()->setCurrUseBgOrEff(static_cast<int>(wishOf(asked).dwEffectId));
              }},
             {DISPLAY_BUY_BACKGROUND,
              [](const Answer& answer, const Asked& asked) {
                  stands()->onReceiveBuyBg(bodyOf(answer).stBuyBGResultInfo);
                  stands()->setCurrUseBgOrEff(static_cast<int>(wishOf(asked).dwBgId));
              }},
             {DISPLAY_OPEN,
              [](const Answer& answer, const Asked& asked) {
                  stands()->standOpened(bodyOf(answer).stLibraryOrg, asked.isHere());
              }},
             {DISPLAY_HIDE_ALL,
              [](const Answer&, const Asked& asked) { stands()->onReceiveOneKeyRecycle(isOnScreen(asked)); }}},
    .refused = refused};

// This notice comes unasked, so it doesn't end the waiting for an answer.
const Answers<Answer> notices{
    .rows = {{DISPLAY_PRAISED,
              [](const Answer& answer) { stands()->onFriendLikeNotify(bodyOf(answer).wPraisedCount); }}},
    .isWaitedFor = false};

}  // namespace
