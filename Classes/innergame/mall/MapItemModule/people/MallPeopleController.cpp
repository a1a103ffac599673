/*
 * Plays back a service that the server has already decided: guests enter one after the other, walk
 * the path, buy, pay and leave. The answer fills the result dialogs first, then `startWeclome`
 * sets up the way and the queue, and a timer calls `tick` until the queue is empty and nobody is
 * active. `finishService` then clears the map and shows the result. The stars in the HUD are a
 * second thread: hearts light them as they arrive. The clerk stays behind the till between
 * services, so he is added and removed apart from the customers.
 */
#include "Classes/innergame/mall/MapItemModule/people/MallPeopleController.h"

#include <algorithm>
#include <map>

#include "Classes/framework/EventTypes.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/SoundManager.h"
#include "Classes/framework/layer/MallSceneLayer.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "Classes/innergame/mall/MainUIModule/MallMainUIMgr.h"
#include "Classes/innergame/mall/MapItemModule/MallMapItemMgr.h"
#include "Classes/innergame/mall/MapItemModule/dialogs/CustomerUnsatisfiedDialog.h"
#include "Classes/innergame/mall/MapItemModule/dialogs/ServiceCompleteDialog.h"
#include "Classes/innergame/mall/MapItemModule/people/MallStarItem.h"
#include "Classes/innergame/mall/MapModule/MallMapMgr.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/MallConfigData.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"

using engine::Point;

namespace {

constexpr int firstCustomer = 10000;  // counted on from there
constexpr float starSide = 40;

// All three must hold: the mall scene is open, the player is at home, and the mall on show is the
// one that was served.
bool showsOwnMall(int mallId) {
    return SceneMgr::GetInstance()->getCurrentType() == SCENE_MALL && isAtHome() &&
           malls()->getCurMallID() == mallId;
}

}  // namespace

MallPeopleController::MallPeopleController() = default;
MallPeopleController::~MallPeopleController() = default;

void MallPeopleController::initAllEvents() {
    auto* const events = EventDispacher::getInstance();
    events->addEvent(this, &MallPeopleController::showUnsatisfied, "EVENT_SHOW_CUSTOMER_UNSATISFIED_DIALOG");
    events->addEvent(this, &MallPeopleController::heartArrived, "EVENT_MALL_HEART_DROP_COMPLETE");
    events->addEvent(this, &MallPeopleController::scaleChanged, "changeSceneScale");
}

void MallPeopleController::removeAllEvents() {
    for (const auto* event :
         {"EVENT_SHOW_CUSTOMER_UNSATISFIED_DIALOG", "EVENT_MALL_HEART_DROP_COMPLETE", "changeSceneScale"})
        EventDispacher::getInstance()->removeEvent(this, event);
}

void MallPeopleController::enter() {
    isInService_ = false;
    addStaff();
}

void MallPeopleController::removeAllItems() {
    removeCustomers();
    removeStaff();
    isInService_ = false;
}

// --- The clerk.

void MallPeopleController::addStaff() {
    // Makes a repeated call harmless: the old clerk leaves before a new one is added.
    removeStaff();
    const auto staff = engine::make<MallStaffItem>();
    // One tile before the checkout along y: for a checkout at (8, 5) he stands at (8, 4).
    staff->setData(0, mall::clerkId, mallMap()->getMallCheckout() - Point{0, 1}, mall::TO_Y);
    // He is kept only if the layer took his picture, so elsewhere a null `staff_` means that no
    // clerk is shown.
    if (mallScene()->getMapItemLayer()->addItem(staff->getImage(), false)) staff_ = staff;
}

void MallPeopleController::removeStaff() {
    if (staff_) mallScene()->getMapItemLayer()->removeItem(staff_->getImage(), false);
    staff_ = nullptr;
}

void MallPeopleController::setFlat(bool flat) {
    if (staff_) staff_->getImage()->setVisible(!flat);
}

// --- The server has decided.

void MallPeopleController::onServiceCustonerResponse(const PelkoProtocol::ServiceMallRsp& answer) {
    // If the player has left the mall, nothing is shown. He gets his rewards all the same.
    if (!showsOwnMall(answer.bMallID)) return;
    // If he has begun to move things, they go back to where they stood.
    if (layers()->getOperationStatus() != OPERATION_MALL)
        MallMapItemMgr::getInstance()->resetCurrentEditItemData();
    // Kept for the event at the end of the playback, when the answer is no longer at hand.
    allSatisfied_ = !answer.bFailServiceNumber;
    ServiceCompleteDialog* const result = madeOnce(result_);
    result->SetBaseData(answer.bFailServiceNumber, answer.bIsBossChallenge);
    // A boss brings a reward of its own, set besides the ordinary one below.
    if (answer.bIsBossChallenge == PelkoProtocol::MALL_SERVICE_BOSS) {
        result->SetData(answer.stBossReward, answer.iBossRewardPrestige, answer.iBossRewardMallEXP, true);
        mallHud()->closeBossDialog();
    }
    result->SetData(answer.stServiceReward, answer.iRewardPrestige, answer.iRewardMallEXP, false);
    if (answer.bIsBossChallenge == PelkoProtocol::MALL_SERVICE_GUILD_BOSS) {
        result->SetExtraDataForGuildBoss(answer.iGuildBossNumber);
    } else {
        // Counts the failures by customer id: 3, 3 and 7 become two of 3 and one of 7. Only the
        // first `bFailServiceNumber` entries of the array are used.
        std::map<int, int> unsatisfied;
        for (const int id : std::span(answer.failServiceCustomer, answer.bFailServiceNumber)) ++unsatisfied[id];
        madeOnce(unsatisfied_)->SetData(std::move(unsatisfied));
    }
    const bool isWatched = mallHud()->getAcceGreet() != MALL_SPEED_FAST;
    // At the fast setting the list is empty, so the playback is skipped and the result comes at
    // once.
    startWeclome(std::span(answer.astServiceCustomer, isWatched ? answer.bServiceNumber : 0));
}

// --- The playback. `mall::serve` does the same without pictures; what sells and who is content must not differ.

void MallPeopleController::startWeclome(std::span<const Guest> guests) {
    // Ends a playback that may still be running, timer included, before the new one is set up.
    removeCustomers();
    // Creates the dialog if need be and hides it; `finishService` relies on it being there.
    madeOnce(result_)->show(false);
    if (guests.empty()) return finishService();
    isInService_ = true;
    SoundManager::GetInstance()->PlayEffect("sound/dingdong.mp3");
    MallMapMgr* const map = mallMap();
    map->switchDoor(true);
    // The way is the start, the path and the end. A path of 10 tiles makes 12 stops, with indices
    // 0 to 11, and a customer's path index counts along them.
    way_ = {map->getMallStart()};
    way_.insert(way_.end(), map->GetPath().begin(), map->GetPath().end());
    way_.push_back(map->getMallEnd());
    queue_.assign(guests.begin(), guests.end());
    nextSeq_ = firstCustomer;
    ticks_ = 0;
    buildStars(static_cast<int>(guests.size()));
    // Every 100 ms, the tick of 0.1 s that pauses and speeds are counted in.
    timer_.every(100, {this, &MallPeopleController::tick});
    fire("EVENT_MALL_GREET_START");
}

void MallPeopleController::tick() {
    // The first guest comes in at tick 0, and the count goes on even while nobody enters. A new
    // guest takes his first step in the same tick.
    if (ticks_++ % mall::ticksBetweenCustomers == 0 && !queue_.empty()) {
        letIn(queue_.front());
        queue_.pop_front();
    }
    for (const auto& customer : customers_) {
        if (customer->isActive()) move(*customer);
    }
    // The clerk doesn't walk, so only his pause is counted here.
    if (staff_) staff_->updatePause();
    mallScene()->getMapItemLayer()->sortAllItemZOrder();
    // Has to stay behind the loop, since `finishService` empties `customers_`. Those who have left
    // are still in the list, but no longer active.
    if (queue_.empty() && std::ranges::none_of(customers_, &MallCustomerItem::isActive)) finishService();
}

// A boss gets his wishes by his star level, a plain customer by his id alone. Both start on the
// first tile of the way.
void MallPeopleController::letIn(const Guest& guest) {
    const int seq = nextSeq_++;
    engine::Ref<MallCustomerItem> customer;
    if (MallConfigData::isMallBoss(guest.iID)) {
        MallBossItem* const boss = MallBossItem::create();
        const int level = malls()->getMallBossData()->getStarByBossID(guest.iID);
        boss->setData(seq, guest.iID, way_.front(), mall::TO_X, guest.wNumber, level);
        customer = boss;
    } else {
        customer = MallCustomerItem::create();
        customer->setData(seq, guest.iID, way_.front(), mall::TO_X, guest.wNumber);
    }
    customer->setSpeed(mall::walkingSpeed);
    customer->setBuyDuration(mall::ticksToBuy);
    // `setGameSpeed` reaches only those already inside, so a newcomer gets the present setting
    // here.
    customer->setAnimationSpeed(is2X_);
    customer->start();
    if (mallScene()->getMapItemLayer()->addItem(customer->getImage(), false)) customers_.push_back(customer);
}

void MallPeopleController::move(MallCustomerItem& customer) {
    // A pause takes up the whole tick; he walks on in the next one after it has run out.
    if (customer.isPausing()) return customer.updatePause();
    const auto reached = static_cast<size_t>(customer.getPathIndex());
    // At the last stop he is taken off only now, after any angry pause there has run out.
    if (reached + 1 == way_.size()) return customer.stop();
    const Point next = way_[reached + 1];
    // Between two tiles only the picture moves on. The index advances on arrival, so the same pair
    // of tiles is used until then.
    if (customer.walk(way_[reached], next)) {
        arrived(customer, next);
        customer.setPathIndex(static_cast<int>(reached + 1));
    }
    mallScene()->getMapItemLayer()->refreshItemZOrder(customer.getImage(), false);
}

// The kind of tile decides: at the waiting tile he pays and the clerk starts counting, at the end
// he may show his anger, and elsewhere he tries the shelves along the path. The first tile of the
// way isn't reported, as he starts on it.
void MallPeopleController::arrived(MallCustomerItem& customer, Point tile) {
    const MallMapMgr* const map = mallMap();
    if (map->getGridFlag(tile) == MALL_TILE_WAIT) {
        customer.checkout();
        if (staff_) staff_->collectMoney();
    } else if (tile == map->getMallEnd()) {
        customer.showAngry();
    } else {
        customer.buyGoodsOnShelf(MallMapItemMgr::getInstance()->getShelfItemsInPathByTilePos(tile));
    }
}

void MallPeopleController::removeCustomers() {
    // Stopped first, so that no further tick comes for customers who are being removed.
    timer_.stop();
    for (const auto& customer : customers_)
        mallScene()->getMapItemLayer()->removeItem(customer->getImage(), false);
    customers_.clear();
    queue_.clear();
    if (starHolder_) starHolder_->removeAllChildren();
}

void MallPeopleController::finishService() {
    removeCustomers();
    // Breaks off a count that is still running and lets the clerk stand again.
    if (staff_) staff_->resume();
    MallMapItemMgr::getInstance()->endServiceCustomers();
    result_->show(true);
    fire("EVENT_MALL_GREET_END", allSatisfied_);
    mallMap()->switchDoor(false);
    isInService_ = false;
    SoundManager::GetInstance()->PlayEffect("sound/FinishShopping.mp3");
}

// Changes only how fast the pictures play; the timer and the steps stay as they are.
void MallPeopleController::setGameSpeed(bool fast) {
    is2X_ = fast;
    for (const auto& customer : customers_) customer->setAnimationSpeed(fast);
}

void MallPeopleController::scaleChanged(engine::Object* payload) {
    const auto* const scene = dynamic_cast<EventTypes::EventSceneData*>(payload);
    // Without a positive scale there is no usable inverse for the tips.
    if (!scene || scene->scale <= 0) return;
    // Keeps the tips at one size on the screen: a scene scale of 0.5 gives them 2.
    for (const auto& customer : customers_) customer->setTopTipScale(1 / scene->scale);
}

void MallPeopleController::showUnsatisfied(engine::Object*) {
    if (unsatisfied_) unsatisfied_->show(true);
}

// --- Stars in the HUD, one for each customer.

void MallPeopleController::buildStars(int count) {
    starHolder_ = mallHud()->GetMallMainUI()->getStarHolder();
    if (!starHolder_) return;
    starHolder_->removeAllChildren();
    const engine::Size room = starHolder_->contentSize();
    // At least one, as the remainder and the division below use it as divisor.
    const int inARow = std::max(1, static_cast<int>(room.width / starSide));
    for (int i = 0; i < count; ++i) {
        MallStarItem* const star = MallStarItem::create();
        if (!star) return;
        star->turn(false);
        // In a room 210 wide, 5 stars fit in a row. The seventh, with `i` = 6, stands at x = 40 in
        // the second row, 80 below the top.
        star->setPosition({static_cast<float>(i % inARow) * starSide,
                           room.height - static_cast<float>(i / inARow + 1) * starSide});
        // Tags start at 1, and `star` looks them up by that number.
        starHolder_->addChild(star, 0, i + 1);
    }
}

MallStarItem* MallPeopleController::star(int number) const {
    return starHolder_ ? dynamic_cast<MallStarItem*>(starHolder_->childByTag(number)) : nullptr;
}

void MallPeopleController::heartArrived(engine::Object*) {
    // Lights the first star still off, so the row fills in order whichever heart arrives. The loop
    // ends at the first number without a star.
    for (int number = 1; MallStarItem* const next = star(number); ++number) {
        if (!next->getIsOn()) return next->turn(true);
    }
}

int MallPeopleController::getSatisfiedCustomerNum() const {
    // Counts those who have already left too, since they stay in the list until the service ends.
    return static_cast<int>(std::ranges::count_if(customers_, &MallCustomerItem::isSatisfied));
}

Point MallPeopleController::getHeartEffectEndPosition() {
    // With three satisfied so far, the third star is the aim. Counting customers instead of lit
    // stars gives hearts still in the air different stars.
    const MallStarItem* const next = star(getSatisfiedCustomerNum());
    return next ? next->parent()->toWorld(next->position() + Point{starSide / 2, 0}) : Point{};
}
