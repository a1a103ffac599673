#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/funcmodules/ShopModule/FashionData.h"
#include "engine/draw/Sprite.h"

// The player in a new outfit, to be shown to friends.
class ChangeAvatarSucessfulDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::ChangeAvatarSucessfulDialog; }

    void showDialog(const FashionData& outfit, bool show);

protected:
    void _beforeShow() override;

private:
    void showOutfit();
    void _onPressShare();

    engine::Weak<engine::Node> imgHolder, btnShareVandry, btnShareCorvey;  // the buttons of Lumo and of Sorel
    FashionData outfit_;
    engine::Weak<engine::Sprite> picture_;
};
