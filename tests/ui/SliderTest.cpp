/*
 * Sets a slider by value and by finger, and turns the parts of a layout into one. The fixture's
 * slider is 200 wide with its left middle at {100, 100}, so it spans x from 100 to 300. Its
 * handler notes the value at each valueChanged, and the tests take those notes to see both what
 * was told and how often.
 */
#include <cmath>

#include "Classes/framework/UIComponent/SliderUtil.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Slider.h"
#include "tests/ui/Stage.h"

using namespace engine;

namespace {

SpriteFrame* frame(Size size) {
    Texture* texture = Texture::create({64, 64, std::vector<uint8_t>(64 * 64 * 4, 255)});
    return SpriteFrame::create(texture, {{8, 8}, size});
}

struct Sliders : Stage {
    Sliders() {
        for (NineSlice* part : {track, bar}) part->setContentSize({200, 20});
        slider = Slider::create(track, bar, thumb);
        slider->setAnchor({0, 0.5f});
        slider->setPosition({100, 100});
        scene->addChild(slider);
        slider->addHandler([this](Node*, unsigned) { values.push_back(slider->value()); }, valueChanged);
    }
    // Empties the notes as it hands them over, so an expectation sees just what was told since the
    // last call.
    std::vector<float> takeValues() { return std::exchange(values, {}); }

    std::vector<float> values;
    NineSlice* track = NineSlice::create(frame({30, 20}));
    NineSlice* bar = NineSlice::create(frame({30, 20}));
    Button* thumb = Button::create(nullptr, NineSlice::create(frame({40, 40})));
    Slider* slider;
};

}  // namespace

TEST_F(Sliders, KeepTheirValueInBoundsAndTellEverySetting) {
    // A range whose maximum lies below its minimum, 30 to 5, gives the minimum, and so does NAN.
    // The repeated {0, 10, 4, 4} shows that setting the value a slider already has is told again.
    struct {
        float minimum, maximum, set, value;
    } cases[] = {{20, 99, 1, 20}, {0, 10, 4, 4},  {0, 10, 4, 4}, {0, 10, 11, 10},
                 {0, 0, 1, 0},    {30, 5, 7, 30}, {0, 5, NAN, 0}};
    for (auto& one : cases) {
        slider->setRange(one.minimum, one.maximum);
        takeValues();
        slider->setValue(one.set);
        EXPECT_EQ(takeValues(), std::vector<float>{one.value});
    }
}

TEST_F(Sliders, FollowAFingerAnywhereOnThem) {
    slider->setRange(0, 10);
    // 50 past the left end of 200 is a quarter of the way, hence 2.5 of 10.
    down({150, 100});
    EXPECT_EQ(takeValues(), std::vector<float>{2.5f});
    EXPECT_EQ(bar->contentSize().width, 50);
    EXPECT_EQ(thumb->position().x, 50);
    // The finger ends at {450, 170}, right of the slider and above it; the value stops at 10, and
    // lifting tells nothing more.
    moveBy({300, 70});
    up();
    EXPECT_EQ(takeValues(), std::vector<float>{10});
    // The thumb is a button: the finger is the slider's all the same, also beyond the track's end.
    tap({310, 100});
    EXPECT_EQ(takeValues(), std::vector<float>{10});
}

TEST_F(Sliders, TakeThePlaceOfTheirTrackInALayout) {
    Node* layout = Node::create();
    scene->addChild(layout);
    NineSlice* ruler = NineSlice::create(frame({30, 20}));
    EXPECT_EQ(SliderUtil::ToSlider(ruler, bar, thumb), nullptr);  // it stands nowhere
    // Frees bar and thumb from the first slider, so that the layout can be their parent.
    slider->removeAllChildren();
    ruler->setContentSize({200, 20});
    ruler->setPosition({300, 50});
    for (Node* part : {static_cast<Node*>(ruler), static_cast<Node*>(bar), static_cast<Node*>(thumb)}) {
        layout->addChild(part);
    }
    Slider* made = SliderUtil::ToSlider(ruler, bar, thumb);
    EXPECT_EQ(made->parent(), layout);
    EXPECT_EQ(layout->childCount(), 1);
    EXPECT_EQ(made->position(), (Point{300, 50}));
    EXPECT_EQ(made->anchor(), (Point{0, 0.5f}));
    EXPECT_EQ(SliderUtil::ToSlider(nullptr, bar, thumb), nullptr);
}
