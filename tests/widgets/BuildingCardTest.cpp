/*
 * Shows a building's card at two levels and reads its numbers back from the labels. The tables are
 * replaced and loaded before the card is made, so the expected numbers follow from the few rows
 * given here.
 */
#include "Classes/funcmodules/CommUI/widgets/BuildingCard.h"

#include <gmock/gmock.h>

#include "data/ConfigMgr.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/TestTables.h"

namespace {
// Supplies the layout that BuildingCard's constructor asks for; that layout in turn refers to the
// base's own.
class Card : public BuildingCard {
public:
    static const LayoutBinding layout;
    Card() : BuildingCard(layout) {}
};

const LayoutBinding Card::layout{"panelBuildingUpgrade_itemLayer",
                                 "UI/Panel/panelBuildingUpgrade/panelBuildingUpgrade_item.ccbi",
                                 {},
                                 {},
                                 &BuildingCard::layout};

}  // namespace

struct BuildingCards : PlayerFixture {};

TEST_F(BuildingCards, ShowWhatALevelIsWorth) {
    TestTables tables;
    tables.change({{"BuildingUpgrade", "dwID,bLevel,iGreen,dwProsperity\n530001,2,-7,90\n"},
                   {"Building", "dwID,iGreen,dwProsperity\n530001,-5,40\n"},
                   {"Green", "dwNum,iExtraGreen\n0,3\n"}});
    ASSERT_EQ(ConfigMgr::GetInstance()->LoadConfig(), 0);
    auto* card = engine::make<Card>();
    scene->addChild(card);
    card->showBuilding(530001, 1);
    step();
    // Level 1 comes from the Building row: green is -5 less the extra 3, so -8. Level 2 takes the
    // BuildingUpgrade row: -7 - 3 = -10.
    EXPECT_EQ(text("tfGreen") + " " + text("tfPros") + " " + text("tfBuildingLevelNumber"), "-8 40 1");
    card->showBuilding(530001, 2);
    EXPECT_EQ(text("tfGreen") + " " + text("tfPros") + " " + text("tfBuildingLevelNumber"), "-10 90 2");
}
