#pragma once

#include <cmath>
#include <vector>

#include "engine/core/Node.h"

// The items of an isometric map, back to front. An item's place in this list becomes its z.
template <class Item>
class ItemOrder {
public:
    static constexpr int inHand = 1 << 20;

    const std::vector<Item*>& items() const { return items_; }
    bool contains(const Item* item) const { return std::find(items_.begin(), items_.end(), item) != items_.end(); }
    void clear() { items_.clear(); }
    void remove(Item* item) { std::erase(items_, item); }

    // Puts the item before the first one that stands in front of it, or, when it is selected, on top of all.
    void add(Item* item) { insert(item, item->getSelected()); }
    void refresh(Item* item) {
        remove(item);
        insert(item, false);
    }
    void setTop(Item* item) {
        remove(item);
        items_.push_back(item);
    }
    // The selected item, which the player holds, is drawn above everything, even above the marks on its tiles.
    void applyZ() const {
        for (size_t i = 0; i < items_.size(); ++i) {
            items_[i]->setZ(items_[i]->getSelected() ? inHand : static_cast<int>(i));
        }
    }
    // The front-most item at a point of the layer.
    Item* at(engine::Point point) const {
        for (size_t i = items_.size(); i-- > 0;) {
            if (items_[i]->parent() && items_[i]->isInImage(point)) return items_[i];
        }
        return nullptr;
    }

    // 1: `a` is in front of `b`; -1: behind; 0: undecided.
    static int _compareItemZ(Item* a, Item* b);

private:
    void insert(Item* item, bool onTop) {
        auto place = items_.end();
        if (!onTop) {
            place = std::find_if(items_.begin(), items_.end(),
                                 [item](Item* other) { return _compareItemZ(other, item) == 1; });
        }
        items_.insert(place, item);
    }
    static int sign(int value) { return (value > 0) - (value < 0); }
    // How many free tiles lie between two spans; 0 when they touch or overlap.
    static int _getTileSpace(int p, int lengthP, int q, int lengthQ) {
        const int distance = std::abs(p - q);
        const int length = q < p ? lengthQ : lengthP;
        return distance > length ? distance - length : 0;
    }

    std::vector<Item*> items_;
};

template <class Item>
int ItemOrder<Item>::_compareItemZ(Item* a, Item* b) {
    if (!a) return b ? -1 : 0;
    if (a->getSelected() || !b) return 1;
    if (b->getSelected()) return -1;
    if (a->getLayerOrder() != b->getLayerOrder()) return a->getLayerOrder() > b->getLayerOrder() ? 1 : -1;

    const engine::Point posA = a->getTilePos(), posB = b->getTilePos();
    const engine::Size sizeA = a->getTileSize(), sizeB = b->getTileSize();
    const int ax = static_cast<int>(posA.x - sizeA.width * 0.5f),
              ay = static_cast<int>(posA.y - sizeA.height * 0.5f);
    const int bx = static_cast<int>(posB.x - sizeB.width * 0.5f),
              by = static_cast<int>(posB.y - sizeB.height * 0.5f);
    const int inX = sign(ax - bx), inY = sign(ay - by);
    if (inX == inY) return inX;

    // One item is further right, the other further down. The direction in which they are further apart decides.
    const int gapX = _getTileSpace(static_cast<int>(posA.x - sizeA.width), static_cast<int>(sizeA.width - 1),
                                   static_cast<int>(posB.x - sizeB.width), static_cast<int>(sizeB.width - 1));
    const int gapY = _getTileSpace(static_cast<int>(-posA.y), static_cast<int>(sizeA.height - 1),
                                   static_cast<int>(-posB.y), static_cast<int>(sizeB.height - 1));
    if (gapX != gapY) return gapX > gapY ? inX : inY;
    return std::abs(ax - bx) > std::abs(ay - by) ? inX : inY;
}
