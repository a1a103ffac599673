#pragma once

#include "Classes/funcmodules/CommUI/popup/QueuedDialog.h"
#include "engine/draw/Label.h"

// A heart from the owner of the town on screen.
class HeartDialog : public QueuedDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::HeartDialog; }

protected:
    void _beforeShow() override;

private:
    void pressShare();

    uint64_t owner_ = 0;  // remembered, since the player may have left that town before he answers
    engine::Weak<engine::Label> name, tfNumber;
    engine::Weak<engine::Node> avatarHolder, share;
};
