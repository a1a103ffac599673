/*
 * Fills the shared part of a friend's card: the platform mark is decided here, while picture,
 * frame, name and community title are left to PlayerFace.
 */
#include "Classes/middle/headMgr/FriendCard.h"

#include "data/player/DataManager.h"

const LayoutBinding FriendCard::layout{
    "",
    "",
    {member<&FriendCard::avatarHolder>("avatarHolder"), member<&FriendCard::vipShellHolder>("vipShellHolder"),
     member<&FriendCard::iconLumo>("iconLumo"), member<&FriendCard::iconSorel>("iconSorel"),
     member<&FriendCard::name1>("name1")},
    {}};

void FriendCard::show(uint64_t uid, bool isPlatformFriend, engine::Node* communityTitle) {
    const int platform = DataManager::getInstance()->platform;
    // Both marks are set on each call, so a card used again loses the old one. At most one shows,
    // as the game runs on one platform at a time.
    iconSorel->setVisible(isPlatformFriend && platform == PelkoProtocol::PLATFORM_SOREL);
    iconLumo->setVisible(isPlatformFriend && platform == PelkoProtocol::PLATFORM_LUMO);
    face_.show(uid,
               {.head = avatarHolder,
                .vipFrame = vipShellHolder,
                .frameStyle = VIP_BOX_LARGE,
                .name = name1,
                .shortensName = true,
                .communityTitle = communityTitle},
               true);
}
