#pragma once

#include "Classes/framework/UIComponent/NoteDialog.h"
#include "engine/draw/Label.h"

// Beside the help button of a visit: whether the owner has been helped today, and one more time for diamonds.
class FriendsBuyHelpDialog : public NoteDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::FriendsBuyHelpDialog; }

    void RefreshFriendsBuyHelpDialog();

protected:
    void _beforeShow() override;

private:
    void pressBuy();
    void pressOk() { show(false); }

    engine::Weak<engine::Label> money, left;
    engine::Weak<engine::Control> btnOk, btnBuy;
    engine::Weak<engine::Node> infoToHelp, infoHelped, infoReachMax;
};
