// Where the work of a quest is done.
#include <algorithm>
#include <vector>

#include "Classes/funcmodules/BagModule/BagMgr.h"
#include "Classes/funcmodules/BottleModule/BottleMgr.h"
#include "Classes/funcmodules/ChatModule/ChatMgr.h"
#include "Classes/funcmodules/CommunityModule/CommunityMgr.h"
#include "Classes/funcmodules/ContractModule/ContractMgr.h"
#include "Classes/funcmodules/ExchangeModule/ExchangeMgr.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/HelpModule/HelpMgr.h"
#include "Classes/funcmodules/LotteryModule/LotteryMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingMgr.h"
#include "Classes/funcmodules/MarketModule/MarketMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "Classes/funcmodules/QuestModule/UI/QuestDialog.h"
#include "Classes/funcmodules/RankModule/RankMgr.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "Classes/funcmodules/ShareModule/ShareMgr.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "Classes/funcmodules/StudyModule/StudyMgr.h"
#include "Classes/funcmodules/TownCopyModule/TownCopyMgr.h"
#include "Classes/funcmodules/TradeModule/TradeMgr.h"
#include "Classes/funcmodules/WebViewModule/WebViewMgr.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "data/tables/Quests.records.h"
#include "engine/core/Events.h"

namespace {

using Node = const tagQuestNode&;
// One place and the kinds of work, as in wNodeType, that are done there. The function is a plain
// pointer, so a lambda used here can't capture anything and has to take all it needs from the
// node.
struct Link {
    std::vector<int> conditions;
    void (*go)(Node node);
};

// Entries that name a menu but no building pass 0 as the last number.
void openShop(int menu, int subMenu, int buildingId) {
    shop()->ShowDialogToggle(true, menu, subMenu, buildingId);
}

// Opening the page is reported at once with the node's type, which the other links don't do. Type
// 69 opens the view as type 0, type 113 as type 1. The type is set before the window is toggled.
void openPage(Node node) {
    constexpr int activities = 69;
    WebViewMgr::GetInstance()->SetWebViewType(node.wNodeType == activities ? 0 : 1);
    WebViewMgr::GetInstance()->ShowDialogToggle();
    quests()->SendFinishCondRequest(node.wNodeType);
}

// Shares a picture of the screen, on which the quest's own window isn't to be seen.
void shareScreen(Node) {
    constexpr int feed = 9;
    QuestDialog* const dialog = quests()->getQuestDialog();
    // quests() still has this window open here, since QuestDialog closes itself only after the
    // link has run. The picture is drawn between the two setVisible calls, so they have to stay
    // around it.
    dialog->setVisible(false);
    ShareMgr::GetInstance()->ShareToFriendCircle(feed, ShareMgr::GetInstance()->DrawScreen(), "");
    dialog->setVisible(true);
}

void enterGuild(Node) {
    guilds()->showGuildDialog(true, true);
    const uint64_t guild = guildData()->GetMyGuildDetailInfo().stGuildInfo.ullGuildUid;
    // The guild window opens in either case. A uid of 0 means there is no guild to enter, and no
    // request is sent.
    if (guild) guilds()->SendEnterGuildCSReq(guild, 0);
}

void enterMall(Node node) {
    // For these kinds of work the item id is the number of a mall, sent as a single byte. With 0
    // the node names no mall, and the choice is left to entryMyMallByLastID.
    const auto mallId = static_cast<uint8_t>(node.iItemID);
    if (node.iItemID) {
        malls()->fetchMyMallInfoRequest(mallId);
    } else {
        malls()->entryMyMallByLastID();
    }
}

// Built at the first call and kept from then on. No kind of work stands in two entries; as the
// search stops at the first match, a second entry for the same kind would never be reached.
const std::vector<Link>& links() {
    static const std::vector<Link> all{
        // --- The shop.
        {{1, 4, 7, 50},
         [](Node node) {
             // Without an item there is nothing to look for, so the shop stays closed.
             if (node.iItemID) openShop(0, 0, node.iItemID);
         }},
        {{6},
         [](Node node) {
             // This kind names its goods in iShopItemID, not in iItemID as the entry above. Type
             // 16 uses the same field, but opens the shop even when it is 0.
             if (node.iShopItemID) openShop(0, 0, node.iShopItemID);
         }},
        {{16}, [](Node node) { openShop(8, 0, node.iShopItemID); }},
        {{73},
         [](Node node) {
             if (node.iItemID) openShop(10, 34, node.iItemID);
         }},
        {{75},
         [](Node node) {
             // The item id only decides whether the shop opens and isn't passed on; the menu
             // numbers alone choose the page. The next entry does the same.
             if (node.iItemID) openShop(12, 21, 0);
         }},
        {{76},
         [](Node node) {
             if (node.iItemID) openShop(11, 13, 0);
         }},

        // --- The town.
        {{8, 74}, [](Node) { storage()->ShowDialogToggle(true); }},
        {{19, 123}, [](Node) { townItems()->showMansionDialog(); }},
        {{122}, [](Node) { townItems()->ShowMansionSkinDialog(); }},
        {{29}, [](Node) { townItems()->showMansionNpcDialog(); }},
        {{22, 23}, [](Node) { contracts()->toggleDialog(true); }},
        {{27}, [](Node) { trade()->ShowTradeDialog(true); }},
        {{28}, [](Node) { BagMgr::GetInstance()->ShowBagDialogToggle(); }},
        {{44, 45}, [](Node) { BagMgr::GetInstance()->ShowBuildingUpgradeDialog(); }},
        {{71, 72}, [](Node) { copies()->ShowTownCopyDialog(true); }},
        {{108}, [](Node) { study()->toggleDialog(true); }},
        {{109}, [](Node) { market()->toggleDialog(true); }},
        {{37, 99}, [](Node) { parking()->showGarageDialog(true); }},
        {{10, 13, 57, 59}, [](Node node) { quests()->showGraphicalDialog(true, node.wNodeType); }},

        // --- Players.
        {{9, 15, 21, 26, 30, 34}, [](Node) { friends()->ShowFriendsDialogByMenuType(FRIEND_PAGE_GAME); }},
        {{25, 31}, [](Node) { friends()->ShowFriendsDialogByMenuType(FRIEND_PAGE_PLATFORM); }},
        {{63, 64},
         [](Node) {
             friends()->ShowFriendsDialogByMenuType(FRIEND_PAGE_GAME);
             bottles()->showDialog(true);
         }},
        {{12}, [](Node) { ranking()->ShowDialogToggle(true); }},
        {{14, 36}, [](Node) { profiles()->ShowPersonalInfoDialog(true, 0); }},
        {{38}, [](Node) { ShareMgr::GetInstance()->ShareToOneFriend(2, 0, nullptr, ""); }},
        {{39}, shareScreen},
        {{70}, [](Node) { community()->ShowCommunityStarsDialog(true); }},
        {{100}, [](Node) { help()->showHelpProduceDialog(); }},
        {{101}, [](Node) { help()->showHelpParkingDialog(); }},
        {{124}, [](Node) { chat()->showChatDialog(); }},
        {{62}, [](Node) { guilds()->showGuildDialog(true, true); }},
        {{65}, enterGuild},

        // --- What is bought, and other places.
        {{41, 42, 43, 96}, [](Node) { lottery()->SendFetchLotteryRequest(); }},
        {{51, 93}, [](Node) { fire("showRechargeDialog"); }},
        {{69, 113}, openPage},
        {{52, 54, 58, 60}, [](Node) { sail()->showPortDialog(1); }},
        {{53}, [](Node) { sail()->showDockDialog(true); }},
        {{61}, [](Node) { exchange()->ShowExchangeDialog(true, 0); }},
        {{78, 80, 82, 83, 84, 85, 86, 87, 89, 90, 91}, enterMall},
        {{81}, [](Node) { malls()->fetchMyMallInfoRequest(1); }},
        {{94, 95, 97, 98}, [](Node) { malls()->entryMyMallByLastID(); }}};
    return all;
}

}  // namespace

// Runs the first entry that lists the node's type and stops. A node of type 16 with the shop item
// 5 ends in openShop(8, 0, 5), while a type that no entry lists falls out of the loop.
void goWhereQuestIsDone(const tagQuestNode& node) {
    for (const Link& link : links()) {
        if (std::ranges::count(link.conditions, node.wNodeType)) return link.go(node);
    }
}
