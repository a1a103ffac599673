// The tables that the game ships with: what their rows name has to exist.
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <regex.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <functional>
#include <map>
#include <ranges>
#include <set>
#include <sstream>

#include "Classes/framework/util/PelkoUtil.h"
#include "Folders.h"
#include "data/ConfigMgr.h"
#include "data/Texts.h"
#include "data/tables/Activities.records.h"
#include "data/tables/BuildingConfigData.h"
#include "data/tables/Cars.records.h"
#include "data/tables/ExpandMapConfigData.h"
#include "data/tables/Levels.records.h"
#include "data/tables/MallConfigData.h"
#include "data/tables/MaterialConfigData.h"
#include "data/tables/ParkingConfigData.h"
#include "data/tables/Planes.records.h"
#include "data/tables/QuestConfigData.h"
#include "data/tables/SailConfigData.h"
#include "data/tables/Ships.records.h"
#include "data/tables/ShopConfigData.h"
#include "data/tables/Social.records.h"
#include "data/tables/Town.records.h"
#include "engine/device/Files.h"
#include "rules/CarIncome.h"
#include "rules/MallRules.h"
#include "rules/PlaneEarnings.h"

namespace {

namespace fs = std::filesystem;

// The rows of a table, loaded without its class.
template <class Row>
std::span<const Row> rowsOf() {
    // There is one table for each Row type. It is static because the returned span points into it
    // and has to outlive the call. Each call loads the file again into the same object.
    static tables::Table<Row> table;
    EXPECT_EQ(table.load(), 0) << Row::file;
    return table.inFileOrder();
}

std::string numbered(const char* format, std::initializer_list<engine::FormatValue> numbers) {
    return engine::formatText(format, numbers);
}

// Crops have one picture for all directions and levels. The level is part of the name from level 2
// on, but for the mansion already at 1. With resource 7 and direction 0, level 1 is
// building/7_0.png and level 2 is building/7_0_2.png, while a mansion starts with
// building/7_0_1.png.
std::string buildingPicture(const tagBuilding_Client& building, int dir, int level) {
    constexpr int mansion = 1, crop = 3;
    if (building.bMainClass == crop) return numbered("building/%d_3.png", {building.dwResID});
    if (building.bMainClass != mansion && level < 2) {
        return numbered("building/%d_%d.png", {building.dwResID, dir});
    }
    return numbered("building/%d_%d_%d.png", {building.dwResID, dir, level});
}

// Or nothing when the item's own table lacks it.
std::string pictureOf(int id) {
    // An item counts as known when it has a name. Attributes are let through without one, and
    // their picture is still looked for.
    const bool isKnown =
        PelkoUtil::GetItemTypeByID(id) == PelkoProtocol::ITEM_ATTRIBUTE || !PelkoUtil::getNameByItemID(id).empty();
    return isKnown ? PelkoUtil::GetIconPathByID(id) : "";
}

class GameRows : public testing::Test {
protected:
    // Runs once before the first test of the suite. The tests ask config<...>() and PelkoUtil,
    // which need the loaded tables, while rowsOf loads its own copy.
    static void SetUpTestSuite() { ASSERT_EQ(ConfigMgr::GetInstance()->LoadConfig(), 0); }

    static void expectPicture(const std::string& path, const std::string& who) {
        EXPECT_TRUE(engine::Files::get().exists(path)) << who << " needs " << path;
    }
    // An unknown item is reported once. Its picture is not looked for as well, since an empty path
    // would only add a second, misleading failure.
    static void expectItem(int id, const std::string& who) {
        const std::string picture = pictureOf(id);
        EXPECT_NE(picture, "") << who << " names the unknown item " << id;
        if (!picture.empty()) expectPicture(picture, who);
    }
    // The pointer to a column tells both the table and where its id stands, so callers needn't
    // name the Row type. It fits only columns of type int. An empty table is a failure, because a
    // loop over no rows would pass without having checked anything.
    template <class Row>
    static void expectItemsWithPictures(int Row::*id) {
        const auto rows = rowsOf<Row>();
        EXPECT_FALSE(rows.empty()) << Row::file;
        for (const Row& row : rows) expectItem(row.*id, Row::file);
    }
    template <class Things>
    static void expectItems(const Things& things, int count, const std::string& who) {
        // The arrays have a fixed length, and the count of the row says how many entries are
        // filled. Those after it are not looked at.
        for (int i = 0; i < count; ++i) expectItem(things[i].dwItemID, who);
    }
};

}  // namespace

TEST_F(GameRows, EveryThingHasAPicture) {
    expectItemsWithPictures(&tagMaterial_Client::dwID);
    expectItemsWithPictures(&tagBuilding_Client::dwID);
    expectItemsWithPictures(&tagNPC_Client::dwID);
    expectItemsWithPictures(&tagCar_Client::dwID);
    expectItemsWithPictures(&tagAccessory_Client::dwID);
    expectItemsWithPictures(&tagBackground_Client::dwID);
    expectItemsWithPictures(&tagExchangeStuff_Client::dwID);
    expectItemsWithPictures(&tagPlaneQuality_Client::dwID);
    expectItemsWithPictures(&tagPlanePart_Client::dwID);
    expectItemsWithPictures(&tagParkingLotClothes_Client::dwID);
    for (const auto& look : rowsOf<tagMainBuildingClothes_Client>()) {
        if (look.dwID) expectItem(look.dwID, look.szName);  // 0 is the plain mansion
    }
    expectItemsWithPictures(&tagAirFlightSkin_Client::dwID);
    expectItemsWithPictures(&tagMallGoods_Client::dwID);
    // From here on the rows have names, which tell more in a failure than the name of the file
    // that expectItemsWithPictures gives.
    for (const auto& ship : rowsOf<tagSailUpStage_Client>()) expectItem(ship.dwID, ship.szName);
    for (const auto& part : rowsOf<tagSailShipPart_Client>()) expectItem(part.dwID, part.szName);
    for (const auto& medal : rowsOf<tagMedal_Client>()) expectItem(medal.dwID, medal.szName);
    for (const auto& speaker : rowsOf<tagBubble_Client>()) expectItem(speaker.dwID, speaker.szName);
    for (const auto& bubble : rowsOf<tagFriendChatBubble_Client>()) expectItem(bubble.dwID, bubble.szName);
    for (const auto& prop : rowsOf<tagBubbleProp_Client>()) expectItem(prop.dwID, prop.szName);
    for (const auto& icon : rowsOf<tagQuestNodeIcon_Client>()) {
        // The path is found by the node type, as QuestConfigData tells it. The row's szIcon only
        // serves to name it in a failure.
        expectPicture(config<QuestConfigData>().GetQuestNodeIconName(icon.wNodeType), icon.szIcon);
    }
}

TEST_F(GameRows, BuildingsCanStandInTown) {
    const BuildingConfigData& buildings = config<BuildingConfigData>();
    std::set<int> classes;
    for (const auto& building : rowsOf<tagBuilding_Client>()) {
        const std::string who = building.szName;
        classes.insert(building.bMainClass);
        EXPECT_TRUE(building.bWidth && building.bHeight && building.bDirNum && building.iScale > 0) << who;
        EXPECT_LT(building.bNeedLevel, 128) << who;
        expectItems(building.astInput, building.bInputNum, who);
        expectItems(building.astOutput, building.bOutputNum, who);
        // A mirrored building needs pictures and resource rows for direction 0 only. With a
        // bDirNum of 2 and no mirroring, directions 0 and 1 are both checked.
        const int dirs = building.bMirror ? 1 : building.bDirNum;
        for (int dir = 0; dir < dirs; ++dir) {
            // The highest level is 1 for a building that can't be upgraded, so this runs at least
            // once for each direction.
            for (int level = 1; level <= buildings.getMaxBuildingLevel(building.dwID); ++level) {
                expectPicture(buildingPicture(building, dir, level), who);
                EXPECT_NE(buildings.getBuildingResourceByKey(building.dwResID, dir, level), nullptr)
                    << who << ": " << dir << ", level " << level;
            }
        }
        // Starts at 2 because each level's icon is compared with the one before: an upgrade has to
        // be visible. Buildings with one level are passed over.
        for (int level = 2; level <= buildings.getMaxBuildingLevel(building.dwID); ++level) {
            const std::string picture = PelkoUtil::getMapItemIconPath(building.dwID, level);
            expectPicture(picture, who);
            EXPECT_NE(picture, PelkoUtil::getMapItemIconPath(building.dwID, level - 1)) << "level " << level;
        }
    }
    // The set is sorted and has no doubles, so this fails both when a class loses its last
    // building and when a new one appears.
    EXPECT_THAT(classes, testing::ElementsAre(1, 2, 3, 4, 5, 6, 8));
}

// The outline that fingers hit is found by the picture's number alone, for shelves, their looks and decorations.
TEST_F(GameRows, NothingInAMallLooksLikeAnother) {
    std::map<int, int> shown;  // what has a picture
    for (const auto& row : rowsOf<tagMallItemResource_Client>()) {
        const auto* const item = config<MallConfigData>().GetItemConfigByID(row.dwItemID);
        // Rows whose item isn't in the item table are passed over, and so are checkouts. What
        // remains is either a decoration with a png or a shelf with a ccbi.
        if (!item || item->bType == mall::CHECKOUT) continue;
        const char* const picture =
            item->bType == mall::DECORATION ? "mall/building/decoration/%d.png" : "mall/building/shelf/%d.ccbi";
        expectPicture(numbered(picture, {row.dwIconID}), std::to_string(row.dwItemID));
        // try_emplace keeps the first item that used the picture and returns it. If item 5 has
        // picture 12 and item 6 comes with 12 too, 5 is compared with 6 and fails. The same item
        // may come again.
        EXPECT_EQ(shown.try_emplace(row.dwIconID, row.dwItemID).first->second, row.dwItemID);
    }
}

TEST_F(GameRows, ShopsAndRewardsGiveThingsThatExist) {
    // The numbers of iKind that this test tells apart: land is 2, outfit 5 and gift 6. Other kinds
    // only have their way of paying checked.
    enum Kind { building = 1, land, background = 4, outfit, gift };
    const ExpandMapConfigData& lands = config<ExpandMapConfigData>();
    for (const auto& row : rowsOf<tagShop_Client>()) {
        const std::string who = "shop row " + std::to_string(row.iCommodityID);
        // The kind decides which column holds the thing: buildings and gifts are found by
        // iCommodityID, backgrounds and outfits by iGoodsID. Land is no item, so its number has to
        // be in one of the two tables for expanding the map.
        if (row.iKind == building || row.iKind == gift) expectItem(row.iCommodityID, who);
        if (row.iKind == background || row.iKind == outfit) expectItem(row.iGoodsID, who);
        if (row.iKind == land) {
            EXPECT_TRUE(lands.getExpandConfigByID(row.iCommodityID) ||
                        lands.getExpandGridConfigByID(row.iCommodityID))
                << who;
        }
        EXPECT_TRUE(row.iKind == 0 || row.bPayType == 1 || row.bPayType == 3 || row.bPayType == 4) << who;
    }
    for (const auto& quest : rowsOf<tagQuest_Client>()) {
        expectItems(quest.astReward, quest.bRewardNum, quest.szDesc);
        expectItem(quest.iNpcID, quest.szDesc);
        // An iPreQuestID of 0 means that no quest has to come before. Any other must be the number
        // of a quest that exists.
        EXPECT_TRUE(!quest.iPreQuestID || config<QuestConfigData>().GetQuestCfgByID(quest.iPreQuestID));
        for (int i = 0; i < quest.bNodeNum; ++i) {
            // In a node, 0 stands for no item, and likewise for no shop item. What the node sends
            // the player to buy has to be on sale, so it is looked up in the shop and not among
            // the items.
            if (quest.astNode[i].iItemID) expectItem(quest.astNode[i].iItemID, quest.szDesc);
            const int shopItem = quest.astNode[i].iShopItemID;
            EXPECT_TRUE(!shopItem || config<ShopConfigData>().getShopConfigByCommodityID(shopItem))
                << quest.szDesc;
        }
    }
    for (const auto& box : rowsOf<tagGiftDrop_Client>()) {
        expectItems(box.astFixed, box.bFixedNum, "gift box");
        expectItems(box.astRandom, box.dwRandomNum, "gift box");
    }
    for (const auto& package : rowsOf<tagProp_Client>()) expectItems(package.astItem, package.bNum, "package");
    for (const auto& drop : rowsOf<tagDrop_Client>()) expectItems(drop.astItem, drop.dwItemNum, "drop");
    for (const auto& item : rowsOf<tagBuildingPrestigeItem_Client>()) expectItem(item.dwItemID, "prestige");
    for (const auto& day : rowsOf<tagSignInReward_Client>()) expectItem(day.dwItemID, "sign-in");
    for (const auto& day : rowsOf<tagContinLoginReward_Client>()) expectItem(day.dwItemID, "login");
    for (const auto& wish : rowsOf<tagWish_Client>()) expectItem(wish.iItemID, "wish");
}

// The cells of a sheet's line. A quoted one may hold commas.
static std::vector<std::string> cellsOf(const std::string& line) {
    std::vector<std::string> cells(1);
    bool isQuoted = false;
    for (const char letter : line) {
        if (letter == '"') {
            isQuoted = !isQuoted;
        } else if (letter == ',' && !isQuoted) {
            cells.emplace_back();
        } else {
            cells.back() += letter;
        }
    }
    return cells;
}

// In whatever column: sooner or later a window shows it. The mall's things have their names elsewhere, and what a
// quest sends him to buy may be land.
TEST_F(GameRows, EachItemHasAName) {
    int items = 0;
    for (const auto& file : fs::directory_iterator(SOURCE_DIR "/resources/Table")) {
        const std::string sheet = file.path().stem();
        std::ifstream text(file.path());
        std::vector<std::string> names;
        for (std::string line; std::getline(text, line);) {
            if (line.starts_with('#')) continue;
            const std::vector<std::string> cells = cellsOf(line);
            // The first line that isn't a comment names the columns. It goes through the loop
            // below like the others, but does no harm there, because atoi makes 0 of a column's
            // name.
            if (names.empty()) names = cells;
            // A line may have fewer or more cells than there are names; only cells with a named
            // column are read.
            for (size_t i = 0; i < std::min(names.size(), cells.size()); ++i) {
                const int id = std::atoi(cells[i].c_str());
                const bool isMalls = sheet.starts_with("Mall") && names[i] == "dwItemID";
                // Passes over empty cells and zeros, the mall's own dwItemID, and columns that
                // aren't about items. The name iShopItemID contains "ItemID" too and has to be
                // ruled out on its own, by its end, as an array's column has more in front.
                if (!id || isMalls || names[i].find("ItemID") == std::string::npos ||
                    names[i].ends_with("iShopItemID"))
                    continue;
                EXPECT_NE(PelkoUtil::getNameByItemID(id), "") << sheet << ", " << names[i] << ": " << id;
                ++items;
            }
        }
    }
    // Guards the test itself: if the columns were renamed or the sheets moved, the loops would
    // find little and pass.
    EXPECT_GT(items, 1000);
}

// The player may lack what a higher level of the warehouse costs. So all of it must have a price.
TEST_F(GameRows, TheWarehouseCanGrow) {
    for (const auto& level : rowsOf<tagStorage_Client>()) {
        for (int i = 0; i < level.bCostNum; ++i) {
            const auto* material = config<MaterialConfigData>().getMaterialConfigByID(level.astCost[i].dwItemID);
            // The price is taken from the material table, so a cost that isn't a material at all
            // fails here too.
            EXPECT_TRUE(material && material->dwDiamondPrice > 0) << "level " << level.iLevel;
        }
    }
}

// No warehouse level and no quest asks for something that the player can't have at that level yet.
TEST_F(GameRows, EachLevelBringsWhatItAsksFor) {
    const BuildingConfigData& buildings = config<BuildingConfigData>();
    std::map<int, int> firstLevels;  // from which a thing can be made
    for (const auto& building : rowsOf<tagBuilding_Client>()) {
        for (int i = 0; i < building.bOutputNum; ++i) {
            // The lowest level of all buildings that make the thing. The first one puts its level
            // in and later ones can only lower it: makers at 7 and 4 leave 4.
            int& first =
                firstLevels.try_emplace(building.astOutput[i].dwItemID, building.bNeedLevel).first->second;
            first = std::min<int>(first, building.bNeedLevel);
        }
    }
    for (const auto& level : rowsOf<tagStorage_Client>()) {
        for (int i = 0; i < level.bCostNum; ++i) {
            const auto made = firstLevels.find(level.astCost[i].dwItemID);
            // Warehouse level 3 may ask for things that can be made from player level 6 on, but no
            // later. A thing that no building makes fails as well.
            EXPECT_TRUE(made != firstLevels.end() && made->second <= 2 * level.iLevel)
                << "warehouse level " << level.iLevel;
        }
    }
    for (const auto& quest : rowsOf<tagQuest_Client>()) {
        for (int i = 0; i < quest.bNodeNum; ++i) {
            const auto* building = buildings.findBuilding(quest.astNode[i].iShopItemID);
            // Many shop items aren't buildings. For those the search gives null, and the node
            // passes.
            EXPECT_TRUE(!building || building->bNeedLevel <= quest.iNeedLevel) << quest.szDesc;
        }
    }
    for (const auto& level : rowsOf<tagRoleLevel_Client>()) EXPECT_GT(level.iExp, 0) << "level " << level.iLevel;
}

// Half a year of play: a building, one more of a kind, or a quest. The day's quests don't count.
TEST_F(GameRows, EachLevelBringsSomethingNew) {
    constexpr int ofTheDay = 13, lastLevel = 80;
    // One of the three sources is enough to fill a level, so all go into one set, and only the
    // gaps between 1 and 80 are reported.
    std::set<int> levels;
    for (const auto& building : rowsOf<tagBuilding_Client>()) levels.insert(building.bNeedLevel);
    for (const auto& number : rowsOf<tagBuildingNumber_Client>()) levels.insert(number.bLevel);
    for (const auto& quest : rowsOf<tagQuest_Client>()) {
        if (quest.bType != ofTheDay) levels.insert(quest.iNeedLevel);
    }
    for (int level = 1; level <= lastLevel; ++level) EXPECT_TRUE(levels.contains(level)) << "level " << level;
}

// The player's income grows slowly by then, and a level that takes much more would feel like the end.
TEST_F(GameRows, NoLevelTakesMuchMoreThanTheOneBefore) {
    constexpr int firstSlowLevel = 20;
    int before = 0;
    for (const auto& level : rowsOf<tagRoleLevel_Client>()) {
        // Level 21 is the first to be held against its forerunner. The twentieth part is rounded
        // down: after 1019, at most 1019 + 50 = 1069 is allowed. The rows have to stand in the
        // order of their levels, since "before" is simply the row above.
        EXPECT_TRUE(level.iLevel <= firstSlowLevel || level.iExp <= before + before / 20)
            << "level " << level.iLevel;
        before = level.iExp;
    }
}

// What a vehicle earns in one stay, or carries, at a level that players count from 1. Empty when it has no such
// level.
using VehicleFigures = std::function<std::vector<int64_t>(int id, int level)>;

// Up to that level, and from the one at which it can advance to the next vehicle, if there is one.
static void expectNoStepDown(const VehicleFigures& figures, int id, int highest, int next, int ready) {
    const auto expectNoLess = [&](const std::vector<int64_t>& before, int after, int level) {
        const std::vector<int64_t> now = figures(after, level);
        // Each figure is compared with its own forerunner, so more gold doesn't make up for less
        // experience: {120, 4, 1} after {100, 5, 1} fails. Lists of different lengths aren't
        // equal, so an empty "before" fails too. Two empty ones would be equal, hence the check of
        // "now".
        EXPECT_TRUE(!now.empty() && std::ranges::equal(before, now, std::ranges::less_equal{}))
            << PelkoUtil::getNameByItemID(after) << ", level " << level << ": " << testing::PrintToString(now)
            << " after " << testing::PrintToString(before);
    };
    for (int level = 2; level <= highest; ++level) expectNoLess(figures(id, level - 1), id, level);
    // Compares the two vehicles at the same level. With ready at 10 and highest at 12, the next
    // one has to keep up at 10, 11 and 12. A next of 0 means there is none, and the loop ends at
    // once.
    for (int level = ready; next && level <= highest; ++level) expectNoLess(figures(id, level), next, level);
}

static std::vector<int64_t> earningsOfCar(int id, int level) {
    // carLevel counts from 0, while the levels here count from 1.
    const tagCarLevel* row = carLevel(id, level - 1);
    if (!row) return {};
    // The stay lasts the whole dwParkTime of that level, so a longer stay with the same sum counts
    // as no worse.
    const CarIncome stay(*row, row->dwParkTime);
    return {stay.gold, stay.experience, stay.hearts};
}

// The player pays for each level, and for an advance with other vehicles.
TEST_F(GameRows, NoLevelAndNoAdvanceMakesAVehicleWorse) {
    for (const auto& row : rowsOf<tagCarQuality_Client>()) {
        const auto* itself = config<ParkingConfigData>().getCarConfigByID(row.dwID);
        // Ends the whole test, planes and ships included, because the next line reads from the
        // pointer.
        ASSERT_TRUE(itself) << row.dwID;
        expectNoStepDown(earningsOfCar, row.dwID, itself->bMaxLevel, row.dwNextID, row.dwNeedLevel);
    }

    const auto plane = [](int id, int level) -> std::vector<int64_t> {
        const PlaneEarnings stay = planeEarningsOfStay(id, level, config<PlaneConfigData>());
        return {stay.gold, stay.experience, stay.hearts, stay.silver};
    };
    // A plane advances only at its highest level. So it is compared with the next one at that
    // single level.
    for (const auto& row : rowsOf<tagPlaneQuality_Client>())
        expectNoStepDown(plane, row.dwID, row.dwMaxLevel, row.dwNextID, row.dwMaxLevel);

    const auto ship = [](int id, int level) -> std::vector<int64_t> {
        const ShipUpgradeIdx index{static_cast<uint32_t>(id), static_cast<uint16_t>(level)};
        const auto* row = config<SailConfigData>().getSailShipUpgradeInfo(index);
        const auto* berth = config<SailConfigData>().getSailMoorConfigInfo(index);
        // Both tables need a row for this level, with a figure above 0. Otherwise the ship counts
        // as not having the level, and expectNoStepDown fails.
        if (!row || !berth || row->iPower <= 0 || berth->iLoad <= 0) return {};
        return {row->iPower, berth->iLoad};
    };
    const auto ships = rowsOf<tagSailUpStage_Client>();
    for (const auto& row : ships) {
        int highest = row.wMaxLevel;  // ships keep their level when they take another look of their grade
        for (const auto& other : ships) {
            // A ship whose own highest level is 10 is checked up to 20 if one of its grade that it
            // can change into goes that far. It therefore needs figures for those levels too. The
            // next stage is still compared from the ship's own wMaxLevel on.
            if (row.iCanChange && other.iCanChange && other.iGrade == row.iGrade)
                highest = std::max<int>(highest, other.wMaxLevel);
        }
        expectNoStepDown(ship, static_cast<int>(row.dwID), highest, row.iNextStageID, row.wMaxLevel);
    }
}

// Cars that are used up for another one stop earning: it has to bring more than each of them did, also when that
// one had come as far as itself.
TEST_F(GameRows, AnAdvancedCarEarnsMoreThanThoseThatItTook) {
    const auto cars = rowsOf<tagCarQuality_Client>();
    for (const auto& car : cars) {
        for (const auto& taken : cars) {
            // The cars used up are of the same grade, and the car itself is one of them. One
            // without a next car can't advance.
            if (!car.dwNextID || taken.dwGrade != car.dwGrade) continue;
            const int highest = config<ParkingConfigData>().getCarConfigByID(taken.dwID)->bMaxLevel;
            // Lists compare from the front: gold decides, and experience and hearts count only
            // when gold is equal. The taken car is set to the level at which the other advances,
            // but no higher than its own last one: a need of 10 and a highest of 8 give 8.
            EXPECT_GT(earningsOfCar(car.dwNextID, car.dwNeedLevel),
                      earningsOfCar(taken.dwID, std::min<int>(car.dwNeedLevel, highest)))
                << PelkoUtil::getNameByItemID(car.dwNextID) << " for " << PelkoUtil::getNameByItemID(taken.dwID);
        }
    }
}

// Parking uses up one of the day's times, whatever the car: the list begins with those that are worth it.
TEST_F(GameRows, CarsThatEarnMostComeFirst) {
    std::map<int, std::vector<int64_t>> earnings;
    // The map sorts by dwSort, which gives the order of the list whatever the order of the rows.
    // All cars are compared at level 1.
    for (const auto& car : rowsOf<tagCar_Client>()) earnings[car.dwSort] = earningsOfCar(car.dwID, 1);
    // Each car may earn as much as the one before but not more, with gold deciding first as above.
    EXPECT_TRUE(std::ranges::is_sorted(earnings | std::views::values, std::greater()));
}

// What the pattern's last group finds.
static std::set<std::string> matches(const std::string& code, const std::string& pattern) {
    regex_t regex;
    if (regcomp(&regex, pattern.c_str(), REG_EXTENDED)) throw std::invalid_argument(pattern);
    // Entry 0 is the whole match and the groups follow, so there is one more than re_nsub. The
    // last entry is thus the last group, or the whole match when the pattern has none.
    std::vector<regmatch_t> groups(regex.re_nsub + 1);
    std::set<std::string> found;
    // Goes on right behind the last match. A pattern therefore has to match at least one letter,
    // or the search would stay where it is, and its last group must take part in each match.
    for (const char* at = code.c_str(); !regexec(&regex, at, groups.size(), groups.data(), 0);
         at += groups[0].rm_eo) {
        found.emplace(at + groups.back().rm_so, at + groups.back().rm_eo);
    }
    regfree(&regex);
    return found;
}

// Numbers of texts stand in gameText(...) or in constants: those it is called with, and such as reconnectText and
// textReconnect.
static std::set<std::string> textsIn(const std::string& code) {
    std::string constants = R"(\w+Text|text\w+)";
    // Adds the names of constants that the code passes to gameText. A name needs a small letter,
    // so that plain numbers and names all in capitals stay out.
    for (const std::string& name : matches(code, R"(gameText\((\w*[a-z]\w*)[,)])")) constants += "|" + name;
    // The number follows either the call itself, as in gameText(30, or the constant, as in
    // reconnectText = 30. It is the last group, which is what matches returns. Numbers don't begin
    // with 0, so a plain 0 isn't found.
    return matches(code, R"((gameText\(|\b()" + constants + R"() = )([1-9][0-9]*))");
}

// The code of the program's own files, by their names.
static std::map<std::string, std::string> sources() {
    std::map<std::string, std::string> sources;
    for (const char* folder : {"/Classes", "/data", "/server", "/platform"}) {
        for (const auto& entry : fs::recursive_directory_iterator(SOURCE_DIR + std::string(folder))) {
            if (!entry.is_regular_file()) continue;
            std::stringstream code;
            code << std::ifstream(entry.path()).rdbuf();
            // The key is the path below SOURCE_DIR, such as data/TextNumbers.h. The tests below
            // look files up by it.
            sources[fs::relative(entry.path(), SOURCE_DIR)] = code.str();
        }
    }
    return sources;
}

static std::set<std::string> numbersIn(const std::string& header) {
    // Takes every number that is assigned, whatever its name. That suits only headers that hold
    // nothing but numbers of one sort.
    return matches(header, R"( = ([1-9][0-9]*))");
}

TEST_F(GameRows, TheCodeFindsItsTexts) {
    for (const auto& [file, code] : sources()) {
        if (file.starts_with("data/tables")) continue;  // what are called texts there are columns
        // In TextNumbers.h all constants are texts, whatever they are called. Elsewhere a number
        // counts only by its call or the name of its constant.
        for (const std::string& number : file == "data/TextNumbers.h" ? numbersIn(code) : textsIn(code)) {
            EXPECT_STRNE(gameText(std::stoi(number)), "") << file << " shows the text " << number;
        }
    }
}

// Or each file would call it something else, and nobody would find them all.
TEST_F(GameRows, ANumberThatSeveralFilesNameHasOneName) {
    const auto code = sources();
    // Each header comes with the calls that take its numbers. The two sorts are counted apart,
    // since the same number may be a parameter and a text.
    for (const auto& [header, calls] :
         {std::pair{"data/ParameterNumbers.h", "gameParameter|getParaConfigByID|parameter"},
          std::pair{"data/TextNumbers.h", "gameText|tell"}}) {
        std::map<std::string, std::set<std::string>> filesThatName;
        // The header itself is the first file for its numbers. One more file with a constant for
        // the same number makes two, and fails.
        for (const std::string& number : numbersIn(code.at(header))) filesThatName[number].insert(header);
        for (const auto& [file, text] : code) {
            const std::string named = std::string(R"(\b()") + calls + R"()\((\w*[a-z]\w*)[,)])";
            // First come the names that the file passes to such a call, then the numbers that the
            // same file gives them. A constant taken from the header has no assignment here and
            // adds nothing.
            for (const std::string& name : matches(text, named)) {
                for (const std::string& number : matches(text, R"(\b)" + name + R"( = ([1-9][0-9]*)[,; ])"))
                    filesThatName[number].insert(file);
            }
        }
        for (const auto& [number, files] : filesThatName) {
            // A number that isn't in the header may be named by one file. As soon as a second one
            // names it, it has to move there.
            EXPECT_EQ(files.size(), 1u)
                << number << " belongs into " << header << ": " << testing::PrintToString(files);
        }
    }
}
