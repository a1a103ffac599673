#include "Classes/framework/Game.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "data/player/DataManager.h"
#include "engine/draw/Label.h"
#include "platform/PlatformBridge.h"
#include "platform/host/Host.h"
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

    const std::string name = DataManager::getInstance()->openId;
    Game::getInstance()->logoutKondel();
    run(1);
    EXPECT_FALSE(engine::findNode("tfDescription")) << "windows close with the account";
    host::writeAccount({.flag = sLoginRet::success,
                        .platform = PelkoProtocol::PLATFORM_LUMO,
                        .openId = name,
                        .tokens = {{TokenRet::lumoAccess, name + "-access"}, {TokenRet::lumoPay, name + "-pay"}}});
    Ovo_LumoLogin();
    until([] { return LoginMgr::GetInstance()->isTownShown(); });
    run(1);
    EXPECT_FALSE(DataManager::getInstance()->getUserData()->getGender());
    openProfile();
    EXPECT_EQ(text("tfDescription"), "Sunny");
    EXPECT_EQ(text("tfName"), "Kim");
    EXPECT_EQ(text("tfLocation"), "Mill Valley");
    EXPECT_TRUE(engine::findNode("iconGirl"));
}
