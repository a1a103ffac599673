#include <algorithm>
#include <chrono>
#include <filesystem>
#include <fstream>
#include <regex>
#include <set>
#include <sstream>

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/ActivityModule/UI/DailyRewardDialogs.h"
#include "Classes/funcmodules/MapItemModule/MapItem.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"
#include "Folders.h"
#include "data/player/UserData.h"
#include "engine/device/Clock.h"
#include "engine/device/Journey.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Texture.h"
#include "engine/ui/Control.h"
#include "engine/ui/TextField.h"
#include "protocol/town/Help.records.h"
#include "server/Guild.h"
#include "server/Possessions.h"
#include "server/Today.h"
#include "tests/support/Buttons.h"
#include "tests/support/ServedGame.h"

// A window that stays open while something comes due says what it would say if it were opened now. What there is
// to open is read off the game: the names that `do open` knows, and the buttons on the screen.

namespace {

using Steps = std::vector<std::string>;  // of a journey
using Texts = std::vector<std::string>;  // what a window says, each after its label's name
struct Way {
    Steps place, window;  // from the player's town to a place, and there to a window
    Texts behind;         // what the first window says when another step leads on from it
};

void read(const engine::Node& node, Texts& texts) {
    if (!node.visible()) return;
    const auto* const label = dynamic_cast<const engine::Label*>(&node);
    if (label && label->text().find_first_not_of(' ') != std::string::npos)
        texts.push_back(std::string(node.name()) + ": " + label->text());
    for (const auto& child : node.children()) read(*child, texts);
}

Texts textsOf(const AbstractDialog& window) {
    Texts texts;
    read(window, texts);
    std::ranges::sort(texts);
    return texts;
}

// A caption has none.
std::string nameOf(const std::string& text) {
    return text.starts_with(':') ? text : text.substr(0, text.find(':'));
}

// A clock goes on while the window is closed and opened.
bool isSameButForSeconds(const std::string& one, const std::string& other) {
    static const std::regex clock(R"((\d{1,4}):(\d\d)(:(\d\d))?)");
    const auto secondsOf = [](const std::string& text) {
        int seconds = 0;
        for (std::sregex_iterator found(text.begin(), text.end(), clock), end; found != end; ++found) {
            for (const size_t part : {1u, 2u, 4u}) {
                if ((*found)[part].matched) seconds = seconds * 60 + std::stoi((*found)[part]);
            }
        }
        return seconds;
    };
    constexpr int tolerance = 20;  // after midnight many answers come, one a frame, and a frame is a second then
    return std::regex_replace(one, clock, "") == std::regex_replace(other, clock, "") &&
           std::abs(secondsOf(one) - secondsOf(other)) <= tolerance;
}

// What `one` says and `other` doesn't.
Texts without(Texts one, Texts other) {
    std::erase_if(one, [&other](const std::string& text) {
        auto same = std::ranges::find(other, text);
        if (same == other.end())
            same = std::ranges::find_if(other, [&](auto& each) { return isSameButForSeconds(text, each); });
        if (same == other.end()) return false;
        other.erase(same);
        return true;
    });
    return one;
}

bool areSame(const Texts& one, const Texts& other) {
    return without(one, other).empty() && without(other, one).empty();
}

struct OpenWindows : ServedGame {
    OpenWindows() {
        constexpr std::time_t midnight = 1'700'006'400;
        setTime(midnight - 300);
        enterTown();
        std::ifstream journey(SOURCE_DIR "/tests/hostile/waits/underWay.journey");
        std::string steps;
        for (std::string line; std::getline(journey, line); steps += line + "\n") {
            if (line.empty()) begin(std::exchange(steps, ""));
        }
        begin(steps);
        keep();
    }

    // With HOSTILE_SWEEP=1 also the windows that their buttons lead to, and those of the places that any of them
    // leads to.
    void watch(std::vector<Steps> windows, const std::function<void()>& pass) {
        engine::allowMissing();  // the names get numbers that mean nothing to some of them
        std::vector<Way> ways;
        for (Steps& steps : windows) ways.push_back({{}, std::move(steps)});
        std::set<Place> places{here()};
        std::set<Texts> seen;
        for (size_t i = 0; i < ways.size(); ++i) {  // it may grow
            const Way way = ways[i];
            turnBack();
            const AbstractDialog* const window = go(way.place) ? open(way.window) : nullptr;
            if (!window && isWhole() && places.insert(here()).second) {
                Steps place = way.place;
                place.insert(place.end(), way.window.begin(), way.window.end());
                for (const std::string& button : selectorsIn(*engine::Director::get().runningScene()))
                    ways.push_back({place, {"press " + button}});
            }
            if (!window || !seen.insert(textsOf(*window)).second) continue;
            if (isWhole() && way.window.size() == 1) {
                for (const std::string& button : selectorsIn(*window))
                    ways.push_back({way.place, {way.window[0], "press " + button}, textsOf(*window)});
            }
            const std::string file(window->layoutBinding().file);
            // A question stays about what it was asked of. New letters, and a fleet that has put to sea, wait for
            // the next opening.
            constexpr std::string_view staying[] = {"/panelConfirm.ccbi", "/panelMail.ccbi",
                                                    "/panelGuild_sailFleet_ready.ccbi"};
            if (std::ranges::any_of(staying, [&](std::string_view end) { return file.ends_with(end); })) continue;
            SCOPED_TRACE(file);
            const std::string lies = liesAfter(*window, way, pass);
            EXPECT_EQ(lies, "") << file << " after: " << testing::PrintToString(way.place)
                                << testing::PrintToString(way.window);
        }
        std::printf("FIGURES %zu windows in %zu places\n", seen.size(), places.size());
        EXPECT_FALSE(seen.empty()) << "no window has opened";
    }

    std::vector<Steps> buttonsOfTheTown() {
        turnBack();
        std::vector<Steps> ways;
        for (const std::string& button : selectorsIn(*engine::Director::get().runningScene()))
            ways.push_back({"press " + button});
        return ways;
    }

    std::vector<Steps> namedWindows() {
        std::vector<Steps> ways;
        for (const std::string& name : names()) {
            for (int i = isWhole() ? 0 : 1; i <= (isWhole() ? 5 : 1); ++i)
                ways.push_back({"do open " + name + " " + std::to_string(i)});
        }
        return ways;
    }

    // Without the number that some of them take.
    void openByNamesAlone() {
        engine::allowMissing();
        for (const std::string& name : names()) {
            open({"do open " + name});
            closeAll();
        }
    }

    // At thirty times the usual pace, past midnight.
    void letTimePass() {
        constexpr int seconds = 400;
        for (int i = 0; i < seconds; ++i) letSecondPass();
        run(4);
    }
    void letSecondPass() {
        constexpr int aFrame = 33;
        engine::Clock::advance(1000 - aFrame);
        step();
    }
    // What he was typing in his own town is still there afterwards. Then he takes it back.
    void beAway() {
        const std::string words = "Hi";
        std::vector<engine::Ref<engine::TextField>> fields;
        if (!windows().empty() && here() == Place{SCENE_TOWN, false}) findFields(*windows().back(), fields);
        for (const auto& field : fields) {
            field->openKeyboard();
            engine::TextField::insertIntoOpenField(words);
        }
        EXPECT_TRUE(engine::Journey::play("away 46800"));
        run(6);
        for (const auto& field : fields) {
            EXPECT_TRUE(field->onStage() && field->text().ends_with(words)) << "his words are gone";
            field->openKeyboard();
            for (size_t i = 0; i < words.size(); ++i)
                engine::TextField::pressInOpenField(engine::TextField::Key::backspace);
        }
    }

protected:
    static void findFields(engine::Node& node, std::vector<engine::Ref<engine::TextField>>& fields) {
        if (!node.visible()) return;
        if (auto* const field = dynamic_cast<engine::TextField*>(&node)) fields.push_back(field);
        for (const auto& child : node.children()) findFields(*child, fields);
    }

    static bool isWhole() { return std::getenv("HOSTILE_SWEEP"); }

    // What `turnBack` turns back to.
    void keep() {
        hour_ = engine::Clock::seconds();
        file_ = webFolder + "../players/" + std::to_string(UserData::g_UserId) + ".player";
        std::stringstream bytes;
        bytes << std::ifstream(file_, std::ios::binary).rdbuf();
        player_ = bytes.str();
    }

    std::vector<std::string> names() {
        forgetLogs();
        engine::Journey::play("do open");
        const std::string intro = "the names are: ", text = logs();
        const size_t found = text.find(intro), start = found + intro.size();
        if (found == text.npos) {
            ADD_FAILURE() << "`do open` doesn't tell its names any more: " << text;
            return {};
        }
        std::istringstream list(text.substr(start, text.find('\n', start) - start));
        std::vector<std::string> names;
        for (std::string name; std::getline(list, name, ',');) {
            name.erase(0, name.find_first_not_of(' '));
            if (!name.empty()) names.push_back(name);
        }
        return names;
    }

    void begin(const std::string& steps) {
        run(2);
        closeAll();
        EXPECT_TRUE(engine::Journey::play(steps, "underWay")) << logs().substr(logs().rfind("underWay:"));
    }

protected:
    static const std::vector<AbstractDialog*>& windows() { return DialogsManager::GetInstanse()->getDialogs(); }
    // Midnight brings them, in front of whatever is open.
    static void closeRewards() {
        for (AbstractDialog* const window : std::vector(windows())) {
            if (dynamic_cast<DailyRewardDialog*>(window)) window->closeAtOnce();
        }
    }
    void closeAll() {
        DialogsManager::GetInstanse()->closeAllAtOnce();
        tap(engine::Point{430, 610});  // whoever looks on for a while has no buttons until he touches the screen
        run(0.3f);
    }

    // To the hour at which all was under way, as if nothing had been done since.
    void turnBack() {
        logInAgain([this] {
            std::ofstream(file_, std::ios::binary) << player_;
            const auto hour = std::chrono::file_clock::from_sys(std::chrono::system_clock::from_time_t(hour_));
            std::filesystem::last_write_time(file_, hour);
            town.forgetTime();
            setTime(hour_);
        });
        run(2);
        closeAll();
    }

    using Place = std::pair<SCENE_TYPE, bool>;
    static Place here() {
        return {SceneMgr::GetInstance()->getCurrentType(), MapItemMgr::getInstance()->isVisitorScene()};
    }

    // False when they can't be played.
    bool go(const Steps& steps) {
        constexpr int untilCloudsClose = 2, untilTheyAreGone = 6;
        for (const std::string& step : steps) {
            const Place before = here();
            if (!engine::Journey::play(step)) return false;
            run(1);
            if (!isWhole() || !windows().empty()) continue;
            run(untilCloudsClose);
            if (here() != before) run(untilTheyAreGone);
        }
        return true;
    }
    AbstractDialog* open(const Steps& steps) {
        return !go(steps) || windows().empty() ? nullptr : windows().back();
    }

    // For a window that the button of another one opens or changes, when that one says `first` now: whether it has
    // gone back to that by itself, or the button may belong to another row.
    static bool isOtherNow(const Texts& left, const Way& way, const Texts& first) {
        const std::string button = way.window[1].substr(way.window[1].find(' ') + 1);
        const bool isInRow = engine::findSelector(button + "@2") != nullptr;
        return areSame(left, first) || (isInRow && !areSame(first, way.behind));
    }

    // What the window still says, and what it would have to say.
    std::string liesAfter(const AbstractDialog& window, const Way& way, const std::function<void()>& pass) {
        const std::string_view file = window.layoutBinding().file;
        const Place place = here();
        const auto openBy = [&](const Steps& steps) -> Texts {
            closeAll();
            if (here() != place) go(way.place);
            const AbstractDialog* const again = open(steps);
            return again && again->layoutBinding().file == file ? textsOf(*again) : Texts{};
        };
        const auto openAgain = [&] { return openBy(way.window); };
        const auto isRefused = [] { return engine::findText("That didn't work") != nullptr; };
        const bool wasRefused = isRefused();
        pass();
        closeRewards();
        run(1);
        if (isRefused() && !wasRefused) return "\n  it has asked for something, and was refused without a reason";
        if (!std::ranges::count(windows(), &window)) return "";
        const Texts left = textsOf(window);
        const bool isSecond = way.window.size() > 1;
        if (isSecond && isOtherNow(left, way, openBy({way.window[0]}))) return "";
        const Texts right = openAgain();
        if (areSame(left, right) || (isSecond && right.empty())) return "";
        const Texts still = without(left, right), lacks = without(right, left);
        // Chance chooses some of what is shown, and some buttons do something each time.
        std::set<std::string> restless;
        const auto compare = [&restless](const Texts& one, const Texts& other) {
            for (const Texts& texts : {without(one, other), without(other, one)}) {
                for (const std::string& text : texts) restless.insert(nameOf(text));
            }
        };
        compare(right, openAgain());
        turnBack();
        const Texts before = openAgain();
        compare(before, openAgain());
        std::string lies;
        const auto add = [&](const char* what, const Texts& texts) {
            for (const std::string& text : texts) {
                if (!restless.contains(nameOf(text))) lies += std::string("\n  ") + what + " " + text;
            }
        };
        add("still", still);
        add("lacks", lacks);
        return lies;
    }

private:
    std::string file_, player_;
    std::time_t hour_ = 0;
};

// All that can be done a few times a day has been done when midnight comes.
struct Midnight : OpenWindows {
    Midnight() {
        EXPECT_TRUE(engine::Journey::play("do open visit 2001\nwait event loadMapItemComplete\nsleep 5"));
        auto* const items = MapItemMgr::getInstance();
        const auto canBeHelped = [](MapItem* item) {
            const engine::Rect screen({}, engine::Director::get().winSize());
            return item->getStatus() == PelkoProtocol::STATE_PRODUCING &&
                   screen.contains(item->getItemImage()->toWorld(engine::Point{}));
        };
        const auto workshop = std::ranges::find_if(items->getAllMapItemInMap(), canBeHelped);
        if (workshop != items->getAllMapItemInMap().end())
            items->sendVisitorHelpRequest((*workshop)->getUID(), PelkoProtocol::HELP_GIVE, 0);
        until([] { return reads("Help offered"); });
        town.change([](server::Call& call) {
            constexpr int plenty = 100;
            for (int kind = 1; kind < static_cast<int>(server::Daily::capsules); ++kind) {
                server::Today(call).count(static_cast<server::Daily>(kind), plenty);
            }
            server::giftsLeft(call);
            auto& gifts = server::guildLife(call).stGiftsLeft;
            for (auto& gift : std::span(gifts.astGuildGiftList, gifts.bGuildGiftCount)) gift.iGiftCount = 0;
        });
        // Whatever else comes due has come before, so that midnight alone makes the difference.
        while (secondsToMidnight() > 15) letSecondPass();
        keep();
    }

    // What a new login shows is right, in that place or where the player is afterwards.
    void compareWithANewLogin(const Steps& found, void (Midnight::*pass)(), const Steps& place) {
        turnBack();
        go(found);
        (this->*pass)();
        const Texts shown = look();
        const auto anew = [&] {
            logInAgain();
            run(2);
            closeAll();
            go(place);
            return look();
        };
        const Texts right = anew(), again = anew();
        std::set<std::string> restless;
        for (const Texts& texts : {without(right, again), without(again, right)}) {
            for (const std::string& text : texts) restless.insert(nameOf(text));
        }
        std::string lies;
        const auto add = [&](const char* what, const Texts& texts) {
            for (const std::string& text : texts) {
                if (!restless.contains(nameOf(text))) lies += std::string("\n  ") + what + " " + text;
            }
        };
        add("still", without(shown, right));
        add("lacks", without(right, shown));
        EXPECT_EQ(lies, "") << "place: " << testing::PrintToString(found);
    }

    void playOn() {
        while (secondsToMidnight() < 1000) letSecondPass();
        run(5);
    }
    void leaveTheApp() {
        EXPECT_TRUE(engine::Journey::play("away 600"));
        run(15);
    }
    void loseTheLine() {
        town.provoke(server::Fault::reset);
        while (secondsToMidnight() < 1000) letSecondPass();
        run(5);
        town.provoke(server::Fault::none);
        until([] { return shows("btnYes"); }, 40);
        tap("btnYes");
        run(15);
    }

private:
    static int secondsToMidnight() { return static_cast<int>(86400 - engine::Clock::seconds() % 86400); }

    void go(const Steps& place) {
        constexpr int untilCloudsAreGone = 9;
        for (const std::string& step : place) {
            EXPECT_TRUE(engine::Journey::play(step)) << step;
            run(untilCloudsAreGone);
        }
    }

    // Everything that has a name or a text, and the pictures in balloons over the map, each once. What has a name
    // is told apart by what it lies in.
    static void see(const engine::Node& node, std::set<std::string>& seen, std::string_view within = "") {
        // Friends' planes come and go by the clock, and do so at midnight, too. Their owners' faces are beside
        // them.
        const auto isPlane = [](const engine::Node& one) {
            return one.visible() && (one.name().starts_with("iconPlane") || one.name() == "spHelp");
        };
        const bool hasPlane = std::ranges::any_of(node.children(), [&](auto& child) { return isPlane(*child); });
        // Who applies to the guild while the player is there is marked when he enters it again.
        const bool isOfApplicants = node.name() == "iconNew_application";
        if (!node.visible() || isPlane(node) || hasPlane || isOfApplicants) return;
        const bool isNamed = !node.name().empty();
        const auto* const label = dynamic_cast<const engine::Label*>(&node);
        const auto* const control = dynamic_cast<const engine::Control*>(&node);
        const auto* const sprite = dynamic_cast<const engine::Sprite*>(&node);
        const char* const state = control && !control->enabled() ? " (off)" : "";
        if (isNamed || label) {
            seen.insert((isNamed ? std::string(within) + "/" + std::string(node.name()) : "") + state + ": " +
                        (label ? label->text() : ""));
        } else if (within == "balloon" && sprite && sprite->texture()) {
            seen.insert(": " + sprite->texture()->path());
        }
        for (const auto& child : node.children()) see(*child, seen, isNamed ? node.name() : within);
    }

    Texts look() {
        closeRewards();
        // Whoever looks on for a while has the town to himself until he touches it.
        tap(engine::Point{430, 610});
        run(1);
        std::set<std::string> seen;
        see(*engine::Director::get().runningScene(), seen);
        Texts texts(seen.begin(), seen.end());
        for (const auto& [thing, count] : server::possessionsShown())
            texts.push_back(thing + ": " + std::to_string(count));
        return texts;
    }
};

}  // namespace

TEST_F(Midnight, ShowsWhatANewLoginShows) {
    const std::vector<Steps> places{{},
                                    {"do open visit 2001"},
                                    {"do open visit 2002"},
                                    {"do open guild scene"},
                                    {"do open guild scene", "do open guild flowers"},
                                    {"do open stand"},
                                    {"do open wishes", "tap menu2"},
                                    {"do open visit 2001", "do open visitedWishes"},
                                    {"do open bottle"}};
    for (const Steps& place : places) compareWithANewLogin(place, &Midnight::playOn, place);
}

TEST_F(Midnight, ShowsItAlsoToWhoReturns) {
    const Steps home, friends{"do open visit 2001"}, guild{"do open guild scene"};
    for (const Steps& place : {home, friends, guild}) {
        for (const auto pass : {&Midnight::leaveTheApp, &Midnight::loseTheLine})
            compareWithANewLogin(place, pass, home);
    }
}

TEST_F(OpenWindows, EndNothingWhenTheirNumberIsMissing) {
    openByNamesAlone();
}
TEST_F(OpenWindows, TellTheTruthAsTimePasses) {
    watch(namedWindows(), [this] { letTimePass(); });
}
TEST_F(OpenWindows, TellTheTruthAfterHoursAway) {
    watch(namedWindows(), [this] { beAway(); });
}
TEST_F(OpenWindows, OfTheTownsButtonsDoSoAsTimePasses) {
    watch(buttonsOfTheTown(), [this] { letTimePass(); });
}
TEST_F(OpenWindows, OfTheTownsButtonsDoSoAfterHoursAway) {
    watch(buttonsOfTheTown(), [this] { beAway(); });
}
