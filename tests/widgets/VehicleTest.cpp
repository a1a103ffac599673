/*
 * Checks what is told, drawn and filtered of vehicles, with the tables loaded by the fixture
 * first. vehicleFacts turns an id, a level and experience into what a bar and a letter show.
 * VehicleImage draws one vehicle after another in the same node. GradeFilter is tried inside a
 * window made from a layout, through the names of its buttons. The picture folders are set for the
 * whole program, so the test that sets them also clears them.
 */
#include <gmock/gmock.h>

#include "Classes/framework/UIComponent/LayoutUI.h"
#include "Classes/funcmodules/CommUI/widgets/GradeFilter.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleFacts.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleImage.h"
#include "data/ConfigMgr.h"
#include "engine/device/Files.h"
#include "engine/draw/Label.h"
#include "tests/player/PlayerFixture.h"

using engine::Point;

// A window with such a list.
struct CarWindow : engine::Layer, LayoutOwner {
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    bool init() {
        addChild(LayoutUiUtil::CreateLayoutSkin(layout, this));
        return Layer::init();
    }
    engine::Ref<GradeFilter> filter = new GradeFilter;
};
const LayoutBinding CarWindow::layout{
    "paneParking_carSelectLayer",  "UI/Panel/panelParking/panelParking_carSelect.ccbi", {}, {}, nullptr,
    {widget<&CarWindow::filter>()}};

struct Vehicles : PlayerFixture {
    Vehicles() {
        EXPECT_EQ(ConfigMgr::GetInstance()->LoadConfig(), 0);
        holder->setContentSize({200, 100});
        holder->setPosition({400, 300});
        scene->addChild(holder);
    }
    engine::Ref<engine::Layer> holder = engine::Layer::create();
};

TEST_F(Vehicles, SayHowFarTheyAre) {
    engine::allowMissing("name: of item 100999");
    struct Case {
        int id, level;
        uint32_t experience;
        const char* letter;
        int shown, top;
        float share;
        bool isBlue;
    };
    // A car and a car part show one level more than they are given: level 3 shows as 4, and 4 of 5
    // fill 0.8 of the bar. At level 5 the bar turns blue and counts to the top instead, 6 of 20
    // being 0.3. A ship shows its level as it is, 5 of 20 being 0.25, but at level 1 its bar stays
    // empty.
    for (const Case& c : {
             Case{100003, 3, 0, "a", 4, 20, 0.8f, false},  // of 5 levels that gold pays
             Case{100003, 5, 0, "a", 6, 20, 0.3f, true},
             Case{120003, 3, 93, "b", 3, 10, 0.5f, false},  // a plane's bar shows experience
             Case{110010, 5, 0, "t", 5, 20, 0.25f, false},  // a ship's its levels
             Case{110010, 1, 0, "t", 1, 20, 0, false},      // a new one nothing
             Case{101001, 0, 0, "c", 1, 1, 0.2f, false},    // a car part
         }) {
        const VehicleFacts facts = vehicleFacts(c.id, c.level, c.experience);
        EXPECT_TRUE(facts.isKnown && !facts.name.empty()) << c.id;
        EXPECT_EQ(facts.letter, c.letter) << c.id;
        EXPECT_EQ(facts.level, c.shown) << c.id;
        EXPECT_EQ(facts.top, c.top) << c.id;
        EXPECT_NEAR(facts.levelShare, c.share, 0.01f) << c.id;
        EXPECT_EQ(facts.isBlue, c.isBlue) << c.id;
    }
    EXPECT_FALSE(vehicleFacts(100999, 0).isKnown);
    EXPECT_GT(vehicleFacts(110009, 5).strength, vehicleFacts(110009, 4).strength);
}

// The same widget shows one after the other, as cells of a list do.
TEST_F(Vehicles, KeepNothingOfTheOneBefore) {
    engine::allowMissing("picture: cars/100998.png");
    engine::Files::get().setSubDirectories({"cars/ani"});
    VehicleImage* image = VehicleImage::createIn(holder);
    image->show(100015, 9);
    EXPECT_EQ(image->childCount(), 2);  // what its level brings, and its own
    EXPECT_LE(image->boundingBox().height, 100);
    EXPECT_EQ(image->position(), (Point{100, 50}));

    // This one brings no children, so the two from before must be gone.
    image->show(100001, 0);
    EXPECT_EQ(image->childCount(), 0);
    const engine::Texture* car = image->texture();
    image->show(100998, 0);
    EXPECT_NE(image->texture(), car) << "a missing picture shows the stand-in, not the car before";
    EXPECT_TRUE(image->texture());

    image->park(110003, 1);
    EXPECT_EQ(image->position(), (Point{-154, -27}));
    EXPECT_EQ(image->scaleX(), 1);
    image->park(110999, 1);
    EXPECT_FALSE(image->texture());
    engine::Files::get().setSubDirectories({});
}

TEST_F(Vehicles, AreFilteredByGrade) {
    int changes = 0;
    auto* const window = engine::make<CarWindow>();
    scene->addChild(window);
    GradeFilter* const filter = window->filter;
    filter->begin(GradeFilter::cars, [&] { ++changes; });
    EXPECT_TRUE(filter->accepts(100001) && filter->accepts(101001));
    press("pressFilter");
    press("pressBtn_5");
    // A choice closes the menu and is reported once. From then on an id that the tables don't
    // know, such as 100999, is refused as well.
    EXPECT_EQ(changes, 1);
    EXPECT_TRUE(filter->accepts(100016));
    EXPECT_FALSE(filter->accepts(100001) || filter->accepts(100999));
    EXPECT_FALSE(engine::findNode("filterMenu"));
    EXPECT_EQ(dynamic_cast<engine::Label*>(engine::findNode("tfStar"))->text(), "u");

    // reset() goes back to all grades without a report, so the count stays at 1.
    filter->reset();
    EXPECT_EQ(changes, 1);
    EXPECT_TRUE(engine::findNode("spAll"));
    filter->setKind(GradeFilter::ships);
    press("pressFilter");
    // Ships can't be filtered by this button. The second press on the filter closes the menu
    // without a choice.
    EXPECT_FALSE(dynamic_cast<engine::Control*>(engine::findNode("btn_5"))->enabled());
    press("pressFilter");
    EXPECT_FALSE(engine::findNode("filterMenu"));
}
