#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/funcmodules/RankModule/RankMgr.h"
#include "data/player/DataManager.h"
#include "engine/draw/Label.h"
#include "tests/support/ServedGame.h"

struct ServedProfile : ServedGame {
    static std::string text(const char* node) {
        const auto* const label = dynamic_cast<engine::Label*>(engine::findNode(node));
        return label ? label->text() : "";
    }
    void openProfile() {
        PersonalMgr::getInstance()->ShowPersonalInfoDialog(true, PersonalMgr::infoTab);
        until([] { return !text("tfDescription").empty() && !text("tfName").empty(); });
    }

    PersonalMgr* profiles = PersonalMgr::getInstance();
};

TEST_F(ServedProfile, ChangesStandAfterANewLogin) {
    enterTown();
    openProfile();
    profiles->SendChangeMood("Sunny");
    profiles->SendChangeName("Kim");
    profiles->SendChangeGender(0);
    profiles->SendChangeCity(202);
    until([] { return text("tfLocation") == "Mill Valley"; });
    run(1);
    EXPECT_EQ(text("tfName"), "Kim");

    logInAgain();
    run(1);
    EXPECT_FALSE(engine::findNode("tfDescription")) << "windows close with the account";
    EXPECT_FALSE(DataManager::getInstance()->getUserData()->getGender());
    openProfile();
    EXPECT_EQ(text("tfDescription"), "Sunny");
    EXPECT_EQ(text("tfName"), "Kim");
    EXPECT_EQ(text("tfLocation"), "Mill Valley");
    EXPECT_TRUE(engine::findNode("iconGirl"));
}

// The line was dead, and the player notices it when a window stays empty.
TEST_F(ServedProfile, IsFilledOnceTheLineIsBack) {
    constexpr uint64_t ida = 3001;
    const struct {
        std::function<void()> open;
        const char* shown;
    } windows[] = {{[this] { profiles->ShowPersonalInfoDialog(true, PersonalMgr::infoTab); }, "tfDescription"},
                   {[this] { profiles->ShowStrangerInfoDialog(true, ida); }, "tfContent"},
                   {[] { RankMgr::GetInstance()->ShowDialogToggle(true); }, "value"}};
    enterTown();
    profiles->SendChangeCity(202);
    run(1);
    for (const auto& [open, shown] : windows) {
        town.provoke(server::Fault::reset);
        open();
        until([] { return engine::findText("Connect again?"); });
        press("pressOk");
        until([shown = shown] { return !text(shown).empty(); });
        press("pressClose");
        run(1);
    }
}
