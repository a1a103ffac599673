/*
 * Keeps message boxes in a queue, of which the first is open and the others wait. showMessageBox
 * stores only the texts; openMessageBox builds the picture when it is first asked for, and
 * closeMessageBox drops the front box, so that the next question finds the one behind it.
 * Headless, the texts are also recorded until takeMessageBoxes fetches them.
 */
#include "engine/device/MessageBox.h"

#include <deque>

#include "engine/core/Director.h"
#include "engine/device/Device.h"
#include "engine/device/Native.h"
#include "engine/draw/Clip.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"

namespace engine {
namespace {

constexpr Colour cream{255, 243, 218}, brown{138, 90, 43}, darkBrown{89, 46, 30}, green{102, 185, 59},
    darkGreen{66, 130, 36}, white{255, 255, 255}, black{0, 0, 0};
constexpr float textWidth = 480, margin = 32, gap = 24;

struct Box {
    std::string title, text;
    Ref<Node> node;  // made when the box is shown
};

std::deque<Box>& boxes() {
    static auto& waiting = *new std::deque<Box>;
    return waiting;
}

std::vector<std::string>& record() {
    static auto& texts = *new std::vector<std::string>;
    return texts;
}

// A rounded plate with a frame, drawn in code: the box has to come up whatever files are missing.
Node* makePlate(Rect place, Colour fill, Colour frame) {
    // The picture is 34 points wide, 68 pixels: two corners of 16, and 2 points between them for
    // the nine-slice to stretch.
    constexpr int radius = 16, side = 2 * radius + 2, density = 2, pixels = side * density;
    constexpr float frameWidth = 4, middle = side / 2.f;
    Image image{.width = pixels, .height = pixels, .density = density};
    for (int i = 0; i < pixels * pixels; ++i) {
        const float x = std::abs((i % pixels + 0.5f) / density - middle);
        const float y = std::abs((i / pixels + 0.5f) / density - middle);
        // How far the pixel lies inside the rounded edge; the absolute values let one formula
        // serve all four corners. Halfway up the left edge x is 16.75 and y 0.25, so the depth is
        // 16 - 15.75 = 0.25 and alpha 0.5. In the corner itself the depth is negative and alpha 0.
        const float depth = radius - std::hypot(std::max(x - 1, 0.f), std::max(y - 1, 0.f));
        const float alpha = std::clamp(depth * density, 0.f, 1.f);
        const float inner = std::clamp((depth - frameWidth) * density, 0.f, 1.f);
        // Blends from frame to fill as `inner` rises, and multiplies the colour by alpha.
        const auto mix = [alpha, inner](uint8_t in, uint8_t out) {
            return static_cast<uint8_t>(alpha * (in * inner + out * (1 - inner)));
        };
        const uint8_t pixel[] = {mix(fill.r, frame.r), mix(fill.g, frame.g), mix(fill.b, frame.b),
                                 static_cast<uint8_t>(alpha * 255)};
        image.pixels.insert(image.pixels.end(), std::begin(pixel), std::end(pixel));
    }
    SpriteFrame* picture = SpriteFrame::create(Texture::create(std::move(image)), {0, 0, side, side});
    NineSlice* plate = NineSlice::create(picture, {radius, radius, radius, radius});
    plate->setPreferredSize(place.size());
    plate->setAnchor({0, 0});
    plate->setPosition(place.origin());
    return plate;
}

TextLabel* makeText(std::string_view text, float size, Colour colour) {
    TextLabel* label = TextLabel::create(text, "Helvetica", size, {textWidth, 0}, Align::centre);
    label->setColour(colour);
    return label;
}

// The height is added up first, since the plate is centred by it. A text 60 high without a title
// makes 32 + 60 + 24 + 64 + 32 = 212. The labels are then placed downwards from the top, the
// button upwards from the bottom.
Node* makeBox(const Box& box) {
    const Size window = Director::get().winSize(), button{180, 64};
    TextLabel* title = box.title.empty() ? nullptr : makeText(box.title, 30, brown);
    TextLabel* text = makeText(box.text, 24, darkBrown);
    float height = margin + text->contentSize().height + gap + button.height + margin;
    if (title) height += title->contentSize().height + gap;
    const Size size{textWidth + 2 * margin, height};
    const Rect place({(window.width - size.width) / 2, (window.height - size.height) / 2}, size);

    Node* node = ColourLayer::create(black, 110);
    Node* shadow = makePlate({place.x, place.y - 8, size.width, size.height}, black, black);
    shadow->setOpacity(60);
    node->addChild(shadow);
    node->addChild(makePlate(place, cream, brown));

    const float middle = window.width / 2;
    float y = place.top() - margin;
    for (TextLabel* label : {title, text}) {
        if (!label) continue;
        label->setAnchor({0.5f, 1});
        label->setPosition({middle, y});
        node->addChild(label);
        y -= label->contentSize().height + gap;
    }
    // Only a picture: closing doesn't depend on whether the finger hits it.
    node->addChild(
        makePlate({middle - button.width / 2, place.y + margin, button.width, button.height}, green, darkGreen));
    TextLabel* ok = makeText("OK", 24, white);
    ok->setPosition({middle, place.y + margin + button.height / 2});
    node->addChild(ok);
    return node;
}

}  // namespace

void showMessageBox(std::string_view text, std::string_view title) {
    // The record is apart from the queue, so a box that was closed meanwhile is still reported.
    if (headless()) record().emplace_back(text);
    boxes().push_back({std::string(title), std::string(text), nullptr});
}

std::vector<std::string> takeMessageBoxes() {
    boxes().clear();
    return std::exchange(record(), {});
}

// Null means that no box is open. The node is kept in the box, so asking again for each event
// builds nothing new.
Node* openMessageBox() {
    if (boxes().empty()) return nullptr;
    Box& box = boxes().front();
    if (!box.node) box.node = makeBox(box);
    return box.node;
}

void closeMessageBox() {
    if (!boxes().empty()) boxes().pop_front();
}

}  // namespace engine
