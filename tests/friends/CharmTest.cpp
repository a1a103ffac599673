/*
 * Tests how a charm level is shown: as a badge, as a row in the list of levels, and as a
 * celebration when it rises. The texts and offsets expected here come from the config tables, so
 * the fixture loads them first. The badge and the list are searched for labels, sprites and tables
 * by type, as the tests have no names for these parts.
 */
#include "Classes/funcmodules/CharmLevelModule/CharmLevelMgr.h"

#include "Classes/funcmodules/CharmLevelModule/CharmLevelDialog.h"
#include "Classes/funcmodules/CharmLevelModule/CharmLevelIcon.h"
#include "data/ConfigMgr.h"
#include "data/tables/CharmLevelConfigData.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"

struct Charm : PlayerFixture {
    Charm() { EXPECT_EQ(ConfigMgr::GetInstance()->LoadConfig(), 0); }
    SharedLayers layers{scene};
    CharmLevelMgr* charm = CharmLevelMgr::GetInstance();
};

namespace {

template <class T>
std::vector<T*> partsOf(engine::Node* node) {
    std::vector<T*> parts;
    if (auto* part = dynamic_cast<T*>(node)) parts.push_back(part);
    for (const auto& child : node->children()) std::ranges::copy(partsOf<T>(child), std::back_inserter(parts));
    return parts;
}

}  // namespace

TEST_F(Charm, HasABadgeForEachLevel) {
    auto* badge = CharmLevelIcon::create();
    scene->addChild(badge);
    // The number on the badge starts again after five levels: 6 gives (6 - 1) % 5 + 1 = 1, and 100
    // gives 99 % 5 + 1 = 5.
    const std::pair<int, const char*> cases[] = {{1, "Lv1"}, {5, "Lv5"}, {6, "Lv1"}, {100, "Lv5"}};
    for (const auto& [level, text] : cases) {
        badge->setCharmValue(charm->getCharmLevelByLevel(level));
        EXPECT_EQ(partsOf<engine::Label>(badge).at(0)->text(), text);
    }
    // Counted while the badge stands at level 100, with its glitter. Level 1 has none, hence one
    // sprite less below.
    const size_t glittering = partsOf<engine::Sprite>(badge).size();
    badge->setCharmValue(charm->getCharmLevelByLevel(100));
    EXPECT_EQ(partsOf<engine::Sprite>(badge).size(), glittering) << "one glitter takes the place of the other";
    badge->setCharmValue(charm->getCharmLevelByLevel(1));
    EXPECT_EQ(partsOf<engine::Sprite>(badge).size(), glittering - 1);
    // Null is allowed and empties the badge.
    badge->setCharmValue(nullptr);
    EXPECT_EQ(partsOf<engine::Label>(badge).at(0)->text(), "");
}

TEST_F(Charm, ListOpensAtALevel) {
    // The offset is the level minus 100, in rows of 80, but not below -95 rows. So 50 gives -50
    // rows or -4000, and 3 would give -97 and stops at -95. Level 1000 is not in the list, which
    // then opens as for the lowest levels.
    const std::pair<int, int> cases[] = {{3, -95}, {50, -50}, {100, 0}, {1000, -95}};
    for (const auto& [level, rows] : cases) {
        charm->showCharmLevelDialog(true, level);
        const auto* table = partsOf<engine::TableView>(charm->getCharmLevelDialog()).at(0);
        EXPECT_EQ(table->contentOffset().y, static_cast<float>(rows * 80)) << level;
        EXPECT_FALSE(table->loadedCells().empty());
    }
}

TEST_F(Charm, RisesWithAFanfare) {
    hear({"openDialog"});
    const std::string celebration = "openDialog 39";
    // Neither the first value nor the repeated 2 is celebrated, just the step from 1 to 2.
    for (const int level : {1, 2, 2}) data->updateUserData(BASEINFO_TYPE_CHARMLEVEL, level);
    EXPECT_EQ(events, std::vector{celebration});
    // Rises again while the first celebration is still open.
    data->updateUserData(BASEINFO_TYPE_CHARMLEVEL, 3);
    run(0.5f);
    EXPECT_TRUE(engine::findNode("rose")) << "the second one doesn't close the first";
}
