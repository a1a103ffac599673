/*
 * Adapts the common profile window to another player: it supplies his uid and medal value, and
 * adds buttons for following him and writing to him.
 */
#pragma once

#include "Classes/funcmodules/PersonalModule/UI/ProfileDialog.h"

// The profile of the friend whose town is shown.
class FriendInfoDialog : public ProfileDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::FriendInfoDialog; }
    uint64_t getUid() override { return uid_; }

    // Works out the buttons afresh from friends() and keeps no state, so it can be repeated
    // whenever a friendship changes, once the layout is there.
    void showFriendship();
    void setMsbData(const std::vector<PelkoProtocol::MessageBoard>& messages) override;

protected:
    void _initUI() override;
    void _beforeShow() override;
    void updateUI() override;
    void pageOpened(int page) override;
    int medalValue() override;
    void medalTableMade(MedalTable& medals) override;

private:
    void write(int kind);
    void _onPressWriteMsg();
    void _onPressWritePrivateMsg();
    void _onPressMsb();
    void _onPressFollow();
    void _onPressUnFollow();

    engine::Weak<engine::Node> funcNode, btnFollow, btnUnfollow, lettersLeftGroup, forMutualFriends;
    engine::Weak<engine::Button> btnPrivateMessage;
    engine::Weak<engine::Label> tfPrivateMessage;
    // Stays 0 until _beforeShow() takes the current uid.
    uint64_t uid_ = 0;
};
