#pragma once

#include <string>

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "engine/core/Layer.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"

class LayoutUI;

// The button in a chat bubble that plays a voice. The longer the voice, the wider it is.
class ChatVoiceItemLayer : public engine::Layer, public LayoutOwner {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    bool init();

    void setLeft(bool isLeft);  // for other players' lines, which stand on the left
    // Text that doesn't describe a voice changes nothing. In the guild's chat the button is shorter, and a dot
    // marks other players' voices that were never played on this device.
    void setData(const std::string& info, bool isOfGuild = false);
    engine::Size getSize() const { return lyLeft->contentSize(); }

private:
    void pressVoicePlay();
    void animate();
    void checkEnd();

    engine::Weak<LayoutUI> root_;
    engine::Weak<engine::Node> lyLeft, lyRight, iconNew;
    engine::Weak<engine::NineSlice> spVoiceLeftBar, spVoiceRightBar;
    engine::Weak<engine::Button> btnVoiceLeftPlay, btnVoiceRightPlay;
    engine::Weak<engine::Label> tfVoiceLeftTime, tfVoiceRightTime;
    std::string info_;
};
