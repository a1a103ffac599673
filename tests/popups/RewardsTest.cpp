/*
 * Shows rewards through the pop-up queue and checks their words, sounds and layout, then the
 * dialogs for opening gifts and for a guest's number. Nothing holds the queue back here, so an
 * entry is on the screen half a second after it is added, and it must be closed before the next
 * can come. Sounds are read from a record that is emptied by reading it.
 */
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/CommDialogModule/CommDialogMgr.h"
#include "Classes/funcmodules/CommUI/popup/MoreItemsTableView.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/device/Sound.h"
#include "engine/ui/Button.h"
#include "engine/ui/TableView.h"
#include "tests/popups/PopupFixture.h"
#include "tests/support/Things.h"

namespace {

constexpr int gold = 1, membershipTime = 19, neighbour = 600002, car = 100001;

}  // namespace

struct Rewards : PopupFixture {
    void show(CommDialogType kind, int value, std::string_view words = "") {
        // The count is always 20; of the items below only gold puts it into its name.
        popups->AddDialogQueue(kind, value, 20, words, nullptr, 1, true);
        run(0.5f);
    }
    void close() {
        press("pressClose");
        run(0.5f);
    }
    static std::string nameOf(int item) { return PelkoUtil::getNameByItemID(item); }

    CommDialogMgr* popups = CommDialogMgr::GetInstance();
};

TEST_F(Rewards, SayWhatFitsTheItem) {
    // The words that are passed in appear only for the membership time and the car. Bread and the
    // cottage show a game text instead, and the neighbour has a text but no name.
    const struct {
        int item;
        std::string words, name, info;
    } cases[] = {
        {gold, "", "20 gold", gameText(85, {nameOf(gold)})},
        {membershipTime, "Enjoy!", nameOf(membershipTime), "Enjoy!"},
        {bread, "Enjoy!", nameOf(bread), gameText(59)},
        {cottage, "Enjoy!", nameOf(cottage), gameText(56)},
        {neighbour, "", "", gameText(57)},
        {car, "Enjoy!", nameOf(car), "Enjoy!"},
    };
    for (const auto& one : cases) {
        show(CommDialogType::newItem, one.item, one.words);
        EXPECT_EQ(text("name"), one.name) << one.item;
        EXPECT_EQ(text("info"), one.info) << one.item;
        close();
    }
}

TEST_F(Rewards, SoundBetterWhenTheyAreRare) {
    TestTables tables;
    tables.change({{"Material", "dwID,szName,bRare,szIcon\n213901,Crown,5,medal.png\n"}});
    ConfigMgr::GetInstance()->LoadConfig();
    for (const auto& [item, sound] :
         {std::pair{213901, "effect sound/GetSomethingGoodTip.mp3"}, {bread, "effect sound/SelectItem.mp3"}}) {
        // Empties the record, so that afterwards it holds only what this pop-up plays. The
        // comparison is with the whole list, so a second sound would fail as well.
        engine::Sound::get().takeRecord();
        show(CommDialogType::newItem, item);
        EXPECT_EQ(engine::Sound::get().takeRecord(), std::vector<std::string>{sound});
        close();
    }
}

TEST_F(Rewards, StandInTheMiddleWhileThereAreFew) {
    MoreItemsTableView* list = MoreItemsTableView::create({700, 285});
    scene->addChild(list);
    list->setData({{bread, 1}, {car, 1}});
    list->setOffIndexByNum(2);
    // Two items don't fill the width of 700, so the list is moved in by 34 and can't be scrolled.
    // Five are too many for that: they begin at the edge and scroll.
    EXPECT_EQ(list->getTableView()->contentOffset(), (engine::Point{34, 0}));
    EXPECT_TRUE(list->getTableView()->scrollLocked());
    list->setData(std::vector<tagGeneralThing>(5, {bread, 1}));
    list->setOffIndexByNum(5);
    EXPECT_EQ(list->getTableView()->contentOffset(), engine::Point{});
    EXPECT_FALSE(list->getTableView()->scrollLocked());
}

TEST_F(Rewards, TellTheNewVipLevel) {
    engine::Sound::get().takeRecord();
    // For this kind the value is the new level and not an item.
    show(CommDialogType::vipLevelUp, 5);
    EXPECT_EQ(text("tfNumber"), "5");
    EXPECT_EQ(engine::Sound::get().takeRecord(), std::vector<std::string>{"effect sound/Vip.mp3"});
    close();
    EXPECT_FALSE(popups->getIsHasDialogShowing());
}

TEST_F(Rewards, OpenAsManyGiftsAsThereAre) {
    // There are two gifts: the dialog opens with 1, goes to 2 and stays there at the next press.
    // At 0 the button is disabled.
    StorageMgr::GetInstance()->showItemOpenDialog(260001, 2);
    run(0.5f);
    const auto canOpen = [] { return dynamic_cast<engine::Button*>(engine::findNode("btnOpen"))->enabled(); };
    EXPECT_EQ(text("tfOpenNum"), "1");
    for (const char* number : {"2", "2"}) {
        press("pressAdd");
        EXPECT_EQ(text("tfOpenNum"), number);
    }
    EXPECT_TRUE(canOpen());
    for (const char* number : {"1", "0"}) {
        press("pressReduce");
        EXPECT_EQ(text("tfOpenNum"), number);
    }
    EXPECT_FALSE(canOpen());
    // Forgets the sounds of the presses so far. A press at 0 changes nothing, so it must be
    // silent.
    engine::Sound::get().takeRecord();
    press("pressReduce");
    EXPECT_TRUE(engine::Sound::get().takeRecord().empty());
}

TEST_F(Rewards, GuestsReadTheirNumber) {
    DataManager::getInstance()->openId = "4815";
    popups->showMessageNoticeDialog();
    run(0.5f);
    EXPECT_EQ(text("tfInfo"), "Guest ID: 4815");
    EXPECT_FALSE(engine::findNode("btnCancel"));
    press("btnClose");
    run(0.5f);
    // The data manager is shared, so the number would still be there in the next test.
    DataManager::getInstance()->openId.clear();
}
