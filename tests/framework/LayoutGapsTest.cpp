#include "Classes/framework/UIComponent/AbstractPanel.h"
#include "engine/device/Files.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/TableView.h"
#include "tests/support/HeadlessGame.h"

namespace {

// Uses its parts without asking whether they are there.
struct Panel : AbstractPanel {
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    void _initUI() override {
        AbstractPanel::_initUI();
        tfPrice->setText("12");
        imgItem->setPicture("icon/none.png");
        btnBuy->setEnabled(false);
    }
    engine::Weak<engine::Label> tfPrice;
    engine::Weak<engine::Sprite> imgItem, imgMark;
    engine::Weak<engine::Button> btnBuy;
};

const LayoutBinding Panel::layout{"panel",
                                  "gaps.ccbi",
                                  {member<&Panel::tfPrice>("tfPrice"), member<&Panel::imgItem>("imgItem"),
                                   optionalMember<&Panel::imgMark>("imgMark"), member<&Panel::btnBuy>("btnBuy")},
                                  {}};

}  // namespace

struct LayoutGaps : HeadlessGame {
    LayoutGaps() { engine::Files::get().setSearchPaths({folder}); }
    ~LayoutGaps() override { engine::Files::get().setSearchPaths(searchPaths); }
    void write(std::string_view text) {
        ASSERT_TRUE(engine::Files::get().write(folder + "gaps.ccbi", text));
        engine::LayoutReader::forgetFiles();
    }
    const std::vector<std::string> searchPaths = engine::Files::get().searchPaths();
    engine::Ref<Panel> panel = new Panel;
};

TEST_F(LayoutGaps, HaveStandInsThatAreNotSeen) {
    engine::allowMissing();
    panel->setHolder(scene);
    write("<layout class='panel'><text name='tfPrice'");
    panel->show(true);
    EXPECT_FALSE(panel->isShowing());
    EXPECT_TRUE(panel->btnBuy);

    // The label is there, the picture is of another kind, the button is missing.
    write("<layout class='panel'><text name='tfPrice' text='0'/><text name='imgItem' text='?'/></layout>");
    panel->show(true);
    EXPECT_TRUE(panel->isShowing());
    EXPECT_TRUE(panel->tfPrice->visibleWithAncestors());
    EXPECT_EQ(panel->tfPrice->text(), "12");
    panel->btnBuy->setVisible(true);
    EXPECT_FALSE(panel->btnBuy->visibleWithAncestors());
    EXPECT_FALSE(panel->imgItem->visibleWithAncestors());
    EXPECT_FALSE(panel->imgMark);
}
