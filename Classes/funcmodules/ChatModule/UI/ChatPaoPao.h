#pragma once

#include "Classes/funcmodules/ChatModule/ChatData.h"
#include "Classes/middle/headMgr/PlayerFace.h"
#include "engine/core/Layer.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"

class ChatVoiceItemLayer;
class UIChatText;

// A chat line as a speech bubble, with who says it. The tables say how the bubble of each speaker looks.
class ChatPaoPao : public engine::Layer {
public:
    enum Style {
        speaker,        // in the world's chat, always on the left
        privateBubble,  // with the speaker's head; own lines stand on the right
    };
    static constexpr float width = 493;
    bool init();

    void show(const ChatLine& line, Style style);
    static float heightOf(const ChatLine& line, Style style);

private:
    struct Look;
    static Look lookOf(int bubbleId, Style style);
    void layOut(const ChatLine& line, Style style, const Look& look);
    engine::Node* contentOf(const ChatLine& line);
    void showCorners(const Look& look);
    void showName(const ChatLine& line, Style style);
    void placeHead(Style style);
    void showTime(uint32_t time);
    void pressHead();

    uint64_t uid_ = 0;
    bool isOnRight_ = false;
    int picture_ = 0;
    PlayerFace face_;
    engine::Weak<engine::NineSlice> bubble_;
    engine::Weak<UIChatText> text_;
    engine::Weak<ChatVoiceItemLayer> voice_;  // instead of a text
    engine::Weak<engine::Label> name_, time_, vip_;
    engine::Weak<engine::Sprite> gender_, corners_[4];
    engine::Weak<engine::Node> headHolder_, vipHolder_;
    engine::Weak<engine::Button> headButton_;
};
