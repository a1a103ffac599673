#pragma once

#include <map>
#include <memory>
#include <span>
#include <vector>

#include "Classes/framework/IModuleMgr.h"
#include "engine/core/Geometry.h"
#include "protocol/Items.records.h"
#include "protocol/Player.records.h"

namespace PelkoProtocol {
struct BackgroundEffectSelRsp;
struct GetLimitBuyedNumRspParam;
struct GetLimitPurchaseNumRspParam;
struct MarketBuyRespParam;
}  // namespace PelkoProtocol

class AvatarOperateDialog;
class ShopBreatheEffect;
class ShopDialog;
class ShopHandler;
class ShopUpgradeBuindingTip;
struct FashionData;
struct tagBuilding_Client;
struct tagExpandGrid_Client;
struct tagExpandMap_Client;
struct tagShop_Client;

// The town's shop: buildings, land, backgrounds, outfits and gifts. Its functions are spread over ShopMgr.cpp,
// BuildChecks.cpp, Purchases.cpp, and Looks.cpp (backgrounds, effects and outfits).
class ShopMgr : public IModuleMgr {
public:
    static ShopMgr* GetInstance();
    ShopMgr();
    ~ShopMgr() override;
    bool Init() override;
    bool Finalize() override;
    int GetModuleType() override { return ShopModule; }
    bool ResetModuleData() override;

    // --- Windows.
    // The menu, its part and the building to open at; 0 for none.
    void ShowDialogToggle(bool show, int menu, int subMenu, int buildingId);
    ShopDialog* getShopDialog();
    // The pulsing mark that points at an entry of the shop.
    ShopBreatheEffect* GetShopBreatheEffect();
    void ShowAvatarOperateDialog(const FashionData& outfit);
    // How a building grows, level by level, in a tip at that point of the screen.
    void ShowUpgradeBuildingTip(bool show, engine::Point point, int buildingId);
    void showNumberSelectDialog(const PelkoProtocol::AcceInfo& commodity);  // how many to buy
    // Asks how many of a gift to buy: as many as the player can pay and may have, but no more than `most` at once.
    // If he can't pay even one, he is shown the text with the number `tooDear`.
    void chooseGifts(const tagShop_Client& gift, int most, int tooDear);
    void showGiftDropDialog(int giftId);  // shows what may be inside the gift
    // Once a crop is chosen, an arrow shows beginners where to sow it.
    void PlantingGuideForNewPlayer(int buildingMainClass);

    // --- Marks on what is new, and with them on the HUD's shop button.
    void setNewVisible(int mainClass, int subClass, bool isNew);
    bool isExistShopNewRemind() const;
    bool isExistMainClassRemind(int mainClass) const;
    bool isExistSubClassRemind(int subClass) const;

    // --- Buildings.
    enum BuildLimit { BUILD_LOCKED = 0, BUILD_WITHOUT_LIMIT = 1, BUILD_BELOW_LIMIT = 2, BUILD_AT_LIMIT = 3 };
    BuildLimit getBuildLimit(const tagBuilding_Client* building);
    bool canBuild(const tagBuilding_Client* building);  // checks level, number and costs
    bool canBuildByBase(const tagBuilding_Client* building);
    bool canBuildByGreen(const tagBuilding_Client* building);

    // --- Land. A locked piece waits for the one before.
    bool isExpandLock(const tagExpandMap_Client* size) const;
    bool isExpandLock(const tagExpandGrid_Client* piece) const;
    bool canExpandByBase(const tagExpandMap_Client* size) const;
    bool canExpandByBase(const tagExpandGrid_Client* piece) const;
    void expandMap(const tagShop_Client& good);  // asks first where it costs diamonds

    // --- Purchases. They leave one after the other; "buySuccess" follows each, with its id.
    void RequestBuyItems(int thingId, int payType, uint16_t count, uint8_t reason);
    void bought(const PelkoProtocol::MarketBuyRespParam& purchase);
    void purchaseRefused(int thingId);
    // Whether a good that is sold for a time can be had now; else the player is told.
    bool CanLimitTimeBuild(int commodityId);
    // Opens a gift of experience right after its purchase, unless the player wants to keep it.
    bool autoExpGift(int commodityId, int count);
    bool opensAtOnce(int commodityId) const;
    void setOpensAtOnce(int commodityId, bool opens);

    // How many of a limited good the player has bought: of gifts, and of buildings.
    void SendLimitBuyedNumRequest();
    void SendLimitPurchaseNumRequest();
    uint8_t getLimitNumById(int commodityId) const;
    uint16_t getLimitPurchaseById(unsigned id) const;
    void setLimitBuyedData(int commodityId, uint8_t count) { giftsBought_[commodityId] = count; }
    void setLimitPurchaseData(unsigned id, uint16_t count) { purchases_[id] = count; }
    void processLimitBuyedRsp(const PelkoProtocol::GetLimitBuyedNumRspParam& counts);
    void processLimitPurchaseRsp(const PelkoProtocol::GetLimitPurchaseNumRspParam& counts);

    // --- Backgrounds and effects of the town. A preview shows on the map alone, until it is rolled back.
    void enterBgEffectEditUI(const tagShop_Client& good);
    void previewBgEffect(int backgroundId);
    void rollbackBgEffect(int backgroundId);
    void FetchGotBackgrList();
    void SendUseBackgroundRequest(int backgroundId);
    void ownsBackgrounds(std::span<const uint32_t> backgroundIds);
    void usesBackground(const PelkoProtocol::BackgroundEffectSelRsp& used);
    void endPreview(int backgroundId);  // called when the server has refused the background
    void givenBackground(int backgroundId);

    // --- Outfits.
    void FetchGotAvartarList();
    void WearAvatar(int avatarId);
    void wears(int avatarId);
    void UpdateAvatarView(PelkoProtocol::AVATAR_OP_CMD command, int avatarId);

private:
    void loggedIn(engine::Object*);

    std::unique_ptr<ShopHandler> handler_;
    engine::Ref<ShopDialog> dialog_;
    engine::Ref<AvatarOperateDialog> outfitDialog_;
    engine::Ref<ShopBreatheEffect> breathe_;
    engine::Ref<ShopUpgradeBuindingTip> upgradeTip_;

    std::map<int, std::vector<int>> newParts_;  // sub classes by main class
    std::map<int, uint8_t> giftsBought_;
    std::map<unsigned, uint16_t> purchases_;
    int wantedScenery_ = 0;  // is being put up
    int lostScenery_ = 0;    // was, when the connection broke
};

inline ShopMgr* shop() {
    return ShopMgr::GetInstance();
}
