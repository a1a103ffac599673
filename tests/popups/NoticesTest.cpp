#include "Classes/funcmodules/NoticeModule/NoticeMgr.h"
#include "Classes/funcmodules/NoticeModule/NoticeUI.h"
#include "engine/ui/ScrollView.h"
#include "tests/popups/PopupFixture.h"

struct Notices : PopupFixture {
    Notices() {
        tables.change({{"Parameter", "iID,iValue,iGuestValue\n77,2,2\n78,1,1\n"}});
        ConfigMgr::GetInstance()->LoadConfig();
    }
    TestTables tables;
};

TEST_F(Notices, RunSoOftenAndGo) {
    const engine::Ref<NoticeUI> strip = NoticeUI::create();
    strip->ShowNotice(true, true, "The bridge is open again!");
    run(1.5f);
    const engine::Node* label = engine::findNode("tfInfo");
    ASSERT_TRUE(label);
    const float beginning = label->toWorld(engine::Point{}).x;
    run(1);
    EXPECT_LT(label->toWorld(engine::Point{}).x, beginning);

    const float width = label->contentSize().width, window = engine::findNode("maskHolder")->contentSize().width;
    run(width / 100);
    EXPECT_TRUE(strip->parent());  // the second time
    run((width + window) / 100 + 1);
    EXPECT_FALSE(strip->parent());
}
