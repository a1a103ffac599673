#pragma once

#include <cstdint>
#include <ctime>
#include <limits>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Node.h"
#include "protocol/Items.records.h"

namespace engine {
class Sprite;
class Label;
}  // namespace engine

struct tagBuilding_Client;

// Items, texts, times and pictures, as every screen shows them. What a table lacks gives an empty text, 0 or the
// default picture.
namespace PelkoUtil {

// --- Items.

// The class to which an item id belongs; none when it lies in no class's range.
PelkoProtocol::ITEM_CLASSIFY_TYPE GetItemTypeByID(int id);
// The count tells "hammer" from "hammers".
std::string getNameByItemID(int id, int count = 2);
std::string getSpecialNameByItemID(int id, int count = 2);  // only for attributes, such as gold
// As it stands within a sentence: "corn bread", but "Ladybird", which is a car's own name.
std::string getNameInSentence(int id, int count = 2);
std::string getDescByItemID(int id);
int getItemRareByItemID(int id);
// How many the player owns: of attributes, materials, unplaced buildings and chips.
int GetItemNumByID(int id);
// Avatars are named and drawn as that player would wear them. If nothing is known of him yet, he is asked
// for, and name or picture come later.
void setNameByItemIDByID(int id, uint64_t playerId, engine::Label* label);
void setWishIconPathByID(int id, uint64_t playerId, engine::Sprite* sprite);

// Grades of cars, ships and planes: "C" to "SSS" in the tables, 1 to 6 as numbers, and the letters that draw them
// in the bitmap fonts.
std::string getUIStrByConfigStr(std::string_view grade);
int ExchangQualityStr2Int(std::string_view grade);  // 1 for an unknown grade
std::string getPlaneQualityStr(int grade);
std::string gradeName(int grade);  // "C" to "SSS", for texts

// --- Pictures of items.

constexpr const char* defaultPicture = "icon/defaultImg.png";
std::string GetIconPathByID(int id);  // for items of any class

std::string getAttributeIconPath(int id);
std::string getPropsIconPath(int id);
std::string getMapItemIconPath(int id, int level);
std::string getNPCIconPath(int id);
std::string getCarIconPath(int id);  // car parts too
std::string getDropIconPath(int id);
std::string getAvatarIconPath(int id);  // for the player's gender
std::string getBackgroundIconPath(int id);
std::string getShipIconPath(int id);
std::string getShipPartIconPath(int id);
std::string getChipIconPath(int id);
std::string getMedalIconPath(int id);
std::string getGoodsIconPath(int id);
std::string getDecorationIconPath(int id);
std::string getSkinIconPath(int id);
std::string GetShelfIconPathByLevel(int id, int level);
std::string getPlaneIconPath(int id);
std::string getPlanePartIconPath(int id);
std::string getPlaneDrawingIconPath(int id);
std::string getGarageSkinIconPath(int id);
std::string GetMansionIconPath(int id);
std::string getBubbleIconPath(int id);
std::string getFriendChatBubbleIconPath(int id);
std::string getBubblePropIconPath(int id);
std::string getAirFlightSkinIconPath(int id);

// The picture of the mansion at a level (0: that of the player's own), seen from one of its directions, in
// a skin (0: the one that it wears).
std::string GetMansionSpritePath(int level, int direction, int skin);
void SetMansionSpriteWithSkin(engine::Sprite* sprite, int level, int skin);
// The tiles that a building covers when it stands in that direction; for the mansion, by its present level.
engine::Size GetMansionTileSizeByConfig(const tagBuilding_Client* building, int direction);
float getBuildingImgScale(int id, int level);                        // in the town
float getShopBuildingIconScale(const tagBuilding_Client* building);  // the largest scale for the shop

constexpr float anyScale = std::numeric_limits<float>::max();
// Puts a picture into the middle of a room and scales it until it touches two sides, up to `maximum`.
void fitInto(engine::Node* picture, engine::Size room, float maximum = anyScale);
// Like `fitInto`, for a node of a layout; the picture is never enlarged.
void SetScaleByHolder(engine::Sprite* sprite, engine::Node* holder);

// --- Money and levels. A pay type is the id of the attribute that pays.

std::string payTypeStr(int payType, int count = 2);
std::string getAttrIconByPayType(int payType, int style);  // a letter of the fonts that draw prices; style 1 or 2
// Whether the player has that much. If not, a message tells him.
bool CanEnoughByPayType(int payType, int amount);
// Whether the player's level is high enough. If not, a message tells him.
bool FunctionByOpenLevel(int level);

// --- Times. Dates are by the player's clock.

std::string toHHMMSS(int64_t seconds);  // hours may pass 24; empty below 0
std::string toMMSS(int64_t seconds);    // without the hours; empty below 0
// With words for the units, and at most `style` units. Empty for 0 and less.
std::string toHHMMSSInChinese(int64_t seconds, int style);
std::string toDayHHMMSSInChinese(int64_t seconds, int style);
std::string GetTimeStr(std::time_t time);              // 2026- 3- 9 08:05
std::string _getTimeStr(std::time_t time, int style);  // 1: 03-09 08:05, 2: 08:05, others: 2026-03-09 08:05

// --- Texts.

std::string Trim(std::string_view text);  // of blanks at its ends
std::string replace_all(std::string_view text, std::string_view old, std::string_view replacement);
std::vector<std::string> SplitString(std::string_view text, char separator);  // keeps empty pieces
std::vector<int> subStringToVecInt(std::string_view text);                    // numbers joined by "|"

// How wide a text is: letters of one and two bytes count 1, others `weight`.
int getStrlen(std::string_view text, int weight);
// The text as it is up to the maximum width, else what lies within the cut width and "...". Letters of three bytes
// and more are 2 wide, all others 1.
std::string restrictStr(std::string_view text, int maximumWidth, int cutWidth);

// Whether a web page's link opens something in the game instead of another page.
bool IsSpecialUrl(std::string_view url);

// --- Others.

std::string CreateVioceFileName(uint64_t playerId);
std::string getCityInfoOnlyByAreaID(int areaId);  // the city's name, or that it is unknown

}  // namespace PelkoUtil
