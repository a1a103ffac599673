#pragma once

#include <deque>

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "Classes/funcmodules/ChatModule/ChatData.h"
#include "engine/core/Layer.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"

class RunningText;

// Lines of the world run over the screen, each as fast as its speaker.
class ChatWorldNotice : public engine::Layer, public LayoutOwner {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static ChatWorldNotice* create() { return engine::make<ChatWorldNotice>(); }
    bool init();

    void pushNotice(const ChatLine& line);
    void resumeNotice();  // goes on where it stopped when the scene changed
    void reset();

    void onEnter() override;
    void onExit() override;
    void onFrame(float seconds) override;

private:
    void nextNotice();
    void addLayer();
    void moveOffWindows();
    static engine::Node* holder();
    void updateCurNameVip(engine::Object* = nullptr);
    void setVip(int level);
    void setupVipAni();

    engine::Weak<engine::Node> lyHolder;
    engine::Weak<engine::FontLabel> tfVip;
    engine::Weak<engine::Label> tfName;
    engine::Weak<engine::Node> ndVip, ndVipRoot;
    engine::Weak<engine::Sprite> shine_;
    engine::Weak<RunningText> text_;
    std::deque<ChatLine> lines_;
    float speed_ = 100;
};

// What some speakers bring along: a picture that plays over the whole screen.
class ChatWorldEffect : public engine::Layer {
public:
    static ChatWorldEffect* create() { return engine::make<ChatWorldEffect>(); }

    void pushNotice(const ChatLine& line);
    void resumeNotice() { reset(); }  // an effect doesn't go on in another scene
    void reset();

private:
    void nextNotice();
    void isOver();

    std::deque<int> speakers_;
};
