/*
 * Builds the paths of item pictures, and scales and centres pictures in their holders. A path
 * function either puts the id straight into a file name or first finds a table row that tells the
 * picture's number or name. Without the item's row the result is `defaultPicture`, except for
 * skins, which fall back on the id. Only the map item and decoration paths ask whether a file
 * exists; the others may name one that does not. `SetScaleByHolder` and `setWishIconPathByID`
 * leave the layout to `fitInto`.
 */
#include <algorithm>

#include "Classes/framework/util/FormatString.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/middle/headMgr/HeadMgr.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/BuildingConfigData.h"
#include "data/tables/ChatConfigData.h"
#include "data/tables/ChipConfigData.h"
#include "data/tables/MallConfigData.h"
#include "data/tables/MaterialConfigData.h"
#include "data/tables/MedalConfigData.h"
#include "data/tables/PlaneConfigData.h"
#include "data/tables/SailConfigData.h"
#include "engine/device/Files.h"
#include "engine/draw/Sprite.h"

using namespace PelkoProtocol;

namespace {

// The table row with the pictures that shop and bag show of a mall's thing.
const tagMallItemResource_Client* shownInShop(int id, int level = 1) {
    // Decorations and skins pass no level and so read the row of level 1; only shelves ask for
    // another.
    return config<MallConfigData>().GetItemResConfigByKey(id, 0, level);
}

}  // namespace

std::string PelkoUtil::getAttributeIconPath(int id) {
    return FormatString64("icon/%d.png", {id});
}
std::string PelkoUtil::getPropsIconPath(int id) {
    const auto* material = config<MaterialConfigData>().getMaterialConfigByID(id);
    // Here szIcon is the whole file name with its ending, whereas chips, medals and goods get
    // ".png" added.
    return material ? FormatString64("icon/%s", {material->szIcon}) : defaultPicture;
}
// The first matching case wins, so the order matters: animated buildings and fruit trees, then
// crops, then low levels, then miracles, then the rest. An ordinary building whose dwResID is 7
// gives building/7_0.png at level 1 and building/7_0_3.png at level 3.
std::string PelkoUtil::getMapItemIconPath(int id, int level) {
    const auto& buildings = config<BuildingConfigData>();
    const auto* building = buildings.getBuildingConfigByID(id);
    if (!building) return defaultPicture;
    const int picture = building->dwResID;
    const auto* resource = buildings.getBuildingResourceByKey(picture, 0, 1);
    // A building that has an animation but also a dwAniRes other than 0 does not count here and
    // goes on to the cases below.
    const bool isAnimated = resource && resource->bHasAni && resource->dwAniRes == 0;
    if (isAnimated || building->bMainClass == BUILDING_FRUIT_TREE) {
        const std::string grown = FormatString128("building/%d_shop_%d.png", {picture, level});
        // Pictures of higher levels are optional: for picture 7 at level 3, 7_shop_3.png is taken
        // if it exists, else 7_shop.png. Level 1 goes straight to the latter.
        if (level > 1 && engine::Files::get().exists(grown)) return grown;
        return FormatString128("building/%d_shop.png", {picture});
    }
    // Stands before the test of the level, since a crop has the same picture at every level.
    if (building->bMainClass == BUILDING_CROP) return FormatString128("building/%d_3.png", {picture});
    if (level <= 1) return FormatString128("building/%d_0.png", {picture});
    const auto* upgrade = buildings.getBuildingUpgradeByKey(id, level);
    // An upgrade of a miracle may bring a picture number of its own, which then takes no level in
    // its name. If the row is missing or the number is 0, the usual path with the level follows.
    if (building->bMainClass == BUILDING_MIRACLE && upgrade && upgrade->dwMansionRes) {
        return FormatString128("building/%d_0.png", {upgrade->dwMansionRes});
    }
    return FormatString128("building/%d_0_%d.png", {picture, level});
}
std::string PelkoUtil::getNPCIconPath(int id) {
    return FormatString64("Npc/%d_ui.png", {id});
}
std::string PelkoUtil::getCarIconPath(int id) {
    return FormatString64("cars/%d.png", {id});
}
std::string PelkoUtil::getDropIconPath(int id) {
    return FormatString64("icon/%d.png", {id});
}
std::string PelkoUtil::getAvatarIconPath(int id) {
    return FormatString64("Npc/%d_%d_ui.png", {id, player()->getGender()});
}
std::string PelkoUtil::getBackgroundIconPath(int id) {
    return FormatString64("icon/%d_bg.png", {id});
}
std::string PelkoUtil::getShipIconPath(int id) {
    const auto* ship = config<SailConfigData>().getSailUpStageInfoByID(id);
    return ship ? FormatString64("ship/%d.png", {ship->iPicID}) : defaultPicture;
}
std::string PelkoUtil::getShipPartIconPath(int id) {
    return FormatString64("ship/%d.png", {id});
}
std::string PelkoUtil::getChipIconPath(int id) {
    const auto* chip = config<ChipConfigData>().GetConfigById(id);
    return chip ? FormatString64("icon/%s.png", {chip->szIcon}) : defaultPicture;
}
std::string PelkoUtil::getMedalIconPath(int id) {
    const auto* medal = config<MedalConfigData>().getMedalCfgByID(id);
    return medal ? FormatString64("questIcon/%s.png", {medal->szIcon}) : defaultPicture;
}
std::string PelkoUtil::getGoodsIconPath(int id) {
    const auto* goods = config<MallConfigData>().GetGoodsConfigByID(id);
    return goods ? FormatString128("mall/icon/%s.png", {goods->szIcon}) : defaultPicture;
}
std::string PelkoUtil::getDecorationIconPath(int id) {
    const auto* resource = shownInShop(id);
    // The item's own row only has to exist; the picture's number comes from the resource row.
    if (!resource || !config<MallConfigData>().GetItemConfigByID(id)) return defaultPicture;
    const std::string path = FormatString128("mall/building/decoration/%d_shop.png", {resource->dwIconID});
    // The "_shop" picture is preferred, and the plain one stands in for it without a further
    // check.
    if (engine::Files::get().exists(path)) return path;
    return FormatString128("mall/building/decoration/%d.png", {resource->dwIconID});
}
std::string PelkoUtil::getSkinIconPath(int id) {
    const auto* resource = shownInShop(id);
    // Without a row the name is made from the id with "01" behind it: 42 gives 4201_shop.png.
    if (!resource) return FormatString128("mall/building/shelf/%d01_shop.png", {id});
    return FormatString128("mall/building/shelf/%d_shop.png", {resource->dwIconID});
}
std::string PelkoUtil::GetShelfIconPathByLevel(int id, int level) {
    const auto* resource = shownInShop(id, level);
    return resource ? FormatString128("mall/building/shelf/%d_shop.png", {resource->dwIconID}) : defaultPicture;
}
std::string PelkoUtil::getPlaneIconPath(int id) {
    const auto& planes = config<PlaneConfigData>();
    const auto* plane = planes.getQualityCfgByID(id);
    // The quality row leads to the model, and the model to the picture. A gap at either step gives
    // the default.
    const auto* model = plane ? planes.getPlaneResCfgByID(plane->dwResID) : nullptr;
    return model ? FormatString128("planes/%d_shop.png", {model->dwPicID}) : defaultPicture;
}
std::string PelkoUtil::getPlanePartIconPath(int id) {
    return FormatString128("planes/%d.png", {id});
}
std::string PelkoUtil::getPlaneDrawingIconPath(int id) {
    return FormatString128("planes/%d_shop.png", {id});
}
std::string PelkoUtil::getGarageSkinIconPath(int id) {
    return FormatString128("icon/garageskin_%d.png", {id});
}
// The same file that `GetMansionSpritePath` names for direction 0 and this skin: 3 gives
// building/510001_0_3.png.
std::string PelkoUtil::GetMansionIconPath(int id) {
    return FormatString128("building/510001_0_%d.png", {id});
}
std::string PelkoUtil::getBubbleIconPath(int id) {
    const auto* bubble = config<ChatConfigData>().getBubbleCfgByID(id);
    return bubble ? FormatString64("icon/%d_shop.png", {bubble->dwIconID}) : defaultPicture;
}
std::string PelkoUtil::getFriendChatBubbleIconPath(int id) {
    const auto* bubble = config<ChatConfigData>().getFriendBubbleCfgByID(id);
    return bubble ? FormatString64("icon/%d_shop.png", {bubble->dwIconID}) : defaultPicture;
}
std::string PelkoUtil::getBubblePropIconPath(int id) {
    const auto* prop = config<ChatConfigData>().getBubblePropCfgByID(id);
    return prop ? FormatString64("icon/%d.png", {prop->dwID}) : defaultPicture;
}
std::string PelkoUtil::getAirFlightSkinIconPath(int id) {
    return FormatString128("planes/%d_shop.png", {id});
}

void PelkoUtil::SetMansionSpriteWithSkin(engine::Sprite* sprite, int level, int skin) {
    if (sprite) sprite->setPicture(GetMansionSpritePath(level, 0, skin));
}

float PelkoUtil::getBuildingImgScale(int id, int level) {
    const auto& buildings = config<BuildingConfigData>();
    const auto* building = buildings.getBuildingConfigByID(id);
    if (!building || building->bMainClass == BUILDING_CROP) return 1;
    const auto* resource = buildings.getBuildingResourceByKey(id, 0, 1);
    if (resource && resource->bHasAni) return 1;
    // iScale is in percent, so 85 gives 0.85; the cast comes before the division to keep the
    // fraction. Level 1 reads it from the building's row, every other level from the row of its
    // upgrade.
    if (level == 1) return static_cast<float>(building->iScale) / 100;
    const auto* upgrade = buildings.getBuildingUpgradeByKey(id, level);
    return upgrade ? static_cast<float>(upgrade->iScale) / 100 : 1;
}

float PelkoUtil::getShopBuildingIconScale(const tagBuilding_Client* building) {
    constexpr float unlimited = 100;
    // Only the number of tiles counts, not the shape: 2 by 3 tiles make 6 and allow a scale of 2,
    // while 3 by 3 make 9 and get 100, which in practice is no limit. A null building counts as 0
    // tiles and is unlimited too.
    switch (building ? building->bWidth * building->bHeight : 0) {
        case 1:
            return 2.5f;
        case 2:
        case 3:
        case 4:
        case 6:
            return 2;
        default:
            return unlimited;
    }
}

void PelkoUtil::fitInto(engine::Node* picture, engine::Size room, float maximum) {
    const engine::Size size = picture->contentSize();
    const bool hasSize = size.width > 0 && size.height > 0;
    // The smaller ratio keeps the whole picture inside: 200 by 100 in a room of 100 by 100 gives
    // 0.5 and 1, so it is drawn at 0.5 as 100 by 50. A picture without a size would divide by zero
    // and starts from 1 instead.
    const float scale = hasSize ? std::min(room.width / size.width, room.height / size.height) : 1;
    picture->setAnchor({0.5f, 0.5f});
    picture->setPosition({room.width / 2, room.height / 2});
    picture->setScale(std::min(scale, maximum));
}

void PelkoUtil::SetScaleByHolder(engine::Sprite* sprite, engine::Node* holder) {
    if (sprite && holder) fitInto(sprite, holder->contentSize(), 1);
}

void PelkoUtil::setWishIconPathByID(int id, uint64_t playerId, engine::Sprite* sprite) {
    if (!sprite) return;
    // HeadMgr takes over for avatars, and nothing is fitted here.
    if (GetItemTypeByID(id) == ITEM_AVATAR) return HeadMgr::getInstance()->setPlayerAvatar(playerId, sprite, id);
    const engine::Node* parent = sprite->parent();
    // The picture is set even without a parent; only the fitting needs one, and it is left out
    // when the picture could not be set.
    if (sprite->setPicture(GetIconPathByID(id)) && parent) fitInto(sprite, parent->contentSize());
}
