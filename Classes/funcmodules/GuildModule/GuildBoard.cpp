// What the members write to each other.

#include "Classes/framework/Requests.h"
#include "Classes/funcmodules/ChatModule/ChatMgr.h"
#include "Classes/funcmodules/ChatModule/UI/ChatPaoPao.h"
#include "Classes/funcmodules/GuildModule/GuildHandler.h"
#include "Classes/funcmodules/GuildModule/GuildMessages.records.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "data/Texts.h"
#include "net/MessageManagerProcess.h"

using namespace PelkoProtocol;

namespace {

GuildChatData entryOf(const SceneChat& line) {
    constexpr int onlyInNewerGame = 486;
    GuildChatData entry{.fromUid = line.ullFromUid, .time = line.dwTimeStamp, .kind = line.bSceneChatType};
    const bool isText = entry.kind == GUILD_LINE_TEXT, isVoice = entry.kind == GUILD_LINE_VOICE;
    entry.text = isText    ? line.stData.stSceneChatTxt.szChatMsg
                 : isVoice ? line.stData.stSceneChatVoc.szChatMsg
                           : gameText(onlyInNewerGame);
    entry.height = ChatPaoPao::heightOf({.isVoice = isVoice, .bubbleId = firstBubble, .text = entry.text},
                                        ChatPaoPao::privateBubble);
    return entry;
}

}  // namespace

GuildMgr::GuildMgr() = default;
GuildMgr::~GuildMgr() = default;

bool GuildMgr::Init() {
    if (!handler_) {
        handler_ = std::make_unique<GuildHandler>();
        GamePlay::MessageManagerProcess::GetInstance()->InsertHander(handler_.get());
    }
    return IModuleMgr::Init();
}

void GuildMgr::SendSceneChatGuildCSReq(int kind, std::string_view text) {
    askAndWait<GuildCS_Request>(GUILD_BOARD_WRITE, [&](GuildCS_Request& request) {
        SceneChatGuildCSReq& line = request.stRequest.stSceneChatGuildCSReq;
        line.bSceneChatType = static_cast<uint8_t>(kind);
        put(line.szChatMsg, text);
    });
}

void GuildMgr::SendSceneChatListGuildCSReq() {
    if (data_.hasWholeBoard()) return;
    ask<GuildCS_Request>(GUILD_BOARD_FETCH, [&](GuildCS_Request& request) {
        request.stRequest.stSceneChatListGuildCSReq.wOffset = static_cast<uint16_t>(data_.GetChatMessage().size());
    });
}

void GuildMgr::boardCame(const SceneChatListGuildCSRsp& page) {
    data_.UpdateSceneChatList(page);
    ChatMgr::getInstance()->GuildUpdateChatList(true);
}

void GuildMgr::boardLineCame(const SceneChat& line) {
    data_.addSceneChat(line);
    ChatMgr::getInstance()->SetGuildBoardNewMsg(true);
    ChatMgr::getInstance()->GuildUpdateChatList(false);
}

// A page brings lines that are there already when one came in between.
void GuildData::UpdateSceneChatList(const SceneChatListGuildCSRsp& page) {
    const SceneChatList& list = page.stSceneChatList;
    boardLength_ = page.wTotalNumber;
    for (size_t i = 0; i < list.wNumber; i++) {
        const size_t place = page.wOffset + i;
        GuildChatData entry = entryOf(list.astSceneChat[i]);
        place < board_.size() ? void(board_[place] = std::move(entry)) : board_.push_back(std::move(entry));
    }
}

void GuildData::addSceneChat(const SceneChat& line) {
    board_.insert(board_.begin(), entryOf(line));
    boardLength_++;
}

void GuildData::ClearSceneChatData() {
    board_.clear();
    boardLength_ = 0;
}
