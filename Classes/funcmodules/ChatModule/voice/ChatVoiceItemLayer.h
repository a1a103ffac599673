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

    void setLeft(bool isLeft);  // others' lines
    // One that can't be read changes nothing. The guild's are shorter, and a dot marks others' that were never
    // played here.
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
