#pragma once

#include "Classes/funcmodules/CommUI/popup/ShareDialog.h"
#include "Classes/funcmodules/ShopModule/FashionData.h"
#include "engine/draw/Sprite.h"

// The player in a new outfit, to be shown to friends.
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
