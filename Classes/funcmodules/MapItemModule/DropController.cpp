/*
 * Turns gains into flying icons. Most overloads work out for each icon its start, landing point,
 * target and amount, and hand the list to the last dropItems, which makes the DropItems and puts
 * them on the drop layer. Start and landing point lie on the map, while getDestPos gives a place
 * on the screen that depends on the current scene; DropItem converts it when the icon takes off.
 */
#include "Classes/funcmodules/MapItemModule/DropController.h"

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/funcmodules/FriendsModule/FriendUI.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/MainUIModule/MainUI.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/MapItemModule/DropItem.h"
#include "Classes/funcmodules/MapItemModule/MapItem.h"
#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"
#include "Classes/funcmodules/MapItemModule/mapEffect/MapEffectImages.h"
#include "data/player/DataManager.h"
#include "data/player/DataUtils.h"
#include "data/tables/BuildingConfigData.h"
#include "engine/core/Singleton.h"
#include "engine/device/Clock.h"

using engine::Point;
using PelkoProtocol::Item;

namespace {

constexpr float slotWidth = 100;

// Where the first icon lands when `count` of them fall in a row.
Point rowBelow(Point point, int count) {
    // Half the row's width is taken off so that it is centred: with 3 icons the first lands 100 to
    // the left, the others at 0 and 100 to the right.
    return point - Point{static_cast<float>(count - 1) * slotWidth / 2, 10};
}

Point slot(Point first, size_t index) {
    return first + Point{static_cast<float>(index) * slotWidth, 0};
}

bool isAmount(int itemId) {
    // The ids from gold to experience must stay one unbroken range of amounts, or things would be
    // taken for money.
    return itemId >= BASEINFO_TYPE_GOLD && itemId <= BASEINFO_TYPE_EXP;
}

// Money and experience are shown by one icon, whatever the amount. Hearts and things get several icons.
bool isMoney(int itemId) {
    return isAmount(itemId) && itemId != BASEINFO_TYPE_HEART;
}
// How many pieces one icon stands for, so that there are never more than 20 icons.
int unitsAnIcon(int itemId, int count) {
    constexpr int mostIcons = 20;
    // Rounds up: 20 pieces need 1 an icon, 21 need 2 and make 11 icons.
    const int least = (std::max(count, 1) - 1) / mostIcons + 1;
    if (itemId != BASEINFO_TYPE_HEART || count < 21) return least;
    // 45 hearts fly as 9 icons of 5, and 60 as 6 icons of 10. From 201 on, `least` takes over to
    // keep the limit.
    return std::max(least, count > 50 ? 10 : 5);
}

}  // namespace

DropController* DropController::getInstance() {
    return singleton<DropController>();
}

Point DropController::getDestPos(int itemId) {
    GuildMgr* const guild = guilds();
    if (guild->isInGuildScene()) {
        // Experience gets no button of its own in the guild scene, so it flies to the button back
        // home, as do things without a place there.
        const bool hasButton =
            itemId != BASEINFO_TYPE_EXP && (DataUtils::isSpecItemID(itemId) || itemId == BASEINFO_TYPE_CHARM);
        return hasButton ? guild->GetMoneyUIBtnPosByType(itemId) : guild->GetBackHomeBtnPos();
    }
    // On a visit the kind of gain makes no difference; each flies to the home button.
    if (!isAtHome()) return FriendsMgr::GetInstance()->GetFriendUI()->getHomeBtnPos();
    MainUI* const hud = MainUIMgr::getUI();
    return hud ? hud->placeOfGain(itemId) : Point{};
}

// --- What to drop.

void DropController::dropItems(MapItem* item, int multiplier) {
    const auto* const building = item->getConfig();
    if (!building || !item->getItemImage()) return;
    const Point start = item->getItemImage()->position();
    const Point first = rowBelow(start, building->bOutputNum);
    std::vector<DropItemData> drops;
    for (int i = 0; i < building->bOutputNum; ++i) {
        const auto [id, count] = building->astOutput[i];
        // An amount takes one icon, which carries the table's count. Things are split: 9 with a
        // multiplier of 5 are 45 pieces, 3 an icon, so 15 icons.
        const int pieces = isAmount(id) ? 1 : count * multiplier, units = unitsAnIcon(id, pieces);
        for (int left = pieces; left > 0; left -= units) {
            drops.push_back({start, slot(first, drops.size()), getDestPos(id), id,
                             isAmount(id) ? count : std::min(left, units)});
        }
    }
    dropItems(drops, false);
}

void DropController::dropItems(MapItem* item, int attribute, int value) {
    if (item->getConfig() && isAmount(attribute)) dropBaseItems(item, attribute, value);
}

void DropController::dropBaseItems(BaseItem* item, int attribute, int value) {
    if (!item->getItemImage()) return;
    const Point start = item->getItemImage()->position();
    dropItems({{start, start - Point{50, 10}, getDestPos(attribute), attribute, value}}, false);
}

void DropController::dropItems(Point point, const std::vector<Item>& items) {
    const Point first = rowBelow(point, static_cast<int>(items.size()));
    std::vector<DropItemData> drops;
    for (auto& [id, count] : items) {
        drops.push_back({point, slot(first, drops.size()), getDestPos(id), id, count});
    }
    dropItems(drops, false);
}

void DropController::dropItems(Point point, const std::vector<Item>& items, bool flag) {
    const Point first = rowBelow(point, static_cast<int>(items.size()));
    const auto random = [](float most) { return most * static_cast<float>(engine::Random::share()); };
    std::vector<DropItemData> drops;
    const auto add = [&](Point middle, int id, int count) {
        drops.push_back({point, middle, getDestPos(id), id, count});
    };
    for (const Item& item : items) {
        if (isMoney(item.iItemID) || item.iItemID == BASEINFO_TYPE_CHARM) {
            add(slot(first, drops.size()), item.iItemID, item.iItemNumber);
            continue;
        }
        const int units = unitsAnIcon(item.iItemID, item.iItemNumber);
        for (int left = item.iItemNumber; left > 0; left -= units) {
            // Icons land by turns near the first two places of the row, and the random shift keeps
            // a heap from looking like one icon.
            const Point scattered = slot(first, drops.size() % 2) + Point{random(10), random(50)};
            add(scattered, item.iItemID, std::min(left, units));
        }
    }
    dropItems(drops, flag);
}

// --- Dropping it.

void DropController::dropItems(const std::vector<DropItemData>& drops, bool flag) {
    constexpr int mostInTheAir = 400;  // a damaged answer may name any number of things
    int index = 0;
    for (const DropItemData& drop : drops) {
        // Checked before each icon, since each adds a child. Clouds on this layer count too.
        if (layers()->getDropLayer()->childCount() >= mostInTheAir) return;
        DropItem* const icon = DropItem::create(drop.itemId, drop.count);
        if (!icon) continue;
        // `index` counts only icons that were made, so a failed one leaves no gap in the delays.
        // Money ignores the flag, and its bounces grow with its index.
        icon->drop(index++, drop.start, drop.middle, drop.destination, flag && !isMoney(drop.itemId));
        layers()->getDropLayer()->addChild(icon);
    }
}

void DropController::clearDropItems() {
    // Clouds lie on the same layer. They stay, since the player may leave the town only for a while.
    BaseLayer* const layer = layers()->getDropLayer();
    // Copied, since removeChild changes the list while the loop walks it.
    for (const auto& child : std::vector(layer->children())) {
        if (!dynamic_cast<MapEffectImage*>(child.get())) layer->removeChild(child);
    }
}
