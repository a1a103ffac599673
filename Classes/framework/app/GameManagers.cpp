/*
 * Brings the managers to life by calling their accessors one after another. The results are
 * dropped, since only the making counts here. Game::Init runs this once, after the login scene is
 * up and before the resource check begins. A new manager belongs at the place in the sequence
 * where its turn at login and logout should come.
 */
#include "Classes/framework/Answers.h"
#include "Classes/framework/app/Game.h"
#include "Classes/funcmodules/ActivityModule/ActivityMgr.h"
#include "Classes/funcmodules/AdsModule/AdsMgr.h"
#include "Classes/funcmodules/BagModule/BagMgr.h"
#include "Classes/funcmodules/ContractModule/ContractMgr.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/MailModule/MailMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingMgr.h"
#include "Classes/funcmodules/MarketModule/MarketMgr.h"
#include "Classes/funcmodules/MoorModule/MoorMgr.h"
#include "Classes/funcmodules/NoticeModule/NoticeMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "Classes/funcmodules/PushModule/PushMgr.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "Classes/funcmodules/RechargeModule/RechargeMgr.h"
#include "Classes/funcmodules/ShareModule/ShareMgr.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "Classes/funcmodules/TradeModule/TradeMgr.h"
#include "Classes/funcmodules/VipModule/VipMgr.h"
#include "Classes/funcmodules/WishlistModule/WishlistMgr.h"
#include "Classes/innergame/mall/BagModule/MallBagMgr.h"
#include "Classes/innergame/mall/CommonDialogModule/MallCommonDialogMgr.h"
#include "Classes/innergame/mall/CustomerModule/MallCustomerMgr.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "Classes/innergame/mall/MapModule/MallMapMgr.h"
#include "Classes/innergame/mall/ShelfUpgradeModule/ShelfUpgradeMgr.h"
#include "Classes/innergame/mall/StorageModule/MallStorageMgr.h"
#include "idstorage/IDStorageMgr.h"
#include "net/MessageManager.h"
#include "net/MessageManagerProcess.h"

// Each call makes a manager, which subscribes its events. So this order is also the one in which they act on a
// login and are reset at a logout. The HUD's manager is not among them: the tables that it reads are loaded only
// at the end of the resource check.
void Game::makeManagers() {
    // This is the object whose Update runs in each frame of the game, so the answer handler is in
    // place before the first frame that could hand it a message.
    GamePlay::MessageManagerProcess::GetInstance()->InsertHander(&AnswerHandler::get());
    // Init has already used LoginMgr to call Enter, so on that path it exists by now and keeps its
    // place ahead of the managers below.
    LoginMgr::GetInstance();
    townItems();
    parking();
    quests();
    market();
    // Comes after the town items, parking, quests and market, so these four subscribe before it
    // does.
    GamePlay::MessageManager::GetInstance();
    profiles();
    contracts();
    trade();
    friends();
    VipMgr::GetInstance();
    activities();
    storage();
    mails();
    pool();
    BagMgr::GetInstance();
    ads();
    shop();
    RechargeMgr::GetInstance();
    ShareMgr::GetInstance();
    guilds();
    NoticeMgr::GetInstance();
    IDStorageMgr::GetInstance();
    PushMgr::GetInstance();
    berths();
    // The mall's group starts here, behind the town's managers, and so takes its turn after them.
    malls();
    mallMap();
    MallStorageMgr::GetInstance();
    mallCustomers();
    upgrades();
    MallBagMgr::GetInstance();
    MallCommonDialogMgr::GetInstance();
    // Acts after all the others in this list.
    planes();
}
