/*
 * Tests the managers that the whole game shares: modules, timers, sound and the layers' operation
 * status. Except for sound, which is judged by the record and volume of the device, the objects
 * under test write their names into one list, heard, whose order and length are then compared. The
 * fixture empties that list before a test. The managers themselves are singletons that outlive a
 * test, so a test first brings them into a state it knows.
 */
#include "Classes/framework/EventTypes.h"
#include "Classes/framework/IModuleMgr.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/SoundManager.h"
#include "Classes/framework/TimerManager.h"
#include "engine/core/Events.h"
#include "engine/device/Settings.h"
#include "engine/device/Sound.h"
#include "tests/support/HeadlessGame.h"

namespace {

std::vector<std::string> heard;

struct Hearer : engine::Object {
    explicit Hearer(std::string name) : name(std::move(name)) {}
    // The name is noted before also runs, so what also does cannot keep this call out of the list.
    void hear(engine::Object*) {
        heard.push_back(name);
        if (also) also();
    }
    std::string name;
    std::function<void()> also;
};

// No test registers a module by hand: making one is enough for the manager to reset it.
struct Module : IModuleMgr {
    explicit Module(std::string name) : name(std::move(name)) {}
    int GetModuleType() override { return MailModule; }
    bool ResetModuleData() override {
        heard.push_back(name);
        return true;
    }
    std::string name;
};

}  // namespace

struct Services : HeadlessGame {
    Services() { heard.clear(); }
};

TEST_F(Services, AllModulesAreResetInTheOrderOfTheirMaking) {
    const engine::Ref<Module> first = new Module("first");
    {
        const engine::Ref<Module> gone = new Module("gone");
        const engine::Ref<Module> second = new Module("second");
        // Removed while it is still alive, so it must be missing from the list although the object
        // exists.
        ModuleManager::GetInstance()->RemoveModule(gone);
        ModuleManager::GetInstance()->ResetModules();
        EXPECT_EQ(heard, (std::vector<std::string>{"first", "second"}));
    }
    step();  // destroyed, the second one has left the list
    ModuleManager::GetInstance()->ResetModules();
    // Two names from the first reset and "first" alone from the second make three.
    EXPECT_EQ(heard.size(), 3u);
}

TEST_F(Services, TimersFireOnTheTickNewestFirst) {
    TimerManager* timers = TimerManager::getInstance();
    timers->init(scene, true);
    const engine::Ref<Hearer> twice = new Hearer("twice"), fast = new Hearer("fast"), never = new Hearer("never");
    const int id = timers->registerTimer(500, twice.get(), &Hearer::hear, nullptr, 2);
    const int other = timers->registerTimer(100, never.get(), &Hearer::hear, nullptr, 1);
    const int first = timers->registerTimer(50, fast.get(), &Hearer::hear, nullptr, 3);
    // The newest timer has its turn first, so fast can remove the older one before that is called.
    // It fires three times, and the later removals meet an id that is already gone.
    fast->also = [&] { timers->removeTimer(other); };  // not visited yet in this tick
    // A null target is refused with -1 instead of an id.
    EXPECT_EQ(timers->registerTimer(50, static_cast<Hearer*>(nullptr), &Hearer::hear, nullptr, 1), -1);
    // Removing 0 must leave the others alone: twice is still heard two times below.
    timers->removeTimer(0);
    run(0.45f);
    EXPECT_EQ(heard, (std::vector<std::string>{"fast", "fast", "fast"}));
    // This makes 1.65 seconds in all. Twice is due after about 0.5 and 1.0 seconds, and a third
    // call at 1.5 would show that its limit of 2 was ignored.
    run(1.2f);
    EXPECT_EQ(std::count(heard.begin(), heard.end(), "twice"), 2);
    EXPECT_EQ(std::count(heard.begin(), heard.end(), "never"), 0);
    // Ids keep growing, also after timers have ended, so an old id cannot hit a newer timer.
    EXPECT_GT(timers->registerTimer(50, fast.get(), &Hearer::hear, nullptr, 1), std::max({id, other, first}));
    EXPECT_EQ(twice->refCount(), 1);  // a timer that is over lets its target go
    const engine::Ref<Hearer> frames = new Hearer("frame");
    // An interval of 0 means a call in each frame, and a count of 0 doesn't end it after the
    // first.
    timers->registerTimer(0, frames.get(), &Hearer::hear, nullptr, 0);
    heard.clear();
    step();
    step();
    EXPECT_EQ(std::count(heard.begin(), heard.end(), "frame"), 2);
    // Without a scene to tick in, time stands still.
    heard.clear();
    timers->removeFromParent();
    run(1);
    EXPECT_TRUE(heard.empty());
}

TEST_F(Services, SoundFollowsThePlayersSwitches) {
    SoundManager* sound = SoundManager::GetInstance();
    // Taking the record also empties it, so a call counts what was played since the call before.
    // The first one throws away what is left from earlier.
    const auto played = [] { return engine::Sound::get().takeRecord().size(); };
    played();
    sound->PlayEffect("sound/SelectItem.mp3");
    EXPECT_EQ(played(), 1u);
    engine::Settings::get().setInteger("playSoundEffect", 2);
    engine::Settings::get().setInteger("playBackgoundMusic", 2);
    sound->PlayEffect("sound/SelectItem.mp3");
    EXPECT_EQ(played(), 0u);
    sound->PlayBackground("sound/Pelko.mp3");  // runs on silently
    EXPECT_EQ(played(), 1u);
    EXPECT_EQ(engine::Sound::get().musicVolume(), 0);
    sound->SetBackgroudMusic(true);
    // Pausing twice needs one resume: pauses are not counted.
    sound->PauseBackground();
    sound->PauseBackground();
    EXPECT_EQ(engine::Sound::get().musicVolume(), 0);
    sound->ResumeBackground();
    EXPECT_EQ(engine::Sound::get().musicVolume(), 1);
}

TEST_F(Services, AChangeOfWhatThePlayerDoesIsToldOnce) {
    LayerManager* layers = LayerManager::getInstance();
    // Set before the hearer is added, so that this change is not heard and the last status is
    // known later.
    layers->setOperationStatus(OPERATION_NORMAL);
    const engine::Ref<Hearer> hearer = new Hearer("changed");
    EventDispacher::getInstance()->addEvent(hearer.get(), &Hearer::hear, "changeLayoutOperation");
    EXPECT_TRUE(layers->setOperationStatus(OPERATION_EDIT_ITEM));
    EXPECT_FALSE(layers->setOperationStatus(OPERATION_EDIT_ITEM));
    EXPECT_EQ(heard.size(), 1u);
    EXPECT_EQ(layers->getLastOperationStatus(), OPERATION_NORMAL);
    layers->setOperationStatus(OPERATION_NORMAL);
}
