#pragma once

#include "Classes/funcmodules/CommUI/popup/QueuedDialog.h"
#include "engine/draw/Label.h"

// Tells that the player has reached a new VIP level.
class VipLevelUpDialog : public QueuedDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::VipLevelUpDialog; }

    void showDialog(int level);

protected:
    void playOpenSound() override;

private:
    engine::Weak<engine::Label> tfNumber;
};
