// The common dialogs with something in them, for journeys.

#include <cstring>

#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/framework/WindowWords.h"
#include "Classes/funcmodules/CommDialogModule/CommDialogMgr.h"
#include "Classes/funcmodules/MapItemModule/parking/CarPartsChoice.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/NoticeModule/NoticeUI.h"
#include "Classes/funcmodules/ProgressModule/ProgressManager.h"
#include "Classes/funcmodules/ShopModule/PurchaseChoice.h"
#include "Classes/funcmodules/StageModule/StageItemMgr.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "Classes/funcmodules/TipModule/DisplayStandTips.h"
#include "Classes/funcmodules/TipModule/FloatTipDown.h"
#include "Classes/funcmodules/TipModule/FloatTipUp.h"
#include "Classes/funcmodules/TipModule/NumberSignal.h"
#include "Classes/funcmodules/TipModule/ProsperityTip.h"
#include "Classes/middle/headMgr/HeadMgr.h"
#include "data/player/DataManager.h"
#include "engine/core/Director.h"

using namespace engine;

namespace {

// Sample ids for the words below. They are handed to the game's own windows as they stand, so what
// a window shows for one of them comes from the game's tables.
constexpr int gold = 1, bread = 213002, gift = 260001, bakery = 530001, house = 540101, neighbour = 600002,
              car = 100003, clerk = 600001;
constexpr Point topLeft{300, 590};
constexpr const char* longText =
    "The weather station has announced a week of sunshine. Water your fields in the morning, and don't forget the "
    "flowers in front of the mansion!";

// Gives 0 for an empty text or one that doesn't start with a number. Callers that can't use 0 see
// to it themselves: queueItems raises it to 1, and "item" takes the bakery when its argument is
// empty.
int number(const std::string& text) {
    return std::atoi(text.c_str());
}

// Goes through the same queue as real rewards, with their priority 1. Repeats are allowed, so a
// word used twice queues two dialogs. No things are passed along, so this suits only the kinds
// that need no more than a value, a count and a text.
void queue(CommDialogType kind, int value, int count = 1, std::string_view text = {}) {
    popups()->AddDialogQueue(kind, value, count, text, nullptr, 1, true);
}

// The argument says how many of the five samples to show, counted from the front of the list.
void queueItems(const std::string& count) {
    const std::vector<tagGeneralThing> things = {{gold, 12500}, {bread, 20}, {house, 1}, {neighbour, 1}, {car, 1}};
    // The manager gets a bare pointer, so the count must stay within the list: "3" gives gold,
    // bread and house, an empty argument only gold, and "9" all five. The `::` is needed because
    // the new variable already hides the function in its own initializer.
    const int number = std::clamp(::number(count), 1, static_cast<int>(things.size()));
    popups()->AddDialogQueue(CommDialogType::moreItems, 0, number, {}, things.data(), 1, true);
}

// Only the exact word "parts" opens the choice of car parts. Anything else, an empty argument
// included, opens the purchase.
void choose(const std::string& what) {
    const bool isCar = what == "parts";
    NumberSelectDialog::choose(isCar ? carPartsChoice({.dwAcceID = 101002, .dwCount = 40})
                                     : purchaseChoice({.dwAcceID = gift, .dwCount = 40}));
}

// An invisible node at that place, for windows that open beside something.
Node* anchor(Point place = {568, 320}) {
    // The reference is weak, so the scene alone keeps the sprite. When the sprite has been
    // destroyed or has left the stage, the next call puts a new one into the scene that runs then.
    static Weak<Node> spot;
    if (!spot || !spot->onStage()) {
        spot = Sprite::create("UI/common/signInfo.png");
        Director::get().runningScene()->addChild(spot);
    }
    // Set on each call, because all the tips share this one node: the prosperity tips ask for
    // topLeft, the text tips take the default place. A later call also moves the node for a tip
    // that is still open.
    spot->setPosition(place);
    return spot;
}

// The dialog takes its data from the town on screen, so a made-up player is handed in first, as if
// the server had answered with him.
void heart() {
    PelkoProtocol::PlayerSnapInfo friendly;
    friendly.ullUid = 1001;
    std::strcpy(friendly.szRoleName, "Captain Amos");
    HeadMgr::getInstance()->onPlayerSnapInfoResponse(1, &friendly);
    // Must come before the entry is queued, since the queue notes whose town is on screen at the
    // moment an entry is added.
    DataManager::getInstance()->setCurrentUid(friendly.ullUid);
    queue(CommDialogType::heart, 0);
}

void balloons() {
    Node* scene = Director::get().runningScene();
    FloatTip* tips[] = {FloatTipDown::create(gold, 125), FloatTipUp::create(bread, 3, true),
                        FloatTipUp::create(bread, 2, false)};
    float x = 300;
    for (FloatTip* tip : tips) {
        // x grows before it is used, so the balloons stand at 450, 600 and 750.
        tip->setPosition({x += 150, 300});
        scene->addChild(tip);
        tip->show(true);
    }
}

void badges() {
    float x = 400;
    for (int number : {0, 7, 128}) {
        NumberSignal* badge = NumberSignal::create();
        badge->SetNumber(number);
        // The badges stand at 480, 560 and 640, and try zero, one digit and three digits.
        badge->setPosition({x += 80, 200});
        Director::get().runningScene()->addChild(badge);
    }
}

void notice(bool normal) {
    // Made at the first call and held from then on, so that later calls show the same strip again,
    // even if it has left the scene meanwhile.
    static Ref<NoticeUI> strip = NoticeUI::create();
    strip->ShowNotice(true, normal, longText);
}

// Each word has a function that gets the word's argument as a text, empty if there is none. Most
// ignore it. "item" reads an id from it, and "notice" passes normal as true only without one.
// queueItems and choose have the fitting signature and stand here without a lambda.
const WindowWords words{
    {"alert", [](auto&) { tell("Your warehouse is full."); }},
    {"badges", [](auto&) { badges(); }},
    {"balloons", [](auto&) { balloons(); }},
    {"check",
     [](auto&) {
         MessageBoxMgr::GetInstance()->ShowMessageBoxCheckDialog("Sell 3 bakeries?", "Never ask again", true);
     }},
    {"confirm", [](auto&) { MessageBoxMgr::GetInstance()->ShowMessageBoxDialog(longText, {}, nullptr, 1); }},
    {"gift", [](auto&) { storage()->showItemOpenDialog(gift, 5); }},
    {"guest", [](auto&) { popups()->showMessageNoticeDialog(); }},
    {"guestAtLogin", [](auto&) { popups()->showMessageNoticeDialogInLoginView(); }},
    {"heart", [](auto&) { heart(); }},
    {"item", [](auto& id) { queue(CommDialogType::newItem, id.empty() ? bakery : number(id), 20); }},
    {"items", queueItems},
    {"mail", [](auto&) { popups()->showNpcNoticeDialog(NPC_NOTICE_MAIL, longText, clerk, {}); }},
    {"notice", [](auto& kind) { notice(kind.empty()); }},
    {"code", [](auto&) { stage()->ShowStagePasswordDialog(true, 0, 0); }},
    {"number", choose},
    {"progress", [](auto&) { ProgressManager::GetInstance()->ShowProgress(); }},
    {"progressEnd", [](auto&) { ProgressManager::GetInstance()->HideProgress(); }},
    {"prosperity", [](auto&) { ProsperityTip::getInstance()->show(anchor(topLeft), true); }},
    {"showroom", [](auto&) { DisplayStandProsperityTip::getInstance()->show(anchor(topLeft), true); }},
    {"showroomCars",
     [](auto& kind) { DisplayStandMachineTip::getInstance()->show(anchor(topLeft), number(kind)); }},
    {"tip", [](auto&) { DefaultTip::getInstance()->show(longText, anchor(), 304, Align::left, -20); }},
    {"tipAbove", [](auto&) { DefaultTipDown::getInstance()->show(longText, anchor(), 304, Align::centre, 30); }},
    {"tipAboveLeft", [](auto&) { UIUtil::PressRightUpTips(nullptr, 0, 599, anchor(), Align::left, 30); }},
    {"tipAboveRight",
     [](auto&) { DefaultTipDownR::getInstance()->show(longText, anchor(), 304, Align::left, 30); }},
    {"tipRight", [](auto&) { UIUtil::PressHelp(nullptr, 0, 599, anchor(), Align::left, -20); }},
    {"version",
     [](auto&) { popups()->showNpcNoticeDialogInLoginView(NPC_NOTICE_NEW_VERSION, longText, clerk, {}); }},
    {"vip", [](auto&) { queue(CommDialogType::vipLevelUp, 5); }},
};

}  // namespace
