#pragma once

#include <gtest/gtest.h>

#include "engine/core/Director.h"
#include "engine/core/Layer.h"
#include "engine/ui/Button.h"

// A scene on the screen, and one finger on it.
class Stage : public testing::Test {
protected:
    Stage() { show(scene); }
    void TearDown() override {
        touches.cancelAll();
        show(engine::Scene::create());  // while those who are told of it still live
    }
    void show(engine::Scene* next) {
        engine::Director::get().replaceScene(next);
        frames(1);
    }

    void frames(int count) {
        while (count-- > 0) engine::Director::get().frame(1.f / 30);
    }
    void down(engine::Point at) {
        place = at;
        touches.fingerDown(0, at);
    }
    // Each movement takes a frame.
    void moveBy(engine::Point way) {
        place += way;
        touches.fingerMoved(0, place);
        frames(1);
    }
    void up() { touches.fingerUp(0, place); }
    void tap(engine::Point at) {
        down(at);
        up();
    }

    // An invisible button that writes its name and events into `heard`: v down, ^ up inside, x up outside.
    engine::Button* button(engine::Node* parent, std::string name, engine::Rect area, int z = 0) {
        auto* made = engine::Button::create();
        made->setAnchor({0, 0});
        made->setPosition(area.origin());
        made->setContentSize(area.size());
        made->addHandler(
            [this, name](engine::Node*, unsigned event) {
                heard += name + (event == engine::touchDown ? 'v' : event == engine::touchUpInside ? '^' : 'x');
            },
            engine::touchDown | engine::touchUpInside | engine::touchUpOutside);
        parent->addChild(made, z);
        return made;
    }
    std::string takeHeard() { return std::exchange(heard, ""); }

    std::string heard;
    engine::Point place;
    engine::Ref<engine::Scene> scene = engine::Scene::create();
    engine::TouchDispatcher& touches = engine::TouchDispatcher::get();
};
