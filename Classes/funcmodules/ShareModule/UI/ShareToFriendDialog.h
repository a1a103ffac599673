#pragma once

#include <string>
#include <string_view>

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "engine/draw/Clip.h"
#include "engine/draw/Sprite.h"

// Asks whether to send one friend a message with a picture.
class ShareToFriendDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::ShareToFriendDialog; }

    void SetData(int feedType, uint64_t uid, engine::RenderTexture* picture, std::string_view text);

protected:
    void _beforeShow() override;
    void _beforeClose() override;
    virtual void _updateVisible();

    engine::Weak<engine::Node> titleLumo, titleSorel, rewardsGroup;

private:
    void _updateUI();
    void askWhoItIs();
    void friendsCame(engine::Object*);
    void showText(int index);
    void pressSend();
    void pressChange();
    void pressCancel() { show(false); }

    engine::Weak<engine::Node> imgHolder;
    engine::Weak<engine::Sprite> icon;
    engine::Weak<engine::Label> info;
    int feedType_ = 0, textIndex_ = 0;
    uint64_t uid_ = 0;
    engine::Ref<engine::RenderTexture> picture_;
    std::string text_;
    bool isWaiting_ = false;  // until it is known who the friend is
};

// A message to one friend that brings the player a reward.
class ShareToFriendDiamondDialog : public ShareToFriendDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::ShareToFriendDiamondDialog; }

protected:
    void _updateVisible() override;

private:
    engine::Weak<engine::Label> tfDiamondRewards;
};

std::string feedPicture(int feedType);  // the picture for messages that have none of their own
