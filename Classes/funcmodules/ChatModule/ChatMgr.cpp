/*
 * Connects the chat's messages from the server with its data and windows. A line the player sends
 * isn't stored at once: it comes back from the server and takes the same way as everybody else's.
 * Incoming lines pass the level check, are measured, go into data_, and then the open window
 * refreshes. Windows are made at their first use, and updates reach them only while they are open.
 * Each change of a mark for news ends in _updateNew, which tells every place that shows one.
 */
#include "Classes/funcmodules/ChatModule/ChatMgr.h"

#include <sstream>

#include "Classes/framework/Answers.h"
#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/framework/WindowWords.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/ChatModule/UI/ChatDialog.h"
#include "Classes/funcmodules/ChatModule/UI/ChatEmotionDialog.h"
#include "Classes/funcmodules/ChatModule/UI/ChatFriendDialog.h"
#include "Classes/funcmodules/ChatModule/UI/ChatPaoPao.h"
#include "Classes/funcmodules/ChatModule/banner/ChatSystemNotice.h"
#include "Classes/funcmodules/ChatModule/banner/ChatWorldNotice.h"
#include "Classes/funcmodules/ChatModule/choice/ChatSettingDialog.h"
#include "Classes/funcmodules/ChatModule/choice/ChatSettingPrivateDialog.h"
#include "Classes/funcmodules/ChatModule/voice/ChatVoiceSendDialog.h"
#include "Classes/funcmodules/CommUI/widgets/VoiceRecorder.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/FriendsModule/FriendUI.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/GuildModule/GuildMessages.records.h"
#include "Classes/funcmodules/MainUIModule/MainUI.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/LotteryConfig.h"
#include "engine/core/Singleton.h"
#include "engine/device/Settings.h"

using namespace PelkoProtocol;

namespace {

// The name under which the device keeps the choice; renaming it would lose what players have set.
constexpr auto bannersClosed = "USER_DEFAULT_STRING_CHAT_CLOSE_NOTICE";

// The text after "chat" is the channel's number. Without a number it becomes 0, the private chat.
const WindowWords words{{"chat", [](auto& channel) { chat()->showChatDialog(std::atoi(channel.c_str())); }}};

// `type` must name the arm of stData that `fill` writes, since the receiver picks the arm by it.
// The callers' lambdas refer to their local variables, so the request has to be filled before
// askAndWait returns.
void send(GUILD_NEW_CHAT_TYPE type, auto&& fill) {
    askAndWait<GuildCS_Request>(GUILD_CHAT_LINE, [&](GuildCS_Request& request) {
        ChatSysGuildCSReq& line = request.stRequest.stChatSysGuildCSReq;
        line.ullFromUid = UserData::g_UserId;
        line.bChatSysType = type;
        fill(line.stData);
    });
}

// Lines come at any time, but only the player's own line ends his waiting: it is the answer to what he sent.
void lineCame(const GuildCS_Response& answer) {
    const ChatSysGuildCSRsp& line = answer.stResponse.stChatSysGuildCSRsp;
    if (line.ullFromUid == UserData::g_UserId) AnswerSteps::answered(GuildCS_Response::messageId, answer.bCommand);
    chat()->processChatSysGuildCSRsp(line);
}

// liftsItself leaves the end of the waiting to the handlers; lineCame ends it for the player's own
// line only, so a stranger's line doesn't cut it short.
const Answers<GuildCS_Response> lineAnswers{
    .rows = {{GUILD_CHAT_LINE, lineCame},
             {GUILD_NOTIFY_WORLD_CHAT,
              [](auto& answer) { chat()->processWorldChatPackRsp(answer.stResponse.stWorldChatPackRsp); }}},
    .liftsItself = true};

}  // namespace

ChatMgr* ChatMgr::getInstance() {
    return singleton<ChatMgr>();
}

ChatMgr::ChatMgr() = default;
ChatMgr::~ChatMgr() = default;

// Forgets what belongs to the player who is leaving. Assigning an empty ChatData also puts the
// first speaker back in use. The choice about banners stays, as it is kept in the device's
// settings.
bool ChatMgr::ResetModuleData() {
    if (dialog_) dialog_->forget();
    resetBanners();
    data_ = {};
    hasGuildBoardReward_ = false;
    bubbleTimes_.clear();
    return true;
}

// Below this level, incoming lines are dropped rather than kept for later, and that includes
// system notices and lottery news.
bool ChatMgr::IsRecvOpen() {
    constexpr int chatLevel = 342;
    return DataManager::getInstance()->getUserData()->getCurLevel() >= gameParameter(chatLevel);
}

// --- Windows.

ChatDialog* ChatMgr::getChatDialog() {
    return madeOnce(dialog_);
}
// Without a channel, the window opens at the one it already has.
void ChatMgr::showChatDialog() {
    showChatDialog(getChatDialog()->getChanel());
}
void ChatMgr::showChatDialog(int channel) {
    getChatDialog()->showDialog(channel);
}
void ChatMgr::hideChatDialog() {
    if (dialog_) dialog_->show(false);
}
// True implies that dialog_ exists; the methods below rely on this when they use it without
// another check.
bool ChatMgr::isShowingChatDialog() {
    return whileOpen(dialog_);
}
void ChatMgr::showChatEmotionDialog() {
    madeOnce(emotions_)->show(true);
}
void ChatMgr::showChatFriendDialog() {
    madeOnce(friends_)->show(true);
}
void ChatMgr::closeChatFriendDialog() {
    if (friends_) friends_->show(false);
}
void ChatMgr::askForPartner() {
    constexpr int nobody = 613;
    askThen(gameText(nobody), [this] { showChatFriendDialog(); });
}
void ChatMgr::showChatSettingDialog() {
    madeOnce(speakerChoice_)->show(true);
}
void ChatMgr::showChatSettingPrivateDialog() {
    madeOnce(bubbleChoice_)->show(true);
}
// Without permission to record, the window isn't even created.
void ChatMgr::showChatVoiceSendDialog() {
    if (VoiceRecorder::isAllowed()) madeOnce(voice_)->show(true);
}
void ChatMgr::GuildUpdateChatList(bool keepOffset) {
    if (isShowingChatDialog()) dialog_->GuildUpdateChatList(keepOffset);
}
void ChatMgr::updateChatFriendDialog() {
    if (auto* friends = whileOpen(friends_)) friends->updateDialog();
}

// --- Sending lines.

void ChatMgr::sendWorldLine(std::string_view text, bool isVoice) {
    send(CHAT_WORLD, [&](ChatParam& param) {
        // A world line carries the speaker's id in the field iBubbleID; a private line carries the
        // bubble's id there.
        param.stWorldChat.iBubbleID = data_.GetSpeakerUsed();
        param.stWorldChat.iType = isVoice;
        put(param.stWorldChat.szContent, text);
    });
}

void ChatMgr::sendPrivateLine(uint64_t partner, std::string_view text, bool isVoice) {
    send(CHAT_PRIVATE, [&](ChatParam& param) {
        param.stFriendChat.ullToUid = partner;
        param.stFriendChat.iBubbleID = data_.GetBubbleUsed();
        param.stFriendChat.iType = isVoice;
        put(param.stFriendChat.szContent, text);
    });
}

// --- Receiving lines.

void ChatMgr::processChatSysGuildCSRsp(const ChatSysGuildCSRsp& line) {
    if (!IsRecvOpen()) return;
    const ChatParam& param = line.stData;
    // Lines for the chat window break out of the switch, so that an open window refreshes. Notices
    // return early, because they go only to the banner.
    switch (line.bChatSysType) {
        case CHAT_SYSTEM_NOTICE:
            return GetChatSystemNotice()->pushNotice(
                {{.kind = param.stSysNotice.iType, .text = param.stSysNotice.szContent}});
        case CHAT_WORLD:
            takeWorldLine({.from = line.ullFromUid,
                           .isVoice = param.stWorldChat.iType == 1,
                           .bubbleId = param.stWorldChat.iBubbleID,
                           .text = param.stWorldChat.szContent});
            break;
        case CHAT_PRIVATE:
            // Lines from blocked players are dropped before they are stored or marked as new. Here
            // this applies to private lines only.
            if (friends()->IsBlackByMe(line.ullFromUid)) return;
            takePrivateLine({.from = line.ullFromUid,
                             .to = param.stFriendChat.ullToUid,
                             .isVoice = param.stFriendChat.iType == 1,
                             .bubbleId = param.stFriendChat.iBubbleID,
                             .text = param.stFriendChat.szContent});
            break;
        case CHAT_LOTTERY_AWARD:
            return PushLotteryNotice(line.ullFromUid, param.stLotteryAwardNotice.iLotteryEggID,
                                     param.stLotteryAwardNotice.iAwardItemID);
        default:
            return;
    }
    if (isShowingChatDialog()) dialog_->updateDialog();
}

// Several lines of the world at once. The player's own are left out, since they have already come one by one.
void ChatMgr::processWorldChatPackRsp(const WorldChatPackRsp& lines) {
    if (!IsRecvOpen()) return;
    for (const OneChatPackge& line : std::span(lines.astOneChatPackge, static_cast<size_t>(lines.iNum))) {
        if (line.ullFromUid == UserData::g_UserId) continue;
        takeWorldLine({.from = line.ullFromUid,
                       .isVoice = line.iType == 1,
                       .bubbleId = line.iBubbleID,
                       .text = line.szContent});
    }
    // One refresh after the loop serves the whole pack.
    if (isShowingChatDialog()) dialog_->updateDialog();
}

void ChatMgr::takeWorldLine(ChatLine line) {
    // The player's own line uses up a speaker. It is counted when the line comes back, so a line
    // that never arrives costs nothing here.
    if (line.from == UserData::g_UserId) data_.DecreaseSpeakerUsed();
    GetChatWorldNotice()->pushNotice(line);
    // Measuring and the banner must come before the line is moved into the data. World lines are
    // measured as speakers, private ones as bubbles, since the two may differ in height.
    line.height = ChatPaoPao::heightOf(line, ChatPaoPao::speaker);
    data_.AddChatWorldData(std::move(line));
}

void ChatMgr::takePrivateLine(ChatLine line) {
    line.height = ChatPaoPao::heightOf(line, ChatPaoPao::privateBubble);
    // Copied because the line is moved away in the next step but its sender is still needed.
    const uint64_t from = line.from;
    data_.AddChatPrivateData(std::move(line));
    if (from == UserData::g_UserId) return;
    // An open private channel counts as reading, whichever partner it shows. In that case the mark
    // is cleared, not merely left alone; the player's own lines don't touch it.
    const bool isReading = isShowingChatDialog() && dialog_->getChanel() == ChatData::privateChat;
    SetPrivateNew(!isReading);
}

// The notice has four words, separated by blanks: they stand before, between and after the three names.
void ChatMgr::PushLotteryNotice(uint64_t winner, int lottery, int itemId) {
    constexpr int lotteryText = 612;
    std::istringstream text(gameText(lotteryText));
    // Takes the next word from the text. When the words run out, it gives a default piece, so a
    // short text still yields a notice.
    const auto word = [&text] {
        std::string next;
        return text >> next ? ChatSystemDataItem{.kind = ChatSystemDataItem::plain, .text = next}
                            : ChatSystemDataItem();
    };
    // Each call uses up a word, so the order of these steps is the order in the notice. The text
    // "a b c d" becomes a, winner, b, lottery, c, item, d. If the lottery has no row, only its
    // name is left out, and b and c follow each other.
    std::vector<ChatSystemDataItem> pieces{word()};
    pieces.push_back({.kind = ChatSystemDataItem::player, .text = GetPlayerName(winner), .uid = winner});
    pieces.push_back(word());
    if (const auto* egg = config<LotteryConfig>().getLotteryCfgByID(lottery))
        pieces.push_back({.kind = ChatSystemDataItem::lottery, .text = egg->szName});
    pieces.push_back(word());
    pieces.push_back({.kind = ChatSystemDataItem::item, .text = PelkoUtil::getNameByItemID(itemId)});
    pieces.push_back(word());
    GetChatSystemNotice()->pushNotice(pieces);
}

// --- The marks for new lines.

void ChatMgr::SetPrivateNew(bool isNew) {
    data_.SetChatNewMsg(ChatData::privateChat, isNew);
    _updateNew();
}
void ChatMgr::SetGuildBoardNewMsg(bool isNew) {
    data_.SetChatNewMsg(ChatData::guildChat, isNew);
    _updateNew();
}
// Kept beside data_ rather than among its channel marks, so ResetModuleData clears it separately.
void ChatMgr::SetGuildBoardReward(bool hasReward) {
    hasGuildBoardReward_ = hasReward;
    _updateNew();
}

// The main screen, the friends' window and the stands are told each time; the chat window only
// while it is open.
void ChatMgr::_updateNew() {
    MainUIMgr::getInstance()->getUI()->updateChatInfo();
    friends()->GetFriendUI()->updateChatInfo();
    stands()->updataChatInfo();
    if (isShowingChatDialog()) dialog_->updateNew();
}

// --- Banners.

bool ChatMgr::IsCloseNotice() const {
    return engine::Settings::get().getInteger(bannersClosed) != 0;
}

// Closing also clears the world banner that is showing now. System notices are not touched here.
void ChatMgr::SetCloseNotice(bool isClosed) {
    engine::Settings::get().setInteger(bannersClosed, isClosed);
    if (isClosed) GetChatWorldNotice()->reset();
}
