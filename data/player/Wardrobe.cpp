/*
 * Keeps ids in plain vectors and answers from them what is owned or in use. Lists from the server
 * replace the old ones, while single additions skip ids that are already held. Questions about
 * effects that exclude each other also read the background table, which has to be loaded by then.
 */
#include "data/player/Wardrobe.h"

#include <algorithm>

#include "data/ConfigMgr.h"
#include "data/tables/BackgroundConfigData.h"

namespace {

bool contains(const std::vector<int>& ids, int id) {
    return std::ranges::find(ids, id) != ids.end();
}

}  // namespace

void Wardrobe::SetListGotAvatarId(const PelkoProtocol::AvatarFetchRsp& avatars) {
    avatars_.clear();
    for (const auto& avatar : std::span(avatars.astAvatarInfo, avatars.wNumber)) {
        avatars_.push_back(avatar.iAvatarID);
    }
    avatar_ = avatars.iAvatarID;
}

void Wardrobe::addNewAvatarId(int id) {
    if (id > 0 && !haveThisAvatar(id)) avatars_.push_back(id);
}

bool Wardrobe::haveThisAvatar(int id) const {
    return contains(avatars_, id);
}

void Wardrobe::addGotBackgr(int id) {
    if (!isGotBg(id)) backgrounds_.push_back(id);
}

bool Wardrobe::isGotBg(int id) const {
    return contains(backgrounds_, id);
}

void Wardrobe::InitBgEffectsData(const PelkoProtocol::SelEffectIDList& effects) {
    effects_.assign(effects.effectID, effects.effectID + effects.wNumber);
}

bool Wardrobe::isCurEffect(int id) const {
    return contains(effects_, id);
}

int Wardrobe::getBgStatus(int id) const {
    // Use is tested before ownership, because the town on screen can be another player's: its
    // background gives 3 even when this player lacks it.
    if (id == background_ || isCurEffect(id)) return 3;
    return isGotBg(id) ? 2 : 1;
}

// Effects of the same shEffectKind exclude each other. With effects of kinds 1 and 2 in use,
// another one of kind 2 gets the id of the second.
int Wardrobe::getMutualBgEffect(int id) const {
    const auto& table = config<BackgroundConfigData>();
    const tagBackground_Client* wanted = table.GetBackgroundById(id);
    if (!wanted) return 0;
    for (const int effect : effects_) {
        const tagBackground_Client* used = table.GetBackgroundById(effect);
        // The lookup gives null for unknown ids and for those of the display stand, so such
        // effects are passed over.
        if (used && used->shEffectKind == wanted->shEffectKind) return effect;
    }
    return 0;
}

void Wardrobe::initMansionClothes(const PelkoProtocol::MainBuildingClothesInfo& clothes) {
    mansionClothes_ = clothes.iClothesID;
    ownedMansionClothes_.clear();
    for (const auto& each : std::span(clothes.astBuildingClothesList, clothes.nClothesNumber)) {
        ownedMansionClothes_.push_back(each.iClothesID);
    }
}
