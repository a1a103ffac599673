/*
 * Shows items on one detail page and an outfit on the partner page, then checks what their named
 * nodes display. The fixture replaces sheets of the config tables and reloads the configuration,
 * after which a test feeds the same page one item after another, so each change of item is also a
 * test of what the previous one left behind. Texts and visibility are looked up by node name,
 * which is why an item has to be shown before anything is read.
 */
#include <gmock/gmock.h>

#include "Classes/funcmodules/CommUI/itempage/AvatarPairInfoPage.h"
#include "Classes/funcmodules/CommUI/itempage/NewItemPage.h"
#include "data/ConfigMgr.h"
#include "engine/device/Files.h"
#include "engine/draw/Frames.h"
#include "engine/ui/Button.h"
#include "protocol/Items.records.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/TestTables.h"

using engine::Label;
using engine::Node;

struct ItemPages : PlayerFixture {
    ItemPages() { load({{"Description", "dwID,szText\n442,New goods\n447,Goes with %s\n"}}); }

    // The sheets have to be changed before the reload, because LoadConfig is what reads them. The
    // fatal assertion returns from its function, so it needs a void one and couldn't stand in the
    // constructor; a failure ends this call but not the test that made it.
    void load(std::initializer_list<TestTables::Sheet> changes) {
        tables.change(changes);
        ASSERT_EQ(ConfigMgr::GetInstance()->LoadConfig(), 0);
    }
    // Creates the page on the first call only. Later calls reuse it, which lets a test compare its
    // children before and after a change of item.
    void show(int id, int count) {
        if (!page) {
            page = NewItemPage::create();
            page->setPosition({400, 200});
            scene->addChild(page);
        }
        page->SetData(id, count);
        step();
    }

    TestTables tables;
    engine::Weak<NewItemPage> page;
};

TEST_F(ItemPages, ChangeWithTheClassOnly) {
    show(211001, 3);
    const Node* first = page->firstChild();
    EXPECT_EQ(text("tfNumber"), "+3");
    EXPECT_EQ(text("tfInfo"), "Golden and ready for the mill.");
    show(112001, 1);
    EXPECT_EQ(page->GetType(), PelkoProtocol::ITEM_CHIP);
    EXPECT_EQ(text("tfInfo"), "It stopped at dinner time.");
    const Node* second = page->firstChild();
    EXPECT_NE(first, second);
    show(112002, 1);
    // 112001 and 112002 are of one class, so the child is kept and only its contents change; a
    // second child would mean that the old one was left in place.
    EXPECT_EQ(page->firstChild(), second);
    EXPECT_EQ(page->childCount(), 1);
    show(510001, 1);
    EXPECT_EQ(text("tfSize"), "4x4");
}

TEST_F(ItemPages, SayWhatMattersOfAClass) {
    show(19, 3600);
    // For this item the count is a duration in seconds: 3600 becomes "1h".
    EXPECT_EQ(text("tfNumber"), "+1h");

    // A count of 0 shows row 442 from the fixture's sheet; a count of 2 shows "x2" and hides that
    // text again.
    show(650001, 0);
    EXPECT_EQ(text("tfInfo"), "New goods");
    show(650001, 2);
    EXPECT_EQ(text("tfNumber"), "x2");
    EXPECT_FALSE(shows("tfInfo"));

    load({{"Medal", "dwID,szGrade\n910001,3\n"}, {"Background", "dwID,iGreen,dwProsperity\n900002,0,0\n"}});
    show(910001, 1);
    // Grades start at 1 and the backgrounds at 0, so grade 3 selects bg2 and the other three stay
    // hidden.
    EXPECT_TRUE(shows("bg2"));
    EXPECT_FALSE(shows("bg0") || shows("bg1") || shows("bg3"));
    show(900002, 1);
    EXPECT_FALSE(shows("green") || shows("pros"));
    EXPECT_EQ(text("tfGreen") + text("tfPros"), "");

    show(110002, 1);
    EXPECT_EQ(text("tfShipStarLevel"), "b");
    show(120002, 1);
    EXPECT_EQ(text("tfShipStarLevel"), "b");
    EXPECT_FALSE(shows("btnShipDetail"));
}

TEST_F(ItemPages, LetCarsShine) {
    load({{"Car", "dwID,bMaxLevel,iPosX,iPosY,dwAniRes,iAniBlend,iAniX,iAniY\n100001,2,50,40,7,771,20,30\n"},
          {"Car.astEffect", "dwID,dwAniRes,iBlend,iX,iY\n100001,0,0,0,0\n100001,7,1,10,10\n"}});
    tables.writeFile("7_AniConfig.plist", "");
    engine::Files::get().setSubDirectories({"Table"});
    // Puts a one-frame animation into the cache under "7", the resource that the rows above name.
    auto* frame = engine::SpriteFrame::create(engine::TextureCache::get().add("icon/1.png"));
    engine::AnimationCache::get().add(engine::Animation::create({frame}, 1), "7");

    show(100001, 1);
    const auto effects = [] {
        std::vector<std::pair<engine::Point, unsigned>> shown;
        for (const auto& node : engine::findNode("imgCarHolder")->firstChild()->children()) {
            const auto* effect = static_cast<engine::Sprite*>(node.get());
            // A sprite without a frame draws nothing, so it isn't listed.
            if (effect->frame()) shown.emplace_back(effect->position(), effect->blend().destination);
        }
        return shown;
    };
    using testing::Pair;
    // Offsets are subtracted from the car's position (50, 40): the effect row with (10, 10) lands
    // at (40, 30) with blend 1, the car's own animation with (20, 30) at (30, 10) with blend 771.
    // The row with resource 0 shows nothing.
    EXPECT_THAT(effects(), testing::ElementsAre(Pair(engine::Point{40, 30}, 1), Pair(engine::Point{30, 10}, 771)));
    show(101001, 1);
    EXPECT_THAT(effects(), testing::IsEmpty());
    // The folders belong to the shared Files object, so they are reset for the tests that follow.
    engine::Files::get().setSubDirectories({});
}

TEST_F(ItemPages, ExplainPeopleAtATap) {
    show(610002, 1);
    EXPECT_FALSE(shows("avatarDetailTip"));
    press("pressAvatarDetail");
    EXPECT_EQ(text("DetailAvatarTip_tfPros"), "10");
    press("pressAvatarDetail");
    EXPECT_FALSE(shows("avatarDetailTip"));

    show(600002, 1);
    press("pressDetail");
    EXPECT_EQ(text("DetailNpcTip_tfPros"), "20");
    page->SetInfoGroupVisible(false);
    EXPECT_FALSE(shows("npcWords"));
}

TEST_F(ItemPages, ShowThePartnersOutfitUntilTheNextTouch) {
    engine::Button* below = engine::Button::create();
    below->setContentSize({60, 60});
    below->setPosition({500, 300});
    int presses = 0;
    below->addHandler([&](Node*, unsigned) { ++presses; }, engine::touchUpInside);
    scene->addChild(below);
    AvatarPairInfoPage* pair = AvatarPairInfoPage::create();
    pair->setData(below, 610001, 0);
    scene->addChild(pair);
    step();
    EXPECT_EQ(pair->position(), (engine::Point{500, 300}));
    EXPECT_EQ(text("infoTf"), "Goes with Town dress");

    // The first tap closes the page and is swallowed, so the button beneath counts nothing; only
    // the second tap reaches it.
    tap({500, 300});
    EXPECT_FALSE(shows("infoTf"));
    EXPECT_EQ(presses, 0);
    tap({500, 300});
    EXPECT_EQ(presses, 1);
}
