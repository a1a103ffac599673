#include "rules/MallRules.h"

#include <algorithm>

#include "Classes/innergame/mall/MapModule/MallMapData.h"

namespace mall {

namespace {

// Where a point lies along one side of a thing: whether it is one of `length` tiles that end at `last`.
bool isAlong(float place, float last, int length) {
    return place <= last && place > last - static_cast<float>(length);
}

}  // namespace

// --- Things.

Place placed(const tagMallItem_Client& item, Point tile, int direction) {
    const bool isTurned = item.bType != CHECKOUT && (direction == TO_X || direction == FROM_X);
    const int width = item.dwWidth, depth = item.dwDepth;
    return {tile, direction, isTurned ? depth : width, isTurned ? width : depth};
}

bool sellsTo(const Place& shelf, Point tile) {
    const Point end = shelf.tile;
    const bool isInFront = isAlong(tile.x, end.x, shelf.width), isAside = isAlong(tile.y, end.y, shelf.depth);
    switch (shelf.direction) {
        case TO_Y:
            return isInFront && tile.y == end.y + 1;
        case TO_X:
            return isAside && tile.x == end.x + 1;
        case FROM_X:
            return isAside && tile.x == end.x - static_cast<float>(shelf.width);
        case FROM_Y:
            return isInFront && tile.y == end.y - static_cast<float>(shelf.depth);
        default:
            return false;
    }
}

// On each of the four sides as many tiles count as the shelf is wide, however deep it is.
bool standsBeside(const Place& shelf, Point tile) {
    const Point end = shelf.tile;
    if (isAlong(tile.x, end.x, shelf.width))
        return tile.y == end.y + 1 || tile.y == end.y - static_cast<float>(shelf.depth);
    return isAlong(tile.y, end.y, shelf.width) &&
           (tile.x == end.x + 1 || tile.x == end.x - static_cast<float>(shelf.width));
}

ShelfLimits shelfLimits(const tagMallItemLevel_Client* level, const tagMallItem_Client* skin) {
    ShelfLimits limits;
    if (level) limits = {level->dwSupply, level->dwCapacity};
    if (skin) limits = {limits.supply + skin->dwSupplyBonus, limits.capacity + skin->dwCapacityBonus};
    return limits;
}

// --- Customers.

int directionBetween(Point from, Point to) {
    if (from.x != to.x) return from.x > to.x ? FROM_X : TO_X;
    return from.y > to.y ? FROM_Y : TO_Y;
}

bool walk(Point& position, Point target, int direction, float speed) {
    const Point way = target - position;
    // A person moves in one of four directions only, so his target may lie beside his line. Once the next step
    // would lead away from it, he has arrived.
    const Point step{direction == TO_X || direction == FROM_Y ? speed : -speed,
                     direction == FROM_X || direction == FROM_Y ? speed / 2 : -speed / 2};
    const bool isNear = way.x * way.x + way.y * way.y <= 1.25f * speed * speed;
    if (isNear || way.x * step.x + way.y * step.y <= 0) {
        position = target;
        return true;
    }
    position += step;
    return false;
}

int sold(int shelfType, int goods, int supply, std::span<const int32_t> wanted, int demand) {
    return std::ranges::count(wanted, shelfType) ? std::max(0, std::min({demand, goods, supply})) : 0;
}

namespace {

struct Visitor {
    Customer* customer = nullptr;
    Point position;
    size_t reached = 0;  // how many tiles of his way lie behind him
    int pause = 0;
    std::vector<Shelf*> shelves;  // those that sell to the tile where he stands
    bool hasLeft = false;

    // Buys from the first shelf that sells what he wants, then pauses. After the
    // pause the next shelf has its turn.
    void buy() {
        while (customer->demand > 0 && !shelves.empty()) {
            Shelf& shelf = *shelves.front();
            shelves.erase(shelves.begin());
            const int goods = sold(shelf.type, shelf.goods, shelf.supply, customer->wanted, customer->demand);
            shelf.goods -= goods;
            customer->demand -= goods;
            pause = goods ? ticksToBuy : 0;
            if (goods) return;
        }
    }
};

}  // namespace

void serve(std::span<const Point> path, Point exit, std::span<Shelf> shelves, std::span<Customer> customers) {
    if (path.empty()) return;
    const MallMapData map;  // converts tiles into points of the world
    std::vector<Point> way{path.front()};
    way.insert(way.end(), path.begin(), path.end());
    way.push_back(exit);
    const Point wait = path.back();

    std::vector<Visitor> visitors;
    for (size_t tick = 0, left = 0; left < customers.size(); ++tick) {
        if (tick % ticksBetweenCustomers == 0 && visitors.size() < customers.size())
            visitors.push_back({&customers[visitors.size()], map.ConvertTileToWorld(way.front())});
        for (Visitor& visitor : visitors) {
            if (visitor.hasLeft) continue;
            if (visitor.pause) {
                if (--visitor.pause == 0) visitor.buy();
                continue;
            }
            if (visitor.reached + 1 == way.size()) {
                visitor.hasLeft = true;
                ++left;
                continue;
            }
            const Point from = way[visitor.reached], to = way[visitor.reached + 1];
            if (!walk(visitor.position, map.ConvertTileToWorld(to), directionBetween(from, to), walkingSpeed))
                continue;
            ++visitor.reached;
            if (to == wait) {
                visitor.pause = ticksToBuy;  // he pays at the till
                visitor.shelves.clear();
            } else if (to != exit) {
                visitor.shelves.clear();
                for (Shelf& shelf : shelves) {
                    if (sellsTo(shelf.place, to)) visitor.shelves.push_back(&shelf);
                }
                visitor.buy();
            }
        }
    }
}

}  // namespace mall
