/*
 * Shows one reused tip in one style after another over an owner node and checks which balloon came
 * up, by its child count, its size and the named nodes that can be found. The owner is put into
 * the scene by the constructor, so whatever Show hangs on it takes part in each step.
 */
#include "Classes/funcmodules/MapItemModule/tip/TopTip.h"

#include "tests/town/TownFixture.h"

struct TopTips : TownGame {
    engine::Ref<TopTip> tip = TopTip::create();
    engine::Ref<engine::Node> owner = engine::Node::create();

    TopTips() { scene->addChild(owner); }
    // Whether the node of that name is seen in the balloon.
    bool shows(int style, const char* name, int count = 0, bool flag = false) {
        tip->Show(style, owner, 0, 0, count, flag);
        step();
        owner->setPosition({500, 200});
        return engine::findNode(name) != nullptr;
    }
};

TEST_F(TopTips, EachStyleHasItsBalloon) {
    engine::allowMissing("picture: icon/213001_npcMood.png");
    for (int style = -1; style <= 38; ++style) {
        tip->Show(style, owner, 213001, 100, 1, true);
        EXPECT_EQ(tip->parent(), owner);
        // Of the styles tried, -1, 0, 13 and 38 have no balloon. The tip still hangs on its owner
        // then, just without a child or a width.
        const bool none = style < 1 || style == 13 || style > 37;
        EXPECT_EQ(tip->childCount(), none ? 0 : 1) << style;
        EXPECT_EQ(tip->GetSize().width > 0, !none) << style;
        step();
    }
    tip->Close();
    EXPECT_EQ(tip->parent(), nullptr);
    EXPECT_EQ(tip->GetSize(), engine::Size{});
}

TEST_F(TopTips, SignsTellWhatItIsAbout) {
    EXPECT_TRUE(shows(4, "iconToApply"));
    // Style 5 goes by the count: the sign at 0, the heart at 1, and at 3 the sign is gone.
    EXPECT_TRUE(shows(5, "iconToApply", 0));
    EXPECT_TRUE(shows(5, "iconHeart", 1));
    EXPECT_FALSE(shows(5, "iconToApply", 3));
    EXPECT_TRUE(shows(33, "iconPlaneFull"));
    EXPECT_FALSE(shows(9, "iconHeart"));
    EXPECT_TRUE(shows(3, "iconToApply"));
    EXPECT_TRUE(shows(21, "iconToApply"));
    EXPECT_TRUE(shows(22, "iconToHelp"));
    EXPECT_TRUE(shows(18, "iconLock", 0, true));
    EXPECT_FALSE(shows(25, "iconLock", 0, false));
    EXPECT_TRUE(shows(37, "spAward"));
}
