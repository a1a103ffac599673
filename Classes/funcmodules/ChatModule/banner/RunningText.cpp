/*
 * Moves one chat line leftwards through its holder. createIn() adds an empty text to a scroll
 * view, the caller fills it through text(), and start() must come after that, because it scales
 * the emotions already in the text.
 */
#include "Classes/funcmodules/ChatModule/banner/RunningText.h"

#include <algorithm>

namespace {

constexpr float letterHeight = 30;

}  // namespace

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
    fitEmotions();
    run(0);
}

// Shrinks the emotions, which are higher than the band that the text runs through.
void RunningText::fitEmotions() {
    const float room = viewSize().height - 8;
    for (const auto& piece : text_->children()) {
        const float height = piece->contentSize().height;
        if (height <= letterHeight) continue;
        // In a view 48 high, room is 40: an emotion 80 high gets scale 0.5 and y = (30 - 40) / 2 =
        // -5, centred on the letters.
        piece->setScale(std::min(1.f, room / height));
        piece->setPosition({piece->position().x, (letterHeight - height * piece->scaleY()) / 2});
    }
}

bool RunningText::run(float points) {
    x_ -= points;
    text_->setPosition({x_, (viewSize().height - letterHeight) / 2});
    return x_ > -text_->contentSize().width;
}
