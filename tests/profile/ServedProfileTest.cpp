/*
 * Changes the profile in a game with a server that answers by itself, logs in again and checks
 * that the changes were kept. Nothing is answered by hand, so the tests wait with until() for what
 * the screen shows.
 */
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "data/player/DataManager.h"
#include "tests/support/ServedGame.h"

struct ServedProfile : ServedGame {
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
    // The city is the last of the four changes sent, so its name is what to wait for.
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
