/*
 * Keeps a copy of one outfit and draws from it all that the window shows and allows. showDialog()
 * opens the window with an outfit, while updateView() replaces the outfit and redraws at once.
 */
#pragma once

#include "Classes/funcmodules/CommUI/popup/ShareDialog.h"
#include "Classes/funcmodules/ShopModule/FashionData.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"

// Shows an outfit on the player, who can buy it, wear it, and share a picture of it.
class AvatarOperateDialog : public ShareDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static AvatarOperateDialog* create() { return engine::make<AvatarOperateDialog>(); }
    DialogType GetDialogType() override { return DialogType::AvatarOperateDialog; }

    void showDialog(const FashionData& outfit);
    void updateView(const FashionData& outfit);
    int avatarId() const { return outfit_.avatar.dwID; }

private:
    void _beforeShow() override;
    // Reads `outfit_`, so the outfit must be stored before the base class asks.
    bool canShare() const override { return outfit_.isWorn; }
    void pressShare() override { share(); }
    void showPicture();
    void _onPressChange();
    void _onPressBuy();
    void _onPressPair();

    // Weak, since the nodes belong to the loaded layout and not to this class.
    engine::Weak<engine::Node> avatarHolder, buyGroup;
    engine::Weak<engine::Button> btnChange, btnPair;
    engine::Weak<engine::Sprite> iconOn, iconGold, iconHeart, iconDiamond;
    engine::Weak<engine::Label> tfMoney, tfCothesName;
    // Null until showPicture() makes it.
    engine::Weak<engine::Sprite> picture_;
    FashionData outfit_;
};
