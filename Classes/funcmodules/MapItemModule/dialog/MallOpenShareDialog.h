#pragma once

#include "Classes/funcmodules/CommUI/popup/ShareDialog.h"
#include "engine/draw/Sprite.h"

struct tagMall_Client;

// Tells the player that a new mall is open, and lets him share the news with friends.
class MallOpenShareDialog : public ShareDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::MallOpenShareDialog; }

    void showDialog(uint8_t mallId);

protected:
    void playOpenSound() override;
    bool canShare() const override;
    std::string sharedText() const override;

private:
    const tagMall_Client* mall() const;

    engine::Weak<engine::Label> tfInfo;
    engine::Weak<engine::Sprite> picture;
    uint8_t mallId_ = 0;
};
