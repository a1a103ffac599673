/*
 * Gives the picture and name of a reward: experience and prestige have their own, while other ids
 * are looked up as items, where the count goes into the name lookup.
 */
#include "Classes/innergame/mall/MallReward.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "data/Texts.h"

std::string mallRewardPicture(int id) {
    if (id == MALL_REWARD_EXP) return "mall/icon/mallexp.png";
    if (id == MALL_REWARD_PRESTIGE) return "mall/icon/prestige.png";
    return PelkoUtil::GetIconPathByID(id);
}

std::string mallRewardName(int id, int count) {
    constexpr int textExperience = 471, textPrestige = 472;
    if (id == MALL_REWARD_EXP) return gameText(textExperience);
    if (id == MALL_REWARD_PRESTIGE) return gameText(textPrestige);
    return PelkoUtil::getNameByItemID(id, count);
}
