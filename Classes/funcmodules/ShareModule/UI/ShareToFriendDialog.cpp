/*
 * Shows one friend's message with its picture and text, lets the player step through the texts,
 * and sends the chosen one through ShareMgr. SetData must run before showing, as _beforeShow
 * builds everything from its values. If the friend's open ID is not known yet, the dialog requests
 * it and shows progress until the event with the answer arrives or the dialog closes. The diamond
 * variant changes just what _updateVisible shows.
 */
#include "Classes/funcmodules/ShareModule/UI/ShareToFriendDialog.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/ProgressModule/ProgressManager.h"
#include "Classes/funcmodules/ShareModule/ShareMgr.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/player/PlayerPlatformData.h"
#include "data/tables/FeedConfigData.h"
#include "engine/core/Events.h"
#include "engine/device/Clock.h"

const LayoutBinding ShareToFriendDialog::layout{
    "panelShareFriendLayer",
    "UI/Panel/panelFeed/panelShareFriend.ccbi",
    {member<&ShareToFriendDialog::imgHolder>("imgHolder"), member<&ShareToFriendDialog::icon>("icon"),
     member<&ShareToFriendDialog::titleLumo>("titleLumo"), member<&ShareToFriendDialog::titleSorel>("titleSorel"),
     member<&ShareToFriendDialog::info>("info"), member<&ShareToFriendDialog::rewardsGroup>("rewardsGroup")},
    {button<&ShareToFriendDialog::pressSend>("pressSend"),
     button<&ShareToFriendDialog::pressChange>("pressChange"),
     button<&ShareToFriendDialog::pressCancel>("pressCancel")},
    &AbstractDialog::layout};

// Uses the same panel as its parent and binds just the reward label itself; the other members and
// the buttons come from the parent's layout.
const LayoutBinding ShareToFriendDiamondDialog::layout{
    "panelShareFriendLayer",
    "UI/Panel/panelFeed/panelShareFriend.ccbi",
    {member<&ShareToFriendDiamondDialog::tfDiamondRewards>("tfDiamondRewards")},
    {},
    &ShareToFriendDialog::layout};

static PlayerPlatformData* players() {
    return DataManager::getInstance()->getPlayerPlatformData();
}

// Feed type 12 gives "ShareImage/12.png".
std::string feedPicture(int feedType) {
    return engine::formatText("ShareImage/%d.png", {feedType});
}

void ShareToFriendDialog::SetData(int feedType, uint64_t uid, engine::RenderTexture* picture,
                                  std::string_view text) {
    feedType_ = feedType;
    uid_ = uid;
    picture_ = picture;
    text_ = text;
}

void ShareToFriendDialog::_beforeShow() {
    _updateUI();
    _updateVisible();
}

void ShareToFriendDialog::_updateUI() {
    const tagFeeds_Client* feed = config<FeedConfigData>().getCfgByType(feedType_);
    // Without a row for the feed type, the icon and the text are left as they are and nobody is
    // looked up.
    if (!feed) return;
    if (picture_) {
        icon->setTexture(picture_->texture());
    } else {
        icon->setPicture(feedPicture(feedType_));
    }
    PelkoUtil::fitInto(icon, imgHolder->contentSize());
    // A uid of 0 means that there is no friend to look up.
    if (uid_ && !players()->getOpenIDByUid(uid_)) askWhoItIs();
    // The last text is never the first one shown: it comes only when the player asks for another.
    showText(feed->iTextNum > 1 ? engine::Random::below(feed->iTextNum - 1) : 0);
}

void ShareToFriendDialog::_updateVisible() {
    const auto platform = DataManager::getInstance()->platform;
    rewardsGroup->setVisible(false);
    titleLumo->setVisible(platform == PelkoProtocol::PLATFORM_LUMO);
    titleSorel->setVisible(platform == PelkoProtocol::PLATFORM_SOREL);
}

// Called from _beforeShow in place of the parent's version, so the reward takes the place of both
// platform titles. A parameter value of 20 is shown as "+20".
void ShareToFriendDiamondDialog::_updateVisible() {
    rewardsGroup->setVisible(true);
    titleLumo->setVisible(false);
    titleSorel->setVisible(false);
    tfDiamondRewards->setText(engine::formatText("+%d", {gameParameter(parameters::newFriendReward)}));
}

// --- Finding out who the friend is.

void ShareToFriendDialog::askWhoItIs() {
    // Tells _beforeClose that the progress display is still up and has to be hidden.
    isWaiting_ = true;
    ProgressManager::GetInstance()->ShowProgress();
    // Listens before asking, so that the answer can't be missed.
    EventDispacher::getInstance()->addEvent(this, &ShareToFriendDialog::friendsCame, "hasfetchsnapinfo");
    friends()->SendSnapRequest(uid_);
}

void ShareToFriendDialog::friendsCame(engine::Object*) {
    // The event doesn't say whom it is about. As long as this friend's open ID is unknown, the
    // dialog goes on waiting.
    if (!players()->getOpenIDByUid(uid_)) return;
    isWaiting_ = false;
    ProgressManager::GetInstance()->HideProgress();
    EventDispacher::getInstance()->removeEvent(this, "hasfetchsnapinfo");
}

void ShareToFriendDialog::_beforeClose() {
    EventDispacher::getInstance()->removeEvent(this, "hasfetchsnapinfo");
    // The flag is read and cleared in one step, so progress is hidden here just when friendsCame
    // hasn't already done it.
    if (std::exchange(isWaiting_, false)) ProgressManager::GetInstance()->HideProgress();
    picture_ = nullptr;
}

// --- The message's text.

void ShareToFriendDialog::showText(int index) {
    const tagFeeds_Client* feed = config<FeedConfigData>().getCfgByType(feedType_);
    textIndex_ = index;
    if (!feed || feed->iTextNum < 1) return info->setText("");
    // The index has to be below iTextNum; _updateUI and pressChange both see to that.
    const std::string_view words = feed->aszText[index];
    // Formats just when a text was given and the words have a place for it; otherwise the words
    // are shown unchanged.
    const bool takesText = !text_.empty() && words.find("%s") != words.npos;
    info->setText(takesText ? engine::formatText(words, {text_}) : std::string(words));
}

void ShareToFriendDialog::pressChange() {
    const tagFeeds_Client* feed = config<FeedConfigData>().getCfgByType(feedType_);
    // Wraps round after the last text: with 3 texts, index 2 leads to (2 + 1) % 3 = 0.
    if (feed && feed->iTextNum > 0) showText((textIndex_ + 1) % feed->iTextNum);
}

void ShareToFriendDialog::pressSend() {
    ShareMgr::GetInstance()->SendShareToOneFriend(feedType_, uid_, textIndex_, info->text());
    show(false);
}
