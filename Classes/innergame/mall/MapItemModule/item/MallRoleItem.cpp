/*
 * Moves and animates the people of the mall: customers, bosses and the clerk. In each tick a
 * controller either walks a person one step or counts down his pause, whose end calls the virtual
 * `resume`. For a customer that call goes on to the next shelf in his queue, so `pause` and
 * `resume` together form the shopping loop, which ends when his demand is met or the queue is
 * empty. `setData` has to come before walking or buying, since it places the picture on its tile.
 */
#include "Classes/innergame/mall/MapItemModule/item/MallRoleItem.h"

#include "Classes/framework/SoundManager.h"
#include "Classes/innergame/mall/MapModule/MallMapMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/MallConfigData.h"
#include "data/tables/MallCustomerConfigData.h"

using engine::Point;

namespace {

void play(std::string_view sound) {
    SoundManager::GetInstance()->PlayEffect(sound);
}

}  // namespace

bool MallRoleItem::init(MallRoleItemImage* image) {
    image_ = image;
    return image;
}

MallRoleItem::~MallRoleItem() {
    // Without a picture `init` has failed, and there is nothing to finalize.
    if (image_) image_->finalize();
}

void MallRoleItem::setData(int seq, int id, Point tile, int direction) {
    seq_ = static_cast<uint16_t>(seq);
    id_ = id;
    direction_ = direction;
    image_->setTilePos(tile);
    image_->setTileSize({1, 1});
    image_->setDirection(direction);
}

void MallRoleItem::dress(int pictureId, int scale) {
    image_->setResID(pictureId);
    image_->setResScale(scale);
    image_->updateMainImg(true);
}

// Doesn't redraw. Callers follow it with `updateMainImg`, either directly as `walk` does or
// through `setRoleAction`.
void MallRoleItem::face(int direction) {
    direction_ = direction;
    image_->setDirection(direction);
}

void MallRoleItem::setRoleAction(MALL_ROLE_ACTION action) {
    image_->setAction(action);
    image_->updateMainImg(true);
}

void MallRoleItem::start() {
    isActive_ = true;
    pathIndex_ = 0;
    image_->setAction(MALL_ROLE_WALK);
}

void MallRoleItem::stop() {
    isActive_ = false;
    setRoleAction(MALL_ROLE_STAND);
}

bool MallRoleItem::walk(Point to) {
    return walk(image_->getTilePos(), to);
}

// One tick's step. `from` only gives the direction; the step itself starts at the picture's
// present place, which usually lies between two tiles. On arrival the tile is set to `to` itself,
// not converted back from the world position.
bool MallRoleItem::walk(Point from, Point to) {
    const int direction = mall::directionBetween(from, to);
    if (direction != direction_) {
        face(direction);
        image_->updateMainImg(true);
    }
    MallMapMgr* const map = mallMap();
    Point place = image_->place();
    const bool hasArrived = mall::walk(place, map->ConvertTileToWorld(to), direction, speed_);
    image_->glideTo(place);
    image_->setTilePos(hasArrived ? to : map->ConvertWorldToTile(place));
    return hasArrived;
}

void MallRoleItem::updatePause() {
    // The test for a running pause comes first, so `resume` is called once, in the tick where the
    // count drops from 1 to 0.
    if (pause_ > 0 && --pause_ == 0) resume();
}

// --- Customers.

bool MallCustomerItem::init() {
    return init(MallCustomerItemImage::create(this));
}

void MallCustomerItem::setData(int seq, int customerId, Point tile, int direction, int demand) {
    MallRoleItem::setData(seq, customerId, tile, direction);
    const auto* customer = config<MallCustomerConfigData>().GetCustomerCfgByID(customerId);
    // Without a row his demand stays 0: he counts as satisfied and buys nothing.
    if (!customer) return;
    dress(customer->dwPicID, customer->iScale);
    wants({customer->aiGoodsType, customer->bGoodsTypeNum}, demand);
}

void MallCustomerItem::wants(std::span<const int32_t> goodsTypes, int demand) {
    goodsTypes_.assign(goodsTypes.begin(), goodsTypes.end());
    demandLeft_ = demand;
    customerImage()->setData(goodsTypes_, demand);
}

void MallCustomerItem::buyGoodsOnShelf(const std::vector<MallShelfItem*>& shelves) {
    shelves_.assign(shelves.begin(), shelves.end());
    pause(ticksToBuy_);
}

// Shelves that sell him nothing are skipped without a pause. With a demand of 5, a first shelf
// selling 2 leaves 3 and he pauses; `resume` calls this again, and a second shelf selling 3 leaves
// 0. The next `resume` then finds him satisfied and he walks on.
void MallCustomerItem::pause(int ticks) {
    while (!isSatisfied() && !shelves_.empty()) {
        const engine::Ref<MallShelfItem> shelf = shelves_.front().get();
        shelves_.pop_front();
        // A shelf that has gone leaves his demand as it was, so the `continue` below also guards
        // the uses of `shelf` after it.
        const int left = shelf ? shelf->buyGoods(goodsTypes_, demandLeft_) : demandLeft_;
        if (left == demandLeft_) continue;
        demandLeft_ = left;
        face(mall::FROM_Y - shelf->getCurDirection());  // he looks at the shelf
        setRoleAction(MALL_ROLE_TAKE);
        customerImage()->setDemandValue(shelf->getCurGoods(), left);
        play("sound/Shopping.mp3");
        if (isSatisfied()) {
            setSpeed(mall::walkingSpeed);
            ticksToBuy_ = mall::ticksToBuy;
        }
        return MallRoleItem::pause(ticks);
    }
}

void MallCustomerItem::resume() {
    // The old pause is cleared first, because the call below may start a new one at the next
    // shelf.
    MallRoleItem::resume();
    setRoleAction(MALL_ROLE_WALK);
    pause(ticksToBuy_);
}

void MallCustomerItem::checkout() {
    play("sound/MoneyDelete.mp3");
    face(mall::FROM_Y);
    setRoleAction(MALL_ROLE_PAY);
    // The base method is called directly, since his own `pause` would go shopping instead.
    MallRoleItem::pause(ticksToBuy_);
}

void MallCustomerItem::showAngry() {
    if (isSatisfied()) return;
    setRoleAction(MALL_ROLE_THROW);
    play("sound/Unhappy.mp3");
    MallRoleItem::pause(ticksToBuy_);
}

void MallCustomerItem::stop() {
    MallRoleItem::stop();
    getImage()->setVisible(false);
}

bool MallBossItem::init() {
    return MallCustomerItem::init(MallBossItemImage::create(this));
}

void MallBossItem::setData(int seq, int bossId, Point tile, int direction, int demand, int level) {
    // Skips the customer's `setData`, which would look the boss up among the customers.
    MallRoleItem::setData(seq, bossId, tile, direction);
    const auto& rows = config<MallConfigData>();
    const auto* boss = rows.GetMallBossCfg(bossId);
    const auto* wishes = rows.GetMallBossLevelCfg(bossId, level);
    if (!boss || !wishes) return;
    dress(boss->dwPicID, boss->iScale);
    wants({wishes->aiGoodsType, wishes->bGoodsTypeNum}, demand);
}

// --- Behind the till.

bool MallStaffItem::init() {
    return MallRoleItem::init(MallStaffItemImage::create(this));
}

void MallStaffItem::setData(int seq, int customerId, Point tile, int direction) {
    MallRoleItem::setData(seq, customerId, tile, direction);
    if (const auto* person = config<MallCustomerConfigData>().GetCustomerCfgByID(customerId))
        dress(person->dwPicID, person->iScale);
}

void MallStaffItem::collectMoney() {
    pause(9);
}

void MallStaffItem::pause(int ticks) {
    // Sets the count anew, so a customer who pays while the clerk is still busy restarts it.
    MallRoleItem::pause(ticks);
    setRoleAction(MALL_ROLE_MAKE_MONEY);
}

void MallStaffItem::resume() {
    MallRoleItem::resume();
    setRoleAction(MALL_ROLE_STAND);
}
