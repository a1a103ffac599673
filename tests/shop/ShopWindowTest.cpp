/*
 * Drives the shop window through its manager and looks at what the player would see: which class
 * and part are open, how far the goods are scrolled, and which buttons an outfit has. The window
 * is shared and remembers where it was left, so the tests open and close it in a set order to
 * prepare what the next opening should find. Some tests change rows of the parameter table and
 * load it again, which takes outfits out of the shop or closes the guild's shop to this player.
 */
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "Classes/funcmodules/ShopModule/UI/AvatarOperateDialog.h"
#include "Classes/funcmodules/ShopModule/UI/ShopDialog.h"
#include "Classes/funcmodules/ShopModule/UI/ShopGoods.h"
#include "data/Texts.h"
#include "data/tables/ShopConfigData.h"
#include "engine/ui/TableView.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"
#include "tests/support/TestTables.h"

struct ShopWindow : PlayerFixture {
    ShopWindow() {
        EXPECT_EQ(ConfigMgr::GetInstance()->LoadConfig(), 0);
        user->updateOneAttr(BASEINFO_TYPE_LEVEL, 5);
        user->updateOneAttr(BASEINFO_TYPE_GOLD, 10'000);
    }
    // With all three at 0 nothing special is asked for, and the window chooses by itself, as a
    // rule the place where it was left. A building leads to the part that sells it.
    void open(int mainClass = 0, int subClass = 0, int building = 0) {
        shop->ShowDialogToggle(true, mainClass, subClass, building);
        run(0.5f);
    }
    void close() {
        press("pressClose");
        run(0.5f);
    }
    // How far the goods are scrolled.
    static float offset() {
        // Goes up from a card's picture to the list that holds it.
        for (engine::Node* node = engine::findNode("thumbHolder"); node; node = node->parent()) {
            if (auto* list = dynamic_cast<engine::TableView*>(node)) return list->contentOffset().x;
        }
        // No list was found. The offsets expected in these tests are 0 or below, so 1 can't pass
        // for one of them.
        return 1;
    }

    SharedLayers layers{scene};
    ShopMgr* const shop = ShopMgr::GetInstance();
    ShopDialog* const window = shop->getShopDialog();
};

TEST_F(ShopWindow, OpensWhereItIsAskedTo) {
    open(SHOP_GARDENS, 17);
    close();
    open();
    EXPECT_EQ(window->getCurMenu(), SHOP_GARDENS);
    EXPECT_EQ(window->getCurSubMenu(), 17) << "where it was left";
    close();
    open(SHOP_FARM);
    EXPECT_EQ(window->getCurSubMenu(), 3) << "the first part of another class";
    close();
    open(SHOP_FARM, 2);
    close();
    open(SHOP_FARM);
    EXPECT_EQ(window->getCurSubMenu(), 3) << "an empty field asks for seeds, though he left the trees";
    close();
    open(0, 0, 530004);
    EXPECT_EQ(window->getCurSubMenu(), 11);
    EXPECT_FLOAT_EQ(offset(), -611) << "the third good, at the start";
    EXPECT_TRUE(engine::findNode("frame")) << "a mark pulses around it";
    // Changing the part by hand must end what the link to the building began: its scrolling and
    // its mark.
    press("pressSubMenuItem");
    run(0.5f);
    EXPECT_NE(window->getCurSubMenu(), 11);
    EXPECT_FLOAT_EQ(offset(), 0) << "another part begins at its start";
    EXPECT_FALSE(engine::findNode("frame"));
    close();

    TestTables tables;
    tables.change({{"Parameter", "iID,iValue\n108,0\n"}});
    // The changed row counts once the table is loaded again. With parameter 108 at 0 the class of
    // outfits is gone, and asking for it leads to the farm.
    config<SysParaConfigData>().Load();
    open(SHOP_OUTFITS);
    EXPECT_EQ(window->getCurMenu(), SHOP_FARM) << "there are no outfits";
    EXPECT_FALSE(engine::findNode("menu9"));
    close();
}

TEST_F(ShopWindow, OffersOnlyOutfitsInAFriendsTown) {
    // Leaves the gardens as the last place, so that the outfits below can't come from memory.
    open(SHOP_GARDENS);
    close();
    DataManager::getInstance()->setCurrentUid(UserData::g_UserId + 1);
    open();
    EXPECT_EQ(window->getCurMenu(), SHOP_OUTFITS);
    tapInVain("menu1");
    EXPECT_EQ(window->getCurMenu(), SHOP_OUTFITS);
    close();
    open(0, 0, 530004);
    EXPECT_EQ(window->getCurMenu(), SHOP_OUTFITS) << "whatever a link names";
    close();
    DataManager::getInstance()->setCurrentUid(UserData::g_UserId);
    open(SHOP_FARM);
    tap("menu3");
    EXPECT_NE(window->getCurMenu(), SHOP_FARM) << "at home again";
    close();

    // In the guild nothing else is offered, and these not to everybody.
    TestTables tables;
    tables.change({{"Parameter", "iID,iValue\n107,6\n"}});
    config<SysParaConfigData>().Load();
    // Parameter 107 is now 6 and the fixture's player has level 5, so the guild's shop stays shut
    // for him. Nothing takes this mark back before the farm is opened below, and the refusal must
    // not carry over to it.
    window->setIsFromGuild(true);
    open(SHOP_OUTFITS);
    EXPECT_FALSE(window->isShowing());
    open(SHOP_FARM);
    EXPECT_TRUE(window->isShowing()) << "at home again";
    close();
}

TEST_F(ShopWindow, RemembersHowFarItWasScrolled) {
    open(SHOP_HOUSES, 18);
    drag({900, 300}, {500, 300});
    // Lets the list come to rest first; an offset read while it still moves would not be the one
    // remembered.
    run(2);
    const float left = offset();
    EXPECT_LT(left, -300);
    // Another class starts at 0 and must not overwrite the offset kept for the houses.
    tap("menu2");
    run(0.3f);
    EXPECT_FLOAT_EQ(offset(), 0);
    close();
    open(SHOP_HOUSES, 18);
    EXPECT_FLOAT_EQ(offset(), left);
    close();
}

TEST_F(ShopWindow, OffersOutfitsToBuyAndToWear) {
    constexpr int sailor = 610004;
    const auto shows = [](std::string_view name) { return engine::findNode(name) != nullptr; };
    // One heart short of the price of 60. The shop speaks of the money first and, once that
    // suffices, of the missing charm.
    user->updateOneAttr(BASEINFO_TYPE_HEART, 59);
    shop->ShowAvatarOperateDialog(outfit(sailor));
    run(0.5f);
    EXPECT_TRUE(shows("buyGroup") && !shows("btnChange") && !shows("iconOn"));
    press("pressBuy");
    run(0.5f);
    EXPECT_TRUE(engine::findText(gameText(23)));
    press("pressOk");
    run(0.5f);
    user->updateOneAttr(BASEINFO_TYPE_HEART, 60);
    press("pressBuy");
    run(0.5f);
    EXPECT_TRUE(engine::findText(gameText(188))) << "he isn't charming enough yet";
    press("pressOk");
    run(0.5f);

    // The outfit is given directly, as the purchase was refused. The open dialog learns of it
    // through UpdateAvatarView and changes from buying to wearing.
    user->addNewAvatarId(sailor);
    shop->UpdateAvatarView(PelkoProtocol::AVATAR_OP_BUY, sailor);
    EXPECT_TRUE(!shows("buyGroup") && shows("btnChange") && !shows("iconOn"));
    press("pressChange");
    EXPECT_EQ(sent<PelkoProtocol::AvatarOperate_Request>().stRequestParam.stAvatarDressReq.iAvatarID, sailor);
    PelkoProtocol::AvatarOperate_Response dressed;
    dressed.bCommand = PelkoProtocol::AVATAR_OP_DRESS;
    dressed.stResponseParam.stAvatarDressRsp.iAvatarID = sailor;
    // The press merely sends the wish; the outfit counts as worn when the server's answer arrives.
    answer(dressed);
    run(0.5f);
    EXPECT_EQ(user->GetCurAvartar(), sailor);
    EXPECT_TRUE(shows("iconOn") && !shows("btnChange"));
}
