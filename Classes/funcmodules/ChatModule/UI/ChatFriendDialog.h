/*
 * Declares the window in which an online friend is chosen for a private talk; its tabs switch
 * pages through openPage, which redraws the list and asks for fresh online states.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"

struct friendInfo;
class ChatFriendTableView;

// Friends who are online, to talk with one of them.
class ChatFriendDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::ChatFriendDialog; }
    void updateDialog();

protected:
    void _initUI() override;
    void _beforeShow() override;
    void fetch() override;

private:
    enum Page { gameFriends, sorelFriends, lumoFriends };
    void openPage(Page page);
    const std::vector<friendInfo>& friendsOfPage() const;
    // The names of these three handlers have to match the layout's bindings; what a tab really
    // opens is the page passed here.
    void pressCollect() { openPage(gameFriends); }
    void pressVisit() { openPage(sorelFriends); }
    void pressToday() { openPage(lumoFriends); }

    engine::Weak<engine::Node> lyHolder;
    engine::Weak<engine::MenuItem> menu1, menu2, menu4;
    engine::Weak<ChatFriendTableView> list_;
    Page page_ = gameFriends;
};
