/*
 * Shows the guild's fleet on a map of isles, with the time left and the number of ships. Each
 * answer from the server enters through updateDialog, which always renews the figures and the
 * countdown, but redraws isles and ships only when the point to show has changed. The ships then
 * sail from the point before to the new one, and the map moves along under them. When the
 * countdown runs out, tick fetches the position again.
 */
#include "Classes/funcmodules/GuildModule/UI/inside/sail/GuildSailMapDialog.h"

#include <algorithm>

#include "Classes/framework/SoundManager.h"
#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/framework/util/AnimationUtil.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/GuildModule/GuildSailMgr.h"
#include "Classes/funcmodules/TipModule/DefaultTip.h"
#include "data/Texts.h"
#include "data/tables/SailConfigData.h"
#include "engine/core/Director.h"

using engine::Point;

namespace {

// The id of the first isle. It is the point shown when none has been reached, and the base for the
// numbers on the isles.
constexpr int firstPoint = 1001;

// The table's coordinates are used as positions within mapHolder, for the isles and the ships
// alike.
Point placeOf(const tagSailExplorePoint_Client& point) {
    return {static_cast<float>(point.iMapX), static_cast<float>(point.iMapY)};
}

}  // namespace

// --- An isle.

const LayoutBinding GuildSailMapPoint::layout{
    "panelGuild_sailMapItem_layer",
    "UI/Guild/sail/panelGuild_sailMapItem.ccbi",
    {member<&GuildSailMapPoint::tfIndex>("tfIndex"), member<&GuildSailMapPoint::iconOn>("iconOn"),
     member<&GuildSailMapPoint::iconOff>("iconOff")},
    {}};

bool GuildSailMapPoint::init() {
    LayoutUI* root = LayoutUiUtil::CreateLayoutSkin(layout, this);
    // Without its layout an isle has no labels or icons to fill, so init fails when the skin can't
    // be created.
    if (root) addChild(root);
    return root;
}

void GuildSailMapPoint::setData(int id, bool isReached) {
    iconOn->setVisible(isReached);
    iconOff->setVisible(!isReached);
    // Ids start at 1001, so 1001 is shown as 1 and 1005 as 5.
    tfIndex->setText(std::to_string(id - firstPoint + 1));
}

// --- The map.

const LayoutBinding GuildSailMapDialog::layout{
    "panelGuild_sailMap_layer",
    "UI/Guild/sail/panelGuild_sailMap.ccbi",
    {member<&GuildSailMapDialog::tfPointName>("tfPointName"),
     member<&GuildSailMapDialog::tfLeftTime>("tfLeftTime"), member<&GuildSailMapDialog::tfNumber>("tfNumber"),
     member<&GuildSailMapDialog::btnInfo>("btnInfo"), member<&GuildSailMapDialog::btnGetRewards>("btnGetRewards"),
     member<&GuildSailMapDialog::btnHelp>("btnHelp"), member<&GuildSailMapDialog::mapHolder>("mapHolder"),
     member<&GuildSailMapDialog::completeGroup>("completeGroup"),
     member<&GuildSailMapDialog::sailingGroup>("sailingGroup")},
    {button<&GuildSailMapDialog::pressInfo>("pressInfo"),
     button<&GuildSailMapDialog::pressInfo>("pressPeronalGetRewards"),
     button<&GuildSailMapDialog::pressHelp>("pressHelp")},
    &AbstractDialog::layout};

void GuildSailMapDialog::_initUI() {
    AbstractDialog::_initUI();
    fleet_ = engine::Sprite::create();
    // An anchor beyond the right edge keeps the ships to the left of the isle: at a width of 100,
    // their right edge ends 10 before its position.
    fleet_->setAnchor({1.1f, 0.5f});
    mapHolder->addChild(fleet_);
    completeGroup->setVisible(false);
    sailingGroup->setVisible(false);
    tfPointName->setText("");
    tfNumber->setText("");
    fleetSize_ = 0;
    // With no point shown yet, the first answer isn't mistaken for a repeated one in updateDialog.
    shownPoint_ = 0;
}

void GuildSailMapDialog::_beforeShow() {
    SoundManager::GetInstance()->PlayBackground("sound/SailPointOpen.mp3");
}

void GuildSailMapDialog::fetch() {
    fleet()->sendFetchSailMapInfoReq();
}

// Restores the other background music and stops whatever would go on in a closed window: the
// countdown, which would end in a fetch, and the movements of ships and map.
void GuildSailMapDialog::_beforeClose() {
    SoundManager::GetInstance()->PlayBackground("sound/MyFamily.mp3");
    timer_.stop();
    fleet_->stopAllActions();
    mapHolder->stopAllActions();
}

void GuildSailMapDialog::updateDialog(const PelkoProtocol::SailGuildPointRsp& position) {
    const auto& table = config<SailConfigData>();
    const int reached = position.iPointID;
    const int shown =
        reached ? static_cast<int>(table.getGuildShowPointByID(static_cast<uint32_t>(reached))) : firstPoint;
    // Stored before the early return below, since touchEnded needs the newest size even when the
    // point is the same.
    fleetSize_ = position.wShipNumber;
    tfNumber->setText(std::to_string(position.wCurShipNumber));
    showTime(position.iSailLeftTime);
    if (shown == shownPoint_) return;  // the ships are there, or on their way
    shownPoint_ = shown;
    showPoints(shown);
    // showFleet must come after showPoints, because it counts the isles to place the ships above
    // them, and before sailTo, because it stops all actions of the ships and would end the voyage
    // just begun.
    showFleet();
    if (const auto* point = table.getExplorePointConfigByID(static_cast<uint32_t>(shown))) sailTo(*point);
}

void GuildSailMapDialog::showPoints(int shownId) {
    // The tag marks the isles among the children of mapHolder, so that the loop removes them and
    // leaves the ships alone.
    constexpr int tag = 1;
    while (engine::Node* old = mapHolder->childByTag(tag)) old->removeFromParent();
    for (const uint32_t id : config<SailConfigData>().getGuildSailPoints()) {
        const auto* point = config<SailConfigData>().getExplorePointConfigByID(id);
        if (!point) continue;
        auto* isle = engine::make<GuildSailMapPoint>();
        // Isles before the shown one count as reached; the shown one itself doesn't. For 1003, the
        // isles 1001 and 1002 are lit.
        isle->setData(static_cast<int>(id), static_cast<int>(id) < shownId);
        isle->setPosition(placeOf(*point));
        isle->setTag(tag);
        mapHolder->addChild(isle);
    }
}

// --- The ships.

void GuildSailMapDialog::showFleet() {
    fleet_->stopAllActions();
    // The look depends on the size of the fleet. A size of 0 is looked up as 1, so the ships have
    // a picture even then.
    if (const auto* scale = config<SailConfigData>().getSailScaleConfigByNum(std::max(fleetSize_, 1))) {
        const std::string name = "guildSailShip" + std::to_string(scale->iID);
        if (auto* sailing = AnimationUtil::getAnimate("ship/ani/" + name + "_AniConfig.plist", name, -1))
            fleet_->runAction(sailing);
    }
    // The children include the isles just added, so their number is a z above the isles, which are
    // added without one.
    fleet_->setZ(static_cast<int>(mapHolder->children().size()));
}

void GuildSailMapDialog::sailTo(const tagSailExplorePoint_Client& point) {
    constexpr float voyage = 10;
    tfPointName->setText(point.szName);
    // The first point has none before it, so it serves as its own start. The ships are then placed
    // there and the comparison below ends the call without a voyage.
    const auto* from =
        point.dwID == firstPoint ? &point : config<SailConfigData>().getPrePointByShowID(point.dwID);
    if (!from) return;
    fleet_->setPosition(placeOf(*from));
    mapHolder->stopAllActions();
    // The map jumps to where the start is in view. This must happen before mapWay is worked out,
    // which is measured from the map's new position.
    mapHolder->setPosition({mapPlaceFor(fleet_->position().x), mapHolder->position().y});
    if (from == &point) return;
    const Point way = placeOf(point) - placeOf(*from);
    fleet_->runAction(engine::easeOutExponential(engine::moveBy(voyage, way)));
    const float mapWay = mapPlaceFor(placeOf(point).x) - mapHolder->position().x;
    // Map and ships get the same duration and easing, so they start, slow down and stop together.
    mapHolder->runAction(engine::easeOutExponential(engine::moveBy(voyage, {mapWay, 0})));
}

// Keeps the map still while the place is within the left third of the window, and otherwise brings
// it to that third, but not past the map's end. With a window of 960, a map of 2000 and now at 0,
// an x of 300 gives 0, 700 gives 320 - 700 = -380, and 1500 gives -1040 instead of -1180.
float GuildSailMapDialog::mapPlaceFor(float x) const {
    const float window = engine::Director::get().winSize().width, now = mapHolder->position().x;
    if (now + x <= window / 3) return now;
    return std::max(window - mapHolder->contentSize().width, window / 3 - x);
}

void GuildSailMapDialog::touchEnded(engine::Touch* touch) {
    // The ships' box is in the coordinates of mapHolder, which moves, so the touch is converted to
    // them first.
    if (fleetSize_ > 0 && fleet_->boundingBox().contains(touch->locationIn(*mapHolder)))
        fleet()->showSailMemberDialog(true);
}

// --- The countdown of the voyage.

void GuildSailMapDialog::showTime(int secondsLeft) {
    constexpr int second = 1000;
    // An answer can come while an earlier countdown still runs, so that one is stopped before
    // anything else.
    timer_.stop();
    completeGroup->setVisible(secondsLeft <= 0);
    sailingGroup->setVisible(secondsLeft > 0);
    if (secondsLeft <= 0) return;
    left_.start(secondsLeft);
    // Called once by hand, so that the label is right at once and not a second later.
    tick();
    timer_.every(second, {this, &GuildSailMapDialog::tick});
}

void GuildSailMapDialog::tick() {
    tfLeftTime->setText(PelkoUtil::toHHMMSS(left_.left()));
    if (left_.left()) return;
    // Stopped before the fetch; otherwise each further second would send another request.
    timer_.stop();
    fetch();  // the fleet is home
}

// Serves the info button and the reward button alike: the reward itself is asked for in the log
// window.
void GuildSailMapDialog::pressInfo() {
    fleet()->showGuildSailLogDialog(true);
}

void GuildSailMapDialog::pressHelp(engine::Node*, unsigned) {
    enum Text { theWay = 335, theSize = 366, theShips = 367 };
    const std::string text = std::string(gameText(theWay)) + "\n" + gameText(theSize) + "\n" + gameText(theShips);
    DefaultTipR::getInstance()->show(text, btnHelp, 304, engine::Align::left, -20);
}
