#pragma once

#include <string>
#include <string_view>

#include "engine/core/Node.h"
#include "protocol/Items.records.h"

struct tagBuilding_Client;

// Items and texts, as every screen shows them.
namespace PelkoUtil {

// The class of an item id; none when no range holds it.
PelkoProtocol::ITEM_CLASSIFY_TYPE GetItemTypeByID(int id);

// The picture of any item.
std::string GetIconPathByID(int id);

// The mansion at a level (0: the own one's) from one of its directions, in a skin (0: the one that it wears).
std::string GetMansionSpritePath(int level, int direction, int skin);
// The tiles that a building covers when it stands in that direction; for the mansion, by its present level.
engine::Size GetMansionTileSizeByConfig(const tagBuilding_Client* building, int direction);

// The text as it is up to the maximum width, else what lies within the cut width and "...". Letters of three bytes
// and more are 2 wide, all others 1.
std::string restrictStr(std::string_view text, int maximumWidth, int cutWidth);

// At most so many bytes of a text, without half a letter at the end.
std::string_view firstBytes(std::string_view text, size_t most);

// Puts a picture into the middle of a room and scales it until it touches two sides.
void fitInto(engine::Node* picture, engine::Size room);

}  // namespace PelkoUtil
