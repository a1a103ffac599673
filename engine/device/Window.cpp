#include "engine/device/Window.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <functional>
#include <optional>

#include "engine/core/Director.h"
#include "engine/core/Layer.h"
#include "engine/core/Log.h"
#include "engine/device/Application.h"
#include "engine/device/Files.h"
#include "engine/device/Input.h"
#include "engine/device/MessageBox.h"
#include "engine/device/View.h"
#include "engine/draw/Clip.h"
#include "engine/draw/Gl.h"
#include "engine/draw/Image.h"
#include "engine/draw/Renderer.h"
#include "engine/ui/TextField.h"

namespace engine {
namespace {

SDL_Window* window = nullptr;
constexpr int mouse = 0;

// On a desktop that enlarges everything, SDL tells sizes and the mouse's place in units of several pixels.
Size pixelsOfWindow() {
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(window, &width, &height);
    return {static_cast<float>(width), static_cast<float>(height)};
}

Point toPixels(int x, int y) {
    int width = 0, height = 0;
    SDL_GetWindowSize(window, &width, &height);
    const Size pixels = pixelsOfWindow();
    return {x * pixels.width / width, y * pixels.height / height};
}

bool makeContext(const char* title, Uint32 flags) {
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 2);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);  // for clipping by a picture
    const Size size = View::get().frameSize();
    window = SDL_CreateWindow(title, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, static_cast<int>(size.width),
                              static_cast<int>(size.height), SDL_WINDOW_OPENGL | SDL_WINDOW_ALLOW_HIGHDPI | flags);
    if (!window || !SDL_GL_CreateContext(window)) return false;
    return Renderer::get().loadGl(SDL_GL_GetProcAddress);
}

void showIcon(const std::string& path) {
    constexpr int bytes = 4;
    auto picture = Image::decode(Files::get().read(path).value_or(""));
    if (!picture) return;
    SDL_Surface* icon =
        SDL_CreateRGBSurfaceWithFormatFrom(picture->pixels.data(), picture->width, picture->height, 8 * bytes,
                                           picture->width * bytes, SDL_PIXELFORMAT_RGBA32);
    SDL_SetWindowIcon(window, icon);
    SDL_FreeSurface(icon);
}

constexpr float frameShare = 0.95f;  // leaves room for the window's own frame

// How many times the window fits into the screen.
float timesOnScreen() {
    SDL_Rect screen;
    if (SDL_GetDisplayUsableBounds(0, &screen) != 0) return 1;
    const Size size = View::get().frameSize();
    return std::min(static_cast<float>(screen.w) / size.width, static_cast<float>(screen.h) / size.height);
}

// Makes the window smaller if the screen has no room for it, and keeps its shape.
void fitIntoScreen() {
    const float times = timesOnScreen();
    if (times >= 1) return;
    const Size wanted = View::get().frameSize();
    View::get().setFrameSize(
        {std::floor(wanted.width * times * frameShare), std::floor(wanted.height * times * frameShare)});
}

// Doubles the window where the screen has room; the pictures are sharp up to there. Without a graphics card the
// game would only crawl. A hidden window tells which card there is, before the real one opens: once that is on the
// screen, some desktops keep it small, and others let it grow beyond the edge.
void growWithScreen() {
    if (timesOnScreen() * frameShare < 2) return;
    if (makeContext("", SDL_WINDOW_HIDDEN)) {
        const auto* const card = reinterpret_cast<const char*>(Renderer::get().gl().getString(GL_RENDERER));
        const bool isSlow = !card || std::string_view(card).starts_with("llvmpipe");
        if (!isSlow) View::get().setFrameSize(View::get().frameSize() * 2);
    }
    SDL_GL_DeleteContext(SDL_GL_GetCurrentContext());
    SDL_DestroyWindow(window);
}

// Without a keyboard but the one on the screen, SDL tells no text until it is asked to. That stays so when a real
// one is plugged in later.
void askForText() {
    const bool types = TextField::openField(), asked = SDL_IsTextInputActive();
    if (types && !asked) SDL_StartTextInput();
    if (!types && asked && SDL_HasScreenKeyboardSupport()) SDL_StopTextInput();
}

// An input method shows what it composes below the cursor.
void tellPlaceOfCursor() {
    static Rect told;
    const Rect cursor = View::get().toPixels(TextField::cursorInOpenField());
    if (!TextField::openField() || cursor == told) return;
    told = cursor;
    const float unit = toPixels(1, 1).x;
    const SDL_Rect place{static_cast<int>(cursor.x / unit), static_cast<int>(cursor.y / unit),
                         static_cast<int>(cursor.width / unit), static_cast<int>(cursor.height / unit)};
    SDL_SetTextInputRect(&place);
}

void drawMessageBox() {
    if (Node* box = openMessageBox()) box->visit({});
    Renderer::get().flush();
}

// Makes a GL context without a visible window, so that headless games can draw pictures, too.
bool makeHiddenContext() {
    if (SDL_VideoInit("offscreen") == 0 && makeContext("", SDL_WINDOW_HIDDEN)) return true;
    log("No pictures: %s", SDL_GetError());
    return false;
}

// --- From SDL's events to the game's fingers and keys.

void mouseDown(const SDL_MouseButtonEvent& event) {
    const Point pixels = toPixels(event.x, event.y);
    if (event.button == SDL_BUTTON_LEFT && !View::get().onBars(pixels)) {
        fingerDown(mouse, View::get().toPoints(pixels));
    }
}

void fingerEvent(const SDL_TouchFingerEvent& event) {
    const Size frame = View::get().frameSize();
    const Point pixels{event.x * frame.width, event.y * frame.height}, point = View::get().toPoints(pixels);
    const int finger = static_cast<int>(event.fingerId % 900) + 1;  // never the mouse's number
    if (event.type == SDL_FINGERUP) {
        fingerUp(finger);
    } else if (event.type == SDL_FINGERMOTION) {
        fingerMove(finger, point);
    } else if (!View::get().onBars(pixels)) {
        fingerDown(finger, point);
    }
}

void wheelTurned(const SDL_MouseWheelEvent& event) {
    int x = 0, y = 0;
    SDL_GetMouseState(&x, &y);
    turnWheel(View::get().toPoints(toPixels(x, y)), event.preciseY, event.preciseX);
}

// While a message box is open, nothing is typed into the text field behind it.
void write(std::function<void()> change) {
    addInput([change = std::move(change)] {
        if (!openMessageBox()) change();
    });
}

// For keyboards with other letters: the key that a Latin keyboard has at the same place.
SDL_Keycode latinKey(const SDL_Keysym& key) {
    const bool isLetter = key.scancode >= SDL_SCANCODE_A && key.scancode <= SDL_SCANCODE_Z;
    return isLetter && key.sym > 127 ? SDLK_a + (key.scancode - SDL_SCANCODE_A) : key.sym;
}

void copyMarked() {
    const std::string text = TextField::markedInOpenField();
    if (!text.empty()) SDL_SetClipboardText(text.c_str());
}

void pressWithCtrl(const SDL_Keysym& key) {
    const SDL_Keycode letter = latinKey(key);
    if (letter == SDLK_a) write(TextField::markAllInOpenField);
    if (letter == SDLK_c) write(copyMarked);
    if (letter == SDLK_x) {
        write([] {
            copyMarked();
            if (!TextField::markedInOpenField().empty()) TextField::pressInOpenField(TextField::Key::backspace);
        });
    }
    if (letter == SDLK_v) {
        char* text = SDL_GetClipboardText();
        write([text = std::string(text)] { TextField::insertIntoOpenField(text); });
        SDL_free(text);
    }
}

std::optional<TextField::Key> keyOfField(const SDL_Keysym& key) {
    using Key = TextField::Key;
    static constexpr std::pair<SDL_Keycode, Key> keys[] = {
        {SDLK_LEFT, Key::left},           {SDLK_RIGHT, Key::right},   {SDLK_UP, Key::up},
        {SDLK_DOWN, Key::down},           {SDLK_HOME, Key::home},     {SDLK_END, Key::end},
        {SDLK_BACKSPACE, Key::backspace}, {SDLK_DELETE, Key::remove}, {SDLK_RETURN, Key::enter},
        {SDLK_KP_ENTER, Key::enter}};
    for (const auto& [code, meaning] : keys) {
        if (code == key.sym) return meaning;
    }
    return {};
}

void keyDown(const SDL_KeyboardEvent& event) {
    const SDL_Keysym& pressed = event.keysym;
    const bool ctrl = pressed.mod & KMOD_CTRL, shift = pressed.mod & KMOD_SHIFT;
    if (pressed.sym == SDLK_ESCAPE || pressed.sym == SDLK_AC_BACK) {
        if (!event.repeat) pressed.sym == SDLK_ESCAPE ? pressEscape() : pressBackKey();
    } else if (const auto key = keyOfField(pressed)) {
        if (*key == TextField::Key::enter) {
            if (!event.repeat) pressEnter();  // held down it counts only once
            return;
        }
        write([key = *key, shift, ctrl] { TextField::pressInOpenField(key, {.shift = shift, .ctrl = ctrl}); });
    } else if (ctrl && !(pressed.mod & KMOD_ALT)) {
        pressWithCtrl(pressed);
    }
}

void windowEvent(const SDL_WindowEvent& change) {
    const Uint8 event = change.event;
    // A button that is let go over another window isn't told.
    if (event == SDL_WINDOWEVENT_FOCUS_LOST) cancelFingers();
    Application* application = Application::get();
    if (!application) return;
    if (event == SDL_WINDOWEVENT_MINIMIZED) application->enterBackground();
    if (event == SDL_WINDOWEVENT_RESTORED) application->enterForeground();
}

void handle(const SDL_Event& event) {
    switch (event.type) {
        case SDL_QUIT:
            return Director::get().end();
        case SDL_WINDOWEVENT:
            return windowEvent(event.window);
        case SDL_MOUSEBUTTONDOWN:
            return mouseDown(event.button);
        case SDL_MOUSEMOTION:
            return fingerMove(mouse, View::get().toPoints(toPixels(event.motion.x, event.motion.y)));
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_LEFT) fingerUp(mouse);
            return;
        case SDL_MOUSEWHEEL:
            return wheelTurned(event.wheel);
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP:
            return fingerEvent(event.tfinger);
        case SDL_KEYDOWN:
            return keyDown(event.key);
        case SDL_TEXTINPUT:
            // An input method may send several characters at once. They are inserted together.
            return write([text = std::string(event.text.text)] { TextField::insertIntoOpenField(text); });
        default:
            return;
    }
}

}  // namespace

bool openWindow(const std::string& title, const std::string& icon, bool mayGrow) {
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");             // else a finger would also act as a mouse
    SDL_setenv("SDL_VIDEO_WAYLAND_SCALE_TO_DISPLAY", "0", 0);  // else the window jumps in size between screens
    SDL_SetHint(SDL_HINT_IME_INTERNAL_EDITING, "1");           // else nobody shows what is being composed
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");  // else the desktop would never go dark or lock itself
    // The name that taskbars show.
    for (const char* name : {"SDL_VIDEO_X11_WMCLASS", "SDL_VIDEO_WAYLAND_WMCLASS"}) {
        SDL_setenv(name, title.c_str(), 0);
    }
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return false;
    // Without a display SDL quietly takes a driver that shows nothing.
    const bool hidden = std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen";
    if (hidden && !SDL_getenv("SDL_VIDEODRIVER")) {
        SDL_SetError("there is no display");
        return false;
    }
    fitIntoScreen();
    if (mayGrow) growWithScreen();
    if (!makeContext(title.c_str(), SDL_WINDOW_RESIZABLE)) return false;
    // Where the desktop gives the window another shape, the game keeps its own and gets bars.
    const Size shape = View::get().frameSize(), pixels = pixelsOfWindow();
    View::get().setFrameSize(shape * std::min(pixels.width / shape.width, pixels.height / shape.height));
    if (!icon.empty()) showIcon(icon);
    SDL_GL_SetSwapInterval(1);
    return true;
}

void openHidden() {
    Renderer::get().setContextMaker(makeHiddenContext);
}

void pollWindow() {
    SDL_Event event;
    while (window && SDL_PollEvent(&event)) handle(event);
}

void drawWindow(Scene* scene) {
    View::get().resizeFrame(pixelsOfWindow());  // the first change isn't told everywhere
    Renderer::get().drawFrame(scene);
    drawMessageBox();
    askForText();
    tellPlaceOfCursor();
    SDL_GL_SwapWindow(window);
}

bool shot(const std::string& path) {
    Scene* scene = Director::get().runningScene();
    RenderTexture* picture =
        scene ? RenderTexture::create(Director::get().winSize(), View::get().scale()) : nullptr;
    if (!picture) return false;
    picture->begin();
    scene->visit({});
    drawMessageBox();
    picture->end();
    std::error_code problem;
    const auto file = std::filesystem::absolute(path, problem);
    std::filesystem::create_directories(file.parent_path(), problem);
    return picture->save(file);
}

}  // namespace engine
