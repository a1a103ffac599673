/*
 * Opens one number dialog with the choices that several modules build for it, and works its
 * buttons and slider. The choice brings the item, its worth, the titles and the deed, while the
 * dialog keeps the number between 0 and what there is. The fixture writes its own table rows and
 * puts seven soups into storage, so the names, values and counts that the tests expect come from
 * here.
 */
#include <gmock/gmock.h>

#include <optional>

#include "Classes/framework/EventTypes.h"
#include "Classes/funcmodules/BagModule/ComposeChoice.h"
#include "Classes/funcmodules/GuildModule/GuildMaterialChoice.h"
#include "Classes/funcmodules/MapItemModule/parking/CarPartsChoice.h"
#include "Classes/funcmodules/PlaneModule/PlaneChoices.h"
#include "Classes/funcmodules/ProgressModule/ProgressManager.h"
#include "Classes/funcmodules/SailModule/ShipPartsChoice.h"
#include "Classes/funcmodules/ShopModule/PurchaseChoice.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "data/Texts.h"
#include "engine/ui/Button.h"
#include "tests/popups/PopupFixture.h"

namespace {

constexpr int battery = 101901, anchor = 111901, soup = 213901, engineId = 121901, kiosk = 540901;

}  // namespace

struct Quantity : PopupFixture {
    Quantity() {
        engine::allowMissing("picture: ");
        // Soup is worth 7 as a material and costs 9 in the shop, so a test can tell which of the
        // two a choice uses. The battery has no row in the shop, and BuysNothingWithoutAnOffer
        // depends on that.
        tables.change({{"Accessory", "dwID,szName,dwExp\n101901,Battery,20\n"},
                       {"SailShipPart", "dwID,szName,iMaterialExp\n111901,Anchor,40\n"},
                       {"Material", "dwID,szName,dwSellPrice\n213901,Soup,7\n"},
                       {"Shop",
                        "iMainClass,iKind,iSubClass,bInSubMenu,iSort,iCommodityID,bOnSale,bPayType,iPrice\n14,6,0,"
                        "0,9,213901,1,4,9\n"},
                       {"PlanePart", "dwID,szName,dwExp\n121901,Engine,60\n"},
                       {"Building", "dwID,szName,dwComposeValue\n540901,Kiosk,80\n"}});
        ConfigMgr::GetInstance()->LoadConfig();
        const PelkoProtocol::Item soups{.iItemID = soup, .iItemNumber = 7};
        StorageMgr::GetInstance()->updateStorage(1, &soups);
    }
    // The storage manager is shared, so the seven soups must not stay for the next test.
    ~Quantity() override { StorageMgr::GetInstance()->ResetModuleData(); }

    void open(const QuantityChoice& choice) {
        NumberSelectDialog::choose(choice);
        run(0.5f);
    }
    static PelkoProtocol::AcceInfo some(int item, uint32_t count = 30) {
        return {.dwAcceID = static_cast<uint32_t>(item), .dwCount = count};
    }
    // Null while no dialog is on the stage, so canConfirm() may be called only after open().
    static engine::Button* button() { return dynamic_cast<engine::Button*>(engine::findNode("btnSell")); }
    static bool canConfirm() { return button()->enabled(); }

    TestTables tables;
    NumberSelectDialog* dialog = NumberSelectDialog::GetInstance();
};

TEST_F(Quantity, TellsWhatEachChoiceIsAbout) {
    const struct {
        QuantityChoice choice;
        // For the purchase, has is the seven soups in storage and not the 30 that are passed in,
        // and one is the shop's price. Everywhere else has is the count that is passed in.
        std::string name, has, one, all;  // for two of 30
        int hasTitle, oneTitle;           // texts; 0: the layout's own
        std::string deed;                 // on the button
        // Only the tour goods leave the dialog open after the button, so the loop closes it itself
        // in every case.
        bool staysOpen = false;
    } cases[] = {
        {carPartsChoice(some(battery)), "Battery", "30", "20", "40", 306, 0, "Choose"},
        {shipPartsChoice({.materialID = anchor, .materialCount = 30, .expPerUnit = 40}), "Anchor", "30", "40",
         "80", 306, 0, "Choose"},
        {guildMaterialChoice(some(soup)), "Soup", "30", "7", "14", 0, 343, "Hand in"},
        {purchaseChoice(some(soup)), "Soup", "7", "9", "18", 370, 371, "Buy"},
        {guildMaterialChoice(some(soup), 1), "Soup", "30", "7", "14", 306, 343, "Hand in"},
        {planePartsChoice(some(engineId)), "Engine", "30", "60", "120", 306, 0, "Choose"},
        {composeChoice({.buildingId = kiosk}, 30), "Kiosk", "30", "80", "160", 306, 0, "Choose"},
        {tourGoodsChoice(some(soup), 1, 1), "Soup", "30", "", "", 1302, -1, "Load", true},
    };
    const std::string ownHasTitle = "You have", ownOneTitle = "Experience each";
    for (const auto& one : cases) {
        SCOPED_TRACE(one.name);
        open(one.choice);
        // The dialog opens with 1, so one press makes it 2: for the battery 20 each and 40 in all.
        press("pressAdd");
        EXPECT_EQ(text("tfName"), one.name);
        EXPECT_EQ(text("tfHasNumber"), one.has);
        EXPECT_EQ(text("tfSingleValue"), one.one);
        EXPECT_EQ(text("tfTotalNumber"), "2");
        EXPECT_EQ(text("tfTotalValue"), one.all);
        EXPECT_EQ(text("tfHasNumberTitle"), one.hasTitle ? gameText(one.hasTitle) : ownHasTitle);
        // -1 asks for an empty title: the tour goods show no value, so they have nothing to name.
        EXPECT_EQ(text("tfSingleValueTitle"), one.oneTitle > 0 ? gameText(one.oneTitle)
                                              : one.oneTitle   ? ""
                                                               : ownOneTitle);
        EXPECT_EQ(button()->titleLabel()->text(), one.deed);
        press("pressSell");
        EXPECT_EQ(dialog->isShowing(), one.staysOpen);
        ProgressManager::GetInstance()->HideProgress();  // what it asks for doesn't matter here
        dialog->show(false);
        run(0.5f);
    }
}

TEST_F(Quantity, StaysWithinWhatThereIs) {
    // Steps of 10 out of 30: it opens with one step, and a press at the upper end changes nothing.
    open(tourGoodsChoice(some(soup), 1, 10));
    EXPECT_EQ(text("tfTotalNumber"), "10");
    for (const char* number : {"20", "30", "30"}) {
        press("pressAdd");
        EXPECT_EQ(text("tfTotalNumber"), number);
    }
    // The way down ends at 0, which can be chosen but not confirmed.
    for (const char* number : {"20", "10", "0", "0"}) {
        press("pressReduce");
        EXPECT_EQ(text("tfTotalNumber"), number);
    }
    EXPECT_FALSE(canConfirm());
    // The thumb stops between two numbers, too.
    const engine::Node* const thumb = engine::findNode("sliderThumb");
    const engine::Size size = thumb->contentSize();
    // The middle of the thumb in the stage's coordinates, where the finger takes hold of it.
    const engine::Point from = thumb->toWorld(engine::Point{size.width / 2, size.height / 2});
    drag(from, from + engine::Point{220, 0});
    // Wherever the thumb stops, the number is a whole step. Either neighbour will do, as 220
    // points needn't match a step exactly.
    EXPECT_THAT(text("tfTotalNumber"), testing::AnyOf("10", "20"));
    dialog->show(false);
    run(0.5f);

    // With none to choose from, the dialog opens with 0 and not with 1.
    open(carPartsChoice(some(battery, 0)));
    EXPECT_EQ(text("tfTotalNumber"), "0");
    EXPECT_FALSE(canConfirm());
}

TEST_F(Quantity, PointsTheTutorialAtItsButton) {
    // With no dialog open there is no button to point at, and the answer is the zero point.
    EXPECT_EQ(dialog->getConfirmBtnPos(), engine::Point{});
    open(guildMaterialChoice(some(soup, 3)));
    EXPECT_EQ(dialog->getConfirmBtnPos(), (engine::Point{568, 135}));
    // The tap closes the dialog, which shows that the position really lies on the button.
    tap(dialog->getConfirmBtnPos());
    EXPECT_FALSE(dialog->isShowing());
}

// The window for a purchase is open, but the shop no longer sells the thing.
TEST_F(Quantity, BuysNothingWithoutAnOffer) {
    // An accepted purchase would close the dialog, as it does for the soup; here it stays.
    open(purchaseChoice(some(battery, 5)));
    press("pressSell");
    EXPECT_TRUE(dialog->isShowing());
}
