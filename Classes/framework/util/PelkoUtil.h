#pragma once

#include <string>
#include <string_view>

#include "engine/core/Node.h"
#include "protocol/Items.records.h"

// Items and texts, as every screen shows them.
namespace PelkoUtil {

// The class of an item id; none when no range holds it.
PelkoProtocol::ITEM_CLASSIFY_TYPE GetItemTypeByID(int id);

// The picture of any item.
std::string GetIconPathByID(int id);

// The text as it is up to the maximum width, else what lies within the cut width and "...". Letters of three bytes
// and more are 2 wide, all others 1.
std::string restrictStr(std::string_view text, int maximumWidth, int cutWidth);

// At most so many bytes of a text, without half a letter at the end.
std::string_view firstBytes(std::string_view text, size_t most);

// Puts a picture into the middle of a room and scales it until it touches two sides.
void fitInto(engine::Node* picture, engine::Size room);

// Whether the player's level is high enough; else he is told.
bool FunctionByOpenLevel(int level);

std::string toDayHHMMSSInChinese(int64_t seconds, int style);  // in words
std::string toHHMMSS(int64_t seconds);                         // empty below 0

}  // namespace PelkoUtil
