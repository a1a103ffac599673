#pragma once

#include <algorithm>
#include <utility>
#include <vector>

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/layer/SceneLayer.h"
#include "Classes/funcmodules/MapItemModule/BesideTown.h"
#include "Classes/funcmodules/MapItemModule/DropController.h"
#include "Classes/funcmodules/MapItemModule/MapItem.h"
#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"

// All things of one kind beside the land.
template <class Item>
class BesideItems : public BesideTown {
public:
    const std::vector<engine::Ref<Item>>& items() const { return items_; }

    void showTopTips(bool show) override {
        for (auto& item : items_) item->showTopTips(show);
    }
    void setTopTipScale(float scale) override {
        for (auto& item : items_) item->setTopTipScale(scale);
    }
    void setShown(bool shown) override {
        isShown_ = shown;
        for (auto& item : items_) item->getItemImage()->setVisible(shown);
    }
    // What the player has earned at one of them jumps out of it. Its window calls this as it closes, since it
    // hides the map.
    void drop(uint32_t uid, int attribute, int value) const {
        const auto item = std::ranges::find(items_, uid, [](const auto& one) { return one->getUID(); });
        if (item != items_.end() && value > 0)
            DropController::getInstance()->dropBaseItems(*item, attribute, value);
    }

protected:
    // Counts one second of an item's construction or earning. Returns false if neither is going on.
    virtual bool countDown(Item&) { return false; }
    bool countDown() override {
        return std::ranges::count_if(items_, [this](auto& item) { return this->countDown(*item); }) > 0;
    }

    void clear() override {
        BesideTown::clear();
        for (auto& item : std::exchange(items_, {})) takeOff(*item);
    }
    static void takeOff(MapItem& item) {
        itemLayer()->removeItem(item.getItemImage(), false);
        item.passivate();
    }
    // Puts an item on the map, on the tile that it was given before.
    void putOnMap(MapItem& item) {
        item.getItemImage()->setVisible(isShown_);
        itemLayer()->addItem(item.getItemImage(), false);
    }

    std::vector<engine::Ref<Item>> items_;

private:
    bool isShown_ = true;
};
