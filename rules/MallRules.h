#pragma once

#include <span>
#include <vector>

#include "data/tables/Malls.records.h"
#include "engine/core/Geometry.h"

// What the game and its server have to judge alike, so that a service ends as the player has watched it: which
// tiles a thing covers, to which a shelf sells, how customers walk, and who buys what on the way.
namespace mall {

using engine::Point;

// Where things and people look to: towards the lower left, the lower right, the upper left, the upper right.
enum Direction { TO_Y = 0, TO_X = 1, FROM_X = 2, FROM_Y = 3 };

enum ItemClass { SHELF = 1, CHECKOUT = 2, DECORATION = 3, SKIN = 4 };
enum DecorationClass { ON_WALL = 9, ON_FLOOR = 10 };

constexpr int checkoutId = 641001, clerkId = 671001;

// --- Things. The place of one is the tile with the largest x and y among those that it covers.

struct Place {
    Point tile;
    int direction = TO_Y;
    int width = 1, depth = 1;  // as the thing stands; see `placed`
};
// The tiles that a thing covers when it stands on `tile`. Turned sideways it is as deep as it was wide, except for
// the till.
Place placed(const tagMallItem_Client& item, Point tile, int direction);

bool sellsTo(const Place& shelf, Point tile);       // customers on that tile can buy from it
bool standsBeside(const Place& shelf, Point tile);  // the tile touches any side of it

struct ShelfLimits {
    int supply = 0;    // the most goods that it sells to one customer
    int capacity = 0;  // goods that it holds
};
// Either argument may be null.
ShelfLimits shelfLimits(const tagMallItemLevel_Client* level, const tagMallItem_Client* skin);

// --- Customers.

constexpr int ticksBetweenCustomers = 6;  // a tick is 0.1 s
constexpr int ticksToBuy = 3;
constexpr float walkingSpeed = 15;  // points a tick

int directionBetween(Point from, Point to);  // between two tiles
// Moves a person one tick towards a point of the world. True when he has arrived.
bool walk(Point& position, Point target, int direction, float speed);

// How many goods a shelf sells to a customer, by the kinds and the number that he wants.
int sold(int shelfType, int goods, int supply, std::span<const int32_t> wanted, int demand);

struct Shelf {
    Place place;
    int type = 0;  // the kind of its goods
    int goods = 0;
    int supply = 0;
};
struct Customer {
    std::vector<int32_t> wanted;
    int demand = 0;
};
// The whole service: lets the customers in one after the other, along `path` to the wait tile and then out. Takes
// from the shelves what they sell, and leaves with each customer what he didn't get.
void serve(std::span<const Point> path, Point exit, std::span<Shelf> shelves, std::span<Customer> customers);

}  // namespace mall
