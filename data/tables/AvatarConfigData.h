#pragma once

#include <algorithm>
#include <span>
#include <string_view>

#include "data/Table.h"
#include "data/tables/Social.records.h"

// What an outfit brings, by the numbers of its attributes.
enum OutfitGain { OUTFIT_CHARM = 12, OUTFIT_PROSPERITY = 13 };

inline int outfitGain(const tagAvatarAttr_Client& outfit, OutfitGain kind) {
    const std::span gains(outfit.astAttr, static_cast<size_t>(outfit.iAttrNum));
    const auto gain = std::ranges::find(gains, kind, [](const auto& each) { return int(each.dwAttrID); });
    return gain == gains.end() ? 0 : gain->iValue;
}

// What players can wear.
class AvatarConfigData {
public:
    int Load() { return tables::load(avatars_); }
    const tagAvatarAttr_Client* GetAvatarConfigRefByID(int id) const { return avatars_.find(id); }
    // The outfit with that id; all 0 when there is none.
    tagAvatarAttr_Client GetAvatarConfigByID(int id) const {
        const tagAvatarAttr_Client* avatar = avatars_.find(id);
        return avatar ? *avatar : tagAvatarAttr_Client();
    }
    // Whether two wear the same. Neighbours have rows of their own for the shop's clothes, since pictures of an
    // outfit show its wearer, too.
    bool areSameClothes(int one, int other) const {
        const tagAvatarAttr_Client *first = avatars_.find(one), *second = avatars_.find(other);
        return one == other || (first && second && std::string_view(first->szMaleName) == second->szMaleName);
    }

private:
    tables::Table<tagAvatarAttr_Client> avatars_;
};
