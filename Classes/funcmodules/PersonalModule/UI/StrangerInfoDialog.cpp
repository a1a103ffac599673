/*
 * Shows another player's card in two steps. `showWhoHeIs()` clears what belonged to the last
 * player and fills in what can be had from the id alone, and `setData()` adds the rest from the
 * fetched profile. `uid_` ties it together: the request, the face, the friend and black list
 * checks and the buttons all use it. The recorded introduction is stopped whenever the card
 * changes its player or closes.
 */
#include "Classes/funcmodules/PersonalModule/UI/StrangerInfoDialog.h"

#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/innergame/mall/MapItemModule/MallMapItemMgr.h"
#include "Classes/middle/headMgr/HeadMgr.h"
#include "engine/core/Events.h"

using namespace PelkoProtocol;

// The names in quotes are those used in the layout file, so a rename has to be made in both
// places. The three `unusedNode` entries are nodes for which the class has no member.
const LayoutBinding StrangerInfoDialog::layout{"panelStrangerInfoLayer",
                                               "UI/Panel/panelPlayerInfo/panelStrangerInfo.ccbi",
                                               {member<&StrangerInfoDialog::tfContent>("tfContent"),
                                                member<&StrangerInfoDialog::tfName>("tfName"),
                                                member<&StrangerInfoDialog::tfLocation>("tfLocation"),
                                                member<&StrangerInfoDialog::avatarHolder>("avatarHolder"),
                                                member<&StrangerInfoDialog::vipShellHolder>("vipShellHolder"),
                                                member<&StrangerInfoDialog::avatarNpcHolder>("avatarNpcHolder"),
                                                member<&StrangerInfoDialog::charmTitleHolder>("charmTitleHolder"),
                                                member<&StrangerInfoDialog::level>("level"),
                                                member<&StrangerInfoDialog::tfToday>("tfToday"),
                                                member<&StrangerInfoDialog::tfAll>("tfAll"),
                                                member<&StrangerInfoDialog::tfBoth>("tfBoth"),
                                                member<&StrangerInfoDialog::tfFans>("tfFans"),
                                                member<&StrangerInfoDialog::tfProsp>("tfProsp"),
                                                member<&StrangerInfoDialog::tfMetalValue>("tfMetalValue"),
                                                member<&StrangerInfoDialog::tfVoicePlayTime>("tfVoicePlayTime"),
                                                member<&StrangerInfoDialog::iconBoy>("iconBoy"),
                                                member<&StrangerInfoDialog::iconGirl>("iconGirl"),
                                                member<&StrangerInfoDialog::iconFriend>("iconFriend"),
                                                member<&StrangerInfoDialog::iconNoFriend>("iconNoFriend"),
                                                member<&StrangerInfoDialog::btnVisit>("btnVisit"),
                                                member<&StrangerInfoDialog::btnBlack>("btnBlack"),
                                                member<&StrangerInfoDialog::btnNoBlack>("btnNoBlack"),
                                                member<&StrangerInfoDialog::voiceGroup>("voiceGroup"),
                                                member<&StrangerInfoDialog::btnVoicePlay>("btnVoicePlay"),
                                                member<&StrangerInfoDialog::btnVoiceStop>("btnVoiceStop"),
                                                unusedNode("lumoVipIcon"),
                                                unusedNode("tfVoiceInfo"),
                                                unusedNode("btnVoiceRecord")},
                                               {button<&StrangerInfoDialog::_onPressVisit>("pressVisit"),
                                                button<&StrangerInfoDialog::_onPressPlayVoice>("pressPlay"),
                                                button<&StrangerInfoDialog::_onPressStopVoice>("pressStop"),
                                                button<&StrangerInfoDialog::_onPressBlack>("pressBlack"),
                                                button<&StrangerInfoDialog::_onPressNoBlack>("pressNoBlack")},
                                               &AbstractDialog::layout};

// `std::exchange` stores the new id and returns the old one, so the comparison is with the player
// shown until now. The same id again changes nothing. While the dialog is hidden the id is only
// stored, and `_beforeShow()` draws it later.
void StrangerInfoDialog::setUid(uint64_t uid) {
    if (uid == std::exchange(uid_, uid) || !isShowing()) return;
    // The old player's details are cleared before the request, so they don't stand under the new
    // name while the answer is on its way.
    showWhoHeIs();
    fetch();
}

void StrangerInfoDialog::_beforeShow() {
    showWhoHeIs();
}

void StrangerInfoDialog::fetch() {
    profiles()->SendFetchPerson(uid_);
}

// His head and name show at once when they are known.
void StrangerInfoDialog::showWhoHeIs() {
    // Otherwise the last player's voice would go on while its controls are hidden.
    introduction_.stop();
    // These depend on the profile or on the friend lists. `UpdateBlack()` below brings back the
    // ones that need only the id, while the gender icons and the voice wait for `setData()`.
    for (engine::Node* later : {iconBoy, iconGirl, iconFriend, iconNoFriend, btnBlack, btnNoBlack, voiceGroup})
        later->setVisible(false);
    for (engine::Label* label : std::initializer_list<engine::Label*>{tfContent, tfLocation, tfToday, tfAll,
                                                                      tfBoth, tfFans, tfProsp, tfMetalValue})
        label->setText("");
    face_.show(uid_, {.head = avatarHolder,
                      .vipFrame = vipShellHolder,
                      .frameStyle = VIP_BOX_PROFILE,
                      .name = tfName,
                      .level = level,
                      .charmLevel = charmTitleHolder});
    // A new figure is made on each call, so the old one has to go first or they would pile up in
    // the holder.
    avatarNpcHolder->removeAllChildren();
    auto* const figure = engine::Sprite::create();
    avatarNpcHolder->addChild(figure);
    HeadMgr::getInstance()->setPlayerAvatar(uid_, figure, 0);
    // The anchor is the middle of the figure's lower edge, and it is put at the middle of the
    // holder's lower edge. In a holder 200 wide the figure stands at (100, 0), whatever its own
    // size.
    figure->setAnchor({0.5f, 0});
    figure->setPosition({avatarNpcHolder->contentSize().width / 2, 0});
    UpdateBlack();
}

void StrangerInfoDialog::setData(const FetchPersonRsp& profile) {
    // Each icon is tested by itself, so a gender that is neither value shows none.
    iconBoy->setVisible(profile.bGender == PERSON_GENDER_MALE);
    iconGirl->setVisible(profile.bGender == PERSON_GENDER_FEMALE);
    tfContent->setText(profile.szMood);
    tfToday->setText(std::to_string(profile.dwVisitedTimes));
    tfAll->setText(std::to_string(profile.wFriendNumber));
    tfBoth->setText(std::to_string(profile.wMutualFriendNumber));
    tfFans->setText(PersonalMgr::GetFollowerNumberToString(profile.dwNewFollowerNumber));
    tfProsp->setText(std::to_string(profile.iProsperityHighest));
    tfMetalValue->setText(std::to_string(profile.dwMedal));
    tfLocation->setText(PelkoUtil::getCityInfoOnlyByAreaID(static_cast<int>(profile.dwAreaID)));
    // Has to come before the check below, for `show()` works out whether there is a recording and
    // also sets the visibility of the group.
    introduction_.show({voiceGroup, btnVoicePlay, btnVoiceStop, tfVoicePlayTime}, profile.szMediaFileID);
    // `show()` decides about the group by a game parameter alone. A player without a recording
    // gets no voice controls here.
    if (!introduction_.exists()) voiceGroup->setVisible(false);
    UpdateBlack();
}

// Sets the buttons and icons that depend on how the two players stand to each other, from the
// current lists. A blocked player gets only the button that unblocks. One who isn't blocked gets
// the button that blocks, unless he is an app friend, who gets neither. The unblocking button
// doesn't look at app friends, so a block on one can still be lifted.
void StrangerInfoDialog::UpdateBlack() {
    const bool isBlocked = friends()->IsBlackByMe(uid_), isFriend = friends()->IsMyFriend(uid_);
    btnBlack->setVisible(!isBlocked && !friends()->IsAppFriend(uid_));
    btnNoBlack->setVisible(isBlocked);
    iconFriend->setVisible(isFriend);
    iconNoFriend->setVisible(!isFriend);
}

void StrangerInfoDialog::_beforeClose() {
    // The recording is played by the shared `VoiceMgr` and wouldn't end by itself with the card.
    introduction_.stop();
}

void StrangerInfoDialog::_onPressVisit() {
    // When the player is asked to wait, the visit is dropped here: no request goes out and the
    // dialogs stay open.
    if (MallMapItemMgr::asksToWait()) return;
    friends()->VisitFriends(uid_);
    fire("strangerinfodialogvisit");
    // Last, because this card is one of the dialogs being closed.
    DialogsManager::GetInstanse()->CloseAllDialog();
}

void StrangerInfoDialog::_onPressBlack() {
    // Only the request goes out here. The buttons keep their state until `UpdateBlack()` runs
    // again, and the same holds for the opposite request below.
    friends()->SendAddBlackRequest(uid_);
}
void StrangerInfoDialog::_onPressNoBlack() {
    friends()->SendDelBlackRequest(uid_);
}
