#include "Classes/framework/EventTypes.h"
#include "Classes/framework/Requests.h"
#include "Classes/framework/Timer.h"
#include "Classes/framework/UIComponent/AbstractPanel.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/ActivityModule/ActivityMgr.h"
#include "Classes/funcmodules/AdsModule/AdsMgr.h"
#include "Classes/funcmodules/BottleModule/BottleMgr.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/ExchangeModule/ExchangeMgr.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/HelpModule/HelpMgr.h"
#include "Classes/funcmodules/IncomeModule/IncomeMgr.h"
#include "Classes/funcmodules/LoginModule/LoginHandler.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/LoginModule/view/StartingPage.h"
#include "Classes/funcmodules/MailModule/MailMgr.h"
#include "Classes/funcmodules/MainUIModule/MainUI.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingMgr.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "Classes/funcmodules/MessageBoardModule/MessageBoardMgr.h"
#include "Classes/funcmodules/MoorModule/MoorMgr.h"
#include "Classes/funcmodules/NoticeModule/NoticeMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "Classes/funcmodules/VoiceModule/VoiceMgr.h"
#include "Classes/funcmodules/WishlistModule/WishlistMgr.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"
#include "engine/device/Clock.h"
#include "engine/device/TimeUtility.h"
#include "platform/JavaBridge.h"

// What the game does when a login has succeeded and when the player's town has come. The server expects the
// requests in this order.

using namespace PelkoProtocol;

namespace {

constexpr int platformFriends = 1, gameFriends = 6;
constexpr int newsPage = 1;

void keepPlayer(const LoginResponse& login) {
    DataManager* data = DataManager::getInstance();
    data->gameServerId = login.iGameServerID;
    data->setGuestMode(login.bGuestMode);
    data->getUserData()->initUserData(login);
    if (data->isGuestMode()) ConfigMgr::GetInstance()->InitGuestModeConfigs();
    sail()->setOpenMapPoints(login.iNumber, login.pointIDList);
}

void keepTown(const GetBuildingInfoResponse& answer) {
    const LoveAndBuildingAllInfo& town = answer.stLoveAndBuildingAllInfo;
    DataManager* data = DataManager::getInstance();
    UserData* user = data->getUserData();
    user->initBuildingInfo(answer);
    bottles()->setCurrentTimes(town.bBottleLeastCount);
    user->SetCurBackgrId(static_cast<int>(town.dwSelBackgroundID));
    user->InitBgEffectsData(town.stSelEffectIDList);
    data->setCurrentUid(UserData::g_UserId);
}

void showLand(const BuildingInfo& map) {
    MapMgr::GetInstance()->initMapData({static_cast<float>(map.wStartXPos), static_cast<float>(map.wStartYPos)},
                                       map.wMapLength, map.wMapWidth, map.iExpandMapMaxIndex);
}

bool isInOwnTown() {
    return SceneMgr::GetInstance()->getCurrentType() == SCENE_TOWN && isAtHome();
}

void fetchVehicles() {
    auto* const ships = sail();
    parking()->sendParkingRequest();
    ships->sendFetchPortReq(0);
    berths()->SendFetchMoorPosReq(UserData::g_UserId);
    ships->sendFetchDockShipReq(0);
    ships->sendFetchDockShipPartReq(0);
    planes()->SendFetchGaragePlaneReq();
    malls()->fetchMallBuildingInfoRequest();
    planes()->SendPlaneFetchParkPosReq();
    planes()->sendFetchFlightReq();
}

void keepNews(const LoveAndBuildingAllInfo& town) {
    const BuildingAllInfo& all = town.stBuildingAllInfo;
    activities()->SetCurrentContinLoginDay(all.bContinLoginDay);
    activities()->SetCurrentDailySignDay(all.stSignInRewardInfo);

    UserData* user = player();
    user->setPlatFormFriendReward(town.stRewardInfo.wPlatformFriendReward);
    user->setGameFriendReward(town.stRewardInfo.wGameFriendReward);
    user->setMessageBoardNew(town.bNewMessage);
    user->SetAreaID(static_cast<int>(all.dwAreaID));
    user->SetCurAvartar(all.stLeadingRoleInfo.iCurAvatarID);
}

void askWhoNeedsHelp() {
    for (int kind : {ENROLL_PRODUCE, ENROLL_PARKING}) help()->sendFetchNeedHelpInfo(kind);
}

void askAboutFriendsAnew() {
    askWhoNeedsHelp();
    for (const int list : {platformFriends, gameFriends}) friends()->SendFetchFriendGameInfo(list);
}

// For the first town after the start or a logout. The buildings aren't put on the map here: the town scene does
// that as it opens.
void beginFirstTown() {
    LoginMgr::GetInstance()->setInit(true);
    GuideMgr::GetInstance()->ShowVersionIntoPage(newsPage, false);
    if (!DataManager::getInstance()->bEverPlayStarting()) StartingPage::getInstance()->show();
    VoiceMgr::getInstance()->sendMediaAuthKeyReq();
    askWhoNeedsHelp();
    fire("firstLoginSuccess");
}

// For the player's own town when it comes again: after a lost connection, or a visit to a friend.
void comeHome() {
    if (MainUI* hud = MainUIMgr::getUI()) hud->GoHome();
    fire("backHomeFromFriend");
    mails()->SendFetchHasNew(nullptr);
    ads()->isHomeAgain();
    const CityData& city = *DataManager::getInstance()->getCityData();
    townItems()->InitMapData(city.getBuildingInfo(), city.getBuildingExtraInfo(), city.getHelpInfo(), 0, 0);
}

void askWhatIsMissing() {
    const UserData& user = *player();
    if (!user.hasInitGender() && !GuideMgr::GetInstance()->GetCurGuideId()) {
        profiles()->ShowSelectGenderDialog();
    }
    if (gameParameter(parameters::wishPool) > 0) pool()->getAchieveCount();
    if (!user.isInitAvatarList()) shop()->FetchGotAvartarList();
}

// Today by the server, whose day ends at midnight UTC, and by the phone, whose day ends at the player's midnight.
std::pair<int64_t, std::time_t> today() {
    constexpr int day = 86400;
    const int64_t now = DataManager::getInstance()->getServerTime();
    return {now / day, TesselLib::CTimeUtility::GetTodayTime(now, 0)};
}

// The player's own counts go first, since the features show them. He goes on playing while they ask for the rest.
void beginDay() {
    const Asked::Quietly quietly;
    player()->beginDay();
    fire("newDay");
}

void askForNews(LoginHandler& login) {
    const Asked::Quietly quietly;
    login.askForNews();
}

// Vehicles and building sites count single seconds, and none of them passes while the machine sleeps. Whoever
// comes back from another app gets all this with his login, and whoever comes home from another place with his
// town.
void makeUpForSleep() {
    if (!UserData::g_UserId || LoginHandler::g_isRelogin || !isInOwnTown()) return;
    const Asked::Quietly quietly;
    if (guideAllows()) fetchVehicles();
}

// Open windows fetch their data again when a day ends, since daily counts start anew. What each of the player's
// own days brings comes at his midnight.
class DayWatch : public engine::Object {
public:
    // Called at each login. The town that it brings is of the day on which the server has told its time.
    void begin(LoginHandler& login) {
        constexpr int second = 1000;
        shownDay_ = {};
        lastLook_ = engine::Clock::steady();
        EventDispacher::getInstance()->addEvent(this, &DayWatch::timeCame, "systemtimecomplete");
        watch_.every(second, [this, &login] { look(login); });
    }

private:
    void timeCame(engine::Object*) {
        if (!shownDay_.first) shownDay_ = today();
    }
    void look(LoginHandler& login) {
        constexpr int minute = 60'000;
        const int64_t now = engine::Clock::steady();
        if (now - std::exchange(lastLook_, now) > minute) makeUpForSleep();
        if (!UserData::g_UserId || !shownDay_.first) return;
        const auto before = std::exchange(shownDay_, today());
        if (before == shownDay_) return;
        if (guideAllows()) before.first != shownDay_.first ? beginDay() : askForNews(login);
        AbstractPanel::fetchAllAnew();
    }

    std::pair<int64_t, std::time_t> shownDay_;
    int64_t lastLook_ = 0;
    Timer watch_;
};

}  // namespace

void LoginHandler::OnLoginResponse(const LoginResponse& login) {
    ShowSysProgress(false);
    LoginMgr::GetInstance()->ClearLoginTimer();
    LoginMgr::GetInstance()->takeBackReconnect();
    keepPlayer(login);
    ads()->SendTimeSyncReq();
    ads()->SendFetchAdsInfo();
    // A relogin leaves the tutorial where it is, unless no town has come yet: then it is the first login, tried
    // again.
    if (!g_isRelogin || !LoginMgr::GetInstance()->GetInit())
        GuideMgr::GetInstance()->SetStartGuideId(login.wGuildStep);
    GuideMgr::GetInstance()->tellEndAgain(login.wGuildStep);
    fetchTown();

    shop()->SendLimitBuyedNumRequest();
    shop()->SendLimitPurchaseNumRequest();
    IncomeMgr::GetInstance()->Init();  // reads this account's file
    if (g_isRelogin && guideAllows()) {
        askAboutFriendsAnew();
        NoticeMgr::GetInstance()->FetchNotice(nullptr);
        shop()->FetchGotAvartarList();  // one may have been bought just as the connection broke
    }
    guilds()->ClearTmpGuildData();
    friends()->SendFetchBlackList();
    friends()->ClearBlack();
    exchange()->ResetSee();
    m_gLoginRequestRetryCount = 0;
    fire("loginSuccess");
    AbstractPanel::fetchAllAnew();
    singleton<DayWatch>()->begin(*this);
}

void LoginHandler::fetchTown() {
    if (!LoginMgr::GetInstance()->GetInit()) {
        LoginMgr::GetInstance()->SetLoginTimer();  // a second press would begin the login anew
        return SendGetBuildingInfo(true);
    }
    if (!guideAllows()) return;
    profiles()->UploadLastIcon();
    auto* const items = townItems();
    if (g_isRelogin && !items->isVisitorScene() && items->HasBeenInitMapItem()) return SendGetBuildingInfo(true);
    // The clouds close over what is on screen, and then ask for the player's town.
    MainUIMgr::getInstance()->PlayStartEnterFriendCloudEffect(true);
}

void LoginHandler::OnGetBuildingInfo(const GetBuildingInfoResponse& answer) {
    g_isRelogin = false;
    LoginMgr::GetInstance()->ClearLoginTimer();
    // He may only have looked at another app while he was writing.
    if (!isInOwnTown()) board()->ShowMsbAddDialog(false, 0, 0, false, false);
    SceneMgr::GetInstance()->SwitchScene(SCENE_TOWN);
    keepTown(answer);
    showLand(answer.stLoveAndBuildingAllInfo.stBuildingAllInfo.stBuildingInfo);
    fetchVehicles();
    keepNews(answer.stLoveAndBuildingAllInfo);
    stands()->_OnFetchDisplayStandInfo(nullptr);
    LoginMgr::GetInstance()->GetInit() ? comeHome() : beginFirstTown();
    askWhatIsMissing();
}

void LoginHandler::takeNews(const GetBuildingInfoResponse& town) {
    keepNews(town.stLoveAndBuildingAllInfo);
}

void LoginHandler::OnGetDiamondInfo(const GetDiamondResponse& answer) {
    if (GuideMgr::GetInstance()->GetCurGuideId()) return;  // the tutorial shows a number of its own
    DataManager* data = DataManager::getInstance();
    data->updateOneUserData(BASEINFO_TYPE_DIAMOND, answer.iDiamond);
    if (MainUI* hud = MainUIMgr::getUI()) hud->getMoneyUI()->update();
    data->UpdateMonthCardLeftDays(answer.dwMonthCardEndTime);
    fire("UPDATEMONTHCARDLEFTDAYS", EventTypes::EventMonthCardLeftDaysData::create());
    quests()->SendDiscountFetchRequest();
}
