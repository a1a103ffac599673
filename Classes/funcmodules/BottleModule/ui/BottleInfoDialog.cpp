/*
 * Shows one fished player on a card and lets the user befriend him or throw him back. setPlayer
 * keeps the uid and fills the card only while it is showing; _beforeShow calls it again with the
 * stored uid, so a player set earlier appears on opening. The gender may become known later than
 * the rest, which is why showGender runs both from setPlayer and on the event "hasfetchsnapinfo".
 * What a press leads to is left to the bottle manager, whose state decides how a throw continues.
 */
#include "Classes/funcmodules/BottleModule/ui/BottleInfoDialog.h"

#include "Classes/framework/SoundManager.h"
#include "Classes/framework/UIComponent/DeafSpot.h"
#include "Classes/funcmodules/BottleModule/BottleMgr.h"
#include "Classes/funcmodules/BottleModule/ui/BottleDialog.h"
#include "Classes/funcmodules/PersonalModule/Person.records.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/middle/headMgr/HeadMgr.h"
#include "data/Texts.h"
#include "data/tables/FeedConfigData.h"
#include "engine/core/Events.h"
#include "engine/device/Clock.h"

const LayoutBinding BottleInfoDialog::layout{
    "paneBottle_targetLayer",
    "UI/Panel/panelBottle/panelBottle_target.ccbi",
    {extraMember<&BottleInfoDialog::tfName>("tfName"), member<&BottleInfoDialog::tfInfo>("tfInfo"),
     member<&BottleInfoDialog::tfAddInfo>("tfAddInfo"), member<&BottleInfoDialog::tfTimes>("tfTimes"),
     member<&BottleInfoDialog::btnAdd>("btnAdd"), member<&BottleInfoDialog::avatarHolder>("avatarHolder"),
     member<&BottleInfoDialog::vipShellHolder>("vipShellHolder"),
     member<&BottleInfoDialog::iconSameCity>("iconSameCity"), member<&BottleInfoDialog::iconBoy>("iconBoy"),
     member<&BottleInfoDialog::iconGirl>("iconGirl")},
    {button<&BottleInfoDialog::pressAdd>("pressAdd"), button<&BottleInfoDialog::pressThrow>("pressThrow"),
     button<&BottleInfoDialog::pressAvatar>("pressAvatar")},
    &AbstractDialog::layout};

void BottleInfoDialog::_initUI() {
    AbstractDialog::_initUI();
    tfInfo->setText(gameText(textAboutBottles));
}

void BottleInfoDialog::_beforeShow() {
    // Listening starts before the card is filled, so player info that arrives from then on still
    // sets the gender icons.
    EventDispacher::getInstance()->addEvent(this, &BottleInfoDialog::showGender, "hasfetchsnapinfo");
    setPlayer(uid_);
}

// Ends the listening that _beforeShow began; otherwise a closed card would go on reacting to the
// event.
void BottleInfoDialog::_afterClose() {
    EventDispacher::getInstance()->removeEvent(this, "hasfetchsnapinfo");
    AbstractDialog::_afterClose();
}

void BottleInfoDialog::setPlayer(uint64_t uid) {
    uid_ = uid;
    if (!isShowing()) return;
    face_.show(uid,
               {.head = avatarHolder, .vipFrame = vipShellHolder, .frameStyle = VIP_BOX_LARGE, .name = tfName});
    // With uid 0 the manager isn't asked and the icon stays hidden.
    iconSameCity->setVisible(uid && bottles()->isInSameCity(uid));
    tfTimes->setText(bottlesLeft());
    showGender(nullptr);
    showTextLine();
}

// Hides both icons while the player's info is unknown. The argument is unused, so setPlayer can
// pass null.
void BottleInfoDialog::showGender(engine::Object*) {
    const auto* const player = HeadMgr::getInstance()->getPlayerInfo(uid_);
    iconBoy->setVisible(player && player->bGender == PelkoProtocol::PERSON_GENDER_MALE);
    iconGirl->setVisible(player && player->bGender == PelkoProtocol::PERSON_GENDER_FEMALE);
}

// People from the player's city get the first text, all others any of the rest by chance.
void BottleInfoDialog::showTextLine() {
    constexpr int bottleTexts = 20;
    const auto* const texts = config<FeedConfigData>().getCfgByType(bottleTexts);
    // The row's own count is capped by the size of its array, so a count that is too large can't
    // lead past the end.
    const int count = texts ? std::min<int>(texts->iTextNum, std::size(texts->aszText)) : 0;
    if (count <= 0) return tfAddInfo->setText("");
    const bool isNeighbour = bottles()->isInSameCity(uid_);
    // With 5 texts a neighbour gets index 0 and others get 1 to 4. A single text serves everybody,
    // which also avoids drawing from an empty range.
    tfAddInfo->setText(texts->aszText[isNeighbour || count == 1 ? 0 : 1 + engine::Random::below(count - 1)]);
}

void BottleInfoDialog::pressAdd() {
    DeafSpot::underFinger();  // a second tap there would pay for a net, or throw a whole one back
    fire("EVENT_BOTTLE_INFO_ADD_FRIEND");
    bottles()->addFriend(uid_);
}

// In the state `many` the manager gives this one player up and nothing more happens here. In other
// states the previous state is restored first, and only then does the fishing window open again.
void BottleInfoDialog::pressThrow() {
    DeafSpot::underFinger();  // the button that casts a net appears there, too
    SoundManager::GetInstance()->PlayEffect("sound/ThrowOut.mp3");
    show(false);
    if (bottles()->getCurrentState() == BottleState::many) return bottles()->GiveUpBottle(uid_);
    bottles()->setCurrentState(bottles()->getLastState());
    bottles()->showBottleDialog(true);
}

void BottleInfoDialog::pressAvatar() {
    profiles()->ShowStrangerInfoDialog(true, uid_);
}

engine::Point BottleInfoDialog::GetAddButtonPos() {
    return isShowing() ? middleOnScreen(btnAdd) : engine::Point{};
}
