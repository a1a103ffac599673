#pragma once

#include <span>
#include <vector>

#include "protocol/Player.records.h"
#include "protocol/login/Login.records.h"

// What the player has to wear and to show: avatars, backgrounds with their effects, and clothes of the mansion.
class Wardrobe {
public:
    void SetListGotAvatarId(const PelkoProtocol::AvatarFetchRsp& avatars);
    const std::vector<int>& GetListGotAvatarId() const { return avatars_; }
    bool isInitAvatarList() const { return !avatars_.empty(); }
    void addNewAvatarId(int id);
    bool haveThisAvatar(int id) const;
    int GetCurAvartar() const { return avatar_; }
    void SetCurAvartar(int id) { avatar_ = id; }

    void SetGotListBackgr(std::span<const uint32_t> ids) { backgrounds_.assign(ids.begin(), ids.end()); }
    void addGotBackgr(int id);
    bool isGotBg(int id) const;
    int GetCurBackgrId() const { return background_; }  // of the town on screen, like its effects
    void SetCurBackgrId(int id) { background_ = id; }
    void InitBgEffectsData(const PelkoProtocol::SelEffectIDList& effects);
    const std::vector<int>& getBgEffects() const { return effects_; }
    bool isCurEffect(int id) const;
    // 3 for a background in use, 2 for one that the player only owns, 1 for any other.
    int getBgStatus(int id) const;
    // The effect in use that this one would replace; 0 when there is none.
    int getMutualBgEffect(int id) const;

    void initMansionClothes(const PelkoProtocol::MainBuildingClothesInfo& clothes);
    int GetCurMansionID() const { return mansionClothes_; }  // 0 for the mansion's own look
    void SetCurMansionID(int id) { mansionClothes_ = id; }
    const std::vector<int>& GetBuildingClothes() const { return ownedMansionClothes_; }

private:
    std::vector<int> avatars_, backgrounds_, effects_, ownedMansionClothes_;
    int avatar_ = 0, background_ = 0, mansionClothes_ = 0;
};
