// The guild's board, and what members give to each other.
#include <algorithm>
#include <span>
#include <vector>

#include "server/Attributes.h"
#include "server/Guild.h"
#include "server/Lists.h"
#include "server/Promises.h"
#include "server/Tables.h"
#include "server/Today.h"

using namespace PelkoProtocol;
using server::Call;

namespace server::guildBoard {

// Keeps a guild's message board and carries gifts between its members, with everything held in the
// state that guildLife returns: the lines, the gifts left for the day and the gifts received.
// Lines typed by the player, spoken by other members or left by a gift all pass through
// writeOnBoard, which puts the newest in slot 0, so readers can take the array from the front.
// Writing and giving also leave a promise behind, and talk or roses keeps it later with an answer
// on the board or a rose. Received gifts pile up until takeRewards pays them out and empties the
// pile.
void write(Call& call, const GuildCS_Request& request, GuildCS_Response& response) {
    const SceneChatGuildCSReq& wish = request.stRequest.stSceneChatGuildCSReq;
    const bool isVoice = wish.bSceneChatType == GUILD_LINE_VOICE;
    // Gift lines come from giveGift alone, so a request for that type is refused like an unknown
    // one.
    if (!server::ownGuild(call) || (!isVoice && wish.bSceneChatType != GUILD_LINE_TEXT)) {
        response.iResult = refused;
        return;
    }
    // The number and the time stay unset here because writeOnBoard fills in both.
    SceneChat line{.ullFromUid = call.player.uid(), .bSceneChatType = wish.bSceneChatType};
    isVoice ? put(line.stData.stSceneChatVoc.szChatMsg, wish.szChatMsg)
            : put(line.stData.stSceneChatTxt.szChatMsg, wish.szChatMsg);
    server::writeOnBoard(call, line);
    constexpr int thinking = 7;
    // A question mark anywhere will do, so "Ready? Then go" counts as a question. A voice message
    // never does.
    const bool isQuestion = !isVoice && std::string_view(wish.szChatMsg).find('?') != std::string_view::npos;
    server::promise(call, thinking, Promise::answersInGuild, 0, isQuestion);
}

// The number of the board's newest line, which goes on rising when the oldest ones are forgotten.
size_t newestLine(Call& call) {
    // writeOnBoard gives each new line the number after the last, which makes this a counter that
    // speaker and newOnBoard use to take turns. wLines couldn't serve, as it stands still once the
    // board is full.
    return static_cast<size_t>(server::guildLife(call).astLine[0].iIndex);
}

// One of the members who are online, each time another.
const Person* speaker(Call& call) {
    const GuildHome* const guild = server::ownGuild(call);
    if (!guild) return nullptr;
    std::vector<const Person*> there;
    for (const GuildMemberDetailInfo& member : std::span(guild->astMember, guild->bMembers)) {
        // A member without a Person is passed over, since sayOnBoard needs one to speak.
        const Person* const person = server::personWithUid(member.ullMemberUid);
        if (person && member.bIsOnline) there.push_back(person);
    }
    return there.empty() ? nullptr : there[newestLine(call) % there.size()];
}

// Of these sentences the next one that doesn't stand on the board.
template <size_t count>
const char* newOnBoard(Call& call, const char* const (&texts)[count]) {
    const GuildLifeState& life = server::guildLife(call);
    // The search covers the lines in use and compares text lines only, because the other types
    // keep their content in other fields of stData.
    return server::nextOf(texts, newestLine(call), [&life](std::string_view text) {
        return std::ranges::any_of(std::span(life.astLine, life.wLines), [text](const SceneChat& line) {
            return line.bSceneChatType == GUILD_LINE_TEXT && line.stData.stSceneChatTxt.szChatMsg == text;
        });
    });
}

// Keeps the promise that write made. The number in the middle is the 0 passed there and has no use
// here.
const Promised talk(Promise::answersInGuild, [](Call& call, uint64_t, int isQuestion) {
    constexpr const char* answers[] = {"That sounds good!",
                                       "Tell us more!",
                                       "I will water the tree first.",
                                       "Does anybody have some flour left?",
                                       "Ha! You always make me laugh.",
                                       "See you at the fleet.",
                                       "Well said!",
                                       "I was just thinking the same.",
                                       "Good to have you here.",
                                       "Now I am curious.",
                                       "You have a way with words.",
                                       "I will tell the others.",
                                       "I couldn't agree more.",
                                       "That made me smile.",
                                       "I like the way you think."};
    constexpr const char* toQuestions[] = {"Ask the tree. It knows everything.",
                                           "Let me sleep on it.",
                                           "Good question! I have been wondering, too.",
                                           "I would say yes. But then, I always do.",
                                           "Somebody here will know. I only know where the biscuits are.",
                                           "That depends on the weather.",
                                           "I asked myself the same thing this morning.",
                                           "Come to the dance floor, and I will tell you."};
    const Person* const person = speaker(call);
    // Without a guild or anybody online when the promise falls due, the player's line stays
    // unanswered.
    if (!person) return;
    // sayOnBoard makes no promise of its own, so an answer never calls forth another answer.
    server::sayOnBoard(call, *person, isQuestion ? newOnBoard(call, toQuestions) : newOnBoard(call, answers));
});

void board(Call& call, const GuildCS_Request& request, GuildCS_Response& response) {
    constexpr int aPage = 20;
    const GuildLifeState& life = server::guildLife(call);
    SceneChatListGuildCSRsp& page = response.stResponse.stSceneChatListGuildCSRsp;
    page.wTotalNumber = life.wLines;
    // An offset beyond the end is pulled back to the end and gives an empty page. This also keeps
    // the subtraction in the next step from going below zero: with 45 lines, offset 40 gives 5
    // lines and offset 60 gives none.
    page.wOffset = std::min(request.stRequest.stSceneChatListGuildCSReq.wOffset, life.wLines);
    page.stSceneChatList.wNumber = static_cast<uint16_t>(std::min(aPage, life.wLines - page.wOffset));
    std::copy_n(life.astLine + page.wOffset, page.stSceneChatList.wNumber, page.stSceneChatList.astSceneChat);
}

// --- Gifts.

void receive(NoticeMsgGuild& received, const GuildMsgInfo& message) {
    // Two records are kept: a tally for each kind of gift, from which takeRewards pays, and a list
    // of the single messages. Two roses make one tally entry with count 2 and two messages.
    const std::span known(received.astGuildGiftList, received.bGuildGiftCount);
    const auto gift = std::ranges::find(known, message.iGiftId, &GuildGiftInfo::iGiftId);
    // A known kind is counted even when the tally has no free slot. Only a new kind needs one, and
    // is left out if there is none.
    if (gift != known.end())
        gift->iGiftCount++;
    else if (received.bGuildGiftCount < std::size(received.astGuildGiftList))
        received.astGuildGiftList[received.bGuildGiftCount++] = {.iGiftId = message.iGiftId, .iGiftCount = 1};
    // A full message list drops the message, but the gift has been counted above all the same.
    if (received.bGuildMsgCount < std::size(received.astGuildMsgList))
        received.astGuildMsgList[received.bGuildMsgCount++] = message;
}

// How many other members are in the scene.
int othersThere(Call& call, const GuildHome& guild) {
    // The player is left out because the result multiplies the price and the awards in giveGift,
    // and nobody pays for a gift to themselves.
    return static_cast<int>(std::ranges::count_if(
        std::span(guild.astMember, guild.bMembers), [&](const GuildMemberDetailInfo& member) {
            return member.bIsOnline && member.ullMemberUid != call.player.uid();
        }));
}

// Whoever got a gift gives the player a rose in return.
void thank(Call& call, uint64_t from) {
    constexpr int thinking = 5;
    // The giver's uid travels with the promise, so that roses knows whose name to put on the rose.
    server::promise(call, thinking, Promise::givesRose, from);
}

const Promised roses(Promise::givesRose, [](Call& call, uint64_t from, int) {
    constexpr int rose = 1;
    // Asked again here because the player may have left the guild since the promise was made.
    if (!server::ownGuild(call)) return;
    // This rose costs nobody anything and takes nothing from the day's gifts; it waits in
    // stReceived for takeRewards.
    receive(server::guildLife(call).stReceived, {.bType = GUILD_GIFT_TO_ONE, .ullSendUid = from, .iGiftId = rose});
    server::tellGuild(call, GUILD_NOTIFY_GIFT, [&](auto& told) {
        told.stNotifySendGiftGuildCSRsp = {
            .ullSendUid = from, .ullRecvUid = call.player.uid(), .iGiftId = rose, .iAddWeekActivity = 1};
    });
});

void giveGift(Call& call, const GuildCS_Request& request, GuildCS_Response& response) {
    constexpr int flowersForAll = 3;
    const SendGiftGuildCSReq& wish = request.stRequest.stSendGiftGuildCSReq;
    // A guest can give gifts in any guild, but only a member's gifts make a guild more active.
    const uint64_t shown = server::guildsOf(call).ullShown;
    GuildHome* const own = server::ownGuild(call);
    // The guild being shown goes before the player's own, which steps in only when none is shown.
    GuildHome* const guild = shown ? server::guildWithId(call, shown) : own;
    const auto* gift = server::tables().guilds.getGuildGiftCfgByID(wish.iGiftId);
    // Called for its effect, not its result: on a new day it refills the list that the next steps
    // read. Without it, yesterday's counts would still apply.
    server::giftsLeft(call);
    // This has to be a reference to the state, so that the count lowered further down stays
    // lowered.
    GuildSendGiftInfo& gifts = server::guildLife(call).stGiftsLeft;
    const std::span counts(gifts.astGuildGiftList, gifts.bGuildGiftCount);
    const auto left = std::ranges::find(counts, wish.iGiftId, &GuildGiftInfo::iGiftId);
    // A gift to one person counts once, and one without a receiver counts for each other member
    // online. The missing guild is caught here only to avoid reading it; the next check refuses
    // it.
    const int receivers = wish.ullRecvUid || !guild ? 1 : othersThere(call, *guild);
    // The guild is tested first because memberOf reads it. A gift for all is refused when nobody
    // else is online, as receivers is then 0.
    const bool isPossible = guild && gift && left != counts.end() && receivers > 0 &&
                            wish.ullRecvUid != call.player.uid() &&
                            (!wish.ullRecvUid || server::memberOf(*guild, wish.ullRecvUid));
    // The order matters: pay runs only when nothing else stands in the way, so a refused gift
    // costs nothing. At a price of 10, a gift for three members costs 30.
    response.iResult = !isPossible             ? refused
                       : left->iGiftCount <= 0 ? noMoreToday
                                               : pay(call, gift->bMoneyType, gift->dwPrice * receivers);
    if (response.iResult) return;
    // One gift uses up one of the day's count, however many members receive it.
    left->iGiftCount--;
    for (const tagAttrAward& award : std::span(gift->astSelfAward, gift->bSelfAwardNum))
        give(call, award.bAttrID, award.iValue * receivers);
    response.stResponse.stSendGiftGuildCSRsp = {
        .iGiftId = wish.iGiftId, .iSendLeastCount = left->iGiftCount, .ullRecvUid = wish.ullRecvUid};

    // The gift's id serves as its weight: gift 3 for four members adds 12. A guest's gift adds 0.
    const int activity = guild == own ? wish.iGiftId * receivers : 0;
    if (wish.iGiftId == flowersForAll) {
        server::tellGuild(call, GUILD_NOTIFY_GIFT, [&](auto& told) {
            told.stNotifySendGiftGuildCSRsp = {.ullSendUid = call.player.uid(),
                                               .ullRecvUid = wish.ullRecvUid,
                                               .iGiftId = wish.iGiftId,
                                               .iAddWeekActivity = activity};
        });
    }
    // For a guest the gift ends here: no line on the board, no activity and no rose in return.
    if (guild != own) return;
    SceneChat line{.ullFromUid = call.player.uid(), .bSceneChatType = GUILD_LINE_GIFT};
    line.stData.stSceneChatGift = {.ullToUid = wish.ullRecvUid, .iGiftId = wish.iGiftId, .iActivity = activity};
    server::writeOnBoard(call, line);
    server::guildGains(call, activity, 0);
    // Flowers for all are given only when somebody is there.
    thank(call, wish.ullRecvUid ? wish.ullRecvUid : speaker(call)->uid);
}

void gifts(Call& call, const GuildCS_Request&, GuildCS_Response& response) {
    // Looking at the gifts leaves them in place, so they can be fetched again until takeRewards
    // clears them.
    response.stResponse.stNoticeMsgGuildCSRsp.stNoticeMsgGuild = server::guildLife(call).stReceived;
}

void takeRewards(Call& call, const GuildCS_Request&, GuildCS_Response&) {
    NoticeMsgGuild& received = server::guildLife(call).stReceived;
    for (const GuildGiftInfo& gift : std::span(received.astGuildGiftList, received.bGuildGiftCount)) {
        const auto* row = server::tables().guilds.getGuildGiftCfgByID(gift.iGiftId);
        // A gift that the table doesn't know brings no reward, but it is cleared with the others.
        if (!row) continue;
        // Awards are multiplied by the tally: an award of 2 for a gift received three times gives
        // 6.
        for (const tagAttrAward& award : std::span(row->astOtherAward, row->bOtherAwardNum))
            give(call, award.bAttrID, award.iValue * gift.iGiftCount);
    }
    // Emptied only after the loop, which still reads from it. A second request then finds nothing
    // to pay.
    received = {};
}

const Answer answers[] = {{GUILD_BOARD_WRITE, write},
                          {GUILD_BOARD_FETCH, board},
                          {GUILD_SEND_GIFT, giveGift},
                          {GUILD_FETCH_GIFTS, gifts},
                          {GUILD_TAKE_GIFT_REWARDS, takeRewards}};

}  // namespace server::guildBoard

GuildSendGiftInfo server::giftsLeft(Call& call) {
    constexpr int timesADay = 5;
    GuildLifeState& life = guildLife(call);
    if (isNewDay(call, life.dwGiftDay)) {
        // Clearing sets the count back to 0, so the loop fills from the first slot and unused
        // gifts don't carry over.
        life.stGiftsLeft = {};
        for (const auto& gift : tables().guilds.getGuildGiftCfgVec()) {
            GuildSendGiftInfo& gifts = life.stGiftsLeft;
            // Gifts beyond the last slot are left out for the day, and giveGift refuses them
            // because it finds no entry.
            if (gifts.bGuildGiftCount == std::size(gifts.astGuildGiftList)) break;
            gifts.astGuildGiftList[gifts.bGuildGiftCount++] = {.iGiftId = gift.dwID, .iGiftCount = timesADay};
        }
    }
    // The caller gets a copy; changing it doesn't change what is left.
    return life.stGiftsLeft;
}

void server::writeOnBoard(Call& call, SceneChat line) {
    GuildLifeState& life = guildLife(call);
    line.dwTimeStamp = call.now;
    // Read before the shift, while slot 0 still holds the previous newest line. The first line
    // gets number 1.
    line.iIndex = life.wLines ? life.astLine[0].iIndex + 1 : 1;
    life.wLines = std::min<uint16_t>(life.wLines + 1, std::size(life.astLine));
    std::shift_right(life.astLine, life.astLine + life.wLines, 1);
    life.astLine[0] = line;
    // Comes last, so that the guild hears of the line with its number and time filled in.
    tellGuild(call, GUILD_NOTIFY_BOARD, [&](auto& told) { told.stNotifySceneChatGuildCSRsp.stSceneChat = line; });
}

void server::sayOnBoard(Call& call, const Person& person, std::string_view text) {
    SceneChat line{.ullFromUid = person.uid, .bSceneChatType = GUILD_LINE_TEXT};
    put(line.stData.stSceneChatTxt.szChatMsg, text);
    writeOnBoard(call, line);
}

void server::breakSilence(Call& call) {
    constexpr uint32_t silence = 600;
    constexpr const char* texts[] = {"Who is watering the tree today?",
                                     "Is anybody going out with the fleet?",
                                     "I have wood to spare. Who needs some?",
                                     "What a pretty park we have!",
                                     "Has anybody looked at our tasks yet?",
                                     "I'd like to dance later.",
                                     "The grass is so soft today.",
                                     "I could sit under this tree all day.",
                                     "Somebody left a sandwich here. It was good.",
                                     "How nice to see you all!",
                                     "My feet still know last night's song.",
                                     "Is it just me, or has the tree grown?",
                                     "I have brought a blanket and no plans.",
                                     "The birds here know me by now.",
                                     "We are a good guild, aren't we?",
                                     "Has anybody seen my hat? Ah. The tree has it.",
                                     "I hum, and the tree hums along."};
    const GuildLifeState& life = guildLife(call);
    // An empty board counts as silent since time 0, so somebody may speak at once.
    const uint32_t last = life.wLines ? life.astLine[0].dwTimeStamp : 0;
    const Person* const person = guildBoard::speaker(call);
    // After a line at time 1000, somebody speaks at 1600 at the earliest. That new line carries
    // the current time and starts the wait afresh, so frequent calls don't fill the board.
    if (person && last + silence <= call.now) sayOnBoard(call, *person, guildBoard::newOnBoard(call, texts));
}
