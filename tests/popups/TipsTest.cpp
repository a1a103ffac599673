/*
 * Puts tips beside a small button and measures their balloon in the scene's coordinates, where y
 * grows upwards. The tips are shared objects that stay until a touch sends them away, so a test
 * taps the corner and gives them half a second to close before it shows the next, and the fixture
 * taps once more at the end. The last tests cover the prosperity tip, the coloured count and the
 * number that floats up.
 */
#include "Classes/funcmodules/TipModule/DefaultTip.h"
#include "Classes/funcmodules/TipModule/DisplayStandTips.h"
#include "Classes/funcmodules/TipModule/FloatTipUp.h"
#include "Classes/funcmodules/TipModule/NumberSignal.h"
#include "Classes/funcmodules/TipModule/ProsperityTip.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"
#include "engine/ui/Button.h"
#include "protocol/Items.records.h"
#include "tests/popups/PopupFixture.h"
#include "tests/support/Wire.h"

using engine::Align;

struct Tips : PopupFixture {
    Tips() {
        // With its anchor in the middle the button reaches from 470 to 530 across and from 280 to
        // 320 upwards; the limits in the tests are worked out from this.
        button->setContentSize({60, 40});
        button->setAnchor({0.5f, 0.5f});
        button->setPosition({500, 300});
        scene->addChild(button);
    }
    ~Tips() override { tap(corner); }

    static engine::Rect balloon() {
        const engine::Node* bg = engine::findNode("bg");
        // The background lies in its parent's coordinates and is converted to the scene's. Without
        // a tip the rectangle is empty.
        return bg ? bg->parent()->rectTo(*engine::Director::get().runningScene(), bg->boundingBox())
                  : engine::Rect{};
    }

    static constexpr engine::Point corner{1100, 30};
    engine::Ref<engine::Node> button = engine::Node::create();
    const std::string words = "Water your fields in the morning, and don't forget the flowers.";
};

TEST_F(Tips, FitTheirTextAndStandBesideTheButton) {
    DefaultTip::getInstance()->show(words, button, 304, Align::left, -20);
    run(0.5f);
    const auto* label = dynamic_cast<engine::TextLabel*>(engine::findNode("infoTf"));
    ASSERT_TRUE(label);
    // The text keeps 20 points from each edge: 304 - 40 = 264 in width, and the balloon is 40
    // higher than the label.
    EXPECT_EQ(label->dimensions().width, 264);
    EXPECT_EQ(balloon().width, 304);
    EXPECT_EQ(balloon().height, label->contentSize().height + 40);
    EXPECT_LT(balloon().y + balloon().height, 280);  // below it

    tap(corner);
    run(0.5f);
    // The position is now the lower left corner, so the button reaches from 500 to 560 and from
    // 300 to 340. The tip must still stand over its middle, 530, and not over its position.
    button->setAnchor({0, 0});  // as a picture's holder has it
    DefaultTipDown::getInstance()->show(words, button, 240, Align::left, 30);
    run(0.5f);
    EXPECT_EQ(balloon().width, 240);
    EXPECT_GT(balloon().y, 340);  // above it
    EXPECT_EQ(balloon().middle().x, 530);

    tap(corner);
    run(0.5f);
    // This tip takes no notice of the 100 that it is given.
    DefaultTipR::getInstance()->show(words, button, 100, Align::left, -20);
    run(0.5f);
    EXPECT_EQ(balloon().width, 304);  // its layout's
}

// A tip near the window's edge is moved aside, and its tail still points at the button. The next tip has its tail
// in the middle again.
TEST_F(Tips, StayInTheWindow) {
    DefaultTip* tip = DefaultTip::getInstance();
    tip->show(words, nullptr, 304, Align::left, -20);
    for (const float x : {40.f, 1100.f}) {
        // Centred on 40, a balloon of 304 would begin at -112, and on 1100 it would end at 1252,
        // beyond the window's 1136. The balloon moves aside while the tip's own position stays at
        // x.
        tip->hangFrom({x, 500});
        run(0.5f);
        EXPECT_EQ(tip->position().x, x);
        EXPECT_GE(balloon().x, 0);
        EXPECT_LE(balloon().x + balloon().width, 1136);
    }
    tip->show(words, button, 304, Align::left, -20);
    run(0.5f);
    // Centred on the button again, so nothing is left of the shift at the window's edge.
    EXPECT_EQ(balloon().x + balloon().width / 2, 500);
}

TEST_F(Tips, WithoutATailMoveAsAWhole) {
    button->setPosition({1100, 300});
    DisplayStandMachineTip::getInstance()->show(button, PelkoProtocol::ITEM_CAR);
    run(0.5f);
    EXPECT_LE(balloon().x + balloon().width, 1136);
    const engine::Node* const count = engine::findNode("lowInfo");
    ASSERT_TRUE(count);
    // The row with the count must have moved along with the background: its middle is still inside
    // the balloon.
    const engine::Rect row =
        count->parent()->rectTo(*engine::Director::get().runningScene(), count->boundingBox());
    EXPECT_TRUE(balloon().contains(row.middle()));
}

// A tip without room on its own side of a button is shown on the other side, so that it doesn't cover the button.
TEST_F(Tips, HangOnTheOtherSideWhereTheWindowEnds) {
    // The button now reaches from 50 to 90, which leaves no room below it, so both tips that hang
    // below must stand above 90.
    button->setPosition({500, 70});
    for (DefaultTip* below : {DefaultTip::getInstance(), static_cast<DefaultTip*>(DefaultTipR::getInstance())}) {
        below->show(words, button, 304, Align::left, -20);
        run(0.5f);
        EXPECT_GT(balloon().y, 90);
        tap(corner);
        run(0.5f);
    }
    // The other way round: the button reaches from 580 to 620, and the tip that stands above must
    // end below 580.
    button->setPosition({500, 600});
    DefaultTipDown::getInstance()->show(words, button, 304, Align::left, 30);
    run(0.5f);
    EXPECT_LT(balloon().y + balloon().height, 580);
}

TEST_F(Tips, GoAtTheNextTouch) {
    DefaultTip* tip = DefaultTip::getInstance();
    tip->show(words, button, 304, Align::left, -20);
    run(0.5f);
    tap(corner);
    // A second touch during the closing must neither stop it nor keep the tip from being shown
    // again later.
    tap(corner);  // it is closing
    run(0.5f);
    EXPECT_FALSE(tip->parent());
    tip->show(words, button, 304, Align::left, -20);
    run(0.5f);
    EXPECT_TRUE(tip->parent());
}

TEST_F(Tips, KeepTheTouchThatClosesThem) {
    int pressed = 0;
    auto* below = engine::Button::create();
    below->setContentSize({900, 600});
    below->addHandler([&pressed](engine::Node*, unsigned) { ++pressed; }, engine::touchUpInside);
    below->setPosition({500, 300});
    scene->addChild(below);
    DefaultTip::getInstance()->show(words, button, 304, Align::left, -20);
    run(0.5f);
    // Measured while the tip is open, because the same point is tapped again once the balloon has
    // gone.
    const engine::Point inside = balloon().middle(), beside{500, 400};
    tap(inside);
    run(0.5f);
    EXPECT_FALSE(DefaultTip::getInstance()->parent());
    EXPECT_EQ(pressed, 0);
    tap(inside);
    EXPECT_EQ(pressed, 1) << "it is gone";
    DefaultTip::getInstance()->show(words, button, 304, Align::left, -20);
    run(0.5f);
    // Only the balloon itself keeps a touch. One beside it reaches the button below although a tip
    // is open.
    tap(beside);
    EXPECT_EQ(pressed, 2);
}

TEST_F(Tips, TellTheProsperityOfTheOwnTown) {
    UserData* user = DataManager::getInstance()->getUserData();
    int32_t values[UserData::prosperityKinds] = {100, 20};
    user->updateProsperityValues(values);
    ProsperityTip::getInstance()->show(button, true);
    run(0.3f);
    EXPECT_EQ(text("tfBuilding"), "100");
    values[0] = 130;
    user->updateProsperityValues(values);
    // The total is an attribute of its own and is set separately, here to 130 + 20 = 150.
    user->updateOneAttr(BASEINFO_TYPE_PROSPERITY, 150);
    // The open tip reads the values again at this event, so the new texts are there without
    // another step.
    fire("prosperityValueChange");
    EXPECT_EQ(text("tfBuilding"), "130");
    EXPECT_TRUE(text("infoTf").ends_with(": 150")) << text("infoTf");
    EXPECT_EQ(text("tfNPC"), "20");

    tap(corner);
    run(0.5f);
    DataManager::getInstance()->setCurrentUid(4711);
    ProsperityTip::getInstance()->show(button, false);  // a stranger's
    // For a town that isn't the player's own, the tip isn't on the stage right after show().
    EXPECT_FALSE(ProsperityTip::getInstance()->parent());
    DataManager::getInstance()->setCurrentUid(0);
}

TEST_F(Tips, CountInColours) {
    NumberSignal* badge = NumberSignal::create();
    scene->addChild(badge);
    // Only numbers above 0 are red; 0 and negative ones are grey. Ten digits are still written out
    // in full.
    for (const auto& [number, shown] :
         {std::pair{0, "GreyBg"}, {12, "redBg"}, {-3, "GreyBg"}, {1'234'567'890, "redBg"}}) {
        badge->SetNumber(number);
        EXPECT_EQ(text("tfNumber"), std::to_string(number));
        EXPECT_TRUE(engine::findNode(shown));
        EXPECT_FALSE(engine::findNode(shown == std::string("redBg") ? "GreyBg" : "redBg"));
    }
}

TEST_F(Tips, RiseAndGo) {
    // The reference keeps the tip alive after it has left the scene, so that its parent can still
    // be asked for at the end.
    const engine::Ref<FloatTipUp> balloon = FloatTipUp::create(213002, 2'000'000'000, false);
    scene->addChild(balloon);
    balloon->show(true);
    run(0.5f);
    // With false the amount is shown as a loss, with a minus sign.
    EXPECT_EQ(text("number"), "-2000000000");
    run(2);
    EXPECT_FALSE(balloon->parent());
}
