#include "Classes/funcmodules/ChatModule/banner/RunningText.h"

RunningText* RunningText::createIn(engine::Node* holder) {
    RunningText* const running = engine::make<RunningText>(holder->contentSize(), nullptr);
    running->setTouchEnabled(false);
    running->text_ = UIChatText::create();
    running->container()->addChild(running->text_);
    holder->addChild(running);
    return running;
}

void RunningText::start() {
    x_ = viewSize().width;
    run(0);
}

bool RunningText::run(float points) {
    x_ -= points;
    // Emotions are higher than letters, which stand in the middle.
    constexpr float letterHeight = 30;
    text_->setPosition({x_, (viewSize().height - letterHeight) / 2});
    return x_ > -text_->contentSize().width;
}
