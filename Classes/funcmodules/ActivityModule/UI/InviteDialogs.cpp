#include "Classes/funcmodules/ActivityModule/UI/InviteDialogs.h"

#include "Classes/funcmodules/ActivityModule/ActivityMgr.h"
#include "Classes/funcmodules/CommUI/widgets/ChatGuideMessage.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/FriendsModule/ui/FriendsTableView.h"
#include "Classes/funcmodules/ShareModule/ShareMgr.h"
#include "data/Texts.h"
#include "data/tables/FeedConfigData.h"
#include "engine/core/Events.h"
#include "engine/device/Clock.h"

namespace {

// Naming who invited the player is a step of the tutorial, which goes on with this event.
void endStep() {
    fire("EVENT_CHOOSE_INVITE_FRIEND_END");
}

}  // namespace

// --- Choosing one of several friends.

void NewInviteTableView::setData(const std::vector<friendInfo>& friends) {
    friends_.clear();
    // Only who they are and their level: marks and visits belong to the friends' window.
    for (const friendInfo& row : friends) friends_.push_back({.uid = row.uid, .level = row.level});
    reload();
}

engine::TableCell* NewInviteTableView::createCell() {
    return engine::make<FriendsItem>();
}

void NewInviteTableView::fillCell(engine::TableCell* cell, int row) {
    static_cast<FriendsItem*>(cell)->UpdateItem(friends_[static_cast<size_t>(row)], false);
}

void NewInviteTableView::cellTouched(engine::TableCell*, int row) {
    activities()->showConfirmFeedDialog(playerAt(row));
}

// The question stands in a speech bubble like those of the tutorial, but without its arrow.
class InviteSpeaker : public cQuestChatWorldGuideMsg {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }

    bool init() {
        if (!cQuestChatWorldGuideMsg::init()) return false;
        iconArrow->setVisible(false);
        return true;
    }

private:
    engine::Weak<engine::Node> iconArrow;
};
const LayoutBinding InviteSpeaker::layout{"panelNewLayer",
                                          "UI/Panel/panelNew/panelNew.ccbi",
                                          {member<&InviteSpeaker::iconArrow>("iconArrow")},
                                          {},
                                          &cQuestChatWorldGuideMsg::layout};

const LayoutBinding NewInviteDialog::layout{
    "panelFriendChooseLayer",
    "UI/Panel/panelFriend/panelFriendChoose.ccbi",
    {member<&NewInviteDialog::listRect2>("listRect2"), member<&NewInviteDialog::bubbleHolder>("bubbleHolder")},
    {},
    &AbstractDialog::layout};

void NewInviteDialog::_initUI() {
    AbstractDialog::_initUI();
    list_ = ListLayer::createIn<NewInviteTableView>(listRect2);
    speaker_ = engine::make<InviteSpeaker>();
    bubbleHolder->addChild(speaker_);
}

void NewInviteDialog::_beforeShow() {
    constexpr int whoInvitedYou = 222;
    list_->setData(friends()->getLumoFriendData());
    speaker_->setData(gameText(whoInvitedYou));
}

void NewInviteDialog::_beforeClose() {
    endStep();
}

// --- The question whether it was this friend who invited the player.

const LayoutBinding ConfirmAvatarFeedDialog::layout{
    "panelConfirmAvatarLayer",
    "UI/Panel/panelConfirm/panelConfirmAvatar.ccbi",
    {member<&ConfirmAvatarFeedDialog::vipShellHolder>("vipShellHolder"),
     member<&ConfirmAvatarFeedDialog::avatarHolder>("avatarHolder"),
     member<&ConfirmAvatarFeedDialog::tfName>("tfName"), member<&ConfirmAvatarFeedDialog::info>("info")},
    {menuItem<&ConfirmAvatarFeedDialog::pressOk>("pressOk")},
    &AbstractDialog::layout};

void ConfirmAvatarFeedDialog::_beforeShow() {
    constexpr int question = 221;
    face_.show(uid_, {.head = avatarHolder, .vipFrame = vipShellHolder, .name = tfName, .shortensName = true});
    info->setText(gameText(question));
}

void ConfirmAvatarFeedDialog::pressOk() {
    activities()->SendInviteRequest(uid_);
    show(false);
    activities()->showNewInviteDialog(false);
}

// --- The news that the player's only friend counts as the one who invited him.

const LayoutBinding NewAvatarFeedDialog::layout{
    "panelNewAvatarLayer",
    "UI/Panel/panelNew/panelNewAvatar.ccbi",
    {member<&NewAvatarFeedDialog::vipShellHolder>("vipShellHolder"),
     member<&NewAvatarFeedDialog::avatarHolder>("avatarHolder"), member<&NewAvatarFeedDialog::tfName>("tfName"),
     member<&NewAvatarFeedDialog::tf>("tf")},
    {},
    &AbstractDialog::layout};

void NewAvatarFeedDialog::_beforeShow() {
    constexpr int heInvitedYou = 220;
    face_.show(uid_, {.head = avatarHolder, .vipFrame = vipShellHolder, .name = tfName, .shortensName = true});
    tf->setText(gameText(heInvitedYou));
}

void NewAvatarFeedDialog::_beforeClose() {
    endStep();
}

// --- Inviting a friend.

const LayoutBinding InviteFeedDialog::layout{"panelInviteLayer",
                                             "UI/Panel/panelInvite/panelInvite.ccbi",
                                             {},
                                             {button<&InviteFeedDialog::pressInvite>("pressInvite")},
                                             &AbstractDialog::layout};

// The player chooses on the platform whom he invites.
void InviteFeedDialog::pressInvite() {
    constexpr int invitation = 2;
    const tagFeeds_Client* const feed = config<FeedConfigData>().getCfgByType(invitation);
    const int texts = feed ? feed->iTextNum : 0;
    const int index = texts > 1 ? engine::Random::below(texts - 1) : 0;
    ShareMgr::GetInstance()->SendShareToOneFriend(invitation, 0, index, texts > 0 ? feed->aszText[index] : "");
}
