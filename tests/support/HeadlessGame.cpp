/*
 * Runs the game for a test without a window: the constructor puts clock, settings, folder, logs
 * and scene into a known state, and the destructor reports what was lacking and clears what is
 * left. Between them, taps by name, text, selector or row pass through `tapNode`, which looks for
 * the node, taps it under a watching `Finger` and fails with the reason. Times in seconds are
 * turned into frames, 30 to the second.
 */
#include "tests/support/HeadlessGame.h"

#include <cmath>
#include <cstdlib>
#include <mutex>

#include "engine/device/Clock.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/device/Input.h"
#include "engine/device/Native.h"
#include "engine/device/Settings.h"
#include "engine/device/Sound.h"
#include "engine/device/View.h"
#include "engine/draw/Label.h"
#include "tests/support/Finger.h"

using namespace engine;

namespace {

constexpr std::time_t startTime = 1'700'000'000;

// `written` is touched only under this lock, so that a message logged on another thread can't meet
// a reader.
std::mutex mutex;
std::string written;

void hear(LogKind, std::string_view text) {
    const std::lock_guard lock(mutex);
    written += text;
}

// Inside `lookFor` this runs again at each scroll position, so a row further down is found once
// its cell is there.
Node* cellOf(const ListRow& row) {
    for (const auto& list : listsOnScreen()) {
        for (const Ref<Node>& cell : list->container()->children()) {
            if (findText(row.words, cell)) return cell;
        }
    }
    return nullptr;
}

std::string textOf(Node* node) {
    const auto* label = dynamic_cast<Label*>(node);
    return label ? label->text() : "";
}

}  // namespace

HeadlessGame::HeadlessGame() : scene(Scene::create()) {
    static int tests = 0;
    // Read once, before the first test redirects the path; otherwise the folders would nest. The
    // tests get 1/, 2/ and so on below it.
    static const std::string home = Files::get().writablePath();
    folder = home + std::to_string(++tests) + "/";
    Files::get().makeFolder(folder);
    Files::get().setWritablePath(folder);
    Settings::get().forget();
    View::get().setFrameSize({1136, 640});
    View::get().setDesignSize({1136, 640}, Fit::showAll);
    setTime(startTime);
    forgetLogs();
    // Drops what was noted as missing before this test, so that it isn't blamed for it.
    takeMissing();
    allowMissing("reason: ");  // a test may be refused something without reading why; only journeys have to
    setLogListener(hear);
    Director::get().replaceScene(scene);
    cancelFingers();  // the last test may have ended with one down
    step();
}

HeadlessGame::~HeadlessGame() {
    // Has to come before `HasFailure`, so that a missing resource prints the log as well.
    for (const std::string& what : takeMissing()) ADD_FAILURE() << "The game lacks a " << what;
    setLogListener(nullptr);
    if (HasFailure()) std::fputs(logs().c_str(), stderr);
    takeMessageBoxes();
    Sound::get().takeRecord();
}

void HeadlessGame::setTime(std::time_t seconds, const char* zone) {
    setenv("TZ", zone, 1);
    tzset();
    Clock::hold(static_cast<int64_t>(seconds) * 1000);
}

void HeadlessGame::step(int frames) {
    stepFrames(frames);
}

void HeadlessGame::run(float seconds) {
    // Rounds to whole frames: 0.5 s are 15, and 0.3 s are 9 even if the product falls a little
    // short.
    step(static_cast<int>(std::lround(seconds * 30)));
}

void HeadlessGame::until(const std::function<bool()>& happened, float seconds, Line line) {
    // Asks before each frame, so something that has already happened costs none, and once more
    // after the last.
    for (float time = 0; time < seconds && !happened(); time += 1.f / 30) step();
    if (happened()) return;
    ADD_FAILURE_AT(line.file_name(), static_cast<int>(line.line()))
        << "not within " << seconds << " s\nOn the screen: " << testing::PrintToString(namesOnScreen());
}

std::string HeadlessGame::whyUnheard(Node* node) {
    // The watcher has to be registered before the tap, or it would miss where the finger goes; it
    // withdraws on return.
    Finger finger(*node);
    engine::tap(node);
    step();
    const std::string whyNot = finger.whyUnheard();
    step();
    return whyNot;
}

void HeadlessGame::tapNode(const std::string& name, const std::function<Node*()>& find, Line line) {
    const Ref<Node> node = lookFor(find);
    const std::string whyNot = node ? whyUnheard(node) : "it is not on the screen";
    if (whyNot.empty()) return;
    ADD_FAILURE_AT(line.file_name(), static_cast<int>(line.line()))
        << name << " doesn't hear the finger: " << whyNot;
}

void HeadlessGame::tap(std::string_view name, Line line) {
    tapNode(
        std::string(name), [name] { return findNode(name); }, line);
}

void HeadlessGame::tapText(std::string_view text, Line line) {
    tapNode(
        std::string(text), [text] { return findText(text); }, line);
}

void HeadlessGame::tapInVain(std::string_view nameOrSelector, Line line) {
    // Looks without scrolling, by name first and then by selector. Why the node is deaf doesn't
    // matter here: any reason passes.
    Node* const named = findNode(nameOrSelector);
    Node* const node = named ? named : findSelector(nameOrSelector);
    const char* const fault = !node                      ? " is not on the screen"
                              : whyUnheard(node).empty() ? " hears the finger"
                                                         : nullptr;
    if (fault) ADD_FAILURE_AT(line.file_name(), static_cast<int>(line.line())) << nameOrSelector << fault;
}

void HeadlessGame::press(std::string_view selector, Line line) {
    tapNode(
        std::string(selector), [selector] { return findSelector(selector); }, line);
}

void HeadlessGame::press(std::string_view selector, const ListRow& row, Line line) {
    tapNode(
        std::string(selector) + " beside " + row.words,
        [&]() -> Node* {
            Node* const cell = cellOf(row);
            return cell ? findSelector(selector, cell) : nullptr;
        },
        line);
}

void HeadlessGame::tap(Point point) {
    engine::tap(point);
    step(2);
}

bool HeadlessGame::reads(std::string_view words) {
    // Cuts the button names from a question: "Sell it? [Yes, No]" is looked up as "Sell it?".
    return findText(words.ends_with(']') ? words.substr(0, words.rfind(" [")) : words);
}

float HeadlessGame::heightOf(std::string_view words) {
    const engine::Node* const label = findText(words);
    return label ? label->toWorld(Point{}).y : 0;
}

std::string HeadlessGame::text(std::string_view label) {
    return textOf(findNode(label));
}
std::string HeadlessGame::text(std::string_view label, const ListRow& row) {
    Node* const cell = cellOf(row);
    return cell ? textOf(findNode(label, cell)) : "";
}

void HeadlessGame::drag(Point from, Point to, float seconds) {
    fingerDown(0, from);
    step();
    // At least one move, so that even a drag of 0 s arrives at `to`. 0.3 s give 9 moves, each
    // reckoned from `from`, so that no rounding adds up.
    const int frames = std::max(1, static_cast<int>(std::lround(seconds * 30)));
    for (int i = 1; i <= frames; ++i) {
        fingerMove(0, from + (to - from) * (static_cast<float>(i) / static_cast<float>(frames)));
        step();
    }
    fingerUp(0);
    step();
}

std::string HeadlessGame::logs() const {
    const std::lock_guard lock(mutex);
    return written;
}

void HeadlessGame::forgetLogs() {
    const std::lock_guard lock(mutex);
    written.clear();
}
