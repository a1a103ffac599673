#include "Classes/framework/StartGame.h"

#include "engine/core/Director.h"
#include "engine/core/Layer.h"
#include "engine/core/Notifications.h"
#include "engine/device/Application.h"
#include "engine/device/View.h"
#include "engine/draw/Clip.h"
#include "engine/draw/Label.h"
#include "engine/ui/Button.h"

using namespace engine;

namespace {

// A meadow under the sky, with one button.
class FirstScreen : public Application {
    bool applicationDidFinishLaunching() override {
        View::get().setDesignSize({1136, 640}, Fit::fixedHeight);
        const Size window = Director::get().winSize();
        Scene* scene = Scene::create();
        scene->addChild(ColourLayer::create({143, 211, 244}, 255));
        scene->addChild(ColourLayer::create({126, 200, 80}, 255, {window.width, 220}));
        scene->addChild(makeButton({window.width / 2, 200}));
        Director::get().runScene(scene);
        return true;
    }

    static Button* makeButton(Point place) {
        constexpr Size size{180, 64};
        Node* face = ColourLayer::create({242, 151, 43}, 255, size);
        face->setHonoursAnchor(true);
        Button* button = Button::create();
        button->setContentSize(size);
        button->setFace(Button::State::normal, face);
        button->setTitleLabel(TextLabel::create("Play", "Helvetica", 30));
        button->setPosition(place);
        button->setName("btnStart");
        button->addHandler([](Node*, unsigned) { Notifications::get().post("start"); });
        return button;
    }
};

}  // namespace

void startGame() {
    new FirstScreen;
}
