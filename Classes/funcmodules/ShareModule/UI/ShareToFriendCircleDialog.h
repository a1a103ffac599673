/*
 * Declares a confirmation dialog that holds a feed type and a picture between SetData and closing.
 * The base class drives it through _beforeShow and _beforeClose, and the buttons reach the private
 * press methods through the static layout.
 */
#pragma once

#include <string_view>

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "engine/draw/Clip.h"
#include "engine/draw/Sprite.h"

// Asks whether to share a picture of the screen with all friends.
class ShareToFriendCircleDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::ShareToFriendCircleDialog; }

    void SetData(int feedType, engine::RenderTexture* picture, std::string_view text);

protected:
    void _beforeShow() override;
    void _beforeClose() override;

private:
    void pressSend();
    void pressCancel() { show(false); }

    engine::Weak<engine::Node> imgHolder, titleVandry, titleCorvey;
    engine::Weak<engine::Sprite> icon;
    int feedType_ = 0;
    // A counted reference, so the picture stays alive while the dialog is open.
    engine::Ref<engine::RenderTexture> picture_;
};
