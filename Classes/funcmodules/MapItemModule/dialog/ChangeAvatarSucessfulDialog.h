#pragma once

#include "Classes/funcmodules/CommUI/popup/ShareDialog.h"
#include "Classes/funcmodules/ShopModule/FashionData.h"
#include "engine/draw/Sprite.h"

// Shows the player in his new outfit, and lets him share the picture with friends.
class ChangeAvatarSucessfulDialog : public ShareDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::ChangeAvatarSucessfulDialog; }

    void showDialog(const FashionData& outfit, bool show);

protected:
    void _beforeShow() override;
    bool canShare() const override { return outfit_.isWorn; }

private:
    void showOutfit();

    engine::Weak<engine::Node> imgHolder;
    FashionData outfit_;
    engine::Weak<engine::Sprite> picture_;
};
