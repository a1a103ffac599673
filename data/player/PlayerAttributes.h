#pragma once

#include <array>
#include <atomic>
#include <cstdint>
#include <map>
#include <optional>

// The player's attributes. An item id of 1 to 5 or 16 means the attribute, too.
enum BASEINFO_TYPE {
    BASEINFO_TYPE_GOLD = 1,
    BASEINFO_TYPE_GREEN = 2,
    BASEINFO_TYPE_HEART = 3,
    BASEINFO_TYPE_DIAMOND = 4,
    BASEINFO_TYPE_EXP = 5,
    BASEINFO_TYPE_LEVEL = 6,
    BASEINFO_TYPE_PROSPERITY = 7,
    BASEINFO_TYPE_HIGHESTPROSPERITY = 8,
    BASEINFO_TYPE_RECHARGE = 9,      // all that was ever paid
    BASEINFO_TYPE_PLATFORMVIP = 10,  // a bit for each membership
    BASEINFO_TYPE_HAMMER = 12,
    BASEINFO_TYPE_CHARM = 13,
    BASEINFO_TYPE_CHARMLEVEL = 14,
    BASEINFO_TYPE_SAIL = 15,
    BASEINFO_TYPE_MEDAL = 16,
    BASEINFO_TYPE_MALLCLOCK = 17,
    BASEINFO_TYPE_LOVEEXCHANGE = 18,
    BASEINFO_TYPE_SUPERMAYOR = 19,  // when it ends, in server seconds
    BASEINFO_TYPE_PLANEPAINT = 21,
    BASEINFO_TYPE_REPUTATION = 22,  // of the mansion: its level's value, and the points to spend
    BASEINFO_TYPE_REPUTATIONPOINT = 23,
    BASEINFO_TYPE_BUILDINGCARD = 24,
    BASEINFO_TYPE_CARPAINT = 25,
    BASEINFO_TYPE_SHIPPAINT = 26,
    BASEINFO_TYPE_DISPLAYCARD = 27,
    BASEINFO_TYPE_LAST = 30,
};

// Memberships of the login platforms, as bit numbers.
enum PLATFORM_VIP_TYPE {
    PLATFORM_VIP_LUMO = 1,
    PLATFORM_VIP_SOREL = 4,
    PLATFORM_VIP_LUMO_SUPER = 5,
};
constexpr bool hasPlatformVip(uint32_t bits, int type) {
    return type >= 0 && type < 32 && (bits >> type & 1);
}

// What the player has and is: gold, level, prosperity and the rest. An attribute that never came is 0.
class PlayerAttributes {
public:
    static constexpr int prosperityKinds = 13;

    int GetAttributeValueByID(int id) const;
    std::map<int, int32_t> getArrayAttribute() const { return attributes_; }
    // Takes all attributes from an array in which the index is the attribute's id. Nobody is told.
    void updateAttrs(const int32_t* values);
    // Changes one attribute and tells those whom it concerns.
    void updateOneAttr(int id, int32_t value);

    int getGoldCoin() const { return GetAttributeValueByID(BASEINFO_TYPE_GOLD); }
    int getGreenPoint() const { return GetAttributeValueByID(BASEINFO_TYPE_GREEN); }
    int getHeartValue() const { return GetAttributeValueByID(BASEINFO_TYPE_HEART); }
    int getDiamond() const { return GetAttributeValueByID(BASEINFO_TYPE_DIAMOND); }
    int getCurExp() const { return GetAttributeValueByID(BASEINFO_TYPE_EXP); }
    int getExpOfCurLevel() const;  // what this level takes; 0 for a level without a row
    int getCurLevel() const { return GetAttributeValueByID(BASEINFO_TYPE_LEVEL); }
    static int levelForOtherThreads() { return sharedLevel_; }
    int getProsPerity() const { return GetAttributeValueByID(BASEINFO_TYPE_PROSPERITY); }
    int getProsPerityByHighest() const { return GetAttributeValueByID(BASEINFO_TYPE_HIGHESTPROSPERITY); }
    int getRechargeTotalValue() const { return GetAttributeValueByID(BASEINFO_TYPE_RECHARGE); }
    int getHammer() const { return GetAttributeValueByID(BASEINFO_TYPE_HAMMER); }
    int getCharmValue() const { return GetAttributeValueByID(BASEINFO_TYPE_CHARM); }
    int getCharmLevelValue() const { return getCharmValue(); }
    int getCharmLevel() const { return GetAttributeValueByID(BASEINFO_TYPE_CHARMLEVEL); }
    int getSailValue() const { return GetAttributeValueByID(BASEINFO_TYPE_SAIL); }
    int getMedalValue() const { return GetAttributeValueByID(BASEINFO_TYPE_MEDAL); }
    int getMallClock() const { return GetAttributeValueByID(BASEINFO_TYPE_MALLCLOCK); }
    int getPlanePaint() const { return GetAttributeValueByID(BASEINFO_TYPE_PLANEPAINT); }
    int getMansionReputationLevelValue() const { return GetAttributeValueByID(BASEINFO_TYPE_REPUTATION); }
    int getMansionReputationPoint() const { return GetAttributeValueByID(BASEINFO_TYPE_REPUTATIONPOINT); }
    int getBuildingCard() const { return GetAttributeValueByID(BASEINFO_TYPE_BUILDINGCARD); }
    int getCarPaint() const { return GetAttributeValueByID(BASEINFO_TYPE_CARPAINT); }
    int getShipPaint() const { return GetAttributeValueByID(BASEINFO_TYPE_SHIPPAINT); }
    int getDisplayLibCard() const { return GetAttributeValueByID(BASEINFO_TYPE_DISPLAYCARD); }

    bool isOpenPlatFormByType(int type) const {
        return hasPlatformVip(GetAttributeValueByID(BASEINFO_TYPE_PLATFORMVIP), type);
    }
    bool isLumoPlatformVip() const { return isOpenPlatFormByType(PLATFORM_VIP_LUMO); }
    bool isSorelPlatformVip() const { return isOpenPlatFormByType(PLATFORM_VIP_SOREL); }

    int getCurVipLevel() const;  // follows from the recharge total
    bool isSuperMayor() const { return getSuperMayorLeftTime() > 0; }
    int64_t getSuperMayorLeftTime() const;  // seconds
    bool isAdsOpen() const;                 // whether the pictures of activities may be shown

    // Where the prosperity comes from, by kind: of the player's own town, and of the one on screen.
    void updateProsperityValues(const int32_t* values) { setProsperity(ownProsperity_, values); }
    void updateCurProsValues(const int32_t* values) { setProsperity(shownProsperity_, values); }
    int getProsperityByType(int kind) const { return prosperityOf(ownProsperity_, kind); }
    int getCurProsByType(int kind) const { return prosperityOf(shownProsperity_, kind); }
    // The whole prosperity of the town on screen.
    int getCurProsperity() const { return shownTotal_; }
    void setCurProsperity(int prosperity) { shownTotal_ = prosperity; }

protected:
    static inline std::atomic<int> sharedLevel_;

private:
    using Prosperity = std::array<int32_t, prosperityKinds>;
    static void setProsperity(Prosperity& prosperity, const int32_t* values);
    static int prosperityOf(const Prosperity& prosperity, int kind) {
        return kind >= 0 && kind < prosperityKinds ? prosperity[kind] : 0;
    }
    void _updateVipLevel();

    std::map<int, int32_t> attributes_;
    Prosperity ownProsperity_{}, shownProsperity_{};
    int shownTotal_ = 0;
    std::optional<int> toldVipLevel_;
};
