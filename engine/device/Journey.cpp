#include "engine/device/Journey.h"

#include <algorithm>
#include <cctype>
#include <filesystem>
#include <fstream>
#include <map>
#include <set>
#include <sstream>

#include "engine/core/Director.h"
#include "engine/core/Log.h"
#include "engine/core/Notifications.h"
#include "engine/device/Application.h"
#include "engine/device/Clock.h"
#include "engine/device/Device.h"
#include "engine/device/Find.h"
#include "engine/device/Input.h"
#include "engine/device/Window.h"
#include "engine/ui/LayoutValues.h"
#include "engine/ui/TextField.h"

namespace engine {
namespace {

using Words = std::vector<std::string>;
constexpr float frameTime = 1.f / 30, usualLimit = 20;

std::map<std::string, Journey::Word, std::less<>>& featureWords() {
    static auto& words = *new std::map<std::string, Journey::Word, std::less<>>;
    return words;
}

bool isNumber(const std::string& word) {
    float value;
    return layout::read(word, value);
}

float number(const std::string& word) {
    return std::strtof(word.c_str(), nullptr);
}

// However long a slow machine takes for a frame, to the game it is one: otherwise the HUD would hide during a
// short sleep.
void nextFrame() {
    headless() ? stepFrames(1) : runFrame(frameTime);
}

void runFor(float seconds) {
    const int frames = static_cast<int>(std::lround(seconds / frameTime));
    for (int i = 0; i < frames; ++i) nextFrame();
}

// Returns nothing once it has happened, else why that can't be waited for any longer.
std::string waitFor(const std::function<bool()>& happened, float limit) {
    for (float time = 0; !happened(); time += frameTime) {
        if (time > limit) return "it did not come in time";
        if (Director::get().ended()) return "the game has ended";
        nextFrame();
    }
    return {};
}

// What a step is about. Headless it has to be there, since time goes the same way each time. In a window
// everything takes as long as the machine needs: what is late is waited for, and then for the end of its movement.
Node* awaited(const std::function<Node*()>& find) {
    Node* const node = find();
    if (node || headless()) return node;
    waitFor([&] { return find() != nullptr; }, usualLimit);
    runFor(1);
    return find();
}

// Moves fingers along a way, a step each frame.
void glide(float seconds, const std::function<void(float share)>& move) {
    const int frames = std::max(1, static_cast<int>(std::lround(seconds / frameTime)));
    for (int i = 1; i <= frames; ++i) {
        move(static_cast<float>(i) / static_cast<float>(frames));
        nextFrame();
    }
}

// One line of a journey, cut into words. Quotes hold a word with blanks together; # starts a comment.
struct Line {
    explicit Line(std::string_view line) {
        while (true) {
            const size_t start = line.find_first_not_of(" \t\r");
            if (start == line.npos || line[start] == '#') return;
            line.remove_prefix(start);
            const bool quoted = line.front() == '"';
            if (quoted) line.remove_prefix(1);
            const std::string_view word = line.substr(0, line.find_first_of(quoted ? "\"" : " \t\r"));
            words.emplace_back(word);
            line.remove_prefix(std::min(word.size() + quoted, line.size()));
        }
    }
    Words words;
};

class Player {
public:
    explicit Player(std::string shots = {}) : shots_(std::move(shots)) {}
    // These play a text or a file, and return whether every step was done.
    bool playAll(std::string_view text, const std::string& title);
    bool playFile(const std::string& path);
    // Plays a file. Also fails when the game lacked something that it asked for, such as a picture.
    bool playWhole(const std::string& path);

private:
    using Step = std::string (Player::*)(const Words& arguments);
    struct Form {
        const char* name;
        size_t fewest, most;
        Step step;
        bool numbers = false;  // the step takes numbers only
    };
    static const Form forms[];

    // Each does one step. It returns nothing when the step was done, else why not.
    std::string play(const Words& words);
    std::string playOther(const Words& arguments);
    std::string wait(const Words& arguments);
    std::string sleep(const Words& arguments);
    std::string tapOn(const Words& arguments);
    std::string tapAt(const Words& arguments);
    std::string press(const Words& arguments);
    std::string hold(const Words& arguments);
    std::string drag(const Words& arguments);
    std::string dragNode(const Words& arguments);
    std::string pinch(const Words& arguments);
    std::string type(const Words& arguments);
    std::string back(const Words& arguments);
    std::string away(const Words& arguments);
    std::string takeShot(const Words& arguments);
    std::string doWord(const Words& arguments);
    std::string allow(const Words& arguments);

    std::string tapNode(Node* node, const std::string& name);
    std::string dragFrom(Point from, const Words& rest);
    void keepScreen(const Words& step);

    const std::string shots_;            // the folder for a picture after each step, if there is one
    std::map<std::string, int> played_;  // how often each step has come: its pictures are numbered

    std::vector<std::filesystem::path> underWay_;  // the files being played: each plays the next one

    // The names of the events that the game has sent since the player last did something: that may have caused
    // them at once, or while the journey only looked on.
    struct Events {
        Events() {
            Notifications::get().setListener([this](std::string_view name) { heard.emplace(name); });
        }
        ~Events() { Notifications::get().setListener({}); }
        std::set<std::string> heard;
    } events_;
};

const Player::Form Player::forms[] = {
    {"wait", 2, 99, &Player::wait},        {"sleep", 1, 1, &Player::sleep, true},
    {"tap", 1, 1, &Player::tapOn},         {"tap", 2, 2, &Player::tapAt, true},
    {"press", 1, 1, &Player::press},       {"hold", 3, 3, &Player::hold, true},
    {"drag", 4, 5, &Player::drag, true},   {"drag", 3, 4, &Player::dragNode},
    {"pinch", 4, 5, &Player::pinch, true}, {"type", 1, 99, &Player::type},
    {"back", 0, 0, &Player::back},         {"away", 1, 1, &Player::away},
    {"shot", 1, 1, &Player::takeShot},     {"do", 1, 99, &Player::doWord},
    {"play", 1, 1, &Player::playOther},    {"missing", 1, 99, &Player::allow},
};

std::string Player::play(const Words& words) {
    static const std::set<std::string> looksOn{"wait", "sleep", "shot", "play", "missing"};
    if (!looksOn.contains(words[0])) events_.heard.clear();
    const Words arguments(words.begin() + 1, words.end());
    std::string whyNot = "there is no such step";
    for (auto& form : forms) {
        if (words[0] != form.name) continue;
        whyNot = "too few or too many words";
        if (arguments.size() < form.fewest || arguments.size() > form.most) continue;
        if (!form.numbers || std::all_of(arguments.begin(), arguments.end(), isNumber)) {
            return (this->*form.step)(arguments);
        }
        whyNot = "it takes numbers";
    }
    return whyNot;
}

std::string joined(Words::const_iterator from, Words::const_iterator to) {
    std::string text;
    for (; from != to; ++from) text += (text.empty() ? "" : " ") + *from;
    return text;
}

bool Player::playFile(const std::string& path) {
    std::error_code problem;
    const auto file = std::filesystem::canonical(path, problem);
    const char* const whyNot = problem                                   ? "is missing"
                               : std::filesystem::is_directory(file)     ? "is a folder"
                               : std::ranges::count(underWay_, file) > 0 ? "can't be played: it plays itself"
                                                                         : nullptr;
    if (whyNot) {
        log("Journey %s %s", path.c_str(), whyNot);
        return false;
    }
    std::stringstream text;
    text << std::ifstream(file).rdbuf();
    underWay_.push_back(file);
    const bool played = playAll(text.str(), path);
    underWay_.pop_back();
    return played;
}

bool Player::playAll(std::string_view text, const std::string& title) {
    int number = 0;
    while (!text.empty()) {
        const std::string line(text.substr(0, text.find('\n')));
        text.remove_prefix(std::min(line.size() + 1, text.size()));
        ++number;
        const Words words = Line(line).words;
        const std::string whyNot = words.empty() ? "" : play(words);
        if (whyNot.empty()) {
            if (!shots_.empty() && !words.empty()) keepScreen(words);
            continue;
        }
        const Words names = namesOnScreen();
        log("%s:%d: %s: %s\nOn the screen: %s", title.c_str(), number, line.c_str(), whyNot.c_str(),
            joined(names.begin(), names.end()).c_str());
        return false;
    }
    return true;
}

void Player::keepScreen(const Words& step) {
    if (step[0] == "shot" || step[0] == "play" || step[0] == "missing") return;  // nothing has happened since
    constexpr size_t longest = 60;
    std::string name = joined(step.begin(), step.end()).substr(0, longest);
    std::ranges::replace_if(
        name, [](unsigned char letter) { return !std::isalnum(letter) && letter != '.' && letter != '-'; }, '_');
    shot(shots_ + "/" + name + "." + std::to_string(++played_[name]) + ".png");
}

std::string Player::playOther(const Words& arguments) {
    return playFile(arguments[0]) ? "" : "it could not be played to its end";
}

std::string Player::wait(const Words& arguments) {
    const std::string& kind = arguments[0];
    const bool limited = arguments.size() > 2 && isNumber(arguments.back());
    const float limit = limited ? number(arguments.back()) : usualLimit;
    const std::string what = joined(arguments.begin() + 1, arguments.end() - limited);
    std::function<bool()> happened;
    if (kind == "node") happened = [&what] { return findNode(what) != nullptr; };
    if (kind == "text") happened = [&what] { return findText(what) != nullptr; };
    if (kind == "event") happened = [this, &what] { return events_.heard.contains(what); };
    if (!happened) return "what can be waited for is node, event or text";
    return waitFor(happened, limit);
}

std::string Player::sleep(const Words& arguments) {
    runFor(number(arguments[0]));
    return {};
}

std::string Player::tapNode(Node* node, const std::string& name) {
    if (!node) return name + " is not on the screen";
    tap(node);
    runFor(3 * frameTime);
    return {};
}

std::string Player::tapOn(const Words& arguments) {
    return tapNode(awaited([&] { return findNode(arguments[0]); }), arguments[0]);
}

std::string Player::tapAt(const Words& arguments) {
    tap(Point{number(arguments[0]), number(arguments[1])});
    runFor(3 * frameTime);
    return {};
}

std::string Player::press(const Words& arguments) {
    const Ref<Node> button = awaited([&] { return findSelector(arguments[0]); });
    const int presses = button ? pressesOf(*button) : 0;
    const std::string whyNot = tapNode(button, arguments[0]);
    if (!whyNot.empty() || pressesOf(*button) > presses) return whyNot;
    return "the finger doesn't press it: it is grey, or something lies in front";
}

std::string Player::hold(const Words& arguments) {
    fingerDown(0, {number(arguments[0]), number(arguments[1])});
    runFor(number(arguments[2]));
    fingerUp(0);
    runFor(2 * frameTime);
    return {};
}

std::string Player::drag(const Words& arguments) {
    return dragFrom({number(arguments[0]), number(arguments[1])}, {arguments.begin() + 2, arguments.end()});
}

std::string Player::dragNode(const Words& arguments) {
    const Node* node = awaited([&] { return findNode(arguments[0]); });
    if (!node) return arguments[0] + " is not on the screen";
    return dragFrom(node->toWorld(Rect({}, node->contentSize()).middle()),
                    {arguments.begin() + 1, arguments.end()});
}

// `rest` is the place to which the finger moves, and perhaps the number of seconds that this takes.
std::string Player::dragFrom(Point from, const Words& rest) {
    const Point to{number(rest[0]), number(rest[1])};
    fingerDown(0, from);
    nextFrame();
    glide(rest.size() > 2 ? number(rest[2]) : 0.3f,
          [from, to](float share) { fingerMove(0, from + (to - from) * share); });
    fingerUp(0);
    runFor(2 * frameTime);
    return {};
}

std::string Player::pinch(const Words& arguments) {
    const Point middle{number(arguments[0]), number(arguments[1])};
    const float from = number(arguments[2]), to = number(arguments[3]);
    const auto place = [middle](int finger, float distance) {
        return middle + Point{finger ? distance / 2 : -distance / 2, 0};
    };
    for (int finger : {0, 1}) fingerDown(finger, place(finger, from));
    nextFrame();
    glide(arguments.size() > 4 ? number(arguments[4]) : 0.5f, [&](float share) {
        for (int finger : {0, 1}) fingerMove(finger, place(finger, from + (to - from) * share));
    });
    for (int finger : {0, 1}) fingerUp(finger);
    runFor(2 * frameTime);
    return {};
}

std::string Player::type(const Words& arguments) {
    if (!TextField::openField()) return "no text field is open";
    typeText(joined(arguments.begin(), arguments.end()));
    runFor(2 * frameTime);
    return {};
}

std::string Player::back(const Words&) {
    pressBackKey();
    runFor(2 * frameTime);
    return {};
}

// How many seconds to wait: the given number, or until the clock shows an hour, such as 8:00, in UTC.
int64_t pauseOf(const std::string& word) {
    constexpr int64_t minute = 60, day = 86400;
    const size_t colon = word.find(':');
    if (colon == word.npos) return std::strtoll(word.c_str(), nullptr, 10);
    const int64_t time = (std::atoi(word.c_str()) * minute + std::atoi(word.c_str() + colon + 1)) * minute;
    return day - (Clock::seconds() - time) % day;
}

// The app is left, and taken up again later.
std::string Player::away(const Words& arguments) {
    if (!headless()) return "in a window nobody can skip time";
    const int64_t seconds = pauseOf(arguments[0]);
    if (seconds <= 0) return "it takes seconds or an hour, as in 8:00";
    Application::get()->enterBackground();
    nextFrame();
    Clock::advance(seconds * 1000);
    Application::get()->enterForeground();
    nextFrame();
    return {};
}

std::string Player::takeShot(const Words& arguments) {
    return shot(arguments[0]) ? "" : "the picture can't be written";
}

std::string Player::doWord(const Words& arguments) {
    const auto word = featureWords().find(arguments[0]);
    if (word == featureWords().end()) return "no feature has registered " + arguments[0];
    std::string whyNot = "it can't be done";
    return word->second({arguments.begin() + 1, arguments.end()}, whyNot) ? "" : whyNot;
}

std::string Player::allow(const Words& arguments) {
    allowMissing(joined(arguments.begin(), arguments.end()));
    return {};
}

bool Player::playWhole(const std::string& path) {
    const bool played = playFile(path);
    const Words missing = takeMissing();
    for (const std::string& what : missing) log("%s: the game lacks a %s", path.c_str(), what.c_str());
    return played && missing.empty();
}

}  // namespace

bool Journey::playFile(const std::string& path, const std::string& shots) {
    // The clock goes with the frames, too, so that neighbours don't buy what the player still looks at.
    if (!headless()) Clock::hold(Clock::now());
    return Player(shots).playWhole(path);
}

bool Journey::play(std::string_view text, std::string_view title) {
    return Player().playAll(text, std::string(title));
}

void Journey::addWord(std::string_view name, Word word) {
    featureWords().insert_or_assign(std::string(name), std::move(word));
}

}  // namespace engine
