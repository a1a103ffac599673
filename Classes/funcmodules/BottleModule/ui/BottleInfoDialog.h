#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/middle/headMgr/PlayerFace.h"
#include "engine/ui/Button.h"

// The card of a player whom a bottle has brought: a new friend, or back into the sea?
class BottleInfoDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::BottleInfoDialog; }

    void setPlayer(uint64_t uid);     // 0 for nobody; a closed card shows him when it opens
    engine::Point GetAddButtonPos();  // on the screen; (0, 0) while hidden

protected:
    void _initUI() override;
    void _beforeShow() override;
    void _afterClose() override;

private:
    void showGender(engine::Object*);
    void showTextLine();
    void pressAdd();
    void pressThrow();
    void pressAvatar();

    engine::Weak<engine::Node> avatarHolder, vipShellHolder;
    engine::Weak<engine::Label> tfName, tfInfo, tfAddInfo, tfTimes;
    engine::Weak<engine::Button> btnAdd;
    engine::Weak<engine::Sprite> iconSameCity, iconBoy, iconGirl;

    uint64_t uid_ = 0;
    PlayerFace face_;
};
