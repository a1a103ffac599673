#pragma once

#include "engine/core/Node.h"

// A resident's full picture, standing on the holder's middle; greyed while he isn't the player's.
void showNpcPicture(engine::Node* holder, int npcId, bool isOwned);
