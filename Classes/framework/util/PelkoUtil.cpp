/*
 * Answers questions about an item from its id alone. `GetItemTypeByID` turns the id into a class,
 * `classOf` finds that class in `itemClasses`, and the functions stored there build the picture's
 * path or collect the `Facts` from a table. Names of attributes are the exception: they come from
 * `attributeNames`, which is asked first. Amounts come from the player's data and the stores of
 * the single classes. The rest converts grades by their place in `grades`, and makes file names
 * and city names.
 */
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

struct AttributeName {
    int attribute, text;
};
// Attributes have no `facts` in `itemClasses`, so one that is missing here has no name at all.
constexpr AttributeName attributeNames[] = {
    {1, 51},   {3, 53},   {4, 45},   {5, 54},   {12, 184}, {13, 254}, {15, 284},
    {17, 436}, {18, 443}, {19, 467}, {20, 531}, {21, 532}, {22, 596}, {23, 597},
    {24, 598}, {25, 667}, {26, 668}, {27, 674}, {28, 703}, {29, 704}, {30, 705},
};

// The grades of vehicles, the lowest first.
struct Grade {
    std::string_view name, letter;
};
// The place is the number: "A" at index 2 is grade 3. An entry put in anywhere but at the end
// renumbers those behind it.
constexpr Grade grades[] = {{"C", "c"}, {"B", "b"}, {"A", "a"}, {"S", "s"}, {"SS", "t"}, {"SSS", "u"}};

// Fixes the level at 1, so that the function fits `ItemClass::picture`, which takes only an id.
std::string buildingPicture(int id) {
    return PelkoUtil::getMapItemIconPath(id, 1);
}
std::string noPicture(int) {
    return PelkoUtil::defaultPicture;
}

// What the tables tell of an item, as far as they do.
struct Facts {
    std::string name, description;
    int rarity = 0;
};

// Takes whichever of the three fields the row's type has, decided when compiling; a missing one
// leaves an empty text or 0. The overloads below win over this template for rows that keep their
// facts elsewhere.
template <class Row>
Facts factsOf(const Row& row) {
    Facts facts;
    if constexpr (requires { row.szName; }) facts.name = row.szName;
    if constexpr (requires { row.szDesc; }) facts.description = row.szDesc;
    if constexpr (requires { row.bRare; }) facts.rarity = row.bRare;
    return facts;
}
Facts factsOf(const tagAvatarAttr_Client& avatar) {
    constexpr int male = 1;
    // Any gender other than 1 gets the female name.
    return {player()->getGender() == male ? avatar.szMaleName : avatar.szFemaleName, avatar.szDesc, avatar.wRare};
}
Facts factsOf(const tagMedal_Client& medal) {
    // A medal's description is that of its first condition, and its rarity stays 0.
    return {medal.szName, medal.astCondition[0].szDesc};
}
Facts factsOf(const tagPlaneQuality_Client& plane) {
    const auto* model = config<PlaneConfigData>().getPlaneResCfgByID(plane.dwResID);
    // The name belongs to the model, not to the quality row. Without a model it is empty, but the
    // rarity is still told.
    return {model ? model->szName : "", "", plane.bRare};
}

// Calls the table's finder through a member pointer, casting the id to whatever type that finder
// takes. Overloads of `factsOf` have to stand above this template: one declared later would not be
// found, and the general one would be used without any error.
template <class Table, class Row, class Id>
Facts factsBy(const Row* (Table::*find)(Id) const, int id) {
    const Row* row = (config<Table>().*find)(static_cast<Id>(id));
    return row ? factsOf(*row) : Facts{};
}
// With the finder as a template argument this is a plain function that `ItemClass::facts` can
// point to; table, row and id type are deduced from the finder.
template <auto find>
Facts factsBy(int id) {
    return factsBy(find, id);
}

// What an item of each class looks like, and the function that finds its row.
struct ItemClass {
    ITEM_CLASSIFY_TYPE type;
    std::string (*picture)(int id);
    // Classes without a suitable table keep this default, so the pointer is never null and callers
    // need no test.
    Facts (*facts)(int id) = [](int) { return Facts{}; };
};
// Each class stands here once, so the order is free. A new class needs its entry, or its items
// show the default picture and have no texts.
constexpr ItemClass itemClasses[] = {
    {ITEM_ATTRIBUTE, PelkoUtil::getAttributeIconPath},
    {ITEM_MATERIAL, PelkoUtil::getPropsIconPath, factsBy<&MaterialConfigData::getMaterialConfigByID>},
    {ITEM_BUILDING, buildingPicture, factsBy<&BuildingConfigData::getBuildingConfigByID>},
    {ITEM_NPC, PelkoUtil::getNPCIconPath, factsBy<&NPCConfigData::getNpcConfigById>},
    {ITEM_CAR, PelkoUtil::getCarIconPath, factsBy<&ParkingConfigData::getCarConfigByID>},
    {ITEM_CAR_PART, PelkoUtil::getCarIconPath, factsBy<&ParkingConfigData::getPartsConfigByID>},
    {ITEM_DROP, PelkoUtil::getDropIconPath},
    {ITEM_AVATAR, PelkoUtil::getAvatarIconPath, factsBy<&AvatarConfigData::GetAvatarConfigRefByID>},
    {ITEM_BACKGROUND, PelkoUtil::getBackgroundIconPath, factsBy<&BackgroundConfigData::getBackgroundByIDInAll>},
    {ITEM_STAND_BACKGROUND, PelkoUtil::getBackgroundIconPath,
     factsBy<&BackgroundConfigData::getBackgroundByIDInAll>},
    {ITEM_STAND_EFFECT, PelkoUtil::getBackgroundIconPath, factsBy<&BackgroundConfigData::getBackgroundByIDInAll>},
    {ITEM_SHIP, PelkoUtil::getShipIconPath, factsBy<&SailConfigData::getSailUpStageInfoByID>},
    {ITEM_SHIP_PART, PelkoUtil::getShipPartIconPath, factsBy<&SailConfigData::getSailPartInfoByID>},
    {ITEM_CHIP, PelkoUtil::getChipIconPath, factsBy<&ChipConfigData::GetConfigById>},
    {ITEM_MEDAL, PelkoUtil::getMedalIconPath, factsBy<&MedalConfigData::getMedalCfgByID>},
    {ITEM_MALL_GOODS, PelkoUtil::getGoodsIconPath, factsBy<&MallConfigData::GetGoodsConfigByID>},
    {ITEM_MALL_CUSTOMER, noPicture, factsBy<&MallCustomerConfigData::GetCustomerCfgByID>},
    {ITEM_MALL_DECORATION, PelkoUtil::getDecorationIconPath},
    {ITEM_MALL_SKIN, PelkoUtil::getSkinIconPath},
    {ITEM_PLANE, PelkoUtil::getPlaneIconPath, factsBy<&PlaneConfigData::getQualityCfgByID>},
    {ITEM_PLANE_PART, PelkoUtil::getPlanePartIconPath, factsBy<&PlaneConfigData::getPartCfgByID>},
    {ITEM_PLANE_DRAWING, PelkoUtil::getPlaneDrawingIconPath},
    {ITEM_GARAGE_SKIN, PelkoUtil::getGarageSkinIconPath, factsBy<&ParkingConfigData::getGarageSkin>},
    {ITEM_MANSION_SKIN, PelkoUtil::GetMansionIconPath, factsBy<&BuildingConfigData::getMainBuildingClothes>},
    {ITEM_BUBBLE, PelkoUtil::getBubbleIconPath, factsBy<&ChatConfigData::getBubbleCfgByID>},
    {ITEM_FRIEND_BUBBLE, PelkoUtil::getFriendChatBubbleIconPath, factsBy<&ChatConfigData::getFriendBubbleCfgByID>},
    {ITEM_BUBBLE_PROP, PelkoUtil::getBubblePropIconPath, factsBy<&ChatConfigData::getBubblePropCfgByID>},
    {ITEM_AIR_FLIGHT_SKIN, PelkoUtil::getAirFlightSkinIconPath, factsBy<&PlaneConfigData::getAirFlightSkinByID>},
};

ItemClass classOf(int id) {
    const auto* found = std::ranges::find(itemClasses, PelkoUtil::GetItemTypeByID(id), &ItemClass::type);
    // The substitute has both functions too, so `picture` and `facts` can be called on any result.
    return found == std::end(itemClasses) ? ItemClass{{}, noPicture} : *found;
}

}  // namespace

ITEM_CLASSIFY_TYPE PelkoUtil::GetItemTypeByID(int id) {
    return static_cast<ITEM_CLASSIFY_TYPE>(config<ItemTypeConfigData>().getItemTypeByValue(id));
}

// The count changes only the names of attributes; those from the tables are the same for 1 and for
// 5. A missing name is logged and still returned as an empty text.
std::string PelkoUtil::getNameByItemID(int id, int count) {
    std::string name = getSpecialNameByItemID(id, count);
    if (name.empty()) name = classOf(id).facts(id).name;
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
    return classOf(id).facts(id).description;
}

int PelkoUtil::getItemRareByItemID(int id) {
    return classOf(id).facts(id).rarity;
}

std::string PelkoUtil::GetIconPathByID(int id) {
    std::string path = classOf(id).picture(id);
    // Also true for classes whose picture function is `noPicture`, such as ITEM_MALL_CUSTOMER.
    if (path == defaultPicture) engine::logMissing("picture", "of item " + std::to_string(id));
    return path;
}

int PelkoUtil::GetItemNumByID(int id) {
    // Every class has its own store. The 0 for the other classes means that they are not counted
    // here, not that the player has none.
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
    // An avatar's name depends on its wearer, so HeadMgr gets the label and the player's id.
    if (GetItemTypeByID(id) == ITEM_AVATAR) return HeadMgr::getInstance()->setAvatarName(playerId, label, id);
    label->setText(getNameByItemID(id));
}

// "SS" gives "t". An unknown grade gives an empty text here, but 1 in `ExchangQualityStr2Int`.
std::string PelkoUtil::getUIStrByConfigStr(std::string_view text) {
    const auto* grade = std::ranges::find(grades, text, &Grade::name);
    return std::string(grade == std::end(grades) ? "" : grade->letter);
}
int PelkoUtil::ExchangQualityStr2Int(std::string_view text) {
    const auto* grade = std::ranges::find(grades, text, &Grade::name);
    // The distance from the first entry, plus 1: "SS" at index 4 gives 5.
    return grade == std::end(grades) ? 1 : static_cast<int>(grade - grades) + 1;
}
std::string PelkoUtil::getPlaneQualityStr(int grade) {
    // Grades count from 1, the array from 0: 6 reads grades[5] and gives "u", while 0 and 7 give
    // an empty text.
    return std::string(grade >= 1 && grade <= std::ssize(grades) ? grades[grade - 1].letter : "");
}
// Undoes `ExchangQualityStr2Int` for known grades: "S" gives 4, and 4 gives "S".
std::string PelkoUtil::gradeName(int grade) {
    return std::string(grade >= 1 && grade <= std::ssize(grades) ? grades[grade - 1].name : "");
}

std::string PelkoUtil::CreateVioceFileName(uint64_t playerId) {
    // Player 42 at second 1000 gives "42_1000". Two names made for one player within the same
    // second are equal.
    return FormatString128("%llu_%lu", {playerId, engine::Clock::seconds()});
}

std::string PelkoUtil::getCityInfoOnlyByAreaID(int areaId) {
    const auto* city = config<CityConfigData>().GetCityConfigDataByAreaID(areaId);
    return city ? city->szCity : gameText(texts::unknownCity);
}
