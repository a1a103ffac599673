/*
 * Checks that windows open, react to their buttons and go away again while the layout names are
 * restricted to a given list. A test first sets up the player, then hands over words for journey
 * commands or direct calls to the managers. Each such way is run once to see that a window appears
 * and to collect its buttons, and once more for every button found. All steps share the dialog
 * manager's list of open windows, so that list has to be empty before the next way is run.
 */
#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "Folders.h"
#include "engine/device/Input.h"
#include "engine/device/Journey.h"
#include "engine/ui/LayoutNames.h"
#include "tests/hostile/play/Monkey.h"
#include "tests/support/Buttons.h"

// On layouts that have no other names than the given ones, windows open, answer and close.
struct GivenWindows : Monkey {
    GivenWindows() {
        EXPECT_TRUE(engine::layoutNames::readOnly(SOURCE_DIR "/tests/layout/given.txt"));
        forgetAccounts();
        EXPECT_TRUE(comeHome());
        frames(30);
    }
    // The restriction is kept outside the fixture and would outlast it, so the next test would
    // start with it.
    ~GivenWindows() override { engine::layoutNames::allowAll(); }

    static const std::vector<AbstractDialog*>& windows() { return DialogsManager::GetInstanse()->getDialogs(); }

    using Way = std::function<void()>;
    void open(const Way& way) {
        // A button pressed before may have led away from home, and the ways are meant to start
        // there.
        if (!isHome()) comeHome();
        way();
        frames(40);
    }
    // Nothing waits for an end that never comes.
    void close(const std::string& after) {
        for (int i = 0; i < 4 && !windows().empty(); ++i) {  // an answer may open another one
            DialogsManager::GetInstanse()->CloseAllDialog();
            frames(30);
        }
        // Whatever is left after four rounds of 30 frames is reported by its layout file.
        for (const AbstractDialog* window : windows()) {
            ADD_FAILURE() << after << ": " << window->layoutBinding().file << " doesn't close";
        }
        // Also after a failure, so that a stubborn window isn't taken for the next one.
        DialogsManager::GetInstanse()->closeAllAtOnce();
    }
    // Presses each of its buttons once, the tabs among them.
    void tryWindow(const std::string& name, const Way& way) {
        open(way);
        EXPECT_FALSE(windows().empty()) << name << " doesn't open";
        std::vector<std::string> selectors;
        // Only the window in front is read. The selectors are kept as strings because the window
        // is closed before they are used.
        if (!windows().empty()) selectors = selectorsIn(*windows().back());
        close(name);
        // A fresh window for each button: with three buttons, `way` runs four times in all.
        for (const std::string& selector : selectors) {
            open(way);
            // A button that is missing this time is passed over without a failure.
            if (engine::Node* const button = engine::findSelector(selector)) engine::tap(button);
            frames(20);
            close(name + ", " + selector);
        }
    }
    void tryAll(std::initializer_list<const char*> words) {
        for (const std::string each : words) {
            // "lottery 4" is played as "do open lottery 4", so a word may carry its own arguments.
            tryWindow(each, [&] { engine::Journey::play("do open " + each); });
        }
    }
};

TEST_F(GivenWindows, OfTheTown) {
    engine::Journey::play("do set level 30\ndo set gold 90000\ndo set diamonds 900\ndo daily done");
    frames(60);
    tryAll({"garage", "hangar", "mansion", "residents", "skins", "reputation", "vipLevels", "market", "orders",
            "study", "shop", "wishes", "goals", "rewards", "lottery 4", "push", "park 0", "apron 1"});
}

TEST_F(GivenWindows, OfPeople) {
    engine::Journey::play(
        "do set level 30\ndo set gold 90000\ndo set diamonds 900\ndo daily done\ndo set guild Sunhill");
    frames(60);
    tryAll({"community",    "rank",          "bottle",          "message",       "invite",       "inviter",
            "membership 1", "charm 6",       "helpers 0",       "guild",         "guild search", "guild rank",
            "guild info",   "guild members", "guild titles",    "guild flowers", "guild tree",   "guild water",
            "guild notes",  "guild packets", "guild applicants"});
}

// Windows that no journey opens.
TEST_F(GivenWindows, OfRareUse) {
    engine::Journey::play("do set level 30\ndo set gold 90000\ndo set diamonds 900\ndo daily done");
    frames(60);
    // Here the name only labels failures; the call alone decides what opens.
    tryWindow("introduction", [] { PersonalMgr::getInstance()->ShowRecordDialog(""); });
    tryWindow("photo", [] { PersonalMgr::getInstance()->ShowPhotoUploadDialog(true); });
    tryWindow("all at once", [] { MapItemMgr::getInstance()->showBatchOpDialog(); });
    tryWindow("room", [] { StorageMgr::GetInstance()->ShowStorageExpandDialog(); });
    tryWindow("more room", [] { StorageMgr::GetInstance()->ShowStorageUpGradeDialog(); });
}
