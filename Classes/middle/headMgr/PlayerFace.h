#pragma once

#include "Classes/middle/headMgr/HeadIcon.h"

class CharmLevelIcon;
class CommunityRankIcon;

// Where a layout shows a player. What it has no place for stays null.
struct FacePlaces {
    engine::Node* head = nullptr;
    engine::Node* vipFrame = nullptr;
    VIP_BOX_STYLE frameStyle = VIP_BOX_MIDDLE;
    engine::Label* name = nullptr;
    bool shortensName = false;
    int nameWidth = 0;  // the widest that stays whole; 0: the usual one
    engine::Label* level = nullptr;
    engine::Node* communityTitle = nullptr;
    engine::Node* charmLevel = nullptr;
};

// Who a player is, in a window or a row: empty at first when nobody knows him, filled as soon as his snapshot
// comes. Showing somebody else ends the wait for the first.
//
//     face_.show(friend.uid, {.head = avatarHolder, .vipFrame = vipShellHolder, .name = name1});
class PlayerFace {
public:
    // With `skipFetch` nobody is asked: a list asks for all its rows at once (PeopleList).
    void show(uint64_t uid, const FacePlaces& places, bool skipFetch = false);
    // Shows a picture in place of a player, for a card that stands for nobody.
    void showPicture(std::string_view file, const FacePlaces& places);
    HeadIcon* headIn(engine::Node* holder);  // null without a holder

private:
    void clear(const FacePlaces& places);

    // Weak, because the layout's tree owns them.
    engine::Weak<HeadIcon> head_;
    engine::Weak<CommunityRankIcon> communityTitle_;
    engine::Weak<CharmLevelIcon> charmLevel_;
};
