#pragma once

#include "Classes/funcmodules/CommUI/popup/QueuedDialog.h"
#include "engine/draw/Label.h"

// Tells that the owner of the town on screen gives the player a heart.
class HeartDialog : public QueuedDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::HeartDialog; }

protected:
    void _beforeShow() override;

private:
    void pressShare();

    uint64_t owner_ = 0;  // remembered, since the player may have left that town before he shares the news
    engine::Weak<engine::Label> name, tfNumber;
    engine::Weak<engine::Node> avatarHolder, share;
};
