#include <algorithm>
#include <cstdlib>
#include <map>
#include <ostream>
#include <set>

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/GuideModule/GuideMgr.h"
#include "Classes/funcmodules/LoginModule/view/VersionIntoPage.h"
#include "Classes/funcmodules/LoginModule/view/VersionScrollLayer.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Folders.h"
#include "engine/device/Find.h"
#include "engine/device/Input.h"
#include "engine/device/Journey.h"
#include "engine/device/MessageBox.h"
#include "engine/device/Settings.h"
#include "engine/device/Window.h"
#include "engine/ui/LayoutNames.h"
#include "engine/ui/TextField.h"
#include "platform/host/Host.h"
#include "server/Lesson.h"
#include "tests/hostile/play/Buttons.h"
#include "tests/hostile/play/Monkey.h"

namespace {

#define LOG_OUT \
    "press pressOther\nsleep 0.7\npress pressOption\nsleep 0.7\ntap btnLogout\nwait node btnLumo\nsleep 1\n"
#define FIRST_LOGIN \
    LOG_OUT "do phone new\npress onPressLumo\nwait event firstLoginSuccess\nwait node bgBlack\nsleep 1\n"
#define PICTURE "tap 568 320\nsleep 1\n"
#define RICH "do set gold 90000\ndo set diamonds 900\n"
#define LEVEL_25 \
    "do set level 25\nwait node thingsLayer\nsleep 0.5\npress pressClose\nsleep 1\ndo daily done\nsleep 1\n"
#define OPEN_MALL                                                                                             \
    "play \"" SOURCE_DIR                                                                                      \
    "/tests/journeys/mallLevel.journey\"\n"                                                                   \
    "do hurry 60\npinch 568 320 400 150 0.5\nsleep 1\ntap 915 250\nsleep 0.6\npress pressUnlock\nsleep 1.5\n" \
    "press pressClose\nsleep 1.5\ndo set goods 90\n"
#define GUEST                                                                \
    "do set guild Harbour\n" OPEN_MALL                                       \
    "do guests 15\ndo open guild scene\nwait node guildInfoGroup\nsleep 1\n" \
    "press pressGuildBoss\nsleep 1\n"

// Where the player is, and the steps of a journey that lead there from the first town of somebody new.
struct Place {
    const char *name, *way;
    bool hasGivenNames = false;  // on layouts that have no other names
};
std::ostream& operator<<(std::ostream& out, const Place& place) {
    return out << place.name;
}
#define VISIT RICH "do open visit 2004\nwait event loadMapItemComplete\nsleep 3\n"
const Place places[] = {
    {"terms", "do phone new\n" LOG_OUT},
    {"login", LOG_OUT},
    {"comic", FIRST_LOGIN},
    {"news", FIRST_LOGIN PICTURE PICTURE PICTURE PICTURE
     "sleep 2\npress pressNext\nsleep 0.5\npress pressNext\nsleep 0.5\n"},
    {"town", RICH},
    {"grownTown", RICH LEVEL_25},
    {"events", "do open link ui:ad\nsleep 1\n"},
    {"garageOfAGrade", "do open garage\nsleep 1.5\npress pressFilter\nsleep 0.3\npress pressBtn_5\nsleep 0.5\n"},
    {"completeMedals",
     "press pressPlayerInfo\nsleep 1.5\ntap tabMedals\nsleep 1\npress pressMenu\nsleep 0.3\n"
     "press pressEnabled\nsleep 0.5\n"},
    {"moving", "hold 458 332 1.3\ndrag 458 332 560 345 0.5\nsleep 0.5\n"},
    {"layout", "do layout 1\nsleep 0.5\n"},
    {"placing", RICH "do place 540101\nsleep 0.5\n"},
    {"friendsTown", VISIT},
    {"friendsTownWithGivenNames", VISIT, true},
    {"withoutGuild", RICH LEVEL_25 "press pressGuild\nsleep 1.5\n"},
    {"guildAsGuest", RICH "do open guild scene\nwait node guildInfoGroup\nsleep 2\n"},
    {"guild",
     RICH LEVEL_25 "do set guild Sunhill\nsleep 2\ndo open guild scene\nwait node guildInfoGroup\nsleep 3\n"},
    {"guest", GUEST},
    {"guestServed", GUEST "press pressChallenge\nsleep 8\n"},
    {"mall", OPEN_MALL RICH "press pressOther\nsleep 0.7\npress pressMall\nsleep 4\npress pressStart\nsleep 3\n"},
    {"friendsMall", "do open friendsMall 2001\nsleep 3\n"},
    {"stand", RICH LEVEL_25
     "do set land 34\ndo open visit 2003\nwait event loadMapItemComplete\nsleep 2\npress pressHome\n"
     "wait event loadMapItemComplete\nsleep 3\ndrag 800 350 400 350 0.5\nsleep 0.5\npinch 600 270 150 400 0.5\n"
     "sleep 1\ntap 830 340\nsleep 0.6\npress pressUnlock\nsleep 1.5\npress pressClose\nsleep 1\ntap 830 340\n"
     "sleep 4\n"},
    {"friendsStand", "do open visit 2003\nwait event loadMapItemComplete\nsleep 3\ndo open stand\nsleep 5\n"},
    {"stage", "drag 700 150 700 520 0.5\nsleep 1\ntap 600 220\nsleep 1\n"},
    {"seaMap",
     "pinch 568 320 400 150 0.5\nsleep 1\ntap 445 200\nsleep 0.6\npress pressUnlock\nsleep 0.5\npress pressOk\n"
     "sleep 1.5\ntap 445 200\nsleep 0.6\npress pressAcc\nsleep 0.5\npress pressOk\nsleep 1.5\ntap btnTraffic\n"
     "sleep 0.5\ntap btnPort\nsleep 1\ntap btnMenuDock\nsleep 1\ntap btnOption\nsleep 1\npress pressOk\n"
     "sleep 0.5\ntap btnMenuPort\nsleep 1\ntap btnCrew1\nsleep 1\ntap 300 300\nsleep 0.5\npress pressOk\nsleep 1\n"
     "press pressSailStart\nsleep 1.5\n"},
    {"tours", RICH
     "do set plane 120011\n"
     "do open hangar\nsleep 1\npress pressFilter\nsleep 0.3\npress pressBtn_4\nsleep 0.5\npress pressUpgrade\n"
     "sleep 1\npress pressSelectPart\nsleep 1\npress ItemDefaultButtonClick\nsleep 1\npress pressSell\nsleep 1\n"
     "press pressUpgrade\nsleep 1.5\npress pressClose\nsleep 1\npress pressClose\nsleep 3\npress pressClose\n"
     "sleep 1\npress pressMenuTour\nsleep 1\n"},
};

// In each place he presses the buttons that he sees, and in what opens the buttons there. From everywhere he has
// to get back, by Escape and by what is visible, and the doors of the place have to open again. Without DOORS=all
// he tries a part of them, always the same. DOORS_SHOTS is a folder for pictures of what fails.
struct Doors : Monkey, testing::WithParamInterface<Place> {
    Doors() {
        host::addJavaMethods();
        if (GetParam().hasGivenNames) {
            EXPECT_TRUE(engine::layoutNames::readOnly(SOURCE_DIR "/tests/layout/given.txt"));
        }
    }
    ~Doors() override {
        server::newPlayersLearn = false;
        engine::layoutNames::allowAll();
    }

    // What is before him.
    struct Sight {
        SCENE_TYPE scene;
        bool isVisit;
        int doing;
        bool isComic, isNews;  // which are no windows
        std::vector<AbstractDialog*> windows;
        const engine::Node *box, *field;
        std::set<std::string> buttons;
        bool operator==(const Sight&) const = default;
        auto place() const { return std::tie(scene, isVisit, doing, isComic, isNews, windows, box, field); }
    };
    static Sight look() {
        Sight sight{.scene = SceneMgr::GetInstance()->getCurrentType(),
                    .isVisit = MapItemMgr::getInstance()->isVisitorScene(),
                    .doing = operationStatus(),
                    .isComic = engine::findNode("bgBlack") != nullptr,
                    .isNews = VersionIntoPage::isShown(),
                    .windows = DialogsManager::GetInstanse()->getDialogs(),
                    .box = engine::openMessageBox(),
                    .field = engine::TextField::openField()};
        for (const ScreenButton& button : buttonsOnScreen()) {
            if (!button.name.empty()) sight.buttons.insert(button.name);
        }
        return sight;
    }
    // Some buttons come and go by themselves; an open menu hides several, and has some of its own.
    bool isAtStart(const Sight& now) const {
        const auto countOf = [](const auto& one, const auto& other) {
            return std::ranges::count_if(one, [&](const auto& button) { return !other.contains(button); });
        };
        const auto gone = static_cast<size_t>(countOf(start_.buttons, now.buttons));
        return now.place() == start_.place() && gone * 4 <= start_.buttons.size() &&
               countOf(now.buttons, start_.buttons) <= 3;
    }
    // There again, or at another of the places above with nothing in front.
    bool isBack(const Sight& now = look()) const {
        static const std::set<int> idle{OPERATION_NORMAL, OPERATION_GUILD, OPERATION_DISPLAY_STAND,
                                        OPERATION_MALL};
        if (isAtStart(now)) return true;
        const bool isPlaying = now.place() != start_.place() && now.scene > SCENE_LOGIN &&
                               idle.contains(now.doing) && now.buttons.size() >= 5;
        return now.windows.empty() && !now.box && !now.field &&
               (isPlaying || now.isComic || now.buttons.contains("onPressLumo"));
    }

    void arrive() {
        server::newPlayersLearn = false;
        play("tap 568 320");  // a message box would keep the first finger
        play("logout");
        frames(pause);
        forgetAccounts();
        // Some places show news at the first visit alone.
        for (int page = 1; page < 30; ++page)
            engine::Settings::get().setInteger("versioninto_" + std::to_string(page), VersionScrollLayer::major);
        ASSERT_TRUE(comeHome());
        ASSERT_TRUE(engine::Journey::play(GetParam().way, GetParam().name));
        start_ = look();
        isThere_ = true;
        findBlankLists({});
    }
    // Whether that changes anything.
    bool press(const std::string& step) {
        const Sight before = look();
        constexpr std::string_view word = "press ";
        const engine::Ref<engine::Node> button =
            step.starts_with(word) ? engine::findSelector(step.substr(word.size())) : nullptr;
        const int presses = button ? engine::pressesOf(*button) : 0;
        const auto isPressed = [&] {
            play(step);
            frames(pause);
            return !button || engine::pressesOf(*button) != presses;
        };
        // A button that our layouts alone put before others would be dead with those of other makers. Over this
        // one a note may have hung, which went with the first press.
        if (!isPressed() && GetParam().hasGivenNames && !isPressed()) report({step}, "the button isn't pressed");
        // Under clouds.
        const auto town = [](const Sight& at) { return std::tie(at.scene, at.isVisit); };
        if (town(look()) != town(before)) frames(journey);
        findBlankLists({step});
        return look() != before;
    }
    static std::vector<std::string> doors() {
        std::vector<std::string> steps;
        for (const ScreenButton& button : buttonsOnScreen()) {
            if (!engine::findText("Leave", button.node)) steps.push_back(stepFor(button));  // that ends the game
        }
        return steps;
    }
    // To where these doors lead. False when they don't open.
    bool go(const std::vector<std::string>& way) {
        if (!isThere_ || !leaveByButtons() || !isAtStart(look())) arrive();
        return std::ranges::all_of(way, [this](const std::string& step) { return press(step); });
    }

    bool leaveByButtons() {
        std::map<std::pair<std::set<std::string>, std::string>, int> tries;
        for (int i = 0; i < 60; ++i) {
            const Sight now = look();
            if (isBack(now)) return true;
            std::vector<std::string> steps = doors();
            std::ranges::stable_sort(steps, {}, wishFor);
            // Some windows go with a tap beside them, or by themselves.
            const auto others = std::ranges::find(steps, wishFor(""), wishFor);
            steps.insert(others, {"tap 568 634", "tap 6 330", "tap 1130 250", "tap 568 320", "frames 180"});
            // Twice: something may just have opened above what he pressed.
            const auto next = std::ranges::find_if(steps, [&](const std::string& step) {
                return tries[{now.buttons, step}]++ < 2;
            });
            if (next == steps.end()) return false;
            press(*next);
        }
        return false;
    }
    // Whether the game asks if he wants to leave it.
    bool escape() {
        host::takeRecord();
        engine::pressEscape();
        frames(pause);
        return std::ranges::count(host::takeRecord(), "confirmExit");
    }
    // Empty when it leads back, else what is wrong.
    std::string leaveByEscape() {
        for (int i = 0; i < 10; ++i) {
            const Sight before = look();
            if (isBack(before)) return "";
            if (escape()) return "Escape asks whether to leave the game";
            if (look() == before) return "Escape does nothing";
        }
        return "Escape leads nowhere";
    }
    // Once nothing is left to be closed, it asks, and can be answered.
    void askToLeave() {
        bool isAsked = false;
        for (int i = 0; i < 20 && !isAsked; ++i) {
            const bool isOpen = !look().windows.empty();
            isAsked = escape();
            if (isAsked && isOpen) report({}, "Escape asks whether to leave the game, and a window is open");
        }
        if (!isAsked) return report({}, "Escape never asks whether to leave the game");
        if (GetParam().hasGivenNames) return;  // other layouts needn't show our word
        const auto stays = [](const ScreenButton& button) {
            return engine::findText("Stay", button.node) != nullptr;
        };
        if (!std::ranges::any_of(buttonsOnScreen(), stays))
            report({}, "nobody sees the question whether to leave");
        leaveByButtons();
        isThere_ = false;
    }

    void report(const std::vector<std::string>& way, const std::string& fault) {
        std::string text = GetParam().name;
        for (const std::string& step : way) text += " > " + step;
        text += ": " + fault + "; open:";
        for (const AbstractDialog* window : look().windows)
            text += " " + std::string(window->layoutBinding().file);
        ADD_FAILURE() << text;
        const char* const folder = std::getenv("DOORS_SHOTS");
        if (folder) engine::shot(std::string(folder) + "/" + GetParam().name + std::to_string(++shots_) + ".png");
    }
    // An empty list has to say why, once the answer that it may wait for is there.
    void findBlankLists(const std::vector<std::string>& way) {
        for (int i = 0; i < 4 && !blankLists().empty(); ++i) frames(pause);
        for (const std::string& list : blankLists()) {
            if (blank_.insert(list).second) report(way, "an empty list says nothing: " + list);
        }
    }
    // A door of the place itself opens again; what is done in a window may be done for good.
    void comeBack(const std::vector<std::string>& way) {
        // With no window open he may still be on his way, under clouds.
        for (int i = 0; i < 6 && !isBack() && look().windows.empty(); ++i) frames(pause);
        const std::string fault = leaveByEscape();
        if (!fault.empty()) report(way, fault);
        isThere_ = leaveByButtons();
        if (!isThere_) return report(way, "nothing visible leads back");
        if (!fault.empty()) return;
        const bool opens = go(way);
        if (!opens && way.size() == 1) report(way, "it doesn't open again");
        isThere_ = leaveByButtons();
        if (!isThere_) report(way, "nothing visible leads back");
    }

    static bool isWhole() {
        const char* const wanted = std::getenv("DOORS");
        return wanted && std::string_view(wanted) == "all";
    }
    // Of what lies before him at the end of that way. Two windows deep; a menu's buttons are the place's own.
    void tryDoors(const std::vector<std::string>& way, int windows, size_t from) {
        const size_t stride = isWhole() ? 1 : windows == 0 ? 3 : 5;
        if (!go(way)) return;
        const Sight there = look();
        const std::vector<std::string> steps = doors();
        for (size_t i = from % stride; i < steps.size() && !HasFatalFailure(); i += stride) {
            const bool isThere = way.empty() ? isThere_ && isAtStart(look()) : look() == there;
            if (!isThere && !go(way)) return;
            if (!press(steps[i]) || isBack() || !known_.insert(look().buttons).second) continue;
            std::vector<std::string> next = way;
            next.push_back(steps[i]);
            if (windows == 0) {
                tryDoors(next, look().place() == start_.place() ? 0 : 1, i);
                if (!go(next)) continue;
            }
            comeBack(next);
        }
    }

    static constexpr int pause = 30, journey = 150;
    std::set<std::set<std::string>> known_;  // what lay before him
    std::set<std::string> blank_;
    Sight start_{};
    bool isThere_ = false;
    int shots_ = 0;
};

TEST_P(Doors, LeadBack) {
    arrive();
    tryDoors({}, 0, 0);
    go({});
    askToLeave();
    std::printf("FIGURES %d frames, %zu views\n", framesPlayed, known_.size());
}

// Whoever presses everything else first, and Escape, can still do what the tutorial asks of him, up to its end.
struct DoorsOfTheTutorial : Doors {};
TEST_P(DoorsOfTheTutorial, LetHimGoOn) {
    arrive();
    const auto* const guide = GuideMgr::GetInstance();
    ASSERT_NE(guide->GetCurGuideId(), 0);
    const size_t stride = isWhole() ? 1 : 7;
    for (size_t turn = 0; guide->GetCurGuideId(); ++turn) {
        const int lesson = guide->GetCurGuideId();
        ASSERT_LT(turn, 100U) << "lesson " << lesson << " doesn't end";
        const std::vector<std::string> steps = doors();
        for (size_t i = turn % stride; i < steps.size(); i += stride) {
            if (steps[i] != "press pressSkip" && guide->GetCurGuideId() == lesson) press(steps[i]);
        }
        if (escape()) press(doors().front());  // he stays
        play(engine::findNode("aim") ? "tap aim" : "tap 568 360");
        frames(pause);
        if (guide->GetCurGuideId() == lesson) play("press pressOk");  // of a question
        frames(70);
    }
}

INSTANTIATE_TEST_SUITE_P(Of, DoorsOfTheTutorial,
                         testing::Values(Place{"tutorial", LOG_OUT "do tutorial\ndo phone new\nplay \"" SOURCE_DIR
                                                                   "/tests/journeys/firstTown.journey\"\n"}));
INSTANTIATE_TEST_SUITE_P(Of, Doors, testing::ValuesIn(places),
                         [](const auto& place) { return std::string(place.param.name); });

}  // namespace
