#pragma once

#include "Classes/funcmodules/CommUI/popup/ShareDialog.h"
#include "engine/draw/Label.h"

// Tells the player that he is one of the heroes of his guild's voyage.
class GuildSailFeedDialog : public ShareDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::GuildSailFeedDialog; }
    void showDialog(int pointId);

protected:
    void playOpenSound() override;
    void pressShare() override;

private:
    engine::Weak<engine::Label> tfInfo;
};
