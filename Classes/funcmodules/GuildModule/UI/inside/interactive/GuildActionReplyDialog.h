#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/middle/headMgr/PlayerFace.h"
#include "engine/draw/Label.h"

// Somebody would like to play something with the player's figure. Closing the window turns him down.
class GuildActionReplyDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::GuildActionReplyDialog; }
    void ShowDialog(uint64_t uid, int actionId);

private:
    void _UpdateView();
    void _OnPressYes() { reply(true); }
    void onBtnClose(engine::Node*) override { reply(false); }
    void reply(bool accepts);

    engine::Weak<engine::Node> avatarHolder, vipShellHolder;
    engine::Weak<engine::Label> tfName, info;
    PlayerFace face_;
    uint64_t uid_ = 0;  // 0 once he has his answer
    int actionId_ = 0;
};
