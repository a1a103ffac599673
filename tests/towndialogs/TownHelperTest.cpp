/*
 * Checks the window with the start buttons for whole groups of buildings: which of them are
 * enabled at which level, and what it says when there is nothing to do. TownHelper changes one
 * parameter and loads the tables before a test begins. The tests set level, guild or storage first
 * and then open the window again to see the effect.
 */
#include "Classes/framework/Escape.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/dialog/BatchOperationDialog.h"
#include "data/ConfigMgr.h"
#include "engine/core/Singleton.h"
#include "engine/ui/Button.h"
#include "tests/support/TestTables.h"
#include "tests/towndialogs/TownWindows.h"

using namespace PelkoProtocol;

struct TownHelper : TownWindows {
    TestTables tables;

    TownHelper() {
        tables.change({{"Parameter", "iID,iValue\n349,6\n"}});  // level from which cars pay at once
        // Has to follow the change above, or the level of 6 would not be read.
        ConfigMgr::GetInstance()->LoadConfig();
    }
    // The guild is kept in a singleton and would outlast the test.
    ~TownHelper() override { joinGuild(0); }
    static void joinGuild(int level) {
        GuildDetailInfo guild;
        // Any level above 0 gives guild id 1; level 0 gives id 0, which means no guild.
        guild.stGuildInfo.ullGuildUid = level > 0;
        guild.stGuildInfo.bGuildLevel = static_cast<uint8_t>(level);
        GuildMgr::GetInstance()->GetGuildData()->SetMyGuildDetailInfo(guild);
    }
    void open() {
        // Hides the window first, so a second call in the same test shows the new state.
        singleton<BatchOperationDialog>()->show(false);
        run(0.5f);
        MapItemMgr::getInstance()->showBatchOpDialog();
        run(0.5f);
    }
    static bool isEnabled(std::string_view name) {
        const auto* const button = dynamic_cast<engine::Button*>(engine::findNode(name));
        // A missing node gives false, just like a disabled button.
        return button && button->enabled();
    }
    static bool isOpen() { return singleton<BatchOperationDialog>()->isShowing(); }
};

TEST_F(TownHelper, OpensItsButtonsByLevel) {
    set({{BASEINFO_TYPE_LEVEL, 5}});
    open();
    EXPECT_TRUE(reads("Opens at guild level 1"));
    EXPECT_TRUE(reads("Opens at guild level 2"));
    EXPECT_TRUE(reads("Opens at guild level 3"));
    EXPECT_TRUE(reads("Opens at VIP level 2"));
    EXPECT_TRUE(reads("Level 6 is needed"));
    EXPECT_FALSE(isEnabled("btnHarvestsStart"));
    EXPECT_FALSE(isEnabled("btnAwardStart"));
    EXPECT_TRUE(isEnabled("btnFarmStart"));
    look("helper-locked");

    joinGuild(2);
    open();
    // Guild level 2 is enough for harvest and goods, but help needs 3.
    EXPECT_TRUE(isEnabled("btnHarvestsStart"));
    EXPECT_TRUE(isEnabled("btnGoodsStart"));
    EXPECT_FALSE(isEnabled("btnHelpStart"));

    // The guild level still allows the harvest, but a full warehouse disables the button again.
    const Item tooMuch = gain(wheat, 100000);
    StorageMgr::GetInstance()->updateStorage(1, &tooMuch);
    open();
    EXPECT_TRUE(reads("Your warehouse is full."));
    EXPECT_FALSE(isEnabled("btnHarvestsStart"));
}

TEST_F(TownHelper, SaysSoWhenThereIsNothingToDo) {
    joinGuild(3);
    open();
    const std::pair<const char*, const char*> cases[] = {
        {"pressHarvestStart", "Nothing is ready yet."},
        {"pressGoodsStart", "No workshop is waiting for goods."},
        {"pressHelpStart", "Nobody has helped in your workshops yet."}};
    for (auto& [button, text] : cases) {
        press(button);
        run(0.5f);
        EXPECT_TRUE(reads(text));
        // Closes the message, so that the next button can be pressed; the window behind it must
        // stay.
        confirmWhatIsInFront();  // the Enter key
        run(0.5f);
        EXPECT_FALSE(reads(text));
        EXPECT_TRUE(isOpen());
    }
}
