/*
 * Answers requests to buy goods, to list what the player owns to wear and to put it on. A purchase
 * goes through buy: it finds the price, lets mayBuy and isPastLimit object, takes the payment and
 * has deliver hand over the goods. Owned outfits, owned backgrounds and the counts of limited
 * goods are kept in the player's state as the records that the answers carry, so fetching them is
 * a copy. What is in use is kept in the town. Handlers reach the owned lists through outfitsOf and
 * backgroundsOf, which first complete them.
 */
#include "Classes/funcmodules/ShopModule/Shop.records.h"
#include "data/ParameterNumbers.h"

#include <algorithm>

#include "engine/device/TimeUtility.h"
#include "protocol/Player.records.h"
#include "server/Attributes.h"
#include "server/Bag.h"
#include "server/Medals.h"
#include "server/Quests.h"
#include "server/Tables.h"
#include "server/Town.h"

using namespace PelkoProtocol;
using server::Town;

namespace server::shop {

// --- What the player owns to wear, himself and his town. What he wears belongs to the town.

AvatarFetchRsp& outfitsOf(Call& call) {
    auto& outfits = call.player.state<AvatarFetchRsp>();
    // Copied from the town at each call, so dress has to change the town's value and nothing else.
    outfits.iAvatarID = Town(call).all().stBuildingAllInfo.stLeadingRoleInfo.iCurAvatarID;
    // An empty list gets the outfit that he wears as its first entry. Without it he couldn't put
    // that one on again after changing.
    if (!outfits.wNumber) outfits.astAvatarInfo[outfits.wNumber++].iAvatarID = outfits.iAvatarID;
    return outfits;
}

bool owns(const BackgroundEffectFetchRsp& backgrounds, int id) {
    return std::ranges::count(std::span(backgrounds.backgroundID, backgrounds.wNumber), static_cast<uint32_t>(id));
}

// Doesn't look for duplicates. The callers have made sure that the id is new, by owns or because
// the list is empty. A full list stays as it is.
void gain(BackgroundEffectFetchRsp& backgrounds, uint32_t id) {
    if (backgrounds.wNumber < std::size(backgrounds.backgroundID))
        backgrounds.backgroundID[backgrounds.wNumber++] = id;
}

// Weather that costs nothing is everybody's, such as the clear sky that ends the rain.
BackgroundEffectFetchRsp& backgroundsOf(Call& call) {
    constexpr int weather = 14;  // a part of the shop
    auto& backgrounds = call.player.state<BackgroundEffectFetchRsp>();
    // This must come before the free weather: as soon as one entry is in the list, wNumber isn't
    // zero any more, and the background in use would not be entered.
    if (!backgrounds.wNumber) gain(backgrounds, Town(call).all().dwSelBackgroundID);
    // This runs at each call and not just for a new player, so weather that becomes free later
    // reaches everybody. The test with owns keeps it from being entered twice.
    for (const tagShop_Client* good : server::tables().shop.getShopConfigs(SHOP_BACKGROUNDS, weather))
        if (!good->iPrice && !owns(backgrounds, good->iGoodsID))
            gain(backgrounds, static_cast<uint32_t>(good->iGoodsID));
    return backgrounds;
}

bool owns(const AvatarFetchRsp& outfits, int id) {
    return std::ranges::count(std::span(outfits.astAvatarInfo, outfits.wNumber), id, &AvatarInfo::iAvatarID);
}

void outfits(Call& call, const AvatarOperate_Request&, AvatarOperate_Response& response) {
    response.stResponseParam.stAvatarFetchRsp = outfitsOf(call);
}

void dress(Call& call, const AvatarOperate_Request& request, AvatarOperate_Response& response) {
    const int id = request.stRequestParam.stAvatarDressReq.iAvatarID;
    if (!owns(outfitsOf(call), id)) {
        response.wResult = refused;
        return;
    }
    Town(call).all().stBuildingAllInfo.stLeadingRoleInfo.iCurAvatarID = id;
    response.stResponseParam.stAvatarDressRsp.iAvatarID = id;
}

void backgrounds(Call& call, const BackgroundEffectOp_Request&, BackgroundEffectOp_Response& response) {
    response.stBackgroundEffectOpRspInfo.stBackgroundEffectFetchRsp = backgroundsOf(call);
}

// Changes a background. Each brings its green points only while it is in use.
void changeLook(Belongings& belongings, uint32_t& used, uint32_t id) {
    // Adds the green points of a background, or takes them away with sign -1. An id without a row
    // counts for nothing.
    const auto count = [&](uint32_t background, int sign) {
        const auto* row = server::tables().backgrounds.GetBackgroundById(static_cast<int>(background));
        if (!row) return;
        belongings.add(server::greenPoints, sign * row->iGreen);
    };
    // The old one has to be counted out before used is overwritten, since used refers to the place
    // in the town itself. Going from 30 green points to 50 gives -30 and +50, so 20 more; choosing
    // the one in use again gives -30 and +30, so no change.
    count(used, -1);
    count(id, 1);
    used = id;
}

// Whether that effect can't be in use beside the one of the row.
bool isReplacedBy(uint32_t used, const tagBackground_Client& row) {
    const auto* other = server::tables().backgrounds.GetBackgroundById(static_cast<int>(used));
    // An id without a row is in nobody's way. The row's own id is of the same kind, so choosing an
    // effect again finds its own slot.
    return other && other->shEffectKind == row.shEffectKind;
}

// A picture has one place in the town, dwSelBackgroundID. The other kinds share a list that holds
// at most one effect of a kind, so a new effect either takes the slot of its kind or needs a free
// one.
void look(Call& call, const BackgroundEffectOp_Request& request, BackgroundEffectOp_Response& response) {
    constexpr int picture = 1;
    const uint32_t id = request.stBackgroundEffectOpReqInfo.stBackgroundEffectSelReq.dwID;
    const auto* row = server::tables().backgrounds.GetBackgroundById(static_cast<int>(id));
    if (!row || !owns(backgroundsOf(call), row->dwID)) {
        response.wResult = refused;
        return;
    }
    LoveAndBuildingAllInfo& town = Town(call).all();
    Belongings belongings(call);
    auto& told = response.stBackgroundEffectOpRspInfo.stBackgroundEffectSelRsp;
    told.dwID = id;
    if (row->shEffectKind == picture) {
        changeLook(belongings, town.dwSelBackgroundID, id);
    } else {
        SelEffectIDList& effects = town.stSelEffectIDList;
        uint32_t* const end = effects.effectID + effects.wNumber;
        uint32_t* const replaced =
            std::find_if(effects.effectID, end, [row](uint32_t used) { return isReplacedBy(used, *row); });
        // Nothing of this kind is in use, so end is the first slot behind the used ones. It is set
        // to 0 before it is counted, because a list that was shortened leaves old ids behind its
        // end, and changeLook would take away green points for such an id.
        if (replaced == end) {
            // Just a new slot needs room. Replacing an effect works in a full list, too.
            if (effects.wNumber == std::size(effects.effectID)) {
                response.wResult = refused;
                return;
            }
            *replaced = 0;
            ++effects.wNumber;
        }
        changeLook(belongings, *replaced, id);
        // Copied after changeLook, so that the answer already has the new effect.
        told.stSelEffectIDList = effects;
    }
    belongings.tellChanges();
}

// --- Limited goods: the lists that the player asks for.

int bought(Call& call, int commodity, int more = 0) {
    auto& counts = call.player.state<GetLimitBuyedNumRspParam>();
    auto* const end = counts.astOneMarketBuyLimitInfo + counts.wNumber;
    auto* const found =
        std::find_if(counts.astOneMarketBuyLimitInfo, end,
                     [commodity](const OneMarketBuyLimitInfo& each) { return each.iCommodityID == commodity; });
    if (found == end) {
        // Asking about a good that was never bought gives 0 and takes no slot in the list.
        if (!more || counts.wNumber == std::size(counts.astOneMarketBuyLimitInfo)) return 0;
        *found = {.iCommodityID = commodity, .bBuyNum = 0};
        ++counts.wNumber;
    }
    // The count is a byte and stops at 255: 250 and 10 more make 255, where a plain cast would
    // give 4.
    return found->bBuyNum = static_cast<uint8_t>(std::min(found->bBuyNum + more, 255));
}

// Works as bought does, but on the list that mayBuy compares with bLimitNum. Its counts have 16
// bits and stop at 65535.
int purchased(Call& call, uint32_t id, int more = 0) {
    auto& counts = call.player.state<GetLimitPurchaseNumRspParam>();
    auto* const end = counts.astInfoList + counts.wNumber;
    auto* const found = std::find_if(counts.astInfoList, end,
                                     [id](const LimitPurchaseBuildInfo& each) { return each.dwID == id; });
    if (found == end) {
        if (!more || counts.wNumber == std::size(counts.astInfoList)) return 0;
        *found = {.dwID = id, .wBuyNum = 0};
        ++counts.wNumber;
    }
    return found->wBuyNum = static_cast<uint16_t>(std::min(found->wBuyNum + more, 65535));
}

void limitedGoods(Call& call, const Market_Request&, Market_Response& response) {
    response.stMarketRespParam.stGetLimitBuyedNumRspParam = call.player.state<GetLimitBuyedNumRspParam>();
}
void limitedPurchases(Call& call, const Market_Request&, Market_Response& response) {
    response.stMarketRespParam.stGetLimitPurchaseNumRspParam = call.player.state<GetLimitPurchaseNumRspParam>();
}

// --- Purchases.

bool isOnSaleNow(const tagShop_Client& good, uint32_t now) {
    std::time_t start = 0, end = 0;
    TesselLib::CTimeUtility::ConvertTimeStringToUnixTime(good.szStartTime, start);
    TesselLib::CTimeUtility::ConvertTimeStringToUnixTime(good.szEndTime, end);
    // Both ends belong to the sale. An end of 0 or less means that the sale doesn't end.
    return start <= now && (end <= 0 || end >= now);
}

// Only looks and changes no count, so buy can still refuse for other reasons afterwards.
bool mayBuy(Call& call, const tagShop_Client& good, int count) {
    if (!isOnSaleNow(good, call.now)) return false;
    // Layouts are only placed. As goods, their numbers would mean gold and the like.
    if (good.iSubClass == SHOP_LAYOUTS) return false;
    // The wanted number counts, too: with a limit of 5 and 3 bought, 2 more are allowed and 3 more
    // are not. A limit of 0 is none.
    if (good.bLimited && good.bLimitCount && bought(call, good.iCommodityID) + count > good.bLimitCount)
        return false;
    if (good.bLimitNum && purchased(call, static_cast<uint32_t>(good.iCommodityID)) + count > good.bLimitNum) {
        return false;
    }
    if (good.iKind == SHOP_KIND_BACKGROUND) return count == 1 && !owns(backgroundsOf(call), good.iGoodsID);
    // Other kinds than outfits are decided here: all may be bought except land. What follows is
    // for outfits.
    if (good.iKind != SHOP_KIND_OUTFIT) return good.iKind != SHOP_KIND_LAND;
    // An outfit without a row is refused here. deliver relies on that, as it uses the row without
    // looking.
    const auto* outfit = server::tables().outfits.GetAvatarConfigRefByID(good.iGoodsID);
    return outfit && count == 1 && !owns(outfitsOf(call), good.iGoodsID) &&
           attribute(call.player, server::charmLevel) >= outfit->dwNeedCharmLevel;
}

// Hands over what has been paid for; mayBuy must have agreed if there is a good. Without one, as
// for a material or the clock, the thing goes to the belongings by its id. Backgrounds and outfits
// don't: they go into the lists of what is owned.
void deliver(Call& call, Belongings& belongings, const tagShop_Client* good, int id, int count) {
    const int kind = good ? good->iKind : int{SHOP_KIND_OTHER};
    if (kind == SHOP_KIND_BACKGROUND) {
        gain(backgroundsOf(call), static_cast<uint32_t>(good->iGoodsID));
    } else if (kind == SHOP_KIND_OUTFIT) {
        auto& owned = outfitsOf(call);
        if (owned.wNumber < std::size(owned.astAvatarInfo))
            owned.astAvatarInfo[owned.wNumber++].iAvatarID = good->iGoodsID;
        const auto* outfit = server::tables().outfits.GetAvatarConfigRefByID(good->iGoodsID);
        constexpr int moreCharm = 12;
        // Of the outfit's attributes, those with the id moreCharm take effect at once, when it is
        // bought and not when it is worn.
        for (const auto& gain : std::span(outfit->astAttr, static_cast<size_t>(outfit->iAttrNum))) {
            if (gain.iValue && gain.dwAttrID == moreCharm) give(call, server::charm, gain.iValue);
        }
    } else {
        belongings.add(id, count);
    }
}

// Whether he would own more of a building than his level allows. The bag counts, too.
bool isPastLimit(Call& call, int building, int more) {
    const int most = server::tables().buildings.getCurrentMaxNum(building, attribute(call.player, server::level));
    // A maximum of 0 means that there is no limit.
    if (!most) return false;
    const auto id = static_cast<uint32_t>(building);
    int64_t owned = std::ranges::count(Town(call).buildings(), id, &OneBuildingInfo::dwID);
    const auto& bag = server::Bag(call).contents();
    for (const KitBagData& entry : std::span(bag.astKitBagDataList, bag.wNumber))
        owned += entry.dwBuildingID == id ? entry.wNum : 0;
    // With a maximum of 3, one in the town and one in the bag, 1 more is allowed, but 2 more would
    // make 4.
    return owned + more > most;
}

// Buildings are paid for when they are placed, except for those that a saved layout lacks. What isn't in the shop
// costs diamonds.
void buy(Call& call, const Market_Request& request, Market_Response& response) {
    constexpr int mallClocks = 17;
    constexpr uint16_t hasEnoughOfThese = 2101;
    const MarketBuyReqParam& wish = request.stMarketReqParam.stMarketBuyReqParam;
    const tagShop_Client* const good = server::tables().shop.getShopConfigByCommodityID(wish.iThingID);
    const auto* const material = server::tables().materials.getMaterialConfigByID(wish.iThingID);
    const int payType = good ? int{good->bPayType} : int{server::diamonds};
    // The shop's price goes first, then the material's price in diamonds, then the parameter for
    // the clock. What has none of these gets 0 and is refused below. The 64 bits are for the
    // product with the number: 100000 times 60000 doesn't fit into 32.
    const int64_t price = good       ? good->iPrice
                          : material ? material->dwDiamondPrice
                          : wish.iThingID == mallClocks
                              ? server::tables().parameters.getParaConfigByID(parameters::clockPrice)
                              : 0;
    Belongings belongings(call);
    response.wResult = refused;
    // The player's way of paying must be the one that belongs to the thing. A price of 0 is
    // accepted for goods of the shop, as free ones are listed there, but not for anything else.
    if (!wish.wThingNum || wish.iPayType != payType || price < 0 || (!good && !price) ||
        (good && !mayBuy(call, *good, wish.wThingNum))) {
        return;
    }
    if (isPastLimit(call, wish.iThingID, wish.wThingNum)) {
        response.wResult = hasEnoughOfThese;
        return;
    }
    if (price * wish.wThingNum > belongings.count(payType)) {
        response.wResult = server::tooLittle(payType);
        return;
    }
    // The last check before anything is changed. From here on the purchase can't fail, so payment
    // and delivery stay together.
    response.wResult = server::noRoomFor(call, wish.iThingID, wish.wThingNum);
    if (response.wResult) return;
    belongings.add(payType, static_cast<int>(-price * wish.wThingNum));
    deliver(call, belongings, good, wish.iThingID, wish.wThingNum);
    belongings.tellChanges();
    server::countHousesForMedals(call, wish.iThingID, wish.wThingNum);
    didWork(call, QuestWork::buy, wish.iThingID, wish.wThingNum);
    MarketBuyRespParam& answer = response.stMarketRespParam.stMarketBuyRespParam;
    answer = {.iThingID = wish.iThingID,
              .iPayType = wish.iPayType,
              .wThingNum = wish.wThingNum,
              .bBuyReason = wish.bBuyReason};
    if (good && good->bLimited) {
        // Counted after the purchase has succeeded. The same call that raises the count returns
        // the new total for the answer.
        answer.bBuyedNum = static_cast<uint8_t>(bought(call, wish.iThingID, wish.wThingNum));
        purchased(call, static_cast<uint32_t>(wish.iThingID), wish.wThingNum);
    }
}

const Answer answers[] = {{MARKET_BUY, buy},
                          {MARKET_LIMITED_GOODS, limitedGoods},
                          {MARKET_LIMITED_PURCHASES, limitedPurchases},
                          {AVATAR_OP_FETCH, outfits},
                          {AVATAR_OP_DRESS, dress},
                          {BACKGROUND_FETCH, backgrounds},
                          {BACKGROUND_SELECT, look}};

}  // namespace server::shop

// Where several effects of one kind are in use, the last one stays. The list is closed up in
// place: kept doesn't get ahead of used, so no entry is overwritten before it is read. If 11 and
// 13 are of one kind in the list 11, 12, 13, then 11 goes and 12 and 13 move to the first two
// slots.
void server::keepOneEffectOfAKind(Call& call) {
    SelEffectIDList& effects = Town(call).all().stSelEffectIDList;
    const uint32_t* const end = effects.effectID + effects.wNumber;
    uint16_t kept = 0;
    for (const uint32_t* used = effects.effectID; used != end; ++used) {
        const auto* row = tables().backgrounds.GetBackgroundById(static_cast<int>(*used));
        // An id without a row has no kind to compare, so it stays in the list.
        const bool isReplaced =
            row && std::any_of(used + 1, end, [row](uint32_t later) { return shop::isReplacedBy(later, *row); });
        if (isReplaced) {
            // changeLook added these points when the effect came into use, so they go with it.
            attribute(call.player, greenPoints) -= row->iGreen;
        } else {
            effects.effectID[kept++] = *used;
        }
    }
    effects.wNumber = kept;
}
