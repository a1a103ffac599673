/*
 * Keeps, for producing and for parking, how often the player has helped and which friends ask for
 * help, and runs the windows that show it. Requests carry only the kind of help. Answers about the
 * counts and friends are stored in helps_ first and then passed to the page of that kind if it is
 * open, so a closed page misses nothing. Answers for the log of helpers are not stored and reach
 * it only while it is open.
 */
#include "Classes/funcmodules/HelpModule/HelpMgr.h"

#include <algorithm>

#include "Classes/framework/Requests.h"
#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/framework/WindowWords.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/HelpModule/UI/HelpFeedbackDialog.h"
#include "Classes/funcmodules/HelpModule/UI/HelpPages.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"

using namespace PelkoProtocol;

namespace {

// The word's argument is the kind of help as a decimal text; atoi gives 0 for a text without a
// number.
const WindowWords words{
    {"helpers", [](const std::string& kind) { help()->showHelpFeedbackDialog(std::atoi(kind.c_str())); }}};

// Sends a request that says only which kind of help it is about; `part` is that request's place in the message.
template <class Part>
void askFor(int command, int kind, Part part) {
    // The kind travels in one byte, so it must lie between 0 and 255.
    askAndWait<Beg_Request>(
        command, [=](Beg_Request& request) { (request.stRequestParam.*part).bType = static_cast<uint8_t>(kind); });
}

}  // namespace

HelpMgr* HelpMgr::getInstance() {
    return singleton<HelpMgr>();
}

HelpMgr::HelpMgr() {
    ResetModuleData();
    const auto askWhoNeedsHelp = [this](engine::Object*) {
        // The counts and the list of friends are fetched again for both kinds when a new day
        // begins.
        for (const int kind : {ENROLL_PRODUCE, ENROLL_PARKING}) sendFetchNeedHelpInfo(kind);
    };
    EventDispacher::getInstance()->addEvent(this, askWhoNeedsHelp, "newDay");
}
HelpMgr::~HelpMgr() = default;

bool HelpMgr::ResetModuleData() {
    // Both kinds get an entry at once. The answers below accept only kinds that have one, so an
    // unknown kind is dropped and never added by `helps_[...]`.
    helps_ = {{ENROLL_PRODUCE, {}}, {ENROLL_PARKING, {}}};
    return true;
}

// --- What is known.

void HelpMgr::Help::setGiven(int count) {
    given = count;
    // Only set here, never cleared, so it stays true if `free` grows later. `free` must be up to
    // date before this call.
    if (given == free) reachedLimit = true;
}

const BegFriend* HelpMgr::Help::find(uint64_t uid) const {
    const auto found = std::ranges::find(friends, uid, &BegFriend::ullUid);
    return found == friends.end() ? nullptr : &*found;
}

const HelpMgr::Help* HelpMgr::helpOf(int kind) const {
    const auto found = helps_.find(kind);
    return found == helps_.end() ? nullptr : &found->second;
}

// In each friend's town the player may help one building a day, and park as many cars as there is room for.
bool HelpMgr::canHelpByUid(int kind, uint64_t uid) const {
    // 0 stands for no particular friend, so no single friend can rule the help out.
    if (!uid) return true;
    const Help* help = helpOf(kind);
    const BegFriend* asking = help ? help->find(uid) : nullptr;
    // The friend must be among those asking. bState marks a friend already helped and counts only
    // for producing.
    return asking && (kind == ENROLL_PARKING || !asking->bState);
}

bool HelpMgr::hasFreeHelpTimeByType(int kind, uint64_t uid) const {
    const Help* help = helpOf(kind);
    // With 3 free helps, 2 given leaves one and 3 given leaves none. The test of `help` comes
    // first, because canHelpByUid(kind, 0) is true even for an unknown kind.
    return help && canHelpByUid(kind, uid) && help->given < help->free;
}

void HelpMgr::forget(uint64_t uid) {
    // The friend is removed from both kinds; the counts of helps given stay.
    for (auto& [kind, help] : helps_)
        std::erase_if(help.friends, [uid](const BegFriend& asking) { return asking.ullUid == uid; });
}

bool HelpMgr::needShowAlert(int kind) const {
    const Help* help = helpOf(kind);
    if (::friends()->IsMyFriend(townItems()->getVisitorId())) return false;
    // Both are needed: the limit was reached at some time, and the present counts still stand at
    // it.
    return help && help->reachedLimit && help->given == help->free;
}

// --- Windows.

HelpProduceDialog* HelpMgr::pageOf(int kind) const {
    // Null when the page is closed or the kind is unknown, so callers must test the result.
    if (kind == ENROLL_PRODUCE) return whileOpen(producePage_);
    return kind == ENROLL_PARKING ? whileOpen(parkingPage_) : nullptr;
}

void HelpMgr::showNewHelpDlg() {
    showPage(lastPage_);
}

void HelpMgr::showPage(int kind) {
    // Every kind other than producing opens the parking page.
    kind == ENROLL_PRODUCE ? showHelpProduceDialog() : showHelpParkingDialog();
}

void HelpMgr::showHelpProduceDialog() {
    // The other page is closed first, so that the two are not open together.
    if (HelpProduceDialog* other = pageOf(ENROLL_PARKING)) other->show(false);
    madeOnce(producePage_)->show(true);
}

void HelpMgr::showHelpParkingDialog() {
    if (HelpProduceDialog* other = pageOf(ENROLL_PRODUCE)) other->show(false);
    madeOnce(parkingPage_)->show(true);
}

void HelpMgr::showHelpFeedbackDialog(int kind) {
    madeOnce(log_)->showDialog(kind);
}

// --- Requests.

void HelpMgr::sendAskForHelp(int kind) {
    askFor(BEG_ASK_FRIENDS, kind, &BegRequestParam::stBegAskToReq);
}
void HelpMgr::sendFetchNeedHelpInfo(int kind) {
    askFor(BEG_FETCH, kind, &BegRequestParam::stBegGetListReq);
}
void HelpMgr::sendGetReward(int kind) {
    askFor(BEG_TAKE_AWARD, kind, &BegRequestParam::stBegAwardReq);
}
void HelpMgr::sendRefreshHelpInfo(int kind) {
    askFor(BEG_REFRESH, kind, &BegRequestParam::stBegRefreshReq);
}
void HelpMgr::sendFetchHelpReplistInfo(int kind) {
    askFor(BEG_FETCH_HELPERS, kind, &BegRequestParam::stBegRspListReq);
}

// --- Answers.

void HelpMgr::processFetchNeedHelpInfoRsp(const BegGetListRsp& answer) {
    if (!helps_.contains(answer.bType)) return;
    Help& help = helps_[answer.bType];
    // Set before setGiven, which compares with it. If `free` rises from 3 to 5 and 3 helps are
    // given, the opposite order would report the limit as reached.
    help.free = answer.iFreeRspNum;
    help.rewarded = answer.iMaxRspNum;
    help.setGiven(answer.iCurRspNum);
    // Replaces the whole list with the first iNumber entries; 0 empties it.
    help.friends.assign(answer.astBegFriend, answer.astBegFriend + answer.iNumber);
    if (HelpProduceDialog* page = pageOf(answer.bType)) {
        page->updateView(help.given, help.rewarded, help.free, help.friends);
        page->updateReward(answer.bIsAwarded, answer.stAward);
    }
}

void HelpMgr::processRefreshHelpInfoRsp(const BegRefreshRsp& answer) {
    if (!helps_.contains(answer.bType)) return;
    Help& help = helps_[answer.bType];
    // Written directly and not through setGiven, so a refresh leaves reachedLimit alone. `free` is
    // not taken from this answer and keeps its last value.
    help.given = answer.iCurRspNum;
    help.rewarded = answer.iMaxRspNum;
    help.friends.assign(answer.astBegFriend, answer.astBegFriend + answer.iNumber);
    if (HelpProduceDialog* page = pageOf(answer.bType))
        page->updateView(help.given, help.rewarded, help.free, help.friends);
}

void HelpMgr::processGetRewardRsp(const BegAwardRsp& answer) {
    // An answer to taking the reward means that it is now taken, hence the fixed `true`.
    if (HelpProduceDialog* page = pageOf(answer.bType)) page->updateReward(true, answer.stAward);
}

void HelpMgr::processAskForHelpRsp(const BegAskToRsp& answer) {
    if (HelpFeedbackDialog* log = whileOpen(log_)) log->updateDialog(answer);
}

void HelpMgr::processFetchHelpReplistInfoRsp(const BegRspListRsp& answer) {
    if (HelpFeedbackDialog* log = whileOpen(log_)) log->updateDialog(answer);
}

void HelpMgr::processUpdateHelpTimesNotify(const BegFreeNtf& notice) {
    if (!helps_.contains(notice.bType)) return;
    Help& help = helps_[notice.bType];
    help.setGiven(notice.iCurNum);
    // The friend's state matters only for producing, since canHelpByUid ignores it for parking.
    if (notice.bType != ENROLL_PRODUCE) return;
    const auto asking = std::ranges::find(help.friends, notice.stBegFriend.ullUid, &BegFriend::ullUid);
    // A friend who is not in the list is not added; only the count above has changed then.
    if (asking != help.friends.end()) asking->bState = notice.stBegFriend.bState;
}
