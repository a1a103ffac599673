/*
 * Draws the map of tour destinations as numbered points and turns a press on one into the next
 * step: the tour window, a question about opening the point, or a message. updateDialog reads the
 * tour data and the point table and puts each point in one of three states: out of reach, locked,
 * or open with a bubble. A press on a point's button and a press on its bubble both end in
 * onPressPoint, which looks the state up afresh instead of trusting what is drawn. showDialog
 * stores the flight before the window opens, because an open point hands it on to the tour window.
 */
#include "Classes/funcmodules/PlaneModule/UI/Tour/TourMapDialog.h"

#include "Classes/framework/UIComponent/DeafSpot.h"
#include "Classes/framework/UIComponent/LayoutUI.h"
#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/framework/util/Wording.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/PlaneConfigData.h"

using engine::formatText;

namespace {

// Searches depth first, the node itself before its children, and returns the first match or null.
// If a name occurs twice in the layout, the one met first wins.
engine::Node* childNamed(engine::Node* node, std::string_view name) {
    if (node->name() == name) return node;
    for (const auto& child : node->children()) {
        if (engine::Node* found = childNamed(child, name)) return found;
    }
    return nullptr;
}

}  // namespace

// --- A point's bubble.

const LayoutBinding TourMapPointTip::layout{
    "panelAirport_TourMapPointTipLayer",
    "UI/Airport/panelAirport_TourMapPointTip.ccbi",
    {member<&TourMapPointTip::spItem1>("spItem1"), member<&TourMapPointTip::spItem2>("spItem2"),
     member<&TourMapPointTip::spItem3>("spItem3"), member<&TourMapPointTip::spTour>("spTour")},
    {button<&TourMapPointTip::pressPaoPao>("pressPaoPao")}};

bool TourMapPointTip::init(engine::Callback<> pressed) {
    Layer::init();
    pressed_ = std::move(pressed);
    root_ = LayoutUiUtil::CreateLayoutSkin(layout, this);
    if (!root_) return false;
    addChild(root_);
    return true;
}

void TourMapPointTip::setData(int goodsKind) {
    // The order of the array is the mapping: index 0 is the plane, 1 to 3 are the goods. Kind 2
    // leaves only spItem2 visible, and a kind outside 0 to 3 hides all four.
    engine::Node* const kinds[] = {spTour, spItem1, spItem2, spItem3};
    for (int i = 0; i < static_cast<int>(std::size(kinds)); ++i) kinds[i]->setVisible(i == goodsKind);
}

void TourMapPointTip::show() {
    setVisible(true);
    root_->run("in");
}

// --- The map.

const LayoutBinding TourMapDialog::layout{
    "panelAirport_TourMapLayer",
    "UI/Airport/panelAirport_TourMap.ccbi",
    {member<&TourMapDialog::btnHelp>("btnHelp"), member<&TourMapDialog::tfRefreshDiamond>("tfRefreshDiamond")},
    {button<&TourMapDialog::pressPoint>("pressPoint"), button<&TourMapDialog::pressRefresh>("pressRefresh"),
     button<&TourMapDialog::pressHelp>("pressHelp")},
    &AbstractDialog::layout};

void TourMapDialog::_initUI() {
    AbstractDialog::_initUI();
    for (int i = 0; i < points; ++i) {
        // The layout counts from 1 and the array from 0: i = 0 finds btnPoint1, spLock1,
        // spNotLock1 and ndTip1, and its bubble reports point 1.
        const auto node = [&](const char* name) {
            return childNamed(getLayoutRoot(), name + std::to_string(i + 1));
        };
        Point& point = points_[static_cast<size_t>(i)];
        point.button = dynamic_cast<engine::Button*>(node("btnPoint"));
        point.lock = node("spLock");
        point.outOfReach = node("spNotLock");
        // i is captured by value, so each bubble keeps its own id after the loop has moved on.
        point.tip = engine::make<TourMapPointTip>(engine::Callback<>([this, i] { onPressPoint(i + 1); }));
        node("ndTip")->addChild(point.tip);
        point.tip->setVisible(false);
    }
}

void TourMapDialog::showDialog(uint32_t flight) {
    flight_ = flight;
    show(true);
}

void TourMapDialog::_beforeShow() {
    updateDialog();
}

void TourMapDialog::fetch() {
    planes()->sendPlaneFetchPointReq();
}

void TourMapDialog::updateDialog() {
    const TourApronData& tours = *::tours();
    const int mansion = DataManager::getInstance()->getCityData()->getMansionLevel();
    // The price depends on how often the points have been refreshed already, so it has to be set
    // again whenever that count changes.
    tfRefreshDiamond->setText(
        std::to_string(config<PlaneConfigData>().getRefreshPointByTimes(tours.getRefreshedTimes())));
    for (int i = 0; i < points; ++i) {
        const uint32_t id = static_cast<uint32_t>(i) + 1;
        const auto* row = config<PlaneConfigData>().getPlaneExplorePointByID(i + 1);
        const auto* open = tours.getPointInfo(id);
        // A point without a table row counts as out of reach, and a level equal to the needed one
        // is enough. If a row needs level 5, level 4 shows spNotLock, while level 5 shows spLock
        // until the point is open.
        const bool isInReach = row && mansion >= row->dwNeedMansionLevel;
        Point& point = points_[static_cast<size_t>(i)];
        point.outOfReach->setVisible(!isInReach);
        point.lock->setVisible(isInReach && !open);
        // Hidden first for every point, so that one which is no longer open loses its old bubble.
        // Only open points within reach get it back below.
        point.tip->setVisible(false);
        if (!isInReach || !open) continue;
        // A tour that is under way goes before the goods: kind 0 shows the plane, whatever the
        // point asks for.
        point.tip->setData(tours.isHoldTour(id) ? 0 : open->bGoodsType);
        point.tip->show();
    }
}

// The open state is tested before the mansion level, so an open point leads to the tour window or
// the message without its level being looked at. For the others, a missing row does nothing, too
// low a level is answered with the level needed, and only then is the player asked about the
// price.
void TourMapDialog::onPressPoint(int id) {
    enum { isTaken = 593, needsMansion = 588, question = 587 };
    const TourApronData& tours = *::tours();
    const uint32_t point = static_cast<uint32_t>(id);
    if (tours.getPointInfo(point)) {
        if (tours.isHoldTour(point)) return tell(isTaken);
        return planes()->showTourInfoDialog(flight_, point);
    }
    const auto* row = config<PlaneConfigData>().getPlaneExplorePointByID(id);
    if (!row) return;
    if (DataManager::getInstance()->getCityData()->getMansionLevel() < row->dwNeedMansionLevel) {
        return tell(gameText(needsMansion, {row->dwNeedMansionLevel, row->dwProsperity}));
    }
    const std::string price = PelkoUtil::getNameInSentence(row->dwOpenItemID, row->dwOpenItemNum);
    // The request leaves from the callback, not from here. The callback holds the point's id
    // alone, so it needs nothing from this dialog.
    askThen(gameText(question, {row->dwOpenItemNum, price, row->dwProsperity}),
            [point] { planes()->sendPlaneOpenPointReq(point); });
}

void TourMapDialog::pressPoint(engine::Node* sender, unsigned) {
    // The tag is taken as the id without adding 1, so the layout's buttons have to be tagged from
    // 1, like the ids that the bubbles pass.
    onPressPoint(sender->tag());
}

void TourMapDialog::pressRefresh() {
    DeafSpot::underFinger();  // the next ones cost more
    planes()->sendRefreshPointReq();
}

void TourMapDialog::pressHelp(engine::Node* sender, unsigned event) {
    constexpr int textHelp = 601;
    UIUtil::PressHelp(sender, event, textHelp, btnHelp, engine::Align::left, -20);
}
