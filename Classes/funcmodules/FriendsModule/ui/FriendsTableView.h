#pragma once

#include <map>

#include "Classes/funcmodules/FriendsModule/friendInfo.h"
#include "Classes/middle/headMgr/FriendCard.h"
#include "Classes/middle/headMgr/PeopleList.h"

// These cards stand before the friends, and before the strangers of the community.
enum SpecialFriend : uint64_t {
    FRIEND_NPC = 1,      // the tutorial's town
    FRIEND_INVITE = 2,   // asks friends to come and play
    FRIEND_BOTTLE = 3,   // finds strangers
    FRIEND_VOTE = 4,     // for one of two candidates
    FRIEND_CONTEST = 5,  // the player as a candidate
};

// A player's card.
class FriendsItem : public FriendCard {
public:
    static const LayoutBinding layout;
    FriendsItem() : FriendCard(layout) {}
    void UpdateItem(const friendInfo& row, bool isSpecial);
    // Shows the player as a row to be ticked, without the marks of what there is to do in the friend's town.
    void showChoice(const friendInfo& row, bool isTicked);
    // Shows who asks for help, without the tick on the friend whose town is shown.
    void showAsking(uint64_t uid, bool isHelped);

private:
    void showSpecial();
    void showMarks();
    void pressDel();

    engine::Weak<engine::Node> communityTitleHolder, collectMask, doneMask, iconMutual, iconState_go,
        iconState_help, iconState_heart, btnDel, lbs, blueBg, defaultBg, tfNPCName, tfAddFriend, tfBottle, tfVote,
        tfContest;
    engine::Weak<engine::Label> tfDistance;
    friendInfo row_;
};

// The friends of one page.
class FriendsTableView : public PeopleList {
public:
    bool init(engine::Size size);

    // A page that opens is scrolled to where the player left it, if it shows friends. Others begin with their
    // first card.
    void setData(std::vector<friendInfo> rows, MENU_TYPE_FRIEND_DIALOG page);
    void leavePage() { page_ = 0; }                     // the next one opens, even if it is the same
    engine::Node* cardOf(SpecialFriend special) const;  // null while it isn't in view

protected:
    uint64_t playerAt(int row) override;

private:
    int cellCount() override { return static_cast<int>(rows_.size()); }
    engine::TableCell* createCell() override { return engine::make<FriendsItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;
    void cellTouched(engine::TableCell* cell, int row) override;
    void scrollViewDidStop(engine::ScrollView* view) override;

    bool isSpecial(int row) const { return row < specials_; }
    void openSpecial(uint64_t card);

    std::vector<friendInfo> rows_;
    int specials_ = 0;
    int page_ = 0;
    std::map<int, float> offsets_;  // by page
};
