// What the members write, and what they give to each other.

#include "Classes/framework/EventTypes.h"
#include "Classes/framework/Requests.h"
#include "Classes/framework/SoundManager.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/framework/util/Wording.h"
#include "Classes/funcmodules/ChatModule/ChatMgr.h"
#include "Classes/funcmodules/ChatModule/UI/ChatPaoPao.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/GuildModule/GuildHandler.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/MainUIModule/GuildMainUI.h"
#include "Classes/funcmodules/MainUIModule/MainUI.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/MapItemModule/DropController.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/ShareModule/ShareMgr.h"
#include "Classes/innergame/mall/MainUIModule/MallMainUIMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/GuildConfigData.h"
#include "engine/core/Director.h"
#include "engine/core/Events.h"

using namespace PelkoProtocol;

// --- Making the board's lines out of the server's.

namespace {

// Every line is measured with the same bubble, whatever its writer uses, so the height depends on
// the text and on whether it is a voice message.
float heightOf(const GuildChatData& entry, const std::string& text) {
    const bool isVoice = entry.kind == GUILD_LINE_VOICE;
    return ChatPaoPao::heightOf({.isVoice = isVoice, .bubbleId = firstBubble, .text = text},
                                ChatPaoPao::privateBubble);
}

// Players' names are filled in each time when the line is drawn. Its height is measured with long ones, so that
// the lines around it don't move when a name becomes known.
void tellEvent(GuildChatData& entry, const SceneChatParam& event) {
    constexpr int giftText = 230, giftToAllText = 231, activityText = 227;
    constexpr int actionText = 449, invitationText = 454, taskText = 475, packetText = 476;
    // Each kind that isEvent() accepts needs a case here, or its line stays without words. The
    // texts still hold gaps for the names, which boardText fills in.
    switch (entry.kind) {
        case GUILD_LINE_GIFT: {
            const SceneChatGift& gift = event.stSceneChatGift;
            const auto* const row = config<GuildConfigData>().getGuildGiftCfgByID(gift.iGiftId);
            // A gift to all comes with the receiver 0. That picks the text without a receiver, and
            // later tells boardText that there is no second name to look up.
            entry.toUid = gift.ullToUid;
            entry.text = gameText(gift.ullToUid ? giftText : giftToAllText);
            // The ending is kept apart from the text and added after the names are in, so
            // formatText never goes over it. A gift that isn't in the table loses its wording, but
            // its activity is still told.
            entry.ending = inSentence(row ? row->szText : "") + ", " + gameText(activityText, {gift.iActivity});
            break;
        }
        case GUILD_LINE_ACTION:
            entry.toUid = event.stSceneChatAction.ullToUid;
            entry.text = gameText(actionText);
            break;
        case GUILD_LINE_TASK:
            entry.text = gameText(taskText);
            break;
        case GUILD_LINE_OWN:
            entry.text = gameText(invitationText);
            break;
        case GUILD_LINE_TASK_PACKET:
            entry.text = gameText(packetText);
            break;
    }
    constexpr const char* longName = "Wanda Longname";
    entry.height = heightOf(entry, engine::formatText(entry.text, {longName, longName}) + entry.ending);
}

// The kind decides which part of stData may be read, so it is looked at first. Events get their
// words from tellEvent, voice and plain text bring their own, and a kind unknown to this game
// shows a fixed text instead of its content.
GuildChatData entryOf(const SceneChat& line) {
    constexpr int onlyInNewerGame = 486;
    GuildChatData entry{.fromUid = line.ullFromUid, .time = line.dwTimeStamp, .kind = line.bSceneChatType};
    if (entry.isEvent()) {
        tellEvent(entry, line.stData);
        return entry;
    }
    const bool isVoice = entry.kind == GUILD_LINE_VOICE;
    entry.text = isVoice                         ? line.stData.stSceneChatVoc.szChatMsg
                 : entry.kind == GUILD_LINE_TEXT ? line.stData.stSceneChatTxt.szChatMsg
                                                 : gameText(onlyInNewerGame);
    entry.height = heightOf(entry, entry.text);
    return entry;
}

}  // namespace

// If a new line has moved the others down, a page brings some that are there already: they are replaced, not
// added.
void GuildData::UpdateSceneChatList(const SceneChatListGuildCSRsp& page) {
    // The board runs from the newest line to the oldest. The server doesn't know the lines made
    // here, so its numbers are shifted by their count: with 2 such lines, an offset of 10 means
    // place 12, and a total of 40 gives a board of 42.
    const SceneChatList& list = page.stSceneChatList;
    const auto madeHere = static_cast<size_t>(madeHere_);
    boardLength_ = page.wTotalNumber + madeHere;
    for (size_t i = 0; i < list.wNumber; i++) {
        const size_t place = page.wOffset + madeHere + i;
        GuildChatData entry = entryOf(list.astSceneChat[i]);
        // A place beyond the end is simply added at the end, so a page must not begin further down
        // than the board reaches. With 13 lines, place 12 is replaced and place 13 is added.
        place < board_.size() ? void(board_[place] = std::move(entry)) : board_.push_back(std::move(entry));
    }
}

// The length counts the whole board, including lines that haven't been fetched yet. It is
// therefore raised by hand and can't be taken from the size of board_.
void GuildData::addSceneChat(const SceneChat& line) {
    board_.insert(board_.begin(), entryOf(line));
    boardLength_++;
}

// Invitations are the only lines made here, and other kinds are ignored. The line goes in like one
// from the server and is then counted in madeHere_ as well, so that the places of later pages are
// shifted past it.
void GuildData::addSceneChatByClient(uint64_t fromUid, int kind) {
    if (kind != GUILD_LINE_OWN) return;
    addSceneChat({.ullFromUid = fromUid, .bSceneChatType = GUILD_LINE_OWN});
    madeHere_++;
}

// The three belong together: a count left in madeHere_ would shift the first page of the next
// board to the wrong places.
void GuildData::ClearSceneChatData() {
    board_.clear();
    boardLength_ = 0;
    madeHere_ = 0;
}

// --- The board.

void GuildMgr::SendSceneChatGuildCSReq(int kind, std::string_view text) {
    askAndWait<GuildCS_Request>(GUILD_BOARD_WRITE, [&](GuildCS_Request& request) {
        SceneChatGuildCSReq& line = request.stRequest.stSceneChatGuildCSReq;
        line.bSceneChatType = static_cast<uint8_t>(kind);
        put(line.szChatMsg, text);
    });
}

void GuildMgr::SendSceneChatListGuildCSReq() {
    // Each call fetches the next page, starting after the lines that the server has already sent.
    // Lines made here don't count, as the server would skip as many of its own. Once the board is
    // complete nothing is sent.
    if (data_.hasWholeBoard()) return;
    ask<GuildCS_Request>(GUILD_BOARD_FETCH, [&](GuildCS_Request& request) {
        request.stRequest.stSceneChatListGuildCSReq.wOffset = static_cast<uint16_t>(data_.linesFromServer());
    });
}

// This is for the first page only. To get further pages, SendSceneChatListGuildCSReq is called
// directly.
void GuildMgr::CheckBoardMsg() {
    if (IsInGuild() && !data_.hasAskedForBoard()) SendSceneChatListGuildCSReq();
}

void GuildMgr::addChatMessageByClient(uint64_t fromUid, int kind) {
    data_.addSceneChatByClient(fromUid, kind);
    SetGuildBoardNew(true);
    showBoardAnew(false);
}

// The mark is kept in the data and shown in several places. Changing it only in the data would
// leave those showing the old state. The scene's own display may not exist, so it is checked
// first.
void GuildMgr::SetGuildBoardNew(bool isNew) {
    data_.SetGuildBoardNew(isNew);
    chat()->SetGuildBoardNewMsg(isNew);
    if (hud_) hud_->SetGuildBoardNewMsg(isNew);
    mallHud()->SetMallMainUIGuildMsgNew(isNew);
}

// An empty result for an event means that a name isn't known yet. The name has then been
// requested, and the caller has to ask for the text again later.
std::string GuildMgr::boardText(const GuildChatData& line) {
    if (!line.isEvent()) return line.text;
    std::string names[2];
    const uint64_t uids[] = {line.fromUid, line.toUid};
    // The loop ends at the first uid that is 0, so a gift to all needs only the giver's name. If
    // both names are missing, the second is requested only in a later call, when the first is
    // there.
    for (size_t i = 0; i < 2 && uids[i]; i++) {
        names[i] = ChatMgr::GetPlayerName(uids[i]);
        if (!names[i].empty()) continue;
        friends()->SendSnapRequest(uids[i]);
        return "";
    }
    return engine::formatText(line.text, {names[0], names[1]}) + line.ending;
}

void GuildMgr::SendChatGuildCSReq(uint64_t uid, std::string_view text) {
    askAndWait<GuildCS_Request>(GUILD_CHAT, [&](GuildCS_Request& request) {
        request.stRequest.stChatGuildCSReq.ullChatToUid = uid;
        put(request.stRequest.stChatGuildCSReq.szChatMsg, text);
    });
}

// --- Gifts.

void GuildMgr::SendSendGiftGuildCSReq(uint64_t uid, int giftId) {
    if (uid) SoundManager::GetInstance()->PlayEffect("sound/SendFlowerForOne.mp3");
    askAndWait<GuildCS_Request>(GUILD_SEND_GIFT, [&](GuildCS_Request& request) {
        const auto kind = static_cast<uint8_t>(uid ? GUILD_GIFT_TO_ONE : GUILD_GIFT_TO_ALL);
        request.stRequest.stSendGiftGuildCSReq = {.ullRecvUid = uid, .iGiftId = giftId, .bMemberCount = kind};
    });
}
void GuildMgr::SendNoticeMsgGuildReq() {
    askAndWait<GuildCS_Request>(GUILD_FETCH_GIFTS);
}
void GuildMgr::SendRecvGiftGuildCSReq() {
    SoundManager::GetInstance()->PlayEffect("sound/GetFlower.mp3");
    askAndWait<GuildCS_Request>(GUILD_TAKE_GIFT_REWARDS);
}

// --- Answers.

namespace {

// The reward mark is bit 2 of the common news, which has the value 4: news of 5 includes it, news
// of 3 doesn't.
constexpr int rewardBit = 2, flowersForAll = 3;

// The bit in the data and both displays are changed together. The scene's display is left out when
// there is none.
void setReward(bool hasReward) {
    hasReward ? guildData()->SetCommonGuildNewBit(rewardBit) : guildData()->ResetCommonGuildNewBit(rewardBit);
    chat()->SetGuildBoardReward(hasReward);
    if (GuildMainUI* hud = guilds()->getMainUI()) hud->SetGuildBoardReward(hasReward);
}

// The server tells which guild is the player's. It may be a new one, so the board is emptied and fetched again.
void ownGuildCame(const GuildCS_Response& answer) {
    const NotifyGuildInfoCSRsp& guild = answer.stResponse.stNotifyGuildInfoCSRsp;
    // This must be compared before the next line overwrites the old ID.
    const bool isNew = guildData()->myGuildId() != guild.ullGuildUid;
    guildData()->setMyGuildID(guild.ullGuildUid);
    guildData()->SetMyGuildLevel(guild.bGuildLevel);
    if (MainUI* town = MainUIMgr::getUI()) town->SetGuildNew(guild.bHaveNewMsg);
    // The board is emptied before the request below. Otherwise a complete board would stop the
    // request, and a partly filled one would ask for a later page instead of the first.
    guildData()->ClearSceneChatData();
    guilds()->showBoardAnew(false);
    // Without a guild there is nothing to fetch: the board stays empty and only the marks at the
    // end are set.
    if (guild.ullGuildUid) {
        // What he hasn't read yet stays marked.
        if (isNew || !guildData()->GetGuildBoardNew())
            guildData()->SetLastSceneChatTime(static_cast<uint32_t>(guild.iLastSceneChatTime));
        // The time of the last line read is set before this, because boardCame compares the newest
        // line with it.
        guilds()->SendSceneChatListGuildCSReq();
        if (isNew) fetchMyGuild();  // messages about it need its name
        // A guest who has just become a member enters the scene again, so that he finds all that members have
        // there.
        if (isNew && guilds()->isInGuildScene() && guilds()->IsGuildMember())
            guilds()->SendEnterGuildCSReq(guild.ullGuildUid, 0);
    }
    // All bits are stored first. setReward then writes the reward bit once more, with the same
    // value, to bring the displays into line with it.
    guildData()->SetCommonGuildNew(guild.iCommonNewMsg);
    setReward(guild.iCommonNewMsg & 1 << rewardBit);
}

void boardCame(const GuildCS_Response& answer) {
    const SceneChatListGuildCSRsp& page = answer.stResponse.stSceneChatListGuildCSRsp;
    guildData()->UpdateSceneChatList(page);
    // Only the first page holds the newest line, at index 0, so later or empty pages leave the
    // mark alone. If the last time read is 100, a newest line of 120 sets the mark and one of 100
    // removes it.
    if (page.wOffset == 0 && page.wTotalNumber && page.stSceneChatList.wNumber)
        guilds()->SetGuildBoardNew(guildData()->GetLastSceneChatTime() <
                                   page.stSceneChatList.astSceneChat[0].dwTimeStamp);
    guilds()->showBoardAnew(true);
}

// A line that comes by itself is new, so it is marked without comparing times. A task line also
// switches the reward mark on, and a packet line switches it off.
void boardLineCame(const GuildCS_Response& answer) {
    const SceneChat& line = answer.stResponse.stNotifySceneChatGuildCSRsp.stSceneChat;
    guildData()->addSceneChat(line);
    guilds()->SetGuildBoardNew(true);
    guilds()->showBoardAnew(false);
    if (line.bSceneChatType == GUILD_LINE_TASK) setReward(true);
    if (line.bSceneChatType == GUILD_LINE_TASK_PACKET) setReward(false);
}

void gaveGift(const GuildCS_Response& answer) {
    constexpr int shareKind = 18;
    const SendGiftGuildCSRsp& gift = answer.stResponse.stSendGiftGuildCSRsp;
    // The number left is stored before the flowers are shown anew, so that they are drawn with the
    // new count.
    guildData()->setGuildGiftInfoByGiftID(gift.iGiftId, gift.iSendLeastCount);
    guilds()->showFlowersAnew();
    // There are three ways to finish: a gift to an app friend goes on to sharing, gift 3 to all
    // closes the flower window, and after anything else the player is told that the gift is on its
    // way.
    if (friends()->IsAppFriend(gift.ullRecvUid))
        return ShareMgr::GetInstance()->ShareToOneFriend(shareKind, gift.ullRecvUid, nullptr, "");
    if (!gift.ullRecvUid && gift.iGiftId == flowersForAll) return guilds()->showGuildFlowerDialog(false, 0);
    tell(texts::giftIsOnItsWay);
}

// Gifts between others don't switch the mark off, because the player's own gifts may still wait for him.
void giftWasGiven(const GuildCS_Response& answer) {
    const NotifySendGiftGuildCSRsp& gift = answer.stResponse.stNotifySendGiftGuildCSRsp;
    const bool isForAll = gift.iGiftId == flowersForAll;
    const bool isForPlayer = isForAll || gift.ullRecvUid == UserData::g_UserId;
    // The giver gets no notice of his own gift. If the player himself sends gift 3, he sees the
    // animation below like everybody else, but no notice is fired.
    if (gift.ullSendUid != UserData::g_UserId && isForPlayer) fire("eventguildnotice", true);
    if (isForAll) guilds()->ShowGuildFlowerAnimationDialog(true);
}

// The rewards are the player's already: here they only drop into the middle of the scene.
void gotGiftRewards(const GuildCS_Response&) {
    std::vector<Item> items;
    for (auto [id, count] : guilds()->getGiftRewards()) items.push_back({.iItemID = id, .iItemNumber = count});
    // Outside the scene nothing can drop, and leaving here costs the player nothing.
    if (items.empty() || !guilds()->isInGuildScene()) return;
    // Items drop at a place in the scene, not on the screen, so the middle is converted first: on
    // a screen of 1280 by 720 the point 640, 360 is turned into its place on the map.
    const engine::Size screen = engine::Director::get().winSize();
    const engine::Point centre =
        GuildMapMgr::GetInstance()->getMapData()->ConvertScreenToWorld({screen.width / 2, screen.height / 2});
    DropController::getInstance()->dropItems(centre, items, true);
}

void somebodyApplied(const GuildCS_Response&) {
    if (MainUI* town = MainUIMgr::getUI()) town->SetGuildNew(true);
}

}  // namespace

// The board's pages are requested with ask, so their row is a notice, while everything sent with
// askAndWait has its row among the answers. A row without a function has nothing further to do
// when its message comes.
GuildRows boardRows() {
    return {.answers = {{GUILD_CHAT},
                        {GUILD_SEND_GIFT, gaveGift},
                        {GUILD_TAKE_GIFT_REWARDS, gotGiftRewards},
                        {GUILD_FETCH_GIFTS,
                         [](auto& answer) {
                             guilds()->showGifts(answer.stResponse.stNoticeMsgGuildCSRsp.stNoticeMsgGuild);
                         }},
                        {GUILD_BOARD_WRITE}},
            .notices = {{GUILD_NOTIFY_OWN_GUILD, ownGuildCame},
                        {GUILD_BOARD_FETCH, boardCame},
                        {GUILD_NOTIFY_NEWS, somebodyApplied},
                        {GUILD_NOTIFY_BOARD, boardLineCame},
                        {GUILD_NOTIFY_GIFT, giftWasGiven},
                        // Passed over: the same lines come through the board and the chat.
                        {GUILD_NOTIFY_CHAT},
                        {GUILD_NOTIFY_NEW_CHAT}}};
}
