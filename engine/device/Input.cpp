/*
 * Queues fingers and keys as functions that deliverInput runs later, so a message box, an open
 * text field or a finger that is down is looked up at delivery, once the events before have had
 * their effect. A finger is remembered from landing to lifting, and whether a box kept it decides
 * where its later events go. The mouse wheel acts at once: turnWheel scrolls a list, or lands two
 * made-up fingers, which moveWheelFingers moves frame by frame and letWheelGo lifts through the
 * same queue.
 */
#include "engine/device/Input.h"

#include <algorithm>
#include <deque>
#include <map>
#include <mutex>
#include <utility>

#include "engine/core/Layer.h"
#include "engine/device/Clock.h"
#include "engine/device/Find.h"
#include "engine/device/MessageBox.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/TextField.h"

namespace engine {
namespace {

struct Queue {
    std::mutex mutex;
    std::deque<std::function<void()>> events;  // an empty function: the events behind it wait for the next frame
};

Queue& queue() {
    static auto& queue = *new Queue;
    return queue;
}

struct Finger {
    Point place;
    bool onBox = false;  // it landed on a message box, which keeps it
};

std::map<int, Finger>& fingers() {
    static auto& down = *new std::map<int, Finger>;
    return down;
}

std::function<bool()>& leaveFront() {
    static auto& leave = *new std::function<bool()>;
    return leave;
}

std::function<void()>& confirmFront() {
    static auto& confirm = *new std::function<void()>;
    return confirm;
}

// The first byte of a UTF-8 character tells its length.
size_t characterLength(char first) {
    // A plain char may be signed: 0xE2 would then be below 0 and count as one byte. As unsigned it
    // lies between 0xE0 and 0xF0, which gives 3.
    const auto byte = static_cast<unsigned char>(first);
    return byte < 0xC0 ? 1 : byte < 0xE0 ? 2 : byte < 0xF0 ? 3 : 4;
}

struct Wheel {
    static constexpr int left = 1000, right = 1001;  // numbers that no finger has
    static constexpr float startRadius = 80;
    bool turning = false, moved = false;
    Point middle;
    float radius = 0, wanted = 0;
    int restingFrames = 0;

    Point place(int finger) const { return middle + Point{radius, radius} * (finger == left ? -1 : 1); }
};
Wheel wheel;
Landing landing;

// The exchange clears `turning` first, so a second call lifts nothing.
void letWheelGo() {
    if (!std::exchange(wheel.turning, false)) return;
    for (int finger : {Wheel::left, Wheel::right}) fingerUp(finger);
}

void goBack() {
    TextField* field = TextField::openField();
    if (openMessageBox()) {
        closeMessageBox();
    } else if (field) {
        field->closeKeyboard();
    } else {
        dispatchBackKey();
    }
}

}  // namespace

void addInput(std::function<void()> event) {
    const std::lock_guard lock(queue().mutex);
    queue().events.push_back(std::move(event));
}

void addInputPause() {
    addInput(nullptr);
}

// An event is taken out and the lock released before it runs, since it may add input itself, which
// would lock the same mutex again. What it adds still runs in this call, unless a pause stands
// before it.
void deliverInput() {
    while (true) {
        std::unique_lock lock(queue().mutex);
        if (queue().events.empty()) return;
        const auto event = std::move(queue().events.front());
        queue().events.pop_front();
        lock.unlock();
        if (!event) return;
        event();
    }
}

// --- Fingers.

void fingerDown(int finger, Point point) {
    if (finger < Wheel::left) letWheelGo();  // else the map would wait for more than one finger
    addInput([finger, point] {
        const int64_t now = Clock::steady();
        // The second half of a double tap would close the box before he has seen it.
        if (openMessageBox() && now < landing.time + doubleTap) return;
        // A landing refused above leaves no entry, so its moves and its lifting do nothing.
        // `onBox` is settled here: a finger that was down before a box opened still reaches the
        // game.
        fingers()[finger] = {point, openMessageBox() != nullptr};
        if (finger < Wheel::left) landing = {point, now};
        if (!openMessageBox()) TouchDispatcher::get().fingerDown(finger, point, finger >= Wheel::left);
    });
}

const Landing& lastLanding() {
    return landing;
}

void cancelFingers() {
    addInput([] {
        fingers().clear();
        TouchDispatcher::get().cancelAll();
    });
}

void fingerMove(int finger, Point point) {
    addInput([finger, point] {
        const auto entry = fingers().find(finger);
        if (entry == fingers().end()) return;
        entry->second.place = point;
        if (!entry->second.onBox) TouchDispatcher::get().fingerMoved(finger, point);
    });
}

// No place comes with the lifting, so the game gets the last one that was recorded.
void fingerUp(int finger) {
    addInput([finger] {
        const auto entry = fingers().extract(finger);
        if (entry.empty()) return;
        if (entry.mapped().onBox) {
            closeMessageBox();
        } else {
            TouchDispatcher::get().fingerUp(finger, entry.mapped().place);
        }
    });
}

// The pause makes the landing and the lifting reach the game in different frames.
void tap(Point point) {
    fingerDown(0, point);
    addInputPause();
    fingerUp(0);
}

void tap(Node* node) {
    if (node) tap(node->toWorld(Rect({}, node->contentSize()).middle()));
}

// --- Keys.

void pressBackKey() {
    addInput(goBack);
}

void setEscape(std::function<bool()> leaveWhatIsInFront) {
    leaveFront() = std::move(leaveWhatIsInFront);
}

void pressEscape() {
    addInput([] {
        const bool isGames = !openMessageBox() && !TextField::openField() && leaveFront();
        if (!isGames || !leaveFront()()) goBack();
    });
}

void setEnter(std::function<void()> confirmWhatIsInFront) {
    confirmFront() = std::move(confirmWhatIsInFront);
}

void pressEnter() {
    addInput([] {
        if (openMessageBox()) {
            closeMessageBox();
        } else if (TextField::openField()) {
            TextField::pressInOpenField(TextField::Key::enter);
        } else if (confirmFront()) {
            confirmFront()();
        }
    });
}

void typeText(std::string_view text) {
    while (!text.empty()) {
        // If the text ends within a character, substr gives the bytes that are left; removing just
        // these keeps the loop inside the text.
        const std::string character(text.substr(0, characterLength(text.front())));
        text.remove_prefix(character.size());
        addInput([character] { TextField::insertIntoOpenField(character); });
    }
}

// --- The mouse wheel.

void turnWheel(Point middle, float notches, float sideways) {
    if (openMessageBox()) return;
    // Once the wheel's fingers are down, the gesture stays with them, even if the pointer comes
    // over a list.
    if (ScrollView* list = wheel.turning ? nullptr : findList(middle)) {
        return list->turnWheel(list->direction() == Direction::horizontal ? notches - sideways : notches);
    }
    if (notches == 0) return;
    if (!wheel.turning) {
        const bool isHeld =
            std::ranges::any_of(fingers(), [](const auto& each) { return each.first < Wheel::left; });
        if (isHeld || TouchDispatcher::get().isKeptFromSets(middle)) return;
        // This has to come before the landings, since place() reads the middle and the radius.
        wheel = {.turning = true, .middle = middle, .radius = Wheel::startRadius, .wanted = Wheel::startRadius};
        for (int finger : {Wheel::left, Wheel::right}) fingerDown(finger, wheel.place(finger));
    }
    // Each notch multiplies the goal by 1.15: from 80, two notches give 105.8, and two back lead
    // to 80 again.
    wheel.wanted = std::clamp(wheel.wanted * std::pow(1.15f, notches), 20.f, 400.f);
    wheel.restingFrames = 0;
}

// With a goal of 105.8 the radius goes from 80 to 80.5, then covers half of what is left each
// frame: 93.15, 99.475. The eighth frame without a notch lifts the fingers, after their last move
// is queued.
void moveWheelFingers() {
    if (!wheel.turning) return;
    // The first move only tells the map where the fingers are.
    wheel.radius += wheel.moved ? (wheel.wanted - wheel.radius) / 2 : 0.5f;
    wheel.moved = true;
    for (int finger : {Wheel::left, Wheel::right}) fingerMove(finger, wheel.place(finger));
    if (++wheel.restingFrames >= 8) letWheelGo();
}

}  // namespace engine
