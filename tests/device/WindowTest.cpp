/*
 * Feeds SDL events to the game's window and checks the touches, keys and text that come out. Each
 * helper fills in one event and push() queues it and runs a step, so its effect can be checked
 * right after. Sets, a layer in the scene, records whatever reaches it.
 */
#include "engine/device/Window.h"

#include <SDL.h>
#include <gmock/gmock.h>

#include <cstdlib>

#include "engine/device/Application.h"
#include "engine/device/MessageBox.h"
#include "engine/device/Native.h"
#include "engine/device/View.h"
#include "engine/draw/Clip.h"
#include "engine/ui/TextField.h"
#include "tests/support/HeadlessGame.h"

using namespace engine;
using testing::ElementsAre;

namespace {

struct Sets : Layer {
    Sets() {
        setTouchEnabled(true);
        setBackKeyEnabled(true);
    }
    void touchesBegan(const Touches& touches) override { began.push_back(touches[0]->location()); }
    void touchesEnded(const Touches& touches) override { ended.push_back(touches[0]->location()); }
    void touchesCancelled(const Touches&) override { ++cancelled; }
    void keyBackClicked() override { ++back; }
    std::vector<Point> began, ended;
    int cancelled = 0, back = 0;
};

// A real window, but for SDL's driver, which shows it to nobody.
class Windows : public HeadlessGame {
protected:
    Windows() {
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        // The window is opened once and shared by the tests of this process. The driver has to be
        // chosen before that.
        static const bool opened = openWindow("test");
        EXPECT_TRUE(opened) << SDL_GetError();
        scene->addChild(layer = make<Sets>());
        step();
    }
    void push(SDL_Event event) {
        SDL_PushEvent(&event);
        step();
    }
    void mouse(SDL_EventType type, int x, int y) {
        SDL_Event event{.type = static_cast<Uint32>(type)};
        event.button.button = SDL_BUTTON_LEFT;
        event.button.x = x;
        event.button.y = y;
        push(event);
    }
    void key(SDL_Keycode code, int held = 0) {
        SDL_Event event{.type = SDL_KEYDOWN};
        // In SDL's order: scancode, key code, held modifiers and an unused field.
        event.key.keysym = {SDL_GetScancodeFromKey(code), code, static_cast<Uint16>(held), 0};
        push(event);
    }
    void finger(SDL_EventType type, SDL_FingerID id, float x, float y) {
        SDL_Event event{.type = static_cast<Uint32>(type)};
        event.tfinger.fingerId = id;
        event.tfinger.x = x;
        event.tfinger.y = y;
        push(event);
    }
    Sets* layer;
};

}  // namespace

TEST_F(Windows, TurnMouseAndFingersIntoTouches) {
    // The scene is 640 high, which leaves bars of (1280 - 640) / 2 = 320. A click at 10 falls into
    // the upper bar. One at 330 is 10 below the scene's top and, counted from the bottom, at 630.
    // Fingers come as fractions: 0.25 * 1280 = 320 is the top edge, 640.
    View::get().setFrameSize({1136, 1280});  // bars above and below
    mouse(SDL_MOUSEBUTTONDOWN, 100, 10);
    EXPECT_TRUE(layer->began.empty());
    mouse(SDL_MOUSEBUTTONDOWN, 100, 330);
    mouse(SDL_MOUSEBUTTONUP, 100, 330);
    finger(SDL_FINGERDOWN, 7, 0.5f, 0.5f);
    finger(SDL_FINGERMOTION, 7, 0.5f, 0.25f);
    finger(SDL_FINGERUP, 7, 0.5f, 0.25f);
    EXPECT_THAT(layer->began, ElementsAre(Point{100, 630}, Point{568, 320}));
    EXPECT_THAT(layer->ended, ElementsAre(Point{100, 630}, Point{568, 640}));
}

TEST_F(Windows, EndADragWhenAnotherWindowComes) {
    mouse(SDL_MOUSEBUTTONDOWN, 100, 330);
    SDL_Event event{.type = SDL_WINDOWEVENT};
    event.window.event = SDL_WINDOWEVENT_FOCUS_LOST;
    push(event);
    EXPECT_EQ(layer->cancelled, 1);
    // The touch ended with the loss of focus, so this release must not end it again.
    mouse(SDL_MOUSEBUTTONUP, 100, 330);
    EXPECT_TRUE(layer->ended.empty());
}

TEST_F(Windows, TypeIntoTheOpenField) {
    SDL_version sdl;
    SDL_GetVersion(&sdl);
    if (sdl.patch >= 50) GTEST_SKIP() << "SDL 2 on top of SDL 3 crashes when a program pushes text";
    TextField* field = TextField::create("", "Helvetica", 24, {300, 40});
    scene->addChild(field);
    field->openKeyboard();
    SDL_Event event{.type = SDL_TEXTINPUT};
    SDL_strlcpy(event.text.text, "你好!", sizeof event.text.text);
    push(event);
    key(SDLK_BACKSPACE);
    EXPECT_EQ(field->text(), "你好");
    // Selects the character before the cursor, which the next key cuts and a later one pastes at
    // the start.
    key(SDLK_LEFT, KMOD_LSHIFT);
    key(SDLK_x, KMOD_LCTRL);
    EXPECT_EQ(field->text(), "你");
    key(SDLK_HOME);
    key(SDLK_v, KMOD_LCTRL);
    EXPECT_EQ(field->text(), "好你");
    key(SDLK_a, KMOD_LCTRL);
    key(SDLK_c, KMOD_LCTRL);
    key(SDLK_END);
    key(SDLK_v, KMOD_LCTRL);
    EXPECT_EQ(field->text(), "好你好你");
    // While the box is open, neither text nor keys may reach the field, though its keyboard is
    // open.
    showMessageBox("The server is busy");
    push(event);
    key(SDLK_DELETE, KMOD_LCTRL);
    closeMessageBox();
    EXPECT_EQ(field->text(), "好你好你");
    int sent = 0;
    field->setEnter([&sent] { ++sent; });
    key(SDLK_KP_ENTER);
    EXPECT_EQ(sent, 1);
    // With no handler set, Enter closes the keyboard instead. Only after that does Escape reach
    // the layer as the back key.
    field->setEnter({});
    key(SDLK_RETURN);
    EXPECT_FALSE(field->keyboardOpen());
    EXPECT_EQ(layer->back, 0);
    key(SDLK_ESCAPE);
    EXPECT_EQ(layer->back, 1);
}

TEST_F(Windows, DrawTheScene) {
    scene->addChild(ColourLayer::create({255, 0, 0}, 255));
    drawWindow(scene);
    EXPECT_GT(Renderer::get().drawCalls(), 0);
}
