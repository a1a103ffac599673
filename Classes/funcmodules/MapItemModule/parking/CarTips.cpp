/*
 * Shows two tips about a car: what a full parking time earns, and how the car looks at the levels
 * in its effect table. Each tip is one shared instance, so show may find it still open or with a
 * timer running for an earlier car. show collects its data, then openAt closes the tip, attaches
 * it at the new place and listens for touches on the window. Leaving the scene takes the listeners
 * off again.
 */
#include "Classes/funcmodules/MapItemModule/parking/CarTips.h"

#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/framework/layer/LayerItem.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleFacts.h"
#include "data/ConfigMgr.h"
#include "data/tables/ParkingConfigData.h"
#include "engine/core/Director.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"
#include "rules/CarIncome.h"

namespace {

constexpr const char* touchAnywhere = "touchWindow";

// The rate decides whether the group is visible, so a gain of 0 is still shown as long as the rate
// isn't 0.
void showGain(engine::Node* group, engine::Label* label, int rate, int64_t gain) {
    group->setVisible(rate);
    label->setText(std::to_string(gain));
}

}  // namespace

bool CarTip::init() {
    layoutRoot_ = LayoutUiUtil::CreateLayoutSkin(layoutBinding(), this);
    // The tip counts as made even without its layout, which is why openAt tests layoutRoot_ before
    // it runs the animation.
    if (layoutRoot_) addChild(layoutRoot_);
    return true;
}

void CarTip::openAt(engine::Node* parent, engine::Point place) {
    constexpr int aboveAll = 100;
    constexpr float halfWidth = 156;
    // The shared tip may still hang under another parent, and has to leave it before it is added
    // here.
    close();
    const float width = engine::Director::get().winSize().width;
    // Done in world coordinates, before they are converted for the parent. In a window 640 wide, a
    // place at 600 moves to 484, so that the right half of the tip still fits. std::clamp needs a
    // width of at least 312, or its bounds would cross.
    place.x = std::clamp(place.x, halfWidth, width - halfWidth);
    parent->addChild(this, aboveAll);
    setPosition(parent->fromWorld(place));
    EventDispacher::getInstance()->addEvent(this, &CarTip::touched, touchAnywhere);
    if (layoutRoot_) layoutRoot_->run("in");
}

void CarTip::onEnter() {
    engine::TouchDispatcher::get().add(this, this, UIUtil::beforeTouchWindow, true);
    Sprite::onEnter();
}

bool CarTip::touchBegan(engine::Touch* touch) {
    return isOnPicture(*this, touch->locationIn(*parent())) && !engine::TouchDispatcher::get().isCovered(*this);
}

void CarTip::onExit() {
    // Undoes what onEnter and openAt have registered; otherwise a tip that is off the screen would
    // still be told of touches.
    engine::TouchDispatcher::get().remove(this);
    EventDispacher::getInstance()->removeEvent(this, touchAnywhere);
    Sprite::onExit();
}

const LayoutBinding ParkingItemTip::layout{
    "panelParking_carInfoTip",
    "UI/Panel/panelParking/panelParking_carInfoTip.ccbi",
    {member<&ParkingItemTip::tfTipTime>("tfTipTime"), member<&ParkingItemTip::tfTipMoneyGain>("tfTipMoneyGain"),
     member<&ParkingItemTip::tfTipExpGain>("tfTipExpGain"),
     member<&ParkingItemTip::tfTipHeartGain>("tfTipHeartGain"), member<&ParkingItemTip::tfPros>("tfPros"),
     member<&ParkingItemTip::TipMoneyGain>("TipMoneyGain"), member<&ParkingItemTip::tipExpGain>("tipExpGain"),
     member<&ParkingItemTip::tipHeartGain>("tipHeartGain"), member<&ParkingItemTip::tfLevel>("tfLevel"),
     member<&ParkingItemTip::barBg>("barBg"), member<&ParkingItemTip::barBlue>("barBlue"),
     member<&ParkingItemTip::barYellow>("barYellow")},
    {}};

ParkingItemTip* ParkingItemTip::getInstance() {
    return singleton<ParkingItemTip>(&ParkingItemTip::init);
}

void ParkingItemTip::show(int carId, int level, engine::Node* parent, engine::Point place) {
    const tagCarLevel* row = carLevel(carId, level);
    // Comes before openAt, so a level without a row opens nothing and leaves a tip that is already
    // open as it is.
    if (!row) return;
    openAt(parent, place);
    const VehicleFacts facts = vehicleFacts(carId, level);
    // The income is reckoned for the row's whole parking time, the same time that the tip
    // displays.
    const CarIncome income(*row, row->dwParkTime);
    tfPros->setText(std::to_string(row->dwProsperity));
    tfTipTime->setText(PelkoUtil::toHHMMSS(row->dwParkTime));
    showGain(TipMoneyGain, tfTipMoneyGain, row->dwGoldRate, income.gold);
    showGain(tipExpGain, tfTipExpGain, row->dwExpRate, income.experience);
    showGain(tipHeartGain, tfTipHeartGain, row->dwHeartRate, income.hearts);
    tfLevel->setText(std::to_string(facts.level));
    bar_.show(barBg, barYellow, barBlue, facts);
}

const LayoutBinding CarLevelUpTip::layout{
    "panelParking_tipLayer",
    "UI/Panel/panelParking/panelParking_tip.ccbi",
    {member<&CarLevelUpTip::tfLevel>("tfLevel"), member<&CarLevelUpTip::barBg>("barBg"),
     member<&CarLevelUpTip::barBlue>("barBlue"), member<&CarLevelUpTip::barYellow>("barYellow"),
     member<&CarLevelUpTip::tipThumbHolder>("tipThumbHolder")},
    {}};

CarLevelUpTip* CarLevelUpTip::getInstance() {
    return singleton<CarLevelUpTip>(&CarLevelUpTip::init);
}

void CarLevelUpTip::show(int carId, int level, engine::Node* parent, engine::Point place) {
    constexpr float each = 1.5f;
    std::vector<int> levels;
    for (const auto& [atLevel, effect] : config<ParkingConfigData>().getEffectInfo(level, carId))
        levels.push_back(atLevel);
    // Falls back on the level asked for, so that levels[0] below exists even when the table lists
    // no effects.
    if (levels.empty()) levels.push_back(level);
    openAt(parent, place);
    showCarStar(layoutRoot_, vehicleGrade(carId));
    // Made on the first show and kept for later ones. showEffect uses it without a test, so it has
    // to be there first.
    if (!picture_) picture_ = VehicleImage::createIn(tipThumbHolder);
    showEffect(carId, levels[0]);
    // A timer left from an earlier show would go on switching this tip to the other car's levels.
    if (levels.size() < 2) return unschedule("next");
    schedule(
        "next",
        [this, carId, levels, next = size_t{1}](float) mutable {
            // The counter lives in the closure and starts at 1, because levels[0] is already on
            // show. Three levels therefore follow as 1, 2, 0, 1 and so on.
            showEffect(carId, levels[next++ % levels.size()]);
        },
        each);
}

void CarLevelUpTip::showEffect(int carId, int level) {
    const VehicleFacts facts = vehicleFacts(carId, level);
    tfLevel->setText(std::to_string(facts.level));
    bar_.show(barBg, barYellow, barBlue, facts);
    picture_->show(carId, level);
}
