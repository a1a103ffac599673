#include "engine/core/Director.h"
#include "engine/device/Native.h"
#include "engine/device/View.h"
#include "engine/draw/Clip.h"
#include "engine/draw/Label.h"
#include "platform/NativeEntries.h"
#include "platform/host/Host.h"

// A desktop shows no pages inside the game, but a card in their place. Their addresses hold the player's token:
// they go nowhere from here.
namespace {

using namespace engine;

constexpr int inFront = 1000;
Weak<Node> card;

void close() {
    if (card) card->removeFromParent();
    card = nullptr;
}

Node* makeCard(Size size) {
    Node* layer = ColourLayer::create({255, 243, 218}, 255, size);
    TextLabel* label =
        TextLabel::create("This page shows on your phone.", "Helvetica", 24, {size.width, 0}, Align::centre);
    label->setColour({89, 46, 30});
    label->setPosition({size.width / 2, size.height / 2});
    layer->addChild(label);
    return layer;
}

// In pixels from the window's upper left corner.
void open(int x, int y, int width, int height) {
    if (!width || !height) return;  // only loads ahead
    close();
    const Size design = View::get().designSize(), frame = View::get().frameSize();
    const float wide = design.width / frame.width, high = design.height / frame.height;
    Node* node = makeCard({width * wide, height * high});
    node->setPosition({x * wide, design.height - (y + height) * high});
    Director::get().runningScene()->addChild(node, inFront);
    card = node;
    NativeEntries::pageFinish();
}

}  // namespace

void host::addWebViewMethods() {
    setJavaMethod("OpenUrl", "(Ljava/lang/String;IIIIZ)V", [](const std::vector<JavaValue>& arguments) {
        const auto number = [&](size_t index) { return std::get<int>(arguments[index]); };
        open(number(1), number(2), number(3), number(4));
        return JavaValue();
    });
    setJavaMethod("closeWebView", "()V", [](const auto&) {
        close();
        return JavaValue();
    });
    setJavaMethod("goTop", "()V", [](const auto&) { return JavaValue(); });
    setJavaMethod("getWinWidth", "()I",
                  [](const auto&) { return static_cast<int>(View::get().frameSize().width); });
    setJavaMethod("getWinHeight", "()I",
                  [](const auto&) { return static_cast<int>(View::get().frameSize().height); });
}
