#include "Classes/framework/util/PelkoUtil.h"

#include <algorithm>

#include "Classes/framework/util/FormatString.h"
#include "Classes/framework/util/Wording.h"
#include "Classes/funcmodules/BagModule/BagMgr.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "Classes/middle/headMgr/HeadMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/AvatarConfigData.h"
#include "data/tables/BackgroundConfigData.h"
#include "data/tables/BuildingConfigData.h"
#include "data/tables/ChatConfigData.h"
#include "data/tables/ChipConfigData.h"
#include "data/tables/CityConfigData.h"
#include "data/tables/ItemTypeConfigData.h"
#include "data/tables/MallConfigData.h"
#include "data/tables/MallCustomerConfigData.h"
#include "data/tables/MaterialConfigData.h"
#include "data/tables/MedalConfigData.h"
#include "data/tables/NPCConfigData.h"
#include "data/tables/ParkingConfigData.h"
#include "data/tables/PlaneConfigData.h"
#include "data/tables/SailConfigData.h"
#include "engine/core/Log.h"
#include "engine/device/Clock.h"
#include "engine/draw/Label.h"
#include "idstorage/IDStorageMgr.h"

using namespace PelkoProtocol;

namespace {

constexpr int male = 1;

struct AttributeName {
    int attribute, text;
};
constexpr AttributeName attributeNames[] = {
    {1, 51},   {3, 53},   {4, 45},   {5, 54},   {12, 184}, {13, 254}, {15, 284},
    {17, 436}, {18, 443}, {19, 467}, {20, 531}, {21, 532}, {22, 596}, {23, 597},
    {24, 598}, {25, 667}, {26, 668}, {27, 674}, {28, 703}, {29, 704}, {30, 705},
};

// The grades of vehicles, the lowest first.
struct Grade {
    std::string_view name, letter;
};
constexpr Grade grades[] = {{"C", "c"}, {"B", "b"}, {"A", "a"}, {"S", "s"}, {"SS", "t"}, {"SSS", "u"}};

template <class Row>
std::string nameOf(const Row* row) {
    return row ? row->szName : "";
}
template <class Row>
std::string descriptionOf(const Row* row) {
    return row ? row->szDesc : "";
}
template <class Row>
int rarityOf(const Row* row) {
    return row ? row->bRare : 0;
}

std::string avatarName(int id) {
    const auto* avatar = config<AvatarConfigData>().GetAvatarConfigRefByID(id);
    if (!avatar) return "";
    return DataManager::getInstance()->getUserData()->getGender() == male ? avatar->szMaleName
                                                                          : avatar->szFemaleName;
}
std::string planeName(int id) {
    const auto* plane = config<PlaneConfigData>().getQualityCfgByID(id);
    return plane ? nameOf(config<PlaneConfigData>().getPlaneResCfgByID(plane->dwResID)) : "";
}

std::string findName(int id, int count) {
    switch (PelkoUtil::GetItemTypeByID(id)) {
        case ITEM_ATTRIBUTE:
            return PelkoUtil::getSpecialNameByItemID(id, count);
        case ITEM_MATERIAL:
            return nameOf(config<MaterialConfigData>().getMaterialConfigByID(id));
        case ITEM_BUILDING:
            return nameOf(config<BuildingConfigData>().getBuildingConfigByID(id));
        case ITEM_NPC:
            return nameOf(config<NPCConfigData>().getNpcConfigById(id));
        case ITEM_CAR:
            return nameOf(config<ParkingConfigData>().getCarConfigByID(id));
        case ITEM_AVATAR:
            return avatarName(id);
        case ITEM_BACKGROUND:
        case ITEM_STAND_BACKGROUND:
        case ITEM_STAND_EFFECT:
            return nameOf(config<BackgroundConfigData>().getBackgroundByIDInAll(id));
        case ITEM_CAR_PART:
            return nameOf(config<ParkingConfigData>().getPartsConfigByID(id));
        case ITEM_SHIP:
            return nameOf(config<SailConfigData>().getSailUpStageInfoByID(id));
        case ITEM_SHIP_PART:
            return nameOf(config<SailConfigData>().getSailPartInfoByID(id));
        case ITEM_CHIP:
            return nameOf(config<ChipConfigData>().GetConfigById(id));
        case ITEM_MEDAL:
            return nameOf(config<MedalConfigData>().getMedalCfgByID(id));
        case ITEM_MALL_GOODS:
            return nameOf(config<MallConfigData>().GetGoodsConfigByID(id));
        case ITEM_MALL_CUSTOMER:
            return nameOf(config<MallCustomerConfigData>().GetCustomerCfgByID(id));
        case ITEM_PLANE:
            return planeName(id);
        case ITEM_PLANE_PART:
            return nameOf(config<PlaneConfigData>().getPartCfgByID(id));
        case ITEM_GARAGE_SKIN:
            return nameOf(config<ParkingConfigData>().getGarageSkin(id));
        case ITEM_MANSION_SKIN:
            return nameOf(config<BuildingConfigData>().getMainBuildingClothes(id));
        case ITEM_BUBBLE:
            return nameOf(config<ChatConfigData>().getBubbleCfgByID(id));
        case ITEM_FRIEND_BUBBLE:
            return nameOf(config<ChatConfigData>().getFriendBubbleCfgByID(id));
        case ITEM_BUBBLE_PROP:
            return nameOf(config<ChatConfigData>().getBubblePropCfgByID(id));
        case ITEM_AIR_FLIGHT_SKIN:
            return nameOf(config<PlaneConfigData>().getAirFlightSkinByID(id));
        default:
            return "";
    }
}

}  // namespace

ITEM_CLASSIFY_TYPE PelkoUtil::GetItemTypeByID(int id) {
    return static_cast<ITEM_CLASSIFY_TYPE>(config<ItemTypeConfigData>().getItemTypeByValue(id));
}

std::string PelkoUtil::getNameByItemID(int id, int count) {
    std::string name = findName(id, count);
    if (name.empty()) engine::logMissing("name", "of item " + std::to_string(id));
    return name;
}

std::string PelkoUtil::getSpecialNameByItemID(int id, int count) {
    const auto* name = std::ranges::find(attributeNames, id, &AttributeName::attribute);
    const bool isNamed = name != std::end(attributeNames) && GetItemTypeByID(id) == ITEM_ATTRIBUTE;
    return isNamed ? gameText(name->text, {}, count) : "";
}

std::string PelkoUtil::getNameInSentence(int id, int count) {
    constexpr ITEM_CLASSIFY_TYPE withOwnNames[] = {ITEM_CAR, ITEM_SHIP, ITEM_PLANE, ITEM_NPC, ITEM_MALL_CUSTOMER};
    const std::string name = getNameByItemID(id, count);
    return std::ranges::count(withOwnNames, GetItemTypeByID(id)) ? name : inSentence(name);
}

std::string PelkoUtil::getDescByItemID(int id) {
    switch (GetItemTypeByID(id)) {
        case ITEM_MATERIAL:
            return descriptionOf(config<MaterialConfigData>().getMaterialConfigByID(id));
        case ITEM_BUILDING:
            return descriptionOf(config<BuildingConfigData>().getBuildingConfigByID(id));
        case ITEM_NPC:
            return descriptionOf(config<NPCConfigData>().getNpcConfigById(id));
        case ITEM_CAR:
            return descriptionOf(config<ParkingConfigData>().getCarConfigByID(id));
        case ITEM_AVATAR:
            return descriptionOf(config<AvatarConfigData>().GetAvatarConfigRefByID(id));
        case ITEM_CAR_PART:
            return descriptionOf(config<ParkingConfigData>().getPartsConfigByID(id));
        case ITEM_CHIP:
            return descriptionOf(config<ChipConfigData>().GetConfigById(id));
        case ITEM_MEDAL: {
            const auto* medal = config<MedalConfigData>().getMedalCfgByID(id);
            return medal ? medal->astCondition[0].szDesc : "";
        }
        default:
            return "";
    }
}

int PelkoUtil::getItemRareByItemID(int id) {
    switch (GetItemTypeByID(id)) {
        case ITEM_MATERIAL:
            return rarityOf(config<MaterialConfigData>().getMaterialConfigByID(id));
        case ITEM_BUILDING:
            return rarityOf(config<BuildingConfigData>().getBuildingConfigByID(id));
        case ITEM_NPC:
            return rarityOf(config<NPCConfigData>().getNpcConfigById(id));
        case ITEM_CAR:
            return rarityOf(config<ParkingConfigData>().getCarConfigByID(id));
        case ITEM_AVATAR: {
            const auto* avatar = config<AvatarConfigData>().GetAvatarConfigRefByID(id);
            return avatar ? avatar->wRare : 0;
        }
        case ITEM_BACKGROUND:
        case ITEM_STAND_BACKGROUND:
        case ITEM_STAND_EFFECT:
            return rarityOf(config<BackgroundConfigData>().getBackgroundByIDInAll(id));
        case ITEM_SHIP:
            return rarityOf(config<SailConfigData>().getSailUpStageInfoByID(id));
        case ITEM_PLANE:
            return rarityOf(config<PlaneConfigData>().getQualityCfgByID(id));
        default:
            return 0;
    }
}

int PelkoUtil::GetItemNumByID(int id) {
    switch (GetItemTypeByID(id)) {
        case ITEM_ATTRIBUTE:
            return DataManager::getInstance()->getUserData()->GetAttributeValueByID(id);
        case ITEM_MATERIAL:
            return StorageMgr::GetInstance()->getMetarialNumByID(id);
        case ITEM_BUILDING:
            return BagMgr::GetInstance()->GetBagNumByBuildingID(id);
        case ITEM_CHIP:
            return IDStorageMgr::GetInstance()->getItemNumByID(id);
        default:
            return 0;
    }
}

void PelkoUtil::setNameByItemIDByID(int id, uint64_t playerId, engine::Label* label) {
    if (!label) return;
    if (GetItemTypeByID(id) == ITEM_AVATAR) return HeadMgr::getInstance()->setAvatarName(playerId, label, id);
    label->setText(getNameByItemID(id));
}

std::string PelkoUtil::getUIStrByConfigStr(std::string_view text) {
    const auto* grade = std::ranges::find(grades, text, &Grade::name);
    return std::string(grade == std::end(grades) ? "" : grade->letter);
}
int PelkoUtil::ExchangQualityStr2Int(std::string_view text) {
    const auto* grade = std::ranges::find(grades, text, &Grade::name);
    return grade == std::end(grades) ? 1 : static_cast<int>(grade - grades) + 1;
}
std::string PelkoUtil::getPlaneQualityStr(int grade) {
    return std::string(grade >= 1 && grade <= std::ssize(grades) ? grades[grade - 1].letter : "");
}

std::string PelkoUtil::CreateVioceFileName(uint64_t playerId) {
    return FormatString128("%llu_%lu", {playerId, engine::Clock::seconds()});
}

std::string PelkoUtil::getCityInfoOnlyByAreaID(int areaId) {
    const auto* city = config<CityConfigData>().GetCityConfigDataByAreaID(areaId);
    return city ? city->szCity : gameText(texts::unknownCity);
}
