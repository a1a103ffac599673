/*
 * Shows the player's own profile, with buttons to change it and a filter for the medals. Much of
 * what is shown comes from the local player data instead of the fetched profile. updateUI() fills
 * the window when a profile is there and sets hasProfile_; after that, a change of the city area
 * runs it again. The listener for that change lives from _beforeShow() to _afterClose(). The medal
 * filter works on the table medals_ and keeps the sort menu and its marks in step.
 */
#include "Classes/funcmodules/PersonalModule/UI/PersonInfoDialog.h"

#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/CommUI/widgets/VoiceRecorder.h"
#include "Classes/funcmodules/MedalModule/UI/MedalTable.h"
#include "Classes/funcmodules/MessageBoardModule/MessageBoardMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "Classes/funcmodules/VipModule/VipMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"

const LayoutBinding PersonInfoDialog::layout{
    "panelPlayerInfoLayer",
    "UI/Panel/panelPlayerInfo/panelPlayerInfo.ccbi",
    {member<&PersonInfoDialog::btnDescription_up>("btnDescription_up"),
     member<&PersonInfoDialog::btnDescription_down>("btnDescription_down"),
     member<&PersonInfoDialog::tfVoiceInfo>("tfVoiceInfo"),
     member<&PersonInfoDialog::btnVoiceRecord>("btnVoiceRecord"), member<&PersonInfoDialog::sortMenu>("sortMenu"),
     member<&PersonInfoDialog::btnHelpMetal>("btnHelpMetal"),
     member<&PersonInfoDialog::iconSortAll>("iconSortAll"),
     member<&PersonInfoDialog::iconSortDisabled>("iconSortDisabled"),
     member<&PersonInfoDialog::iconSortEnabled>("iconSortEnabled"),
     member<&PersonInfoDialog::iconSortGet>("iconSortGet"), unusedNode("btnPrivateMessage"),
     unusedNode("tfPrivateMessage"), unusedNode("tfLetterLeft")},
    {button<&PersonInfoDialog::_onPressSetting>("pressSetting"),
     button<&PersonInfoDialog::_onPressWriteMsg>("pressWriteMessage"),
     button<&PersonInfoDialog::_onPressDelMsg>("pressDelMessage"),
     button<&PersonInfoDialog::_onPressChangeAvatar>("pressAvatar"),
     button<&PersonInfoDialog::_onOpenRecordDialog>("pressRecord"),
     button<&PersonInfoDialog::_onPressMenu>("pressMenu"), button<&PersonInfoDialog::_onPressAll>("pressAll"),
     button<&PersonInfoDialog::_onPressNotGet>("pressEnabled"), button<&PersonInfoDialog::_onPressGet>("pressGet"),
     button<&PersonInfoDialog::_onPressNotDone>("pressDisabled"),
     button<&PersonInfoDialog::_PressMetalHelp>("pressHelpMetal"),
     button<&PersonInfoDialog::_onPressVip>("pressVip")},
    &ProfileDialog::parts};

uint64_t PersonInfoDialog::getUid() {
    return UserData::g_UserId;
}
// Read from the local player data, whereas a friend's value comes from his profile, so
// refreshMedalValue() can show a new value without another fetch.
int PersonInfoDialog::medalValue() {
    return player()->getMedalValue();
}
int PersonInfoDialog::charmLevel() const {
    return player()->getCharmLevel();
}

void PersonInfoDialog::_initUI() {
    ProfileDialog::_initUI();
    // Until updateUI() has run for this layout, _onUpdateInfo() must ignore its event, since there
    // is no profile to draw.
    hasProfile_ = false;
    makeMoodButton();
    // iconSortAll is left out because the table starts with all medals shown.
    for (engine::Node* later : {sortMenu, iconSortDisabled, iconSortEnabled, iconSortGet})
        later->setVisible(false);
    constexpr int beforeTheMedals = -1;
    // The open menu lies in the same window as the medals and has to get its touches before they
    // do.
    UIUtil::setPriority(*sortMenu, beforeTheMedals);
}

// Makes one button of the two pictures in the layout: as it looks normally, and while it is pressed.
void PersonInfoDialog::makeMoodButton() {
    // The members are weak, so these references keep the two pictures alive after they leave the
    // layout and until the button has taken them over.
    const engine::Ref<engine::NineSlice> up(btnDescription_up), down(btnDescription_down);
    // The place, position and size are read before the removal, because a removed picture has no
    // parent to ask for any more.
    engine::Node* const place = up->parent();
    const engine::Point position = up->position(), anchor = up->anchor();
    const engine::Size size = up->contentSize();
    up->removeFromParent(false);
    down->removeFromParent(false);
    auto* const mood = engine::Button::create(engine::TextLabel::create("", "Marker Felt", 20), up);
    mood->setFace(engine::Button::State::highlighted, down);
    mood->setGrowsWhenPressed(false);
    mood->setAnchor(anchor);
    mood->setPosition(position);
    mood->setPreferredSize(size);
    mood->setSelector("pressDescription");
    mood->addHandler({this, &PersonInfoDialog::_onChangeMood}, engine::touchUpInside);
    place->addChild(mood, -1);
}

void PersonInfoDialog::fetch() {
    constexpr int ownProfileOpened = 14;
    ProfileDialog::fetch();
    // The quest condition is reported with each fetch, not just with the first opening of the
    // window.
    quests()->SendFinishCondRequest(ownProfileOpened);
}

void PersonInfoDialog::_beforeShow() {
    ProfileDialog::_beforeShow();
    EventDispacher::getInstance()->addEvent(this, &PersonInfoDialog::_onUpdateInfo, "changecityareasucessful");
}

void PersonInfoDialog::_afterClose() {
    // Counterpart of addEvent() in _beforeShow(); without it the dispatcher would keep a listener
    // for a closed window.
    EventDispacher::getInstance()->removeEvent(this, "changecityareasucessful");
    ProfileDialog::_afterClose();
    // Done after the base class's step, so that an offset stored during that step is dropped as
    // well.
    medalOffset_.reset();
}

void PersonInfoDialog::_onUpdateInfo(engine::Object*) {
    if (hasProfile_) updateUI();
}

void PersonInfoDialog::updateUI() {
    constexpr int settings = 88, deletesMessages = 11;
    ProfileDialog::updateUI();
    hasProfile_ = true;
    // The button for the settings is switched by a game parameter: it shows for the value 1 and is
    // hidden for any other.
    btnSetting->setVisible(gameParameter(settings) == 1);
    // The server's copy of the name may be old: the player sees a name that he has just chosen at once.
    if (profile().bIsUseRoleName) tfName->setText(profile().szRoleName);
    level->setText(std::to_string(player()->getCurLevel()));
    tfLocation->setText(PelkoUtil::getCityInfoOnlyByAreaID(player()->GetAreaID()));
    btnVip->setVisible(true);
    btnDelMessage->setVisible(
        VipMgr::GetInstance()->HasVipPrivilegeByType(player()->getCurVipLevel(), deletesMessages));
    // Having the medal table already, or standing on its page, counts as having looked. Otherwise
    // the mark would come back with the next update while the profile still says bNewMedal.
    const bool hasLooked = medals_ || page() == PersonalMgr::medalTab;
    iconMetalNew->setVisible(profile().bNewMedal && !hasLooked);
    btnVoiceRecord->setVisible(true);
}

void PersonInfoDialog::showIntroduction() {
    ProfileDialog::showIntroduction();
    // The hint takes the place of a missing introduction, so the two don't show together.
    tfVoiceInfo->setVisible(!introduction().exists());
}

engine::Point PersonInfoDialog::getDescribtionPos() {
    return isShowing() ? tfDescription->toWorld(engine::Point{}) : engine::Point{};
}
engine::Size PersonInfoDialog::getDescribtionSize() {
    return tfDescription ? tfDescription->contentSize() : engine::Size{};
}

// --- Buttons.

void PersonInfoDialog::_onPressSetting() {
    profiles()->ShowSettingDialog(true);
}

void PersonInfoDialog::_onChangeMood() {
    profiles()->ShowMoodChangeDialog(true);
}

void PersonInfoDialog::_onPressWriteMsg() {
    board()->ShowMsbAddDialog(true, MessageBoardMgr::publicMessage, 0, false, false);
}

void PersonInfoDialog::_onPressDelMsg() {
    constexpr int empty = 129, question = 130;
    // With no messages there is nothing to ask about. Otherwise the request goes out from the
    // handler given to askThen(), not from the press itself.
    if (board()->GetMsbTotalNum() <= 0) return tell(empty);
    askThen(gameText(question), [] { board()->SendDelAllMsbRequest(); });
}

void PersonInfoDialog::_onPressChangeAvatar() {
    constexpr int people = 12, outfits = 21;
    shop()->ShowDialogToggle(true, people, outfits, 0);
    show(false);
}

void PersonInfoDialog::_onOpenRecordDialog() {
    // The introduction must not go on playing while the player records or hears a voice in the
    // other window.
    introduction().stop();
    // A published voice can be heard and deleted there without a microphone, too.
    const char* const published = profile().szMediaFileID;
    if (*published || VoiceRecorder::isAllowed()) profiles()->ShowRecordDialog(published);
}

void PersonInfoDialog::_onPressVip() {
    show(false);
    fire("showVIPDialog");
}

// --- Medals.

void PersonInfoDialog::pageOpened(int page) {
    // Clears the mark at once; updateUI() keeps it hidden later through hasLooked.
    if (page == PersonalMgr::medalTab) iconMetalNew->setVisible(false);
}

void PersonInfoDialog::refreshMedalValue() {
    tfMetalValue->setText(std::to_string(medalValue()));
}

void PersonInfoDialog::_onPressMenu() {
    sortMenu->setVisible(!sortMenu->visible());
}

void PersonInfoDialog::filterMedals(MedalFilter filter) {
    constexpr int noMedalYet = 1289;
    // The sort buttons can be pressed before a table exists; then the menu and the marks stay as
    // they are.
    if (!medals_) return;
    medals_->sayWhenEmpty(gameText(filter == runningMedals ? texts::noneHere : noMedalYet));
    // allMedals lets every kind through, any other filter just its own. With claimedMedals the
    // three tags become false, false, true.
    const auto isShown = [filter](MedalFilter kind) { return filter == allMedals || filter == kind; };
    medals_->setShowTag(isShown(runningMedals), isShown(completeMedals), isShown(claimedMedals));
    // The order must follow MedalFilter, because the filter's value is the index: completeMedals
    // is 2 and lights iconSortEnabled, while the other three marks go out.
    engine::Node* const marks[] = {iconSortAll, iconSortDisabled, iconSortEnabled, iconSortGet};
    for (int i = 0; i < 4; ++i) marks[i]->setVisible(i == filter);
    sortMenu->setVisible(false);
}

void PersonInfoDialog::_PressMetalHelp() {
    constexpr int help = 376;
    UIUtil::PressHelp(nullptr, 0, help, btnHelpMetal, engine::Align::left, -20);
}
