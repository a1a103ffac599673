#include "Classes/funcmodules/FriendsModule/FriendUI.h"

engine::Node* FriendUI::getHomeButton() {
    return nullptr;
}
engine::Point FriendUI::getHomeBtnPos() {
    return {};
}
