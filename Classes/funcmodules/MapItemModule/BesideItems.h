#pragma once

#include <algorithm>
#include <functional>
#include <tuple>
#include <utility>
#include <vector>

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/layer/SceneLayer.h"
#include "Classes/funcmodules/MapItemModule/BesideTown.h"
#include "Classes/funcmodules/MapItemModule/MapItem.h"
#include "Classes/funcmodules/MapItemModule/image/BesideItemImage.h"

// All things of one kind beside the land. `statusOf` gives an item's status.
template <class Item, auto statusOf>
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

protected:
    // Counts one second of an item's construction or earning. Returns false if neither is going on.
    virtual bool countDown(Item&) { return false; }
    bool countDown() override {
        return std::ranges::count_if(items_, [this](auto& item) { return this->countDown(*item); }) > 0;
    }

    // The player may be reading a tip over one of them. It stays if nothing has changed there.
    void renew() override {
        const auto stateOf = [](const auto& item) {
            return std::tuple(item->getUID(), std::invoke(statusOf, *item), item->getItemImage()->position());
        };
        const auto read = std::ranges::find_if(items_, [](const auto& item) { return imageOf(*item).hasTip(); });
        if (read == items_.end()) return build();
        const auto state = stateOf(*read);
        BesideItemImage::handTipTo(nullptr);
        build();
        const auto same = std::ranges::find(items_, state, stateOf);
        same == items_.end() ? BesideItemImage::closeTip() : BesideItemImage::handTipTo(&imageOf(**same));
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
    static BesideItemImage& imageOf(const Item& item) {
        return static_cast<BesideItemImage&>(*item.getItemImage());
    }

    bool isShown_ = true;
};
