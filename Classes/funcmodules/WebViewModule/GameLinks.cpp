/*
 * Turns the text of a page's link into an open window. The link is split at its colons: the second
 * piece selects a row of the table by name, and the third becomes the number for that row's
 * function. If the window needs the town while the player is in a mall, the link is handed to
 * WebViewMgr and a building request is sent. WebViewMgr then passes the same text to openGameLink
 * again once the town has loaded.
 */
#include "Classes/funcmodules/WebViewModule/GameLinks.h"

#include <cstdlib>

#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/ActivityModule/ActivityMgr.h"
#include "Classes/funcmodules/AdsModule/AdsMgr.h"
#include "Classes/funcmodules/BagModule/BagMgr.h"
#include "Classes/funcmodules/ExchangeModule/ExchangeMgr.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/LotteryModule/LotteryMgr.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/funcmodules/RankModule/RankMgr.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "Classes/funcmodules/StageModule/StageItemMgr.h"
#include "Classes/funcmodules/WebViewModule/WebViewMgr.h"
#include "data/ParameterNumbers.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"

namespace {

constexpr int guildFromLevel = 261;  // text

// Refuses silently, unlike the overload with a text. `level` is the number of a game parameter,
// not the level itself.
bool isOpen(int level) {
    return PelkoUtil::FunctionByOpenLevel(gameParameter(level));
}

// Whether the player has this level; if not, he is told by that text.
bool isOpen(int level, int refusal) {
    // The parameter's value is both the limit and the number put into the text: if it holds 12,
    // level 12 passes and level 11 is told 12.
    const int needed = gameParameter(level);
    if (player()->getCurLevel() >= needed) return true;
    tell(gameText(refusal, {needed}));
    return false;
}

void openGuild(int) {
    constexpr int guildPage = 4;
    // The level comes first, so a player below it is told why. If the parameter for guilds is 0 or
    // less, nothing opens and nothing is said.
    if (!isOpen(parameters::guildLevel, guildFromLevel) || gameParameter(parameters::guilds) <= 0) return;
    guilds()->showGuildDialog(true, true);
    GuideMgr::GetInstance()->ShowVersionIntoPage(guildPage, false);
}

// `open` is a plain function pointer, so a row's lambda can't capture anything; what it needs must
// come through `number` or a global accessor.
struct Link {
    std::string_view name;
    void (*open)(int number);
    bool isForTown = false;  // the player has to be in his own town for it
};

// Only "shop" and "lottery" use the number; the other rows ignore it. A new row needs a name of
// its own, since the search ends at the first match.
constexpr Link links[] = {
    {"shop", [](int building) { shop()->ShowDialogToggle(true, 0, 0, building); }, true},
    {"recharge", [](int) { fire("showRechargeDialog"); }},
    {"personal", [](int) { profiles()->ShowPersonalInfoDialog(true, 0); }},
    {"ad", [](int) { ads()->openAdsDialog(); }},
    {"guild", openGuild},
    {"friend", [](int) { friends()->ShowFriendsDialogByMenuType(FRIEND_PAGE_PLATFORM); }},
    {"bag", [](int) { BagMgr::GetInstance()->ShowBagDialogToggle(); }, true},
    {"car",
     [](int) {
         parking()->showGarageDialog(true);
         fire("EVENT_CLICK_BTN_GARAGE");
     }},
    {"rank", [](int) { ranking()->ShowDialogToggle(true); }},
    {"dance",
     [](int) {
         if (isOpen(parameters::danceLevel, texts::danceFromLevel)) stage()->ShowStageDialog();
     }},
    {"miracle",
     [](int) {
         BagMgr::GetInstance()->ShowBuildingUpgradeDialog();
         fire("EVENT_CLICK_BTN_BUILD_UPGRADE");
     },
     true},
    {"invite", [](int) { activities()->showInviteFeedDialog(); }},
    {"lottery",
     [](int lottery) {
         // The leading :: is needed because the parameter `lottery` hides the function of that
         // name.
         if (isOpen(parameters::lotteryLevel)) ::lottery()->openLottery(lottery);
     }},
    {"sail",
     [](int) {
         if (isOpen(parameters::shipLevel)) sail()->showDockDialog(true);
     }},
    {"exchange",
     [](int) {
         if (isOpen(parameters::shipLevel)) exchange()->ShowExchangeDialog(true, 0);
     }},
};

// The malls' activities have the same links.
void goHomeFor(const std::string& link) {
    // Stored before the request goes out, so that the link is already waiting whenever the town
    // reports that it has loaded. Only one link is kept: a second one replaces the first.
    WebViewMgr::GetInstance()->followAtHome(link);
    LoginMgr::GetInstance()->SendUserBuildingInfoRequest(false);
}

}  // namespace

void openGameLink(const std::string& link) {
    if (!guideAllows()) return;
    const std::vector<std::string> pieces = PelkoUtil::SplitString(link, ':');
    // "ui:shop:512" gives "ui", "shop" and "512". The first piece isn't compared here, because
    // openSpecialUrl has already chosen by prefix.
    if (pieces.size() < 2) return;
    // A missing number becomes 0, and so does one that doesn't start with digits, since atoi
    // reports no error.
    const int number = pieces.size() > 2 ? std::atoi(pieces[2].c_str()) : 0;
    for (const Link& known : links) {
        if (known.name != pieces[1]) continue;
        const bool isInMall = SceneMgr::GetInstance()->getCurrentType() == SCENE_MALL;
        // The mall matters only to rows marked for the town: there "ui:bag" waits for the way
        // home, while "ui:rank" opens at once.
        return known.isForTown && isInMall ? goHomeFor(link) : known.open(number);
    }
}
