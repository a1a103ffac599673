#pragma once

#include "Classes/funcmodules/CommUI/popup/ShareDialog.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"

// Tells what the player got when he reached for a red packet.
class RedPackageDialog : public ShareDialog {
protected:
    void playOpenSound() override;
    int feed() const override { return 22; }
};

class RedPackageWinDialog : public RedPackageDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::RedPackageWinDialog; }
    void showDialog(int itemType, int amount);

private:
    engine::Weak<engine::Sprite> iconGold, iconDiamond;
    engine::Weak<engine::Label> tfMoney;
};

// The player got none: others were faster.
class RedPackageLostDialog : public RedPackageDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::RedPackageLostDialog; }
};
