#pragma once

#include <string>

// What malls give besides items. In a list of rewards these stand where an item has its id.
enum MALL_REWARD { MALL_REWARD_EXP = -1, MALL_REWARD_PRESTIGE = -2 };

// The picture and the name of one of these two, or of an item.
std::string mallRewardPicture(int id);
std::string mallRewardName(int id, int count);
