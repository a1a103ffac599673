#pragma once

#include <string>

// What malls give beside items, where a list needs an id for each.
enum MALL_REWARD { MALL_REWARD_EXP = -1, MALL_REWARD_PRESTIGE = -2 };

// Of those two, or of an item.
std::string mallRewardPicture(int id);
std::string mallRewardName(int id);
